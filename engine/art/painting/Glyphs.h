#pragma once

#include <string_view>

#include "engine/art/painting/Path.h"

namespace Ostrel {

/// An icon of the icon font, or one of our own that it lacks,
/// around the origin in a box of about 1 by 1. Fails with a `FormatException` for a name that neither has.
Path IconPath(std::string_view name);

/// A few heavy letters, as large as fits into the same box.
Path LettersPath(std::string_view text);

}  // namespace Ostrel
