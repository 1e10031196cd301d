#include "serialization/json/JsonWriter.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/json/JsonCharacters.h"
#include "support/utilities/Numbers.h"
#include "support/utilities/Text.h"

namespace Ovrin {
namespace {

/// Tells floating numbers from integers, which they may look like.
std::string ToJson(std::string number) {
    if (number.find_first_of(".ENI") == number.npos) number += ".0";
    return number;
}

}  // namespace

JsonWriter::JsonWriter(std::string& text)
    : _text(text), _at(text.data() + text.size()), _end(text.data() + text.size()) {}

void JsonWriter::Grow(std::size_t size) {
    const std::size_t written = Size();
    _text.resize(std::max({written + size, written * 2, std::size_t{256}}));
    _at = _text.data() + written;
    _end = _text.data() + _text.size();
}

void JsonWriter::WriteNumber(float value) { WriteSymbol(ToJson(ToText(value))); }
void JsonWriter::WriteNumber(double value) { WriteSymbol(ToJson(ToText(value))); }

void JsonWriter::WriteString(std::string_view value) {
    BeginValue();
    Put('"');
    const char* const end = value.data() + value.size();
    for (const char* at = value.data(); at != end;) {
        const char* const special = FindSpecial(at, end);
        Put({at, special});
        at = special == end ? end : PutSpecial(special, end);
    }
    Put('"');
}

const char* JsonWriter::PutSpecial(const char* at, const char* end) {
    constexpr std::string_view shortened = "\"\\\b\t\n\f\r";
    constexpr std::string_view letters = "\"\\btnfr";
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
