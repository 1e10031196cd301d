#pragma once

#include <cstdint>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <list>
#include <map>
#include <string>
#include <string_view>

#include "core/life/Trackable.h"
#include "engine/objects/FindObjects.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/ui/navigation/floating/FloatingNotificationObject.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "stand-in/world/World.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PreparedRoster.h"
#include "tests/engine/kit/Driver.h"

namespace Havrel {

/// The real client on the campaign's map.
class MapTest : public testing::Test, public Trackable {
protected:
    static constexpr const char* Popup = "CampaignDetailedMissionNodePopupView";

    /// For a player who has come that far, and may use the scanner.
    void OpenBefore(std::string_view missionUid, const std::map<std::string, std::int64_t>& amounts = {}) {
        Game.Prepare(amounts, 5, [&](StandIn::Call& call) { WinMissionsBefore(call, missionUid); });
        OpenMap(Game);
    }

    void OpenMission(std::string_view missionUid) {
        TapOnMap(Game, missionUid);
        Player().WaitFor(Popup);
    }

    // Needs the bar at the bottom, so a case that is in a chapter goes back to the map first.
    void LeaveMap() {
        Player().Tap("BottomNavigationBarView/MainHub");
        Player().WaitFor("MainHubView");
    }

    /// Counts from now on, until the game is started anew.
    template <class TEvent>
    const int& Count() {
        // Starts at zero. The handler keeps a reference to this element, and so does the caller.
        int& count = _counts.emplace_back();
        Game.Get<EventBus>()->Subscribe<TEvent>({this, [&count](const TEvent&) { ++count; }});
        return count;
    }

    // Part of the text is enough: "Chapter 1" matches "Chapter 1 - Harbourside". Being seen is
    // checked first, so the text is read only once the object is there.
    void WaitForText(const std::string& path, std::string_view text) {
        Player().WaitUntil(path + " says " + std::string(text), [&] {
            return Player().Sees(path) && Player().TextOf(path).find(text) != std::string::npos;
        });
    }
    void TapOnPopup(std::string_view button) { Player().Tap(std::string(Popup) + "/" + std::string(button)); }

    Driver& Player() { return Game.Play(); }
    LivingWorldModel& World() { return *Game.Get<LivingWorldModel>(); }
    std::size_t Sent(std::string_view command) const { return Game.Server.Journal.Count(command); }

    PreparedRoster Game;

private:
    // A list, because its elements stay in place as it grows. In a vector, a second count could
    // move the first and break the references to it.
    std::list<int> _counts;
};

}  // namespace Havrel
