/*
 * Sends a generated record of each registered record type through writing and reading, and checks
 * what comes back. ForEachRecord walks the registry and hands a type and its record to a test
 * body. One test writes the record in three forms and compares the results by their dialect text.
 * The other uses WriteWithout to leave out one field at a time and expects either the prototype's
 * value or an exception that names the field.
 */
#include <fmt/format.h>
#include <functional>
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/DataTypes.h"
#include "serialization/SerializerContext.h"
#include "serialization/TirroSerializer.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "serialization/interop/TokenizerWriterInterop.h"
#include "tests/serialization/kit/RecordGenerator.h"

namespace Havrel {
namespace {

/// Runs the action on a record of every class, filled with invented values.
void ForEachRecord(const std::function<void(const RecordType&, const Record&)>& action) {
    // Registration has to come before the walk below, which sees just the types that the registry
    // holds by then.
    RegisterDataTypes();
    RecordGenerator generator(1);
    std::size_t count = 0;
    for (const TypeDescriptor* descriptor : SerializerRegistry::Types()) {
        if (descriptor->Kind != TypeKind::Record) continue;
        // Puts the class name into the message of a failure inside the action, which can't be told
        // from the line alone.
        SCOPED_TRACE(descriptor->FullName);
        const auto& type = static_cast<const RecordType&>(*descriptor);
        action(type, *generator.Make(type));
        ++count;
    }
    // Without this the tests would pass on an empty registry, since the action would never run.
    EXPECT_GT(count, 680u);
}

TEST(DataModel, ReadsBackAsItWasWrittenInEveryForm) {
    ForEachRecord([](const RecordType& type, const Record& record) {
        const RecordValueType value(type);
        const std::string text = TirroSerializerInterop::WriteJson(record);
        for (const RecordField& field : type.Fields()) {
            const bool isThere = text.find(fmt::format("\"{}\":", field.Key)) != text.npos;
            // A key may be absent from the text only if its field has a default; for other fields
            // the writer must name it.
            EXPECT_TRUE(isThere || field.Presence == Presence::Default) << field.Key;
        }

        const auto fromDialect = type.Create(), fromJson = type.Create(), fromBytes = type.Create();
        TirroSerializerInterop::ReadJson(text, value, fromDialect.get());
        TirroSerializer::ReadJson(TirroSerializer::WriteJson(record), value, fromJson.get());
        TirroSerializer::ReadBinary(TirroSerializer::WriteBinary(record), value, fromBytes.get());
        // Compared as text because two records of a class that compares by identity are never
        // equal, however alike. A failed assertion leaves just this lambda, so the remaining
        // classes still run.
        for (const auto& read : {fromDialect, fromJson, fromBytes})
            ASSERT_EQ(TirroSerializerInterop::WriteJson(*read), text);
    });
}

/// The record in the game's dialect, but for one field.
std::string WriteWithout(const RecordField& missing, const RecordType& type, const Record& record) {
    SerializerContext context;
    TokenizerWriterInterop writer;
    writer.BeginWriteStruct(type.Fields().size() - 1);
    for (const RecordField& field : type.Fields()) {
        // The field is recognised by its address, so the caller must pass an element of
        // type.Fields() itself; a copy would match nothing and the full record would be written.
        if (&field == &missing || field.Type->IsAbsent(field.In(record))) continue;
        writer.BeginWriteStructField(field);
        field.Type->Write(context, writer, field.In(record));
        writer.EndWriteStructField();
    }
    writer.EndWriteStruct();
    return std::string(writer.Text());
}

TEST(DataModel, MissesExactlyTheFieldsThatItNeeds) {
    ForEachRecord([](const RecordType& type, const Record& record) {
        for (const RecordField& field : type.Fields()) {
            const auto read = type.Create();
            // Stays empty if nothing is thrown, so one comparison below covers both outcomes.
            std::string error;
            try {
                TirroSerializerInterop::ReadJson(WriteWithout(field, type, record), RecordValueType(type),
                                                 read.get());
                // It is as if nobody had touched it.
                EXPECT_TRUE(field.Type->Equals(field.In(*read), field.In(type.Prototype()))) << field.Key;
            } catch (const InvalidOperationException& exception) {
                error = exception.what();
            }
            // A missing container is accepted even where the field is required, and keeps the
            // prototype's value.
            const bool isNeeded = field.Presence == Presence::Required && !field.Type->IsContainer();
            EXPECT_EQ(error, isNeeded ? fmt::format("Missing value for non-optional field \"{}.{}\".",
                                                    type.FullName, field.Member)
                                      : "");
        }
    });
}

}  // namespace
}  // namespace Havrel
