/*
 * Reads JSON from left to right, with `_at` as the one position that the methods move. Numbers and
 * strings have a short way for common input and a careful one for the rest, which starts again at
 * the value and finds the errors. Peek tells the kinds of tokens apart without passing them, and
 * SkipValue uses it to step over whole values. Errors end in Throw, which works out line and
 * position from `_at`, so `_at` has to stand at the trouble by then.
 */
#include "serialization/json/JsonReader.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <fmt/format.h>
#include <limits>

#include "core/errors/Errors.h"
#include "serialization/json/IntegerNames.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

/// The powers of ten that a double holds exactly.
constexpr std::array<double, 23> PowersOfTen = {1e0,  1e1,  1e2,  1e3,  1e4,  1e5,  1e6,  1e7,
                                                1e8,  1e9,  1e10, 1e11, 1e12, 1e13, 1e14, 1e15,
                                                1e16, 1e17, 1e18, 1e19, 1e20, 1e21, 1e22};

/// Of a number that a double can't hold: what is too large becomes infinite, what is too small becomes 0.
double Nearest(std::string_view number) noexcept {
    const std::size_t exponent = number.find_first_of("eE");
    const std::string_view magnitude = number.substr(number.starts_with('-'));
    // FindNumber has made sure that something follows the exponent's letter. 1e-400 becomes 0 and
    // -1e400 becomes -Infinity; without an exponent, a leading 0 tells that the number is small.
    const bool isSmall = exponent != number.npos ? number[exponent + 1] == '-' : magnitude.starts_with('0');
    const double value = isSmall ? 0 : std::numeric_limits<double>::infinity();
    return number.starts_with('-') ? -value : value;
}

}  // namespace

bool JsonReader::ReadBoolean() {
    if (Peek() != JsonToken::Boolean) ThrowUnexpected(JsonToken::Boolean);
    const bool value = *_at == 't';
    // Peek has matched the whole word, so its first letter tells its length.
    _at += value ? 4 : 5;
    return value;
}

// Takes what the short way in ReadInteger gave up on, and so tells what is wrong: 300 read as a
// byte ends in "Byte value overflow.", and 1.5 in an unexpected Float. A minus sign before an
// unsigned number fails in from_chars and counts as overflow too.
template <std::integral Integer>
Integer JsonReader::ReadLongInteger() {
    if (Peek() != JsonToken::Integer) ThrowUnexpected(JsonToken::Integer);
    const std::string_view number = FindNumber();
    Integer value{};
    if (std::from_chars(number.data(), number.data() + number.size(), value).ec != std::errc{}) {
        Throw(OverflowMessage<Integer>());
    }
    _at += number.size();
    return value;
}
// ReadInteger is a template in the header and calls these from other files, which can't see the
// definition above.
template std::int8_t JsonReader::ReadLongInteger<std::int8_t>();
template std::uint8_t JsonReader::ReadLongInteger<std::uint8_t>();
template std::int16_t JsonReader::ReadLongInteger<std::int16_t>();
template std::uint16_t JsonReader::ReadLongInteger<std::uint16_t>();
template std::int32_t JsonReader::ReadLongInteger<std::int32_t>();
template std::uint32_t JsonReader::ReadLongInteger<std::uint32_t>();
template std::int64_t JsonReader::ReadLongInteger<std::int64_t>();
template std::uint64_t JsonReader::ReadLongInteger<std::uint64_t>();

// Collects the digits before and after the point as one integer and divides it by a power of ten:
// 12.75 is 1275 / 100. Whatever this can't do exactly, and whatever is malformed, goes to
// ReadLongNumber, which can start over because `_at` still stands at the number.
double JsonReader::ReadNumber() {
    SkipSpace();
    const bool isNegative = Next() == '-';
    const char* at = _at + isNegative;
    const char* const first = at;
    std::uint64_t digits = 0;
    const auto readDigits = [&] {
        const char* const start = at;
        // The sum may wrap around from 20 digits on, but so many are turned down below by their
        // count.
        for (; at != _end && IsDigit(*at); ++at)
            digits = digits * 10 + static_cast<std::uint64_t>(*at - '0');
        return at - start;
    };
    const auto whole = readDigits();
    std::ptrdiff_t fraction = 0;
    if (at != _end && *at == '.') {
        ++at;
        fraction = readDigits();
        if (fraction == 0) return ReadLongNumber();
    }
    // Both are exact, and so the quotient is rounded once only, as it should be.
    const bool isExact = whole > 0 && whole + fraction < 20 && digits <= std::uint64_t{1} << 53;
    // Exponents are left to the long way, and so are needless zeros in front, as in 01, which it
    // refuses.
    const bool hasEnded = at == _end || (*at != 'e' && *at != 'E');
    if (!isExact || !hasEnded || (*first == '0' && whole > 1)) return ReadLongNumber();
    _at = at;
    // There are at most 19 digits, one of them before the point, so the index is 18 at most.
    const double value = static_cast<double>(digits) / PowersOfTen[static_cast<std::size_t>(fraction)];
    return isNegative ? -value : value;
}

