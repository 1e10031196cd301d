#pragma once

#include "data/ColorType.h"

namespace Havrel {

class IBattleDataWrapper;
class IDatabaseService;

/// The gems that do best in a battle.
struct RecommendedColors {
    /// Against the boss. Where there is none, or that is the best colour too: against the second most
    /// frequent.
    ColorType BossColor = ColorType::NoColor;
    /// Against the most frequent colour.
    ColorType BestColor = ColorType::NoColor;

    friend bool operator==(const RecommendedColors&, const RecommendedColors&) = default;
};

/// Enemies that come from a preset aren't looked at.
RecommendedColors RecommendColors(const IBattleDataWrapper& battle, const IDatabaseService& database);

}  // namespace Havrel
