#pragma once

#include "data/formulas/FormulaName.h"
#include "support/pools/DictionaryPool.h"

namespace Havrel {

/// The values that a formula reads by name. What is computed often borrows its variables from the pool, and
/// then allocates nothing.
using FormulaVariables = OrderedDictionary<FormulaName, double>;
using FormulaVariablesPool = DictionaryPool<FormulaName, double>;

}  // namespace Havrel
