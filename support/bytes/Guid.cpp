#include "support/bytes/Guid.h"

#include <algorithm>
#include <bit>
#include <cstdint>
#include <unistd.h>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

constexpr std::string_view HexDigits = "0123456789abcdef";

constexpr bool StandsAfterHyphen(std::size_t byte) {
    return byte == 4 || byte == 6 || byte == 8 || byte == 10;
}

int ValueOf(char digit) noexcept {
    if (digit >= '0' && digit <= '9') return digit - '0';
    const char lower = static_cast<char>(digit | 0x20);
    return lower >= 'a' && lower <= 'f' ? lower - 'a' + 10 : -1;
}

}  // namespace

Guid Guid::New() {
    Guid guid;
    // Many times faster than `std::random_device`, which on some machines takes 0.1 ms.
    if (getentropy(guid.Bytes.data(), Size) != 0) throw InvalidOperationException("There is no randomness.");
    guid.Bytes[6] = (guid.Bytes[6] & std::byte{0x0F}) | std::byte{0x40};
    guid.Bytes[8] = (guid.Bytes[8] & std::byte{0x3F}) | std::byte{0x80};
    return guid;
}

std::optional<Guid> Guid::TryParse(std::string_view text) noexcept {
    if (text.size() != 36) return std::nullopt;
    Guid guid;
    const char* at = text.data();
    for (std::size_t i = 0; i < Size; ++i) {
        if (StandsAfterHyphen(i) && *at++ != '-') return std::nullopt;
        const int high = ValueOf(*at++);
        const int low = ValueOf(*at++);
        if (high < 0 || low < 0) return std::nullopt;
        guid.Bytes[i] = static_cast<std::byte>(high << 4 | low);
    }
    return guid;
}

std::string Guid::ToString() const {
    std::string text;
    text.reserve(36);
    for (std::size_t i = 0; i < Size; ++i) {
        if (StandsAfterHyphen(i)) text += '-';
        text += HexDigits[std::to_integer<std::size_t>(Bytes[i] >> 4)];
        text += HexDigits[std::to_integer<std::size_t>(Bytes[i] & std::byte{0x0F})];
    }
    return text;
}

Guid Guid::FromByteArray(std::span<const std::byte, Size> bytes) noexcept {
    Guid guid;
    std::ranges::copy(bytes, guid.Bytes.begin());
    guid.Bytes = guid.ToByteArray();  // the same swap leads back
    return guid;
}

std::array<std::byte, Guid::Size> Guid::ToByteArray() const noexcept {
    auto bytes = Bytes;
    std::reverse(bytes.begin(), bytes.begin() + 4);
    std::swap(bytes[4], bytes[5]);
    std::swap(bytes[6], bytes[7]);
    return bytes;
}

}  // namespace Ovrin

std::size_t std::hash<Ovrin::Guid>::operator()(const Ovrin::Guid& guid) const noexcept {
    const auto halves = std::bit_cast<std::array<std::uint64_t, 2>>(guid.Bytes);
    return halves[0] ^ halves[1];
}
