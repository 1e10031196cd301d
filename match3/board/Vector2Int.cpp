/*
 * Lets a coordinate be picked by number; an index other than 0 or 1 throws and is named in the
 * message.
 */
#include "match3/board/Vector2Int.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"

namespace Brannoc {

int Vector2Int::operator[](int index) const {
    if (index == 0) return X;
    if (index == 1) return Y;
    throw IndexOutOfRangeException(fmt::format("Invalid Vector2Int index addressed: {}!", index));
}

}  // namespace Brannoc
