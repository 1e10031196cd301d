#include "tools/schema/Types.h"

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Schema {
namespace {

template <class T>
constexpr BuiltInType Integer(std::string_view name, std::string_view cpp) {
    return {.Name = name,
            .Cpp = cpp,
            .Header = "cstdint",
            .IsNumber = true,
            .IsInteger = true,
            .Least = std::numeric_limits<T>::min(),
            .Most = std::numeric_limits<T>::max(),
            .CanBeKey = true};
}

constexpr BuiltInType Types[] = {
    Integer<std::int8_t>("int8", "std::int8_t"),
    Integer<std::int16_t>("int16", "std::int16_t"),
    Integer<std::int32_t>("int32", "std::int32_t"),
    Integer<std::int64_t>("int64", "std::int64_t"),
    {.Name = "float32", .Cpp = "float", .IsNumber = true},
    {.Name = "float64", .Cpp = "double", .IsNumber = true},
    {.Name = "bool", .Cpp = "bool"},
    {.Name = "string", .Cpp = "std::string", .Header = "string", .CanBeKey = true},
    {.Name = "guid", .Cpp = "::Ovrin::Guid", .Header = "support/bytes/Guid.h", .CanBeKey = true},
    {.Name = "any", .Cpp = "::Ovrin::AnyValue", .Header = "serialization/values/AnyValue.h"},
    {.Name = "list", .Cpp = "std::vector", .Header = "vector", .Arguments = 1},
    {.Name = "set",
     .Cpp = "::Ovrin::OrderedSet",
     .Header = "support/collections/OrderedSet.h",
     .Arguments = 1},
    {.Name = "map",
     .Cpp = "::Ovrin::OrderedDictionary",
     .Header = "support/collections/OrderedDictionary.h",
     .Arguments = 2},
};

}  // namespace

const BuiltInType* FindBuiltIn(std::string_view name) {
    const auto* found = std::ranges::find(Types, name, &BuiltInType::Name);
    return found == std::end(Types) ? nullptr : found;
}

}  // namespace Schema
