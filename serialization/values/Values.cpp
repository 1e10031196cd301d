/*
 * Keeps the type-independent helpers of reading: a bounded number of items to reserve for, and the
 * error for a map entry that has the same part twice.
 */
#include "serialization/values/Values.h"

#include <algorithm>
#include <fmt/format.h>

namespace Ovrin {

std::size_t RoomFor(std::optional<std::size_t> announced) noexcept {
    // An announced 5 gives 5, 50000 gives 1024, and no announcement gives 0.
    return std::min<std::size_t>(announced.value_or(0), 1024);
}

void ThrowDuplicateMapItem(MapItemType type) {
    throw InvalidOperationException(
        fmt::format("Duplicate map item type \"{}\".", type == MapItemType::Key ? "Key" : "Value"));
}

}  // namespace Ovrin
