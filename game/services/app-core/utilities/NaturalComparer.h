#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// Negative, zero or positive, with runs of digits read as numbers: "item2" comes before "item10". Texts are
/// equal when one only goes on where the other ends, so this is no strict order: use `std::stable_sort`, not
/// `std::sort`.
int NaturalCompare(std::string_view left, std::string_view right);

}  // namespace Havrel
