#pragma once

#include <memory>
#include <vector>

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class InterstitialModel;
class MainHubView;
struct MainHubEvent;

/// The hub's badges: one for the offer shop, and one for each sale that the player has been shown and can
/// still buy, until its time has run out.
class HubOffers final : public Trackable {
public:
    HubOffers(Ref<Context> hub, Ref<MainHubView> view, std::shared_ptr<const MainHubEvent> hubEvent);

    void SetupOfferBadges();

private:
    std::vector<std::shared_ptr<InterstitialModel>> ShownOffers() const;
    Routine CountDown();
    void OnLiveOpsOfferButtonPressed(std::size_t slot);

    const Ref<Context> _hub;
    const Ref<MainHubView> _view;
    const std::shared_ptr<const MainHubEvent> _event;
    /// By slot.
    std::vector<std::shared_ptr<InterstitialModel>> _offers;
};

}  // namespace Havrel
