#include "tools/schema/Types.h"

#include <algorithm>
#include <cstdint>
#include <limits>
#include <span>

namespace Schema {
namespace {

template <class T>
constexpr BuiltInType Integer(std::string_view name, std::string_view cpp, std::string_view avro = {}) {
    return {.Name = name,
            .Cpp = cpp,
            .Header = "cstdint",
            .IsNumber = true,
            .IsInteger = true,
            .Least = std::numeric_limits<T>::min(),
            .Most = std::numeric_limits<T>::max(),
            .CanBeKey = avro.empty(),
            .Avro = avro};
}

constexpr BuiltInType DataTypes[] = {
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

constexpr BuiltInType AvroTypes[] = {
    Integer<std::int32_t>("int32", "std::int32_t", R"("int")"),
    Integer<std::int64_t>("int64", "std::int64_t", R"("long")"),
    {.Name = "float32", .Cpp = "float", .IsNumber = true, .Avro = R"("float")"},
    {.Name = "float64", .Cpp = "double", .IsNumber = true, .Avro = R"("double")"},
    {.Name = "bool", .Cpp = "bool", .Avro = R"("boolean")"},
    {.Name = "null", .Cpp = "std::monostate", .Header = "variant", .Avro = R"("null")"},
    {.Name = "string", .Cpp = "std::string", .Header = "string", .CanBeKey = true, .Avro = R"("string")"},
    {.Name = "bytes", .Cpp = "std::vector<std::byte>", .Header = "vector", .Avro = R"("bytes")"},
    {.Name = "UUID",
     .Cpp = "Events::UUID",
     .Header = "sdk/analytics/records/UUID.h",
     .Avro = R"({"type":"fixed","name":"UUID","size":16})"},
    {.Name = "TestUUID",
     .Cpp = "Events::TestUUID",
     .Header = "sdk/analytics/records/UUID.h",
     .Avro = R"({"type":"fixed","name":"TestUUID","size":16,"sdk-internal":"true"})"},
    {.Name = "list", .Cpp = "std::vector", .Header = "vector", .Arguments = 1},
    {.Name = "map",
     .Cpp = "OrderedDictionary",
     .Header = "support/collections/OrderedDictionary.h",
     .Arguments = 2},
};

}  // namespace

const BuiltInType* FindBuiltIn(std::string_view name, Dialect dialect) {
    using Table = std::span<const BuiltInType>;
    const Table types = dialect == Dialect::Avro ? Table(AvroTypes) : Table(DataTypes);
    const auto found = std::ranges::find(types, name, &BuiltInType::Name);
    return found == types.end() ? nullptr : &*found;
}

}  // namespace Schema
