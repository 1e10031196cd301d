#pragma once

#include <any>
#include <fmt/format.h>
#include <optional>
#include <ranges>

#include "core/errors/Errors.h"
#include "sdk/analytics/records/RecordSchema.h"

// What can be done with the fields of any record.

namespace Talvera::Events {

template <class T>
concept OptionalField = std::same_as<T, std::optional<typename T::value_type>>;

/// A list or a map. Texts and bytes are neither.
template <class T>
concept CollectionField = std::ranges::range<T> && !std::same_as<typename T::value_type, char> &&
                          !std::same_as<typename T::value_type, std::byte>;

/// Absent and empty differ on the wire. This is how builders begin: every list and map of the record itself
/// is there, though it may be empty.
template <AvroRecord Record>
Record WithCollections(Record record) {
    Record::ForEachField(record, []<class T>(std::string_view, T& field) {
        if constexpr (OptionalField<T>) {
            if (CollectionField<typename T::value_type> && !field) field.emplace();
        }
    });
    return record;
}

/// Calls `use(field)` for the one at this position of the schema.
template <AvroRecord Record>
void WithFieldAt(Record& record, int position, std::string_view operation, const auto& use) {
    int at = 0;
    Record::ForEachField(record, [&](std::string_view, auto& field) {
        if (at++ == position) use(field);
    });
    if (position < 0 || position >= at)
        throw IndexOutOfRangeException(fmt::format("Bad index {} in {}()", position, operation));
}

/// Empty for an absent value.
std::any Get(const AvroRecord auto& record, int fieldPos) {
    std::any value;
    WithFieldAt(record, fieldPos, "Get", [&]<class T>(const T& field) {
        if constexpr (OptionalField<T>) {
            if (field) value = *field;
        } else {
            value = field;
        }
    });
    return value;
}

/// A value of another type than the field's is an `InvalidCastException`, and changes nothing.
void Put(AvroRecord auto& record, int fieldPos, const std::any& fieldValue) {
    WithFieldAt(record, fieldPos, "Put", [&]<class T>(T& field) {
        if constexpr (OptionalField<T>) {
            if (!fieldValue.has_value()) return field.reset();
            if (const auto* value = std::any_cast<typename T::value_type>(&fieldValue))
                return void(field = *value);
        } else if (const T* value = std::any_cast<T>(&fieldValue)) {
            return void(field = *value);
        }
        throw InvalidCastException(fmt::format("Field {} takes no such value.", fieldPos));
    });
}

}  // namespace Talvera::Events
