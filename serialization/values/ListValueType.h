/*
 * Adapts lists of any item type to the `ValueType` interface without being a template itself. What
 * depends on the item type is supplied as an `Access` table and as the `ValueType` of the items.
 */
#pragma once

#include <cstddef>

#include "serialization/values/ValueType.h"

namespace Ovrin {

/// Lists: a `std::vector`.
class ListValueType final : public ValueType {
public:
    struct Items {
        // Borrowed from the list, so it is valid only until the list changes. The items have to be
        // contiguous.
        const void* First;
        std::size_t Count;
    };
    struct Access {
        Items (*Get)(const void* list);
        void (*Clear)(void* list);
        void* (*Add)(void* list);  // the new item
        // The distance in bytes from one item to the next.
        std::size_t ItemSize;
    };

    constexpr ListValueType(const ValueType& item, Access access) : _item(item), _access(access) {}

    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;
    bool IsContainer() const override { return true; }
    bool IsEmpty(const void* value) const override { return _access.Get(value).Count == 0; }
    const ValueType* Item() const override { return &_item; }

private:
    // Held by reference, so the item's `ValueType` has to outlive this object.
    const ValueType& _item;
    Access _access;
};

}  // namespace Ovrin
