/*
 * Times an event with 200 handlers, and frames of the loop under two loads: 1,000 routines that
 * wait for the next frame again and again, and 10,000 actions that have already run.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Brannoc {
namespace {

struct Listener : Trackable {
    void Hear() { benchmark::DoNotOptimize(++Heard); }
    int Heard = 0;
};

void InvokeEventWith200Handlers(benchmark::State& state) {
    // Made at its full size, since the handlers keep the address of each listener and growth would
    // move them.
    std::vector<Listener> listeners(200);
    HookEvent<> event;
    for (Listener& listener : listeners)
        event += Bind<&Listener::Hear>(&listener);
    for (auto _ : state)
        event.Invoke();
}
BENCHMARK(InvokeEventWith200Handlers);

// It never ends, so all 1,000 are resumed in each measured frame.
Routine RunForever() {
    while (true)
        co_yield NextFrame;
}

void StepAFrameWith1000Routines(benchmark::State& state) {
    FrameLoop frames;
    RuntimeHook::Initialize();
    for (int i = 0; i < 1000; ++i)
        RuntimeHook::StartCoroutine(RunForever());
    for (auto _ : state)
        frames.Step(0.02);
}
BENCHMARK(StepAFrameWith1000Routines);

void StepAFrameLongAfter10000Actions(benchmark::State& state) {
    FrameLoop frames;
    RuntimeHook::Initialize();
    for (int i = 0; i < 10'000; ++i)
        RuntimeHook::ExecuteNextFrame([] {});
    // These frames run the actions before the clock starts. What is measured is the cost that they
    // leave behind.
    for (int i = 0; i < 3; ++i)
        frames.Step(0.02);
    for (auto _ : state)
        frames.Step(0.02);
}
BENCHMARK(StepAFrameLongAfter10000Actions);

}  // namespace
}  // namespace Brannoc
