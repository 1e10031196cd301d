/*
 * Times a frame of a timeline that plays a firearm clip and a material clip at once, and counts
 * what such frames allocate. The shots come from a pool, whose count of objects in use is read
 * twice: before the measured frames, to show how many shots are out, and after the director stops,
 * to show how many did not come back.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"
#include "game/ui/timelines/MaterialClip.h"
#include "game/ui/timelines/VfxClips.h"
#include "game/ui/timelines/VfxTrack.h"
#include "game/ui/widgets/animation/TargetMaterials.h"
#include "support/pools/RetrievableGenericPool.h"
#include "tests/kit/Allocations.h"

namespace Havrel {
namespace {

/// Twenty shots in flight, and a material that fades.
void FrameOfFirearmAndMaterialClips(benchmark::State& state) {
    // In seconds, and longer than a run can last: at 0.01 a frame, the clips end after 100 million
    // frames.
    constexpr double Long = 1e6;
    FrameLoop frames;
    const auto pool = std::make_shared<RetrievableGenericPool<Ref<GameObject>>>(
        [] { return Ref(GameObject::Create("Shot")); });
    Transform* const origin = GameObject::Create("Origin")->GetTransform();
    Transform* const target = GameObject::Create("Target")->GetTransform();
    // The way from the origin is 10 long, as 6 * 6 + 8 * 8 = 100.
    target->SetPosition({6, 8, 0});

    const auto track = std::make_shared<VfxTrack>(VfxTrack::Kind::Cast);
    auto& firearm = track->Add<FirearmClip>(0, Long);
    firearm.ShotCount = 20;
    // A shot takes as long as the clip, so none lands and leaves the pool's count while frames are
    // measured.
    firearm.TweenTime = Long;
    auto& material = track->Add<MaterialClip>(0, Long);
    material.Main.Tint[3] = AnimationCurve({{0, 1}, {1, 0}});
    const auto timeline = std::make_shared<TimelineAsset>();
    timeline->Add(track);
    TimelineBindings bindings;
    bindings.Set(firearm, VfxBinding{.Pool = pool, .Origin = origin, .Target = target});
    bindings.Set(material, TargetMaterials{std::make_shared<Material>()});

    auto* const director = GameObject::Create("Director")->AddComponent<TimelineDirector>();
    director->Play(timeline, bindings);
    // 40 frames, two for each shot, so that the launches are over before the count of allocations
    // begins.
    for (int frame = 0; frame < 2 * firearm.ShotCount; ++frame)
        frames.Step(0.01);
    state.counters["shots"] = static_cast<double>(pool->Unpooled().size());

    const std::size_t before = AllocationCount();
    for (auto _ : state)
        frames.Step(0.01);
    // Taken before the director stops, so that what stopping allocates isn't put down to the
    // frames.
    const std::size_t allocations = AllocationCount() - before;
    director->Stop();
    state.counters["allocations"] = static_cast<double>(allocations);
    state.counters["not given back"] = static_cast<double>(pool->Unpooled().size());
}
BENCHMARK(FrameOfFirearmAndMaterialClips);

}  // namespace
}  // namespace Havrel
