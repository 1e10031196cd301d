/*
 * Collects the loads a battle needs before it is shown and stages a raid boss's arrival. The
 * preload methods gather routines in a list and step them side by side with Together.
 * PreloadRaidBoss comes first for a boss: it records the pointer that PlayPartSpawningEffect later
 * reads to find the spawning effect. AssignIdToRaidbossInstanceParts needs the parts' instances on
 * stage already, since it writes the ids and death payloads into them.
 */
#include "game/features/battle-view/feedback/BattleActionProvider.h"

#include <memory>
#include <vector>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "client-kit/assets/BundledReference.h"
#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "data/AbilityData.h"
#include "data/AbilityEffect.h"
#include "data/ConditionGroup.h"
#include "data/GameObjectDataRef.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/RaidBossPowerMove.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/database/DataExtensionMethods.h"
#include "game/features/battle-view/effects/SpecialEffectLayer.h"
#include "game/features/battle-view/feedback/BattleScreen.h"
#include "game/features/battle-view/stage/AbstractRaidBossInstance.h"
#include "game/features/battle-view/stage/MorvokhPhase3IntroEventReceiver.h"
#include "game/features/battle-view/stage/RaidBossInstances.h"
#include "game/features/battle-view/stage/RaidbossBehaviourData.h"
#include "models/battle/BattleModel.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel {

namespace {

using BossBehaviour = BundledReference<RaidbossBehaviourData>;

// Adds one routine for each effect under each trigger, so two triggers with one and three effects
// add four. A missing ability adds nothing, which lets callers pass optional abilities unchecked.
void AddPreloads(std::vector<Routine>& loads, SpecialEffectLayer& effects,
                 const std::shared_ptr<const AbilityData>& ability) {
    if (!ability) return;
    for (const auto& [trigger, group] : ability->Triggers) {
        for (const auto& effect : group->Effects)
            loads.push_back(effects.PreloadVfxAction(effect->VfxData));
    }
}

// Returns a copy, so the result stays valid after the behaviour reference is gone. Without a boss
// or behaviour data the effects are empty. Parts other than the main one share the clones' set.
RaidbossBehaviourData::PartEffects EffectsOf(const RaidBossModel* boss, const RaidBossPartModel& part) {
    const auto behaviour = boss ? BossBehaviour(boss->Data().RaidbossBehaviourData).LoadSync() : nullptr;
    if (!behaviour) return {};
    return part.IsMainPart() ? behaviour->OfMainPart : behaviour->OfClones;
}

// The part is both target and caster. Deaths are built with holds set, spawning without.
BattleVfxPayload OnPart(RaidbossBehaviourData::Effect effect, RaidBossPartModel* part, bool holds) {
    return {.Is = BattleVfxPayload::Kind::Enemy,
            .DataRef = std::move(effect),
            .CharacterTargets = {part},
            .CasterModel = part,
            .ShouldHold = holds,
            .IsVfxIntro = true};
}

}  // namespace

Routine BattleActionProvider::PreloadAbilityVfx(const std::shared_ptr<const AbilityData>& ability) {
    std::vector<Routine> loads;
    AddPreloads(loads, _screen.Effects, ability);
    return Together(std::move(loads));
}

Routine BattleActionProvider::PreloadEnemies(Characters enemies) {
    std::vector<Routine> loads;
    // Captures the local list by reference, so it must not be kept beyond this call.
    const auto add = [&](const IBattleCharacterModel& character) {
        AddPreloads(loads, _screen.Effects, character.PowermoveAbility());
        AddPreloads(loads, _screen.Effects, character.PassiveAbility());
    };
    for (IBattleCharacterModel* const enemy : enemies) {
        add(*enemy);
        if (const EnemyEquipmentModel* const equipment =
                enemy->AsEnemy() ? enemy->AsEnemy()->Equipment : nullptr) {
            // Equipment has abilities and a puppet of its own, so both are loaded along with its
            // bearer's abilities.
            add(*equipment);
            loads.push_back(GameObjectBundledRef(equipment->BattlePuppet()).Load());
        }
    }
    return Together(std::move(loads));
}

