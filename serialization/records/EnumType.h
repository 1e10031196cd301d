#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

/// A member of an enumeration: its number in the program, and its id and key in documents.
struct EnumValue {
    std::uint32_t Value;
    std::uint16_t Id;
    std::string_view Key;
};

/// An enumeration as documents know it: its values travel as ids or keys, never as numbers. A function
/// `const EnumType& GetEnumType(E)` beside the enumeration E leads to it.
class EnumType : public TypeDescriptor {
public:
    /// The values stand in the order of their numbers, which count up from 0.
    constexpr EnumType(std::uint16_t prefixId, std::string_view prefixKey, std::uint16_t id,
                       std::string_view key, std::string_view fullName, std::span<const EnumValue> values)
        : TypeDescriptor{TypeKind::Enum, prefixId, id, prefixKey, key, fullName}, _values(values) {
        for (std::uint32_t i = 0; i < values.size(); ++i)
            if (values[i].Value != i) throw "The values have to stand in the order of their numbers.";
    }

    std::span<const EnumValue> Values() const noexcept { return _values; }

    /// Each throws when there is no such member.
    const EnumValue& GetValue(std::uint32_t value) const;
    const EnumValue& GetValueById(std::uint16_t id) const;
    const EnumValue& GetValueByKey(std::string_view key) const;

private:
    std::span<const EnumValue> _values;
};

}  // namespace Ovrin
