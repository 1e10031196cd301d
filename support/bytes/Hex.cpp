#include "support/bytes/Hex.h"

#include <charconv>
#include <cstdint>

#include "core/errors/Errors.h"
#include "support/text/Text.h"

namespace Ovrin {

std::string ToHex(std::span<const std::byte> bytes) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    text.reserve(2 * bytes.size());
    for (const std::byte byte : bytes) {
        text += digits[std::to_integer<std::size_t>(byte) / 16];
        text += digits[std::to_integer<std::size_t>(byte) % 16];
    }
    return text;
}

std::vector<std::byte> FromHex(std::string_view text) {
    std::vector<std::byte> bytes;
    bytes.reserve(text.size() / 2);
    for (text = Trim(text); !text.empty(); text = Trim(text.substr(2))) {
        std::uint8_t byte = 0;
        if (text.size() < 2 ||
            std::from_chars(text.data(), text.data() + 2, byte, 16).ptr != text.data() + 2) {
            throw FormatException("The text is not made of pairs of hexadecimal digits.");
        }
        bytes.push_back(std::byte{byte});
    }
    return bytes;
}

}  // namespace Ovrin
