#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "data/ObjectiveActionType.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/objectives/ReportProgress.h"
#include "tests/game/features/shop/kit/Customer.h"

namespace Havrel {

/// A player in the hub to whom quests, events and the pass are open.
struct Veteran : Customer {
    void Start(const Amounts& amounts = {}, const std::function<void(StandIn::Call&)>& more = {});

    /// As if a command had done it: the server counts it, and the client hears of that.
    void Achieve(ObjectiveActionType action, int count = 1, const StandIn::Facts& facts = {});

    void Open(ScreenRequest request);
    void CloseRewards();
    /// Answers that are held, and all that follows from them.
    void Release(const std::string& command);
    std::size_t Sent(std::string_view command) { return Game.Server.Journal.Count(command); }
};

/// For `more`: has the player win the first missions of a challenge with three stars.
void WinChallenge(StandIn::Call& call, const std::string& eventId, int missions, int winsRemaining);

}  // namespace Havrel
