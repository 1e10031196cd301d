/*
 * Answers questions about a character from its design data: it resolves references to other
 * records, computes stats and the power rating, and lists tags. `SetConfig` has to run before
 * stats are computed, as all wrappers share the rules it loads. For a stat, the bonuses of the
 * gear are summed first, then put into a formula with base value, level and tier; the power rating
 * builds on these stats. `GetStat` goes another way and solves an ability's formula with base
 * values alone. A wrapper keeps a bare pointer to the database, which must outlive it.
 */
#include "models/characters/CharacterDataWrapper.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "data/AbilityData.h"
#include "data/AbilityType.h"
#include "data/CharacterConfig.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterOriginData.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterSharedIdentityData.h"
#include "data/CharacterStatComplex.h"
#include "data/CharacterStatSimple.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTypeData.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/DoubleCurve.h"
#include "data/FormulaData.h"
#include "data/FormulaEffect.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/GroupBonusData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/formulas/Curves.h"
#include "data/formulas/FormulasParameters.h"
#include "data/formulas/NumberText.h"
#include "data/logging/HvLogger.h"
#include "models/characters/AgnosticStatusEffectParameters.h"
#include "models/characters/CharacterStatRules.h"
#include "models/characters/CharacterTags.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "serialization/records/RecordCast.h"
#include "support/pools/ListPool.h"
#include "support/random/Random.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

// Null until `SetConfig` is called. Another call replaces the object, so a reference got from
// `StatRules` must not be kept across it.
std::unique_ptr<const CharacterStatRules> statRules;

const CharacterStatRules& StatRules() {
    if (statRules) return *statRules;
    throw InvalidOperationException("The rules of the characters' stats haven't been set.");
}

constexpr std::size_t IndexOf(CharacterStatType stat) noexcept { return static_cast<std::size_t>(stat); }

// A color without an attack stat of its own counts as blue.
CharacterStatType MainAttackStat(ColorType color) {
    return TryGetAttackStat(color).value_or(CharacterStatType::BlueAttack);
}

// Attack of every color shares one multiplier. Stats other than attack, defense and health, armor
// included, stay as they are.
double MultiplierOf(CharacterStatType stat, const CharacterStrength& strength) {
    if (IsAttackStat(stat)) return strength.AttackMultiplier;
    if (stat == CharacterStatType::Defense) return strength.DefenseMultiplier;
    return stat == CharacterStatType::Health ? strength.HpMultiplier : 1;
}

}  // namespace

void CharacterDataWrapper::SetConfig(const IDatabaseService& database) {
    statRules = std::make_unique<CharacterStatRules>(database);
}

// The name is read through `_data`, as the parameter has been moved from by then. For this `_data`
// must be declared before `_localizedName`, and the record must not be null.
CharacterDataWrapper::CharacterDataWrapper(std::shared_ptr<const CharacterData> data,
                                           const IDatabaseService& database)
    : _data(std::move(data)), _database(&database), _localizedName(_data->NameKey) {}

std::vector<std::shared_ptr<const CharacterDataWrapper>> CharacterDataWrapper::CreateCharacterDataWrappers(
    const IDatabaseService& database) {
    std::vector<std::shared_ptr<const CharacterDataWrapper>> wrappers;
    for (auto& character : database.GetAll<CharacterData>()) {
        // Characters that a player can't own are left out; for those, a wrapper has to be asked
        // for by uid.
        if (character->IsPlayerOwnable)
            wrappers.push_back(std::make_shared<CharacterDataWrapper>(std::move(character), database));
    }
    return wrappers;
}

std::vector<std::shared_ptr<const ICharacterDataWrapper>> CharacterDataWrapper::CreateCharacterDataWrappers(
    const IDatabaseService& database, const std::vector<std::string>& uids) {
    std::vector<std::shared_ptr<const ICharacterDataWrapper>> wrappers;
    wrappers.reserve(uids.size());
    // The result matches the uids one to one, in order. A uid without a usable record leaves a
    // null at its place, and a repeated uid gets a wrapper each time.
    for (const std::string& uid : uids)
        wrappers.push_back(CreateBattleCharacterDataWrapper(database, uid));
    return wrappers;
}

