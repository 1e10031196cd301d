#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstddef>
#include <cstring>
#include <span>
#include <type_traits>

#include "core/errors/Errors.h"

namespace Ovrin {

/// Reads what `BinaryWriter` has written. Refuses to read beyond the end.
class BinaryReader {
public:
    explicit BinaryReader(std::span<const std::byte> input) noexcept : _rest(input) {}

    template <class Number>
    requires(std::is_arithmetic_v<Number> && !std::is_same_v<Number, bool>) Number Read() {
        static_assert(std::endian::native == std::endian::little);
        Number value;
        std::memcpy(&value, ReadBytes(sizeof value).data(), sizeof value);
        return value;
    }
    template <class Number>
    requires(std::is_arithmetic_v<Number> && !std::is_same_v<Number, bool>) Number ReadBigEndian() {
        std::array<std::byte, sizeof(Number)> bytes;
        std::ranges::reverse_copy(ReadBytes(bytes.size()), bytes.begin());
        return BinaryReader(bytes).Read<Number>();
    }

    std::span<const std::byte> ReadBytes(std::size_t count) {
        if (count > _rest.size()) throw IOException("Unable to read beyond the end of the stream.");
        const auto bytes = _rest.first(count);
        _rest = _rest.subspan(count);
        return bytes;
    }

    std::span<const std::byte> Rest() const noexcept { return _rest; }

private:
    std::span<const std::byte> _rest;
};

}  // namespace Ovrin
