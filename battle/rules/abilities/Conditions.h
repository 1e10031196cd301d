#pragma once

#include "battle/rules/abilities/CompiledAbility.h"

namespace Havrel::Rules {

/// Tests the conditions in order until the outcome is certain, and applies the effects when they hold. A
/// group among them applies its own effects at once.
bool ResolveAndExecute(AbilityPayload& run, const CompiledGroup& group);

/// For a kind that has no test, one that reports it and fails.
decltype(CompiledCondition::Test) FindConditionTest(const RecordType& kind);

}  // namespace Havrel::Rules
