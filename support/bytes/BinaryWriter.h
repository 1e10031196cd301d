#pragma once

#include <algorithm>
#include <bit>
#include <cstddef>
#include <span>
#include <type_traits>
#include <vector>

#include "core/Namespaces.h"

namespace Ovrin {

/// Appends numbers to a block of bytes, their least significant byte first.
class BinaryWriter {
public:
    explicit BinaryWriter(std::vector<std::byte>& output) noexcept : _output(output) {}

    template <class Number>
    requires(std::is_arithmetic_v<Number> && !std::is_same_v<Number, bool>) void Write(Number value) {
        static_assert(std::endian::native == std::endian::little);
        Write(std::as_bytes(std::span(&value, 1)));
    }
    /// The most significant byte first, as networks have it.
    template <class Number>
    requires(std::is_arithmetic_v<Number> &&
             !std::is_same_v<Number, bool>) void WriteBigEndian(Number value) {
        Write(value);
        std::reverse(_output.end() - sizeof value, _output.end());
    }

    void Write(std::span<const std::byte> bytes) {
        _output.insert(_output.end(), bytes.begin(), bytes.end());
    }

private:
    std::vector<std::byte>& _output;
};

}  // namespace Ovrin
