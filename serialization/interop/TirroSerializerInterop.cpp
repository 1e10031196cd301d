#include "serialization/interop/TirroSerializerInterop.h"

#include "serialization/SerializerContext.h"
#include "serialization/interop/TokenizerReaderInterop.h"
#include "serialization/interop/TokenizerWriterInterop.h"
#include "serialization/json/JsonEncoding.h"
#include "serialization/records/RecordFields.h"

namespace Ovrin {
namespace {

template <class Action>
std::string WriteText(Action write) {
    std::string text;
    {
        SerializerContext context;
        TokenizerWriterInterop writer(text);
        write(context, writer);
    }  // which completes the text
    return text;
}

}  // namespace

void TirroSerializerInterop::Read(std::string_view text, const ValueType& type, void* value) {
    std::string converted;
    TokenizerReaderInterop reader(WithoutByteOrderMark(text, converted));
    type.Read(reader, value);
}

std::string TirroSerializerInterop::Write(const ValueType& type, const void* value) {
    return WriteText(
        [&](SerializerContext& context, ITokenizerWriter& writer) { type.Write(context, writer, value); });
}

std::string TirroSerializerInterop::WriteJson(const Record& record) {
    return WriteText([&](SerializerContext& context, ITokenizerWriter& writer) {
        WriteRecord(context, writer, record.GetRecordType(), &record);
    });
}

}  // namespace Ovrin
