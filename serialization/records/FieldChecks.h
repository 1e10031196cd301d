/*
 * Turns a plain test function into a `FieldCheck` at compile time, for use in a table of fields.
 * `CheckedBy` takes the member's type from the function's signature, and `MakeCheck` wraps the
 * function in one that takes an untyped pointer. The type goes along, since `RecordType` compares
 * it with the field's own.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>

#include "serialization/records/RecordField.h"
#include "serialization/values/ValueTypeOf.h"
#include "support/text/Text.h"

// What members have to keep to: `CheckedBy<NotBlank>`, `CheckedBy<Between<std::int32_t, 0, 5>>`.

namespace Ovrin {

bool NotBlank(const std::string& text);
bool NotBlankIfPresent(const std::optional<std::string>& text);

/// At most so many UTF-16 units.
template <std::size_t Most>
bool NotBlankUpTo(const std::string& text) {
    return NotBlank(text) && Utf16Length(text) <= Most;
}

/// A small letter, then small letters and digits.
bool Identifier(const std::string& text);
template <std::size_t Most>
bool IdentifierUpTo(const std::string& text) {
    // An identifier is pure ASCII, so its bytes are its characters.
    return Identifier(text) && text.size() <= Most;
}

template <class Number, std::int64_t Least>
bool AtLeast(const Number& value) {
    return value >= static_cast<Number>(Least);
}
template <class Number, std::int64_t Most>
bool AtMost(const Number& value) {
    return value <= static_cast<Number>(Most);
}
template <class Number, std::int64_t Least, std::int64_t Most>
bool Between(const Number& value) {
    // Both ends belong to the range: from 0 to 5, both 0 and 5 pass, -1 and 6 don't.
    return AtLeast<Number, Least>(value) && AtMost<Number, Most>(value);
}

namespace Detail {
template <class T, bool (*Accepts)(const T&)>
constexpr FieldCheck MakeCheck() {
    return {true, [](const void* member) { return Accepts(*static_cast<const T*>(member)); },
            &ValueTypeOf<T>};
}
// Left undefined, so that a function which doesn't take a const reference fails to compile.
template <class>
struct CheckedType;
template <class T>
struct CheckedType<bool (*)(const T&)> {
    using Type = T;
};
}  // namespace Detail

template <auto Accepts>
inline constexpr FieldCheck CheckedBy =
    Detail::MakeCheck<typename Detail::CheckedType<decltype(Accepts)>::Type, Accepts>();

}  // namespace Ovrin
