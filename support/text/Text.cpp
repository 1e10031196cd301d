/*
 * Converts text between UTF-8, UTF-16 and UTF-32 one character at a time. The FirstOf overloads
 * decode and check the first character, the Append overloads encode it, and Convert loops over
 * both until the text is used up. Invalid input either throws or becomes the replacement
 * character, as the caller chooses. The trimming, replacing and splitting functions work on bytes
 * and don't check the encoding.
 */
#include "support/text/Text.h"

#include <bit>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

constexpr char32_t Replacement = 0xFFFD;

[[noreturn]] void ThrowInvalidText() { throw ArgumentException("The text is not valid Unicode.", "text"); }

struct Decoded {
    char32_t Character;
    std::size_t Length;  // in units of the text
    bool IsValid = true;
};

/// Of an invalid sequence, takes the bytes that could have begun a valid one.
Decoded FirstOf(std::string_view text) noexcept {
    const auto byteAt = [&](std::size_t at) { return static_cast<unsigned char>(text[at]); };
    const unsigned char lead = byteAt(0);
    if (lead < 0x80) return {lead, 1};

    const std::size_t length = lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : 2;
    // Bytes from 0x80 to 0xC1 either continue a character or begin an overlong form, and those
    // above 0xF4 would pass the end of Unicode.
    if (lead < 0xC2 || lead > 0xF4) return {Replacement, 1, false};
    // The second byte rules out overlong forms, surrogates and what lies beyond Unicode.
    unsigned char lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    // For example, 0xED 0xA0 would begin the surrogate 0xD800, so after 0xED the second byte ends
    // at 0x9F.
    unsigned char highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;

    // Keeps the payload of the lead byte: five bits for a length of 2, four for 3, three for 4.
    char32_t character = lead & (0xFF >> (length + 1));
    for (std::size_t at = 1; at < length; ++at) {
        // At least the lead byte is taken, so callers always move on. In 0xE2 0x82 0x41 the first
        // two bytes give one replacement, and the letter A is read next.
        if (at == text.size() || byteAt(at) < lowest || byteAt(at) > highest) return {Replacement, at, false};
        // Each further byte adds six bits: 0xE2 0x82 0xAC goes from 0x2 over 0x82 to 0x20AC.
        character = character << 6 | (byteAt(at) & 0x3F);
        // Only the second byte has special limits.
        lowest = 0x80;
        highest = 0xBF;
    }
    return {character, length};
}

Decoded FirstOf(std::u16string_view text) noexcept {
    const char16_t unit = text[0];
    if (unit < 0xD800 || unit > 0xDFFF) return {unit, 1};
    const bool isPair = unit < 0xDC00 && text.size() > 1 && text[1] >= 0xDC00 && text[1] <= 0xDFFF;
    if (!isPair) return {Replacement, 1, false};
    // Each half carries ten bits: 0xD83D and 0xDE00 give 0x1F600.
    return {0x10000 + (char32_t{unit} - 0xD800) * 0x400 + (text[1] - 0xDC00), 2};
}

Decoded FirstOf(std::u32string_view text) noexcept {
    const bool isValid = text[0] < 0xD800 || (text[0] > 0xDFFF && text[0] < 0x110000);
    return {isValid ? text[0] : Replacement, 1, isValid};
}

// Expects a valid character and doesn't check it. 0xE9 is written as 0xC3 0xA9.
void Append(std::string& text, char32_t character) {
    const auto add = [&](char32_t byte) { text.push_back(static_cast<char>(byte)); };
    if (character < 0x80) {
        add(character);
        return;
    }
    if (character < 0x800) {
        add(0xC0 | character >> 6);
    } else {
        if (character < 0x10000) {
            add(0xE0 | character >> 12);
        } else {
            add(0xF0 | character >> 18);
            add(0x80 | (character >> 12 & 0x3F));
        }
        add(0x80 | (character >> 6 & 0x3F));
    }
    add(0x80 | (character & 0x3F));
}

void Append(std::u16string& text, char32_t character) {
    if (character >= 0x10000) {
        // 0xD7C0 is 0xD800 less 0x40, which takes off the 0x10000 in the same addition: 0x1F600
        // gives 0xD83D, then 0xDC00 with the low ten bits gives 0xDE00.
        text.push_back(static_cast<char16_t>(0xD7C0 + (character >> 10)));
        character = 0xDC00 | (character & 0x3FF);
    }
    text.push_back(static_cast<char16_t>(character));
}

template <class To, class From>
To Convert(From text, InvalidText invalid) {
    To converted;
    // A first guess only; the result may need more units than the source.
    converted.reserve(text.size());
    while (!text.empty()) {
        const Decoded first = FirstOf(text);
        if (!first.IsValid && invalid == InvalidText::Throw) ThrowInvalidText();
        Append(converted, first.Character);
        text.remove_prefix(first.Length);
    }
    return converted;
}

