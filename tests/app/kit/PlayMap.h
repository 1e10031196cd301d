#pragma once

#include <string_view>

#include "tests/app/kit/TestGame.h"

namespace Havrel {

// Plays the campaign's map with real touches. Its nodes are named by their uids, missions by those of their
// data.

/// From the hub. Ends when the transition has lifted.
void OpenMap(TestGame& game);
void WaitForMap(TestGame& game);
/// Waits until it is on the screen and the camera rests.
void TapOnMap(TestGame& game, std::string_view name);
/// Also waits for the chapter's head.
void OpenChapter(TestGame& game, std::string_view nodeUid);

/// On the server: wins the missions of the campaign that come before this one, with three stars each. The
/// sector of the last one is the last that is open.
void WinMissionsBefore(StandIn::Call& call, std::string_view missionUid);
/// The same for so many of them. Prefer the other, which new missions don't disturb.
void WinFirstMissions(StandIn::Call& call, int count);

}  // namespace Havrel