std::shared_ptr<const ICharacterDataWrapper> CharacterDataWrapper::CreateBattleCharacterDataWrapper(
    const IDatabaseService& database, std::string_view uid) {
    const auto data = database.Get<BattleCharacterData>(uid);
    // The uid may name either kind of fighter, so the record's actual type picks the wrapper. A
    // record that is neither gives null.
    if (auto character = RecordCast<CharacterData>(data))
        return std::make_shared<CharacterDataWrapper>(std::move(character), database);
    if (auto boss = RecordCast<RaidBossData>(data))
        return std::make_shared<RaidBossDataWrapper>(std::move(boss), database);
    return nullptr;
}

std::shared_ptr<const CharacterDataWrapper> CharacterDataWrapper::CreateCharacterDataWrapper(
    const IDatabaseService& database, const DataReference& reference) {
    auto data = GetData<CharacterData>(reference, database);
    return data ? std::make_shared<CharacterDataWrapper>(std::move(data), database) : nullptr;
}

std::shared_ptr<const ColorInfo> CharacterDataWrapper::ColorInfo() const {
    return _database->GetConfig<ColorConfig>()->ColorInfos[_data->Color];
}

std::shared_ptr<const CharacterFactionData> CharacterDataWrapper::Faction() const {
    return GetData<CharacterFactionData>(_data->Faction, *_database);
}

std::vector<std::shared_ptr<const CharacterTagData>> CharacterDataWrapper::Tags() const {
    return GetTags(*_data, *_database);
}

std::shared_ptr<const CharacterOriginData> CharacterDataWrapper::Origin() const {
    return GetData<CharacterOriginData>(_data->CharacterOrigin, *_database);
}

std::shared_ptr<const CharacterSharedIdentityData> CharacterDataWrapper::SharedIdentity() const {
    return GetData<CharacterSharedIdentityData>(_data->SharedIdentity, *_database);
}

std::shared_ptr<const CharacterRoleData> CharacterDataWrapper::Role() const {
    return GetData<CharacterRoleData>(_data->Role, *_database);
}

std::shared_ptr<const GroupBonusData> CharacterDataWrapper::GroupBonus() const {
    return GetData<GroupBonusData>(_data->GroupBonus, *_database);
}

std::shared_ptr<const CharacterTypeData> CharacterDataWrapper::CharacterType() const {
    return GetData<CharacterTypeData>(_data->CharacterType, *_database);
}

std::shared_ptr<const AbilityData> CharacterDataWrapper::PowerMoveAbility() const {
    return GetData<AbilityData>(_data->PowerMoveAbility, *_database);
}

std::shared_ptr<const AbilityData> CharacterDataWrapper::PassiveAbility() const {
    return GetData<AbilityData>(_data->PassiveAbility, *_database);
}

ICharacterDataWrapper::Abilities CharacterDataWrapper::CharacterSynergyAbilities() const {
    return Resolve(_data->CharacterSynergyAbilities);
}

ICharacterDataWrapper::Abilities CharacterDataWrapper::GetUnlockedCharacterSynergyAbilities(
    const OrderedDictionary<std::string, int>& synergyAbilityLevels) const {
    Abilities unlocked;
    for (const auto& [partner, ability] : _data->CharacterSynergyAbilities) {
        const int* level = synergyAbilityLevels.Find(partner);
        // A partner without an entry and one at level 0 are both still locked. The order is that
        // of the character's data, not that of the levels passed in.
        if (level && *level > 0) unlocked.Add(partner, GetData<AbilityData>(ability, *_database));
    }
    return unlocked;
}

ICharacterDataWrapper::Abilities CharacterDataWrapper::NemesesAbilities() const {
    return Resolve(_data->CharacterNemesisAbilities);
}

bool CharacterDataWrapper::IsNemesisOf(const DataReference& character) const {
    // Looks one way only: whether this character has an ability against the other, not the
    // reverse.
    return _data->CharacterNemesisAbilities.Contains(character.Uid);
}

std::shared_ptr<const AbilityData> CharacterDataWrapper::GetAbilityData(
    AbilityType type, std::string_view synergyAbilityUid) const {
    switch (type) {
        case AbilityType::PowerMove:
            return PowerMoveAbility();
        case AbilityType::Passive:
            return PassiveAbility();
        case AbilityType::Synergy:
            // The uid is matched against the keys of the dictionary, which are the partners' uids,
            // not those of the abilities.
            return GetData<AbilityData>(_data->CharacterSynergyAbilities[synergyAbilityUid], *_database);
        default:
            return nullptr;
    }
}

ICharacterDataWrapper::Abilities CharacterDataWrapper::Resolve(
    const OrderedDictionary<std::string, DataReference>& references) const {
    Abilities abilities;
    abilities.reserve(references.size());
    // Every key is kept, even if its ability can't be resolved, so the size equals that of the
    // references.
    for (const auto& [character, ability] : references)
        abilities.Add(character, GetData<AbilityData>(ability, *_database));
    return abilities;
}

