#pragma once

#include <span>

#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/battle-pass/BattlePassStanding.h"

namespace Havrel {
struct BattlePassEventState;
struct EventsState;
}  // namespace Havrel

/// The rules of a season that don't depend on how far the player has come.
namespace Havrel::BattlePassUtil {

inline constexpr std::string_view PointsUid =
    PseudoEnumConverter::GetUid(PseudoEnums::Milestone::BattlePass_Points);

/// The first trial until the player has completed one, and then the first regular season. Null when there is
/// none.
std::shared_ptr<const BattlePassEvent> GetActiveBattlePassEvent(
    std::span<const std::shared_ptr<const BattlePassEvent>> present, const EventsState& events);

/// The state of a player for whom it begins. The points that he has by then don't count for it.
std::shared_ptr<BattlePassEventState> BeginSeason(const BattlePassEvent& season, std::int64_t pointsOwned);

/// Null when the season names none.
const ShopCostObject* GetBattlePassCost(const BattlePassEvent& season, bool isPremium);
/// Of one tier. Null unless the season names one in a currency.
const ShopCostObject* GetSkipCost(const BattlePassEvent& season);

/// In milliseconds.
struct SeasonTime {
    std::int64_t Remaining = 0;
    std::int64_t Duration = 0;
};
SeasonTime GetBattlePassTimeRemainingAndDuration(const BattlePassEvent& season);

}  // namespace Havrel::BattlePassUtil
