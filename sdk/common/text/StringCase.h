#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

// How identifiers are spelt. They are ASCII.

namespace Talvera {

enum class StringCase { LowerSnakeCase, UpperSnakeCase, LowerCamelCase, UpperCamelCase, CamelSnakeCase };

/// Words end at separators, at digits and where a capital follows a small letter. Once that has happened,
/// each capital is a word: "HTTPServer" is one word, "FooBAR" four.
std::vector<std::string_view> WordBreaks(std::string_view text);

std::string ToCase(std::string_view text, StringCase wanted);

/// None where it fits several, as a single word may, or none.
std::optional<StringCase> StringCaseOf(std::string_view text);

std::string Capitalize(std::string text);

}  // namespace Talvera
