/*
 * Moves records between memory and documents, driven by the field table of their `RecordType`.
 * Reading creates a record, lets the reader name one field after another, has each value type fill
 * its member, and then makes sure that nothing needed is missing. Writing first settles which
 * fields go out, then writes them in the order of the table. The union functions wrap the same
 * steps for a record whose class the document names.
 */
#include "serialization/records/RecordFields.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/SerializerContext.h"
#include "serialization/records/RecordType.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"

namespace Ovrin {
namespace {

[[noreturn]] void ThrowMissingField(const RecordType& type, const RecordField& field) {
    throw InvalidOperationException(
        fmt::format("Missing value for non-optional field \"{}.{}\".", type.FullName, field.Member));
}

void RequireFields(const RecordType& type, const FieldSet& present) {
    // If places 0, 1 and 3 are needed and 0 and 3 are present, 1 is left and gets reported. Only
    // the first missing field is named.
    const FieldSet missing = type.NeededFields() & ~present;
    if (missing.none()) return;
    std::size_t place = 0;
    while (!missing[place])
        ++place;
    ThrowMissingField(type, type.Fields()[place]);
}

/// Whether the field goes into a document.
bool IsWritten(const RecordType& type, const RecordField& field, const Record& record,
               const Record& prototype) {
    const void* member = field.In(record);
    // A reader starts from a new record, which has this value already: where 5 is the default, 5
    // is left out and 6 is written.
    if (field.Presence == Presence::Default) return !field.Type->Equals(member, field.In(prototype));
    const bool isAbsent = field.Type->IsAbsent(member);
    if (field.Presence == Presence::Optional) return !isAbsent;
    if (isAbsent) ThrowMissingField(type, field);
    // Empty containers are left out, which is why `NeededFields` doesn't ask for them when
    // reading.
    return !field.Type->IsEmpty(member);
}

}  // namespace

void ReadFields(ITokenizerReader& reader, const RecordType& type, Record& record) {
    const std::span<const RecordField> fields = type.Fields();
    // A map key has no room for a struct, so the only field is read bare. `WriteFields` does the
    // same in reverse.
    if (type.Traits().IsMapKey && reader.InKeyState()) {
        fields[0].Type->Read(reader, fields[0].In(record));
        return;
    }

    FieldSet present;
    reader.BeginReadStruct();
    const RecordField* expected = fields.data();
    while (const RecordField* field = reader.MoveToNextStructField(type, expected)) {
        field->Type->Read(reader, field->In(record));
        present.set(static_cast<std::size_t>(field - fields.data()));
        // Only a hint, for documents that hold the fields in the order of the table. After the
        // last field it points past the end, so it must not be followed unchecked.
        expected = field + 1;
    }
    reader.EndReadStruct();

    RequireFields(type, present);
    // Comes last because a check looks at the finished record, not at single fields as they
    // arrive.
    if (type.HasChecks()) CheckRecord(record);
}

std::shared_ptr<Record> ReadRecord(ITokenizerReader& reader, const RecordType& type) {
    std::shared_ptr<Record> record = type.Create();
    ReadFields(reader, type, *record);
    return record;
}

std::shared_ptr<Record> ReadUnion(ITokenizerReader& reader, bool (*accepts)(const Record&)) {
    reader.BeginReadUnion();
    const TypeDescriptor& type = reader.MoveToUnionData();
    if (type.Kind != TypeKind::Record) throw InvalidOperationException();
    const auto& recordType = static_cast<const RecordType&>(type);
    std::shared_ptr<Record> record = recordType.Create();
    // The test takes a record rather than a type, so an empty one is created first; nothing is
    // read into it until it is accepted.
    if (!accepts(*record)) throw InvalidOperationException();
    ReadFields(reader, recordType, *record);
    reader.EndReadUnion();
    return record;
}

void WriteFields(SerializerContext& context, ITokenizerWriter& writer, const RecordType& type,
                 const Record& record) {
    const std::span<const RecordField> fields = type.Fields();
    if (type.Traits().IsMapKey && writer.InKeyState()) {
        fields[0].Type->Write(context, writer, fields[0].In(record));
        return;
    }

    const Record& prototype = type.Prototype();
    // Certain fields are required and never absent, so they skip the closer look. The others go
    // through `IsWritten`, which throws for a required one that is absent.
    FieldSet written = type.CertainFields();
    for (std::size_t i = 0; i < fields.size(); ++i)
        if (!written[i] && IsWritten(type, fields[i], record, prototype)) written.set(i);

    // The writer is told the number of fields up front, hence the separate pass before this one.
    // It also means that a missing field of this record is noticed before its struct is begun.
    writer.BeginWriteStruct(written.count());
    for (std::size_t i = 0; i < fields.size(); ++i) {
        if (!written[i]) continue;
        writer.BeginWriteStructField(fields[i]);
        fields[i].Type->Write(context, writer, fields[i].In(record));
        writer.EndWriteStructField();
    }
    writer.EndWriteStruct();
}

void WriteRecord(SerializerContext& context, ITokenizerWriter& writer, const RecordType& type,
                 const Record* record) {
    if (!record) throw ArgumentNullException("value");
    // A record of a derived class is refused as well, since the table of `type` would silently
    // drop its additional fields.
    if (&record->GetRecordType() != &type) throw ArgumentException();
    // Has to live until the fields are written, as nested records are written within that call.
    const SerializerContext::Visit visit(context, record);
    WriteFields(context, writer, type, *record);
}

void WriteUnion(SerializerContext& context, ITokenizerWriter& writer, const Record* record) {
    if (!record) throw ArgumentNullException("value");
    // Taken from the record itself, so the exact match that `WriteRecord` demands holds here.
    const RecordType& type = record->GetRecordType();
    writer.BeginWriteUnion(type);
    WriteRecord(context, writer, type, record);
    writer.EndWriteUnion();
}

}  // namespace Ovrin
