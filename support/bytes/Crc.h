#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin::Crc {

/// The CRC-32 that zlib and PNG use. Given the CRC of what came before, goes on from there.
std::uint32_t Calculate(std::span<const std::byte> bytes, std::uint32_t previous = 0) noexcept;
std::uint32_t Calculate(std::string_view text, std::uint32_t previous = 0) noexcept;

}  // namespace Ovrin::Crc
