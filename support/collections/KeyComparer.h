#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>

#include "core/Namespaces.h"

namespace Ovrin {

inline std::size_t CombineHashes(std::size_t left, std::size_t right) noexcept {
    return left * 31 + right * 0x9E3779B97F4A7C15;
}

template <class T>
std::size_t HashOf(const T& value) {
    return std::hash<T>()(value);
}
template <class First, class Second>
std::size_t HashOf(const std::pair<First, Second>& pair);
template <class... Parts>
std::size_t HashOf(const std::tuple<Parts...>& tuple);

template <class First, class Second>
std::size_t HashOf(const std::pair<First, Second>& pair) {
    return CombineHashes(HashOf(pair.first), HashOf(pair.second));
}
template <class... Parts>
std::size_t HashOf(const std::tuple<Parts...>& tuple) {
    std::size_t hash = 0;
    std::apply([&](const Parts&... parts) { ((hash = CombineHashes(hash, HashOf(parts))), ...); }, tuple);
    return hash;
}

/// How a dictionary or set tells its keys apart, and the type that it is asked with.
template <class Key>
struct KeyComparer {
    using Lookup = const Key&;
    static std::size_t Hash(const Key& key) { return HashOf(key); }
    static bool Equal(const Key& left, const Key& right) { return left == right; }
};

template <>
struct KeyComparer<std::string> {
    using Lookup = std::string_view;
    static std::size_t Hash(std::string_view key) noexcept { return std::hash<std::string_view>()(key); }
    static bool Equal(std::string_view left, std::string_view right) noexcept { return left == right; }
};

template <class T>
struct KeyComparer<T*> {
    using Lookup = const T*;
    static std::size_t Hash(const T* key) noexcept { return std::hash<const T*>()(key); }
    static bool Equal(const T* left, const T* right) noexcept { return left == right; }
};

}  // namespace Ovrin
