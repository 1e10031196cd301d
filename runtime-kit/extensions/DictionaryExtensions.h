#pragma once

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "runtime-kit/extensions/ListExtensions.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

namespace Detail {

void LogDuplicateKey(const std::string& key);

template <class K, class V, class C>
using LookupOf = typename OrderedDictionary<K, V, C>::Lookup;

}  // namespace Detail

/// A copy of the value, or the fallback. `Find` doesn't copy.
template <class K, class V, class C>
V GetValueOr(const OrderedDictionary<K, V, C>& dictionary, Detail::LookupOf<K, V, C> key,
             std::type_identity_t<V> fallback) {
    const V* value = dictionary.Find(key);
    return value ? *value : std::move(fallback);
}

/// A copy of the value, or what the function makes of the key. Nothing is stored.
template <class K, class V, class C, class Make>
V GetValueOrElse(const OrderedDictionary<K, V, C>& dictionary, Detail::LookupOf<K, V, C> key, Make make) {
    const V* value = dictionary.Find(key);
    return value ? *value : make(key);
}

/// A copy of the value, or the type's empty value.
template <class K, class V, class C>
V GetValueOrDefault(const OrderedDictionary<K, V, C>& dictionary, Detail::LookupOf<K, V, C> key) {
    return GetValueOr(dictionary, key, V());
}

/// Refuses a key that is there already; the pairs before it stay.
template <class K, class V, class C, class Pairs>
void AddRange(OrderedDictionary<K, V, C>& dictionary, const Pairs& pairs) {
    for (const auto& [key, value] : pairs)
        dictionary.Add(key, value);
}

/// Replaces the values of the keys that are there already.
template <class K, class V, class C, class Pairs>
void SetRange(OrderedDictionary<K, V, C>& dictionary, const Pairs& pairs) {
    for (const auto& [key, value] : pairs)
        dictionary.Set(key, value);
}

/// Adds the elements of each list to the list under the same key, unless it has equal ones.
template <class K, class V, class C>
void AddRangeExclusive(OrderedDictionary<K, std::vector<V>, C>& lists,
                       const OrderedDictionary<K, std::vector<V>, C>& toAdd) {
    for (const auto& [key, elements] : toAdd) {
        if (std::vector<V>* present = lists.Find(key)) {
            AddExclusive(*present, elements);
        } else {
            lists.Add(key, elements);
        }
    }
}

/// Logs an error instead of failing when the key is there already.
template <class K, class V, class C>
void SafeAdd(OrderedDictionary<K, V, C>& dictionary, std::type_identity_t<K> key,
             std::type_identity_t<V> value) {
    if (dictionary.Find(key)) return Detail::LogDuplicateKey(KeyText(key));
    dictionary.Add(std::move(key), std::move(value));
}

}  // namespace Brannoc
