/*
 * Describes characters in the form the analytics SDK expects, from the roster or from a battle.
 * Both sources pass through Describe, which takes the parts that differ as callables, so their
 * items have the same keys and the same id for the same character. Lists of used characters start
 * from such an item and add what the battle report knows about each member. NPC records are made
 * by converting an item.
 */
#include "game/services/tracking/characters/CharacterItems.h"

#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "data/BattleReportPayload.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterRoleData.h"
#include "data/logging/HvLogger.h"
#include "game/services/tracking/channel/FriendlyName.h"
#include "models/battle/BattleModel.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "support/bytes/HashWriter.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// Fixes how many gear keys each item has, from "gear1_state" to "gear6_state", whatever the length
// of the character's own lists.
constexpr int GearSlotCount = 6;
constexpr std::pair<const char*, CharacterStatType> Attacks[] = {
    {"yellow", CharacterStatType::YellowAttack}, {"green", CharacterStatType::GreenAttack},
    {"red", CharacterStatType::RedAttack},       {"purple", CharacterStatType::PurpleAttack},
    {"blue", CharacterStatType::BlueAttack},
};

/// What a character of the roster and one in a battle have in common.
Tracked::UniquePlayerItem Describe(const ICharacterDataWrapper& data, std::int64_t accountId,
                                   const CharacterStrength& strength, int power, auto attackOf,
                                   auto gearStateOf) {
    // Type joins faction and role in lower case: Alpha and Tank give "alpha_tank". A missing
    // faction leaves "_tank". The subtype keeps its case.
    Tracked::UniquePlayerItem item{
        .UpiUUID = CharacterItems::CreateUuidFromPlayerAndCharacterId(data.Uid(), accountId),
        .UpiType = ToLower(FriendlyNameOf(data.Faction()) + "_" + FriendlyNameOf(data.Role())),
        .UpiSubtype = data.FriendlyName(),
        .Level = strength.Level};
    // Stats and properties are optional in the item and are created here. Later steps that add
    // stats rely on this and do not check again.
    auto& stats = item.Stats.emplace();
    for (const auto& [key, stat] : Attacks)
        stats.Set(key, attackOf(stat));
    stats.Set("tier", strength.GearTier);
    stats.Set("power_score", power);
    stats.Set("powerup_level", strength.PowerMoveAbilityLevel);
    stats.Set("passive_level", strength.PassiveAbilityLevel);
    stats.Set("rarity", data.Rarity());
    auto& properties = item.Properties.emplace();
    properties.Set("main_color", EnumName(data.Color()));
    for (int slot = 0; slot < GearSlotCount; ++slot)
        properties.Set(fmt::format("gear{}_state", slot + 1), gearStateOf(slot));
    return item;
}

// A slot past the end of the list counts as unmarked, so a list shorter than six needs no padding.
bool IsMarked(const std::vector<bool>& slots, int slot) {
    return slot < std::ssize(slots) && slots[static_cast<std::size_t>(slot)];
}

// In single precision: as a double, 29 of 100 would come to 28.
int HealthPercentage(const IBattleCharacterModel& character) {
    // The fraction is cut off, not rounded: 0.996 comes to 99, and a character with less than one
    // per cent left shows 0.
    return static_cast<int>(character.Health().FilledRatio() * 100.0F);
}

void AddBattleStatSummary(Tracked::UniquePlayerItem& item, const IBattleCharacterModel& character,
                          const BattleReportPayload& report) {
    // The report's figures are looked up by character uid. A character without an entry gets 0, so
    // each of these keys is present for every member.
    const auto his = [&](const auto& figures) { return figures.TryGet(character.Uid()).value_or(0); };
    item.Stats->Set("pct_hp_left", HealthPercentage(character));
    item.Stats->Set("n_powermoves_used", his(report.NbPowerMoveUsedPerCharacter));
    item.Stats->Set("tot_damage_powermoves", his(report.TotalDmgPowerMovePerCharacter));
    item.Stats->Set("tot_heal_powermoves", his(report.TotalHealPowerMovePerCharacter));
    item.Stats->Set("total_damage_taken", his(report.TotalDmgTakenPerCharacter));
}

}  // namespace

Tracked::UUID CharacterItems::CreateUuidFromPlayerAndCharacterId(std::string_view characterUid,
                                                                 std::int64_t accountId) {
    // The id is computed, not stored: the hash of "uid_account", such as "abc_42", gives the same
    // UUID each time. Changing this text or the algorithm would cut a character off from the ids
    // already reported.
    HashWriter hash(HashAlgorithm::Md5);
    hash.Write(fmt::format("{}_{}", characterUid, accountId));
    const auto digest = hash.Finish();
    // An MD5 digest has 16 bytes, as many as a GUID needs.
    return Tracked::UUID::Create(Guid::FromByteArray(std::span<const std::byte>(digest).first<Guid::Size>()));
}

