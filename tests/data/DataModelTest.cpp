#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/DataTypes.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "serialization/interop/TokenizerReaderInterop.h"
#include "tests/kit/RecordGenerator.h"

namespace Havrel {
namespace {

TEST(DataModel, EveryRecordReadsBackAsItWasWritten) {
    RegisterDataTypes();
    RecordGenerator generator(1);
    for (const TypeDescriptor* descriptor : SerializerRegistry::Types()) {
        if (descriptor->Kind != TypeKind::Record) continue;
        const auto& type = static_cast<const RecordType&>(*descriptor);
        const auto record = generator.Make(type);
        const std::string text = TirroSerializerInterop::WriteJson(*record);
        TokenizerReaderInterop reader(text);
        const auto read = ReadRecord(reader, type);
        EXPECT_EQ(TirroSerializerInterop::WriteJson(*read), text);
    }
}

}  // namespace
}  // namespace Havrel
