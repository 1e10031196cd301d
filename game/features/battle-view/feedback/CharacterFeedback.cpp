/*
 * Turns changes of health, armour, charge, status effects and turn countdowns into movements of
 * portraits and enemy panels. Each overload finds the target's UI by its model and leaves the
 * visual part out where there is none. Charge goes through ShowCharge, both for a plain update and
 * after a status effect, because a stun or lockdown also decides whether an enemy looks ready.
 * ShowWhetherReady does the same for the look of a hero's portrait.
 */
#include "data/RaidBossPartData.h"
#include "data/SpriteDataRef.h"
#include "data/StatusEffectsInfo.h"
#include "data/StealthEffect.h"
#include "data/TauntEffect.h"
#include "data/constants/AbilityTags.h"
#include "game/features/battle-view/feedback/FeedbackControllers.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/BattleModel.h"
#include "models/battle/abilities/StatusEffectLooks.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel::FeedbackControllers {

namespace {

using enum CharacterUi::UIStat;

// Null both for a missing UI and for an enemy's panel, so callers also use it to tell heroes from
// enemies.
PlayerCharacterUi* PortraitOf(const BattleScreen& screen, const IBattleCharacterModel* character) {
    return dynamic_cast<PlayerCharacterUi*>(screen.View.GetCharacterUi(character));
}

// Equipment has its own health bar inside its owner's panel, so callers need this to pick the
// right bar.
bool IsEquipment(const IBattleCharacterModel* character) {
    return dynamic_cast<const EnemyEquipmentModel*>(character);
}

// Starts from the value the bar is already heading for, so that several changes in a row build on
// one another and not on a bar still in motion.
void MoveBar(CharacterUi& ui, CharacterUi::UIStat stat, int value, bool gains) {
    ui.ChangeResource(stat, BarAfter(ui.TargetValue(stat), value, gains));
}

void Speak(BattleScreen& screen, SpeechBubbleTrigger trigger, IBattleCharacterModel* character) {
    // The event comes first because its listeners queue the bubbles that StartDialogue then plays.
    screen.SpeechTriggered(trigger, character);
    // The result is dropped on purpose, so playback does not wait for the talking.
    static_cast<void>(screen.View.SpeechBubbles().StartDialogue(trigger));
}

/// The charge of a character, and what an enemy is about to do with it.
Routine ShowCharge(BattleScreen& screen, IBattleCharacterModel& character, double charge,
                   bool canUseAbility) {
    if (auto* const portrait = screen.View.PlayerTeam().GetUiForModel(&character))
        portrait->ChangeResource(Special, charge);
    EnemyUi* const panel = screen.View.EnemyTeam().GetUiForModel(&character);
    // Equipment shares the panel of its owner, but not the charge.
    if (!panel || !character.AsEnemy()) return {};
    panel->ChangeResource(Special, charge);

    // An enemy with full charge that is stunned or locked down does not count as ready and sweeps
    // back to normal. The attack state below still receives the plain canUseAbility.
    const bool isReady = canUseAbility && !character.IsStunned() && !character.IsLockdown();
    // The sweep back to normal is only for one that still shows as ready, so it starts before the state
    // changes.
    Routine sweep;
    if (!isReady && !character.Health().IsEmpty()) sweep = panel->PlayAbilityReady(false);
    screen.Scene.RefreshAttackState(character, panel->RefreshAttackState(canUseAbility, true));
    // The sweep is empty for an enemy without health, so nothing is waited for then.
    return isReady ? panel->PlayAbilityReady(true) : sweep;
}

/// A linked hero looks ready for more than a power move.
void ShowWhetherReady(const BattleScreen& screen, const IBattleCharacterModel& hero) {
    // The ready look is entered only from the normal state. Repeated calls therefore neither
    // restart it nor play its sound again, and a portrait in some other state is left alone.
    PlayerCharacterUi* const portrait = PortraitOf(screen, &hero);
    if (!portrait) return;
    if (!hero.CanUseAbility()) {
        portrait->SwapTo(PortraitState::Normal, true);
    } else if (portrait->State() == PortraitState::Normal) {
        portrait->SwapTo(PortraitState::PowerMoveReady, true);
        PlayHudSound(Sound::PowerMoveReady);
    }
}

// The stun pose starts or ends only once the first routine is over. The instance is looked up
// after that wait, since it may have left the stage meanwhile.
Routine ThenStunOrWake(BattleScreen& screen, Routine first, const RaidBossPartModel* part, bool stuns) {
    co_yield first;
    if (AbstractRaidBossInstance* const boss = screen.Scene.GetRaidBossInstance(part))
        stuns ? boss->SetToStunStart() : boss->SetToStunEnd();
}

}  // namespace

