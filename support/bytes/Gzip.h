#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

std::vector<std::byte> Gzip(std::string_view text);

/// Throws an InvalidDataException when the bytes are no whole gzip stream, or would unpack to more than the
/// limit: a few kilobytes from outside can hold gigabytes.
std::string Gunzip(std::span<const std::byte> packed, std::size_t mostBytes);

}  // namespace Ovrin
