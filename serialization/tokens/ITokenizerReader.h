#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

#include "serialization/tokens/MapItemType.h"
#include "support/bytes/Guid.h"

namespace Ovrin {

class EnumType;
class RecordType;
struct EnumValue;
struct RecordField;
struct TypeDescriptor;

/// Takes one value out of a document, token by token. Whoever reads knows what it expects and asks for just
/// that; the forms differ in how they lay the tokens out.
class ITokenizerReader {
public:
    virtual ~ITokenizerReader() = default;

    virtual bool ReadBoolean() = 0;
    virtual std::int8_t ReadSByte() = 0;
    virtual std::uint8_t ReadByte() = 0;
    virtual std::int16_t ReadShort() = 0;
    virtual std::uint16_t ReadUShort() = 0;
    virtual std::int32_t ReadInt() = 0;
    virtual std::uint32_t ReadUInt() = 0;
    virtual std::int64_t ReadLong() = 0;
    virtual std::uint64_t ReadULong() = 0;
    virtual float ReadFloat() = 0;
    virtual double ReadDouble() = 0;
    virtual char16_t ReadChar() = 0;
    virtual Guid ReadGuid() = 0;
    /// The text stays where it is until the next token is read.
    virtual std::string_view ReadString() = 0;
    virtual std::vector<std::byte> ReadByteArray() = 0;
    virtual const EnumValue& ReadEnum(const EnumType& type) = 0;

    virtual void BeginReadCollection() = 0;
    virtual bool MoveToNextCollectionItem() = 0;
    virtual void EndReadCollection() = 0;

    virtual void BeginReadMap() = 0;
    /// The key of a pair comes before its value, in whatever order the document holds them.
    virtual bool MoveToNextMapItem(MapItemType& type) = 0;
    virtual void EndReadMap() = 0;

    virtual void BeginReadUnion() = 0;
    /// The type that the value says it is of. The value follows.
    virtual const TypeDescriptor& MoveToUnionData() = 0;
    virtual void EndReadUnion() = 0;

    virtual void BeginReadStruct() = 0;
    /// The next field that the type knows, or null. `expected` is the one that most likely comes next.
    virtual const RecordField* MoveToNextStructField(const RecordType& type, const RecordField* expected) = 0;
    virtual void EndReadStruct() = 0;

    /// True while the next value is a map key that has to be a text.
    virtual bool InKeyState() const { return false; }
};

}  // namespace Ovrin
