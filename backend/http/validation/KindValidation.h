#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {
struct TirroKind;
}

namespace OvrinNet {

inline constexpr std::string_view AccountKind = "acc";

/// Throws an `InvalidDataException` unless it names an account, the only kind there is.
void IsKindValid(const TirroKind* kind);

}  // namespace OvrinNet
