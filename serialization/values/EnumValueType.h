/*
 * Serves as the `ValueType` for fields of an enumeration type, with one object per enumeration.
 * The storage passed in has to be 32 bits wide.
 */
#pragma once

#include "serialization/values/ValueType.h"

namespace Ovrin {

class EnumType;

/// Members of one enumeration. They are stored as unsigned 32-bit numbers.
class EnumValueType final : public ValueType {
public:
    using Getter = const EnumType& (*)();

    constexpr explicit EnumValueType(Getter type) : _type(type) {}

    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;
    ::Ovrin::SizeHint SizeHint() const override { return ::Ovrin::SizeHint::Small; }

private:
    // Called at each read and write, not on construction, so this object can be a constant that
    // doesn't need the `EnumType` yet.
    Getter _type;
};

}  // namespace Ovrin