Tracked::UniquePlayerItem CharacterItems::CreateUniquePlayerItemFromRosterCharacterModel(
    const RosterCharacterModel& character) const {
    // The remote state must be present, as it is dereferenced unchecked.
    const CharacterState& state = *character.RemoteCharacterState();
    CharacterStrength strength;
    strength.Level = state.Level;
    strength.GearTier = state.GearTier;
    strength.PowerMoveAbilityLevel = state.PowerMoveAbilityLevel;
    strength.PassiveAbilityLevel = state.PassiveAbilityLevel;
    // Equipped wins over ready. The slot is checked against the character's gear slots before
    // CanEquipGear is asked, so that call is not made for a slot the character lacks.
    const auto gearState = [&](int slot) {
        if (IsMarked(state.GearItemsEquipped, slot)) return "equipped";
        const bool isReady =
            slot < std::ssize(character.GetGearSlots()) && character.CanEquipGear(slot, *_resources);
        return isReady ? "ready" : "unequipped";
    };
    // Without an account identifier 0 is used, and the id then depends on the character alone.
    return Describe(
        *character.Data(), _account->Identifier().value_or(0), strength, character.GetPowerRating(),
        [&](CharacterStatType stat) { return character.GetComputedStat(stat); }, gearState);
}

Tracked::UniquePlayerItem CharacterItems::CreateUniquePlayerItemFromBattleCharacterModel(
    const IBattleCharacterModel& character) const {
    // Level, tiers and stats come from the battle's own build. Gear is either equipped or
    // unequipped here; "ready" is reported for roster characters alone.
    return Describe(
        *character.Data(), _account->Identifier().value_or(0), character.Build().Strength,
        character.GetPowerRating(), [&](CharacterStatType stat) { return character.GetStat(stat); },
        [&](int slot) { return IsMarked(character.EquippedGears(), slot) ? "equipped" : "unequipped"; });
}

Tracked::Npc CharacterItems::CreateNpcFromBattleCharacterModel(const IBattleCharacterModel& character) const {
    Tracked::UniquePlayerItem item = CreateUniquePlayerItemFromBattleCharacterModel(character);
    item.Stats->Set("pct_hp_left", HealthPercentage(character));
    // The item's UUID is not carried over: it is hashed with the player's own account id, which
    // says nothing about an enemy. The type can be dereferenced because Describe sets it.
    return {.NpcType = *item.UpiType,
            .NpcSubType = item.UpiSubtype,
            .NpcLevel = item.Level,
            .NpcStats = std::move(item.Stats),
            .NpcProperties = std::move(item.Properties)};
}

std::vector<Tracked::UniquePlayerItemUsage> CharacterItems::CreateUniquePlayerItemUsageList(
    const BattleModel& battle, Strangers strangers) const {
    std::vector<Tracked::UniquePlayerItemUsage> usages;
    for (const IBattleCharacterModel* const member : battle.PlayerTeam.All()) {
        // Members are matched to the roster by uid. A known one is described by its roster state,
        // so its level and stats are those of the roster and not of the battle model; only the
        // summary added below comes from the battle.
        const RosterCharacterModel* const known = _roster->CharacterModels().FindObject(member->Uid());
        if (!known && strangers == Strangers::Skip) {
            HvLogger::LogWarning("Could not find character uid " + member->Uid() + " in roster.");
            continue;
        }
        auto item = known ? CreateUniquePlayerItemFromRosterCharacterModel(*known)
                          : CreateUniquePlayerItemFromBattleCharacterModel(*member);
        AddBattleStatSummary(item, *member, *battle.BattleReportPayload);
        // Braced initialisers run from left to right, so the id is copied before the item is moved
        // away. InitialState has to stay after UpiUUID.
        usages.push_back({.UpiUUID = item.UpiUUID,
                          .ChangeType = Tracked::UniquePlayerItemChangeType::Unchanged,
                          .InitialState = std::move(item)});
    }
    return usages;
}

std::vector<Tracked::UniquePlayerItem> CharacterItems::Recruited() const {
    std::vector<Tracked::UniquePlayerItem> items;
    for (const auto& [uid, character] : _roster->CharacterModels()) {
        // The roster also holds characters that are not recruited; they are left out here.
        if (character->IsRecruited())
            items.push_back(CreateUniquePlayerItemFromRosterCharacterModel(*character));
    }
    return items;
}

bool CharacterItems::HasGuestCharacter(const BattleModel& battle) const {
    for (const IBattleCharacterModel* const member : battle.PlayerTeam.All()) {
        if (const auto* known = _roster->CharacterModels().FindObject(member->Uid()))
            return !known->IsRecruited();
    }
    return false;
}

}  // namespace Havrel
