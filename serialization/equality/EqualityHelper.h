#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <type_traits>

#include "serialization/records/Record.h"
#include "serialization/values/ValueKinds.h"

namespace Ovrin {

/// Equality and hashes by content: lists, sets and maps through their items, shared records through the
/// records. A list, set or map inside another one counts by identity.
class EqualityHelper {
public:
    /// What a running hash starts with.
    static constexpr std::int32_t Seed = 17;

    static constexpr std::int32_t Combine(std::int32_t current, std::int32_t input) noexcept {
        return static_cast<std::int32_t>(static_cast<std::uint32_t>(current) * 23 +
                                         static_cast<std::uint32_t>(input));
    }

    template <class T>
    static bool Equals(const T& left, const T& right) {
        if constexpr (ListValue<T>) {
            return std::ranges::equal(left, right, &Equals<typename T::value_type>);
        } else if constexpr (MapValue<T>) {
            return left.size() == right.size() && std::ranges::all_of(left, [&](const auto& entry) {
                       const auto* value = right.Find(entry.first);
                       return value && Equals(entry.second, *value);
                   });
        } else if constexpr (OptionalValue<T>) {
            return left && right ? Equals(*left, *right) : !left && !right;
        } else if constexpr (SharedRecord<T>) {
            return left == right || (left && right && AsRecord(*left) == AsRecord(*right));
        } else {
            return left == right;
        }
    }

    template <class T>
    static std::int32_t GetHashCode(const T& value) {
        if constexpr (ListValue<T> || std::same_as<T, std::vector<std::byte>>) {
            std::int32_t hash = value.empty() ? 0 : Seed;
            for (const typename T::value_type& item : value)
                hash = Combine(hash, GetHashCode(item));
            return hash;
        } else if constexpr (SetValue<T>) {
            std::int32_t hash = 0;
            for (const auto& item : value)
                hash ^= GetHashCode(item);
            return hash;
        } else if constexpr (MapValue<T>) {
            std::int32_t hash = 0;
            for (const auto& [key, item] : value)
                hash ^= Combine(GetHashCode(key), GetHashCode(item));
            return hash;
        } else if constexpr (OptionalValue<T>) {
            return value ? GetHashCode(*value) : 0;
        } else if constexpr (SharedRecord<T>) {
            return value ? AsRecord(*value).GetHashCode() : 0;
        } else {
            const std::uint64_t hash = std::hash<T>()(value);
            return static_cast<std::int32_t>(static_cast<std::uint32_t>(hash ^ hash >> 32));
        }
    }

private:
    /// Some unions are plain interfaces; whatever stands behind them is a record all the same.
    template <class T>
    static const Record& AsRecord(const T& value) {
        if constexpr (RecordValue<T>) {
            return value;
        } else {
            return dynamic_cast<const Record&>(value);
        }
    }
};

}  // namespace Ovrin
