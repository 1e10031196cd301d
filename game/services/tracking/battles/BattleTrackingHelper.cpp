/*
 * Maps battle details and node enumerations to the fixed texts that reports carry. The two public
 * functions share no state: one names where a battle was started from, by a flag and then by the
 * record's concrete type, the other names its kind from the node type. The icon matters for event
 * nodes alone and the faction for choice nodes alone. A value with no name of its own gets a
 * default text instead of failing.
 */
#include "game/services/tracking/battles/BattleTrackingHelper.h"

#include "core/errors/EnumName.h"
#include "data/BasicBattleDetails.h"
#include "data/FtueBattleDetails.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PvpBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "serialization/records/RecordCast.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

std::string EventName(LivingWorldNodeIconType icon) {
    using Icon = LivingWorldNodeIconType;
    // Gear icons are tested as a range, so every enumerator between Gear and GearLegendary counts
    // as a gear drop. An icon added between them for another purpose would be reported as gear
    // too.
    if (icon >= Icon::Gear && icon <= Icon::GearLegendary) return "gear_bonus_drops";
    switch (icon) {
        case Icon::CharacterShard:
            return "character_shard_bonus_drops";
        case Icon::Metatope:
            return "metatope_event";
        case Icon::Element:
            return "element_bonus_drops";
        case Icon::Energy:
            return "energy_bonus_drops";
        case Icon::GachaShard:
            return "gacha_shard_bonus_drops";
        case Icon::Global:
            return "global_event";
        case Icon::Character:
            return "character_event";
        case Icon::Faction:
            return "milestone_event";
        case Icon::SoftCash:
            return "softcash_bonus_drops";
        case Icon::HardCash:
            return "hardcash_bonus_drops";
        default:
            return "event";
    }
}

}  // namespace

std::string_view BattleTrackingHelper::GetBattleSourceTrackingName(const BattleDetailsBase& details) {
    // The flag outranks the record's type: a mission event entered from the locator is reported as
    // "locator", not "liveops_hub".
    if (details.IsFromLocator) return "locator";
    if (RecordCast<MissionEventBattleDetails>(&details)) return "liveops_hub";
    if (RecordCast<FtueBattleDetails>(&details)) return "FTUE";
    if (RecordCast<BasicBattleDetails>(&details)) return "basic";
    if (RecordCast<RaidBossBattleDetails>(&details)) return "raid_boss";
    return RecordCast<PvpBattleDetails>(&details) ? "pvp" : "living_world";
}

std::string BattleTrackingHelper::GetBattleTypeTrackingName(LivingWorldNodeType nodeType,
                                                            LivingWorldNodeIconType icon,
                                                            PseudoEnums::Faction faction) {
    switch (nodeType) {
        case LivingWorldNodeType::Campaign:
            return "campaign";
        case LivingWorldNodeType::Reputation:
            return "reputation_mission";
        case LivingWorldNodeType::Choice:
            // A faction whose enumerator is called Foo gives "choice_mission_foo".
            return faction == PseudoEnums::Faction::Invalid ? "n/a"
                                                            : "choice_mission_" + ToLower(EnumName(faction));
        case LivingWorldNodeType::Event:
            return EventName(icon);
        default:
            return "n/a";
    }
}

}  // namespace Havrel
