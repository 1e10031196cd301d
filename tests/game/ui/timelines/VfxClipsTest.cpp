/*
 * Plays one clip at a time on a timeline and checks the objects it borrows from a pool, or the
 * material it changes. Play binds the values to the clip and starts the director, and Frames then
 * moves the time on in fixed steps. The tests look at the positions and scales of the borrowed
 * objects between an origin and a target, and at how many are still out of the pool afterwards.
 */
#include <gtest/gtest.h>
#include <memory>

#include "core/life/Ref.h"
#include "engine/loop/FrameLoop.h"
#include "engine/math/AnimationCurve.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineBindings.h"
#include "engine/timelines/TimelineDirector.h"
#include "game/ui/timelines/FlipVfxComponent.h"
#include "game/ui/timelines/MaterialClip.h"
#include "game/ui/timelines/VfxClips.h"
#include "game/ui/timelines/VfxTrack.h"
#include "game/ui/widgets/animation/TargetMaterials.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

namespace {

class EffectClips : public testing::Test {
protected:
    EffectClips() {
        Origin->SetPosition({0, 0, 0});
        // The target is 10 away from the origin, with whole numbers on both axes, which keeps the
        // expected positions simple.
        Target->SetPosition({6, 8, 0});
    }

    /// A clip of one second, and a second of nothing after it.
    template <class Clip>
    Clip& Add() {
        return Track->Add<Clip>(0, 1);
    }

    void Play(std::any values) {
        const auto timeline = std::make_shared<TimelineAsset>();
        timeline->Add(Track);
        timeline->Duration = 2;
        TimelineBindings bindings;
        // Only the first clip gets the values, so a test adds its clip before Play and adds just
        // one.
        bindings.Set(*Track->Clips.front(), std::move(values));
        Director->Play(timeline, bindings);
    }
    void Play() {
        Play(VfxBinding{
            .Pool = Pool, .Origin = Origin, .Target = Target, .TargetTransforms = {Origin, Target}});
    }

    std::size_t Borrowed() const { return Pool->Unpooled().size(); }
    // The index counts the objects that are borrowed at the moment, so it is valid only while the
    // clip still holds them.
    Transform& Vfx(std::size_t index = 0) const { return *Pool->Unpooled().at(index)->GetTransform(); }

    FrameLoop Frames;
    Transform* Origin = GameObject::Create("Origin")->GetTransform();
    Transform* Target = GameObject::Create("Target")->GetTransform();
    TimelineDirector* Director = GameObject::Create("Director")->AddComponent<TimelineDirector>();
    std::shared_ptr<VfxTrack> Track = std::make_shared<VfxTrack>(VfxTrack::Kind::Cast);
    std::shared_ptr<RetrievableGenericPool<Ref<GameObject>>> Pool =
        std::make_shared<RetrievableGenericPool<Ref<GameObject>>>(
            [] { return Ref(GameObject::Create("Vfx")); });
};

TEST_F(EffectClips, AProjectileFliesAndGoesBackAtTheEndOfItsClip) {
    Add<ProjectileTweenClip>();
    Play();
    Frames.Step(0.25);
    // A quarter of the one-second clip has passed, so the projectile has covered a quarter of the
    // way to (6, 8).
    EXPECT_NEAR(Distance(Vfx().Position(), {1.5f, 2, 0}), 0, 1e-3);
    for (int frame = 0; frame < 4; ++frame)
        Frames.Step(0.25);
    // After 1.25 seconds the clip is over but the timeline of 2 seconds still runs. The object has
    // thus gone back because of its clip and not because the play ended.
    EXPECT_TRUE(Director->IsPlaying());
    EXPECT_EQ(Borrowed(), 0u);
}

TEST_F(EffectClips, AStoppedPlayGivesEachObjectBackOnce) {
    Add<OverlayClip>();
    Play();
    Frames.Step(0.1);
    EXPECT_EQ(Vfx(1).Position(), Target->Position());
    Director->Stop();
    // Two objects were borrowed, so the pool must hand out exactly two. One given back twice would
    // make the number larger.
    EXPECT_EQ(Pool->Clear().size(), 2u);
}

TEST_F(EffectClips, ABeamFollowsItsTargetEvenOntoItsOrigin) {
    Add<BeamClip>().LockXAxis = true;
    Play();
    Frames.Step(0.1);
    // The point at this distance along the beam's own z axis lands on the target, which shows that
    // the beam is both turned and stretched towards it.
    EXPECT_NEAR(Distance(Vfx().TransformPoint({0, 0, BeamClip::StartSizeXMultiplier}), Target->Position()), 0,
                1e-3);
    // The target now lies on the origin, so the beam has no length and no direction. A point along
    // it must still collapse to zero instead of becoming an invalid number.
    Target->SetPosition({});
    Frames.Step(0.1);
    EXPECT_EQ(Vfx().TransformPoint({0, 0, 5}), Vector3{});
}

TEST_F(EffectClips, AFirearmMirrorsEachShotAndFlipsOnlyTheFirstOfThePair) {
    auto& firearm = Add<FirearmClip>();
    firearm.ShotCount = 2;
    firearm.XSpread = firearm.XFlip = 1;
    firearm.XMirror = true;
    Play();
    for (int frame = 0; frame < 5; ++frame)
        Frames.Step(0.1);
    // Two shots, each with a mirrored twin, make four objects.
    ASSERT_EQ(Borrowed(), 4u);
    // The target has X = 6. Mirrored shots lie equally far on both sides of it, so their X values
    // add up to 12 whatever the spread.
    EXPECT_NEAR(Vfx(0).Position().X + Vfx(1).Position().X, 12, 1e-3);
    EXPECT_EQ(Vfx(0).LocalScale().X, -1);
    EXPECT_EQ(Vfx(1).LocalScale().X, 1);
}

TEST_F(EffectClips, AMaterialKeepsTheLastFrameOfItsClip) {
    auto& clip = Add<MaterialClip>();
    clip.Main.Tint[3] = AnimationCurve({{0, 1}, {1, 0}});
    clip.Dissolve.IsEnabled = true;
    const auto material = std::make_shared<Material>();
    // The list starts with a null material, which the clip has to pass over to reach the real one.
    Play(TargetMaterials{nullptr, material});
    // Steps of 0.3 reach 0.9 and then 1.2, so no frame falls on the end of the clip at 1. The
    // alpha must still arrive at 0, the last value of the curve, and stay there after the timeline
    // is over.
    for (int frame = 0; frame < 8; ++frame)
        Frames.Step(0.3);
    EXPECT_EQ(material->MainColor(), Color::White().WithAlpha(0));
    EXPECT_TRUE(material->IsKeywordEnabled("_DISSOLVE"));
    EXPECT_FALSE(material->HasProperty("_SecondaryColor"));
}

}  // namespace

}  // namespace Havrel