// For hits only: the bars are moved as losses, whatever the numbers say. A target without a UI
// shows nothing at all.
Routine Show(BattleScreen& screen, const ChangeHealthAndArmorAction& change, Soft) {
    const DamageInfo& hit = change.DamageInfo;
    CharacterUi* const ui = screen.View.GetCharacterUi(change.Target);
    if (!ui) return {};
    if (auto* const portrait = PortraitOf(screen, change.Target)) {
        if (hit.IsArmorDestroyed) portrait->PlayArmorDestroy();
        portrait->PlayHitReact();
    }
    // Equipment has no armour bar, so only its own health moves.
    if (IsEquipment(change.Target)) {
        MoveBar(*ui, EquipmentHealth, hit.TargetHealth, false);
    } else {
        MoveBar(*ui, Health, hit.TargetHealth, false);
        MoveBar(*ui, Armor, hit.TargetArmor, false);
    }

    if (const auto anchors = screen.View.GetDamageIndicatorAndLabelAnchorPoints(change.Target)) {
        // A missed or dodged hit shows no number, but may still show its label.
        if (change.PlayNumberAnimation && !hit.HasAttackMissed && !hit.HasAttackDodged)
            screen.View.Indicators().PlayNumberDamageAnimation(hit, *anchors);
        if (change.PlayLabelAnimation)
            screen.View.Indicators().PlayLabelDamageAnimation(hit, *anchors, false);
    }
    return {};
}

Routine Show(BattleScreen& screen, const ChangeHealthAction& change, Soft) {
    // Healing comes as negative damage: -20 is a gain and 15 is a loss. Zero counts as a gain as
    // well, so the portrait plays its heal reaction, but the number and label are left out below.
    const bool gains = change.DamageInfo.Damage < 1;
    CharacterUi* const ui = screen.View.GetCharacterUi(change.Target);
    if (!ui) return {};
    if (const auto* const portrait = PortraitOf(screen, change.Target))
        gains ? portrait->PlayHealReact() : portrait->PlayHitReact();
    MoveBar(*ui, IsEquipment(change.Target) ? EquipmentHealth : Health, change.DamageInfo.TargetHealth,
            gains);

    if (change.DamageInfo.Damage == 0) return {};  // at full health, or kept from healing
    if (const auto anchors = screen.View.GetDamageIndicatorAndLabelAnchorPoints(change.Target)) {
        screen.View.Indicators().PlayNumberDamageAnimation(change.DamageInfo, *anchors);
        screen.View.Indicators().PlayLabelDamageAnimation(change.DamageInfo, *anchors, gains);
    }
    return {};
}

Routine Show(BattleScreen& screen, const UpdateHealthAction& update, Soft) {
    // Sets the bar straight to the value, with no reaction, number or label.
    if (CharacterUi* const ui = screen.View.GetCharacterUi(update.Target))
        ui->ChangeResource(IsEquipment(update.Target) ? EquipmentHealth : Health, update.TargetValue);
    return {};
}

Routine Show(BattleScreen& screen, const ChangeArmorAction& change, Soft) {
    CharacterUi* const ui = screen.View.GetCharacterUi(change.Target);
    // The panel may be that of its equipment's owner, or of the body that it has been transformed into.
    if (!ui || ui->Model() != change.Target) return {};
    if (auto* const portrait = PortraitOf(screen, change.Target)) {
        // A loss that uses up the armour plays both the hit reaction and the destruction.
        change.Gain ? portrait->PlayArmorGain() : portrait->PlayHitReact();
        if (change.TargetValue < 1) portrait->PlayArmorDestroy();
    } else {
        // What is not a portrait is taken to be an enemy panel. This static cast relies on there
        // being no third kind of UI here.
        static_cast<EnemyUi*>(ui)->TrySwitchPowerReadyVisual(change.TargetValue > 0);
    }
    ui->ChangeResource(Armor, change.TargetValue);
    return {};
}

Routine Show(BattleScreen& screen, const UpdateSpecialAction& update, Soft soft) {
    Routine process = ShowCharge(screen, *update.Target, update.TargetValue, update.CanUseAbility);
    if (update.CanUseAbility) Speak(screen, SpeechBubbleTrigger::PowerMoveReady, update.Target);
    // Called after the charge has been set and the bubble started, but without waiting for the
    // returned animation.
    soft();
    return process;
}

