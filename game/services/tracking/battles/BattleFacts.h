#pragma once

#include <string>
#include <vector>

#include "game/services/tracking/channel/EventId.h"

namespace Havrel {

enum class TrackedBattleResult { Victory, Defeat, TimesUp, Quit };

/// What the events of a battle's end tell beyond its report.
struct BattleFacts {
    TrackedBattleResult Result = TrackedBattleResult::Defeat;
    // In the same order
    std::vector<std::string> PowerMovesUsed{};
    std::vector<int> PowerMovesTimesUsed{};
    /// The player's team less the enemy's
    int DeltaPowerRating = 0;
    int SynergyManualTrigger = 0;
    int SynergyAutoplayTrigger = 0;

    /// The result as one of the SDK's enumerations.
    template <class Outcome>
    Outcome As() const {
        using enum TrackedBattleResult;
        if (Result == Quit) return Outcome::Quit;
        if (Result == TimesUp) return Outcome::Draw;
        return Result == Victory ? Outcome::Win : Outcome::Lose;
    }
};

}  // namespace Havrel
