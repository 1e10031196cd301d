#include "serialization/interop/TirroSerializerInterop.h"

#include "serialization/SerializerContext.h"
#include "serialization/interop/TokenizerReaderInterop.h"
#include "serialization/interop/TokenizerWriterInterop.h"
#include "serialization/json/JsonEncoding.h"
#include "serialization/records/RecordFields.h"

namespace Ovrin {

void TirroSerializerInterop::Read(std::string_view text, const ValueType& type, void* value) {
    std::string converted;
    TokenizerReaderInterop reader(WithoutByteOrderMark(text, converted));
    type.Read(reader, value);
}

std::string TirroSerializerInterop::Write(const ValueType& type, const void* value) {
    SerializerContext context;
    TokenizerWriterInterop writer;
    type.Write(context, writer, value);
    return std::string(writer.Text());
}

std::string TirroSerializerInterop::WriteJson(const Record& record) {
    SerializerContext context;
    TokenizerWriterInterop writer;
    WriteRecord(context, writer, record.GetRecordType(), &record);
    return std::string(writer.Text());
}

}  // namespace Ovrin
