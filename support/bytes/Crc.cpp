#include "support/bytes/Crc.h"

#include <zlib.h>

namespace Ovrin::Crc {

std::uint32_t Calculate(std::span<const std::byte> bytes, std::uint32_t previous) noexcept {
    if (bytes.empty()) return previous;
    return static_cast<std::uint32_t>(
        crc32_z(previous, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::uint32_t Calculate(std::string_view text, std::uint32_t previous) noexcept {
    return Calculate(std::as_bytes(std::span(text)), previous);
}

}  // namespace Ovrin::Crc
