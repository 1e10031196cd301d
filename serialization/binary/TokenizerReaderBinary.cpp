#include "serialization/binary/TokenizerReaderBinary.h"

#include <bit>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/SerializerRegistry.h"
#include "serialization/records/EnumType.h"
#include "serialization/records/RecordType.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

[[noreturn]] void ThrowShortRead(std::size_t expected, std::size_t got) {
    throw IOException(fmt::format("Invalid stream read, expected {} bytes, got {}.", expected, got));
}

}  // namespace

std::span<const std::byte> TokenizerReaderBinary::Take(std::size_t size) {
    if (size > _rest.size()) ThrowShortRead(size, _rest.size());
    const auto bytes = _rest.first(size);
    _rest = _rest.subspan(size);
    return bytes;
}

template <class Number>
Number TokenizerReaderBinary::Take() {
    std::uint64_t value = 0;
    for (const std::byte byte : Take(sizeof(Number)))
        value = value << 8 | std::to_integer<std::uint64_t>(byte);
    return static_cast<Number>(value);
}

std::uint64_t TokenizerReaderBinary::TakePacked(int bits) {
    std::uint64_t value = 0;
    for (int shift = 0; shift < bits; shift += 7) {
        const auto byte = Take<std::uint8_t>();
        value |= std::uint64_t{byte & 0x7Fu} << shift;
        if (byte < 0x80) return value;
    }
    throw InvalidDataException("Packed value size overflow.");
}

std::size_t TokenizerReaderBinary::TakeSize() {
    const std::uint64_t size = TakePacked(32);
    if (size > 0x7FFFFFFF) throw InvalidDataException("Packed signed integer value overflow.");
    if (size > _rest.size()) ThrowShortRead(size, _rest.size());
    return size;
}

std::uint16_t TokenizerReaderBinary::TakeId() {
    const std::uint64_t id = TakePacked(16);
    if (id > 0xFFFF) throw InvalidDataException("Packed unsigned short value overflow.");
    return static_cast<std::uint16_t>(id);
}

bool TokenizerReaderBinary::ReadBoolean() { return Take<std::uint8_t>() != 0; }
std::int8_t TokenizerReaderBinary::ReadSByte() { return Take<std::int8_t>(); }
std::uint8_t TokenizerReaderBinary::ReadByte() { return Take<std::uint8_t>(); }
std::int16_t TokenizerReaderBinary::ReadShort() { return Take<std::int16_t>(); }
std::uint16_t TokenizerReaderBinary::ReadUShort() { return Take<std::uint16_t>(); }
std::int32_t TokenizerReaderBinary::ReadInt() { return Take<std::int32_t>(); }
std::uint32_t TokenizerReaderBinary::ReadUInt() { return Take<std::uint32_t>(); }
std::int64_t TokenizerReaderBinary::ReadLong() { return Take<std::int64_t>(); }
std::uint64_t TokenizerReaderBinary::ReadULong() { return Take<std::uint64_t>(); }
float TokenizerReaderBinary::ReadFloat() { return std::bit_cast<float>(Take<std::uint32_t>()); }
double TokenizerReaderBinary::ReadDouble() { return std::bit_cast<double>(Take<std::uint64_t>()); }
char16_t TokenizerReaderBinary::ReadChar() { return Take<char16_t>(); }

Guid TokenizerReaderBinary::ReadGuid() {
    Guid guid;
    std::ranges::copy(Take(Guid::Size), guid.Bytes.begin());
    return guid;
}

std::string_view TokenizerReaderBinary::ReadString() {
    const std::string_view text = AsText(Take(TakeSize()));
    if (!IsValidUtf8(text)) throw InvalidDataException("Invalid UTF-8 data.");
    return text;
}

std::vector<std::byte> TokenizerReaderBinary::ReadByteArray() {
    const auto bytes = Take(TakeSize());
    return {bytes.begin(), bytes.end()};
}

const EnumValue& TokenizerReaderBinary::ReadEnum(const EnumType& type) { return type.GetValueById(TakeId()); }

void TokenizerReaderBinary::BeginReadCollection() { Begin(TokenizerState::Collection, 1); }
bool TokenizerReaderBinary::MoveToNextCollectionItem() { return MoveToNext(TokenizerState::Collection); }
void TokenizerReaderBinary::EndReadCollection() { End(TokenizerState::Collection); }

void TokenizerReaderBinary::BeginReadMap() { Begin(TokenizerState::Map, 2); }
bool TokenizerReaderBinary::MoveToNextMapItem(MapItemType& type) {
    const bool hasNext = MoveToNext(TokenizerState::Map);
    type = _levels.Top().Remaining % 2 == 0 ? MapItemType::Value : MapItemType::Key;
    return hasNext;
}
void TokenizerReaderBinary::EndReadMap() { End(TokenizerState::Map); }

void TokenizerReaderBinary::BeginReadUnion() { _levels.Push(TokenizerState::Union); }
const TypeDescriptor& TokenizerReaderBinary::MoveToUnionData() {
    _levels.Check(TokenizerState::Union).State = TokenizerState::UnionData;
    const auto prefixId = Take<std::uint16_t>();
    return SerializerRegistry::Get(prefixId, Take<std::uint16_t>());
}
void TokenizerReaderBinary::EndReadUnion() {
    _levels.Check(TokenizerState::UnionData);
    _levels.Pop();
}

void TokenizerReaderBinary::BeginReadStruct() { Begin(TokenizerState::Struct, 1); }

const RecordField* TokenizerReaderBinary::MoveToNextStructField(const RecordType& type,
                                                                const RecordField* expected) {
    const RecordField* const end = type.Fields().data() + type.Fields().size();
    while (MoveToNext(TokenizerState::Struct)) {
        const std::uint16_t id = TakeId();
        // The highest bit of the first byte tells whether three more belong to the length.
        std::size_t length = Take<std::uint8_t>();
        if (length > 0x7F) {
            for (const std::byte byte : Take(3))
                length = length << 8 | std::to_integer<std::size_t>(byte);
            length &= 0x7FFFFFFF;
        }
        const RecordField* field = expected != end && expected->Id == id ? expected : type.FindField(id);
        if (field) return field;
        if (length > _rest.size()) throw IOException("Invalid seek.");
        Take(length);
    }
    return nullptr;
}

void TokenizerReaderBinary::EndReadStruct() { End(TokenizerState::Struct); }

void TokenizerReaderBinary::Begin(TokenizerState state, std::int64_t entriesEach) {
    if (++_depth > MostLevels) throw InvalidDataException("The data is nested too deeply.");
    _levels.Push(state).Remaining = static_cast<std::int64_t>(TakeSize()) * entriesEach;
}

bool TokenizerReaderBinary::MoveToNext(TokenizerState state) { return --_levels.Check(state).Remaining >= 0; }

void TokenizerReaderBinary::End(TokenizerState state) {
    const std::int64_t remaining = _levels.Check(state).Remaining;
    if (remaining != -1) {
        throw InvalidOperationException(
            fmt::format("Invalid remaining count, expected -1, got {}.", remaining));
    }
    --_depth;
    _levels.Pop();
}

}  // namespace Ovrin
