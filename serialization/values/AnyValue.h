#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "serialization/records/Record.h"
#include "support/bytes/Guid.h"
#include "support/collections/OrderedDictionary.h"
#include "support/collections/OrderedSet.h"

namespace Ovrin {

class EnumType;
struct AnyValue;
struct EnumValue;

/// A member of any enumeration.
struct AnyEnumValue {
    const EnumType* Type = nullptr;
    const EnumValue* Value = nullptr;
    friend bool operator==(const AnyEnumValue&, const AnyEnumValue&) noexcept = default;
};

/// A value of any type that documents can name, together with that type. A new one holds none. From `bool` to
/// the map, the alternatives stand in the order of `PlainTypes`.
struct AnyValue
    : std::variant<std::shared_ptr<const Record>, bool, std::int8_t, std::int16_t, std::int32_t, std::int64_t,
                   float, double, char16_t, Guid, std::string, std::vector<std::byte>,
                   std::shared_ptr<const std::vector<AnyValue>>, std::shared_ptr<const OrderedSet<AnyValue>>,
                   std::shared_ptr<const OrderedDictionary<AnyValue, AnyValue>>, AnyEnumValue> {
    using variant::variant;

    friend bool operator==(const AnyValue& left, const AnyValue& right);
};

}  // namespace Ovrin

template <>
struct std::hash<Ovrin::AnyValue> {
    std::size_t operator()(const Ovrin::AnyValue& value) const;
};
