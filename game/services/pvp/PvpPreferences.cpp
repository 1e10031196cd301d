#include "game/services/pvp/PvpPreferences.h"

#include "core/errors/Errors.h"
#include "data/logging/HvLogger.h"
#include "engine/application/PlayerSettings.h"

namespace Havrel::PvpPreferences {

namespace {

const std::string ShowForceLosePvpBattleKey = "FORCE_LOSE_PVP_BATTLE";
const std::string PvpCasualLeaguePromotionKey = "PvpLeaguePromotionKey";
const std::string PvpAttackTeamSavedSlotIndex = "pvpTeamIndex";
constexpr int InvalidTeamIndex = -1;
constexpr int LastTeamIndex = 5;

// None of them is worth keeping the player from a battle.
void Save() {
    try {
        PlayerSettings::Save();
    } catch (const IOException&) {
        HvLogger::LogException(std::current_exception());
    }
}

}  // namespace

void SetForceLosePvpBattleToBeViewed(bool isDue) {
    PlayerSettings::SetInt(ShowForceLosePvpBattleKey, isDue);
    Save();
}

bool IsForceLoseNeedToBeShown() { return PlayerSettings::GetInt(ShowForceLosePvpBattleKey) == 1; }

void SetPvpNewLeaguePromotion(std::string leagueUid) {
    PlayerSettings::SetString(PvpCasualLeaguePromotionKey, std::move(leagueUid));
    Save();
}

std::string GetPvpNewLeaguePromotion() { return PlayerSettings::GetString(PvpCasualLeaguePromotionKey); }

void SaveAttackTeamSlotIndex(int slotIndex) {
    if (slotIndex < 0 || slotIndex > LastTeamIndex) return;
    PlayerSettings::SetInt(PvpAttackTeamSavedSlotIndex, slotIndex);
    Save();
}

std::optional<int> GetSavedAttackTeamSavedSlot(std::size_t teamCount) {
    const int slot = PlayerSettings::GetInt(PvpAttackTeamSavedSlotIndex, InvalidTeamIndex);
    return slot >= 0 && static_cast<std::size_t>(slot) < teamCount ? std::optional(slot) : std::nullopt;
}

}  // namespace Havrel::PvpPreferences
