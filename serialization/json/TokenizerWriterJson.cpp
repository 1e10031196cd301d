#include "serialization/json/TokenizerWriterJson.h"

#include <fmt/format.h>
#include <utility>

#include "core/errors/Errors.h"
#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

using enum TokenizerState;

void TokenizerWriterJson::Leave(TokenizerState state) {
    _levels.Check(state);
    _levels.Pop();
}

void TokenizerWriterJson::BeginWriteCollection(std::size_t) {
    _levels.Push(Collection);
    _json.BeginArray();
}

void TokenizerWriterJson::BeginWriteCollectionItem() {
    _levels.Check(Collection);
    _levels.Push(CollectionItem);
}

void TokenizerWriterJson::EndWriteCollection() {
    Leave(Collection);
    _json.EndArray();
}

void TokenizerWriterJson::BeginWriteMap(std::size_t) {
    _levels.Push(Map);
    _json.BeginArray();
}

void TokenizerWriterJson::BeginWriteMapItem(MapItemType type) {
    Level& map = _levels.Check(Map);
    const bool isKey = type == MapItemType::Key;
    const bool beginsPair = !map.HasKey && !map.HasValue;
    if (std::exchange(isKey ? map.HasKey : map.HasValue, true)) {
        throw InvalidOperationException(
            fmt::format("Duplicate map item type \"{}\".", isKey ? "Key" : "Value"));
    }
    if (beginsPair) _json.BeginObject();
    _json.WritePlainName(isKey ? "$k" : "$v");
    _levels.Push(MapItem);
}

void TokenizerWriterJson::EndWriteMapItem() {
    Leave(MapItem);
    Level& map = _levels.Top();
    if (!map.HasKey || !map.HasValue) return;
    map.HasKey = map.HasValue = false;
    _json.EndObject();
}

void TokenizerWriterJson::EndWriteMap() {
    const Level& map = _levels.Check(Map);
    if (map.HasKey || map.HasValue)
        throw InvalidOperationException("Invalid map; incomplete key/value pair.");
    _levels.Pop();
    _json.EndArray();
}

void TokenizerWriterJson::BeginWriteUnion(const TypeDescriptor& type) {
    std::string name = "$t:";
    type.AppendTag(name);
    _levels.Push(UnionData);
    _json.BeginObject();
    _json.WritePlainName(name);
}

void TokenizerWriterJson::EndWriteUnion() {
    Leave(UnionData);
    _json.EndObject();
}

void TokenizerWriterJson::BeginWriteStruct(std::size_t) {
    _levels.Push(Struct);
    _json.BeginObject();
}

void TokenizerWriterJson::BeginWriteStructField(const RecordField& field) {
    _levels.Check(Struct);
    _levels.Push(StructField);
    TokenizerWriterText::BeginWriteStructField(field);
}

void TokenizerWriterJson::EndWriteStruct() {
    Leave(Struct);
    _json.EndObject();
}

}  // namespace Ovrin
