#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

// Texts are UTF-8 throughout. Lengths and positions that the player, the server or the design data know count
// UTF-16 units.

namespace Ovrin {

/// The same bytes, unchecked, for who takes them as a text; and the way back.
inline std::string_view AsText(std::span<const std::byte> bytes) noexcept {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}
inline std::span<const std::byte> AsBytes(std::string_view text) noexcept {
    return std::as_bytes(std::span(text));
}

/// The text without the white space around it.
std::string_view Trim(std::string_view text) noexcept;

/// Whether it holds nothing but white space.
inline bool IsBlank(std::string_view text) noexcept { return Trim(text).empty(); }

/// The text with another part wherever it has this one, which isn't empty.
std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement);

/// What stands between the separators, also where that is nothing. The parts point into the text.
std::vector<std::string_view> Split(std::string_view text, char separator);

/// What becomes of bytes or units that are no valid text.
enum class InvalidText {
    Replace,  // by U+FFFD
    Throw     // an ArgumentException
};

std::size_t Utf16Length(std::string_view text) noexcept;

std::u16string ToUtf16(std::string_view text, InvalidText invalid = InvalidText::Replace);
std::string ToUtf8(std::u16string_view text, InvalidText invalid = InvalidText::Replace);

/// The bytes that the first character takes; 0 where no valid one begins. There has to be a byte.
std::size_t FirstCharacterSize(std::string_view text) noexcept;

bool IsValidUtf8(std::string_view text) noexcept;

/// What is no character (a surrogate by itself, a number beyond Unicode) becomes U+FFFD.
void AppendCharacter(std::string& text, char32_t character);

/// Makes a text of bytes that come from outside.
std::string DecodeUtf8(std::string_view bytes, InvalidText invalid = InvalidText::Replace);

/// Makes a text of a whole file. A byte-order mark at its beginning tells UTF-16 and UTF-32 from UTF-8.
std::string DecodeFile(std::string_view bytes, InvalidText invalid = InvalidText::Replace);

}  // namespace Ovrin
