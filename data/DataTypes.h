#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Lets documents name the types of `data/schema/`. Start-up calls it before anything is read.
void RegisterDataTypes();

}  // namespace Havrel
