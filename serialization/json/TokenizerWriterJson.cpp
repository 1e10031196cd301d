#include "serialization/json/TokenizerWriterJson.h"

#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

void TokenizerWriterJson::BeginWriteMap(std::size_t) {
    _json.BeginArray();
    _items.emplace_back();
}

void TokenizerWriterJson::BeginWriteMapItem(MapItemType type) {
    const bool isKey = type == MapItemType::Key;
    if (isKey) _json.BeginObject();
    _json.WritePlainName(isKey ? "$k" : "$v");
    _items.back() = type;
}

void TokenizerWriterJson::EndWriteMapItem() {
    if (_items.back() == MapItemType::Value) _json.EndObject();
}

void TokenizerWriterJson::EndWriteMap() {
    _items.pop_back();
    _json.EndArray();
}

void TokenizerWriterJson::BeginWriteUnion(const TypeDescriptor& type) {
    std::string name = "$t:";
    type.AppendTag(name);
    _json.BeginObject();
    _json.WritePlainName(name);
}

}  // namespace Ovrin
