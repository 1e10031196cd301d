#include "backend/values/Scalars.h"

#include <array>
#include <cmath>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace OvrinNet {

namespace {

constexpr int NamedMembers = 128;

[[noreturn]] void ThrowUnreadable(std::string_view wanted) {
    throw FormatException(fmt::format("The text isn't {}.", wanted));
}

std::optional<std::int64_t> Rounded(double number) {
    const double rounded = std::nearbyint(number);
    if (!(rounded >= -0x1p63 && rounded < 0x1p63)) return std::nullopt;
    return static_cast<std::int64_t>(rounded);
}

std::optional<std::int64_t> WholeNumber(const LooseValue& value) {
    if (const auto integer = value.ToInteger()) return integer;
    if (const auto number = value.ToNumber()) return Rounded(*number);
    if (const bool* flag = value.If<bool>()) return *flag;
    const auto* text = value.If<std::string>();
    if (!text) return std::nullopt;
    if (const auto parsed = TryParse<std::int64_t>(*text)) return parsed;
    ThrowUnreadable("an integer");
}

std::optional<int> FindMember(std::string_view text, const EnumTexts& texts, Dialect dialect) {
    const auto matches = [&](std::string_view name) {
        return dialect == Dialect::Wire ? name == text : EqualsIgnoreCase(name, text);
    };
    for (int number = 0; number < std::ssize(texts.Wire); ++number)
        if (texts.Wire[number] && matches(texts.Wire[number])) return number;
    for (int number = 0; number < NamedMembers; ++number)
        if (matches(texts.Name(number))) return number;
    return TryParse<int>(text);
}

}  // namespace

std::string_view KindOf(const LooseValue& value) {
    static constexpr std::array<std::string_view, std::variant_size_v<LooseValue::Variant>> names{
        "Null",  "Bool",   "Byte",      "Short", "Int",   "Long",
        "Float", "Double", "UtfString", "Bytes", "Array", "Object"};
    return names[value.Content().index()];
}

void ThrowWrongKind(const LooseValue& value) {
    throw InvalidCastException(fmt::format("A value of type {} doesn't fit here.", KindOf(value)));
}

bool ToBoolean(const LooseValue& value) {
    if (const bool* flag = value.If<bool>()) return *flag;
    if (const auto number = value.ToNumber()) return *number != 0;
    const auto* text = value.If<std::string>();
    if (!text) ThrowWrongKind(value);
    if (EqualsIgnoreCase(Trim(*text), "true")) return true;
    if (EqualsIgnoreCase(Trim(*text), "false")) return false;
    ThrowUnreadable("a boolean");
}

std::int64_t ToInteger(const LooseValue& value, std::int64_t least, std::int64_t most) {
    const auto integer = WholeNumber(value);
    if (!integer || *integer < least || *integer > most) ThrowWrongKind(value);
    return *integer;
}

double ToDouble(const LooseValue& value) {
    if (const auto number = value.ToNumber()) return *number;
    if (const bool* flag = value.If<bool>()) return *flag;
    const auto* text = value.If<std::string>();
    if (!text) ThrowWrongKind(value);
    if (const auto parsed = TryParse<double>(*text)) return *parsed;
    ThrowUnreadable("a number");
}

std::string ToScalarText(LooseValue value) {
    if (auto* text = value.If<std::string>()) return std::move(*text);
    if (value.IsNull()) return {};
    if (const bool* flag = value.If<bool>()) return ToText(*flag);
    if (const auto integer = value.ToInteger()) return ToText(*integer);
    if (const auto number = value.ToNumber()) return ToText(*number);
    ThrowWrongKind(value);
}

Guid ToGuid(const LooseValue& value) {
    const auto* text = value.If<std::string>();
    if (!text) ThrowWrongKind(value);
    if (const auto guid = Guid::TryParse(*text)) return *guid;
    ThrowUnreadable("a GUID");
}

DateTime ToDateTime(const LooseValue& value) {
    if (const auto milliseconds = value.ToInteger()) return FromUnixTimestamp(*milliseconds);
    const auto* text = value.If<std::string>();
    if (!text) ThrowWrongKind(value);
    if (const auto time = TryParseIsoText(*text)) return *time;
    ThrowUnreadable("a date");
}

LooseValue WriteEnum(int number, const EnumTexts& texts, Dialect dialect, unsigned flags) {
    const bool hasText = number >= 0 && number < std::ssize(texts.Wire) && texts.Wire[number];
    if (dialect == Dialect::Wire) return hasText ? texts.Wire[number] : ToLower(texts.Name(number));
    if (hasText && !(flags & Field::AsNumber)) return texts.Wire[number];
    return number;
}

int ReadEnum(const LooseValue& value, const EnumTexts& texts, Dialect dialect) {
    if (const auto* text = value.If<std::string>()) {
        if (const auto member = FindMember(*text, texts, dialect)) return *member;
        ThrowWrongKind(value);
    }
    if (const auto number = value.ToInteger<int>(); number && dialect != Dialect::Wire) return *number;
    for (int number = 0; number < std::ssize(texts.Wire); ++number)
        if (!texts.Wire[number]) return number;
    ThrowWrongKind(value);
}

}  // namespace OvrinNet
