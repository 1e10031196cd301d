#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// Replaces the file's contents, or on any failure leaves it as it was and throws an `IOException`: at no
/// moment is there half a file, not even when the power goes.
void WriteFile(const std::string& path, std::string_view contents);

}  // namespace Ostrel
