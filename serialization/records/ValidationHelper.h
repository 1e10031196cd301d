#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

class ValidationHelper {
public:
    /// Nothing but tabs, line breaks and spaces; true of the empty text.
    static bool IsWhitespace(std::string_view text) noexcept {
        return text.find_first_not_of("\t\n\r ") == std::string_view::npos;
    }
};

}  // namespace Ovrin
