#pragma once

#include <concepts>
#include <utility>
#include <vector>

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
            if constexpr (IsOrdered) {
                set.push_back(item);
            } else {
                set.Add(std::move(item));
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
        const Set& set = *static_cast<const Set*>(value);
        std::int32_t hash = IsOrdered && !set.empty() ? HashCode::Seed : 0;
        for (const Element& item : set) {
            const std::int32_t next = _item.GetHashCode(&item);
            hash = IsOrdered ? HashCode::Combine(hash, next) : hash ^ next;
        }
        return hash;
    }

    bool IsContainer() const override { return true; }
    bool IsEmpty(const void* value) const override { return static_cast<const Set*>(value)->empty(); }
    const ValueType* Item() const override { return &_item; }

private:
    using Element = typename Set::value_type;
    static constexpr bool IsOrdered = std::same_as<Set, std::vector<bool>>;

    const ValueType& _item;
};

}  // namespace Ovrin
