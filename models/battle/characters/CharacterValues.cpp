/*
 * Gives formulas named numbers about one character: its levels, gauges, counts of effects and
 * unmodified stats. TryGet looks up the name in a table that all characters share, and calls the
 * function found there with its own character. As the table holds functions and no numbers, each
 * lookup reads the character as it is at that moment.
 */
#include "models/battle/characters/CharacterValues.h"

#include <array>

#include "data/constants/AbilityTags.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/characters/AgnosticStatusEffectParameters.h"

namespace Havrel {

namespace {

using Character = IBattleCharacterModel;
using ComputeValue = double (*)(const Character& character);

// Reads the stat without status effects, so that a formula evaluated for a modified stat doesn't
// set off the same computation again.
template <CharacterStatType Stat>
double Base(const Character& character) {
    return character.GetUnmodifiedStat(Stat);
}

// Effects with the same tags count once, so two such effects give 1, not 2.
template <std::int32_t Tag>
double Count(const Character& character) {
    return character.StatusEffectsModel().CountEffects(std::array{Tag});
}

const OrderedDictionary<FormulaName, ComputeValue>& Values() {
    using enum CharacterStatType;
    namespace Names = AgnosticStatusEffectParameters;
    // Built at the first call and never deleted, so that it can still be read while other static
    // objects are destroyed at exit.
    static const auto& values = *new OrderedDictionary<FormulaName, ComputeValue>{
        {Names::Level, [](const Character& character) -> double { return character.CharacterLevel(); }},
        {Names::PassiveLevel,
         [](const Character& character) -> double { return character.PassiveAbilityLevel(); }},

        {Names::HealthMax, [](const Character& character) -> double { return character.Health().Max(); }},
        {Names::Health, [](const Character& character) -> double { return character.Health().Current(); }},
        {Names::ArmorMax, [](const Character& character) -> double { return character.Armor().Max(); }},
        {Names::Armor, [](const Character& character) -> double { return character.Armor().Current(); }},
        {Names::ChargeMax, [](const Character& character) { return character.Special().Max(); }},
        {Names::Charge, [](const Character& character) { return character.Special().Current(); }},

        {Names::Buffcount, &Count<AbilityTags::PositiveHash>},
        {Names::Debuffcount, &Count<AbilityTags::NegativeHash>},

        {Names::AttackMainBase,
         [](const Character& character) -> double {
             // The stat is chosen anew at each call, from the colour that the character has then.
             return character.GetUnmodifiedStat(character.MainAttackStat());
         }},
        {Names::AttackBlueBase, &Base<BlueAttack>},
        {Names::AttackRedBase, &Base<RedAttack>},
        {Names::AttackGreenBase, &Base<GreenAttack>},
        {Names::AttackPurpleBase, &Base<PurpleAttack>},
        {Names::AttackYellowBase, &Base<YellowAttack>},
        {Names::DefenseBase, &Base<Defense>},
        {Names::SpeedBase, &Base<Speed>},
        {Names::CriticalBase, &Base<Critical>},
        {Names::CriticalDamageBase, &Base<CriticalDamage>},
        {Names::AccuracyBase, &Base<Accuracy>},
        {Names::DodgeBase, &Base<Dodge>},
        {Names::BlockBase, &Base<Block>},
        {Names::BlockAmountBase, &Base<BlockAmount>},
    };
    return values;
}

}  // namespace

// An unknown name returns false and leaves the value untouched.
bool CharacterValues::TryGet(FormulaName name, double& value) const {
    const ComputeValue* const compute = Values().Find(name);
    if (compute) value = (*compute)(_character);
    return compute;
}

}  // namespace Havrel