// Takes integers as well, since a double may be written without a point.
double JsonReader::ReadLongNumber() {
    const JsonToken kind = Peek();
    if (kind != JsonToken::Float && kind != JsonToken::Integer) {
        ThrowUnexpected({JsonToken::Float, JsonToken::Integer}, kind);
    }
    const std::string_view number = FindNumber();
    double value = 0;
    // FindNumber has checked the form, so what fails here is out of range. from_chars doesn't tell
    // in which direction.
    if (std::from_chars(number.data(), number.data() + number.size(), value).ec != std::errc{}) {
        value = Nearest(number);
    }
    _at += number.size();
    return value;
}

// Finds how far the number at `_at` reaches, without moving there: "-12.5e+3," gives "-12.5e+3".
// What follows the number is left for the next read to judge.
std::string_view JsonReader::FindNumber() const {
    const std::string_view text(_at, _end);
    for (const std::string_view symbol : {"NaN", "Infinity", "-Infinity"})
        if (text.starts_with(symbol)) return text.substr(0, symbol.size());

    std::size_t at = text.starts_with('-');
    const auto skipDigits = [&] {
        const std::size_t first = at;
        while (at < text.size() && IsDigit(text[at]))
            ++at;
        // Refuses "-", "1." and "1e", which lack digits.
        if (at == first) ThrowMalformed();
        return at - first;
    };
    const bool startsWithZero = text.substr(at).starts_with('0');
    // A single 0 may stand before the point, as in 0.5, but 05 is refused.
    if (skipDigits() > 1 && startsWithZero) ThrowMalformed();
    if (text.substr(at).starts_with('.')) {
        ++at;
        skipDigits();
    }
    if (at < text.size() && (text[at] == 'e' || text[at] == 'E')) {
        ++at;
        if (at < text.size() && (text[at] == '+' || text[at] == '-')) ++at;
        skipDigits();
    }
    return text.substr(0, at);
}

// Goes on where the quick search stopped, while `_at` is still at the string's first character.
// `plain` is the start of what hasn't been copied yet. Without escapes the result is a view into
// the text; from the first escape on, `_unescaped` collects the pieces: ab\ncd is put together
// from "ab", a line feed and "cd".
std::string_view JsonReader::ReadToQuoteWithCare(const char* special) {
    const char* plain = _at;
    bool isPutTogether = false;
    for (_at = special;; _at = FindSpecial(_at, _end)) {
        if (_at == _end) ThrowMalformed();
        if (*_at == '"') break;
        if (*_at == '\\') {
            // Cleared at the first escape only, as it may still hold an earlier string.
            if (!std::exchange(isPutTogether, true)) _unescaped.clear();
            _unescaped.append(plain, _at);
            ReadEscape();
            plain = _at;
        } else if (static_cast<signed char>(*_at) >= 0) {
            ++_at;  // control characters stand for themselves
        } else {
            const std::size_t size = FirstCharacterSize({_at, _end});
            if (size == 0) Throw("Invalid UTF-8 data.");
            _at += size;
        }
    }
    const std::string_view rest(plain, _at);
    // Passes the closing quotation mark, which `rest` leaves out.
    ++_at;
    return isPutTogether ? _unescaped.append(rest) : rest;
}

