/*
 * Measures what talking to the game server costs the main thread: receiving a large answer,
 * sending a request, and a frame in which nothing happens. Each benchmark logs a client in to a
 * TestWorld before its loop. Work is judged by the CPU time of the calling thread or by counted
 * allocations, taken as the difference between two readings around the step of interest.
 */
#include <benchmark/benchmark.h>
#include <ctime>
#include <thread>

#include "backend/chat/ChatClient.h"
#include "backend/matchmaking/OfflineMatchmaking.h"
#include "tests/kit/Allocations.h"
#include "tests/stand-in/kit/TestClient.h"

namespace OvrinNet {
namespace {

using StandIn::TestClient;
using StandIn::TestWorld;

struct TextsResponse : SfcResponse {
    FieldTable Parameters() override { return {{"data", Data}}; }

    std::vector<std::string> Data;
};

struct TextsRequest : SfcRequest<TextsResponse> {
    TextsRequest() : SfcRequest({"test.texts"}) {}
    FieldTable Parameters() override { return {{"data", Data}}; }

    std::vector<std::string> Data;
};

// The braces mean a count and a value here, not a list of two texts. 128 texts of 65,534
// characters come to 8,388,352, just 256 short of 8 MiB.
std::vector<std::string> Texts(std::int64_t count) {
    return {static_cast<std::size_t>(count), std::string(65'534, 'x')};
}

// CPU time of the calling thread, so sleeping and the work of other threads don't count. One
// second and 500,000 nanoseconds give 1000.5.
double ThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// 8 MiB in 128 texts. The time includes the stand-in's writing of them. The counters are of the one frame in
/// which the answer reaches its caller.
void LargeAnswer(benchmark::State& state) {
    TestWorld world;
    world.Server.Answer(
        [](StandIn::Call&, const TextsRequest&, TextsResponse& response) { response.Data = Texts(128); });
    TestClient client(world);
    client.LogIn();

    double milliseconds = 0;
    std::size_t allocations = 0;
    for (auto _ : state) {
        const auto answer = client->SendAsync(std::make_shared<TextsRequest>());
        while (!answer.IsCompleted()) {
            // Gives the other threads time to work between two frames.
            std::this_thread::sleep_for(std::chrono::microseconds(100));
            const double before = ThreadMilliseconds();
            const std::size_t allocated = AllocationCount();
            world.Frames.Step(0);
            // Frames before the answer's arrival are measured too, but their readings are dropped
            // here.
            if (!answer.IsCompleted()) continue;
            milliseconds += ThreadMilliseconds() - before;
            allocations += AllocationCount() - allocated;
        }
    }
    // Divided by the number of iterations: 30 ms over 10 iterations are shown as 3.
    state.counters["main_thread_ms"] = {milliseconds, benchmark::Counter::kAvgIterations};
    state.counters["main_thread_allocations"] = {static_cast<double>(allocations),
                                                 benchmark::Counter::kAvgIterations};
}
BENCHMARK(LargeAnswer)->UseRealTime()->Unit(benchmark::kMillisecond);

/// What it costs the main thread to hash and encode a request of so many full texts.
void Sending(benchmark::State& state) {
    TestWorld world;
    world.Server.Answer([](StandIn::Call&, const TextsRequest&, TextsResponse&) {});
    TestClient client(world);
    client.LogIn();

    for (auto _ : state) {
        const auto request = std::make_shared<TextsRequest>();
        // Building the texts stays outside the timed part. The range is 0 or 1, so the request has
        // no text or one.
        request->Data = Texts(state.range());
        const double before = ThreadMilliseconds();
        const auto answer = client->SendAsync(request);
        // Google Benchmark expects seconds, hence the division.
        state.SetIterationTime((ThreadMilliseconds() - before) / 1e3);
        // Waiting for the answer is not timed, and it keeps requests from overlapping.
        world.Ended(answer).Wait();
        // Keeps the journal from growing over the 500 iterations.
        world.Server.Journal.Clear();
    }
}
BENCHMARK(Sending)->Arg(0)->Arg(1)->UseManualTime()->Iterations(500)->Unit(benchmark::kMicrosecond);

/// A whole frame, with game server, chat and matchmaking connected and nothing to do.
void IdleFrame(benchmark::State& state) {
    TestWorld world;
    TestClient client(world);
    client.LogIn();
    world
        .Ended(WhenAll(
            {client.Get<ChatClient>()->ConnectAsync(), client.Get<OfflineMatchmaking>()->ConnectAsync()}))
        .Wait();
    // One more frame before counting begins, so that what connecting has left to do is less likely
    // to be counted.
    world.Frames.Step(0);

    const std::size_t allocated = AllocationCount();
    for (auto _ : state)
        world.Frames.Step(0);
    // The total of the run, not an average: one allocation per frame over 1000 frames shows as
    // 1000.
    state.counters["allocations"] = static_cast<double>(AllocationCount() - allocated);
}
BENCHMARK(IdleFrame);

}  // namespace
}  // namespace OvrinNet
