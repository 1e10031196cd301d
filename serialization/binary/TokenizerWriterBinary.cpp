#include "serialization/binary/TokenizerWriterBinary.h"

#include <bit>
#include <fmt/format.h>
#include <utility>

#include "core/errors/Errors.h"
#include "serialization/records/EnumType.h"
#include "serialization/records/RecordField.h"
#include "support/text/Text.h"

namespace Ovrin {

/// Its highest byte first.
template <class Number>
void TokenizerWriterBinary::Put(Number value) {
    for (std::size_t i = sizeof value; i-- > 0;)
        _output.push_back(static_cast<std::byte>(value >> 8 * i & 0xFF));
}

/// Seven bits a byte, the lowest first. All bytes but the last have their highest bit set.
void TokenizerWriterBinary::PutPacked(std::size_t value) {
    for (; value > 0x7F; value >>= 7)
        _output.push_back(static_cast<std::byte>((value & 0x7F) | 0x80));
    _output.push_back(static_cast<std::byte>(value));
}

void TokenizerWriterBinary::WriteBoolean(bool value) { Put(std::uint8_t{value}); }
void TokenizerWriterBinary::WriteSByte(std::int8_t value) { Put(value); }
void TokenizerWriterBinary::WriteByte(std::uint8_t value) { Put(value); }
void TokenizerWriterBinary::WriteShort(std::int16_t value) { Put(value); }
void TokenizerWriterBinary::WriteUShort(std::uint16_t value) { Put(value); }
void TokenizerWriterBinary::WriteInt(std::int32_t value) { Put(value); }
void TokenizerWriterBinary::WriteUInt(std::uint32_t value) { Put(value); }
void TokenizerWriterBinary::WriteLong(std::int64_t value) { Put(value); }
void TokenizerWriterBinary::WriteULong(std::uint64_t value) { Put(value); }
void TokenizerWriterBinary::WriteFloat(float value) { Put(std::bit_cast<std::uint32_t>(value)); }
void TokenizerWriterBinary::WriteDouble(double value) { Put(std::bit_cast<std::uint64_t>(value)); }
void TokenizerWriterBinary::WriteChar(char16_t value) { Put(value); }

void TokenizerWriterBinary::WriteGuid(const Guid& value) {
    _output.insert(_output.end(), value.Bytes.begin(), value.Bytes.end());
}

void TokenizerWriterBinary::WriteString(std::string_view value) {
    if (!IsValidUtf8(value)) throw ArgumentException("Invalid UTF-16 string.", "value");
    WriteByteArray(std::as_bytes(std::span(value)));
}

void TokenizerWriterBinary::WriteByteArray(std::span<const std::byte> value) {
    PutPacked(value.size());
    _output.insert(_output.end(), value.begin(), value.end());
}

void TokenizerWriterBinary::WriteEnum(const EnumValue& value) { PutPacked(value.Id); }

void TokenizerWriterBinary::BeginWriteCollection(std::size_t size) {
    Begin(TokenizerState::Collection, size, size);
}
void TokenizerWriterBinary::BeginWriteCollectionItem() {
    BeginEntry(TokenizerState::Collection, TokenizerState::CollectionItem);
}
void TokenizerWriterBinary::EndWriteCollectionItem() { EndEntry(TokenizerState::CollectionItem); }
void TokenizerWriterBinary::EndWriteCollection() { End(TokenizerState::Collection); }

void TokenizerWriterBinary::BeginWriteMap(std::size_t size) { Begin(TokenizerState::Map, size, size * 2); }
void TokenizerWriterBinary::BeginWriteMapItem(MapItemType type) {
    const bool isKeyNext = _levels.Check(TokenizerState::Map).Index % 2 == 0;
    if (isKeyNext != (type == MapItemType::Key)) {
        throw InvalidOperationException(fmt::format("Invalid map item type, expected \"{}\", got \"{}\".",
                                                    isKeyNext ? "Key" : "Value",
                                                    isKeyNext ? "Value" : "Key"));
    }
    BeginEntry(TokenizerState::Map, TokenizerState::MapItem);
}
void TokenizerWriterBinary::EndWriteMapItem() { EndEntry(TokenizerState::MapItem); }
void TokenizerWriterBinary::EndWriteMap() { End(TokenizerState::Map); }

void TokenizerWriterBinary::BeginWriteUnion(const TypeDescriptor& type) {
    _levels.Push(TokenizerState::Union);
    Put(type.PrefixId);
    Put(type.Id);
}
void TokenizerWriterBinary::EndWriteUnion() {
    _levels.Check(TokenizerState::Union);
    _levels.Pop();
}

void TokenizerWriterBinary::BeginWriteStruct(std::size_t size) { Begin(TokenizerState::Struct, size, size); }

void TokenizerWriterBinary::BeginWriteStructField(const RecordField& field) {
    BeginEntry(TokenizerState::Struct, TokenizerState::StructField);
    PutPacked(field.Id);
    // The length is known once the value has been written. Its highest bit tells four bytes from one.
    Level& level = _levels.Top();
    level.Size = field.Type->SizeHint() == SizeHint::Small ? 1 : 4;
    _output.resize(_output.size() + level.Size);
    level.Offset = _output.size();
}

void TokenizerWriterBinary::EndWriteStructField() {
    const Level& level = _levels.Check(TokenizerState::StructField);
    const std::size_t length = _output.size() - level.Offset;
    const bool isShort = level.Size == 1;
    if (length > (isShort ? 0x7F : 0x7FFFFFFF)) {
        throw OverflowException("The value is longer than its field can tell.");
    }
    const std::size_t told = isShort ? length : length | 0x80000000;
    for (std::size_t i = 0; i < level.Size; ++i)
        _output[level.Offset - 1 - i] = static_cast<std::byte>(told >> 8 * i & 0xFF);
    EndEntry(TokenizerState::StructField);
}

void TokenizerWriterBinary::EndWriteStruct() { End(TokenizerState::Struct); }

std::vector<std::byte> TokenizerWriterBinary::Take() {
    _levels.Check(TokenizerState::Root);
    return std::move(_output);
}

void TokenizerWriterBinary::Begin(TokenizerState state, std::size_t size, std::size_t entries) {
    _levels.Push(state).Size = entries;
    PutPacked(size);
}

void TokenizerWriterBinary::BeginEntry(TokenizerState container, TokenizerState entry) {
    _levels.Check(container);
    _levels.Push(entry);
}

void TokenizerWriterBinary::EndEntry(TokenizerState entry) {
    _levels.Check(entry);
    _levels.Pop();
    ++_levels.Top().Index;
}

void TokenizerWriterBinary::End(TokenizerState state) {
    const Level& level = _levels.Check(state);
    if (level.Index != level.Size) {
        throw InvalidOperationException(
            fmt::format("Invalid item count, expected {}, got {}.", level.Size, level.Index));
    }
    _levels.Pop();
}

}  // namespace Ovrin
