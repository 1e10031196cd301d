/*
 * Times the steps from a scene to a picture: listing the triangles of a scene at rest, listing
 * them after one text has changed, filling the pixels from a finished list, and painting single
 * sprites from their recipes. The first three share the scene that BuildBattle sets up, and paint
 * it once before timing so that the work of the first frame doesn't count. Nothing here steps the
 * frame loop.
 */
#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include "engine/application/Screen.h"
#include "engine/art/PaintSprite.h"
#include "engine/drawing/FramePainter.h"
#include "engine/drawing/Rasterize.h"
#include "engine/graphics/Image.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/text/Label.h"
#include "engine/textures/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Ostrel {
namespace {

void AddSprite(std::string_view recipe, Vector3 position) {
    GameObject* const object = GameObject::Create("Sprite");
    object->GetTransform()->SetPosition(position);
    object->AddComponent<SpriteRenderer>()->SetSprite(PaintSprite(recipe));
}

// T has to be a component with a RectTransform, through which it's placed under its parent. The
// result has the type T, so that callers can go on to set a sprite or a text.
template <class T>
T& AddElement(Component& parent, Vector2 position, Vector2 size) {
    auto* const element = GameObject::CreateRect("Element", parent.GetTransform())->AddComponent<T>();
    element->GetRectTransform()->SetAnchoredPosition(position);
    element->GetRectTransform()->SetSizeDelta(size);
    return *element;
}

/// About what a battle shows, in a window of 540 by 960. Returns one of its labels.
Label& BuildBattle() {
    Screen::SetSize(540, 960);
    auto* const camera = GameObject::Create("Camera")->AddComponent<Camera>();
    camera->Lens.FieldOfView = 40;
    camera->GetTransform()->SetPosition({0, 0, -20});
    AddSprite("backdrop harbor horizon=0.7 units=12.4", {0, 0, 10});
    // The figures stand at x = -2.7, 0 and 2.7.
    for (int i = 0; i < 3; ++i)
        AddSprite(fmt::format("figure seed={} units=3.2", i), {2.7f * (i - 1), 1.2f, 2});
    const char* const colors[] = {"blue", "red", "green", "yellow", "purple"};
    // Seven columns and five rows. Gem 16 is in column 2, at x = 16 % 7 - 3 = -1, and in row 2, at
    // y = -0.5 - 2 = -2.5; its colour is (85 + 16) % 5 = 1, red. The division i / 7 has to stay
    // one of integers, or the rows would slope.
    for (int i = 0; i < 35; ++i)
        AddSprite(fmt::format("gem {}", colors[(i * i / 3 + i) % 5]), {i % 7 - 3.f, -0.5f - i / 7, 0});

    auto* const canvas = GameObject::CreateRect("Canvas")->AddComponent<Canvas>();
    Label* label = nullptr;
    for (int i = 0; i < 5; ++i) {
        // The cards are 104 apart and 96 wide, which leaves gaps of 8. Their centres run from -208
        // to 208, so the row is 512 wide and fits into the 540 of the screen.
        auto& card = AddElement<Image>(*canvas, {104.f * (i - 2), -405}, {96, 126});
        card.SetSprite(PaintSprite("panel fill=#3F4888,#252A58 border=#7F8AD6 radius=12 shadow=10"));
        card.SetType(ImageType::Sliced);
        AddElement<Image>(card, {0, 15}, {86, 86})
            .SetSprite(PaintSprite(fmt::format("portrait seed={} radius=10", i)));
        // Overwritten for each card, so the label of the last one is returned.
        label = &AddElement<Label>(card, {0, -44}, {86, 30});
        label->SetFontSize(18);
        label->SetText("<sprite=1><b>1,250");
    }
    return *label;
}

void ListTheTrianglesOfABattle(benchmark::State& state) {
    FrameLoop loop;
    BuildBattle();
    FramePainter painter;
    painter.Paint();
    for (auto _ : state)
        benchmark::DoNotOptimize(&painter.Paint());
}
BENCHMARK(ListTheTrianglesOfABattle)->Unit(benchmark::kMillisecond);

void DrawABattleWithoutAGraphicsCard(benchmark::State& state) {
    FrameLoop loop;
    BuildBattle();
    FramePainter painter;
    // A reference to what the painter returned, so the painter has to stay alive and mustn't paint
    // again while the list is in use. The loop draws this one list over and over.
    const DrawList& list = painter.Paint();
    Bitmap picture(540, 960);
    for (auto _ : state)
        Rasterize(list, picture);
}
BENCHMARK(DrawABattleWithoutAGraphicsCard)->Unit(benchmark::kMillisecond);

void ListTheTrianglesAfterALabelHasChanged(benchmark::State& state) {
    FrameLoop loop;
    Label& label = BuildBattle();
    FramePainter painter;
    painter.Paint();
    for (int count = 0; auto _ : state) {
        // The number grows with each iteration, so the text is never the one already shown and
        // each painting meets a real change.
        label.SetText(fmt::format("<sprite=1><b>{}", ++count));
        benchmark::DoNotOptimize(&painter.Paint());
    }
}
BENCHMARK(ListTheTrianglesAfterALabelHasChanged)->Unit(benchmark::kMillisecond);

void Paint(benchmark::State& state, const char* recipe) {
    // Goes on from the sprite to what its texture shows, so that the result is asked for and not
    // just the sprite.
    for (auto _ : state)
        benchmark::DoNotOptimize(PaintSprite(recipe)->GetTexture()->Shown().get());
}
// The second argument only names the case in the report, as in Paint/gem; the third is the recipe.
BENCHMARK_CAPTURE(Paint, gem, "gem red")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Paint, portrait, "portrait seed=a")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Paint, figure, "figure seed=a")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Paint, backdrop, "backdrop harbor")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Ostrel
