/*
 * Declares the puppet that stands for an enemy on the stage, with the anchors and parts linked on
 * its prefab and the state that changes during battle. The scene passes itself to SetAttackState
 * and AddHitzoneToFeet, and the instance keeps it in order to return what it borrowed. Position,
 * visibility and timelines are changed by separate calls, so whoever moves the enemy must call
 * ComputeSortingOrder afterwards.
 */
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/ColorType.h"
#include "engine/animation/Animator.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"
#include "engine/objects/Transform.h"
#include "engine/objects/Wired.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/timelines/TimelineAsset.h"
#include "game/features/battle-view/stage/AttackType.h"
#include "game/features/battle-view/stage/BattleEnemyHitzone.h"
#include "game/services/graphics/scene/LayerOrderingByZPositionComponent.h"
#include "game/ui/widgets/animation/SimpleTimelineComponent.h"

namespace Havrel {

class BattleScene;

/// A character's puppet, or one part of a raid boss, as it stands on the stage.
class EnemyInstance final : public Component {
public:
    using Timeline = std::shared_ptr<const TimelineAsset>;

    Wired<Transform> VfxTargetHead;
    Wired<Transform> VfxTargetChest;
    Wired<Transform> VfxTargetFloor;
    Wired<Transform> VfxSourcePowerMove;
    // These may be none.
    Linked<Transform> BossIntroTarget;
    Linked<Transform> DialogueTargetOverride;
    // The focus marker is placed here, or on the instance's own transform if there is none.
    Linked<Transform> VfxTargetSelection;
    /// What the animation tracks of effects move.
    Wired<GameObject> Animated;
    Linked<Animator> ModelAnimator;
    Linked<SimpleTimelineComponent> TimelineComponent;
    // Gets the group order, while SpriteRenderers are shifted one by one by an offset of their
    // own.
    Linked<LayerOrderingByZPositionComponent> CharacterOrdering;
    std::vector<Linked<SpriteRenderer>> SpriteRenderers;
    // Switched off and on with HideCharacter and ShowCharacter.
    std::vector<Linked<GameObject>> VfxListToToggle;
    // Held on its last pose until another timeline is played through PlayTimeline.
    Timeline PreAttackTimeline;
    Timeline PostAttackTimeline;

    /// Its own, for effects to change.
    const std::vector<std::shared_ptr<Material>>& CharacterMaterials() const noexcept { return _materials; }
    /// None for equipment.
    BattleEnemyHitzone* Hitzone() const noexcept { return _hitzone.Get(); }

    // AttackType::None returns both ready effects to their pool; other types show the one that
    // fits.
    void SetAttackState(AttackType type, BattleScene& scene);
    void TryToPoolAttacksReady();
    void AddHitzoneToFeet(BattleScene& scene, ColorType color, Vector3 scale);
    void ComputeSortingOrder();
    void RegisterLingeringVfx(LayerOrderingByZPositionComponent* ordering);
    void UnregisterLingeringVfx(LayerOrderingByZPositionComponent* ordering);

    void PlayPreAttack();
    void PlayPostAttack(Handler<> onEnded = {});
    // Takes the timeline by value, since the routine goes on after the caller has returned.
    Routine PlayTimeline(Timeline timeline, TimelineWrap wrap, Handler<> onEnded = {});
    void PlayHitReact() { Trigger("toHit"); }
    void PlayDeath() { Trigger("toDeath"); }

    // Scales the puppet to nothing but keeps its object active, unlike FadeCharacter, which
    // deactivates it.
    void HideCharacter();
    void ShowCharacter();
    void TogglePuppetGlowVfx(bool isOn) const;
    void FadeCharacter() const { GetGameObject()->SetActive(false); }
    void UnfadeCharacter() const { GetGameObject()->SetActive(true); }

    void InitializeBattleItemTargetMarker(GameObject& marker);
    void ShowBattleItemTarget(bool isShown) const;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void Trigger(std::string_view trigger) const;

    // In the order of SpriteRenderers, filled by OnCreated.
    std::vector<std::shared_ptr<Material>> _materials;
    // Null is refused on registration, so an empty entry is one that has gone since, and is
    // skipped.
    std::vector<Ref<LayerOrderingByZPositionComponent>> _lingering;
    // Empty until SetAttackState or AddHitzoneToFeet has been given a scene.
    Ref<BattleScene> _scene;
    Ref<ParticleSystem> _readyToAttackVfx;
    Ref<ParticleSystem> _powerMoveReadyVfx;
    Ref<BattleEnemyHitzone> _hitzone;
    Ref<GameObject> _battleItemTargetMarker;
    // Zero while there is no hidden scale to restore.
    Vector3 _initialScale;
    // The offset now taken off the sprites' orders; the next ComputeSortingOrder needs it to undo
    // the old position.
    int _spritesSortingOrderOffset = 0;
    int _groupSortingOrder = 0;
};

}  // namespace Havrel
