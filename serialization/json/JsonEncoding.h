#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

/// The text as UTF-8, without the byte-order mark that it may begin with. `converted` holds it if the mark
/// tells of another encoding.
std::string_view WithoutByteOrderMark(std::string_view text, std::string& converted);

}  // namespace Ovrin
