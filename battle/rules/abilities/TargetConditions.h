#pragma once

#include <span>

#include "battle/rules/abilities/CompiledAbility.h"

namespace Havrel::Rules {

struct ConditionTest {
    const RecordType* Kind;
    decltype(CompiledCondition::Test) Test;
};

/// The conditions that look at the targets of a graph. The first of a run that is told to hands them on to
/// the effects, and those after it look at the same ones.
std::span<const ConditionTest> TargetConditionTests();

}  // namespace Havrel::Rules
