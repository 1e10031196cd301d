/*
 * Converts loose payload values into the typed values of records and back. Integers, times and
 * fixed-point fractions are read through `ReadInteger`, texts and enumeration keys through
 * `ScalarText`, and colours and vectors are put together from single components. Reading is
 * lenient about form, so an integer may come as text or as a boolean, but what can't be converted
 * raises an exception. Null needs care: it reads as zero for a fraction or a `Color32` byte, but
 * is an error for integers, texts and the components of `Color` and the vectors.
 */
#include "data/live-events/payloads/PayloadValues.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <fmt/format.h>
#include <limits>

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {

namespace PayloadValues {
namespace {

// Names the type that was asked for, not what the payload holds. As it never returns, callers may
// use their optional right after the check.
template <class T>
[[noreturn]] void ThrowUnsupported() {
    throw NotSupportedException(fmt::format("Type '{}' is not supported.", TypeName<T>()));
}

// Tries the exact forms first and rounds only what is left, so a large 64-bit integer doesn't lose
// digits by passing through `double`.
template <class Integer>
Integer ReadInteger(const LooseValue& payload) {
    if (const auto integer = payload.ToInteger<Integer>()) return *integer;
    if (const bool* flag = payload.If<bool>()) return *flag;
    if (const auto* text = payload.If<std::string>()) return Parse<Integer>(*text);

    const auto number = payload.ToNumber();
    if (!number) ThrowUnsupported<Integer>();
    // In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    const double rounded = std::nearbyint(*number);
    // The negated minimum is a power of two, 2^31 for `int`, and exact as a `double`. The maximum
    // of a 64-bit integer is not, hence the strict upper bound.
    constexpr double beyond = -static_cast<double>(std::numeric_limits<Integer>::min());
    // Written as a negation so that NaN, for which both comparisons are false, throws as well. The
    // check has to precede the cast, which is undefined for values out of range.
    if (!(rounded >= -beyond && rounded < beyond))
        throw OverflowException(fmt::format("{} is out of range.", ToText(*number)));
    return static_cast<Integer>(rounded);
}

// The test for null comes first because the `float` overload of `Read` would quietly turn a
// missing component into 0.
float ReadComponent(const LooseValue& payload, std::string_view key) {
    if (payload[key].IsNull()) throw InvalidDataException(fmt::format("The component '{}' is missing.", key));
    float component = 0;
    Read(payload[key], component);
    return component;
}

// A missing byte counts as 0, unlike in `ReadComponent`. Values such as -1 or 256 throw instead of
// wrapping around.
std::uint8_t ReadByte(const LooseValue& payload, std::string_view key) {
    const int component = payload[key].IsNull() ? 0 : ReadInteger<int>(payload[key]);
    if (!std::in_range<std::uint8_t>(component))
        throw OverflowException(fmt::format("{} is out of range.", component));
    return static_cast<std::uint8_t>(component);
}

}  // namespace

// Gives the text of a string, boolean or number, and nothing for lists and maps. Callers decide
// whether that is an error.
std::optional<std::string> ScalarText(const LooseValue& payload) {
    if (const auto* text = payload.If<std::string>()) return *text;
    if (const bool* flag = payload.If<bool>()) return ToText(*flag);
    if (const auto integer = payload.ToInteger()) return ToText(*integer);
    if (const float* number = payload.If<float>()) return ToText(*number);
    if (const double* number = payload.If<double>()) return ToText(*number);
    return std::nullopt;
}

// Returns the position of the key that equals the payload's text: "go" among "close", "go",
// "purchase" gives 1. A number is compared as text too and never taken as a position.
std::size_t ReadMember(const LooseValue& payload, std::span<const std::string_view> keys,
                       const std::type_info& enumeration) {
    const std::string text = ScalarText(payload).value_or("");
    const auto found = std::ranges::find(keys, text);
    // Without the test for empty text, a payload without any would match the empty key of a member
    // that can't stand in payloads.
    if (text.empty() || found == keys.end())
        throw FormatException(fmt::format("There is no FieldAttribute matching value {} in enum {}",
                                          ToJson(payload), ShortTypeName(enumeration)));
    return static_cast<std::size_t>(found - keys.begin());
}

LooseValue WriteMember(std::size_t member, std::span<const std::string_view> keys,
                       const std::type_info& enumeration) {
    // The bound is tested first, so that `keys[member]` is reached only for a valid position.
    if (member >= keys.size() || keys[member].empty())
        throw FormatException(fmt::format("There is no FieldAttribute attached to value {} in enum {}",
                                          member, ShortTypeName(enumeration)));
    return keys[member];
}

// Whatever yields a number is true unless it is 0, so 0.5 is true. The rest is judged by its text,
// trimmed and without regard to case: " TRUE " is accepted.
void Read(const LooseValue& payload, bool& value) {
    if (const auto number = payload.ToNumber()) {
        value = *number != 0;
        return;
    }
    const auto text = ScalarText(payload);
    if (!text) ThrowUnsupported<bool>();
    value = EqualsIgnoreCase(Trim(*text), "true");
    if (!value && !EqualsIgnoreCase(Trim(*text), "false"))
        throw FormatException(fmt::format("'{}' is no boolean.", *text));
}

void Read(const LooseValue& payload, int& value) { value = ReadInteger<int>(payload); }
void Read(const LooseValue& payload, std::int64_t& value) { value = ReadInteger<std::int64_t>(payload); }

// Numbers and booleans are taken as their text. Null throws rather than becoming an empty string.
void Read(const LooseValue& payload, std::string& value) {
    auto text = ScalarText(payload);
    if (!text) ThrowUnsupported<std::string>();
    value = std::move(*text);
}

// Strips dashes, braces and parentheses and puts the dashes back at fixed places, so that
// differently punctuated spellings give the same value.
void Read(const LooseValue& payload, Guid& value) {
    std::string digits;
    Read(payload, digits);
    std::erase_if(digits, [](char character) {
        return std::string_view("-{}()").find(character) != std::string_view::npos;
    });
    if (digits.size() == 2 * Guid::Size) {
        // Goes from back to front, so that an inserted dash doesn't shift the places still to
        // come. The groups end up with 8, 4, 4, 4 and 12 digits.
        for (const std::size_t group : {20, 16, 12, 8})
            digits.insert(group, "-");
    }
    const auto guid = Guid::TryParse(digits);
    if (!guid) throw FormatException(fmt::format("{} is no GUID.", ToJson(payload)));
    value = *guid;
}

void Read(const LooseValue& payload, TimeSpan& value) {
    const std::chrono::milliseconds span(ReadInteger<std::int64_t>(payload));
    // The limit is compared in milliseconds, before the assignment converts to the unit of
    // `TimeSpan`, where a large count could overflow.
    constexpr auto longest = std::chrono::duration_cast<std::chrono::milliseconds>(TimeSpan::max());
    if (span > longest || span < -longest)
        throw OverflowException(fmt::format("{} is out of range.", span.count()));
    value = span;
}

void Read(const LooseValue& payload, DateTime& value) {
    value = FromUnixTimestamp(ReadInteger<std::int64_t>(payload));
}

// Counterpart of the reader in milliseconds. Fractions of one are cut off towards zero: 1.9 ms is
// written as 1.
LooseValue Write(TimeSpan value) {
    return std::int64_t{std::chrono::duration_cast<std::chrono::milliseconds>(value).count()};
}
LooseValue Write(DateTime value) { return ToUnixTimestamp(value); }

// Fractions travel as integers scaled by `FloatLongOffset`, so a payload of three times that
// offset reads as 3. Rounding to an integer comes before the division. Null, lists and maps give
// 0.
void Read(const LooseValue& payload, float& value) {
    value =
        ScalarText(payload) ? static_cast<float>(ReadInteger<std::int64_t>(payload)) / FloatLongOffset : 0;
}

// Goes through the `float` overload, so the result has the precision of a `float` and the same
// zero for null.
void Read(const LooseValue& payload, double& value) {
    float single = 0;
    Read(payload, single);
    value = single;
}

// Uses `SaturatingCast` because a plain cast of a product beyond the 64-bit range would be
// undefined.
LooseValue Write(float value) { return SaturatingCast<std::int64_t>(value * FloatLongOffset); }
LooseValue Write(double value) { return SaturatingCast<std::int64_t>(value * FloatLongOffset); }

// Components are read in the order written, so the first one missing is the one reported. `value`
// is assigned only after all four succeed.
void Read(const LooseValue& payload, Color& value) {
    value = {ReadComponent(payload, "r"), ReadComponent(payload, "g"), ReadComponent(payload, "b"),
             ReadComponent(payload, "a")};
}

void Read(const LooseValue& payload, Color32& value) {
    // Since `ReadByte` takes missing bytes as 0, this check keeps something other than a map from
    // being read as a colour. An empty map is accepted and gives four zeros.
    if (!payload.Is<LooseMap>()) ThrowUnsupported<Color32>();
    value = {ReadByte(payload, "r"), ReadByte(payload, "g"), ReadByte(payload, "b"), ReadByte(payload, "a")};
}

void Read(const LooseValue& payload, Vector2& value) {
    value = {ReadComponent(payload, "x"), ReadComponent(payload, "y")};
}

void Read(const LooseValue& payload, Vector3& value) {
    value = {ReadComponent(payload, "x"), ReadComponent(payload, "y"), ReadComponent(payload, "z")};
}

void Read(const LooseValue& payload, Vector4& value) {
    value = {ReadComponent(payload, "x"), ReadComponent(payload, "y"), ReadComponent(payload, "z"),
             ReadComponent(payload, "w")};
}

// Here and in the vector writers, the keys must match those that `Read` asks for, as it throws
// when one is missing.
LooseValue Write(const Color& value) {
    return LooseMap{
        {"r", Write(value.R)}, {"g", Write(value.G)}, {"b", Write(value.B)}, {"a", Write(value.A)}};
}

LooseValue Write(const Color32& value) {
    return LooseMap{
        {"r", Write(value.R)}, {"g", Write(value.G)}, {"b", Write(value.B)}, {"a", Write(value.A)}};
}

LooseValue Write(const Vector2& value) { return LooseMap{{"x", Write(value.X)}, {"y", Write(value.Y)}}; }

LooseValue Write(const Vector3& value) {
    return LooseMap{{"x", Write(value.X)}, {"y", Write(value.Y)}, {"z", Write(value.Z)}};
}

LooseValue Write(const Vector4& value) {
    return LooseMap{
        {"x", Write(value.X)}, {"y", Write(value.Y)}, {"z", Write(value.Z)}, {"w", Write(value.W)}};
}

}  // namespace PayloadValues

}  // namespace Havrel
