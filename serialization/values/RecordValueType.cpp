/*
 * Serves records stored inside their holder by casting the untyped pointer to `Record` and passing
 * the work to the functions that read and write fields.
 */
#include "serialization/values/RecordValueType.h"

#include "serialization/records/RecordFields.h"
#include "serialization/records/RecordType.h"

namespace Ovrin {

void RecordValueType::Read(ITokenizerReader& reader, void* value) const {
    // Starts from a new record, as fields the document leaves out would otherwise keep values from
    // an earlier read.
    if (_reset) _reset(value);
    // The pointer goes from `void` straight to `Record`, so the `Record` part must begin at the
    // address of the value itself.
    ReadFields(reader, _type, *static_cast<Record*>(value));
}

void RecordValueType::Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const {
    WriteRecord(context, writer, _type, static_cast<const Record*>(value));
}

bool RecordValueType::Equals(const void* left, const void* right) const {
    return *static_cast<const Record*>(left) == *static_cast<const Record*>(right);
}

std::int32_t RecordValueType::GetHashCode(const void* value) const {
    return static_cast<const Record*>(value)->GetHashCode();
}

}  // namespace Ovrin
