/*
 * Plays how characters fall and come back. The two Show overloads pick a path by the target's
 * runtime type: raid boss part, other enemy element (an enemy or its equipment), or hero. An enemy
 * loses its panel first and its stage element only after its effect, and Revive relies on that
 * order to recognise one that is still fading. Boss parts that cannot be defeated are merely
 * switched off, and their revival switches them on again.
 */
#include "data/RaidBossPartData.h"
#include "game/features/battle-view/feedback/FeedbackControllers.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/BattleModel.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"

namespace Havrel::FeedbackControllers {

namespace {

// In seconds. Gives the part time to become active on stage before its UI plays the revival.
constexpr float PartReviveDelay = 0.25f;

Routine DefeatHero(BattleScreen& screen, IBattleCharacterModel& hero, const DefeatCharacterAction& defeat) {
    // Made before the portrait check, so a hero without a portrait still gets the defeat effect.
    Routine effect = screen.Effects.PlayVfxAction(defeat.VfxPayload);
    auto* const portrait = dynamic_cast<PlayerCharacterUi*>(screen.View.GetCharacterUi(&hero));
    if (!portrait) return effect;

    PlayHudSound(Sound::AllyDefeated);
    portrait->SwapTo(PortraitState::Normal, true);
    portrait->SetBarTargetFilledPercentageForDefeat();
    // Only the icons of effects that the model no longer holds are removed. Those that outlast the
    // defeat stay on the portrait.
    portrait->StatusEffects().DestroyStatusEffectNotMatchingWith(hero.StatusEffectsModel().AllEffects());
    screen.Effects.StopAllLingeringEffectOnCharacter(&hero);
    portrait->ClearVfx();
    return Together({portrait->PlayDeath(), effect});
}

// Takes the action and callback by value, because this routine is still running after Show has
// returned and the caller's references may be gone.
Routine DestroyEnemy(BattleScreen& screen, IEnemyElementModel* element, DefeatCharacterAction defeat,
                     std::function<void()> soft) {
    EnemyTeamView& panels = screen.View.EnemyTeam();
    // Null for equipment, which takes the shorter path below: no focus change, and no panel of its
    // own to remove.
    const IEnemyModel* const enemy = element->AsEnemy();
    // A body that somebody leaves for another keeps its panel for the new one.
    const bool losesPanel = enemy && !defeat.IgnoreCount;
    if (enemy) {
        screen.UpdateTargetFocus();
        screen.Effects.StopAllLingeringEffectOnCharacter(enemy);
    }
    if (EnemyUi* const panel = panels.GetUiForModel(element)) {
        if (losesPanel) panel->SetBarTargetFilledPercentageForDefeat();
        if (enemy) {
            co_yield panel->RemoveAttackState();
        } else {
            // The panel belongs to the owner and stays. Only the equipment's bar is emptied and
            // its link removed.
            panel->ChangeResource(CharacterUi::UIStat::EquipmentHealth, 0);
            panels.UnlinkEquipementFromUI(*element);
        }
    }
    if (EnemyInstance* const instance = screen.Scene.GetEnemyInstance(element)) {
        instance->TryToPoolAttacksReady();
        instance->TogglePuppetGlowVfx(false);
        // Runs on its own, so the defeat neither waits for this animation nor is held up by it.
        if (instance->Hitzone()) RuntimeHook::StartCoroutine(instance->Hitzone()->PlayDeathAnimation());
    }
    if (losesPanel) panels.DestroyUI(*element);

    PlayHudSound(Sound::EnemyDefeated);
    // The callback goes to the effect, so playback can continue while the body is still on stage.
    // The element is destroyed only once the effect has ended.
    co_yield screen.Effects.PlayVfxAction(std::move(defeat.VfxPayload), soft);
    screen.Scene.DestroyEnemyElement(element);
}

// Holds the instance as a Ref because it may be gone after a wait. That is why it is tested again
// after the death animations.
Routine KillRaidBoss(BattleScreen& screen, RaidBossPartModel* part, Ref<AbstractRaidBossInstance> boss) {
    AbstractRaidBossInstance::Instances instances;
    // Gathers the boss instances still on stage, so that the death animation can involve the
    // others as well.
    for (const IEnemyElementModel* const element : screen.Scene.GetEnemyElementModels()) {
        if (auto* const instance = screen.Scene.GetRaidBossInstance(element))
            instances.emplace_back(instance);
    }
    if (Routine death = boss->PlayDeathAnimations(std::move(instances), &screen.Effects, {})) co_yield death;
    if (boss) boss->TryToPoolAttackReady();
    if (EnemyUi* const panel = screen.View.EnemyTeam().GetUiForModel(part))
        co_yield panel->RemoveAttackState();

    screen.UpdateTargetFocus();
    // Removes the panels of all the boss's parts, not just this one's.
    co_yield screen.View.EnemyTeam().DestroyAllRaidBossUis();
    // A persistent part stays visible until the next phase begins and is only marked for deletion
    // here.
    if (part->PartData().IsPersistentAtDeath) {
        screen.Scene.AddPersistentRaidBossPartToDeleteAtNextPhase(part);
    } else {
        screen.Scene.DestroyRaidBossElement(part);
    }
}

Routine DefeatRaidBossPart(BattleScreen& screen, RaidBossPartModel& part,
                           const DefeatCharacterAction& defeat) {
    AbstractRaidBossInstance* const boss = screen.Scene.GetRaidBossInstance(&part);
    if (!boss) return {};
    EnemyUi* const panel = screen.View.EnemyTeam().GetUiForModel(&part);
    const RaidBossPartData& data = part.PartData();
    // The instance stays on stage with this part switched off, ready for ReviveRaidBossPart. No
    // death effect is played.
    if (!data.CanBeDefeated) {
        if (panel) panel->SetActive(false);
        boss->SetPartActivationState(part.PartIndex(), false);
        screen.UpdateTargetFocus();
        return {};
    }

    if (data.IsPersistentAtDeath) {
        boss->SetToTransition();
    } else {
        boss->SetToDefeated();
        if (const EnemyInstance* const instance = screen.Scene.GetEnemyInstance(&part))
            instance->TogglePuppetGlowVfx(false);
    }
    // Skipping the death effects leaves out the emptying bar and the effect. KillRaidBoss still
    // runs and clears the panels.
    if (panel && !data.SkipDeathVfxs) panel->SetBarTargetFilledPercentageForDefeat();
    return Together({KillRaidBoss(screen, &part, boss),
                     data.SkipDeathVfxs ? Routine() : screen.Effects.PlayVfxAction(defeat.VfxPayload)});
}

// Empty without a UI, so it can be passed to Together or yielded as it is.
Routine PlayCharacterRevive(const BattleScreen& screen, const IBattleCharacterModel* character) {
    CharacterUi* const ui = screen.View.GetCharacterUi(character);
    return ui ? ui->PlayRevive() : Routine();
}

Routine ReviveRaidBossPart(BattleScreen& screen, RaidBossPartModel* part) {
    AbstractRaidBossInstance* const boss = screen.Scene.GetRaidBossInstance(part);
    if (!boss) co_return;
    boss->SetPartActivationState(part->PartIndex(), true);
    co_yield std::make_shared<WaitForSecondsEnumerator>(PartReviveDelay);
    co_yield PlayCharacterRevive(screen, part);
}

// Takes the action by value, as it is still needed after the waits. Heroes are not enemy elements,
// so both steps before the effect pass them by.
Routine Revive(BattleScreen& screen, ReviveCharacterAction revival) {
    auto* const element = dynamic_cast<IEnemyElementModel*>(revival.Target);
    // It may be revived while it is still fading.
    while (element && screen.Scene.GetEnemyView(element) && !screen.View.GetCharacterUi(element))
        co_yield NextFrame;
    // Builds the enemy again if its body is gone. This must be finished before the next step,
    // which looks up the new UI.
    if (element && !screen.Scene.GetEnemyView(element))
        co_yield screen.Scene.CreateEnemy(element, element->Position, screen.Services, false, false);
    co_yield Together({screen.Effects.PlayVfxAction(std::move(revival.VfxPayload)),
                       PlayCharacterRevive(screen, revival.Target)});
}

}  // namespace

Routine Show(BattleScreen& screen, const DefeatCharacterAction& defeat, Soft soft) {
    // Tested first because a part is an enemy element too and would otherwise be torn down like an
    // ordinary enemy.
    if (auto* const part = dynamic_cast<RaidBossPartModel*>(defeat.Target))
        return DefeatRaidBossPart(screen, *part, defeat);
    if (auto* const element = dynamic_cast<IEnemyElementModel*>(defeat.Target))
        return DestroyEnemy(screen, element, defeat, soft);
    return DefeatHero(screen, *defeat.Target, defeat);
}

Routine Show(BattleScreen& screen, const ReviveCharacterAction& revival, Soft) {
    // As with defeat, parts are sorted out first. Their instance is still on stage and only needs
    // switching on, not creating.
    if (auto* const part = dynamic_cast<RaidBossPartModel*>(revival.Target))
        return ReviveRaidBossPart(screen, part);
    return Revive(screen, revival);
}

}  // namespace Havrel::FeedbackControllers
