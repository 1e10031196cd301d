/*
 * Lets values whose type is known only at run time be handled through the `ValueType` interface.
 * The `void` pointers have to point to an `AnyValue`.
 */
#pragma once

#include "serialization/values/AnyValue.h"
#include "serialization/values/ValueType.h"

namespace Ovrin {

/// Values that come with their type.
class AnyValueType final : public ValueType {
public:
    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;
};

}  // namespace Ovrin
