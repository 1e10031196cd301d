#pragma once

#include "data/formulas/FormulaName.h"

namespace Havrel {

class IBattleCharacterModel;

/// What the formulas of status effects may read of their bearer. A value is only computed when a formula asks
/// for it.
class CharacterValues {
public:
    explicit CharacterValues(const IBattleCharacterModel& character) noexcept : _character(character) {}

    bool TryGet(FormulaName name, double& value) const;

private:
    const IBattleCharacterModel& _character;
};

}  // namespace Havrel
