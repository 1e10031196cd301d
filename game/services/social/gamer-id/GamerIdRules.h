#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// What a gamer id may look like. These are stricter than the server, which takes the letters of any script.
namespace GamerIdRules {

inline constexpr std::size_t MinAliasLength = 3;
inline constexpr std::size_t MaxAliasLength = 16;
inline constexpr std::size_t TagLength = 4;

enum class GamerIdValidationResult { Valid, InvalidCharacters, TooShort, TooLong };

GamerIdValidationResult ValidateAlias(std::string_view alias);
/// Without its separator.
GamerIdValidationResult ValidateTag(std::string_view tag);
/// Whether it has, anywhere, three letters, the separator and four digits.
bool ValidateGamerId(std::string_view gamerId);

// Without the characters that aren't allowed, and no longer than allowed.
std::string CorrectAlias(std::string alias);
std::string CorrectTag(std::string tag);

}  // namespace GamerIdRules

}  // namespace Havrel
