/*
 * Puts the battle stage together in code: camera, background, anchors, board, markers and the
 * prefabs kept as templates. The whole scene grows under a root that is switched off until the
 * end. Helpers hang their objects beneath a Prop and either fill fields of BattleScene::Parts or
 * return the component they have wired. The order matters: the templates' parent must exist before
 * the board is built, and the board's anchor before its arrows. Registering puppets and effects is
 * a separate call that doesn't touch the scene.
 */
#include "game/features/battle-view/looks/BattleLooks.h"

#include "core/life/Ref.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ControllerBuilder.h"
#include "engine/animation/Ease.h"
#include "engine/animation/ShortForms.h"
#include "engine/cameras/Camera.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/Shader.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/ui/SortingLayer.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/effects/BattleChargeTrail.h"
#include "game/features/battle-view/looks/BoardLooks.h"
#include "game/features/battle-view/looks/Effects.h"
#include "game/features/battle-view/looks/Puppets.h"
#include "game/features/battle-view/stage/BattleEnemyHitzone.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/features/battle-view/stage/BattleTargetComponent.h"
#include "game/features/battle-view/stage/StageSettings.h"
#include "game/features/battle-view/stage/WaveTransitionView.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/effects/SpriteRendererGrayscaleToggleComponent.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

namespace {

void BuildBackground(const Prop& root, BattleScene::Parts& parts) {
    // The background grows from its horizon.
    constexpr float Horizon = 7.8f;
    // The picture sits 7.8 below an offset that is itself raised by 7.8, so it stays centred on
    // the dolly while the offset's origin lies on the horizon. Scaling the offset to 1.2 keeps the
    // horizon in place and moves the picture's centre from 0 to 7.8 - 9.36 = -1.56.
    const Prop dolly = root.Child("Dolly", {0, 0, 30}).Sorted(SortingLayer::Background, 0);
    const Prop offset = dolly.Child("Offset", {0, Horizon});
    const Prop picture = offset.Picture("Background", {}, {}).At({0, -Horizon});
    parts.BackgroundDolly = dolly.Get<Transform>();
    parts.BgOffset = offset.Get<Transform>();
    parts.BackgroundSprite = picture.Get<SpriteRenderer>();
    parts.BackgroundSprite->Overrides.SetFloat(ShaderProperty::Horizon, 0.7f);
    parts.BackgroundLight = picture.Get<Animator>();
    // The flag starts as true, so the background begins lit. Clearing it blends to the tinted
    // state in 0.2 seconds, and setting it blends back.
    parts.BackgroundLight->SetController(ControllerBuilder()
                                             .Bool("Light", true)
                                             .State("Light")
                                             .State(ClipBuilder("Dark").Tint(Itself, {Color::Hex(0x50506A)}))
                                             .Go("Light", "Dark", {When::False("Light")}, 0.2f)
                                             .Go("Dark", "Light", {When::True("Light")}, 0.2f));
}

void BuildAnchors(const Prop& root, BattleScene::Parts& parts) {
    using Parts = BattleScene::Parts;
    // Pairs a field of Parts with the child whose transform fills it, so another anchor takes just
    // one more row in the table.
    struct Anchor {
        Ref<Transform> Parts::*Field;
        const char* Name;
        Vector3 Position;
    };
    // Positions are relative to the scene's root. The camera stands at z -20 and the background at
    // 30, so a larger z is farther away: the three rows lie at 1.9, 4.7 and 7.5, each 2.8 deeper
    // and 1 higher than the one before.
    constexpr Anchor anchors[] = {{&Parts::SpecialEffectAnchor, "Effects", {}},
                                  {&Parts::EnemyContainer, "Enemies", {}},
                                  {&Parts::BgAnchor, "Floor", {0, 0.5f}},
                                  {&Parts::BgMoodVfxTarget, "Mood", {0, 0, 25}},
                                  {&Parts::BossIntroCameraTarget, "Boss intro", {0, 2.3f, -7}},
                                  {&Parts::VfxSourceTop, "Top", {0, 10, 2}},
                                  {&Parts::VfxSourceBottom, "Bottom", {0, -6}},
                                  {&Parts::VfxSourceLeft, "Left", {-6, 2}},
                                  {&Parts::VfxSourceRight, "Right", {6, 2}},
                                  {&Parts::VfxSourceFront, "Front", {0, 0, -8}},
                                  {&Parts::VfxTargetFrontRow, "Front row", {0, 2.3f, 1.9f}},
                                  {&Parts::VfxTargetMiddleRow, "Middle row", {0, 3.3f, 4.7f}},
                                  {&Parts::VfxTargetBackRow, "Back row", {0, 4.3f, 7.5f}},
                                  {&Parts::VfxTargetAllRows, "All rows", {0, 3, 4}},
                                  {&Parts::VfxTargetGrid, "Board", {0, -2.5f}}};
    for (const Anchor& anchor : anchors)
        parts.*anchor.Field = root.Child(anchor.Name, anchor.Position).Get<Transform>();
    parts.BgAnchor->SetLocalEulerAngles({-20, 0, 0});
    // Needs the loop above to have filled EnemyContainer, since the hit zones hang beneath it.
    parts.HitzoneContainer = Prop(parts.EnemyContainer->GetGameObject()).Child("Hit zones").Get<Transform>();
    parts.ProjectileTargetHeights = {2.4f, 3.1f, 3.6f, 5.5f};
}

// Both pictures hang on an inner disc, and the clips scale that disc instead of the root. A scale
// set on the root therefore survives spawning and dying.
BattleEnemyHitzone* BuildHitzone(const Prop& root) {
    const Prop disc = root.Sorted(SortingLayer::Default, 0).Child("Disc");
    auto* const zone = root.Get<BattleEnemyHitzone>();
    zone->Base = disc.Picture("Base", "light glow", {1.5f, 1.5f}).Get<SpriteRenderer>();
    zone->Highlight =
        disc.Picture("Ring", "light ring", {1.15f, 1.15f}, Color::White(), 1).Get<SpriteRenderer>();
    zone->Ordering = root.Get<HitZoneLayerOrderingComponent>();
    zone->Animation = root.Get<ClipPlayer>();
    zone->Animation->Add(ClipBuilder("Spawn", 0.35f).Scale(disc, {0, 1}, {.Ease = Ease::OutBack}))
        .Add(ClipBuilder("Death", 0.35f).Scale(disc, {1, 0}));
    return zone;
}

BattleTargetComponent* BuildFocusMarker(const Prop& root) {
    const Prop sights = root.Sorted(SortingLayer::Ui, 5)
                            .Picture("Sights", "icon crosshairs color=#FFE066 border=#3A1200", {1.3f, 1.3f});
    auto* const toggle = sights.Get<SpriteRendererGrayscaleToggleComponent>();
    toggle->Renderer = sights.Get<SpriteRenderer>();
    auto* const marker = root.Hidden().Get<BattleTargetComponent>();
    marker->SpriteRenderers = {toggle};
    marker->Animation = root.Get<ClipPlayer>();
    // Both looks share one clip: the sights shrink from 2.5 times their size to 1 while they turn
    // through 90 degrees, and AnimEndAction is called afterwards.
    marker->NormalClip = marker->GrayscaleClip = ClipBuilder("Aim", 0.35f)
                                                     .Scale(sights, {2.5f, 1}, {.Ease = Ease::Out})
                                                     .Turn(sights, {90, 0})
                                                     .Then(&BattleTargetComponent::AnimEndAction);
    return marker;
}

void BuildArrows(const Prop& anchor, BattleScene::Parts& parts) {
    // This order has to stay between the table (1000) and the tiles (1010) of BoardLooks.cpp, so
    // that gems cover the arrows and the board doesn't.
    const Prop arrows = anchor.Child("Arrows").Sorted(SortingLayer::Characters, 1005);
    for (int column = 0; column < GridView::Columns; ++column) {
        // Subtracting 3 centres the columns: column 0 lies at x -3 and column 3 at 0, the same
        // shift the board gives its cells and tiles. Arrows are added from left to right, so an
        // index in GridArrows is a column.
        const Prop arrow =
            arrows.Picture("Arrow", "icon chevron-up", {0.55f, 0.5f}, Color::White().WithAlpha(0.15f))
                .At({static_cast<float>(column - 3), 0.3f});
        arrow.Get<Animator>()->SetController(
            Switch("Disable", ClipBuilder("Enable").Tint(Itself, {Theme::Accent})));
        parts.GridArrows.push_back(arrow.Get<Animator>());
    }
}

BattleChargeTrail* BuildChargeTrail(const Prop& root) {
    auto* const trail = root.Sorted(SortingLayer::Ui, 8).Get<BattleChargeTrail>();
    // The beam is 4 long along X; the quarter turn makes it point up, the way it flies.
    const Prop streak = root.Shine("beam", {4, 0.8f}, Color::White()).Turned({0, 0, 90});
    trail->TrailRenderer = streak.Get<SpriteRenderer>();
    trail->Animation = root.Get<ClipPlayer>();
    // OnTrailHit comes from the end of this clip, so the hit is reported just when the streak has
    // reached y 9.5. Changing the length also moves the hit.
    trail->Animation->Add(ClipBuilder("Fly", 0.35f)
                              .Position(streak, {{0, 1}, {0, 9.5f}}, {.Ease = Ease::In})
                              .Scale(streak, {0.4f, 1, 0.5f})
                              .Then(&BattleChargeTrail::OnTrailHit));
    return trail;
}

void SetMeasures(StageSettings& settings) {
    // The farther the row, the smaller and flatter its disc.
    settings.HitzoneScales.FirstRowScale = {2.2f, 0.6f, 1};
    settings.HitzoneScales.MiddleRowScale = {2.1f, 0.55f, 1};
    settings.HitzoneScales.BackRowScale = {1.9f, 0.5f, 1};
    settings.RowScalesMultiplier = {1, 0.97f, 0.94f};
    settings.BgRowScales = {1, 1.05f, 1.1f, 1.15f, 1.2f};
    settings.MaxParallax = 0.5f;
    settings.CameraMovementCurve = Gentle(0.5f);
    settings.CameraMovementTimeInSecond = 0.5f;
    settings.BossIntroIn = settings.BossIntroOut = {.Duration = 0.8f, .Interpolation = Gentle()};
    settings.BossIntroFocusPauseDuration = 1.6f;
    using enum PowerMovesBannerVfx::Entrance;
    // Gives each entry the same pair of entrances, the left one first.
    settings.PowerMovesBanners.fill({FromTheLeft, FromTheRight});
}

}  // namespace

