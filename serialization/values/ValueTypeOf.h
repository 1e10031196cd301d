#pragma once

#include "serialization/values/ValueType.h"
#include "serialization/values/Values.h"

namespace Ovrin {

namespace Detail {

template <class T>
constexpr SizeHint SizeHintOf() {
    if constexpr (OptionalValue<T>) {
        return SizeHintOf<typename T::value_type>();
    } else {
        return std::is_arithmetic_v<T> || std::is_enum_v<T> || std::same_as<T, Guid> ? SizeHint::Small
                                                                                     : SizeHint::Large;
    }
}

template <class T>
constexpr ValueType MakeValueType();

}  // namespace Detail

template <class T>
inline constexpr ValueType ValueTypeOf = Detail::MakeValueType<T>();

template <class T>
constexpr ValueType Detail::MakeValueType() {
    ValueType type{
        .Read = [](ITokenizerReader& reader, void* value) { ReadValue(reader, *static_cast<T*>(value)); },
        .Write = [](SerializerContext& context, ITokenizerWriter& writer,
                    const void* value) { WriteValue(context, writer, *static_cast<const T*>(value)); },
        .Equals =
            [](const void* left, const void* right) {
                return EqualityHelper::Equals(*static_cast<const T*>(left), *static_cast<const T*>(right));
            },
        .GetHashCode =
            [](const void* value) { return EqualityHelper::GetHashCode(*static_cast<const T*>(value)); },
        .SizeHint = SizeHintOf<T>()};
    if constexpr (OptionalValue<T> || SharedRecord<T> || SharedContainer<T>) {
        type.CanBeAbsent = true;
        type.IsAbsent = [](const void* value) { return !*static_cast<const T*>(value); };
    }
    if constexpr (OptionalValue<T>) {
        type.Item = &ValueTypeOf<typename T::value_type>;
    }
    if constexpr (SharedContainer<T>) {
        type.Item = &ValueTypeOf<std::remove_const_t<typename T::element_type>>;
    }
    if constexpr (SharedRecord<T>) {
        type.Accepts = IsA<typename T::element_type>;
    }
    if constexpr (ContainerValue<T>) {
        type.IsContainer = true;
        type.IsEmpty = [](const void* value) { return static_cast<const T*>(value)->empty(); };
        if constexpr (MapValue<T>) {
            type.Key = &ValueTypeOf<typename T::key_type>;
            type.Item = &ValueTypeOf<typename T::mapped_type>;
        } else {
            type.Item = &ValueTypeOf<typename T::value_type>;
        }
    }
    return type;
}

}  // namespace Ovrin
