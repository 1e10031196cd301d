#pragma once

#include "serialization/json/TokenizerReaderText.h"

namespace Ovrin {

/// Reads the JSON dialect of the game's servers and design data: a record is an object, a map is an object
/// whose names are the keys, and a record that may be of several classes names its own in the property "$t",
/// wherever that stands.
class TokenizerReaderInterop final : public TokenizerReaderText {
public:
    explicit TokenizerReaderInterop(std::string_view text) : TokenizerReaderText(text) {}

    void BeginReadCollection() override;

    void BeginReadMap() override;
    bool MoveToNextMapItem(MapItemType& type) override;
    void EndReadMap() override {}

    void BeginReadUnion() override;
    const TypeDescriptor& MoveToUnionData() override;
    void EndReadUnion() override {}

    void BeginReadStruct() override;

private:
    /// Names of properties are texts.
    void RefuseKey(JsonToken expected) const;

    JsonReader::Place _union{};
    /// The record's object has been entered already, to learn its class.
    bool _isInObject = false;
};

}  // namespace Ovrin
