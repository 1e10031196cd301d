/*
 * Appends numbers and strings as JSON to a buffer that Grow enlarges. A string is copied in plain
 * stretches by CopyPlain; PutSpecial deals with the character at which a stretch ends, and the two
 * take turns until the string is used up. `_isFirst` tells whether a string goes without a comma
 * before it.
 */
#include "serialization/json/JsonWriter.h"

#include <algorithm>
#include <fmt/format.h>
#include <new>
#include <string>
#include <utility>

#include "core/errors/Errors.h"
#include "serialization/json/JsonCharacters.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

/// Tells floating numbers from integers, which they may look like.
std::string AsJsonNumber(std::string number) {
    // Signs sort below the digits and pass as well: -3 becomes -3.0, while 1e+20 and NaN stay as
    // they are because of their letters.
    const auto isDigit = [](char character) { return character <= '9' && character != '.'; };
    if (std::ranges::all_of(number, isDigit)) number += ".0";
    return number;
}

}  // namespace

void JsonWriter::Grow(std::size_t size) {
    const auto written = static_cast<std::size_t>(_at - _begin);
    // Doubling keeps moves rare: with 200 bytes written and 100 more wanted, there is room for
    // 400.
    const std::size_t room = std::max({written + size, written * 2, std::size_t{256}});
    auto* begin = static_cast<char*>(std::realloc(_begin, room));
    // The old block outlives a failed realloc, and `_begin` still points to it.
    if (!begin) throw std::bad_alloc();
    // The block may have moved, so all three pointers are set anew.
    _begin = begin;
    _at = begin + written;
    _end = begin + room;
}

void JsonWriter::WriteNumber(float value) { WriteSymbol(AsJsonNumber(ToText(value))); }
void JsonWriter::WriteNumber(double value) { WriteSymbol(AsJsonNumber(ToText(value))); }

void JsonWriter::WriteString(std::string_view value) {
    // Room for the comma, both quotation marks, and for copying in steps of eight bytes.
    MakeRoom(value.size() + 3 + 8);
    if (!std::exchange(_isFirst, false)) *_at++ = ',';
    *_at++ = '"';
    const char* const end = value.data() + value.size();
    for (const char* at = value.data();;) {
        at = CopyPlain(at, end, _at);
        if (at == end) break;
        at = PutSpecial(at, end);
        // An escape may take six bytes for one character, which the room made at first doesn't
        // allow for.
        MakeRoom(static_cast<std::size_t>(end - at) + 1 + 8);
    }
    *_at++ = '"';
}

// Writes the one character that starts at `at`, which must not be `end`, and returns where the
// next one starts.
const char* JsonWriter::PutSpecial(const char* at, const char* end) {
    constexpr std::string_view shortened = "\"\\\b\t\n\f\r";
    constexpr std::string_view letters = "\"\\btnfr";
    // Both lists run in step: a tab is the fourth in one, and its letter t the fourth in the
    // other.
    if (const std::size_t place = shortened.find(*at); place != shortened.npos) {
        Put('\\');
        Put(letters[place]);
        return at + 1;
    }
    if (static_cast<signed char>(*at) >= 0) {
        Put(fmt::format("\\u{:04x}", *at));
        return at + 1;
    }
    const std::string_view character(at, FirstCharacterSize({at, end}));
    if (character.empty()) throw ArgumentException("The text is not valid Unicode.", "value");
    // Some readers take these for the end of a line.
    if (character == "\u0085") {
        Put("\\u0085");
    } else if (character == "\u2028") {
        Put("\\u2028");
    } else if (character == "\u2029") {
        Put("\\u2029");
    } else {
        Put(character);
    }
    return at + character.size();
}

}  // namespace Ovrin
