#include "serialization/json/TokenizerWriterText.h"

#include <type_traits>

#include "serialization/records/EnumType.h"
#include "serialization/records/RecordField.h"
#include "support/bytes/Base64.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

template <class Number>
void WriteNumber(JsonWriter& json, Number value, bool isKey) {
    if (isKey) {
        json.WriteName(ToText(value));
    } else if constexpr (std::is_floating_point_v<Number>) {
        json.WriteNumber(value);
    } else {
        json.WriteInteger(value);
    }
}

}  // namespace

void TokenizerWriterText::WriteBoolean(bool value) {
    if (_isKey) {
        _json.WriteName(ToText(value));
    } else {
        _json.WriteBoolean(value);
    }
}

void TokenizerWriterText::WriteSByte(std::int8_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteByte(std::uint8_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteShort(std::int16_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteUShort(std::uint16_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteInt(std::int32_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteUInt(std::uint32_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteLong(std::int64_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteULong(std::uint64_t value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteFloat(float value) { WriteNumber(_json, value, _isKey); }
void TokenizerWriterText::WriteDouble(double value) { WriteNumber(_json, value, _isKey); }

void TokenizerWriterText::WriteString(std::string_view value) {
    if (_isKey) {
        _json.WriteName(value);
    } else {
        _json.WriteString(value);
    }
}

void TokenizerWriterText::WriteChar(char16_t value) { WriteString(ToUtf8({&value, 1}, InvalidText::Throw)); }

void TokenizerWriterText::WriteByteArray(std::span<const std::byte> value) { WriteString(ToBase64(value)); }

void TokenizerWriterText::WriteEnum(const EnumValue& value) { WriteString(value.Key); }

void TokenizerWriterText::BeginWriteStructField(const RecordField& field) { _json.WritePlainName(field.Key); }

}  // namespace Ovrin
