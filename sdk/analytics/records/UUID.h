#pragma once

#include <array>
#include <span>
#include <string>

#include "support/bytes/Guid.h"

namespace Talvera::Events {

/// Identifies an event, a session or a thing that events tell of. All zeros until one is created.
struct UUID {
    static constexpr std::size_t FixedSize = 16;

    /// A new one, at random.
    static UUID Create() { return Create(Guid::New()); }
    /// With the bytes in the order of the GUID's text.
    static UUID Create(const Guid& guid) noexcept { return {guid.Bytes}; }
    /// Any other number of bytes than 16 is an `ArgumentException`.
    static UUID Create(std::span<const std::byte> bytes);

    /// 32 upper-case hexadecimal digits.
    std::string ToString() const;

    friend auto operator<=>(const UUID&, const UUID&) noexcept = default;

    std::array<std::byte, FixedSize> Bytes{};
};

/// The second fixed type, which only the test records have.
struct TestUUID {
    friend bool operator==(const TestUUID&, const TestUUID&) noexcept = default;

    std::array<std::byte, UUID::FixedSize> Bytes{};
};

}  // namespace Talvera::Events

template <>
struct std::hash<Talvera::Events::UUID> {
    std::size_t operator()(const Talvera::Events::UUID& id) const noexcept {
        return std::hash<Ovrin::Guid>()({id.Bytes});
    }
};
