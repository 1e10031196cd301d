#pragma once

#include "serialization/json/TokenizerReaderText.h"
#include "serialization/tokens/TokenizerStack.h"

namespace Ovrin {

/// Reads the library's own JSON form. Unlike the game's dialect, it takes values of every type as map keys
/// and where several types may stand: a map is a list of objects like {"$k": 1, "$v": "a"}, and a value that
/// names its type stands in an object like {"$t:havrel.Hero": {...}}.
class TokenizerReaderJson final : public TokenizerReaderText {
public:
    explicit TokenizerReaderJson(std::string_view text) : TokenizerReaderText(text) {}

    void BeginReadCollection() override;
    bool MoveToNextCollectionItem() override;
    void EndReadCollection() override { Finish(TokenizerState::Collection); }

    void BeginReadMap() override;
    bool MoveToNextMapItem(MapItemType& type) override;
    void EndReadMap() override { Finish(TokenizerState::Map); }

    void BeginReadUnion() override;
    const TypeDescriptor& MoveToUnionData() override;
    void EndReadUnion() override;

    void BeginReadStruct() override;
    const RecordField* MoveToNextStructField(const RecordType& type, const RecordField* expected) override;
    void EndReadStruct() override { Finish(TokenizerState::Struct); }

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

    struct Level {
        TokenizerState State = TokenizerState::Root;
        bool IsDone = false;
        Pair Entry;  // of a map
    };

    /// The innermost level, which has to be of that kind and not at its end yet.
    Level& Iterate(TokenizerState state);
    void Finish(TokenizerState state);

    MapItemType ReadPairName();
    void MoveToPairProperty(MapItemType type);
    void EndPair();

    TokenizerStack<Level> _levels;
};

}  // namespace Ovrin