Routine Show(BattleScreen& screen, const ChangeStatusEffectAction& change, Soft soft) {
    IBattleCharacterModel& target = *change.Target;
    const StatusEffect& effect = *change.Effect;
    const auto* const part = dynamic_cast<const RaidBossPartModel*>(&target);
    // A raid boss part that cannot be defeated is never treated as gone, even at zero health: it
    // is only switched off and may be switched on again, so its effects are still tracked.
    const bool isGone =
        (target.Health().IsEmpty() || target.IsDying) && (!part || part->PartData().CanBeDefeated);
    // What ends is taken off the fallen, too: they may come back.
    if (isGone && change.Add) return {};

    const StatusEffectInfoWithTag look =
        GetStatusEffectInfoWithTag(*screen.Model().StatusEffectConfig, effect);
    // An effect without a valid look has no lingering visual, but still gets its icon and charge
    // update.
    const auto lingering = look.IsValid() ? look.Info->LingeringVfxData : nullptr;
    CharacterUi* const ui = screen.View.GetCharacterUi(&target);
    const PlayerCharacterUi* const portrait = PortraitOf(screen, &target);
    std::vector<Routine> jobs;
    if (change.Add) {
        if (ui) ui->StatusEffects().AddStatusEffect(change.Effect);
        // On a raid boss only the main part carries the lingering effect, so the clones do not
        // repeat it.
        if (lingering && (!part || part->IsMainPart())) {
            jobs.push_back(screen.Effects.PlayVfxAction({.Is = BattleVfxPayload::Kind::Lingering,
                                                         .DataRef = lingering,
                                                         .CharacterTargets = {&target},
                                                         .StatusEffectTag = look.Tag},
                                                        soft));
        }
    } else {
        if (ui) ui->StatusEffects().RemoveStatusEffect(effect);
        if (lingering) screen.Effects.StopLingeringEffect(&target, look.Tag);
        // The end of a taunt or stealth can change which enemy the player's choice applies to, so
        // the marker is worked out again.
        if (effect.DataAs<TauntEffect>() || effect.DataAs<StealthEffect>()) screen.UpdateTargetFocus();
    }
    // Runs before the fallen are left out, so that a hero who is down also loses the lockdown look
    // when its effect ends.
    if (portrait) portrait->PlayLockdown(target.IsLockdown());
    if (isGone) return {};

    // Without its charge, the hero is about to cast, or to step back from a cast.
    if (portrait && target.Special().IsFull()) ShowWhetherReady(screen, target);
    // An effect may have changed whether the character can act, so the charge and ready look are
    // refreshed even if the charge itself is the same.
    jobs.push_back(ShowCharge(screen, target, change.CurrentSpecialValue, change.CanUseAbility));
    Routine process = Together(std::move(jobs));
    // True only if the part's state now agrees with the change. With two stuns on it, taking one
    // off leaves it stunned, so it does not wake until the second is gone.
    const bool changesStun =
        part && effect.HasTag(AbilityTags::RaidBossStunHash) && part->IsStunned() == change.Add;
    return changesStun ? ThenStunOrWake(screen, std::move(process), part, change.Add) : process;
}

Routine Show(BattleScreen& screen, const ReplacePlayerCharacterWithAction& replacement, Soft) {
    // The existing portrait is handed to the new character, not built again.
    screen.View.PlayerTeam().ReplaceModel(*replacement.CharacterToReplace,
                                          *replacement.CharacterTakingThePlace);
    return {};
}

// Raises the portrait for the cast. PostAbilityForCharacterAction lowers it again, so the two
// belong together. Enemies have no portrait and are skipped.
Routine Show(BattleScreen& screen, const PrepareAbilityForCharacterAction& cast, Soft soft) {
    PlayerCharacterUi* const portrait = PortraitOf(screen, cast.Target);
    if (!portrait) return {};
    portrait->PlayActivation();
    return portrait->PlayMovePortraitUp(soft);
}

Routine Show(BattleScreen& screen, const PostAbilityForCharacterAction& cast, Soft soft) {
    // Comes before the portrait check, so casters without a portrait can speak too.
    Speak(screen, SpeechBubbleTrigger::PowerMoveCast, cast.Target);
    PlayerCharacterUi* const portrait = PortraitOf(screen, cast.Target);
    if (!portrait) return {};
    // Who is still linked was made to cast, and has kept his charge.
    if (!cast.Target->IsInSynergyGroup()) portrait->SwapTo(PortraitState::Normal, true);
    return portrait->PlayMovePortraitDown(soft);
}

Routine Show(BattleScreen& screen, const ShowAbilityReadyAction& ready, Soft) {
    ShowWhetherReady(screen, *ready.CharacterModel);
    return {};
}

Routine Show(BattleScreen& screen, const PassiveAbilityLabelAction& label, Soft soft) {
    // Comes before the anchors are looked up, so playback goes on even when the label has no place
    // to appear.
    if (label.SoftCompleteAtStart) soft();
    const auto anchors = screen.View.GetDamageIndicatorAndLabelAnchorPoints(label.Target);
    if (!anchors) return {};
    return screen.View.Indicators().PlayPassiveAbilityLabelAnimation(*anchors, label.Label,
                                                                     label.SpriteDataRef, label.IsGroupBonus);
}

Routine Show(BattleScreen& screen, const UpdateEnemyTurnCountdownAction& countdown, Soft soft) {
    // Called before any check, so a countdown for a fallen or replaced enemy never holds playback
    // up.
    soft();
    IEnemyModel& enemy = *countdown.Target;
    EnemyUi* const panel = screen.View.EnemyTeam().GetUiForModel(&enemy);
    // The panel may already be that of the body that it has been transformed into.
    if (!panel || panel->Model() != &enemy || enemy.Health().IsEmpty() || enemy.IsDying) return {};
    // The new value is set before the update animation is made, so the animation plays on the
    // current number.
    panel->SetTurnCounterValue(countdown.NewTurnCountdown, countdown.HasElapsed);
    screen.Scene.RefreshAttackState(enemy, panel->RefreshAttackState(enemy.CanUseAbility(), false));
    return panel->PlayTurnCounterUpdate();
}

}  // namespace Havrel::FeedbackControllers
