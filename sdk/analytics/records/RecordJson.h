#pragma once

#include "sdk/analytics/records/RecordFields.h"
#include "sdk/analytics/records/UUID.h"
#include "serialization/loose/LooseValue.h"
#include "support/bytes/Hex.h"
#include "support/text/LetterCase.h"

namespace Talvera::Events {

/// A record or one of its fields, for people to read: by the schema's names, with symbols for enumerations.
template <class T>
LooseValue ToLooseValue(const T& value) {
    if constexpr (AvroRecord<T>) {
        LooseMap fields;
        T::ForEachField(
            value, [&](std::string_view name, const auto& field) { fields.Set(name, ToLooseValue(field)); });
        return fields;
    } else if constexpr (OptionalField<T>) {
        return value ? ToLooseValue(*value) : LooseValue();
    } else if constexpr (requires { typename T::mapped_type; }) {
        LooseMap entries;
        for (const auto& [key, entry] : value)
            entries.Set(key, ToLooseValue(entry));
        return entries;
    } else if constexpr (CollectionField<T>) {
        LooseList items;
        for (const auto& item : value)
            items.push_back(ToLooseValue(item));
        return items;
    } else if constexpr (std::is_enum_v<T>) {
        return Symbols(value).at(static_cast<std::size_t>(value));
    } else if constexpr (std::same_as<T, UUID> || std::same_as<T, TestUUID>) {
        return ToUpper(ToHex(value.Bytes));
    } else if constexpr (std::same_as<T, std::monostate>) {
        return nullptr;
    } else {
        return value;
    }
}

}  // namespace Talvera::Events
