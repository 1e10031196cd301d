/*
 * Adapts optional values of any type to the `ValueType` interface; the `Access` functions hide the
 * concrete `std::optional`. Callers can ask `IsAbsent` before writing, which needs a content.
 */
#pragma once

#include "serialization/values/ValueType.h"

namespace Ovrin {

/// Values that may be absent: a `std::optional`.
class OptionalValueType final : public ValueType {
public:
    struct Access {
        // Creates the content and returns its address, which `Read` hands to the item's
        // `ValueType` to fill.
        void* (*Emplace)(void* optional);
        const void* (*Get)(const void* optional);  // null when absent
    };

    constexpr OptionalValueType(const ValueType& item, Access access) : _item(item), _access(access) {}

    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;
    bool IsAbsent(const void* value) const override { return !_access.Get(value); }
    const ValueType* Item() const override { return &_item; }
    ::Ovrin::SizeHint SizeHint() const override { return _item.SizeHint(); }

private:
    // Held by reference, so it has to outlive this object.
    const ValueType& _item;
    Access _access;
};

}  // namespace Ovrin
