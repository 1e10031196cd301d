#pragma once

#include <span>

#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/TokenizerStack.h"

namespace Ovrin {

/// Reads what `TokenizerWriterBinary` writes. The bytes have to outlive it.
class TokenizerReaderBinary final : public ITokenizerReader {
public:
    static constexpr int MostLevels = 64;

    explicit TokenizerReaderBinary(std::span<const std::byte> input) noexcept : _rest(input) {}

    bool ReadBoolean() override;
    std::int8_t ReadSByte() override;
    std::uint8_t ReadByte() override;
    std::int16_t ReadShort() override;
    std::uint16_t ReadUShort() override;
    std::int32_t ReadInt() override;
    std::uint32_t ReadUInt() override;
    std::int64_t ReadLong() override;
    std::uint64_t ReadULong() override;
    float ReadFloat() override;
    double ReadDouble() override;
    char16_t ReadChar() override;
    Guid ReadGuid() override;
    std::string_view ReadString() override;
    std::vector<std::byte> ReadByteArray() override;
    const EnumValue& ReadEnum(const EnumType& type) override;

    void BeginReadCollection() override;
    bool MoveToNextCollectionItem() override;
    void EndReadCollection() override;

    void BeginReadMap() override;
    bool MoveToNextMapItem(MapItemType& type) override;
    void EndReadMap() override;

    void BeginReadUnion() override;
    const TypeDescriptor& MoveToUnionData() override;
    void EndReadUnion() override;

    void BeginReadStruct() override;
    const RecordField* MoveToNextStructField(const RecordType& type, const RecordField* expected) override;
    void EndReadStruct() override;

private:
    struct Level {
        TokenizerState State = TokenizerState::Root;
        std::int64_t Remaining = 0;  // entries; -1 once their end has been seen
    };

    std::span<const std::byte> Take(std::size_t size);
    template <class Number>
    Number Take();
    std::uint64_t TakePacked(int bits);
    std::uint16_t TakeId();
    /// A number of bytes, or of things that take a byte each at least.
    std::size_t TakeSize();

    void Begin(TokenizerState state, std::int64_t entriesEach);
    bool MoveToNext(TokenizerState state);
    void End(TokenizerState state);

    std::span<const std::byte> _rest;
    TokenizerStack<Level> _levels;
    int _depth = 0;  // the open lists, maps and records
};

}  // namespace Ovrin
