/*
 * Times the start of the game up to the end of its bootstrap, the unpacking and reading of its
 * databases, and the lookup of one record and one config. The sample game is set up before each
 * timed loop, so its cost stays out of the results. Start and databases are measured in wall time,
 * which includes waiting for work on other threads.
 */
#include <benchmark/benchmark.h>
#include <chrono>

#include "data/BattleConfig.h"
#include "data/CharacterData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DatabaseType.h"
#include "data/database/IDatabaseService.h"
#include "engine/drawing/FramePainter.h"
#include "game/services/app-core/server/Payloads.h"
#include "support/bytes/Base64.h"
#include "support/bytes/Gzip.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

/// From the files of an earlier run to the hub, with the stand-in's answers.
void WarmStart(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    TestGame game;
    // Not timed. It leaves behind the files from which each launch in the loop starts.
    game.Start();
    FramePainter painter;
    std::chrono::duration<double, std::milli> longestFrame{};
    for (auto _ : state) {
        game.Launch();
        while (!game.StartUp().BootstrapIsDone()) {
            const auto begin = Clock::now();
            // While the game holds its time the frame passes with a step of zero, so work goes on
            // but the game's clock doesn't.
            game.Frames().Step(game.Play().HoldsTime() ? 0 : Driver::FrameSeconds);
            benchmark::DoNotOptimize(&painter.Paint());
            // The longest single frame over all iterations, not an average. Painting is part of
            // the frame.
            longestFrame = std::max<decltype(longestFrame)>(longestFrame, Clock::now() - begin);
        }
    }
    state.counters["longest frame, ms"] = longestFrame.count();
}
BENCHMARK(WarmStart)->Unit(benchmark::kMillisecond)->UseRealTime();

/// Unpacks and reads the sample game's databases so often that it comes to 20 MB, on the pool or on one
/// thread.
void ReadDatabases(benchmark::State& state, bool onPool) {
    DatabaseType::Records all;
    for (const auto& [uid, record] : SampleContent().Design().All())
        all.push_back(record);
    std::vector<std::pair<const DatabaseType*, std::string>> payloads;
    // Counts the JSON before packing. The inner loop finishes its round over the types, so the
    // total ends somewhat above 20,000,000 bytes.
    for (std::size_t bytes = 0; bytes < 20'000'000;) {
        for (const DatabaseType& type : DatabaseType::All()) {
            const std::string json = type.Write(all);
            bytes += json.size();
            payloads.emplace_back(&type, ToBase64(Gzip(json)));
        }
    }
    for (auto _ : state) {
        std::vector<Task<std::size_t>> loads;
        for (const auto& payload : payloads) {
            // Refers to the payload instead of copying it. That holds because the list no longer
            // changes and each load is awaited before the iteration ends.
            const auto read = [&payload] {
                return payload.first->Read(DecompressString(payload.second)).size();
            };
            // On one thread the read runs right here and its result is wrapped in a finished task,
            // so both variants share the loop below.
            loads.push_back(onPool ? RunOnPool(read) : FromResult(read()));
        }
        for (const auto& load : loads)
            load.Wait();
    }
}
BENCHMARK_CAPTURE(ReadDatabases, OnOneThread, false)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(ReadDatabases, OnThePool, true)->Unit(benchmark::kMillisecond)->UseRealTime();

/// Battles do both all the time.
void FindRecordAndConfig(benchmark::State& state) {
    TestGame game;
    game.Start();
    const IDatabaseService& database = *game.Get<IDatabaseService>();
    for (auto _ : state) {
        benchmark::DoNotOptimize(database.Get<CharacterData>(StaticDataUids::Tutorial::KorvashUid));
        benchmark::DoNotOptimize(database.GetConfig<BattleConfig>());
    }
}
BENCHMARK(FindRecordAndConfig);

}  // namespace
}  // namespace Havrel
