#pragma once

#include "serialization/loose/LooseValue.h"

namespace Havrel {

class DesignRecords;

/// What else would only show in play. Throws a FormatException for a reference to a record of another class
/// than its key asks for, and for a formula that reads a value which nobody gives it.
void CheckReferences(const LooseValue& value, const DesignRecords& design);

}  // namespace Havrel