int CharacterDataWrapper::GetComputedStat(CharacterStatType stat, int level, int gearTier,
                                          const std::vector<bool>& gearItemsEquipped) const {
    return ComputeStat(stat, level, gearTier, GetGearStatBonus(stat, gearTier, gearItemsEquipped));
}

int CharacterDataWrapper::GetGearStatBonus(CharacterStatType stat, int gearTier,
                                           const std::vector<bool>& gearItemsEquipped) const {
    // Sums the bonuses of all stats to pick one. Code that needs several stats should sum once and
    // call `ComputeStat` with the results, as `GetPowerRating` does.
    return SumGearBonuses(gearTier, gearItemsEquipped)[IndexOf(stat)];
}

double CharacterDataWrapper::GetGearSetMultiplier(int gearTier) {
    // Tiers count from 1 and entries from 0, so tier 3 reads entry 2. Tier 0 and negative tiers
    // become index -1, where there is no entry and the multiplier is 1. Clamping before the
    // subtraction also keeps the smallest int from overflowing.
    return TryGetValue(*StatRules().Config->GearTierMultiplier, std::max(gearTier, 0) - 1, 1);
}

int CharacterDataWrapper::ComputeStat(CharacterStatType stat, int level, int gearTier, int gearBonus) const {
    using namespace FormulasParameters;
    const auto& definition = _data->Stats[stat];
    // A stat that the character doesn't define is 0, not an error, and this is settled before the
    // rules are needed.
    if (!definition) return 0;

    const CharacterStatRules& rules = StatRules();
    const double base = GetBaseStatWithModifier(*definition);
    double value = 0;
    if (Is<CharacterStatSimple>(*definition)) {
        // A simple stat takes neither the level nor the tier's multiplier; gear reaches it only
        // through the summed bonus.
        value = rules.SimpleStat.Solve({{BaseStat, base}, {SumGearSlotBonuses, gearBonus}, {TierBonus, 0}});
    } else if (Is<CharacterStatComplex>(*definition)) {
        // Only complex stats grow with the level. The tier bonus below goes by rarity, counted
        // from 1: rarity 4 reads entry 3, and rarity 0 shares the first entry with rarity 1.
        const double levelMultiplier = GetLevelStatMultiplier(*rules.LevelMultipliers, stat, level);
        value =
            rules.ComplexStat.Solve({{CumulativeLevelMultiplier, levelMultiplier},
                                     {BaseStat, base},
                                     {CumulativeGearTierBonus, GetGearSetMultiplier(gearTier)},
                                     {SumGearSlotBonuses, gearBonus},
                                     {TierBonus, _data->StatsTiers->Curve.at(std::max(0, Rarity() - 1))}});
    }
    // Rounds to the nearest whole number, by default with halves going to the even one: 10.5 gives
    // 10 and 11.5 gives 12. A result beyond the range of int is held at its limit.
    return SaturatingCast<int>(std::nearbyint(value));
}

int CharacterDataWrapper::GetPowerRating(const CharacterStrength& strength,
                                         const std::vector<bool>& gearItemsEquipped) const {
    using namespace FormulasParameters;
    const CharacterStatRules& rules = StatRules();
    // Summed once for all stats, since each sum walks through every completed tier.
    const GearBonuses bonuses = SumGearBonuses(strength.GearTier, gearItemsEquipped);
    const CharacterStatType mainAttack = MainAttackStat(Color());

    auto statValues = ListPool<FormulaValue>::Get();
    double attack = 0;
    for (const auto& [name, stat] : PowerRatingStatTypes) {
        const int value = ComputeStat(stat, strength.Level, strength.GearTier, bonuses[IndexOf(stat)]);
        // The multiplier is applied to the stat after it was rounded: a computed 1000 with a
        // multiplier of 1.5 enters the formulas as 1500. The main attack is noted in its scaled
        // form, and stays 0 if its stat isn't among the rated ones.
        statValues.emplace_back(name, SaturatingCast<int>(MultiplierOf(stat, strength) * value));
        if (stat == mainAttack) attack = statValues.back().second;
    }
    // Made after the loop, when the list is complete, because several formulas below read the same
    // values.
    const FormulaValues stats(statValues);
    // Another player's data may name any level.
    const auto upsOf = [](int abilityLevel) { return std::max(1, abilityLevel) - 1.; };
    // Level 1 is the start and counts as no upgrade; 0 or less is treated like 1. Passive level 4
    // and power move level 3 give 3 + 2 = 5 upgrades.
    const double abilityUps = upsOf(strength.PassiveAbilityLevel) + upsOf(strength.PowerMoveAbilityLevel);

    // The six partial results are solved first and passed to the last formula by name. The
    // offensive base sees only the main attack, the abilities' multiplier only the upgrades, and
    // the other four the whole list of stats.
    const double rating =
        rules.PowerRating.Solve({{DefensiveBase, rules.DefensiveBase.Solve(stats)},
                                 {DefensiveMult, rules.DefensiveMult.Solve(stats)},
                                 {OffensiveBase, rules.OffensiveBase.Solve({{Attack, attack}})},
                                 {OffensiveMult, rules.OffensiveMult.Solve(stats)},
                                 {DodgeMult, rules.DodgeMult.Solve(stats)},
                                 {AbilitiesMult, rules.AbilitiesMult.Solve({{AbilityUps, abilityUps}})},
                                 {TierBonus, 1}});
    // Five such ratings make 2,000,000,000, below the int limit of 2,147,483,647; a sixth would
    // exceed it. A larger team needs a lower cap.
    constexpr double Most = 400'000'000;  // so that the sum of a team's still fits
    return SaturatingCast<int>(std::min(rating, Most));
}

