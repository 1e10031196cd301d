/*
 * Reads, writes, compares and hashes collections whose items can't be filled in place, by leaving
 * each item to the item's own `ValueType`. Reading builds an item in a local variable and moves it
 * in through the private `Add`, which picks the insertion call that the container offers. Whether
 * the order of the items counts towards the hash depends on the container, and is settled at
 * compile time.
 */
#pragma once

#include <algorithm>
#include <concepts>
#include <utility>
#include <vector>

#include "serialization/equality/HashCode.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"
#include "serialization/values/ValueType.h"
#include "support/collections/Queue.h"

namespace Ovrin {

/// Sets, queues and lists of flags, which all hand out no place to read an item into.
template <class Set>
class SetValueType final : public ValueType {
public:
    constexpr explicit SetValueType(const ValueType& item) : _item(item) {}

    void Read(ITokenizerReader& reader, void* value) const override {
        Set& set = *static_cast<Set*>(value);
        set.clear();
        reader.BeginReadCollection();
        while (reader.MoveToNextCollectionItem()) {
            // A new item for each round, so that nothing of the one before, which was moved away,
            // gets into the next.
            Element item{};
            _item.Read(reader, &item);
            Add(set, std::move(item));
        }
        reader.EndReadCollection();
    }

    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override {
        const Set& set = *static_cast<const Set*>(value);
        writer.BeginWriteCollection(set.size());
        // A `std::vector<bool>` may hand out its flags as temporaries. The reference keeps each
        // alive for its round, so its address can be passed on.
        for (const Element& item : set) {
            writer.BeginWriteCollectionItem();
            _item.Write(context, writer, &item);
            writer.EndWriteCollectionItem();
        }
        writer.EndWriteCollection();
    }

    bool Equals(const void* left, const void* right) const override {
        const Set& one = *static_cast<const Set*>(left);
        const Set& other = *static_cast<const Set*>(right);
        // Queues are compared through `_item`, so the item type's rule of equality applies, and
        // different lengths are unequal. The other containers use their own `==`.
        if constexpr (IsQueue) {
            return std::equal(one.begin(), one.end(), other.begin(), other.end(),
                              [this](const Element& a, const Element& b) { return _item.Equals(&a, &b); });
        } else {
            return one == other;
        }
    }

    std::int32_t GetHashCode(const void* value) const override {
        const Set& set = *static_cast<const Set*>(value);
        // An empty collection hashes to 0 whatever its kind. Without order the hashes are joined
        // by XOR, so 5 and 3 give 6 whichever comes first.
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
    using Element = std::iter_value_t<decltype(std::declval<const Set&>().begin())>;
    static constexpr bool IsQueue = std::same_as<Set, Queue<Element>>;
    static constexpr bool IsOrdered = IsQueue || std::same_as<Set, std::vector<bool>>;

    static void Add(Set& set, Element&& item) {
        if constexpr (IsQueue) {
            set.Enqueue(std::move(item));
        } else if constexpr (requires { set.Add(item); }) {
            set.Add(std::move(item));
        } else {
            // `std::vector<bool>` and `std::set` end up here. For the first the end is where the
            // item goes; for the second it is only a hint, and an item that is already there is
            // dropped.
            set.insert(set.end(), std::move(item));
        }
    }

    // Held by reference, so the item's type object must live at least as long as this one.
    const ValueType& _item;
};

}  // namespace Ovrin
