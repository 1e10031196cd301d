#pragma once

#include "serialization/json/JsonWriter.h"
#include "serialization/tokens/ITokenizerWriter.h"

namespace Ovrin {

/// What the two JSON forms share: numbers, texts and the like, as values and as keys.
class TokenizerWriterText : public ITokenizerWriter {
public:
    void WriteBoolean(bool value) override;
    void WriteSByte(std::int8_t value) override { WriteInteger(value); }
    void WriteByte(std::uint8_t value) override { WriteInteger(value); }
    void WriteShort(std::int16_t value) override { WriteInteger(value); }
    void WriteUShort(std::uint16_t value) override { WriteInteger(value); }
    void WriteInt(std::int32_t value) override { WriteInteger(value); }
    void WriteUInt(std::uint32_t value) override { WriteInteger(value); }
    void WriteLong(std::int64_t value) override { WriteInteger(value); }
    void WriteULong(std::uint64_t value) override { WriteInteger(value); }
    void WriteFloat(float value) override { WriteFloating(value); }
    void WriteDouble(double value) override { WriteFloating(value); }
    void WriteChar(char16_t value) override;
    void WriteGuid(const Guid& value) override { WriteString(value.ToString()); }
    void WriteString(std::string_view value) override;
    void WriteByteArray(std::span<const std::byte> value) override;
    void WriteEnum(const EnumValue& value) override;

    bool InKeyState() const override { return _isKey; }

protected:
    explicit TokenizerWriterText(std::string& text) : _json(text) {}

    JsonWriter _json;
    /// The next value is the name of a property.
    bool _isKey = false;

private:
    template <class Integer>
    void WriteInteger(Integer value);
    template <class Number>
    void WriteFloating(Number value);
};

}  // namespace Ovrin
