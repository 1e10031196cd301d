#pragma once

#include <string>
#include <vector>

#include "battle/rules/BattleController.h"
#include "battle/rules/BattleDesign.h"
#include "content/reader/DesignRecords.h"

// The battles of the sample game, and what it takes to play any battle in a test.

namespace Havrel {

/// Stats are computed by its rules from here on. Before any thread plays.
void UseSampleDesign();
/// One for each thread.
std::shared_ptr<BattleDesign> SampleBattleDesign();

/// The uids of all its battles and raids.
std::vector<std::string> SampleBattleUids();
/// The seed also chooses the five heroes.
BattleSetup SampleBattleSetup(std::string_view uid, int seed);

/// Without heroes. A raid begins at its first tier, and its bosses behave as their assets are named.
BattleSetup SetupOf(const DesignRecords& design, std::string_view uid, int raidHealthLeft);
/// With all its synergies unlocked.
BattleCharacterBuild BuildOf(BattleDesign& design, std::string_view uid, int level = 1);

/// Lets autoplay play a battle that has started, and returns the number of its steps.
int AutoplayToTheEnd(BattleController& battle, int maxSteps = 400);

/// Characters, board, report and generators as a text, to compare battles by.
std::string StateOf(BattleController& battle);

}  // namespace Havrel
