/*
 * Turns JSON text into a value of a type given at run time, and such a value back into text. The
 * type does the walking: it is handed a tokenizer and asks that for what comes next.
 */
#include "serialization/interop/TirroSerializerInterop.h"

#include "serialization/SerializerContext.h"
#include "serialization/interop/TokenizerReaderInterop.h"
#include "serialization/interop/TokenizerWriterInterop.h"
#include "serialization/json/JsonEncoding.h"
#include "serialization/records/RecordType.h"

namespace Ovrin {

void TirroSerializerInterop::ReadJson(std::string_view text, const ValueType& type, void* value) {
    // Has to outlive the reader, whose text may lie in it.
    std::string converted;
    TokenizerReaderInterop reader(WithoutByteOrderMark(text, converted));
    type.Read(reader, value);
}

std::string TirroSerializerInterop::WriteJson(const ValueType& type, const void* value) {
    SerializerContext context;
    TokenizerWriterInterop writer;
    type.Write(context, writer, value);
    return std::string(writer.Text());
}

std::string TirroSerializerInterop::WriteJson(const Record& record) {
    return WriteJson(RecordValueType(record.GetRecordType()), &record);
}

}  // namespace Ovrin