// Tiers below the current one count as fully equipped; in the current one only the marked slots
// do. For tier 3 with only the first slot marked, sets 0 and 1 count whole and set 2 gives its
// first slot.
CharacterDataWrapper::GearBonuses CharacterDataWrapper::SumGearBonuses(
    int gearTier, const std::vector<bool>& gearItemsEquipped) const {
    GearBonuses sums{};
    // `GearSetAt` falls back on the first or last set, so it must not be reached without any.
    if (_data->GearSets.empty()) return sums;
    const auto add = [&](const GearSlot& slot) {
        for (const auto& [stat, bonus] : slot.GearSlotBonuses)
            sums[IndexOf(stat)] += bonus;
    };

    // Another player's data may name any tier; no design has so many.
    constexpr int MostTiers = 100;
    // The clamp also bounds the loop below. Tiers past the last set are still walked through, and
    // each of them adds the last set again.
    gearTier = std::clamp(gearTier, 0, MostTiers);
    for (int completed = 0; completed < gearTier - 1; ++completed) {
        for (const auto& slot : GearSetAt(completed).GearSlots)
            add(*slot);
    }
    // Tier 0 asks for index -1, which logs an error and yields the first set.
    const auto& current = GearSetAt(gearTier - 1).GearSlots;
    // Stops at the shorter of the two lists: slots without a flag count as not equipped, and
    // surplus flags are ignored.
    for (std::size_t slot = 0; slot < std::min(current.size(), gearItemsEquipped.size()); ++slot) {
        if (gearItemsEquipped[slot]) add(*current[slot]);
    }
    return sums;
}

/// Of a tier without a set of its own, the nearest.
const GearSet& CharacterDataWrapper::GearSetAt(int index) const {
    // Both fallbacks need at least one set, which the caller has to ensure. They log and carry on,
    // so that odd data still gives a number.
    if (index < 0) {
        HvLogger::LogError(
            fmt::format("Gear tier was set to a negative number when {} CharacterState was first created",
                        FriendlyName()));
        return *_data->GearSets.front();
    }
    if (index >= std::ssize(_data->GearSets)) {
        HvLogger::LogError(fmt::format(
            "Gear tier was incremented beyond GearSet data when {} went up a gear tier.", FriendlyName()));
        return *_data->GearSets.back();
    }
    return *_data->GearSets[index];
}

double CharacterDataWrapper::GetStat(const FormulaEffect& effect, const AbilityData& ability) const {
    auto parameters = FormulaVariablesPool::Get();
    // The character's base stats go in first, then the ability's own parameters, so the formula
    // can use both.
    PopulateParametersForEquation(parameters);
    for (const auto& [name, text] : ability.Parameters) {
        const auto value = ReadDecimal(text);
        if (!value) {
            HvLogger::LogError(
                fmt::format("Cannot parse value to double of parameter key:{}, value: {} of ability {}", name,
                            text, OrEmpty(ability.Uid)));
        }
        // A text that isn't a number is logged and entered as 0, so that the name is still defined
        // when the formula is solved.
        parameters.Add(name, value.value_or(0));
    }
    const auto formula = GetFormula(effect.Formula, *_database);
    if (!formula) throw NullReferenceException("The effect has no formula.");
    // A new generator for each call; no random state is carried from one call to the next.
    Random random;
    return Solve(*formula, parameters, &random);
}

