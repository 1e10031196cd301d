/*
 * Picks the `ValueType` object for a C++ type at compile time, through specialisations of
 * `ValueTypeMaker` whose `Make` results are kept as constants. Where an operation needs the real
 * type, the maker supplies small functions that cast the untyped pointer back to it, so the
 * classes that do the work needn't know it. Types made of others refer to the `ValueTypeOf` of
 * their parts, so a map of lists of numbers brings in the whole chain. A type without a maker
 * doesn't compile.
 */
#pragma once

#include <concepts>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <type_traits>
#include <utility>
#include <vector>

#include "serialization/records/EnumType.h"
#include "serialization/records/Record.h"
#include "serialization/values/AnyValueType.h"
#include "serialization/values/EnumValueType.h"
#include "serialization/values/ListValueType.h"
#include "serialization/values/MapValueType.h"
#include "serialization/values/OptionalValueType.h"
#include "serialization/values/PlainValueType.h"
#include "serialization/values/RecordPointerType.h"
#include "serialization/values/RecordValueType.h"
#include "serialization/values/SetValueType.h"
#include "serialization/values/SharedContainerType.h"
#include "support/collections/OrderedDictionary.h"
#include "support/collections/OrderedSet.h"

namespace Ovrin {

namespace Detail {
template <class T>
struct ValueTypeMaker;
// One object per type for the whole program. Its static storage is what allows other type objects
// to keep references to it, even in constants. A specialisation of the maker has to be declared
// before the first use that would instantiate it.
template <class T>
inline constexpr auto MadeValueType = ValueTypeMaker<T>::Make();
}  // namespace Detail

/// The operations of T, which is a type that a record's member may have.
template <class T>
inline constexpr const ValueType& ValueTypeOf = Detail::MadeValueType<T>;

namespace Detail {

template <class T>
requires IsPlainValue<T>
struct ValueTypeMaker<T> {
    static constexpr PlainValueType<T> Make() { return {}; }
};

template <>
struct ValueTypeMaker<AnyValue> {
    static constexpr AnyValueType Make() { return {}; }
};

template <class T>
requires std::is_enum_v<T>
struct ValueTypeMaker<T> {
    // `EnumValueType` isn't a template and serves enumerations of many types, so they must all be
    // stored alike. One of another width stops the build here.
    static_assert(std::same_as<std::underlying_type_t<T>, std::uint32_t>);
    static constexpr EnumValueType Make() {
        return EnumValueType([]() -> const EnumType& { return GetEnumType(T{}); });
    }
};

template <std::derived_from<Record> T>
struct ValueTypeMaker<T> {
    static constexpr RecordValueType Make() {
        // Only here is the full type known. Assigning a new `T` puts back the fields of the
        // derived class too, which can't be done through a `Record`.
        return RecordValueType(T::WireType, [](void* value) { *static_cast<T*>(value) = T(); });
    }
};

template <class T>
struct ValueTypeMaker<std::optional<T>> {
    static constexpr OptionalValueType Make() {
        using Optional = std::optional<T>;
        // The first function makes a new value even if there was one, so a read starts from a
        // clean state. The second gives null for an empty optional.
        return {ValueTypeOf<T>,
                {[](void* optional) -> void* { return &static_cast<Optional*>(optional)->emplace(); },
                 [](const void* optional) -> const void* {
                     const auto& value = *static_cast<const Optional*>(optional);
                     return value ? &*value : nullptr;
                 }}};
    }
};

// A vector that is a plain value as a whole belongs to the maker for plain values. Without the
// condition this one would win, being the more specialised.
template <class T>
requires(!IsPlainValue<std::vector<T>>) struct ValueTypeMaker<std::vector<T>> {
    static constexpr ListValueType Make() {
        using List = std::vector<T>;
        // Items are handed out as a start address and a count, and `sizeof(T)` is the distance
        // between them: with 4 bytes each, the third begins 8 bytes after the start. The address
        // of an added item holds only until the list grows again, so it must be filled before the
        // next is added.
        return {ValueTypeOf<T>,
                {[](const void* list) -> ListValueType::Items {
                     const auto& items = *static_cast<const List*>(list);
                     return {items.data(), items.size()};
                 },
                 [](void* list) { static_cast<List*>(list)->clear(); },
                 [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); }, sizeof(T)}};
    }
};

// Flags may be packed into bits, so there is no array of `bool` to point into and the list maker
// can't serve them. As this isn't a template, `ValueTypeOf<bool>` is needed right here, and the
// maker for plain values must stand above it.
template <>
struct ValueTypeMaker<std::vector<bool>> {
    static constexpr SetValueType<std::vector<bool>> Make() {
        return SetValueType<std::vector<bool>>(ValueTypeOf<bool>);
    }
};

template <class T>
struct ValueTypeMaker<OrderedSet<T>> {
    static constexpr SetValueType<OrderedSet<T>> Make() {
        return SetValueType<OrderedSet<T>>(ValueTypeOf<T>);
    }
};

template <class T>
struct ValueTypeMaker<std::set<T>> {
    static constexpr SetValueType<std::set<T>> Make() { return SetValueType<std::set<T>>(ValueTypeOf<T>); }
};

template <class T>
struct ValueTypeMaker<Queue<T>> {
    static constexpr SetValueType<Queue<T>> Make() { return SetValueType<Queue<T>>(ValueTypeOf<T>); }
};

// Goes through a map in its own order. `state` is passed on untouched, which lets a visitor reach
// its own data without capturing it.
template <class Map>
void VisitPairs(const void* map, typename MapValueType<typename Map::key_type>::Visitor visit,
                const void* state) {
    for (const auto& [key, value] : *static_cast<const Map*>(map))
        visit(state, key, &value);
}

template <class Key, class T>
struct ValueTypeMaker<std::map<Key, T>> {
    static constexpr MapValueType<Key> Make() {
        using Map = std::map<Key, T>;
        return {ValueTypeOf<Key>,
                ValueTypeOf<T>,
                {[](const void* map) { return static_cast<const Map*>(map)->size(); }, VisitPairs<Map>,
                 [](const void* map, const Key& key) -> const void* {
                     const auto pair = static_cast<const Map*>(map)->find(key);
                     return pair == static_cast<const Map*>(map)->end() ? nullptr : &pair->second;
                 },
                 [](void* map) { static_cast<Map*>(map)->clear(); },
                 [](void* map, Key&& key) -> void* {
                     // `try_emplace` leaves an existing entry as it is and reports it, so a
                     // repeated key is refused before its value can overwrite the first. Entries
                     // of a `std::map` don't move, so the returned address outlasts later
                     // additions.
                     const auto [pair, isNew] = static_cast<Map*>(map)->try_emplace(std::move(key));
                     if (!isNew) ThrowDuplicateKey(KeyText(pair->first));
                     return &pair->second;
                 }}};
    }
};

template <class Key, class T>
struct ValueTypeMaker<OrderedDictionary<Key, T>> {
    static constexpr MapValueType<Key> Make() {
        using Map = OrderedDictionary<Key, T>;
        return {ValueTypeOf<Key>,
                ValueTypeOf<T>,
                {[](const void* map) { return static_cast<const Map*>(map)->size(); }, VisitPairs<Map>,
                 [](const void* map, const Key& key) -> const void* {
                     return static_cast<const Map*>(map)->Find(key);
                 },
                 [](void* map) { static_cast<Map*>(map)->clear(); },
                 [](void* map, Key&& key) -> void* {
                     // The key goes in with an empty value, which is then filled through the
                     // returned address. The key must therefore be complete before its value is
                     // read.
                     return &static_cast<Map*>(map)->Add(std::move(key), T());
                 }}};
    }
};

// Decides which maker a `std::shared_ptr` gets. A container that isn't listed, such as `std::set`,
// would be taken for a record there and fail to compile.
template <class T>
inline constexpr bool IsContainer = false;
template <class T>
inline constexpr bool IsContainer<std::vector<T>> = true;
template <class T>
inline constexpr bool IsContainer<OrderedSet<T>> = true;
template <class Key, class T>
inline constexpr bool IsContainer<OrderedDictionary<Key, T>> = true;

template <class T>
requires IsContainer<std::remove_const_t<T>>
struct ValueTypeMaker<std::shared_ptr<T>> {
    using Container = std::remove_const_t<T>;
    static constexpr SharedContainerType Make() {
        return {ValueTypeOf<Container>,
                {[](const void* pointer) -> const void* {
                     return static_cast<const std::shared_ptr<T>*>(pointer)->get();
                 },
                 [](void* pointer) -> void* {
                     auto container = std::make_shared<Container>();
                     // Taken before the move, which leaves `container` null. It also gives write
                     // access where the stored pointer is to a const container.
                     void* const address = container.get();
                     *static_cast<std::shared_ptr<T>*>(pointer) = std::move(container);
                     return address;
                 }}};
    }
};

/// Records of one class, or of any class that is derived from T or implements it.
template <class T>
requires(!IsContainer<std::remove_const_t<T>>) struct ValueTypeMaker<std::shared_ptr<T>> {
    using Pointer = std::shared_ptr<T>;
    // False for interfaces that stand beside `Record` instead of deriving from it. Those need
    // dynamic casts, as the compiler knows no way between the two.
    static constexpr bool IsRecord = std::derived_from<T, Record>;

    static constexpr RecordPointerType Make() {
        // A class that can be created has its fields described by its own `WireType`. An abstract
        // one has no single description, so null marks it as a union.
        if constexpr (IsRecord && !std::is_abstract_v<T>) {
            return {&T::WireType, {Get, Set, Accepts}};
        } else {
            return {nullptr, {Get, Set, Accepts}};
        }
    }

    static const Record* Get(const void* pointer) {
        const T* record = static_cast<const Pointer*>(pointer)->get();
        if constexpr (IsRecord) {
            return record;
        } else {
            // Casts sideways through the whole object, from the interface to its `Record` part.
            // The result is null for a null pointer and for an object that is no record.
            return dynamic_cast<const Record*>(record);
        }
    }
    static void Set(void* pointer, std::shared_ptr<Record>&& record) {
        // The static cast checks nothing, so the class of the record must be settled before `Set`
        // is called. The dynamic one leaves null if the record doesn't fit.
        if constexpr (IsRecord) {
            *static_cast<Pointer*>(pointer) = std::static_pointer_cast<T>(std::move(record));
        } else {
            *static_cast<Pointer*>(pointer) = std::dynamic_pointer_cast<T>(std::move(record));
        }
    }
    static bool Accepts([[maybe_unused]] const Record& record) {
        // Holds when T is `Record` or one of its bases. Every record fits then, and there is
        // nothing to find out at run time.
        if constexpr (std::derived_from<Record, T>) {
            return true;
        } else {
            return dynamic_cast<const T*>(&record) != nullptr;
        }
    }
};

}  // namespace Detail

}  // namespace Ovrin
