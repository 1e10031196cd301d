#pragma once

#include <utility>

#include "serialization/equality/HashCode.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"
#include "serialization/values/ValueType.h"

namespace Ovrin {

/// Sets, and lists of flags, which both hand out no place to read an item into.
template <class Set>
class SetValueType final : public ValueType {
public:
    constexpr explicit SetValueType(const ValueType& item) : _item(item) {}

    void Read(ITokenizerReader& reader, void* value) const override {
        Set& set = *static_cast<Set*>(value);
        set.clear();
        reader.BeginReadCollection();
        while (reader.MoveToNextCollectionItem()) {
            Element item{};
            _item.Read(reader, &item);
            if constexpr (requires { set.Add(item); }) {
                set.Add(std::move(item));
            } else {
                set.push_back(item);
            }
        }
        reader.EndReadCollection();
    }

    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override {
        const Set& set = *static_cast<const Set*>(value);
        writer.BeginWriteCollection(set.size());
        for (const Element& item : set) {
            writer.BeginWriteCollectionItem();
            _item.Write(context, writer, &item);
            writer.EndWriteCollectionItem();
        }
        writer.EndWriteCollection();
    }

    bool Equals(const void* left, const void* right) const override {
        return *static_cast<const Set*>(left) == *static_cast<const Set*>(right);
    }

    std::int32_t GetHashCode(const void* value) const override {
        std::int32_t hash = 0;
        for (const Element& item : *static_cast<const Set*>(value))
            hash ^= _item.GetHashCode(&item);
        return hash;
    }

    bool IsContainer() const override { return true; }
    bool IsEmpty(const void* value) const override { return static_cast<const Set*>(value)->empty(); }
    const ValueType* Item() const override { return &_item; }

private:
    using Element = typename Set::value_type;

    const ValueType& _item;
};

}  // namespace Ovrin
