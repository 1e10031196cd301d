#pragma once

#include "serialization/loose/LooseValue.h"

namespace Havrel {

/// What was left out where something was written back.
enum class LeftOut { Nothing, Defaults };

/// Records pass over keys that they don't know, so a slip of the pen would go unseen. Throws a
/// FormatException for a key of the source that is missing where its record was written back. Where defaults
/// are left out, it has to be no field's, either.
void RefuseUnknownKeys(const LooseValue& source, const LooseValue& writtenBack, LeftOut leftOut);

}  // namespace Havrel
