/*
 * One generated JSON text serves all three benchmarks, which report their speed in bytes so that
 * they can be compared. The text is made on first use and kept, so whichever benchmark runs first
 * pays for it before its loop.
 */
#include <benchmark/benchmark.h>
#include <simdjson.h>

#include "data/BaseData.h"
#include "data/DataTypes.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "tests/serialization/kit/RecordGenerator.h"

// A design database of 20 MB with records of every kind: read into records, written back, and, to compare
// with, read by a fast JSON library into its own document.

namespace Havrel {
namespace {

using Database = std::vector<std::shared_ptr<const BaseData>>;

const std::string& DatabaseText() {
    static const std::string text = [] {
        RegisterDataTypes();
        std::vector<const RecordType*> types;
        for (const TypeDescriptor* descriptor : SerializerRegistry::Types()) {
            if (descriptor->Kind != TypeKind::Record) continue;
            const auto* type = static_cast<const RecordType*>(descriptor);
            // Only records derived from BaseData can go into a Database. The prototype shows this
            // without making a record, and the cast of each generated record below relies on it.
            if (dynamic_cast<const BaseData*>(&type->Prototype())) types.push_back(type);
        }
        Database records;
        RecordGenerator generator(1, 0.5);
        // The size adds up records written one by one, so the text of the whole list only comes
        // near this figure.
        for (std::size_t size = 0; size < 20'000'000;) {
            // Takes the types in turn: with three types, the fourth record is again of the first.
            // The remainder needs at least one type.
            const RecordType& type = *types[records.size() % types.size()];
            records.push_back(std::dynamic_pointer_cast<const BaseData>(generator.Make(type)));
            size += TirroSerializerInterop::WriteJson(*records.back()).size();
        }
        return TirroSerializerInterop::WriteJson(records);
    }();
    return text;
}

void ReadDatabase(benchmark::State& state) {
    const std::string& text = DatabaseText();
    for (auto _ : state) {
        auto records = TirroSerializerInterop::ReadJson<Database>(text);
        // Freeing the records is kept out of the time for reading.
        state.PauseTiming();
        records.clear();
        state.ResumeTiming();
    }
    state.SetBytesProcessed(static_cast<std::int64_t>(text.size() * state.iterations()));
}
BENCHMARK(ReadDatabase)->Unit(benchmark::kMillisecond);

void ParseDatabase(benchmark::State& state) {
    const std::string& text = DatabaseText();
    // Kept across iterations, so that the parser can reuse its buffers.
    simdjson::dom::parser parser;
    for (auto _ : state)
        benchmark::DoNotOptimize(parser.parse(text).error());
    state.SetBytesProcessed(static_cast<std::int64_t>(text.size() * state.iterations()));
}
BENCHMARK(ParseDatabase)->Unit(benchmark::kMillisecond);

void WriteDatabase(benchmark::State& state) {
    const auto records = TirroSerializerInterop::ReadJson<Database>(DatabaseText());
    std::size_t size = 0;
    for (auto _ : state)
        size = TirroSerializerInterop::WriteJson(records).size();
    // The same records are written each time, so the last size stands for every iteration.
    state.SetBytesProcessed(static_cast<std::int64_t>(size * state.iterations()));
}
BENCHMARK(WriteDatabase)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Havrel
