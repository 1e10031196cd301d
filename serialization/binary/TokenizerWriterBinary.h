#pragma once

#include <vector>

#include "serialization/tokens/ITokenizerWriter.h"
#include "serialization/tokens/TokenizerStack.h"

namespace Ovrin {

/// Writes the compact form: numbers with their highest byte first, everything named by ids, each field with
/// its length in front, by which readers skip what they don't know.
class TokenizerWriterBinary final : public ITokenizerWriter {
public:
    void WriteBoolean(bool value) override;
    void WriteSByte(std::int8_t value) override;
    void WriteByte(std::uint8_t value) override;
    void WriteShort(std::int16_t value) override;
    void WriteUShort(std::uint16_t value) override;
    void WriteInt(std::int32_t value) override;
    void WriteUInt(std::uint32_t value) override;
    void WriteLong(std::int64_t value) override;
    void WriteULong(std::uint64_t value) override;
    void WriteFloat(float value) override;
    void WriteDouble(double value) override;
    void WriteChar(char16_t value) override;
    void WriteGuid(const Guid& value) override;
    void WriteString(std::string_view value) override;
    void WriteByteArray(std::span<const std::byte> value) override;
    void WriteEnum(const EnumValue& value) override;

    void BeginWriteCollection(std::size_t size) override;
    void BeginWriteCollectionItem() override;
    void EndWriteCollectionItem() override;
    void EndWriteCollection() override;

    void BeginWriteMap(std::size_t size) override;
    void BeginWriteMapItem(MapItemType type) override;
    void EndWriteMapItem() override;
    void EndWriteMap() override;

    void BeginWriteUnion(const TypeDescriptor& type) override;
    void EndWriteUnion() override;

    void BeginWriteStruct(std::size_t size) override;
    void BeginWriteStructField(const RecordField& field) override;
    void EndWriteStructField() override;
    void EndWriteStruct() override;

    /// The finished document.
    std::vector<std::byte> Take();

private:
    struct Level {
        TokenizerState State = TokenizerState::Root;
        std::size_t Size = 0;   // the entries that were announced; of a field, the bytes that tell its length
        std::size_t Index = 0;  // the entries so far
        std::size_t Offset = 0;  // of a field, where its value begins
    };

    template <class Number>
    void Put(Number value);
    void PutPacked(std::size_t value);

    void Begin(TokenizerState state, std::size_t size, std::size_t entries);
    void BeginEntry(TokenizerState container, TokenizerState entry);
    void EndEntry(TokenizerState entry);
    void End(TokenizerState state);

    std::vector<std::byte> _output;
    TokenizerStack<Level> _levels;
};

}  // namespace Ovrin
