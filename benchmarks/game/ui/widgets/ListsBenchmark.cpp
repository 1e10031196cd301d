/*
 * Times the update event for a list of 1,000 numbers that stands still, and counts its
 * allocations. The list makes its rows first, in a few whole frames. After that only the event is
 * invoked, so layout and the other work of a frame stay out of the time.
 */
#include <benchmark/benchmark.h>
#include <ranges>

#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/game/ui/widgets/kit/Stage.h"
#include "tests/kit/Allocations.h"

namespace Havrel {
namespace {

class NumberRow : public Component {
public:
    static void Build(Builder<NumberRow>& ui) { ui->Text = ui.AsRow().Height(100).Text(); }

    Wired<Label> Text;
};

class NumberList : public VirtualCanvasPanel<int, NumberRow> {
public:
    // A height of 1,000 holds ten rows of 100, so about 990 of the rows are out of view.
    static void Build(Builder<NumberList>& ui) { ui->Scroll = ui.Height(1000).ScrollList(); }

private:
    void InitializeEntry(const int& number, NumberRow& entry, int) override {
        entry.Text->SetText(std::to_string(number));
    }
};

/// What a list with 1,000 rows does in each frame in which nobody scrolls it.
void LookForRowsInView(benchmark::State& state) {
    Stage stage;
    auto& list = stage.Show<NumberList>();
    list.InitVirtualCanvas();
    list.SetEntriesFromDatas(std::views::iota(0, 1000));
    stage.Player.Step(3);
    const std::size_t before = AllocationCount();
    for ([[maybe_unused]] auto _ : state)
        RuntimeHook::OnUpdate.Invoke();
    // The total of all rounds. It stays 0 only if no round allocates.
    state.counters["allocations"] = static_cast<double>(AllocationCount() - before);
}
BENCHMARK(LookForRowsInView)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Havrel
