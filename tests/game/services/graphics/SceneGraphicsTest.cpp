/*
 * Tests scene components one at a time: mesh batching, camera width, sorting order, the light pass
 * and material proxies. Each test builds its own small object tree and looks at the engine state
 * the component leaves behind. Where the work happens during a frame, the test steps the loop
 * before checking.
 */
#include <gmock/gmock.h>

#include "engine/application/Screen.h"
#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/pipeline/RenderPipeline.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Mesh.h"
#include "engine/rendering/MeshFilter.h"
#include "engine/rendering/MeshRenderer.h"
#include "engine/rendering/SortingGroup.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/services/graphics/passes/CustomLight2D.h"
#include "game/services/graphics/passes/RenderFeaturesContainer.h"
#include "game/services/graphics/scene/AdjustedCamera.h"
#include "game/services/graphics/scene/LayerOrderingByZPositionComponent.h"
#include "game/services/graphics/scene/StaticBatcher.h"
#include "game/services/graphics/shaders/MaterialProxy.h"
#include "tests/engine/kit/StepUntil.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

// Loop is declared first, so it already exists when Object is created.
struct SceneGraphics : testing::Test {
    static GameObject* ChildOf(GameObject* parent) {
        GameObject* const child = GameObject::Create("Child");
        child->GetTransform()->SetParent(parent->GetTransform());
        return child;
    }

    GameLoop Loop;
    GameObject* const Object = GameObject::Create("Object");
};

TEST_F(SceneGraphics, ABatcherMergesItsChildrenWhereTheyStand) {
    const MeshFilter* const filter = Object->AddComponent<MeshFilter>();
    Object->AddComponent<MeshRenderer>();
    for (const float x : {0.f, 10.f}) {
        GameObject* const child = ChildOf(Object);
        child->GetTransform()->SetLocalPosition({x, 0, 0});
        child->AddComponent<MeshFilter>()->SharedMesh = Mesh::Quad();
    }
    Object->AddComponent<StaticBatcher>()->UseColor = true;
    // The merge is complete once the children are gone, so the mesh is not read before that.
    StepUntil(Loop.Frames, [&] { return Object->GetTransform()->ChildCount() == 0; });

    const Mesh& merged = *filter->SharedMesh;
    // Two quads of 4 corners give 8 positions. Each quad has 6 indices, so index 6 opens the
    // second one and must be raised by the 4 corners before it.
    ASSERT_EQ(merged.Positions.size(), 8u);
    EXPECT_EQ(merged.Positions[4].X, merged.Positions[0].X + 10);
    EXPECT_EQ(merged.Triangles[6], merged.Triangles[0] + 4);
    // UseColor gives every corner a color, white here. Texture coordinates were not asked for and
    // stay out.
    EXPECT_EQ(merged.Colors, std::vector(8, Color::White()));
    EXPECT_TRUE(merged.Uv0.empty());
}

TEST_F(SceneGraphics, ACameraWidensForATallScreenOnlyOnce) {
    Screen::SetSize(1080, 2400);
    Camera* const camera = Object->AddComponent<Camera>();
    camera->Lens.FieldOfView = 40;
    Object->AddComponent<AdjustedCamera>();
    // Switching the object off and on gives the component a second chance to widen. From 40 to 50
    // is a factor of 1.25, and applying it twice would give 62.5.
    Object->SetActive(false);
    Object->SetActive(true);
    EXPECT_FLOAT_EQ(camera->Lens.FieldOfView, 50);
}

TEST_F(SceneGraphics, AnOrderIsShiftedFromWhatItWasAtFirst) {
    auto* const ordering = Object->AddComponent<HitZoneLayerOrderingComponent>();
    // There is no group to shift yet, and this call must do no harm.
    ordering->SetSortingOrder(3);
    SortingGroup* const group = Object->AddComponent<SortingGroup>();
    group->SortingOrder = 100;
    ordering->SetSortingOrder(7);
    ordering->SetSortingOrder(-5);
    // Shifts do not add up: 100 - 5 = 95, whereas piling them up would give 100 + 7 - 5 = 102.
    EXPECT_EQ(group->SortingOrder, 95);
}

TEST_F(SceneGraphics, LightsAreDrawnOnlyWhileOneIsOn) {
    Screen::SetSize(1081, 2343);
    const Camera& camera = *Object->AddComponent<Camera>();
    RenderPipeline pipeline;
    pipeline.Add(
        std::make_shared<Lighting2DRenderPassFeature>(Lighting2DSettings{.RenderTextureScale = 0.5f}));
    GameObject* const light = ChildOf(Object);
    light->AddComponent<SpriteRenderer>();
    light->AddComponent<CustomLight2D>();

    const auto lit = pipeline.Run(camera);
    ASSERT_EQ(lit.back().What, RenderCommand::Kind::Draw);
    // Half of 1081 by 2343 is 540.5 by 1171.5. Halves go to the even neighbour, hence 540 and
    // 1172.
    EXPECT_EQ(lit.back().Target->Descriptor(), (RenderTextureDescriptor{540, 1172}));
    light->SetActive(false);
    // With no light on, the pass still clears its target, so no earlier light remains in it.
    EXPECT_EQ(pipeline.Run(camera).back().What, RenderCommand::Kind::Clear);
}

TEST_F(SceneGraphics, AProxyLeavesASharedMaterialAsItFoundIt) {
    // With a copy of its own, the image shows the flash while the shared material stays at 0.
    // Without one, the value is written to the shared material and has to be taken back when the
    // owner goes.
    for (const bool instantiates : {true, false}) {
        const auto shared = std::make_shared<Material>();
        GameObject* const owner = GameObject::CreateRect("Owner");
        Image* const image = owner->AddComponent<Image>();
        image->SetMaterial(shared);
        owner->AddComponent<MaterialProxy>()->Instantiates = instantiates;
        auto* const property = ChildOf(owner)->AddComponent<MaterialPropertyProxy>();
        property->PropertyName = "_Flash";
        property->Value = true;
        Loop.Frames.Step(0);
        EXPECT_EQ(image->GetMaterial()->GetFloat("_Flash"), 1);
        EXPECT_EQ(shared->GetFloat("_Flash"), instantiates ? 0 : 1);

        Destroy(owner);
        // The check waits for a frame after Destroy, so the cleanup has had its turn. A step of 0
        // does this without moving time on.
        Loop.Frames.Step(0);
        EXPECT_EQ(shared->GetFloat("_Flash"), 0);
    }
}

}  // namespace
}  // namespace Havrel
