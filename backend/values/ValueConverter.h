#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <limits>
#include <memory>
#include <optional>

#include "backend/values/Field.h"
#include "backend/values/Scalars.h"
#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"

// The types that a member of a message may have, and how each goes into a tree and comes back. Another type
// joins them by a specialisation of its own.

namespace OvrinNet {

template <class T>
concept HasFields = requires(T& message) {
    { message.Fields() } -> std::same_as<FieldTable>;
};

/// An enumeration tells the texts of its members, in their order, by a function beside it:
///
///     constexpr auto WireTexts(RetryState) { return std::array{"O", "C"}; }
///
/// Without one, its members go to the game server by their names in lower case, and into JSON by number.
template <class Enum>
concept HasWireTexts = requires(Enum member) {
    WireTexts(member);
};

/// Booleans, numbers, texts, GUIDs, dates, enumerations and messages.
template <class T>
struct ValueConverter {
    static LooseValue Write(const T& member, Dialect dialect, unsigned flags) {
        if constexpr (HasFields<T>) {
            return WriteFields(const_cast<T&>(member).Fields(), dialect, typeid(member));  // only read from
        } else if constexpr (std::is_enum_v<T>) {
            return WriteEnum(static_cast<int>(member), Texts(), dialect, flags);
        } else if constexpr (std::same_as<T, Guid>) {
            return member.ToString();
        } else if constexpr (std::same_as<T, DateTime>) {
            if (dialect == Dialect::Wire) return ToUnixTimestamp(member);
            return ToIsoText(member);
        } else {
            return member;
        }
    }

    static void Read(T& member, LooseValue& value, Dialect dialect) {
        // Web services write null for what they have no value for.
        if (dialect == Dialect::Json && value.IsNull()) return;
        if constexpr (HasFields<T>) {
            if (auto* map = value.If<LooseMap>()) {
                ReadFields(member.Fields(), *map, dialect);
            } else if (!value.IsNull()) {
                ThrowWrongKind(value);
            }
        } else if constexpr (std::is_enum_v<T>) {
            member = static_cast<T>(ReadEnum(value, Texts(), dialect));
        } else if constexpr (std::same_as<T, Guid>) {
            member = ToGuid(value);
        } else if constexpr (std::same_as<T, DateTime>) {
            member = ToDateTime(value);
        } else if constexpr (std::same_as<T, bool>) {
            member = ToBoolean(value);
        } else if constexpr (std::integral<T>) {
            using Limits = std::numeric_limits<T>;
            member = static_cast<T>(ToInteger(value, Limits::min(), Limits::max()));
        } else if constexpr (std::floating_point<T>) {
            member = static_cast<T>(ToDouble(value));
        } else {
            if (value.Is<LooseMap>() || value.Is<LooseList>()) ThrowWrongKind(value);
            member = ToScalarText(std::move(value));
        }
    }

private:
    static EnumTexts Texts() {
        EnumTexts texts{.Name = [](int number) { return EnumName(static_cast<T>(number)); }};
        if constexpr (HasWireTexts<T>) {
            static constexpr auto wire = WireTexts(T());
            texts.Wire = wire;
        }
        return texts;
    }
};

/// Any value, as it is.
template <>
struct ValueConverter<LooseValue> {
    static LooseValue Write(const LooseValue& member, Dialect, unsigned) { return member; }
    static void Read(LooseValue& member, LooseValue& value, Dialect) { member = std::move(value); }
};

template <class T>
struct ValueConverter<std::optional<T>> {
    static LooseValue Write(const std::optional<T>& member, Dialect dialect, unsigned flags) {
        return member ? ValueConverter<T>::Write(*member, dialect, flags) : LooseValue();
    }
    static void Read(std::optional<T>& member, LooseValue& value, Dialect dialect) {
        if (value.IsNull()) return member.reset();
        if (!member) member = T();
        ValueConverter<T>::Read(*member, value, dialect);
    }
};

template <class T>
struct ValueConverter<std::shared_ptr<T>> {
    static LooseValue Write(const std::shared_ptr<T>& member, Dialect dialect, unsigned flags) {
        return member ? ValueConverter<T>::Write(*member, dialect, flags) : LooseValue();
    }
    static void Read(std::shared_ptr<T>& member, LooseValue& value, Dialect dialect) {
        member = value.IsNull() ? nullptr : std::make_shared<T>();
        if (member) ValueConverter<T>::Read(*member, value, dialect);
    }
};

/// What is read follows what the list holds already. Null adds nothing.
template <class T>
struct ValueConverter<std::vector<T>> {
    static LooseValue Write(const std::vector<T>& member, Dialect dialect, unsigned flags) {
        LooseList list;
        list.reserve(member.size());
        for (const T& element : member)
            list.push_back(ValueConverter<T>::Write(element, dialect, flags));
        return list;
    }
    static void Read(std::vector<T>& member, LooseValue& value, Dialect dialect) {
        if (value.IsNull()) return;
        auto* list = value.If<LooseList>();
        if (!list) ThrowWrongKind(value);
        member.reserve(member.size() + list->size());
        for (LooseValue& item : *list) {
            T element{};
            ValueConverter<T>::Read(element, item, dialect);
            member.push_back(std::move(element));
        }
    }
};

/// Maps whose keys are texts or integers, `LooseMap` among them.
template <class Key, class T, class Comparer>
struct ValueConverter<OrderedDictionary<Key, T, Comparer>> {
    using Dictionary = OrderedDictionary<Key, T, Comparer>;

    static LooseValue Write(const Dictionary& member, Dialect dialect, unsigned flags) {
        LooseMap map;
        map.reserve(member.size());
        for (const auto& [key, element] : member)
            map.Add(ToScalarText(key), ValueConverter<T>::Write(element, dialect, flags));
        return map;
    }
    static void Read(Dictionary& member, LooseValue& value, Dialect dialect) {
        if (value.IsNull()) return;
        auto* map = value.If<LooseMap>();
        if (!map) ThrowWrongKind(value);
        for (auto& [name, item] : *map) {
            // Only a loose map has room for a value without a name.
            if (name.empty() && dialect == Dialect::Wire && !std::same_as<T, LooseValue>)
                throw InvalidCastException("Couldn't assign value to property.");
            LooseValue text(name);
            Key key{};
            ValueConverter<Key>::Read(key, text, dialect);
            T element{};
            ValueConverter<T>::Read(element, item, dialect);
            member.Set(key, std::move(element));
        }
    }
};

}  // namespace OvrinNet
