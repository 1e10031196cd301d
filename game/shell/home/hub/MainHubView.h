#pragma once

#include <vector>

#include "client-kit/components/IInjectableComponent.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/navigation/ILandmarkView.h"
#include "game/ui/widgets/basic/OfferBadge.h"

namespace Havrel {

class GameNoticeManager;
class MainHubScene;
class NavigationManager;

/// The offers' badges, which stay put while the town moves below them. It also holds the town, and hides it
/// under screens that cover it.
class MainHubView final : public TrackedView, public IInjectableComponent, public ILandmarkView {
public:
    static constexpr std::size_t MaxNbLiveopsOffers = 3;

    static void Build(Builder<MainHubView>& ui);

    NotCloned<Handler<>> DailyOfferPressed;
    /// With the slot.
    NotCloned<Handler<std::size_t>> LiveOpsOfferPressed;

    /// Without an action there is no button.
    void SetInventoryAction(Handler<> action);
    /// Its owner destroys it.
    Ref<MainHubScene> AddScene(IServiceProvider& services, const MainHubScene& sceneTemplate);

    void ShowDailyOffer() const { _dailyOfferBadge->Show(true); }
    OfferBadge& LiveopsOffer(std::size_t slot) const { return *_liveopsOfferBadges.at(slot); }
    void ResetOfferBadges() const;

    Landmark GetLandmark() const override { return Landmark::MainHub; }
    void Inject(IServiceProvider& services) override;
    Routine OnGainFocus() override;
    void OnOcclusionStateChanged(bool isOccluded) override;
    void OnBackOut() override;

private:
    Wired<GameObject> _offers;
    Wired<OfferBadge> _dailyOfferBadge;
    std::vector<Wired<OfferBadge>> _liveopsOfferBadges;
    Wired<GameObject> _inventoryButton;
    NotCloned<Handler<>> _inventoryAction;
    Ref<MainHubScene> _scene;
    Ref<NavigationManager> _navigation;
    Ref<GameNoticeManager> _notices;
};

}  // namespace Havrel
