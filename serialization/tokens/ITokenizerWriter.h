#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

#include "serialization/tokens/MapItemType.h"
#include "support/bytes/Guid.h"

namespace Ovrin {

struct EnumValue;
struct RecordField;
struct TypeDescriptor;

/// Puts one value into a document, token by token: the counterpart of `ITokenizerReader`.
class ITokenizerWriter {
public:
    virtual ~ITokenizerWriter() = default;

    virtual void WriteBoolean(bool value) = 0;
    virtual void WriteSByte(std::int8_t value) = 0;
    virtual void WriteByte(std::uint8_t value) = 0;
    virtual void WriteShort(std::int16_t value) = 0;
    virtual void WriteUShort(std::uint16_t value) = 0;
    virtual void WriteInt(std::int32_t value) = 0;
    virtual void WriteUInt(std::uint32_t value) = 0;
    virtual void WriteLong(std::int64_t value) = 0;
    virtual void WriteULong(std::uint64_t value) = 0;
    virtual void WriteFloat(float value) = 0;
    virtual void WriteDouble(double value) = 0;
    virtual void WriteChar(char16_t value) = 0;
    virtual void WriteGuid(const Guid& value) = 0;
    virtual void WriteString(std::string_view value) = 0;
    virtual void WriteByteArray(std::span<const std::byte> value) = 0;
    virtual void WriteEnum(const EnumValue& value) = 0;

    virtual void BeginWriteCollection(std::size_t size) = 0;
    virtual void BeginWriteCollectionItem() = 0;
    virtual void EndWriteCollectionItem() = 0;
    virtual void EndWriteCollection() = 0;

    virtual void BeginWriteMap(std::size_t size) = 0;
    /// A pair's key comes first.
    virtual void BeginWriteMapItem(MapItemType type) = 0;
    virtual void EndWriteMapItem() = 0;
    virtual void EndWriteMap() = 0;

    /// The value, which is of that type, follows.
    virtual void BeginWriteUnion(const TypeDescriptor& type) = 0;
    virtual void EndWriteUnion() = 0;

    /// `size` counts the fields that will be written.
    virtual void BeginWriteStruct(std::size_t size) = 0;
    virtual void BeginWriteStructField(const RecordField& field) = 0;
    virtual void EndWriteStructField() = 0;
    virtual void EndWriteStruct() = 0;

    /// True while the next value is a map key that has to be a text.
    virtual bool InKeyState() const { return false; }
};

}  // namespace Ovrin
