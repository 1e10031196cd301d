/*
 * Fits the stage to the window and runs its background, camera flights and shakes. A fit places
 * the board, measures the four corners of the enemy floor and sizes the background; enemy and hit
 * positions are then interpolated between those corners, so Initialize has to come before any of
 * them is asked for. OnUpdate fits again when the window changes, but holds off while a node is
 * listed as shaking or the camera is away at a boss. Phases choose and preload backgrounds, and
 * camera moves are shown by scaling and shifting the background.
 */
#include "game/features/battle-view/stage/BattleScene.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <utility>

#include "client-kit/assets/BundledReference.h"
#include "data/PhaseData.h"
#include "data/SpriteDataRef.h"
#include "data/constants/GameConstants.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/ShakeUtil.h"
#include "engine/application/Screen.h"
#include "engine/loop/Time.h"
#include "engine/math/Plane.h"
#include "engine/math/Ray.h"
#include "engine/math/Vector2.h"
#include "engine/rendering/MaterialProperties.h"
#include "engine/rendering/Shader.h"
#include "game/features/battle-view/board/GridInput.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/ui/widgets/layout/RatioUtil.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "runtime-kit/extensions/ListExtensions.h"

namespace Havrel {

namespace {

/// Across from the left, and from the front edge to the back.
Vector3 FloorPoint(const std::array<Vector3, 4>& corners, float across, float depth) {
    // Corners 0 and 2 are the front edge, 1 and 3 the back one. Depth isn't clamped, so a row
    // behind the last one or in front of the first still gets a place on the same floor.
    return LerpUnclamped(Lerp(corners[0], corners[2], across), Lerp(corners[1], corners[3], across), depth);
}

/// Of the columns that it covers on the board: design data can make it stick out on the right.
float MiddleOf(const EnemyPosition& position) {
    // With 4 columns, column 1 and span 2 give (1 + 3) / 2 = 2, while column 3 and span 2 are cut
    // to end at 4 and give 3.5.
    const int end = std::min(position.Column + position.Span, GameConstants::NumEnemyColumns);
    return static_cast<float>(position.Column + end) / 2;
}

}  // namespace

GridView& BattleScene::GetGridView() const { return *Objects.Grid; }

// The board's own place has to be saved before the first fit, which moves the anchor away from it.
// The focus marker gets its end handler here, so one set later wouldn't reach it.
void BattleScene::Initialize(std::shared_ptr<const Sprite> background, Ref<IBattleHud> hud) {
    _hud = std::move(hud);
    _gridPlace = Objects.GridAnchor->Position();
    FitToScreen();
    if (background) ShowBackground(std::move(background));
    Objects.FocusTarget->AnimEndAction = FocusAnimEnd;
}

void BattleScene::OnUpdate() {
    // What shakes returns to where it was, and all is measured from the camera's own place.
    if (_fittedTo == Vector2() || _fittedTo == Screen::Size() || !_shaking.empty() || _isCameraAway) return;
    // The old places must be taken before the fit replaces the corners. Enemies are then moved by
    // the difference rather than put on their new place, which keeps whatever offset they had from
    // it.
    std::vector<Vector3> former;
    for (const OnStage& entry : _enemyViews)
        former.push_back(GetPosition(entry.Position));
    FitToScreen();
    for (std::size_t i = 0; i < former.size(); ++i)
        Shift(_enemyViews[i], GetPosition(_enemyViews[i].Position) - former[i]);
    FittedToScreen();
}

void BattleScene::FitToScreen() {
    _fittedTo = Screen::Size();
    // Each fit starts from the saved place, so that its offset doesn't add to that of the fit
    // before.
    Objects.GridAnchor->SetPosition(_gridPlace);
    const Vector3 corner = GetGridView().TileOrigin->TransformPoint({-0.5f, 0.5f, 0});
    Objects.GridAnchor->SetPosition(_gridPlace + RatioUtil::GetRatioFitOffset(corner, SceneCamera()));
    GetGridView().SetCamera(&SceneCamera());
    // Reads the board's viewport extents, so the board needs its place and its camera first.
    ComputeCorners();
    FillViewWithBackground();
}

void BattleScene::InitializeZOffset(GridInput& input) const {
    // The depth in the camera's own space, not the straight distance, and positive whichever way
    // its Z axis counts.
    input.GridZOffset =
        std::abs(SceneCamera().GetTransform()->InverseTransformPoint(Objects.GridAnchor->Position()).Z);
}

void BattleScene::ComputeCorners() {
    const Transform& floor = *Objects.BgAnchor;
    const Vector3 front = floor.Position() + floor.Forward() * Settings.FirstRowOffset;
    const Plane ground(floor.Up(), front);
    // Edge 0 is the front of the first row, edge 1 lies all rows further back. The floor's middle
    // at that depth gives the height on screen, the board's extent gives the side, and the ray
    // through both is followed down to the ground. This way the enemy floor lines up with the
    // board on screen in spite of the perspective.
    for (int edge = 0; edge < 2; ++edge) {
        const Vector3 middle =
            front + floor.Forward() *
                        (static_cast<float>(edge * GameConstants::NumEnemyRows) * Settings.PerRowOffset);
        const Ray ray = SceneCamera().ViewportPointToRay(
            {GetGridView().ViewportExtents().X, SceneCamera().WorldToViewportPoint(middle).Y});
        // A ray that doesn't meet the ground yields its own starting point.
        _corners[edge] = ray.PointAt(ground.Raycast(ray).value_or(0));
        // The right side is the left one mirrored at world x = 0, which holds only while the stage
        // is centred there.
        _corners[edge + 2] = Scale(_corners[edge], {-1, 1, 1});
    }
}

Vector3 BattleScene::GetPosition(const EnemyPosition& position) const {
    // The corners are in world space, the result is local to the scene, as puppets take it for
    // their local position. With 3 rows, row 1 lies a third of the way to the back.
    return GetTransform()->InverseTransformPoint(
        FloorPoint(_corners, MiddleOf(position) / GameConstants::NumEnemyColumns,
                   static_cast<float>(position.Row) / GameConstants::NumEnemyRows));
}

Vector3 BattleScene::GetHitPosition(float columnOffset) const {
    // In world space, unlike GetPosition: on the front edge and one unit above the floor.
    return FloorPoint(_corners, columnOffset / GridView::Columns, 0) + Vector3::Up();
}

Vector3 BattleScene::GetHitPositionWithHeightOverriden(int column, const IEnemyElementModel* model,
                                                       bool isHoming) const {
    // A homing shot aims at the middle of the enemy where it is shown; any other keeps to the
    // middle of its own column, so column 2 gives 2.5.
    Vector3 hit = GetHitPosition(isHoming && model ? MiddleOf(ShownPosition(*model))
                                                   : static_cast<float>(column) + 0.5f);
    // Replaces the height from GetHitPosition. Without a model there is no row, which selects the
    // height for a miss.
    hit.Y = GetProjectileTargetHeight(model ? std::optional(ShownPosition(*model).Row) : std::nullopt);
    return hit;
}

float BattleScene::GetProjectileTargetHeight(std::optional<int> row) const {
    const auto& heights = Objects.ProjectileTargetHeights;
    return row && *row >= 0 && *row < GameConstants::NumEnemyRows ? heights[*row] : heights.back();
}

void BattleScene::SetupBackground(const BattleModel& model, int phaseIndex) {
    // If the sprite can't be loaded, the background shown so far stays.
    const auto show = [this](const SpriteBundledRef& background) {
        if (auto sprite = background.LoadSync()) SetBackgroundSprite(std::move(sprite));
    };
    // An index outside the phases gives a null reference, so the phases before the first and after
    // the last can be asked for without a check.
    const auto backgroundOf = [&phases = model.Data->PhasesData()](int index) {
        return index >= 0 && index < std::ssize(phases) ? SpriteBundledRef(phases[index]->Background)
                                                        : SpriteBundledRef();
    };
    // Until a background has been set, such a battle takes its general one and neither looks at
    // the phases nor preloads.
    if (!_isBackgroundSet && dynamic_cast<const GuildRaidBossDataWrapper*>(model.Data.get()))
        return show(model.Data->Background());

    // A phase without a background falls back to the general one, and one with the same background
    // as the phase before changes nothing. With A, A, B, phase 0 shows A, phase 1 only preloads B
    // and phase 2 shows B.
    const SpriteBundledRef current = backgroundOf(phaseIndex);
    if (phaseIndex <= 0 || current != backgroundOf(phaseIndex - 1))
        show(current.ReferenceIsNull() ? SpriteBundledRef(model.Data->Background()) : current);
    if (const auto next = backgroundOf(phaseIndex + 1); !next.ReferenceIsNull() && next != current)
        StartCoroutine(PreloadNextPhaseBackground(next));
}

// The reference is taken by value, as the coroutine goes on after SetupBackground has returned.
Routine BattleScene::PreloadNextPhaseBackground(SpriteBundledRef background) {
    const auto load = background.Load();
    co_yield load;
    // Keeps the sprite alive until the next preload replaces it; SetupBackground still loads by
    // reference.
    _nextBackground = load->Payload();
    if (!_nextBackground)
        HvLogger::LogError(fmt::format("Unable to load the background {} from {}", background.AssetName(),
                                       background.BundleName()));
}

void BattleScene::SetBackgroundSprite(std::shared_ptr<const Sprite> sprite) {
    ShowBackground(std::move(sprite));
    // Set here and not in ShowBackground, so the background given to Initialize doesn't count as
    // set.
    _isBackgroundSet = true;
}

void BattleScene::ShowBackground(std::shared_ptr<const Sprite> sprite) const {
    Objects.BackgroundSprite->SetSprite(std::move(sprite));
    FillViewWithBackground();
}

void BattleScene::FillViewWithBackground() const {
    constexpr float RoomToShake = 1.08f;
    SpriteRenderer& background = *Objects.BackgroundSprite;
    const auto& sprite = background.GetSprite();
    if (!sprite) return;
    // The visible area grows with distance, so it is measured at the depth of the background.
    const Vector2 view = SceneCamera().ViewSizeAt(
        Distance(Objects.BackgroundDolly->Position(), SceneCamera().GetTransform()->Position()));
    // The larger ratio wins, so that both sides are covered. A 10 by 5 sprite in a 12 by 4 view
    // has ratios 1.2 and 0.8, and becomes 12.96 by 6.48 with the room to shake.
    const Vector2 size =
        sprite->Size() * (RoomToShake * std::max(view.X / sprite->Size().X, view.Y / sprite->Size().Y));
    background.Size = size;
    // A wide window shows only a part of its height. The horizon stays where it is on a phone.
    const float horizon = background.Overrides.GetFloat(ShaderProperty::Horizon);
    // Brings the horizon to the parent's origin: at 0.6 of a height of 10 it lies 1 above the
    // middle, so the sprite goes down by 1.
    background.GetTransform()->SetLocalPosition({0, (0.5f - horizon) * size.Y});
}

Vector3 BattleScene::BackgroundScale() const {
    // The row index may run past the table; only the lookup is clamped.
    const auto& scales = Settings.BgRowScales;
    return Vector3::One() *
           (scales.empty() ? 1
                           : scales[std::clamp<std::ptrdiff_t>(_currentRowIndex, 0, std::ssize(scales) - 1)]);
}

void BattleScene::ResetCameraPosition(bool isInitialPhase, bool isStaticPhase) {
    _currentRowIndex = isInitialPhase && !isStaticPhase ? 0 : 1;
    Objects.BgOffset->SetLocalScale(BackgroundScale());
}

Routine BattleScene::MoveCamera(int moveCount, float movementCoefficient, bool isInitialPhase,
                                Handler<> softComplete) {
    using ShaderProperty::Parallax;
    MaterialProperties& look = Objects.BackgroundSprite->Overrides;
    const float oldParallax = look.GetFloat(Parallax);
    const float newParallax =
        oldParallax + static_cast<float>(moveCount) / (Settings.MaxParallax * GameConstants::NumEnemyColumns);
    const Vector3 oldScale = Objects.BgOffset->LocalScale();
    // Advanced before the loop, so that BackgroundScale already gives the scale at the end of the
    // move.
    _currentRowIndex += moveCount;
    const Vector3 newScale = BackgroundScale();

    // A coefficient below 1 plays just the first part of the curve, and the duration is worked out
    // from that shorter length.
    const float length = Settings.CurveLength() * movementCoefficient;
    const float seconds = Settings.MoveSeconds(length, moveCount, isInitialPhase);
    for (float elapsed = 0; elapsed < seconds; elapsed += Time::FrameTime()) {
        const float share = Settings.CameraMovementCurve.Evaluate(length * elapsed / seconds);
        look.SetFloat(Parallax, Lerp(oldParallax, newParallax, share));
        Objects.BgOffset->SetLocalScale(Lerp(oldScale, newScale, share));
        // Swapping in null makes sure that the handler runs at most once, in the first frame past
        // the half.
        if (elapsed >= seconds / 2) std::exchange(softComplete, nullptr)();
        co_yield NextFrame;
    }
    // The last frame of the loop falls short of the end, so the exact values are set here.
    look.SetFloat(Parallax, newParallax);
    Objects.BgOffset->SetLocalScale(newScale);
}

Routine BattleScene::FocusEnemyForBossIntro(const IEnemyModel* enemy) {
    // Saved before the boss is looked up, so the way back also works when there is none. The
    // camera counts as away until ReturnCameraFromBossIntro.
    _cameraStart = SceneCamera().GetTransform()->Position();
    _isCameraAway = true;
    const EnemyInstance* const boss = GetEnemyInstance(enemy);
    if (!boss) co_return;
    const Vector3 target =
        boss->BossIntroTarget ? boss->BossIntroTarget->Position() : boss->VfxTargetHead->Position();
    // The camera moves by the way from the marker to the boss: a marker at x = 1 and a boss at x =
    // 3 move it by 2.
    co_yield FlyCamera(_cameraStart + target - Objects.BossIntroCameraTarget->Position(),
                       &Settings.BossIntroIn);
}

Routine BattleScene::ReturnCameraFromBossIntro() {
    co_yield FlyCamera(_cameraStart, &Settings.BossIntroOut);
    _isCameraAway = false;
    FocusAnimEnd();
}

// The flight is read on every frame through the pointer, so it has to outlive the routine; both
// callers pass a member of Settings.
Routine BattleScene::FlyCamera(Vector3 to, const StageSettings::Flight* flight) {
    Transform& camera = *SceneCamera().GetTransform();
    const Vector3 from = camera.Position();
    for (float elapsed = 0; elapsed < flight->Duration; elapsed += Time::FrameTime()) {
        const float share = elapsed / flight->Duration;
        camera.SetPosition(Lerp(from, to, flight->Interpolation.Evaluate(share)) +
                           Vector3::Up() * flight->YOffset.Evaluate(share));
        co_yield NextFrame;
    }
    camera.SetPosition(to);
}

void BattleScene::Shake(const ShakeSettingsAsset& settings, BattleShakeable what, bool withBlocker) {
    ShakeUtil::Targets nodes;
    // Being put on the list claims the node for this shake, until release takes it off again.
    const auto add = [&](BattleShakeable part, Transform* node) {
        if (node && Includes(what, part) && AddExclusive(_shaking, Ref<Transform>(node)))
            nodes.push_back(node);
    };
    add(BattleShakeable::BackgroundDolly, Objects.BackgroundDolly.Get());
    add(BattleShakeable::GridAnchor, Objects.GridAnchor.Get());
    // All at once, so that the end of a shake doesn't undo an enemy's move.
    add(BattleShakeable::EnemyView, Objects.EnemyContainer.Get());
    if (_hud) {
        add(BattleShakeable::PortraitView, _hud->PlayerTeamNode());
        add(BattleShakeable::EnemyView, _hud->EnemyTeamNode());
        if (withBlocker) add(BattleShakeable::GridAnchor, _hud->BoardBlockerNode());
    }
    // OnUpdate doesn't fit the stage while a node is listed, so this has to run once the shake is
    // over.
    const auto release = [this](const ShakeUtil::Targets& shaken) {
        for (const auto& node : shaken)
            std::erase(_shaking, node);
    };
    StartCoroutine(settings.DoShake(release, true, std::move(nodes)));
}

}  // namespace Havrel
