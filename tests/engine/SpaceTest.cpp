/*
 * Checks cameras, ray casts, camera blending and particles on small scenes whose results follow
 * from simple geometry or timing. The tests build their objects with Add and let time pass with
 * Wait, whose steps of a tenth of a second determine the expected heights and particle counts.
 * Components are changed directly between steps, and the next step picks the change up.
 */
#include <gmock/gmock.h>

#include "engine/cameras/CameraBrain.h"
#include "engine/loop/FrameLoop.h"
#include "engine/math/Plane.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Raycast.h"

namespace Ostrel {
namespace {

class Space : public testing::Test {
protected:
    template <class T>
    static T& Add(Vector3 position = {}, std::string name = "Thing") {
        GameObject* const object = GameObject::Create(std::move(name));
        object->GetTransform()->SetPosition(position);
        return *object->AddComponent<T>();
    }

    void Wait(int tenths) {
        for (int i = 0; i < tenths; ++i)
            Loop.Step(0.1);
    }

    FrameLoop Loop;
};

TEST_F(Space, ACameraFindsOnTheGroundWhatItShowsThere) {
    Camera& camera = Add<Camera>({3, 30, -30});
    camera.GetTransform()->SetEulerAngles({45, 0, 0});
    const Vector3 spot{8, 0, -4};
    for (const bool isOrthographic : {false, true}) {
        camera.Lens.IsOrthographic = isOrthographic;
        // The camera looks 45 degrees down from 30 above and 30 behind, so (3, 0, 0) is in the
        // middle, at a depth of 30 times the root of 2.
        EXPECT_LT(Distance(camera.WorldToViewportPoint({3, 0, 0}), {0.5f, 0.5f, 42.426f}), 0.01);

        const Vector3 seen = camera.WorldToScreenPoint(spot);
        // The spot lies to the right of the centre and nearer to the camera, so it appears right
        // of and below the middle of the screen.
        EXPECT_GT(seen.X, 540);
        EXPECT_LT(seen.Y, 960);
        // The depth in Z leads back to the point itself; the ray below has just X and Y and needs
        // the ground plane to find it.
        EXPECT_LT(Distance(camera.ScreenToWorldPoint(seen), spot), 0.01);
        const Ray ray = camera.ScreenPointToRay(seen.XY());
        EXPECT_LT(Distance(ray.PointAt(*Plane(Vector3::Up(), {}).Raycast(ray)), spot), 0.01);
    }
}

TEST_F(Space, ARayGivesTheNearestEnabledCollidersFirst) {
    Add<BoxCollider>({0, 0, 0}, "Ground").Size = {100, 0, 100};
    // Scaling by 4 turns the radius of 0.5 into 2, so the top is at 6. Beside keeps 0.5 and, at x
    // = 0.6, is missed by 0.1.
    Add<SphereCollider>({0, 4, 0}, "Node").GetTransform()->SetLocalScale({4, 4, 4});
    Add<SphereCollider>({0.6f, 7, 0}, "Beside");
    Add<BoxCollider>({0, 8, 0}, "Off").SetEnabled(false);
    // The ray starts inside this box, which is therefore not reported.
    Add<BoxCollider>({0, 10, 0}, "Around");
    Add<BoxCollider>({0, 1, 0}, "Sector");
    const auto cast = [](std::size_t room) {
        std::vector<RaycastHit> buffer(room);
        std::vector<std::pair<std::string, float>> hits;
        for (const RaycastHit& hit : Raycast({{0, 10, 0}, Vector3::Down()}, buffer))
            hits.emplace_back(hit.Body->Name(), hit.Point.Y);
        return hits;
    };
    using testing::Pair;
    EXPECT_THAT(cast(5), testing::ElementsAre(Pair("Node", 6), Pair("Sector", 1.5), Pair("Ground", 0)));
    // With room for two, the nearest two are kept, although Ground was added first.
    EXPECT_THAT(cast(2), testing::ElementsAre(Pair("Node", 6), Pair("Sector", 1.5)));
}

TEST_F(Space, TheBrainGlidesToTheCameraThatTakesTheLeadAndTurnsBackWithoutAJump) {
    VirtualCamera& map = Add<VirtualCamera>({0, 30, 0});
    VirtualCamera& sector = Add<VirtualCamera>({0, 10, 0});
    CameraBrain& brain = Add<CameraBrain>();
    brain.DefaultBlendTime = 1;
    float height = 0;
    brain.Updated += [&](CameraBrain& updated) { height = updated.GetTransform()->Position().Y; };
    Wait(1);
    EXPECT_EQ(height, 30);

    sector.Priority = 11;
    Wait(5);
    // Half of the one-second blend has passed, which is halfway between 30 and 10.
    EXPECT_NEAR(height, 20, 0.01);
    EXPECT_EQ(brain.ActiveBlend()->From, &map);
    map.Priority = 12;
    Wait(1);
    // The way back starts at the present height of 20 and takes a full second again. Eased, a
    // tenth of the time covers 0.028 of the remaining 10, hence 20.28.
    EXPECT_NEAR(height, 20.28, 0.01);
    Wait(9);
    EXPECT_FALSE(brain.IsBlending());
    EXPECT_EQ(height, 30);

    brain.DefaultBlendStyle = BlendStyle::Cut;
    sector.Priority = 13;
    Wait(1);
    EXPECT_EQ(height, 10);
}

TEST_F(Space, ParticlesLiveUntilTheLastOfThemBelowHasGone) {
    ParticleSystem& impact = Add<ParticleSystem>();
    impact.Settings = {.Duration = 0.15f, .Loops = false, .RateOverTime = 0, .Burst = 12, .Lifetime = 0.25f};
    auto& smoke = *GameObject::Create("Smoke", impact.GetTransform())->AddComponent<ParticleSystem>();
    smoke.Settings = {.Duration = 0.45f, .Loops = false, .RateOverTime = 15, .Lifetime = 0.95f};
    Wait(1);
    EXPECT_EQ(impact.ParticleCount(), 12);
    Wait(5);
    // At 15 a second, particles appear every 0.067 seconds; the sixth comes at 0.4, and a seventh
    // would come after the duration of 0.45.
    EXPECT_EQ(smoke.ParticleCount(), 6);
    EXPECT_FALSE(impact.IsAlive(false));
    // Without false, the systems below count too, and the smoke is still in the air.
    EXPECT_TRUE(impact.IsAlive());
    Wait(10);
    EXPECT_FALSE(impact.IsAlive());

    // Playing restarts the smoke as well: its first particle comes after 0.067 seconds, within the
    // one step that follows.
    impact.Play();
    Wait(1);
    EXPECT_EQ(smoke.ParticleCount(), 1);
    impact.Stop(true, ParticleStop::EmittingAndClear);
    EXPECT_FALSE(impact.IsAlive());
}

TEST_F(Space, SimulatedParticlesWaitToBePlayedOn) {
    ParticleSystem& aura = Add<ParticleSystem>();
    aura.Settings = {.RateOverTime = 10, .Lifetime = 9};
    aura.Simulate(2.05f);
    Wait(3);
    // 2.05 seconds at 10 a second give 20, and the system stays paused while the loop goes on.
    EXPECT_EQ(aura.ParticleCount(), 20);
    aura.Play();
    Wait(3);
    // Played on from 2.05, it reaches 2.35 and so 23; the lifetime of 9 lets none expire.
    EXPECT_EQ(aura.ParticleCount(), 23);
}

}  // namespace
}  // namespace Ostrel
