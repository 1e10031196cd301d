/*
 * Times one await from start to finish: Follow is called on a task whose source gets its result
 * only afterwards.
 */
#include <benchmark/benchmark.h>

#include "core/tasks/Task.h"

namespace Ovrin {
namespace {

Task<> Follow(Task<> task) { co_await task; }

void AwaitRunningTask(benchmark::State& state) {
    for (auto _ : state) {
        const TaskCompletionSource<> source;
        const Task<> waiting = Follow(source.Task());
        source.SetResult();
        benchmark::DoNotOptimize(waiting.IsCompleted());
    }
}
BENCHMARK(AwaitRunningTask);

}  // namespace
}  // namespace Ovrin
