/*
 * Times the client as a whole, once while the map is dragged and once at rest. Both benchmarks
 * prepare a player who has won the missions before a given one, then paint the list of triangles
 * in each frame. The first reports the time per frame, and the second also fills the pixels and
 * reports what share of the picture had to be drawn again.
 */
#include <benchmark/benchmark.h>

#include "engine/application/Screen.h"
#include "engine/bundles/Asset.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/AssetRecipe.h"
#include "engine/drawing/Changes.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/FramePainter.h"
#include "engine/drawing/Rasterize.h"
#include "engine/loop/Time.h"
#include "engine/objects/FindObjects.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "models/campaign/LivingWorldMapAsset.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PreparedRoster.h"
#include "tests/engine/kit/Driver.h"

namespace Havrel {
namespace {

constexpr int Sectors = 12;

/// The first location, with more and more copies of its last island.
void LengthenMap() {
    // The maker of the usual map is captured before the new one takes its name. Looked up later,
    // inside the function, it would be the new one calling itself.
    AssetCatalog::AddKind("Map", [make = AssetCatalog::FindKind("Map")](const AssetRecipe& recipe) -> Asset {
        const auto map = std::make_shared<LivingWorldMapAsset>();
        const auto usual = make(recipe).As<LivingWorldMapAsset>();
        map->CameraStartPosition = usual->CameraStartPosition;
        map->Sectors = usual->Sectors;
        // Needs at least one sector to copy.
        while (map->Sectors.size() < Sectors) {
            LivingWorldMapSectorData next = map->Sectors.back();
            // The copies zigzag away from the start: after a sector at X = 3, Z = 10 come -3, 26.5
            // and 3, 43.
            next.Position = {-next.Position.X, 0, next.Position.Z + 16.5f};
            map->Sectors.push_back(next);
        }
        return map;
    });
}

/// A frame of the whole client while a finger drags the map to and fro, with the list of triangles to draw.
void DragOverTwelveSectors(benchmark::State& state) {
    constexpr int FramesPerDrag = 30;
    PreparedRoster game;
    game.Prepare({}, 5, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-foundry-2"); });
    // Has to come before the map is opened, as that is when the new maker is to be used.
    LengthenMap();
    OpenMap(game);

    FramePainter painter;
    // Owner of the handler below, which refers to the painter. It's declared after the painter and
    // so is destroyed before it.
    struct Drawing : Trackable {
    } drawing;
    RuntimeHook::OnLateUpdate += {&drawing, [&] { benchmark::DoNotOptimize(&painter.Paint()); }};
    std::int64_t frames = 0;
    for (int drag = 0; auto _ : state) {
        // 14 drags one way, then 14 back: drags 0 to 13 go onward and 14 to 27 return. The 56
        // iterations make two full rounds.
        const bool isOnward = drag++ / 14 % 2 == 0;
        const std::int64_t before = Time::FrameCount();
        // The finger moves between y = 750 and y = 250, so either way it stays on the same stretch
        // of the screen.
        game.Play().DragFrom({270, isOnward ? 750.f : 250.f}, {0, isOnward ? -500.f : 500.f},
                             FramesPerDrag * Driver::FrameSeconds);
        // Counted by the clock of the game, as a drag needn't take exactly the frames asked for.
        frames += Time::FrameCount() - before;
    }
    // A rate turned upside down is time per frame: 1680 frames in 16.8 seconds give 0.01.
    state.counters["frame"] = benchmark::Counter(static_cast<double>(frames),
                                                 benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(DragOverTwelveSectors)->Iterations(56);

/// A frame that nobody touches, in the town or on the map, drawn without a graphics card.
void RestWithoutACard(benchmark::State& state) {
    PreparedRoster game;
    game.Prepare({}, 5, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-foundry-2"); });
    if (state.range(0) != 0) OpenMap(game);
    Screen::SetSize(540, 960);
    // Lets what moves after opening come to rest before frames are measured.
    game.Play().Wait(10);

    FramePainter painter;
    Changes changes;
    Bitmap picture(1, 1);
    std::int64_t changed = 0;
    for (auto _ : state) {
        game.Play().Step();
        const DrawList& list = painter.Paint();
        // Has to come before Rasterize, which is given the changes found here, and before their
        // runs are added up.
        changes.Find(list, Changes::Care::Rough);
        Rasterize(list, changes, picture);
        for (int row = 0; row < list.Height(); ++row) {
            for (const Changes::Run& run : changes.RunsAt(row))
                changed += run.End - run.Begin;
        }
    }
    // The counter is a share of the picture, averaged over the frames. Of 540 by 960 = 518,400
    // pixels, 51,840 changed in each frame give 0.1.
    const auto whole = static_cast<double>(picture.Width()) * picture.Height();
    state.counters["drawn"] =
        benchmark::Counter(static_cast<double>(changed) / whole, benchmark::Counter::kAvgIterations);
}
BENCHMARK(RestWithoutACard)->ArgName("map")->Arg(0)->Arg(1)->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Havrel
