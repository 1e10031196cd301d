/*
 * Every value is its constant's name without the final `Key`, and being a view of a literal it
 * needs no allocation or start-up work.
 */
#pragma once

#include <string_view>

#include "core/Namespaces.h"

// Keys of analytics events.

namespace Havrel::AnalyticsConstants {

inline constexpr std::string_view GameTutorialMainEndKey = "GameTutorialMainEnd";
inline constexpr std::string_view BattlePassPurchasedKey = "BattlePassPurchased";
inline constexpr std::string_view CompleteRecruitPassKey = "CompleteRecruitPass";
inline constexpr std::string_view PvpBattleOverKey = "PvpBattleOver";

}  // namespace Havrel::AnalyticsConstants
