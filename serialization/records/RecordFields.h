#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Ovrin {

class ITokenizerReader;
class ITokenizerWriter;
class Record;
class RecordType;
class SerializerContext;

// How records travel field by field, the same for every class and every form of document.

/// Fills an untouched record of that type.
void ReadFields(ITokenizerReader& reader, const RecordType& type, Record& record);
std::shared_ptr<Record> ReadRecord(ITokenizerReader& reader, const RecordType& type);
/// Reads a record whose class the document names.
std::shared_ptr<Record> ReadUnion(ITokenizerReader& reader, bool (*accepts)(const Record&));

void WriteFields(SerializerContext& context, ITokenizerWriter& writer, const RecordType& type,
                 const Record& record);
/// The record has to be of exactly that type.
void WriteRecord(SerializerContext& context, ITokenizerWriter& writer, const RecordType& type,
                 const Record* record);
/// Writes the record with the name of its class.
void WriteUnion(SerializerContext& context, ITokenizerWriter& writer, const Record* record);

}  // namespace Ovrin
