/*
 * Writes floating-point numbers in their shortest form and reads numbers back, without regard to
 * the locale. Both parsing functions use the same Read overloads, one for integers and one for
 * floating types, and differ only in how they report a failure.
 */
#include "support/text/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/errors/Errors.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

/// Numbers of `limit` and more, and very small ones, are written with an exponent.
template <class Floating>
std::string Write(Floating value, Floating limit) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";

    const Floating magnitude = std::abs(value);
    // 0.0001 is still written plainly, while 0.00001 becomes "1E-05". Zero needs its own test,
    // because it is below the lower bound.
    const bool isPlain = magnitude == 0 || (magnitude >= Floating(1e-4) && magnitude < limit);
    const auto format = isPlain ? std::chars_format::fixed : std::chars_format::scientific;
    // Enough for the longest result, a negative double with 17 digits and a three-digit exponent,
    // which takes 24 characters.
    char text[32];
    char* end = std::to_chars(std::begin(text), std::end(text), value, format).ptr;
    if (!isPlain) *std::find(text, end, 'e') = 'E';
    return {text, end};
}

bool IsDigit(char character) { return character >= '0' && character <= '9'; }

template <class Number>
std::errc ReadDigits(std::string_view text, Number& value) {
    const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (failure != std::errc{}) return failure;
    // The number has to use up the whole text, so "12x" is refused even though 12 could be read.
    return end == text.data() + text.size() ? std::errc{} : std::errc::invalid_argument;
}

template <std::integral Number>
std::errc Read(std::string_view text, Number& value) {
    text = Trim(text);
    // from_chars knows no plus sign. It is taken off only before a digit, so that "+-5" stays
    // invalid.
    if (text.size() > 1 && text[0] == '+' && IsDigit(text[1])) text.remove_prefix(1);
    return ReadDigits(text, value);
}

template <std::floating_point Number>
std::errc Read(std::string_view text, Number& value) {
    text = Trim(text);
    const bool isNegative = text.starts_with('-');
    // The sign is put back at the end, which lets "-Infinity" and negative zero work as well.
    if (isNegative || text.starts_with('+')) text.remove_prefix(1);

    std::string withoutCommas;
    // Commas are dropped only from the whole part: "1,234.5" is read as 1234.5, but "1.2,3" keeps
    // its comma and fails. Groups aren't checked, so "1,2" is 12.
    if (const std::size_t comma = text.find(','); comma != text.npos && comma < text.find_first_of(".eE")) {
        const std::size_t whole = std::min(text.find_first_of(".eE"), text.size());
        std::ranges::copy_if(text.substr(0, whole), std::back_inserter(withoutCommas),
                             [](char character) { return character != ','; });
        text = withoutCommas.append(text.substr(whole));
    }

    if (text == "Infinity") {
        value = std::numeric_limits<Number>::infinity();
    } else if (text == "NaN") {
        value = std::numeric_limits<Number>::quiet_NaN();
    } else {
        // Keeps out a second sign and the words that from_chars would accept by itself, such as
        // "inf".
        if (text.empty() || !(IsDigit(text[0]) || text[0] == '.')) return std::errc::invalid_argument;
        if (const std::errc failure = ReadDigits(text, value); failure != std::errc{}) {
            // What is too small to tell from 0 is 0.
            long double wide = 0;
            // from_chars reports too large and too small alike, so a wider type tells them apart:
            // for a float, "1e-50" becomes 0, while "1e60" stays out of range.
            if (failure != std::errc::result_out_of_range || ReadDigits(text, wide) != std::errc{} ||
                wide > 1) {
                return failure;
            }
            value = 0;
        }
    }
    if (isNegative) value = -value;
    return {};
}

}  // namespace

// The limits set where exponents begin: a float of 10000000 is written "1E+07", a double of the
// same value without one.
std::string ToText(double value) { return Write(value, 1e15); }
std::string ToText(float value) { return Write(value, 1e7f); }

template <class Number>
std::optional<Number> TryParse(std::string_view text) {
    Number value{};
    return Read(text, value) == std::errc{} ? std::optional(value) : std::nullopt;
}

template <class Number>
Number Parse(std::string_view text) {
    Number value{};
    const std::errc failure = Read(text, value);
    if (failure == std::errc::result_out_of_range) throw OverflowException("The number is out of range.");
    if (failure != std::errc{}) throw FormatException("Input string was not in a correct format.");
    return value;
}

// The templates are defined here and not in the header, so a type that isn't in this list fails to
// link.
#define FOR_NUMBER(Number)                                             \
    template std::optional<Number> TryParse<Number>(std::string_view); \
    template Number Parse<Number>(std::string_view);
FOR_NUMBER(signed char)
FOR_NUMBER(unsigned char)
FOR_NUMBER(short)
FOR_NUMBER(unsigned short)
FOR_NUMBER(int)
FOR_NUMBER(unsigned)
FOR_NUMBER(long)
FOR_NUMBER(unsigned long)
FOR_NUMBER(long long)
FOR_NUMBER(unsigned long long)
FOR_NUMBER(float)
FOR_NUMBER(double)
#undef FOR_NUMBER

}  // namespace Ovrin
