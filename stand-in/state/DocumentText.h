/*
 * Turns documents into JSON text and back, choosing the serializer by type at compile time.
 * Records go through TirroSerializerInterop, other structs through their field tables, and the
 * ValueConverter at the end joins the two, so that such a struct can hold records.
 */
#pragma once

#include "backend/values/Values.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "stand-in/Namespace.h"

// A document is a record of the data model, or a struct with a field table whose members may be such records.

namespace StandIn {

template <class T>
concept DataRecord = std::derived_from<T, Ovrin::Record>;

template <class T>
std::string ToDocumentText(const T& document) {
    if constexpr (DataRecord<T>) {
        return TirroSerializerInterop::WriteJson(document);
    } else {
        return ToJson(ToJsonValue(document));
    }
}

template <class T>
T FromDocumentText(std::string_view text) {
    if constexpr (DataRecord<T>) {
        const auto record = TirroSerializerInterop::ReadJson<std::shared_ptr<const T>>(text);
        // A document is returned by value, so a text that yields no record can't be passed on as
        // null.
        if (!record) throw InvalidDataException("The record is null.");
        return *record;
    } else {
        return FromJsonValue<T>(ParseJson(text));
    }
}

}  // namespace StandIn

template <class T>
requires StandIn::DataRecord<std::remove_const_t<T>>
struct OvrinNet::ValueConverter<std::shared_ptr<T>> {
    static LooseValue Write(const std::shared_ptr<T>& member, Dialect, unsigned) {
        return member ? ParseJson(TirroSerializerInterop::WriteJson(member)) : LooseValue();
    }
    static void Read(std::shared_ptr<T>& member, LooseValue& value, Dialect) {
        member =
            value.IsNull() ? nullptr : TirroSerializerInterop::ReadJson<std::shared_ptr<T>>(ToJson(value));
    }
};
