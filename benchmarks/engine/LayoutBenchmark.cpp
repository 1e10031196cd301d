/*
 * Times a frame of a large screen of nested layouts, once with nothing changed and once with a
 * single label changed. Both take a first step before the loop, so that the initial layout isn't
 * counted. The screen at rest also reports its allocations, which tell whether an idle frame does
 * needless work.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LinearLayout.h"
#include "tests/kit/Allocations.h"

namespace Ostrel {

namespace {

/// A column of 400 rows with four labels each: 2,000 elements. Returns the last label.
Label& BuildScreen() {
    GameObject* const screen = GameObject::CreateRect("Screen");
    screen->AddComponent<Canvas>();
    screen->AddComponent<LinearLayout>();
    Label* label = nullptr;
    for (int i = 0; i < 400; ++i) {
        GameObject* const row = GameObject::CreateRect("Row", screen->GetTransform());
        // A row's own layout sits inside that of the screen, so a label that changes may concern
        // both levels.
        row->AddComponent<LinearLayout>()->SetDirection(Axis::Horizontal);
        for (int j = 0; j < 4; ++j) {
            label = GameObject::CreateRect("Text", row->GetTransform())->AddComponent<Label>();
            label->SetText("Some words");
        }
    }
    return *label;
}

void FrameOfAScreenAtRest(benchmark::State& state) {
    FrameLoop loop;
    BuildScreen();
    loop.Step(0.01);
    std::size_t allocations = 0;
    for (auto _ : state) {
        // Read right before and after the step, so that allocations of the benchmark itself stay
        // out.
        const std::size_t before = AllocationCount();
        loop.Step(0.01);
        allocations += AllocationCount() - before;
    }
    // A total over all iterations, not an average: two allocations a frame show as 2000 after 1000
    // frames.
    state.counters["allocations"] = static_cast<double>(allocations);
}
BENCHMARK(FrameOfAScreenAtRest);

void FrameWithOneChangedLabel(benchmark::State& state) {
    FrameLoop loop;
    Label& label = BuildScreen();
    loop.Step(0.01);
    for (int count = 0; auto _ : state) {
        // Runs from 1 to 999 and then to 0, so the text stays within three digits and differs from
        // the one before.
        label.SetText(std::to_string(++count % 1000));
        loop.Step(0.01);
    }
}
BENCHMARK(FrameWithOneChangedLabel);

}  // namespace

}  // namespace Ostrel
