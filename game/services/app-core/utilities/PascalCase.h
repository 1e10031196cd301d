#pragma once

#include <string>
#include <string_view>

namespace Havrel {

/// A blank before each capital within a word: "LiveOps" is "Live Ops".
std::string PascalCaseToSpaceSeparatedString(std::string_view text);

}  // namespace Havrel