BattleScene& CreateBattleScene() {
    // Hidden until the last step, so that nothing in the scene is active while parts are still
    // empty.
    const Prop root = Prop(GameObject::Create("BattleScene")).Hidden();
    // Hidden in its own right, so the templates stay out of sight when the root is switched on.
    const Prop templates = root.Child("Templates").Hidden();
    BattleScene& scene = *root.Get<BattleScene>();
    SetMeasures(scene.Settings);

    BattleScene::Parts& parts = scene.Objects;
    parts.SceneCamera = root.Child("Camera", {0, 0, -20}).Get<Camera>();
    parts.SceneCamera->Lens.FieldOfView = 40;
    parts.SceneCamera->Background = Theme::Ink;
    BuildBackground(root, parts);
    BuildAnchors(root, parts);
    const Prop board = root.Child("Grid anchor");
    parts.GridAnchor = board.Get<Transform>();
    parts.Grid = BuildBoard(board, templates);
    BuildArrows(board, parts);
    parts.FocusTarget = BuildFocusMarker(root.Child("Focus"));
    parts.WaveTransition = Instantiate(TemplateOf<WaveTransitionView>(), root.Get<Transform>());

    parts.HitzonePrefab = BuildHitzone(templates.Child("Hit zone"));
    parts.VfxAttackReadyPrefab =
        templates.Sparks("glow", Rising(Color::Hex(0xFF5A3C), 14, 0.55f), 1).Get<ParticleSystem>();
    parts.VfxPowerMoveReadyPrefab =
        templates.Sparks("spark", Rising(Theme::Accent, 20, 0.7f), 1).Get<ParticleSystem>();
    // This field holds the object itself and not one of its components, so the Prop is converted
    // instead of asked for a component.
    parts.BattleItemTargetMarker = static_cast<GameObject*>(
        templates
            .Picture("Item target", "icon target color=#FFE066 border=#3A1200", {1, 1}, Color::White(), 2)
            .Plays(Pulse(0.8f)));
    parts.ChargeTrailPrefab = BuildChargeTrail(templates.Child("Charge trail"));
    // Has to stay last, after the parts have been filled.
    scene.GetGameObject()->SetActive(true);
    return scene;
}

void RegisterBattleLooks() {
    RegisterPuppets();
    RegisterEffects();
}

}  // namespace Havrel
