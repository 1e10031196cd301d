#include "serialization/TirroSerializer.h"

#include "serialization/SerializerContext.h"
#include "serialization/binary/TokenizerReaderBinary.h"
#include "serialization/binary/TokenizerWriterBinary.h"
#include "serialization/json/JsonEncoding.h"
#include "serialization/json/TokenizerReaderJson.h"
#include "serialization/json/TokenizerWriterJson.h"
#include "serialization/records/RecordType.h"

namespace Ovrin {

void TirroSerializer::ReadBinary(std::span<const std::byte> data, const ValueType& type, void* value) {
    TokenizerReaderBinary reader(data);
    type.Read(reader, value);
}

void TirroSerializer::ReadJson(std::string_view text, const ValueType& type, void* value) {
    std::string converted;
    TokenizerReaderJson reader(WithoutByteOrderMark(text, converted));
    type.Read(reader, value);
    reader.ReadEof();
}

std::vector<std::byte> TirroSerializer::WriteBinary(const ValueType& type, const void* value) {
    SerializerContext context;
    TokenizerWriterBinary writer;
    type.Write(context, writer, value);
    return writer.Take();
}

std::string TirroSerializer::WriteJson(const ValueType& type, const void* value) {
    SerializerContext context;
    TokenizerWriterJson writer;
    type.Write(context, writer, value);
    return std::string(writer.Text());
}

std::vector<std::byte> TirroSerializer::WriteBinary(const Record& record) {
    return WriteBinary(RecordValueType(record.GetRecordType()), &record);
}

std::string TirroSerializer::WriteJson(const Record& record) {
    return WriteJson(RecordValueType(record.GetRecordType()), &record);
}

}  // namespace Ovrin