// The boss must stay alive as long as its parts may still spawn, because only the pointer is kept.
Routine BattleActionProvider::PreloadRaidBoss(RaidBossModel* boss) {
    _preloadedBoss = boss;
    // Waited for first, because EffectsOf below loads the same reference synchronously and would
    // otherwise have to fetch it there.
    co_yield BossBehaviour(boss->Data().RaidbossBehaviourData).Load();
    std::vector<Routine> loads;
    for (const RaidBossPartModel* const part : boss->Parts()) {
        AddPreloads(loads, _screen.Effects, part->BasicAttackAbility());
        AddPreloads(loads, _screen.Effects, part->PassiveAbility());
        // A power move is only a reference here. Its ability is looked up in the database, and one
        // that yields none adds nothing.
        for (const auto& move : part->PartData().PowerMoveAbilities)
            AddPreloads(loads, _screen.Effects,
                        GetData<AbilityData>(move->PowerMove, *_screen.Model().DatabaseService));
        const auto effects = EffectsOf(boss, *part);
        loads.push_back(_screen.Effects.PreloadVfxAction(effects.Spawning));
        for (const auto& death : effects.Death)
            loads.push_back(_screen.Effects.PreloadVfxAction(death));
    }
    co_yield Together(std::move(loads));
}

void BattleActionProvider::AssignIdToRaidbossInstanceParts(RaidBossModel& boss) {
    for (RaidBossPartModel* const part : boss.Parts()) {
        AbstractRaidBossInstance* const instance = _screen.Scene.GetRaidBossInstance(part);
        // Parts that are not on stage, or that have no puppet of their own, get neither id nor
        // payloads.
        if (!instance || !part->PartData().CreatePuppet) continue;
        instance->SetPartId(part->PartIndex());

        // Payloads are built for any part that gets an id, but only the two instance types tested
        // below take them.
        std::vector<BattleVfxPayload> deaths;
        for (const auto& death : EffectsOf(&boss, *part).Death)
            deaths.push_back(OnPart(death, part, true));
        // The real Morvokh fails this test and goes on to the next cast, so only his clones
        // receive payloads here.
        if (auto* const clone = dynamic_cast<MorvokhRaidBossInstance*>(instance);
            clone && !clone->IsRealMorvokh()) {
            clone->SetMorvokhCloneDeathAnimationPayloads(std::move(deaths));
        } else if (auto* const real = dynamic_cast<WyssandraEpicRaidBossInstance*>(instance)) {
            real->SetDeathAnimationPayloads(std::move(deaths));
        }
    }
}

Routine BattleActionProvider::WaitForIntroductionDone(RaidBossModel* boss) {
    const GameObject* const view = _screen.Scene.GetEnemyView(&boss->MainPart());
    // Each lookup passes null on, so a boss without this introduction ends the routine before its
    // first frame.
    const Ref<MorvokhPhase3IntroEventReceiver> intro =
        view ? view->GetComponentInChildren<MorvokhPhase3IntroEventReceiver>() : nullptr;
    const Ref<ClipPlayer> clip = intro ? intro->GetGameObject()->GetComponent<ClipPlayer>() : nullptr;
    // The clones come when the clip ends, even one that lacks its event.
    while (clip && clip->IsPlaying() && !intro->IsIntroductionDone())
        co_yield NextFrame;
}

// The health test ends the wait for a part that falls before it arrives, which would otherwise
// never finish.
Routine BattleActionProvider::PlayPartSpawningEffect(RaidBossPartModel* part, Callback softComplete) {
    // It may begin in the same moment as the part's coming on stage.
    while (!_screen.Scene.HasArrived(part) && !part->Health().IsEmpty())
        co_yield NextFrame;
    // Reads the recorded boss, not the model's current one, which may already be the successor
    // with other effects.
    const auto effect = EffectsOf(_preloadedBoss, *part).Spawning;
    co_yield _screen.Effects.PlayVfxAction(OnPart(effect, part, false),
                                           softComplete ? Handler<>(softComplete) : nullptr);
    // Comes after the effect has ended, not at its soft completion.
    ShowCharacter(*part);
}

}  // namespace Havrel
