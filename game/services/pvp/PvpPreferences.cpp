/*
 * Keeps each remembered value under its own key in PlayerSettings, writes flags as 0 or 1, and
 * filters team slots both when they are stored and when they are read back.
 */
#include "game/services/pvp/PvpPreferences.h"

#include "engine/application/PlayerSettings.h"

namespace Havrel::PvpPreferences {

namespace {

// Values from earlier runs are found by these keys, so renaming one loses what a device has stored
// under it.
const std::string ShowForceLosePvpBattleKey = "FORCE_LOSE_PVP_BATTLE";
const std::string AwaitedDuelKey = "pvpDuelAwaited";
const std::string PvpCasualLeaguePromotionKey = "PvpLeaguePromotionKey";
const std::string PvpAttackTeamSavedSlotIndex = "pvpTeamIndex";
constexpr int InvalidTeamIndex = -1;
constexpr int LastTeamIndex = 5;

}  // namespace

void SetForceLosePvpBattleToBeViewed(bool isDue) {
    PlayerSettings::SetInt(ShowForceLosePvpBattleKey, isDue);
    PlayerSettings::Save();
}

bool IsForceLoseNeedToBeShown() { return PlayerSettings::GetInt(ShowForceLosePvpBattleKey) == 1; }

void SetAwaitsDuel(bool awaits) {
    PlayerSettings::SetInt(AwaitedDuelKey, awaits);
    PlayerSettings::Save();
}

bool AwaitsDuel() { return PlayerSettings::GetInt(AwaitedDuelKey) == 1; }

void SetPvpNewLeaguePromotion(std::string leagueUid) {
    PlayerSettings::SetString(PvpCasualLeaguePromotionKey, std::move(leagueUid));
    PlayerSettings::Save();
}

std::string GetPvpNewLeaguePromotion() { return PlayerSettings::GetString(PvpCasualLeaguePromotionKey); }

void SaveAttackTeamSlotIndex(int slotIndex) {
    // Slots 0 to 5 pass; for -1 or 6 the slot stored before stays as it is.
    if (slotIndex < 0 || slotIndex > LastTeamIndex) return;
    PlayerSettings::SetInt(PvpAttackTeamSavedSlotIndex, slotIndex);
    PlayerSettings::Save();
}

std::optional<int> GetSavedAttackTeamSavedSlot(std::size_t teamCount) {
    // Without a stored slot, the default of -1 fails the range test below. With 3 teams, a stored
    // 2 is returned and a stored 4 gives none.
    const int slot = PlayerSettings::GetInt(PvpAttackTeamSavedSlotIndex, InvalidTeamIndex);
    return slot >= 0 && static_cast<std::size_t>(slot) < teamCount ? std::optional(slot) : std::nullopt;
}

}  // namespace Havrel::PvpPreferences
