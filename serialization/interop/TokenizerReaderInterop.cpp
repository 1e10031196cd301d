/*
 * Maps collections, maps, unions and records onto the arrays and objects of the JSON reader.
 * `_isKey` tells whether a map's key is due, for which a property's name is taken. A union and the
 * record in it share one object: BeginReadUnion remembers where it starts, MoveToUnionData looks
 * in it for the type, and BeginReadStruct enters it or goes on inside.
 */
#include "serialization/interop/TokenizerReaderInterop.h"

#include "serialization/SerializerRegistry.h"
#include "serialization/records/RecordType.h"

namespace Ovrin {
namespace {

constexpr std::string_view TypeProperty = "$t";

}  // namespace

void TokenizerReaderInterop::BeginReadCollection() {
    RefuseKey(JsonToken::StartArray);
    _json.BeginArray();
}

void TokenizerReaderInterop::BeginReadMap() {
    RefuseKey(JsonToken::StartObject);
    _json.BeginObject();
}

bool TokenizerReaderInterop::MoveToNextMapItem(MapItemType& type) {
    // The key is done, so its value comes next. With the flag cleared, the call after that looks
    // for another property.
    if (_isKey) {
        _isKey = false;
        type = MapItemType::Value;
        return true;
    }
    type = MapItemType::Key;
    _isKey = _json.MoveToNextProperty();
    return _isKey;
}

void TokenizerReaderInterop::BeginReadUnion() {
    RefuseKey(JsonToken::StartObject);
    _union = _json.Here();
    _json.BeginObject();
}

const TypeDescriptor& TokenizerReaderInterop::MoveToUnionData() {
    bool isFirst = true;
    for (;; isFirst = false) {
        if (!_json.MoveToNextProperty())
            _json.ThrowUnexpected({JsonToken::PropertyName}, JsonToken::EndObject);
        if (_json.ReadName() == TypeProperty) break;
        _json.SkipValue();
    }
    const TypeDescriptor& type = SerializerRegistry::Get(_json.ReadString());
    // What stands before the type belongs to the record: back to where its object begins.
    _isInObject = isFirst && type.Kind == TypeKind::Record;
    // With {"$t":"X","a":1} a record is read on from behind its type. With {"a":1,"$t":"X"} it
    // starts over, as "a" has been skipped.
    if (!_isInObject) _json.GoBackTo(_union);
    return type;
}

void TokenizerReaderInterop::BeginReadStruct() {
    RefuseKey(JsonToken::StartObject);
    // Clearing the flag lets records inside this one enter their own objects.
    if (!std::exchange(_isInObject, false)) _json.BeginObject();
}

void TokenizerReaderInterop::RefuseKey(JsonToken expected) const {
    if (_isKey) _json.ThrowUnexpected({expected}, JsonToken::PropertyName);
}

}  // namespace Ovrin
