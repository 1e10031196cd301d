#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

// Texts mark keys as "loc:KEY" and variables as "${Name}". Both are words: letters, digits and underscores of
// any script. Each pass reads its text once, and doesn't search what it has put in.

namespace Brannoc {

using TextLookup = std::function<std::string(std::string_view name)>;

bool HasKeys(std::string_view text);
std::string ReplaceKeys(std::string_view text, const TextLookup& textOf);

/// `alsoInNames` are further ASCII characters that a name may have.
std::string ReplaceVariables(std::string_view text, const TextLookup& valueOf,
                             std::string_view alsoInNames = {});
/// In their order, repeats included.
std::vector<std::string> GetVariablesFromString(std::string_view text);

}  // namespace Brannoc
