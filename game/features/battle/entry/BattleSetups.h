#pragma once

#include "battle/rules/BattleSetup.h"
#include "core/routines/Routine.h"
#include "game/ui/navigation/switches/BattleLaunch.h"

namespace Havrel {

class Context;
class IBattleDataWrapper;
class IDatabaseService;

/// How its raid bosses act, and the transitions that phases have of their own: the battle takes these without
/// waiting for a download.
Routine PreloadPhases(const IBattleDataWrapper& data, const IDatabaseService& database);

/// What the rules start from, with a new seed and without a tutorial.
BattleSetup MakeBattleSetup(const BattleLaunch& launch, Context& context);

/// Only of the missions of the map, at that difficulty.
bool HasPreviouslyWonBattle(const BattleDetailsBase& details, Context& context);

/// How crash reports name the battle.
std::string GetMissionNameForCrashReports(const BattleDetailsBase& details, Context& context);

}  // namespace Havrel
