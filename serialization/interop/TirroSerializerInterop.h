#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "serialization/records/Record.h"
#include "serialization/values/ValueTypeOf.h"

namespace Ovrin {

/// Reads and writes the JSON dialect in which the game talks with its servers, gets its design data and keeps
/// some of its state. A value may be of any type that a record's member may have:
///
///     using Heroes = std::vector<std::shared_ptr<const Hero>>;
///     const auto heroes = TirroSerializerInterop::ReadJson<Heroes>(text);
class TirroSerializerInterop {
public:
    /// What follows the value isn't looked at.
    template <class T>
    static T ReadJson(std::string_view text) {
        T value{};
        ReadJson(text, ValueTypeOf<T>, &value);
        return value;
    }

    template <class T>
    requires(!std::derived_from<T, Record>) static std::string WriteJson(const T& value) {
        return WriteJson(ValueTypeOf<T>, &value);
    }
    /// Doesn't name the record's class, which whoever reads it has to know. A shared pointer to a union does.
    static std::string WriteJson(const Record& record);

    /// For values whose type is known at run time only.
    static void ReadJson(std::string_view text, const ValueType& type, void* value);
    static std::string WriteJson(const ValueType& type, const void* value);
};

}  // namespace Ovrin
