#pragma once

#include <chrono>

#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"
#include "sdk/common/storage/StorageValue.h"
#include "sdk/common/text/Culture.h"
#include "serialization/loose/LooseValue.h"
#include "support/text/LetterCase.h"

namespace Talvera {

/// The JSON form that the SDK gives to a type: `Write` makes it and `Read` takes it back, or throws an
/// `InvalidCastException` or a `FormatException`.
template <class T>
struct JsonConverter;

template <class T>
LooseValue ToJsonValue(const T& value) {
    return JsonConverter<T>::Write(value);
}

template <class T>
T FromJsonValue(const LooseValue& json) {
    return JsonConverter<T>::Read(json);
}

[[noreturn]] void ThrowUnexpectedJson(const LooseValue& json, std::string_view expected);

template <class T>
const T& ExpectJson(const LooseValue& json, std::string_view expected) {
    if (!json.Is<T>()) ThrowUnexpectedJson(json, expected);
    return *json.If<T>();
}

/// For enumerations that count up from 0.
template <class Enum>
std::optional<Enum> FindMember(const auto& isWanted) {
    for (int number = 0; number < 128; ++number) {
        const std::string name = EnumName(static_cast<Enum>(number));
        if (name == std::to_string(number)) break;
        if (isWanted(name, number)) return static_cast<Enum>(number);
    }
    return std::nullopt;
}

template <>
struct JsonConverter<LooseValue> {
    static LooseValue Write(const LooseValue& value) { return value; }
    static LooseValue Read(const LooseValue& json) { return json; }
};

template <>
struct JsonConverter<bool> {
    static LooseValue Write(bool value) { return value; }
    static bool Read(const LooseValue& json) { return ExpectJson<bool>(json, "boolean"); }
};

template <>
struct JsonConverter<std::string> {
    static LooseValue Write(const std::string& value) { return value; }
    static std::string Read(const LooseValue& json) { return ExpectJson<std::string>(json, "text"); }
};

template <std::signed_integral Integer>
struct JsonConverter<Integer> {
    static LooseValue Write(Integer value) { return std::int64_t{value}; }
    static Integer Read(const LooseValue& json) {
        const std::optional<Integer> value = json.ToInteger<Integer>();
        if (!value) ThrowUnexpectedJson(json, "integer in range");
        return *value;
    }
};

template <std::floating_point Number>
struct JsonConverter<Number> {
    static LooseValue Write(Number value) { return value; }
    static Number Read(const LooseValue& json) {
        if (!json.ToNumber()) ThrowUnexpectedJson(json, "number");
        return static_cast<Number>(*json.ToNumber());
    }
};

/// Written by name, read by name or by number.
template <class Enum>
requires std::is_enum_v<Enum>
struct JsonConverter<Enum> {
    static LooseValue Write(Enum value) { return EnumName(value); }
    static Enum Read(const LooseValue& json) {
        const std::string* text = json.If<std::string>();
        const auto member = FindMember<Enum>([&](const std::string& name, int number) {
            if (!text) return json.ToInteger() == number;
            return EqualsIgnoreCase(*text, name) || *text == std::to_string(number);
        });
        if (!member) ThrowUnexpectedJson(json, "member of the enumeration");
        return *member;
    }
};

/// Whole milliseconds.
template <>
struct JsonConverter<std::chrono::milliseconds> {
    static LooseValue Write(std::chrono::milliseconds value) { return std::int64_t{value.count()}; }
    static auto Read(const LooseValue& json) {
        return std::chrono::milliseconds(FromJsonValue<std::int64_t>(json));
    }
};

/// Since 1970, in the date's own unit: milliseconds or seconds.
template <class Unit>
struct JsonConverter<std::chrono::sys_time<Unit>> {
    static LooseValue Write(std::chrono::sys_time<Unit> date) {
        return std::int64_t{date.time_since_epoch().count()};
    }
    static auto Read(const LooseValue& json) {
        return std::chrono::sys_time<Unit>(Unit(FromJsonValue<std::int64_t>(json)));
    }
};

template <>
struct JsonConverter<Culture> {
    static LooseValue Write(const Culture& value) { return value.Name(); }
    static Culture Read(const LooseValue& json) { return Culture(FromJsonValue<std::string>(json)); }
};

template <class Unit, int Step>
struct JsonConverter<StorageValue<Unit, Step>> {
    static LooseValue Write(const StorageValue<Unit, Step>& size) {
        return LooseMap{{"Bytes", size.Bytes}, {"Units", ToJsonValue(size.Units)}};
    }
    static auto Read(const LooseValue& json) {
        return StorageValue<Unit, Step>{FromJsonValue<std::int64_t>(json["Bytes"]),
                                        FromJsonValue<std::optional<Unit>>(json["Units"]).value_or(Unit{})};
    }
};

template <class T>
struct JsonConverter<std::optional<T>> {
    static LooseValue Write(const std::optional<T>& value) {
        return value ? ToJsonValue(*value) : LooseValue();
    }
    static std::optional<T> Read(const LooseValue& json) {
        if (json.IsNull()) return std::nullopt;
        return FromJsonValue<T>(json);
    }
};

template <class T>
struct JsonConverter<std::vector<T>> {
    static LooseValue Write(const std::vector<T>& items) {
        LooseList list;
        for (const T& item : items)
            list.push_back(ToJsonValue(item));
        return list;
    }
    static std::vector<T> Read(const LooseValue& json) {
        std::vector<T> items;
        for (const LooseValue& item : ExpectJson<LooseList>(json, "list"))
            items.push_back(FromJsonValue<T>(item));
        return items;
    }
};

/// The keys are texts or enumerations.
template <class Key, class T, class Comparer>
struct JsonConverter<OrderedDictionary<Key, T, Comparer>> {
    static LooseValue Write(const OrderedDictionary<Key, T, Comparer>& entries) {
        LooseMap map;
        for (const auto& [key, value] : entries)
            map.Set(FromJsonValue<std::string>(ToJsonValue(key)), ToJsonValue(value));
        return map;
    }
    static auto Read(const LooseValue& json) {
        OrderedDictionary<Key, T, Comparer> entries;
        for (const auto& [key, value] : ExpectJson<LooseMap>(json, "object"))
            entries.Set(FromJsonValue<Key>(key), FromJsonValue<T>(value));
        return entries;
    }
};

}  // namespace Talvera
