/*
 * Reads and writes values whose C++ type is known at compile time, through overloads of
 * `ReadValue` and `WriteValue` that call each other for the parts of a value. Concepts choose
 * among the templates: a list of optional records goes from the overload for lists to the one for
 * optionals and on to the one for records. Errors come as exceptions, which can leave a value
 * partly read and a document partly written. Absent optionals and null containers can't be
 * written, so callers have to leave them out beforehand.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"
#include "serialization/SerializerContext.h"
#include "serialization/equality/EqualityHelper.h"
#include "serialization/records/EnumType.h"
#include "serialization/records/RecordFields.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"
#include "serialization/values/ValueKinds.h"

namespace Ovrin {

/// How many items to make room for. What a document announces is a hint, not to be trusted with the memory.
std::size_t RoomFor(std::optional<std::size_t> announced) noexcept;
[[noreturn]] void ThrowDuplicateMapItem(MapItemType type);

// Passed to `ReadUnion` as a function, to tell whether a record fits the pointer. The dynamic cast
// also finds interfaces that don't derive from `Record`.
template <class T>
bool IsA(const Record& record) {
    return dynamic_cast<const T*>(&record) != nullptr;
}

// `ReadValue` replaces a value by the next one of the document, `WriteValue` puts one there. There is one of
// each for every kind of type.

#define PLAIN_VALUE(Type, Name)                                                                   \
    inline void ReadValue(ITokenizerReader& reader, Type& value) { value = reader.Read##Name(); } \
    inline void WriteValue(SerializerContext&, ITokenizerWriter& writer, Type value) {            \
        writer.Write##Name(value);                                                                \
    }
// The exact C++ type chooses the token: a `std::int16_t` is written as Short and a `std::int32_t`
// as Int. Changing the type of a member therefore changes the document as well.
PLAIN_VALUE(bool, Boolean)
PLAIN_VALUE(std::int8_t, SByte)
PLAIN_VALUE(std::uint8_t, Byte)
PLAIN_VALUE(std::int16_t, Short)
PLAIN_VALUE(std::uint16_t, UShort)
PLAIN_VALUE(std::int32_t, Int)
PLAIN_VALUE(std::uint32_t, UInt)
PLAIN_VALUE(std::int64_t, Long)
PLAIN_VALUE(std::uint64_t, ULong)
PLAIN_VALUE(float, Float)
PLAIN_VALUE(double, Double)
PLAIN_VALUE(char16_t, Char)
PLAIN_VALUE(Guid, Guid)
#undef PLAIN_VALUE

inline void ReadValue(ITokenizerReader& reader, std::string& value) { value.assign(reader.ReadString()); }
inline void WriteValue(SerializerContext&, ITokenizerWriter& writer, const std::string& value) {
    writer.WriteString(value);
}

inline void ReadValue(ITokenizerReader& reader, std::vector<std::byte>& value) {
    value = reader.ReadByteArray();
}
inline void WriteValue(SerializerContext&, ITokenizerWriter& writer, const std::vector<std::byte>& value) {
    writer.WriteByteArray(value);
}

template <class T>
requires std::is_enum_v<T>
void ReadValue(ITokenizerReader& reader, T& value) {
    value = static_cast<T>(reader.ReadEnum(GetEnumType(value)).Value);
}
template <class T>
requires std::is_enum_v<T>
void WriteValue(SerializerContext&, ITokenizerWriter& writer, T value) {
    // The writer takes an entry of the enumeration and not a number, so the number is looked up
    // first.
    writer.WriteEnum(GetEnumType(value).GetValue(static_cast<std::uint32_t>(value)));
}

template <RecordValue T>
void ReadValue(ITokenizerReader& reader, T& value) {
    // Fields that the document leaves out get the defaults of a new record instead of keeping what
    // was there.
    value = T();
    ReadFields(reader, T::WireType, value);
}
template <RecordValue T>
void WriteValue(SerializerContext& context, ITokenizerWriter& writer, const T& value) {
    WriteRecord(context, writer, T::WireType, &value);
}

template <OptionalValue T>
void ReadValue(ITokenizerReader& reader, T& value) {
    // `emplace` drops the old value and makes a new one to read into. The inner call is resolved
    // when the template is used, by way of the reader's namespace, so overloads declared further
    // down are found too.
    ReadValue(reader, value.emplace());
}
template <OptionalValue T>
void WriteValue(SerializerContext& context, ITokenizerWriter& writer, const T& value) {
    if (!value) throw ArgumentNullException("value");
    WriteValue(context, writer, *value);
}

/// A record of the pointer's class; where that is abstract, of the class that the document names.
template <SharedRecord T>
void ReadValue(ITokenizerReader& reader, T& value) {
    using Class = typename T::element_type;
    // Static casts do where the class derives from `Record`, since its fixed type or `IsA` has
    // settled what the record is. From `Record` to a separate interface there is only the dynamic
    // cast.
    if constexpr (ConcreteRecord<Class>) {
        value = std::static_pointer_cast<Class>(ReadRecord(reader, Class::WireType));
    } else if constexpr (RecordValue<Class>) {
        value = std::static_pointer_cast<Class>(ReadUnion(reader, IsA<Class>));
    } else {
        value = std::dynamic_pointer_cast<Class>(ReadUnion(reader, IsA<Class>));
    }
}
template <SharedRecord T>
void WriteValue(SerializerContext& context, ITokenizerWriter& writer, const T& value) {
    using Class = typename T::element_type;
    // A null pointer isn't stopped here. It is passed on as null in each case, as a dynamic cast
    // of null gives null too.
    if constexpr (ConcreteRecord<Class>) {
        WriteRecord(context, writer, Class::WireType, value.get());
    } else if constexpr (RecordValue<Class>) {
        WriteUnion(context, writer, value.get());
    } else {
        WriteUnion(context, writer, dynamic_cast<const Record*>(value.get()));
    }
}

template <SharedContainer T>
void ReadValue(ITokenizerReader& reader, T& value) {
    // Filled first and stored afterwards, because the pointer may be to a const container. If
    // reading throws, the old container stays in place.
    auto container = std::make_shared<std::remove_const_t<typename T::element_type>>();
    ReadValue(reader, *container);
    value = std::move(container);
}
template <SharedContainer T>
void WriteValue(SerializerContext& context, ITokenizerWriter& writer, const T& value) {
    if (!value) throw ArgumentNullException("value");
    // The visit needs a name: it then lasts until the function ends, while an unnamed one would be
    // over before the content is written.
    const SerializerContext::Visit visit(context, value.get());
    WriteValue(context, writer, *value);
}

template <class T>
requires(ListValue<T> || SetValue<T>) void ReadValue(ITokenizerReader& reader, T& value) {
    value.clear();
    // The announced size only saves reallocations. The loop goes by what the reader finds, so a
    // wrong or missing number doesn't change the result.
    value.reserve(RoomFor(reader.BeginReadCollection()));
    while (reader.MoveToNextCollectionItem()) {
        // Sets and `std::vector<bool>` have no place to read an item into, so each is built here
        // and moved in.
        typename T::value_type item{};
        ReadValue(reader, item);
        if constexpr (ListValue<T>) {
            value.push_back(std::move(item));
        } else {
            value.Add(std::move(item));
        }
    }
    reader.EndReadCollection();
}
template <class T>
requires(ListValue<T> || SetValue<T>) void WriteValue(SerializerContext& context, ITokenizerWriter& writer,
                                                      const T& value) {
    writer.BeginWriteCollection(value.size());
    // Naming the item type makes each flag of a `std::vector<bool>` a real `bool`, whatever its
    // iterator hands out.
    for (const typename T::value_type& item : value) {
        writer.BeginWriteCollectionItem();
        WriteValue(context, writer, item);
        writer.EndWriteCollectionItem();
    }
    writer.EndWriteCollection();
}

template <MapValue T>
void ReadValue(ITokenizerReader& reader, T& value) {
    value.clear();
    value.reserve(RoomFor(reader.BeginReadMap()));
    // The two parts of an entry may come in either order, each announced with its kind. Value then
    // Key is read as well as Key then Value, while Key then Key throws.
    for (MapItemType first, second; reader.MoveToNextMapItem(first);) {
        typename T::key_type key{};
        typename T::mapped_type item{};
        const auto readPart = [&](MapItemType part) {
            part == MapItemType::Key ? ReadValue(reader, key) : ReadValue(reader, item);
        };
        readPart(first);
        // If the map ends after a single part, that part is dropped and no entry is added.
        if (!reader.MoveToNextMapItem(second)) break;
        if (second == first) ThrowDuplicateMapItem(second);
        readPart(second);
        // Added only once both parts are read, so the map never holds a key whose value is still
        // to come.
        value.Add(std::move(key), std::move(item));
    }
    reader.EndReadMap();
}
template <MapValue T>
void WriteValue(SerializerContext& context, ITokenizerWriter& writer, const T& value) {
    // The size counts pairs, not parts: a map of 3 entries announces 3 and then writes 6 items,
    // each key before its value.
    writer.BeginWriteMap(value.size());
    for (const auto& [key, item] : value) {
        writer.BeginWriteMapItem(MapItemType::Key);
        WriteValue(context, writer, key);
        writer.EndWriteMapItem();
        writer.BeginWriteMapItem(MapItemType::Value);
        WriteValue(context, writer, item);
        writer.EndWriteMapItem();
    }
    writer.EndWriteMap();
}

}  // namespace Ovrin
