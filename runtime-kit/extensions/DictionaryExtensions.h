#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/errors/EnumName.h"
#include "core/errors/TypeName.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "support/collections/OrderedDictionary.h"
#include "support/utilities/Numbers.h"

namespace Brannoc {

namespace Detail {

[[noreturn]] void ThrowMissingKey(const std::string& key);
void LogDuplicateKey(const std::string& key);

template <class Key>
std::string KeyText(const Key& key) {
    if constexpr (std::convertible_to<const Key&, std::string_view>) {
        return std::string(std::string_view(key));
    } else if constexpr (std::is_enum_v<Key>) {
        return EnumName(key);
    } else if constexpr (std::is_arithmetic_v<Key>) {
        return ToText(key);
    } else {
        return TypeName<Key>();
    }
}

template <class K, class V, class C>
using LookupOf = typename OrderedDictionary<K, V, C>::Lookup;

}  // namespace Detail

/// The value of a key that has to be there; the failure names the key.
template <class K, class V, class C>
const V& Get(const OrderedDictionary<K, V, C>& dictionary, Detail::LookupOf<K, V, C> key) {
    if (const V* value = dictionary.Find(key)) return *value;
    Detail::ThrowMissingKey(Detail::KeyText(key));
}

/// A copy of the value, or the fallback. `Find` doesn't copy.
template <class K, class V, class C>
V GetValueOr(const OrderedDictionary<K, V, C>& dictionary, Detail::LookupOf<K, V, C> key,
             std::type_identity_t<V> fallback) {
    const V* value = dictionary.Find(key);
    return value ? *value : std::move(fallback);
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
    if (dictionary.Find(key)) return Detail::LogDuplicateKey(Detail::KeyText(key));
    dictionary.Add(std::move(key), std::move(value));
}

}  // namespace Brannoc
