#pragma once

#include "game/shell/home/interstitials/InterstitialPopupViewBase.h"
#include "game/shell/home/interstitials/InterstitialProductView.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

class InterstitialModel;

/// A message, or a sale with a tab for each of its offers.
class InterstitialPopupView final : public InterstitialPopupViewBase {
public:
    using Offer = std::shared_ptr<BaseSaleModel>;

    static void Build(Builder<InterstitialPopupView>& ui);

    // With the name of the tab, and of the reward
    Event<std::string> TabChanged;
    Event<std::string> RewardPressed;

    void Show(std::shared_ptr<const InterstitialModel> model, std::vector<Offer> offers);
    /// Drops the offers that are sold out.
    void OnPurchaseSuccess();
    /// Null for a message.
    const Offer& SelectedOffer() const noexcept { return _selected; }

    void OnCreated() override;

private:
    void OnTabSelected(int index);
    Routine DoLeaveView() override;

    Wired<TabsComponent> _tabsComponent;
    Wired<InterstitialProductView> _product;
    ChildPool<TabItem> _tabs;
    std::shared_ptr<const InterstitialModel> _model;
    std::vector<Offer> _offers;
    Offer _selected;
};

}  // namespace Havrel
