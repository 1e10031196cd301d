/*
 * Times a step of the frame loop under different loads: routines that go on in each frame,
 * routines that only wait, and components with and without an update. The scene is built before
 * the loop, so only the steps count.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {
namespace {

class Idle : public Component {};
class Busy : public Component {
    // Keeps the compiler from dropping a count that nobody reads.
    void OnUpdate() override { benchmark::DoNotOptimize(++_frames); }
    int _frames = 0;
};

Routine RunForever() {
    while (true)
        co_yield NextFrame;
}

void FrameWithRunningRoutines(benchmark::State& state) {
    FrameLoop loop;
    auto* const host = GameObject::Create("host")->AddComponent<Idle>();
    for (int i = 0; i < state.range(0); ++i)
        host->StartCoroutine(RunForever());
    for (auto _ : state)
        loop.Step(1.0 / 60);
}
// The run without routines shows the cost of the bare loop, to subtract from the other.
BENCHMARK(FrameWithRunningRoutines)->Arg(0)->Arg(1000);

void FrameWithWaitingRoutines(benchmark::State& state) {
    FrameLoop loop;
    auto* const host = GameObject::Create("host")->AddComponent<Idle>();
    // At 60 steps a second, 1e9 seconds take 60 billion steps, so no routine wakes while timing.
    // The lambda is gone after this statement while its routine lives on, so it mustn't capture
    // anything.
    for (int i = 0; i < 1000; ++i)
        host->StartCoroutine([]() -> Routine { co_yield WaitForSeconds(1e9f); }());
    for (auto _ : state)
        loop.Step(1.0 / 60);
}
BENCHMARK(FrameWithWaitingRoutines);

template <class T>
void FrameWithComponents(benchmark::State& state) {
    FrameLoop loop;
    for (int i = 0; i < 1000; ++i)
        GameObject::Create("object")->AddComponent<T>();
    for (auto _ : state)
        loop.Step(1.0 / 60);
}
BENCHMARK(FrameWithComponents<Idle>);
// Set against Idle, this shows what 1000 calls of OnUpdate cost.
BENCHMARK(FrameWithComponents<Busy>);

}  // namespace
}  // namespace Ostrel
