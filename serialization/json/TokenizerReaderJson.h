#pragma once

#include <vector>

#include "serialization/json/TokenizerReaderText.h"

namespace Ovrin {

/// Reads the library's own JSON form. Unlike the game's dialect, it takes values of every type as map keys
/// and where several types may stand: a map is a list of objects like {"$k": 1, "$v": "a"}, and a value that
/// names its type stands in an object like {"$t:havrel.Hero": {...}}.
class TokenizerReaderJson final : public TokenizerReaderText {
public:
    explicit TokenizerReaderJson(std::string_view text) : TokenizerReaderText(text) {}

    void BeginReadCollection() override { _json.BeginArray(); }

    void BeginReadMap() override;
    bool MoveToNextMapItem(MapItemType& type) override;
    void EndReadMap() override { _pairs.pop_back(); }

    void BeginReadUnion() override { _json.BeginObject(); }
    const TypeDescriptor& MoveToUnionData() override;
    void EndReadUnion() override;

    void BeginReadStruct() override { _json.BeginObject(); }

    /// Nothing may follow the value.
    void ReadEof();

private:
    /// Where the reader is in one of the open maps.
    struct Pair {
        enum { None, Key, Value } Read = None;  // what was delivered last of the pair
        bool IsValueFirst = false;              // then the reader goes back for it
        JsonReader::Place ValuePlace{};
        JsonReader::Place EndPlace{};
    };

    MapItemType ReadPairName();
    void MoveToPairProperty(MapItemType type);
    void EndPair();

    std::vector<Pair> _pairs;
};

}  // namespace Ovrin