// Supplies base values with their modifier, but no level, gear or multipliers. The results
// therefore describe the character's design and not one that a player has raised.
void CharacterDataWrapper::PopulateParametersForEquation(FormulaVariables& parameters) const {
    using namespace AgnosticStatusEffectParameters;
    // Static, so that these two names are made once and not on every call.
    static const FormulaName targetHealthMax("target.health.max"), targetArmorMax("target.armor.max");
    const auto add = [&](FormulaName name, CharacterStatType stat) {
        const auto& definition = _data->Stats[stat];
        // All stats listed below are required. `ComputeStat` takes a missing one as 0, but here it
        // throws.
        if (!definition) throw NullReferenceException();
        parameters.Add(name, GetBaseStatWithModifier(*definition));
    };
    // Same value as one of the five colors that follow: for a red character it equals
    // `attack.red.base`.
    add(AttackMainBase, MainAttackStat(Color()));
    add(AttackBlueBase, CharacterStatType::BlueAttack);
    add(AttackRedBase, CharacterStatType::RedAttack);
    add(AttackGreenBase, CharacterStatType::GreenAttack);
    add(AttackPurpleBase, CharacterStatType::PurpleAttack);
    add(AttackYellowBase, CharacterStatType::YellowAttack);
    add(DefenseBase, CharacterStatType::Defense);
    add(SpeedBase, CharacterStatType::Speed);
    add(CriticalBase, CharacterStatType::Critical);
    add(CriticalDamageBase, CharacterStatType::CriticalDamage);
    add(AccuracyBase, CharacterStatType::Accuracy);
    add(DodgeBase, CharacterStatType::Dodge);
    add(BlockBase, CharacterStatType::Block);
    add(BlockAmountBase, CharacterStatType::BlockAmount);
    add(HealthMax, CharacterStatType::Health);
    add(ArmorMax, CharacterStatType::Armor);
    // No real target exists here, so the character stands in for its own: both maxima repeat those
    // just added.
    add(targetHealthMax, CharacterStatType::Health);
    add(targetArmorMax, CharacterStatType::Armor);
}

std::vector<std::string> CharacterDataWrapper::GetTagsStringLoc() const {
    std::vector<std::string> texts;
    if (const auto faction = Faction()) texts.push_back(OrEmpty(faction->LocalizationKey));
    if (const auto group = GroupBonus()) texts.push_back(OrEmpty(group->LocalizationKey));
    // The color is the one entry that is there for every character. Faction, group and type are
    // skipped when they can't be resolved, so a position in the list tells nothing about the kind
    // of tag.
    texts.push_back(ColorInfo()->LocalizationKey);
    if (const auto type = CharacterType()) texts.push_back(OrEmpty(type->LocalizationKey));
    for (const auto& tag : Tags())
        texts.push_back(OrEmpty(tag->LocalizationKey));
    return texts;
}

std::vector<std::pair<std::string, std::string>> CharacterDataWrapper::GetTagsAndCategoryStringLoc() const {
    std::vector<std::pair<std::string, std::string>> texts;
    if (const auto type = CharacterType())
        texts.emplace_back("IDS_CHAR_TOOL_TYPE_TITLE", OrEmpty(type->LocalizationKey));
    if (const auto group = GroupBonus())
        texts.emplace_back("IDS_CHAR_TOOL_GROUP_TITLE", OrEmpty(group->LocalizationKey));
    // Type and group come before the color only if they exist; the color is added regardless.
    texts.emplace_back("IDS_CHAR_TOOL_COLOR_TITLE", ColorInfo()->LocalizationKey);
    // Appends to the same list, so its entries follow those added above.
    AddTagsByCategory(*this, *_database, texts);
    return texts;
}

std::vector<std::string> CharacterDataWrapper::GetTagsStringFriendlyNames() const {
    // The faction is required here and read without a check, whereas `GetTagsStringLoc` passes
    // over a missing one.
    const auto faction = GetNeededData<CharacterFactionData>(_data->Faction, *_database);
    std::vector<std::string> names{OrEmpty(faction->FriendlyName)};
    if (const auto group = GroupBonus()) names.push_back(OrEmpty(group->FriendlyName));
    names.push_back(GetColorName(*this, *_database));
    return names;
}

}  // namespace Havrel
