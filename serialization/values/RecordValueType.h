#pragma once

#include "serialization/values/ValueType.h"

namespace Ovrin {

class RecordType;

/// Records that their holders hold in place.
class RecordValueType final : public ValueType {
public:
    /// Without `reset`, which makes the value a new one, only untouched records can be read.
    constexpr explicit RecordValueType(const RecordType& type, void (*reset)(void* value) = nullptr)
        : _type(type), _reset(reset) {}

    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;

private:
    const RecordType& _type;
    void (*_reset)(void* value);
};

}  // namespace Ovrin
