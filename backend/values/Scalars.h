#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "backend/values/Field.h"
#include "support/bytes/Guid.h"
#include "support/time/DateTime.h"

// Numbers, booleans and texts stand in for each other: peers and old files aren't strict about them. A value
// of another kind, or out of range, is an `InvalidCastException`; a text that doesn't read as what is wanted
// is a `FormatException`.

namespace OvrinNet {

/// What messages call the value's type.
std::string_view KindOf(const LooseValue& value);
[[noreturn]] void ThrowWrongKind(const LooseValue& value);

bool ToBoolean(const LooseValue& value);
/// A fraction goes to the nearest integer, a tie to the even one.
std::int64_t ToInteger(const LooseValue& value, std::int64_t least, std::int64_t most);
double ToDouble(const LooseValue& value);
/// Null is the empty text.
std::string ToScalarText(LooseValue value);
Guid ToGuid(const LooseValue& value);
/// From milliseconds since 1970, or from ISO 8601.
DateTime ToDateTime(const LooseValue& value);

/// What is known of an enumeration, by the numbers of its members.
struct EnumTexts {
    /// A member whose text is null receives every value that is no text.
    std::span<const char* const> Wire;
    std::string (*Name)(int number);
};

LooseValue WriteEnum(int number, const EnumTexts& texts, Dialect dialect, unsigned flags);
/// Takes a wire text, else a member's name, else a number.
int ReadEnum(const LooseValue& value, const EnumTexts& texts, Dialect dialect);

}  // namespace OvrinNet
