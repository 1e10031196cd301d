#pragma once

#include <initializer_list>
#include <optional>

#include "support/collections/KeyComparer.h"
#include "support/collections/KeyText.h"
#include "support/collections/OrderedTable.h"

namespace Ovrin {

namespace Detail {

template <class K, class V, class KeyComparerType>
struct DictionaryTraits {
    using Comparer = KeyComparerType;
    using Entry = std::pair<const K, V>;
    using Shown = Entry;
    static const K& KeyOf(const Entry& entry) noexcept { return entry.first; }
    static void Move(Entry* to, Entry& from) {
        // The entry that the key is moved out of ends here.
        std::construct_at(to, std::move(const_cast<K&>(from.first)), std::move(from.second));
    }
};

[[noreturn]] void ThrowMissingKey(std::string_view key);
[[noreturn]] void ThrowDuplicateKey(std::string_view key);

}  // namespace Detail

/// Pairs that keep the order in which their keys were added:
///
///     OrderedDictionary<std::string, int> stock{{"gold", 5}, {"gems", 2}};
///     stock.Set("gold", 7);                                // keeps its place
///     if (const int* gems = stock.Find("gems")) ...        // the value, or null
///     for (const auto& [name, amount] : stock) ...
///
/// What every standard container has bears its standard name. Adding may move the values, as in a vector;
/// removing doesn't. Dictionaries are equal when they hold equal pairs, in whatever order.
template <class K, class V, class Comparer = KeyComparer<K>>
class OrderedDictionary : public OrderedTable<Detail::DictionaryTraits<K, V, Comparer>> {
    using Table = OrderedTable<Detail::DictionaryTraits<K, V, Comparer>>;
    using Table::At;
    using Table::None;
    using Table::PositionOf;
    using typename Table::Position;

public:
    using Lookup = typename Comparer::Lookup;
    using key_type = K;
    using mapped_type = V;

    OrderedDictionary() noexcept = default;
    OrderedDictionary(std::initializer_list<std::pair<const K, V>> pairs) {
        this->reserve(pairs.size());
        for (const auto& [key, value] : pairs)
            Add(key, value);
    }

    /// The value, or null when there is no such key.
    const V* Find(Lookup key) const {
        const Position position = PositionOf(key);
        return position == None ? nullptr : &At(position).second;
    }
    V* Find(Lookup key) { return const_cast<V*>(std::as_const(*this).Find(key)); }

    /// The object that the value points to, or null when there is no such key.
    auto FindObject(Lookup key) const requires requires(const V& value) { value.get(); }
    {
        const V* value = Find(key);
        return value ? value->get() : nullptr;
    }

    /// The value of a key that has to be there. To store one, use `Set`.
    const V& operator[](Lookup key) const {
        if (const V* value = Find(key)) return *value;
        Detail::ThrowMissingKey(KeyText(key));
    }
    V& operator[](Lookup key) { return const_cast<V&>(std::as_const(*this)[key]); }

    /// A copy of the value, if there is one.
    std::optional<V> TryGet(Lookup key) const {
        const V* value = Find(key);
        return value ? std::optional<V>(*value) : std::nullopt;
    }

    /// Refuses a key that is there already.
    V& Add(K key, V value) {
        if (PositionOf(key) != None) Detail::ThrowDuplicateKey(KeyText(key));
        return this->Append(std::in_place, std::move(key), std::move(value)).second;
    }

    /// False, and no change, when the key is there already.
    bool TryAdd(K key, V value) {
        if (PositionOf(key) != None) return false;
        this->Append(std::in_place, std::move(key), std::move(value));
        return true;
    }

    /// Adds the pair, or replaces the value of a key that is there, and its spelling where that may differ.
    V& Set(Lookup key, V value) {
        const Position position = PositionOf(key);
        if (position == None) return this->Append(std::in_place, K(key), std::move(value)).second;
        auto& pair = At(position);
        if constexpr (std::is_same_v<Comparer, KeyComparer<K>>) {
            return pair.second = std::move(value);
        } else {
            K spelling(key);
            std::destroy_at(&pair);
            return std::construct_at(&pair, std::move(spelling), std::move(value))->second;
        }
    }

    /// The value of the key, which is added with an empty value if it isn't there.
    V& GetOrAdd(Lookup key) {
        if (V* present = Find(key)) return *present;
        return this->Append(std::in_place, K(key), V()).second;
    }

    friend bool operator==(const OrderedDictionary& left, const OrderedDictionary& right) {
        if (left.size() != right.size()) return false;
        for (const auto& [key, value] : left) {
            const V* other = right.Find(key);
            if (!other || !(*other == value)) return false;
        }
        return true;
    }
};

}  // namespace Ovrin
