#pragma once

#include "serialization/loose/LooseValue.h"

namespace Havrel {

/// Records pass over keys that they don't know, so a slip of the pen would go unseen. Throws a
/// FormatException for a key of the source that is missing where its record was written back, and that is no
/// field's.
void RefuseUnknownKeys(const LooseValue& source, const LooseValue& writtenBack);

}  // namespace Havrel
