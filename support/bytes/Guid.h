#pragma once

#include <array>
#include <compare>
#include <cstddef>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

/// A globally unique identifier. Its text is 32 lower-case hexadecimal digits in groups, joined by hyphens.
struct Guid {
    static constexpr std::size_t Size = 16;

    /// In the order of the text.
    std::array<std::byte, Size> Bytes{};

    /// A new one, at random.
    static Guid New();

    /// Takes the hyphenated form only, in either case.
    static std::optional<Guid> TryParse(std::string_view text) noexcept;
    std::string ToString() const;

    /// The layout that saved data and peers use: in the first three groups the last byte comes first.
    static Guid FromByteArray(std::span<const std::byte, Size> bytes) noexcept;
    std::array<std::byte, Size> ToByteArray() const noexcept;

    friend auto operator<=>(const Guid&, const Guid&) noexcept = default;
};

}  // namespace Ovrin

template <>
struct std::hash<Ovrin::Guid> {
    std::size_t operator()(const Ovrin::Guid& guid) const noexcept;
};
