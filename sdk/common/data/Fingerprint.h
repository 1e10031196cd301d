#pragma once

#include <cstdint>
#include <span>

#include "core/Namespaces.h"

namespace Talvera {

/// The Rabin fingerprint: what remains of the bytes, read as one polynomial, when divided by a fixed one.
class Fingerprint {
public:
    explicit constexpr Fingerprint(std::span<const std::byte> bytes = {}) noexcept { PushBytes(bytes); }

    constexpr void PushBytes(std::span<const std::byte> bytes) noexcept {
        for (const std::byte next : bytes)
            PushByte(next);
    }

    constexpr void PushByte(std::byte next) noexcept {
        _remainder = _remainder << 8 | static_cast<std::uint64_t>(next);
        for (int shift = 7; shift >= 0; --shift) {
            if (_remainder >> (Degree + shift)) _remainder ^= Polynomial << shift;
        }
    }

    constexpr void Reset() noexcept { _remainder = 0; }
    constexpr std::int64_t ToLong() const noexcept { return static_cast<std::int64_t>(_remainder); }

private:
    static constexpr std::uint64_t Polynomial = 0x25668C2632E6DD;
    static constexpr int Degree = 53;

    std::uint64_t _remainder = 0;
};

}  // namespace Talvera
