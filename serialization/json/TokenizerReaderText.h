#pragma once

#include "serialization/json/JsonReader.h"
#include "serialization/tokens/ITokenizerReader.h"

namespace Ovrin {

/// What the two JSON forms share: plain values, also as names of properties, lists, and the fields of
/// records.
class TokenizerReaderText : public ITokenizerReader {
public:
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

    bool MoveToNextCollectionItem() override { return _json.MoveToNextItem(); }
    void EndReadCollection() override {}
    const RecordField* MoveToNextStructField(const RecordType& type, const RecordField* expected) override;
    void EndReadStruct() override {}

    bool InKeyState() const override { return _isKey; }

protected:
    explicit TokenizerReaderText(std::string_view text) : _json(text) {}

    JsonReader _json;
    /// The next value is the name of a property.
    bool _isKey = false;

private:
    template <class Integer>
    Integer ReadInteger();
    template <class Number>
    Number ReadFloating(const char* name);
    /// Refuses whatever is no text, with a message that names bytes as well.
    void RequireText();
    /// The field that the next property holds; null when the type doesn't know it.
    const RecordField* ReadFieldName(const RecordType& type, const RecordField* expected);
};

}  // namespace Ovrin
