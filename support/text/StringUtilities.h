#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin::StringUtilities {

/// What follows the last full stop of the file's name.
std::string_view GetExtension(std::string_view path) noexcept;
std::string_view StripExtension(std::string_view path) noexcept;
std::string AddExtension(std::string_view path, std::string_view extension);
std::string ChangeExtension(std::string_view path, std::string_view extension);

/// Makes one argument of any text, for the shell of POSIX systems and for programs on Windows.
std::string QuotePosix(std::string_view text);
std::string QuoteWindows(std::string_view text);

}  // namespace Ovrin::StringUtilities
