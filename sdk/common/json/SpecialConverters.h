#pragma once

#include <fmt/format.h>

#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/text/StringCase.h"

// JSON forms for single fields, where that of the type isn't the one that a peer speaks.

namespace Talvera {

/// Spells an enumeration's members in another case.
template <class Enum>
struct StringCaseEnumConverter {
    LooseValue Write(Enum value) const { return ToCase(EnumName(value), Case); }

    std::optional<Enum> Read(const LooseValue& json) const {
        if (json.IsNull()) return std::nullopt;
        const std::string* text = json.If<std::string>();
        if (!text)
            throw FormatException(fmt::format("Unexpected token {0} when parsing enum.", TokenKindOf(json)));
        if (Strict && StringCaseOf(*text) != Case)
            throw FormatException(fmt::format("{0} is not {1} format", *text, EnumName(Case)));
        const std::string wanted = ToCase(*text, StringCase::UpperCamelCase);
        const auto member = FindMember<Enum>([&](const std::string& name, int) { return name == wanted; });
        if (!member) throw FormatException(fmt::format("Requested value '{}' was not found.", wanted));
        return member;
    }

    StringCase Case;
    /// It reads no other case.
    bool Strict = false;

private:
    static std::string_view TokenKindOf(const LooseValue& json) {
        if (json.ToNumber()) return json.ToInteger() ? "Integer" : "Float";
        if (json.Is<bool>()) return "Boolean";
        return json.Is<LooseList>() ? "StartArray" : "StartObject";
    }
};

/// For enumerations that a server may extend: what isn't known reads as the default.
template <class Enum>
struct DefaultingStringEnumConverter {
    LooseValue Write(Enum value) const { return ToJsonValue(value); }

    Enum Read(const LooseValue& json) const {
        try {
            return FromJsonValue<Enum>(json);
        } catch (const InvalidCastException&) {
            return Default;
        }
    }

    Enum Default;
};

/// One text reads as a list of one.
struct StringOrArrayConverter {
    static LooseValue Write(const std::vector<std::string>& texts) { return ToJsonValue(texts); }
    static std::optional<std::vector<std::string>> Read(const LooseValue& json);
};

/// An IPv4 or IPv6 address: 4 or 16 bytes, in JSON the usual text.
struct IpAddressConverter {
    static LooseValue Write(std::span<const std::byte> address);
    static std::optional<std::vector<std::byte>> Read(const LooseValue& json);
};

}  // namespace Talvera
