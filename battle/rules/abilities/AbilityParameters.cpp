/*
 * Supplies the numbers that ability formulas read. A table ties the suffix of each character value
 * to a plain function; Find matches a full name against it, and SetValuesOf later calls the
 * functions found and stores their results under the full names. ParameterList looks through its
 * own entries before it asks the values behind it, so lists can be layered without changing what
 * lies below.
 */
#include "battle/rules/abilities/AbilityParameters.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "data/constants/AbilityTags.h"

namespace Havrel::Rules {
namespace {

using enum CharacterStatType;

// The stat is a template argument, so that each instance is a plain function that fits the pointer
// in Value.
template <CharacterStatType Stat>
double Modified(BattleState& battle, const Character& character) {
    return battle.Stat(character, Stat);
}

template <CharacterStatType Stat>
double Base(BattleState&, const Character& character) {
    return character.GetUnmodifiedStat(Stat);
}

template <std::int32_t Tag>
double CountEffects(BattleState&, const Character& character) {
    return character.StatusEffectsModel().CountEffects(std::array{Tag});
}

// Sides are relative to the character: for an enemy, true picks the enemy team and false the
// player's. An active character counts itself among its own side.
template <bool OfOwnSide>
double CountActive(BattleState& battle, const Character& character) {
    return static_cast<double>(battle.Model.GetTeam(character.IsOnPlayerTeam() == OfOwnSide).Active().size());
}

template <auto Read>
double Own(BattleState&, const Character& character) {
    return std::invoke(Read, character);
}

/// The levels of caster and target aren't here: they are fixed with the cast.
struct Value {
    std::string_view Suffix;
    double (*Read)(BattleState&, const Character&);
    bool NeedsLevels = false;
};
// Suffixes and order must match AbilityParameters::CharacterValues, or the assertion below stops
// the build; a new value goes into both at the same place.
constexpr Value Values[] = {
    {"geartier", Own<&Character::GearTier>, true},
    {"powerMove", Own<&Character::PowerMoveAbilityLevel>, true},
    {"passive", Own<&Character::PassiveAbilityLevel>},
    {"health", [](BattleState&, const Character& each) -> double { return each.Health().Current(); }},
    {"health.max", [](BattleState&, const Character& each) -> double { return each.Health().Max(); }},
    {"armor", [](BattleState&, const Character& each) -> double { return each.Armor().Current(); }},
    {"armor.max", [](BattleState&, const Character& each) -> double { return each.Armor().Max(); }},
    {"charge", [](BattleState&, const Character& each) { return each.Special().Current(); }},
    {"charge.max", [](BattleState&, const Character& each) { return each.Special().Max(); }},
    {"attack.main",
     [](BattleState& battle, const Character& each) -> double {
         return battle.Stat(each, each.MainAttackStat());
     }},
    {"attack.main.base",
     [](BattleState&, const Character& each) -> double {
         return each.GetUnmodifiedStat(each.MainAttackStat());
     }},
    {"attack.blue", Modified<BlueAttack>},
    {"attack.blue.base", Base<BlueAttack>},
    {"attack.red", Modified<RedAttack>},
    {"attack.red.base", Base<RedAttack>},
    {"attack.green", Modified<GreenAttack>},
    {"attack.green.base", Base<GreenAttack>},
    {"attack.purple", Modified<PurpleAttack>},
    {"attack.purple.base", Base<PurpleAttack>},
    {"attack.yellow", Modified<YellowAttack>},
    {"attack.yellow.base", Base<YellowAttack>},
    {"defense", Modified<Defense>},
    {"defense.base", Base<Defense>},
    {"speed", Modified<Speed>},
    {"speed.base", Base<Speed>},
    {"critical", Modified<Critical>},
    {"critical.base", Base<Critical>},
    {"critical.damage", Modified<CriticalDamage>},
    {"critical.damage.base", Base<CriticalDamage>},
    {"accuracy", Modified<Accuracy>},
    {"accuracy.base", Base<Accuracy>},
    {"dodge", Modified<Dodge>},
    {"dodge.base", Base<Dodge>},
    {"block", Modified<Block>},
    {"block.base", Base<Block>},
    {"block.amount", Modified<BlockAmount>},
    {"block.amount.base", Base<BlockAmount>},
    {"buffcount", CountEffects<AbilityTags::PositiveHash>},
    {"debuffcount", CountEffects<AbilityTags::NegativeHash>},
    {"allycount", CountActive<true>},
    {"enemycount", CountActive<false>},
};
static_assert(std::ranges::equal(Values, AbilityParameters::CharacterValues, {}, &Value::Suffix));

}  // namespace

// The rest after the prefix must match a suffix as a whole: with "caster.", the name
// "caster.health.max" leaves "health.max", which doesn't match "health".
std::optional<CharacterParameter> CharacterParameter::Find(FormulaName name, std::string_view prefix) {
    const std::string_view text = name.Text();
    if (!text.starts_with(prefix)) return std::nullopt;
    for (const auto& value : Values) {
        if (value.Suffix == text.substr(prefix.size()))
            return CharacterParameter{name, value.Read, value.NeedsLevels};
    }
    return std::nullopt;
}

// Replaces a present entry, so each name is held once and a lookup can stop at the first match.
void ParameterList::Set(FormulaName name, double value) {
    const auto present = std::ranges::find(_values, name, &FormulaValue::first);
    if (present == _values.end()) {
        _values.emplace_back(name, value);
    } else {
        present->second = value;
    }
}

// The old value may come from the values behind, but the sum is stored here: with 5 behind and 3
// added, this list holds 8 and the 5 stays as it was.
void ParameterList::IncrementOrAdd(FormulaName name, double value) {
    double before = 0;
    TryGet(name, before);
    Set(name, before + value);
}

// What is skipped, for a null character or the levels of a raid boss part, isn't cleared: a lookup
// still finds an earlier value or the one behind.
void ParameterList::SetValuesOf(Character* character, std::span<const CharacterParameter> parameters,
                                BattleState& battle) {
    if (!character) return;
    for (const CharacterParameter& parameter : parameters) {
        if (!parameter.NeedsLevels || !AsRaidBossPart(*character))
            Set(parameter.Name, parameter.Read(battle, *character));
    }
}

bool ParameterList::TryGet(FormulaName name, double& value) const {
    for (const auto& [each, itsValue] : _values) {
        // Success is told apart from the value, so a stored 0 counts as found and hides the value
        // behind it.
        if (each == name) return value = itsValue, true;
    }
    return _rest.TryGet(name, value);
}

}  // namespace Havrel::Rules
