#pragma once

#include "engine/ui/controls/Button.h"
#include "game/features/locator/panels/LocatorCountdown.h"
#include "game/features/locator/panels/LocatorRewardPanel.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "models/shop/BaseSaleModel.h"

namespace Havrel {

/// An offer or a bundle of either shop, to be bought on the spot.
class LocatorPanelShopOffer final : public Component {
public:
    static void Build(Builder<LocatorPanelShopOffer>& ui);

    /// The item that is looked for is shown first.
    void Initialize(std::shared_ptr<BaseSaleModel> offer, std::string itemUid,
                    const std::optional<TimerData>& schedule, Handler<> buy);
    /// With the price that the next tap pays.
    void Refresh() const;

private:
    Wired<CdnImage> _offerImage;
    Wired<TextComponent> _title;
    Wired<LocatorCountdown> _countdown;
    Wired<LocatorRewardPanel> _rewards;
    Wired<TextComponent> _remainingText;
    Wired<Button> _buyButton;
    Wired<TextComponent> _costText;
    std::shared_ptr<BaseSaleModel> _offer;
    std::string _itemUid;
    Handler<> _buy;
};

}  // namespace Havrel
