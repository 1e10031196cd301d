#pragma once

#include <string>
#include <string_view>

#include "tools/schema/Declarations.h"

namespace Schema {

/// Reads one schema file. What it can't read it reports, and goes on with the next line.
File Parse(std::string path, std::string_view text, Errors& errors, Dialect dialect = Dialect::Data);

}  // namespace Schema
