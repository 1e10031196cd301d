#pragma once

#include <optional>
#include <string>

#include "core/Namespaces.h"

/// What the device remembers of PvP. Each change is saved at once.
namespace Havrel::PvpPreferences {

void SetForceLosePvpBattleToBeViewed(bool isDue);
bool IsForceLoseNeedToBeShown();

/// From the start of a duel until the server has answered. A duel that is still awaited after a restart was
/// never seen.
void SetAwaitsDuel(bool awaits);
bool AwaitsDuel();

/// The uid of a league that has been reached and not been celebrated yet; empty for none.
void SetPvpNewLeaguePromotion(std::string leagueUid);
std::string GetPvpNewLeaguePromotion();

/// Among the neutral teams. What can't be a slot is ignored.
void SaveAttackTeamSlotIndex(int slotIndex);
/// None before the first attack, and for one beyond the teams that there are.
std::optional<int> GetSavedAttackTeamSavedSlot(std::size_t teamCount);

}  // namespace Havrel::PvpPreferences
