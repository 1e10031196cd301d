#pragma once

#include <string>
#include <string_view>

#include "support/text/LetterCase.h"

namespace Havrel {

/// A character's friendly name without the letter for its kind and the separator that it begins with.
inline std::string CleanCharacterName(std::string_view friendlyName) {
    return friendlyName.size() > 2 ? ToLower(friendlyName.substr(2)) : std::string();
}

}  // namespace Havrel
