#include <benchmark/benchmark.h>

#include "runtime-kit/hook/HookEvent.h"

namespace Brannoc {
namespace {

struct Listener : Trackable {
    void Hear() { benchmark::DoNotOptimize(++Heard); }
    int Heard = 0;
};

void InvokeEventWith200Handlers(benchmark::State& state) {
    std::vector<Listener> listeners(200);
    HookEvent<> event;
    for (Listener& listener : listeners)
        event += Bind<&Listener::Hear>(&listener);
    for (auto _ : state)
        event.Invoke();
}
BENCHMARK(InvokeEventWith200Handlers);

}  // namespace
}  // namespace Brannoc