// Expects `_at` at the backslash, appends the character that is meant and leaves `_at` behind the
// escape.
void JsonReader::ReadEscape() {
    // Both run in step: n is the sixth letter, and a line feed the sixth meaning.
    constexpr std::string_view letters = "\"\\/bfnrt";
    constexpr std::string_view meanings = "\"\\/\b\f\n\r\t";
    ++_at;
    if (Next() != 'u') {
        const std::size_t letter = letters.find(Next());
        if (_at == _end || letter == letters.npos) ThrowMalformed();
        _unescaped += meanings[letter];
        ++_at;
        return;
    }
    char32_t character = ReadUnit();
    if (character >= 0xD800 && character < 0xDC00 && std::string_view(_at, _end).starts_with("\\u")) {
        const char* const second = _at++;
        const char32_t low = ReadUnit();
        if (low >= 0xDC00 && low < 0xE000) {
            character = 0x10000 + (character - 0xD800) * 0x400 + (low - 0xDC00);
        } else {
            _at = second;  // which stands for itself
        }
    }
    AppendCharacter(_unescaped, character);
}

// Expects `_at` at the u and reads the four hexadecimal digits behind it.
char32_t JsonReader::ReadUnit() {
    ++_at;
    std::uint32_t unit = 0;
    const char* const end = _end - _at < 4 ? _end : _at + 4;
    const auto [last, failure] = std::from_chars(_at, end, unit, 16);
    // from_chars stops at the first character that is no digit, so the length catches "12G4" as
    // well as a text that ends early.
    if (failure != std::errc{} || last - _at != 4) ThrowMalformed();
    _at = last;
    return unit;
}

// Checks the form of what it skips, escapes and UTF-8 included. Begin's limit on levels bounds the
// recursion.
void JsonReader::SkipValue() {
    switch (Peek()) {
        case JsonToken::StartObject:
            BeginObject();
            while (MoveToNextProperty()) {
                ReadName();
                SkipValue();
            }
            break;
        case JsonToken::StartArray:
            BeginArray();
            while (MoveToNextItem())
                SkipValue();
            break;
        case JsonToken::String:
            ReadString();
            break;
        case JsonToken::Boolean:
            ReadBoolean();
            break;
        case JsonToken::Null:
            _at += 4;
            break;
        case JsonToken::Integer:
        case JsonToken::Float:
            _at += FindNumber().size();
            break;
        default:
            // A closing bracket or the end of the text, where a value has to stand.
            ThrowMalformed();
    }
}

// Passes space but not the token, so it can be called repeatedly. Words and numbers are checked in
// full, strings, arrays and objects only by their first character.
JsonToken JsonReader::Peek() {
    SkipSpace();
    const std::string_view rest(_at, _end);
    switch (Next()) {
        case '{':
            return JsonToken::StartObject;
        case '}':
            return JsonToken::EndObject;
        case '[':
            return JsonToken::StartArray;
        case ']':
            return JsonToken::EndArray;
        case '"':
            return JsonToken::String;
        case 't':
        case 'f':
            if (rest.starts_with("true") || rest.starts_with("false")) return JsonToken::Boolean;
            break;
        case 'n':
            if (rest.starts_with("null")) return JsonToken::Null;
            break;
        case '\0':
            // Next gives 0 at the end, but a 0 may also stand in the text, where it is malformed.
            if (rest.empty()) return JsonToken::None;
            break;
        default:
            // 1e3 is a float because of its exponent, and the capitals find NaN and Infinity.
            return FindNumber().find_first_of(".eENI") == rest.npos ? JsonToken::Integer : JsonToken::Float;
    }
    ThrowMalformed();
}

// `found` comes from the caller, as Peek can't tell a property's name from a string.
void JsonReader::ThrowUnexpected(std::initializer_list<JsonToken> expected, JsonToken found) const {
    std::string names;
    for (const JsonToken token : expected)
        names += fmt::format("{}\"{}\"", names.empty() ? "" : " or ", ToString(token));
    Throw(fmt::format("Invalid JSON token type, expected {}, got \"{}\".", names, ToString(found)));
}

void JsonReader::ThrowMalformed() const {
    Throw(_at == _end ? "Invalid JSON text, it ends too early." : "Invalid JSON text.");
}

// Line and position count from 1, the position in bytes: after "{\n  " the place is 2:3.
void JsonReader::Throw(std::string_view message) const {
    const std::string_view before(_begin, _at);
    const auto line = 1 + std::ranges::count(before, '\n');
    // On the first line rfind finds nothing, and npos + 1 wraps around to 0.
    const std::size_t position = before.size() - (before.rfind('\n') + 1) + 1;
    throw InvalidDataException(fmt::format("{} ({}:{})", message, line, position));
}

}  // namespace Ovrin
