#pragma once

#include <string_view>

#include "support/bytes/Guid.h"

namespace Ovrin::GuidUtilities {

/// The identifier that belongs to a name within a namespace (RFC 4122, version 3): always the same one.
Guid Create(const Guid& space, std::string_view name);

}  // namespace Ovrin::GuidUtilities