/// Puts the units of a file together. What is left of a file that ends within one is invalid.
template <class Unit>
std::string Decode(std::string_view bytes, std::endian order, InvalidText invalid) {
    constexpr std::size_t size = sizeof(Unit);
    std::basic_string<Unit> units((bytes.size() + size - 1) / size, Unit{0xDC00});
    for (std::size_t i = 0; i < bytes.size() / size; ++i) {
        char32_t unit = 0;
        for (std::size_t byte = 0; byte < size; ++byte) {
            // Picks the most significant byte first: in little-endian order, the bytes 0x41 0x00
            // are read from the back and give 0x0041.
            const std::size_t at = order == std::endian::big ? byte : size - 1 - byte;
            unit = unit << 8 | static_cast<unsigned char>(bytes[i * size + at]);
        }
        units[i] = static_cast<Unit>(unit);
    }
    return Convert<std::string>(std::basic_string_view<Unit>(units), invalid);
}

}  // namespace

std::string_view Trim(std::string_view text) noexcept {
    constexpr std::string_view white = " \t\n\v\f\r";
    const std::size_t first = text.find_first_not_of(white);
    // The empty result still points into the given text.
    return first == text.npos ? text.substr(0, 0)
                              : text.substr(first, text.find_last_not_of(white) - first + 1);
}

std::size_t Utf16Length(std::string_view text) noexcept {
    std::size_t length = 0;
    while (!text.empty()) {
        const Decoded first = FirstOf(text);
        // Characters from 0x10000 on take a surrogate pair. An invalid sequence counts as one
        // unit, like the replacement that ToUtf16 would write.
        length += first.Character >= 0x10000 ? 2 : 1;
        text.remove_prefix(first.Length);
    }
    return length;
}

std::size_t FirstCharacterSize(std::string_view text) noexcept {
    const Decoded first = FirstOf(text);
    // 0 marks an invalid start, which no valid character can have as its size. The text must not
    // be empty.
    return first.IsValid ? first.Length : 0;
}

bool IsValidUtf8(std::string_view text) noexcept {
    while (!text.empty()) {
        const std::size_t size = FirstCharacterSize(text);
        if (size == 0) return false;
        text.remove_prefix(size);
    }
    return true;
}

void AppendCharacter(std::string& text, char32_t character) {
    // Passing through the UTF-32 check turns surrogates and values beyond Unicode into the
    // replacement character before they are written.
    Append(text, FirstOf(std::u32string_view(&character, 1)).Character);
}

std::u16string ToUtf16(std::string_view text, InvalidText invalid) {
    return Convert<std::u16string>(text, invalid);
}

std::string ToUtf8(std::u16string_view text, InvalidText invalid) {
    return Convert<std::string>(text, invalid);
}

std::string DecodeUtf8(std::string_view bytes, InvalidText invalid) {
    return Convert<std::string>(bytes, invalid);
}

std::string DecodeFile(std::string_view bytes, InvalidText invalid) {
    using namespace std::string_view_literals;
    const auto skip = [&](std::string_view mark) {
        if (!bytes.starts_with(mark)) return false;
        bytes.remove_prefix(mark.size());
        return true;
    };
    // Has to come before the UTF-16 test, because this mark begins with the same two bytes 0xFF
    // 0xFE. The sv suffix keeps the zero bytes in the literal.
    if (skip("\xFF\xFE\0\0"sv)) return Decode<char32_t>(bytes, std::endian::little, invalid);
    if (skip("\0\0\xFE\xFF"sv)) return Decode<char32_t>(bytes, std::endian::big, invalid);
    if (skip("\xFF\xFE"sv)) return Decode<char16_t>(bytes, std::endian::little, invalid);
    if (skip("\xFE\xFF"sv)) return Decode<char16_t>(bytes, std::endian::big, invalid);
    // The answer doesn't matter here, as text without a mark is read as UTF-8 too.
    skip("\xEF\xBB\xBF"sv);
    return DecodeUtf8(bytes, invalid);
}

std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement) {
    // An empty part would be found at position 0 again and again, and the loop would never end.
    if (part.empty()) throw ArgumentException("The part to replace is empty.");
    std::string replaced;
    // Goes on behind each match and never searches what it inserted: in "aaa", replacing "aa" by
    // "b" gives "ba".
    for (std::size_t at; (at = text.find(part)) != text.npos; text.remove_prefix(at + part.size()))
        replaced.append(text.substr(0, at)).append(replacement);
    return replaced.append(text);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (std::size_t at; (at = text.find(separator)) != text.npos; text.remove_prefix(at + 1))
        parts.push_back(text.substr(0, at));
    // The rest is always a part, even when empty: "a,,b" gives three parts, and an empty text
    // gives one. The parts are views, so the text must outlive them.
    parts.push_back(text);
    return parts;
}

}  // namespace Ovrin
