/*
 * Declares the base of the raid bosses on the stage, through which BattleScene reaches the
 * instances of single parts and sets off the boss's animations by animator triggers. The scene
 * finds it on the puppet that it has created, may set it to idle, injects services when it has
 * them and then calls Init. Later it asks GetPart for the instance that belongs to a part's model.
 */
#pragma once

#include <string_view>
#include <vector>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Event.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"
#include "game/features/battle-view/stage/EnemyInstance.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class SpecialEffectLayer;

/// A raid boss on the stage: ties the instances of its parts together and drives its animator.
class AbstractRaidBossInstance : public Component, public IInjectableComponent {
public:
    using Instances = std::vector<Ref<AbstractRaidBossInstance>>;

    Linked<Animator> BossAnimator;
    std::vector<Linked<EnemyInstance>> PartInstances;

    /// The part that it stands for.
    int PartId() const noexcept { return _partId; }
    void SetPartId(int partId);
    Event<AbstractRaidBossInstance&> PartIdSet;

    // Empty by default, so a boss without needs can leave it as it is. The scene injects before
    // Init, and not at all when it was given no services.
    void Inject(IServiceProvider&) override {}
    // The scene waits for the returned routine as the boss's entrance, and goes on at once if it
    // is empty.
    virtual Routine Init();
    virtual Routine PlayIntroAnimations(Handler<> postTimelineAction);
    virtual Routine PlayDeathAnimations(Instances parts, Ref<SpecialEffectLayer> layer,
                                        Handler<> postTimelineAction);
    // Models that share one puppet are told apart here by their part index. The scene takes null
    // as having no instance.
    virtual EnemyInstance* GetPart(int partIndex) const;
    virtual void SetAnimatorTrigger(std::string_view trigger, const RaidBossPartModel* part = nullptr);
    virtual void SetPartActivationState(int partIndex, bool activated, Handler<> onAnimationEnded = {}) = 0;
    void DeactivateAllParts(bool activated);

    void SetToIdle() { SetAnimatorTrigger("toIdle"); }
    void SetToDefeated(float animatorSpeed = 1);
    void SetToStunStart() { SetAnimatorTrigger("toStunStart"); }
    void SetToStunEnd() { SetAnimatorTrigger("toStunEnd"); }
    /// A boss without such a state is shown stunned.
    void SetToTransition(float animatorSpeed = 1);
    void TryToPoolAttackReady() const;

protected:
    Routine HideCharacterBeforeIntro();
    /// Whether that is a change.
    bool StoreActivationState(int partIndex, bool activated);

private:
    std::vector<bool> _partActivationState;
    int _partId = 0;
};

}  // namespace Havrel
