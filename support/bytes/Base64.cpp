#include "support/bytes/Base64.h"

#include <array>
#include <cstdint>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

constexpr std::string_view Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr std::int8_t NoDigit = -1;
constexpr std::int8_t White = -2;

constexpr auto Values = [] {
    std::array<std::int8_t, 256> values;
    values.fill(NoDigit);
    for (std::size_t i = 0; i < Digits.size(); ++i)
        values[static_cast<unsigned char>(Digits[i])] = static_cast<std::int8_t>(i);
    for (const char white : {' ', '\t', '\r', '\n'})
        values[static_cast<unsigned char>(white)] = White;
    return values;
}();

}  // namespace

std::string ToBase64(std::span<const std::byte> bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    while (!bytes.empty()) {
        const std::size_t count = bytes.size() < 3 ? bytes.size() : 3;
        std::uint32_t group = 0;
        for (std::size_t i = 0; i < 3; ++i)
            group = group << 8 | (i < count ? std::to_integer<std::uint32_t>(bytes[i]) : 0);
        for (std::size_t i = 0; i < 4; ++i)
            text += i <= count ? Digits[group >> (18 - 6 * i) & 63] : '=';
        bytes = bytes.subspan(count);
    }
    return text;
}

std::vector<std::byte> FromBase64(std::string_view text) {
    std::vector<std::byte> bytes;
    bytes.reserve(text.size() / 4 * 3);
    std::uint32_t group = 0;
    std::size_t digits = 0;
    std::size_t padding = 0;
    for (const char character : text) {
        const std::int8_t value = Values[static_cast<unsigned char>(character)];
        if (value == White) continue;
        const bool isPadding = character == '=' && digits % 4 >= 2;
        if (isPadding ? ++padding > 4 - digits % 4 : value == NoDigit || padding > 0) {
            throw FormatException("The text is not valid Base64.");
        }
        if (isPadding) continue;
        group = group << 6 | static_cast<std::uint32_t>(value);
        if (++digits % 4 == 0) {
            for (const int shift : {16, 8, 0})
                bytes.push_back(static_cast<std::byte>(group >> shift & 0xFF));
        }
    }
    if ((digits + padding) % 4 != 0) throw FormatException("The text is not valid Base64.");
    if (padding > 0) {
        group <<= 6 * padding;
        bytes.push_back(static_cast<std::byte>(group >> 16 & 0xFF));
        if (padding == 1) bytes.push_back(static_cast<std::byte>(group >> 8 & 0xFF));
    }
    return bytes;
}

}  // namespace Ovrin
