#pragma once

#include <concepts>
#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "serialization/records/Record.h"
#include "serialization/values/ValueTypeOf.h"

namespace Ovrin {

/// Reads and writes the library's own two forms: compact bytes, and JSON. What the game exchanges with its
/// servers is another JSON: see `TirroSerializerInterop`, whose types of values these take as well.
class TirroSerializer {
public:
    /// What follows the value isn't looked at.
    template <class T>
    static T ReadBinary(std::span<const std::byte> data) {
        T value{};
        ReadBinary(data, ValueTypeOf<T>, &value);
        return value;
    }
    /// Nothing may follow the value.
    template <class T>
    static T ReadJson(std::string_view text) {
        T value{};
        ReadJson(text, ValueTypeOf<T>, &value);
        return value;
    }

    template <class T>
    requires(!std::derived_from<T, Record>) static std::vector<std::byte> WriteBinary(const T& value) {
        return WriteBinary(ValueTypeOf<T>, &value);
    }
    template <class T>
    requires(!std::derived_from<T, Record>) static std::string WriteJson(const T& value) {
        return WriteJson(ValueTypeOf<T>, &value);
    }
    /// These don't name the record's class, which whoever reads it has to know. A shared pointer to a union
    /// does.
    static std::vector<std::byte> WriteBinary(const Record& record);
    static std::string WriteJson(const Record& record);

    /// For values whose type is known at run time only.
    static void ReadBinary(std::span<const std::byte> data, const ValueType& type, void* value);
    static void ReadJson(std::string_view text, const ValueType& type, void* value);
    static std::vector<std::byte> WriteBinary(const ValueType& type, const void* value);
    static std::string WriteJson(const ValueType& type, const void* value);
};

}  // namespace Ovrin
