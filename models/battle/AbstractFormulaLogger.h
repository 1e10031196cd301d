#pragma once

#include <string_view>
#include <variant>

#include "data/CharacterStatType.h"
#include "data/formulas/FormulaVariables.h"

namespace Havrel {

class DoubleStatModel;
class IBattleCharacterModel;

/// Takes notes of what is computed, for those who balance the game.
class AbstractFormulaLogger {
public:
    using Result = std::variant<double, bool>;

    virtual ~AbstractFormulaLogger() = default;

    /// The results of its functions go by their places in the text.
    virtual void LogFormula(std::string_view expression, const FormulaVariables& variables,
                            const OrderedDictionary<int, double>& functions, Result result) = 0;
    virtual void LogCalculation(std::string_view expression, Result result) = 0;

    // A character enters, with these values.
    virtual void BeginCharacterSpawnedContext(const IBattleCharacterModel& model) = 0;
    virtual void LogComputedStat(CharacterStatType statType, int result) = 0;
    virtual void LogCharacterCharge(const DoubleStatModel& specialModel) = 0;
    virtual void LogTurnCountdown(int turnCountdown) = 0;
    virtual void EndCharacterSpawnedContext() = 0;
};

}  // namespace Havrel
