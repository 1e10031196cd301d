#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Makes known what every library brings: record types, kinds of assets, templates and scenes. Once for each
/// frame loop.
void RegisterAllModules();

}  // namespace Havrel
