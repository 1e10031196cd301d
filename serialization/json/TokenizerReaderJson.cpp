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

void TokenizerReaderJson::BeginReadMap() {
    _json.BeginArray();
    _pairs.emplace_back();
}

bool TokenizerReaderJson::MoveToNextMapItem(MapItemType& type) {
    Pair& pair = _pairs.back();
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
    if (!_json.MoveToNextItem()) return false;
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

const TypeDescriptor& TokenizerReaderJson::MoveToUnionData() {
    constexpr std::string_view mark = "$t:";
    if (!_json.MoveToNextProperty()) _json.ThrowUnexpected({JsonToken::PropertyName}, JsonToken::EndObject);
    const std::string_view name = _json.ReadName();
    if (!name.starts_with(mark) || std::ranges::count(name.substr(mark.size()), '.') > 1) {
        _json.Throw(fmt::format("Invalid union key \"{}\".", name));
    }
    return SerializerRegistry::Get(name.substr(mark.size()));
}

void TokenizerReaderJson::EndReadUnion() {
    if (_json.MoveToNextProperty()) _json.ThrowUnexpected({JsonToken::EndObject}, JsonToken::PropertyName);
}

void TokenizerReaderJson::ReadEof() {
    const JsonToken found = _json.Peek();
    if (found != JsonToken::None) _json.ThrowUnexpected({JsonToken::None}, found);
}

}  // namespace Ovrin
