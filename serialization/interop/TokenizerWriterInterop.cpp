/*
 * Writes collections as JSON arrays, and maps and records as objects. A union has no brackets of
 * its own: BeginWriteUnion leaves its type in `_named`, and the BeginWriteStruct that follows
 * writes it as the object's first property, which spares the reader from going back.
 */
#include "serialization/interop/TokenizerWriterInterop.h"

#include <utility>

#include "core/errors/Errors.h"
#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

void TokenizerWriterInterop::BeginWriteCollection(std::size_t) {
    RefuseKey();
    _json.BeginArray();
}

void TokenizerWriterInterop::BeginWriteMap(std::size_t) {
    RefuseKey();
    _json.BeginObject();
}

void TokenizerWriterInterop::BeginWriteUnion(const TypeDescriptor& type) {
    RefuseKey();
    if (type.Kind != TypeKind::Record) {
        throw InvalidOperationException("Only records can be written together with their type.");
    }
    _named = &type;
}

void TokenizerWriterInterop::BeginWriteStruct(std::size_t) {
    RefuseKey();
    _json.BeginObject();
    // Taken and cleared at once, so that records nested in this one don't name themselves too.
    if (const TypeDescriptor* type = std::exchange(_named, nullptr)) {
        _json.WritePlainName("$t");
        _tag.clear();
        type->AppendTag(_tag);
        _json.WriteString(_tag);
    }
}

void TokenizerWriterInterop::RefuseKey() const {
    if (_isKey) throw InvalidOperationException("Cannot write a non-primitive object as map key.");
}

}  // namespace Ovrin
