/*
 * Builds the names under which autoplay and battle speed are stored for a kind of battle. Both
 * getters take their prefix from ModeOf and differ where it finds none: autoplay falls back to the
 * campaign's key, while speed gets no key at all.
 */
#include "game/features/battle/play/BattleModeKeys.h"

#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle-definitions/PvpBattleDataWrapper.h"

namespace Havrel {

namespace {

// The two dedicated wrappers are tried before BattleType is looked at. A designed battle of a type
// that isn't listed gives nothing, so its autoplay shares CampaignAutoPlayEnabled.
std::optional<std::string> ModeOf(const IBattleDataWrapper& data) {
    if (dynamic_cast<const PvpBattleDataWrapper*>(&data)) return "Pvp";
    if (dynamic_cast<const GuildRaidBossDataWrapper*>(&data)) return "GuildRaid";
    const auto* const designed = dynamic_cast<const BattleDataWrapper*>(&data);
    if (!designed) return std::nullopt;
    switch (designed->BattleType()) {
        case BattleType::Campaign:
            return "Campaign";
        case BattleType::ChoiceMission:
            return "ChoiceMission";
        case BattleType::Challenge:
            return "Challenge";
        case BattleType::Event:
            return "Event";
        default:
            return std::nullopt;
    }
}

}  // namespace

std::string GetAutoPlayKey(const IBattleDataWrapper& data) {
    return ModeOf(data).value_or("Campaign") + "AutoPlayEnabled";
}

std::optional<std::string> GetBattleSpeedKey(const IBattleDataWrapper& data) {
    const auto mode = ModeOf(data);
    return mode ? std::optional(*mode + "BattleSpeedIndex") : std::nullopt;
}

}  // namespace Havrel
