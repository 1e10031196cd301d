#include "serialization/json/TokenizerWriterText.h"

#include "serialization/records/EnumType.h"
#include "support/utilities/Base64.h"
#include "support/utilities/Numbers.h"
#include "support/utilities/Text.h"

namespace Ovrin {

void TokenizerWriterText::WriteBoolean(bool value) {
    if (_isKey) {
        _json.WriteName(ToText(value));
    } else {
        _json.WriteBoolean(value);
    }
}

template <class Integer>
void TokenizerWriterText::WriteInteger(Integer value) {
    if (_isKey) {
        _json.WriteName(ToText(value));
    } else {
        _json.WriteInteger(value);
    }
}

template <class Number>
void TokenizerWriterText::WriteFloating(Number value) {
    if (_isKey) {
        _json.WriteName(ToText(value));
    } else {
        _json.WriteNumber(value);
    }
}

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

}  // namespace Ovrin
