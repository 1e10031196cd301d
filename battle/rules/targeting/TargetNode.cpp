/*
 * Holds the measurements that filters, sorters and operators share: comparing two numbers, reading
 * a stat and counting status effects.
 */
#include "battle/rules/targeting/TargetNode.h"

#include <array>
#include <cmath>

#include "data/constants/AbilityTags.h"

namespace Havrel::Rules {

bool Compare(double left, ComparisonOperator comparison, double right) noexcept {
    using enum ComparisonOperator;
    switch (comparison) {
        case Greater:
            return left > right;
        case GreaterEqual:
            return left >= right;
        case Equal:
            return left == right;
        case NotEqual:
            // Unlike !=, this is false when either side is NaN, so no comparison here holds for
            // NaN.
            return std::islessgreater(left, right);
        case LowerEqual:
            return left <= right;
        case Lower:
            return left < right;
    }
    return false;
}

float MeasureStat(const Character& character, CharacterStatType stat, bool useCurrentValue,
                  bool useCurrentOverMax, Random* random) {
    const auto measure = [&](const auto& gauge) {
        // The current value takes precedence over the ratio when both are asked for. A gauge at 45
        // of 60 gives 45 or 0.75; only the current value loses its fraction.
        return useCurrentValue ? static_cast<float>(std::trunc(gauge.Current()))
                               : static_cast<float>(gauge.Current()) / static_cast<float>(gauge.Max());
    };
    // Stats without a gauge ignore both flags and fall through to GetStat, the only path that uses
    // the random source.
    if (useCurrentValue || useCurrentOverMax) {
        if (stat == CharacterStatType::Speed) return measure(character.Special());
        if (stat == CharacterStatType::Armor) return measure(character.Armor());
        if (stat == CharacterStatType::Health) return measure(character.Health());
    }
    return static_cast<float>(character.GetStat(stat, random));
}

int GetAfflictionsCount(const Character& character, bool checkBuffs, bool checkDebuffs) noexcept {
    using AbilityTags::NegativeHash, AbilityTags::PositiveHash;
    const StatusEffectsModel& effects = character.StatusEffectsModel();
    if (!checkBuffs && !checkDebuffs)
        return effects.CountEffects(std::array{PositiveHash, NegativeHash}, true);
    // The two counts are taken separately and added, so an effect matching both tags would count
    // twice.
    return (checkBuffs ? effects.CountEffects(std::array{PositiveHash}) : 0) +
           (checkDebuffs ? effects.CountEffects(std::array{NegativeHash}) : 0);
}

}  // namespace Havrel::Rules
