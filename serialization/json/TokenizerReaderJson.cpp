#include "serialization/json/TokenizerReaderJson.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/SerializerRegistry.h"

namespace Ovrin {
namespace {

[[noreturn]] void ThrowDuplicateItem(MapItemType type) {
    throw InvalidDataException(
        fmt::format("Duplicate map item type \"{}\".", type == MapItemType::Key ? "Key" : "Value"));
}

}  // namespace

TokenizerReaderJson::Level& TokenizerReaderJson::Iterate(TokenizerState state) {
    Level& level = _levels.Check(state);
    if (level.IsDone) throw InvalidOperationException("Trying to iterate on a finished iteration.");
    return level;
}

void TokenizerReaderJson::Finish(TokenizerState state) {
    if (!_levels.Check(state).IsDone)
        throw InvalidOperationException("Trying to finish an unfinished iteration.");
    _levels.Pop();
}

void TokenizerReaderJson::BeginReadCollection() {
    _json.BeginArray();
    _levels.Push(TokenizerState::Collection);
}

bool TokenizerReaderJson::MoveToNextCollectionItem() {
    Level& level = Iterate(TokenizerState::Collection);
    level.IsDone = !_json.MoveToNextItem();
    return !level.IsDone;
}

void TokenizerReaderJson::BeginReadStruct() {
    _json.BeginObject();
    _levels.Push(TokenizerState::Struct);
}

const RecordField* TokenizerReaderJson::MoveToNextStructField(const RecordType& type,
                                                              const RecordField* expected) {
    Level& level = Iterate(TokenizerState::Struct);
    const RecordField* const field = TokenizerReaderText::MoveToNextStructField(type, expected);
    level.IsDone = !field;
    return field;
}

void TokenizerReaderJson::BeginReadMap() {
    _json.BeginArray();
    _levels.Push(TokenizerState::Map);
}

bool TokenizerReaderJson::MoveToNextMapItem(MapItemType& type) {
    Level& level = Iterate(TokenizerState::Map);
    Pair& pair = level.Entry;
    if (pair.Read == Pair::Key) {
        if (pair.IsValueFirst) {
            EndPair();
            pair.EndPlace = _json.Here();
            _json.GoBackTo(pair.ValuePlace);
        } else {
            MoveToPairProperty(MapItemType::Value);
        }
        pair.Read = Pair::Value;
        type = MapItemType::Value;
        return true;
    }

    if (pair.Read == Pair::Value) {
        if (pair.IsValueFirst) {
            _json.GoBackTo(pair.EndPlace);
        } else {
            EndPair();
        }
    }
    pair.Read = Pair::None;
    type = MapItemType::Key;
    level.IsDone = !_json.MoveToNextItem();
    if (level.IsDone) return false;
    _json.BeginObject();
    if (!_json.MoveToNextProperty()) _json.Throw("Missing map item key or value.");
    pair.IsValueFirst = ReadPairName() == MapItemType::Value;
    if (pair.IsValueFirst) {
        pair.ValuePlace = _json.Here();
        _json.SkipValue();
        MoveToPairProperty(MapItemType::Key);
    }
    pair.Read = Pair::Key;
    return true;
}

MapItemType TokenizerReaderJson::ReadPairName() {
    const std::string_view name = _json.ReadName();
    if (name == "$k") return MapItemType::Key;
    if (name == "$v") return MapItemType::Value;
    _json.Throw(fmt::format("Invalid map entry key \"{}\".", name));
}

void TokenizerReaderJson::MoveToPairProperty(MapItemType type) {
    if (!_json.MoveToNextProperty()) _json.Throw("Missing map item key or value.");
    const MapItemType found = ReadPairName();
    if (found != type) ThrowDuplicateItem(found);
}

void TokenizerReaderJson::EndPair() {
    if (_json.MoveToNextProperty()) ThrowDuplicateItem(ReadPairName());
}

void TokenizerReaderJson::BeginReadUnion() {
    _json.BeginObject();
    _levels.Push(TokenizerState::Union);
}

const TypeDescriptor& TokenizerReaderJson::MoveToUnionData() {
    Iterate(TokenizerState::Union).IsDone = true;
    constexpr std::string_view mark = "$t:";
    if (!_json.MoveToNextProperty()) _json.ThrowUnexpected({JsonToken::PropertyName}, JsonToken::EndObject);
    const std::string_view name = _json.ReadName();
    if (!name.starts_with(mark) || std::ranges::count(name.substr(mark.size()), '.') > 1) {
        _json.Throw(fmt::format("Invalid union key \"{}\".", name));
    }
    return SerializerRegistry::Get(name.substr(mark.size()));
}

void TokenizerReaderJson::EndReadUnion() {
    Finish(TokenizerState::Union);
    if (_json.MoveToNextProperty()) _json.ThrowUnexpected({JsonToken::EndObject}, JsonToken::PropertyName);
}

void TokenizerReaderJson::ReadEof() {
    _levels.Check(TokenizerState::Root);
    const JsonToken found = _json.Peek();
    if (found != JsonToken::None) _json.ThrowUnexpected({JsonToken::None}, found);
}

}  // namespace Ovrin
