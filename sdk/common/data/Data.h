#pragma once

#include "sdk/common/data/DataError.h"
#include "sdk/common/data/DataPath.h"
#include "serialization/loose/LooseValue.h"

// Reading and changing data trees by path. A tree is a value: to clone one is to copy it. Its root has to be
// a map; for any other, nothing exists and all else is a `DataError`.

namespace Talvera::Data {

/// A stored null counts as found.
const LooseValue* Find(const LooseValue& root, const DataPath& path);
inline bool Has(const LooseValue& root, const DataPath& path) {
    return root.Is<LooseMap>() && Find(root, path);
}

/// Makes the maps and lists on the way, in place of whatever stands there. Lists are filled up with nulls.
void Set(LooseValue& root, const DataPath& path, LooseValue value);
/// A list is cut off at the index.
void Del(LooseValue& root, const DataPath& path);

/// Numbers, booleans and texts convert into each other where that makes sense. There is one for `bool`,
/// `int`, `std::int64_t`, `double`, `std::string`, `LooseList` and `LooseMap`.
template <class T>
std::optional<T> Convert(const LooseValue& value);

/// "String", "Int64", "Dictionary"
std::string_view TypeNameOf(const LooseValue& value);
[[noreturn]] void ThrowMismatch(const LooseValue& root, const DataPath& path, const LooseValue& expected);
[[noreturn]] void ThrowMissing(const LooseValue& root, const DataPath& path);

/// None for null, or where there is nothing. What doesn't convert is a `DataError`.
template <class T>
std::optional<T> GetProperty(const LooseValue& root, const DataPath& path) {
    const LooseValue* value = Find(root, path);
    if (!value || value->IsNull()) return std::nullopt;
    if (std::optional<T> converted = Convert<T>(*value)) return converted;
    ThrowMismatch(root, path, T());
}

template <class T>
bool Has(const LooseValue& root, const DataPath& path) {
    return Has(root, path) && (Find(root, path)->IsNull() || Convert<T>(*Find(root, path)));
}

template <class T>
T Get(const LooseValue& root, const DataPath& path) {
    if (std::optional<T> value = GetProperty<T>(root, path)) return std::move(*value);
    ThrowMissing(root, path);
}

template <class T>
T Opt(const LooseValue& root, const DataPath& path, T otherwise) {
    return root.IsNull() ? otherwise : GetProperty<T>(root, path).value_or(std::move(otherwise));
}

/// Gets the value, or sets the default. That is only made when it is needed.
template <class T, std::invocable MakeDefault>
T GetOSD(LooseValue& root, const DataPath& path, MakeDefault makeDefault) {
    if (!GetProperty<T>(root, path)) Set(root, path, makeDefault());
    return Get<T>(root, path);
}

/// Lists are joined and maps merged; a map gives way to what is none. Of other values that of `into` stays.
LooseMap MergeData(const LooseMap& value, LooseMap into);

/// For maps of any kind. Of two values for a key, that of the other stays.
template <class Map>
void AddAll(Map& self, const Map& other) {
    for (const auto& [key, value] : other)
        self.Set(key, value);
}

/// Numbers are equal by their values, whatever their types.
bool ValuesEqual(const LooseValue& left, const LooseValue& right);

}  // namespace Talvera::Data
