/*
 * Turns an ability's parameters into the texts for its description's placeholders. The parameters
 * become numbers in one pooled dictionary, on which the levels are replayed from the first to the
 * asked one, so that growth is the difference to the value before. Percentages and texts come
 * last, since they derive from the finished numbers.
 */
#include "data/abilities/AbilityDescriptions.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "data/AbilityData.h"
#include "data/AbilityLevelData.h"
#include "data/BattleConfig.h"
#include "data/abilities/AbilityLevels.h"
#include "data/database/IDatabaseService.h"
#include "data/formulas/NumberText.h"
#include "support/pools/DictionaryPool.h"
#include "support/pools/ListPool.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

constexpr std::string_view AbilityPower = "AbilityPower";

using Numbers = OrderedDictionary<std::string, double>;

/// Adds to each number another one, named after it.
template <class Name, class Value>
void AddBeside(Numbers& numbers, Name name, Value value) {
    // Collected first and added afterwards, because adding to the dictionary would disturb the
    // loop over it.
    auto added = ListPool<std::pair<std::string, double>>::Get();
    for (const auto& [each, number] : numbers)
        added.emplace_back(name(each), value(number));
    for (auto& [each, number] : added)
        numbers.Add(std::move(each), number);
}

// With 100 stored, a value of 120 leaves 120 under the name and 20 under "^" and the name. A name
// not seen before grows from 0.
void Raise(Numbers& numbers, std::string_view name, double value) {
    const double* former = numbers.Find(name);
    const double growth = value - (former ? *former : 0);
    numbers.Set("^" + std::string(name), growth);
    numbers.Set(name, value);
}

void RaiseToLevel(Numbers& numbers, const AbilityData& ability, int level, const BattleConfig* config) {
    if (config) {
        // Multiplies the base parameter, not the power of the level before, so levels don't
        // compound. The result keeps two decimals: 1.5 * 1.13 = 1.695 ends near 1.7.
        const double multiplier = config->AbilityLevelToAbilityPowerMultiplierMap[level];
        const double power = Parse<double>(ability.Parameters[AbilityPower]) * multiplier;
        Raise(numbers, AbilityPower, std::nearbyint(power * 100) / 100);
    } else {
        for (const auto& [name, value] : ability.LevelDatas[level - 1]->Parameters)
            Raise(numbers, name, value);
    }
}

}  // namespace

OrderedDictionary<std::string, std::string> GetLocalizationParameters(const AbilityData& ability,
                                                                      int zeroBasedLevel,
                                                                      const IDatabaseService* database) {
    auto numbers = DictionaryPool<std::string, double>::Get();
    for (const auto& [name, text] : ability.Parameters)
        numbers.Add(name, ReadFloat(text).value_or(0));
    AddBeside(
        numbers, [](const std::string& name) { return "^" + name; }, [](double) { return 0.0; });

    const auto config =
        database && ability.UseLevelDataOverrides ? database->GetConfig<BattleConfig>() : nullptr;
    // Capped so that `LevelDatas[level - 1]` stays in range. Without level data it is 0 and no
    // level is replayed.
    const int level = std::min<int>(zeroBasedLevel + 1, ability.LevelDatas.size());
    for (int each = 1; each <= level; ++each)
        RaiseToLevel(numbers, ability, each, config.get());

    // Only what the level itself names has grown with it.
    const AbilityLevelData* current = GetAbilityLevelData(ability, level);
    // If level 2 raised Damage by 20 and level 3 doesn't name it, "^Damage" still holds 20 at
    // level 3 and is cleared here.
    for (auto&& [name, number] : numbers) {
        if (name.starts_with('^') && !(current && current->Parameters.Find(std::string_view(name).substr(1))))
            number = 0;
    }
    // Must follow the clearing, as "^Damage%" is taken from "^Damage". One decimal stays: 0.2554
    // becomes 25.5.
    AddBeside(
        numbers, [](const std::string& name) { return name + "%"; },
        [](double number) { return std::nearbyint(number * 1000) / 10; });

    OrderedDictionary<std::string, std::string> texts;
    texts.reserve(numbers.size());
    // Fifteen digits hide binary remainders: 0.3 - 0.1 gives "0.2".
    for (const auto& [name, number] : numbers)
        texts.Add(name, fmt::format("{:.15G}", number));
    return texts;
}

}  // namespace Havrel
