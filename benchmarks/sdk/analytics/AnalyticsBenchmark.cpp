/*
 * Times two steps in the life of an analytics event: sending it, and packing 1,000 waiting events
 * into a box. The first goes through the whole service, whose callbacks supply a large player
 * state. The second uses only the store in memory and the persister that writes its files. Both
 * write to a temporary folder.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "sdk/analytics/OstrelAnalyticsService.h"
#include "sdk/analytics/store/FileSystemPersister.h"
#include "sdk/analytics/store/MemoryAnalyticsStore.h"
#include "sdk/common/OstrelCommonService.h"
#include "sdk/events/ItemAction.h"
#include "sdk/identity/OstrelCoppaService.h"
#include "tests/kit/RecordedLog.h"
#include "tests/kit/TemporaryFolder.h"

namespace Talvera {
namespace {

AnalyticsCallbacks CallbacksOfARichPlayer() {
    Events::GameBalances balances;
    for (int index = 0; index < 24; ++index)
        balances.AllBalances.push_back({{"resource-" + std::to_string(index)}, 1'000 * index});
    Events::PlayerState player;
    // The custom states are optional and must exist before one can be added.
    player.CustomStates.emplace();
    for (int index = 0; index < 20; ++index)
        player.CustomStates->Add("state-" + std::to_string(index), "some value");

    AnalyticsCallbacks callbacks;
    // The callbacks hold copies, so they can outlive this function. Each call returns another
    // copy, with all 24 balances or all 20 states.
    callbacks.GameBalances = [balances] { return balances; };
    callbacks.PlayerState = [player] { return player; };
    return callbacks;
}

void SendAnEventWithItsFile(benchmark::State& state) {
    const RecordedLog log;
    // Declared before the loop, so it is destroyed after it and the loop never outlives its
    // folders.
    const TemporaryFolder folder;
    FrameLoop loop(
        {.PersistentDataFolder = folder.Path() / "data", .TemporaryCacheFolder = folder.Path() / "cache"});
    CommonSettings common = CommonSettings::Create("42");
    common.AnalyticsGameName = "hv";
    // The common service and the player's age come first, then analytics, which gets its callbacks
    // at Init.
    OstrelCommonService::Init(common);
    OstrelCoppaService::Service().SetCoppaType(CoppaType::OfAge);
    OstrelAnalyticsService::Init(AnalyticsSettings(), CallbacksOfARichPlayer());
    AnalyticsService& analytics = OstrelAnalyticsService::Service();
    analytics.AppInitialized();

    // The loop isn't stepped here, so work that is put off until a later frame isn't in the time.
    for (auto _ : state)
        benchmark::DoNotOptimize(analytics.Send(Events::ItemAction{.Action = Events::Action::Sell}));
}
// Fewer than fill a box.
BENCHMARK(SendAnEventWithItsFile)->Iterations(900)->Unit(benchmark::kMicrosecond);

/// It happens within one frame, and includes writing the box and deleting the events' files.
void BoxAThousandEvents(benchmark::State& state) {
    const TemporaryFolder folder;
    AnalyticsStatus status;
    // Out of reach: ten rounds of 1,000 events with 1,000 bytes each make about ten million bytes
    // of payload.
    constexpr std::int64_t NoLimit = 1'000'000'000;
    FileSystemPersister persister(folder.Path(), NoLimit, status);
    MemoryAnalyticsStore store(NoLimit, persister, status, {});

    for (auto _ : state) {
        // Each round needs 1,000 new events, as the last box took the ones before. Making them
        // isn't timed.
        state.PauseTiming();
        for (int index = 0; index < 1'000; ++index)
            store.EnqueueMessage(AvroMessage::Of(Events::ItemAction::Schema, std::vector<std::byte>(1'000)));
        state.ResumeTiming();
        benchmark::DoNotOptimize(store.EnqueueMessageBox(false));
    }
}
BENCHMARK(BoxAThousandEvents)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Talvera
