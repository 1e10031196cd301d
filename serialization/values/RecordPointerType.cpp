/*
 * Handles pointers to records, reached through access functions. A fixed `_type` means the record
 * is stored bare; without one it is stored as a union, which carries its type.
 */
#include "serialization/values/RecordPointerType.h"

#include "serialization/records/Record.h"
#include "serialization/records/RecordFields.h"

namespace Ovrin {

void RecordPointerType::Read(ITokenizerReader& reader, void* value) const {
    _access.Set(value, _type ? ReadRecord(reader, *_type) : ReadUnion(reader, _access.Accepts));
}

void RecordPointerType::Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const {
    const Record* record = _access.Get(value);
    // Has to make the same choice as `Read`, or the document couldn't be read back.
    if (_type) {
        WriteRecord(context, writer, *_type, record);
    } else {
        WriteUnion(context, writer, record);
    }
}

bool RecordPointerType::Equals(const void* left, const void* right) const {
    const Record* leftRecord = _access.Get(left);
    const Record* rightRecord = _access.Get(right);
    // The same record, or null on both sides, is settled without comparing contents; a single null
    // is unequal.
    return leftRecord == rightRecord || (leftRecord && rightRecord && *leftRecord == *rightRecord);
}

std::int32_t RecordPointerType::GetHashCode(const void* value) const {
    const Record* record = _access.Get(value);
    // Null hashes to 0, so two null pointers, which are equal, agree.
    return record ? record->GetHashCode() : 0;
}

}  // namespace Ovrin
