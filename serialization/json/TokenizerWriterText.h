#pragma once

#include "serialization/json/JsonWriter.h"
#include "serialization/tokens/ITokenizerWriter.h"

namespace Ovrin {

/// What the two JSON forms share: plain values, also as names of properties, lists, and the fields of
/// records.
class TokenizerWriterText : public ITokenizerWriter {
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
    void WriteGuid(const Guid& value) override { WriteString(value.ToString()); }
    void WriteString(std::string_view value) override;
    void WriteByteArray(std::span<const std::byte> value) override;
    void WriteEnum(const EnumValue& value) override;

    void BeginWriteCollectionItem() override {}
    void EndWriteCollectionItem() override {}
    void EndWriteCollection() override { _json.EndArray(); }
    void BeginWriteStructField(const RecordField& field) override;
    void EndWriteStructField() override {}
    void EndWriteStruct() override { _json.EndObject(); }

    bool InKeyState() const override { return _isKey; }

    /// What has been written so far.
    std::string_view Text() const noexcept { return _json.Text(); }

protected:
    JsonWriter _json;
    /// The next value is the name of a property.
    bool _isKey = false;
};

}  // namespace Ovrin
