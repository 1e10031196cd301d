#include "serialization/json/TokenizerReaderText.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <string>

#include "serialization/json/IntegerNames.h"
#include "serialization/records/EnumType.h"
#include "serialization/records/RecordType.h"
#include "support/bytes/Base64.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ovrin {

bool TokenizerReaderText::ReadBoolean() {
    if (!_isKey) return _json.ReadBoolean();
    std::string name(Trim(_json.ReadName()));
    std::ranges::transform(name, name.begin(),
                           [](char character) { return static_cast<char>(character | 0x20); });
    if (name != "true" && name != "false") _json.Throw("Invalid boolean value.");
    return name == "true";
}

template <class Integer>
Integer TokenizerReaderText::ReadInteger() {
    if (!_isKey) return _json.ReadInteger<Integer>();
    const std::string_view name = _json.ReadName();
    Integer value{};
    const auto [end, failure] = std::from_chars(name.data(), name.data() + name.size(), value);
    if (end != name.data() + name.size() || failure == std::errc::invalid_argument) {
        _json.Throw(fmt::format("Invalid {} value.", IntegerName<Integer>));
    }
    if (failure != std::errc{}) _json.Throw(OverflowMessage<Integer>());
    return value;
}

std::int8_t TokenizerReaderText::ReadSByte() { return ReadInteger<std::int8_t>(); }
std::uint8_t TokenizerReaderText::ReadByte() { return ReadInteger<std::uint8_t>(); }
std::int16_t TokenizerReaderText::ReadShort() { return ReadInteger<std::int16_t>(); }
std::uint16_t TokenizerReaderText::ReadUShort() { return ReadInteger<std::uint16_t>(); }
std::int32_t TokenizerReaderText::ReadInt() { return ReadInteger<std::int32_t>(); }
std::uint32_t TokenizerReaderText::ReadUInt() { return ReadInteger<std::uint32_t>(); }
std::int64_t TokenizerReaderText::ReadLong() { return ReadInteger<std::int64_t>(); }
std::uint64_t TokenizerReaderText::ReadULong() { return ReadInteger<std::uint64_t>(); }

template <class Number>
Number TokenizerReaderText::ReadFloating(const char* name) {
    if (!_isKey) return static_cast<Number>(_json.ReadNumber());
    const auto value = TryParse<Number>(_json.ReadName());
    if (!value) _json.Throw(fmt::format("Invalid {} value.", name));
    return *value;
}

float TokenizerReaderText::ReadFloat() { return ReadFloating<float>("float"); }
double TokenizerReaderText::ReadDouble() { return ReadFloating<double>("double"); }

void TokenizerReaderText::RequireText() {
    if (_isKey) return;
    const JsonToken found = _json.Peek();
    if (found != JsonToken::String) _json.ThrowUnexpected({JsonToken::Bytes, JsonToken::String}, found);
}

char16_t TokenizerReaderText::ReadChar() {
    const std::u16string text = ToUtf16(ReadString());
    if (text.size() != 1) {
        _json.Throw(fmt::format("Invalid string length, expected 1, got {}.", text.size()));
    }
    return text[0];
}

Guid TokenizerReaderText::ReadGuid() {
    RequireText();
    const auto guid = Guid::TryParse(ReadString());
    if (!guid) _json.Throw("Invalid GUID.");
    return *guid;
}

std::string_view TokenizerReaderText::ReadString() { return _isKey ? _json.ReadName() : _json.ReadString(); }

std::vector<std::byte> TokenizerReaderText::ReadByteArray() {
    RequireText();
    return FromBase64(ReadString());
}

const EnumValue& TokenizerReaderText::ReadEnum(const EnumType& type) {
    return type.GetValueByKey(ReadString());
}

const RecordField* TokenizerReaderText::MoveToNextStructField(const RecordType& type,
                                                              const RecordField* expected) {
    while (_json.MoveToNextProperty()) {
        if (const RecordField* field = ReadFieldName(type, expected)) return field;
        _json.SkipValue();
    }
    return nullptr;
}

const RecordField* TokenizerReaderText::ReadFieldName(const RecordType& type, const RecordField* expected) {
    // Documents hold the fields in their order, with some left out: the next one is hardly ever far.
    const RecordField* const end = type.Fields().data() + type.Fields().size();
    for (const RecordField* field = expected; field != end; ++field)
        if (_json.TryReadName(field->Key)) return field;
    return type.FindField(_json.ReadName());
}

}  // namespace Ovrin
