/*
 * Keeps one enemy's puppet in step with the battle: its ready-to-attack effects, the hitzone at
 * its feet, its drawing order, its timelines and whether it can be seen. Ready effects and
 * hitzones are borrowed from the scene's pools, and _scene remembers where to return them when the
 * enemy is destroyed. ComputeSortingOrder derives the order from the position and hands it to the
 * sprites, the hitzone and the registered lingering effects. Attack poses and other timelines go
 * through PlayTimeline, which first stops those that would clash.
 */
#include "game/features/battle-view/stage/EnemyInstance.h"

#include <cmath>
#include <utility>

#include "data/logging/HvLogger.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/ui/widgets/animation/SafeAnimator.h"

namespace Havrel {

namespace {

constexpr int SortingOrderOffsetX = 50;
constexpr int SortingOrderOffsetZ = 500;

// Halves go to the even neighbour in the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
int Rounded(float value) { return static_cast<int>(std::nearbyint(value)); }

}  // namespace

void EnemyInstance::OnCreated() {
    if (SpriteRenderers.empty())
        return HvLogger::LogWarning("WARNING! MISSING SPRITE RENDERER ON THIS ENEMY " + Name());
    // Materials keep the order of SpriteRenderers, and the timeline component gets them once the
    // list is full.
    for (const auto& sprite : SpriteRenderers)
        _materials.push_back(sprite->GetMaterial());
    if (TimelineComponent) TimelineComponent->SetTargetMaterials(_materials);
}

void EnemyInstance::OnDestroyed() {
    TryToPoolAttacksReady();
    if (_scene) _scene->HitzonePool.Pool(_hitzone);
}

void EnemyInstance::SetAttackState(AttackType type, BattleScene& scene) {
    if (type == AttackType::None) return TryToPoolAttacksReady();
    _scene = &scene;
    const bool isAbility = type == AttackType::Ability;
    Ref<ParticleSystem>& shown = isAbility ? _powerMoveReadyVfx : _readyToAttackVfx;
    // An effect that is already shown is kept, so setting the same state again takes no second one
    // from the pool.
    if (!shown)
        shown = scene.ReadyVfxPools.Get(
            *(isAbility ? scene.Objects.VfxPowerMoveReadyPrefab : scene.Objects.VfxAttackReadyPrefab),
            VfxTargetFloor.Get());
}

void EnemyInstance::TryToPoolAttacksReady() {
    // The fields are emptied as they are read, so a second call, such as the one from OnDestroyed,
    // returns nothing twice.
    for (const auto& vfx :
         {std::exchange(_readyToAttackVfx, nullptr), std::exchange(_powerMoveReadyVfx, nullptr)}) {
        if (!vfx || !_scene) continue;
        _scene->ReadyVfxPools.Pool(vfx);
        // Moves the effect from this enemy's floor node to the scene, as the enemy itself may be
        // going away.
        vfx->GetTransform()->SetParent(_scene->GetTransform(), false);
    }
}

void EnemyInstance::AddHitzoneToFeet(BattleScene& scene, ColorType color, Vector3 scale) {
    _scene = &scene;
    _hitzone = scene.HitzonePool.Get(*scene.Objects.HitzonePrefab, scene.Objects.HitzoneContainer.Get());
    // The hitzone lives in a container of its own rather than under the enemy, so its place is
    // copied here once. Its sorting order comes from ComputeSortingOrder.
    _hitzone->GetTransform()->SetPosition(VfxTargetFloor->Position());
    _hitzone->GetTransform()->SetLocalScale(scale);
    _hitzone->SetBaseColor(ColorSwatches::BattleScene::GetSceneHitzoneBaseColor(ToString(color)));
    _hitzone->SetHighlightColor(ColorSwatches::BattleScene::GetSceneHitzoneHighlightColor(ToString(color)));
    _hitzone->PlaySpawnAnimation();
}

void EnemyInstance::ComputeSortingOrder() {
    const Vector3 position = GetTransform()->Position();
    const int depth = Rounded(position.Z);
    const int offset = depth * SortingOrderOffsetZ + Rounded(position.X) * SortingOrderOffsetX;
    // Sprites keep the order they were made with, less the current offset; adding the difference
    // avoids storing each original. At Z 2 and X 1 the offset is 1050, so the first call adds
    // -1050. After a move to Z 1 the offset is 550 and the call adds 500, which leaves -550 in
    // all.
    const int delta = std::exchange(_spritesSortingOrderOffset, offset) - offset;
    for (const auto& sprite : SpriteRenderers)
        sprite->SortingOrder += delta;

    // Shrinks with distance: depth 1 gives 500, depth 2 gives 250 and depth 3 gives 166. Depth 0
    // is set apart because it can't be divided by.
    _groupSortingOrder = depth == 0 ? 0 : SortingOrderOffsetZ / depth;
    if (CharacterOrdering) CharacterOrdering->SetSortingOrder(_groupSortingOrder);
    if (_hitzone) _hitzone->Ordering->SetSortingOrder(_groupSortingOrder);
    for (const auto& lingering : _lingering) {
        if (lingering) lingering->SetSortingOrder(_groupSortingOrder);
    }
}

void EnemyInstance::RegisterLingeringVfx(LayerOrderingByZPositionComponent* ordering) {
    if (!ordering) return;
    _lingering.push_back(ordering);
    // Applied at once, or the effect would keep its own order until the next ComputeSortingOrder.
    ordering->SetSortingOrder(_groupSortingOrder);
}

void EnemyInstance::UnregisterLingeringVfx(LayerOrderingByZPositionComponent* ordering) {
    // The order is reset only if the effect was registered here; one registered twice is removed
    // in a single call.
    if (ordering && std::erase(_lingering, ordering) > 0) ordering->ResetDefaultSortingOrder();
}

void EnemyInstance::PlayPreAttack() {
    if (PreAttackTimeline) StartCoroutine(PlayTimeline(PreAttackTimeline, TimelineWrap::Hold));
}

void EnemyInstance::PlayPostAttack(Handler<> onEnded) {
    if (PostAttackTimeline)
        StartCoroutine(PlayTimeline(PostAttackTimeline, TimelineWrap::Stop, std::move(onEnded)));
}

Routine EnemyInstance::PlayTimeline(Timeline timeline, TimelineWrap wrap, Handler<> onEnded) {
    if (!TimelineComponent || !timeline) {
        HvLogger::LogWarning(TimelineComponent ? "Trying to play a null timeline"
                                               : "The timeline component isn't set");
        co_return;
    }
    // An attack's pose only takes the place of another: a part of a boss may be coming back meanwhile.
    const bool isPose = timeline == PreAttackTimeline || timeline == PostAttackTimeline;
    if (!isPose) TimelineComponent->StopAllTimelines();
    // Runs for poses too, so the held pre-attack pose ends when the post-attack one starts.
    for (const Timeline& pose : {PreAttackTimeline, PostAttackTimeline}) {
        if (pose) TimelineComponent->StopTimeline(*pose);
    }
    co_yield TimelineComponent->PlayTimeline(timeline, wrap, std::move(onEnded));
}

void EnemyInstance::Trigger(std::string_view trigger) const {
    if (!ModelAnimator) return HvLogger::LogWarning("No model animator linked on prefab " + Name());
    SafeAnimator(ModelAnimator).SetTrigger(trigger);
}

void EnemyInstance::HideCharacter() {
    // A second hide finds a scale of zero and must not save it over the real one, or ShowCharacter
    // would have nothing to bring back.
    if (GetTransform()->LocalScale() != Vector3{}) _initialScale = GetTransform()->LocalScale();
    GetTransform()->SetLocalScale({});
    TogglePuppetGlowVfx(false);
}

void EnemyInstance::ShowCharacter() {
    // A zero _initialScale means that nothing was hidden, and the current scale is left alone.
    if (_initialScale != Vector3{}) GetTransform()->SetLocalScale(std::exchange(_initialScale, {}));
    TogglePuppetGlowVfx(true);
}

void EnemyInstance::TogglePuppetGlowVfx(bool isOn) const {
    for (const auto& glow : VfxListToToggle)
        glow->SetActive(isOn);
}

void EnemyInstance::InitializeBattleItemTargetMarker(GameObject& marker) {
    _battleItemTargetMarker = &marker;
    marker.SetActive(false);
}

void EnemyInstance::ShowBattleItemTarget(bool isShown) const {
    if (_battleItemTargetMarker) _battleItemTargetMarker->SetActive(isShown);
}

}  // namespace Havrel
