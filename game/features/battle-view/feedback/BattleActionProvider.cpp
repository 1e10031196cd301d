/*
 * Carries out what a battle asks to be shown, by handing it on to the view, scene and effects
 * behind _screen or to the HUD's sound. Methods that return a Routine leave it to the caller to
 * run and wait for it, and an empty one means that there is nothing to wait for. Portraits, panels
 * and instances are looked up by model at each call, and a step whose object isn't found is left
 * out. Turn and time limits and temporary tile visuals stay up until ResetMechanics clears them.
 */
#include "game/features/battle-view/feedback/BattleActionProvider.h"

#include "data/GameObjectDataRef.h"
#include "data/PhaseData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/StatusEffectsInfo.h"
#include "data/TileManipulationMechanic.h"
#include "data/TileSettings.h"
#include "data/constants/AbilityTags.h"
#include "data/status-effects/StatusEffectInfos.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/feedback/BattleScreen.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/battle/raid-boss/RaidBossModel.h"

namespace Havrel {

namespace {

using enum InBattleObjectiveHeader::Counter;

/// The portrait is up while the effect gets under way, and what follows waits until it is back.
Routine StepForward(Ref<PlayerCharacterUi> portrait, std::shared_ptr<const bool> hasStruck,
                    std::function<void()> softComplete) {
    co_yield portrait->PlayMovePortraitUp({});
    // Strike runs beside this routine and sets the shared flag, which is looked at once a frame.
    // An effect that strikes while the portrait is still moving up causes no further wait.
    while (!*hasStruck)
        co_yield NextFrame;
    // The portrait may have been destroyed during the wait, hence the Ref and the second check.
    // softComplete is handed to the move down and not called here.
    if (portrait) co_yield portrait->PlayMovePortraitDown(std::move(softComplete));
}

Routine Strike(SpecialEffectLayer& effects, BattleVfxPayload payload, std::shared_ptr<bool> hasStruck) {
    const std::function<void()> strike = [hasStruck] { *hasStruck = true; };
    co_yield effects.PlayVfxAction(std::move(payload), strike);
    // Sets the flag again at the end, for an effect that finishes without having called its
    // callback. StepForward would otherwise wait forever with the portrait up.
    strike();
}

}  // namespace

Routine BattleActionProvider::PlayIntroductionFading() {
    return _screen.View.BlackScreen().PlayIntroductionFading();
}
void BattleActionProvider::ShowObjectives() { _screen.View.TryShowObjectivePopup(); }

void BattleActionProvider::PrepareWaveTransition(int phaseIndex) {
    // The index has to be within the phases, as at() throws std::out_of_range otherwise. A
    // negative one turns into a huge number in the cast and throws as well.
    const auto& phase = _screen.Model().Data->PhasesData().at(static_cast<std::size_t>(phaseIndex));
    if (!phase->OverrideTransition) return;
    // Loaded synchronously, so the scene has the transition before this method returns. If the
    // load gives nothing, the scene isn't told of an override.
    if (const auto original = GameObjectBundledRef(phase->OverrideTransition).LoadSync())
        _screen.Scene.PrepareOverrideTransition(original.Get());
}

void BattleActionProvider::SetupBackground(int phaseIndex) {
    _screen.Scene.SetupBackground(_screen.Model(), phaseIndex);
}
void BattleActionProvider::SetEnemiesCount(int remaining) {
    _screen.View.Header().SetEnemiesCount(remaining);
}
void BattleActionProvider::ModifyEnemiesCount(int delta) { _screen.View.Header().ModifyEnemiesCount(delta); }

void BattleActionProvider::CloseHud() {
    _screen.View.DisableInteractableButtons();
    for (const auto& portrait : _screen.View.PlayerTeam().Portraits())
        portrait->ClearVfx();
}

void BattleActionProvider::ResetMechanics() {
    _screen.View.Header().Toggle(TurnsLeft, false);
    _screen.View.Header().Toggle(TimeLeft, false);
    // The empty set takes the place of what SetTemporaryTileVisuals passed in.
    _screen.Scene.GetGridView().SetTempTileVisuals({});
}

void BattleActionProvider::SetTemporaryTileVisuals(const TileManipulationMechanic& mechanic) {
    GridView::TileVisualOverrides visuals;
    // Flattens the settings by color and type into one map with the pair as its key. Types without
    // a VisualOverride get no entry: a color with two types, one of them with an override, adds
    // one.
    for (const auto& [color, byType] : mechanic.TileSettingsDict) {
        for (const auto& [type, settings] : *byType) {
            if (settings->VisualOverride)
                visuals.emplace(std::pair(color, static_cast<TileType>(type)), settings->VisualOverride);
        }
    }
    _screen.Scene.GetGridView().SetTempTileVisuals(std::move(visuals));
}

void BattleActionProvider::ShowMatchLimit(int turns, bool isMaximum) {
    // Only a maximum changes the full amount. ShowMatchLimit(5, true) sets both the amount and the
    // counter to 5, and ShowMatchLimit(3, false) afterwards moves just the counter to 3.
    if (isMaximum) _screen.View.Header().SetTurnAmount(turns);
    _screen.View.Header().Toggle(TurnsLeft, true);
    UpdateMatchesLeft(turns);
}

void BattleActionProvider::UpdateMatchesLeft(int turns) { _screen.View.Header().UpdateTurnCounter(turns); }

void BattleActionProvider::ShowTimeLimit(float seconds) {
    _screen.View.Header().Toggle(TimeLeft, true);
    // The header takes whole milliseconds, so 12.5 seconds become 12500 and any smaller fraction
    // is cut off.
    _screen.View.Header().UpdateTimeLeft(static_cast<std::int64_t>(seconds * 1000), false);
}

Routine BattleActionProvider::PlayModifyGemOddWeights(bool) {
    return _screen.Scene.GetGridView().PlayModifyGemOddWeightsAnimation();
}

Routine BattleActionProvider::PlayBasicAttack(BattleVfxPayload payload, Callback softComplete) {
    // Enemies have no portrait to move, so their effect plays alone and gets softComplete
    // directly.
    if (!payload.IsPlayerVfx()) return _screen.Effects.PlayVfxAction(std::move(payload), softComplete);
    PlayerCharacterUi* const portrait = _screen.View.PlayerTeam().GetUiForModel(payload.CasterModel);
    if (!portrait) return {};
    // Shared by both routines, because either may be the last to need it. Strike sets it, and
    // StepForward brings the portrait back down once it is set.
    const auto hasStruck = std::make_shared<bool>(false);
    return Together({StepForward(portrait, hasStruck, std::move(softComplete)),
                     Strike(_screen.Effects, std::move(payload), hasStruck)});
}

Routine BattleActionProvider::PlayPowerMoveBanner(Characters casters, const AbilityData* ability,
                                                  Callback softComplete) {
    return _screen.Scene.ShowPowerMovesBanner(std::move(casters), ability, softComplete);
}

void BattleActionProvider::ModifyMoodCount(int delta) { _screen.Effects.AddMoodCount(delta); }
void BattleActionProvider::PlaySound(Sound sound) { PlayHudSound(sound); }

void BattleActionProvider::PlayPowerMoveVoiceOver(IBattleCharacterModel& caster) {
    if (const auto voice = caster.PowerMoveVoiceOver())
        PlayHudSound(HvSoundController::Reference(voice), SoundType::VoiceOver);
}

void BattleActionProvider::UpdateStatusCounters() {
    for (const auto& portrait : _screen.View.PlayerTeam().Portraits())
        portrait->StatusEffects().UpdateTurnCounters();
    for (const auto& panel : _screen.View.EnemyTeam().GetAllUis())
        panel->StatusEffects().UpdateTurnCounters();
}

void BattleActionProvider::ToggleAllEnemyUI(bool isVisible) {
    _screen.View.EnemyTeam().ToggleAllUI(isVisible);
}

void BattleActionProvider::ShowCharacter(IEnemyModel& enemy) {
    if (EnemyInstance* const instance = _screen.Scene.GetEnemyInstance(&enemy)) instance->ShowCharacter();
}

void BattleActionProvider::UpdateTargetFocus() { _screen.UpdateTargetFocus(); }

Routine BattleActionProvider::SetCloneStunned(RaidBossPartModel* part, bool isStunned) {
    // The pose changes first and needs no effect, so a clone is stunned or released even if the
    // config has no look for the stun.
    if (AbstractRaidBossInstance* const clone = _screen.Scene.GetRaidBossInstance(part))
        isStunned ? clone->SetToStunStart() : clone->SetToStunEnd();
    if (!isStunned) {
        // Finds the running effect by the part and the tag, so both have to match the
        // CharacterTargets and StatusEffectTag with which it is started below.
        _screen.Effects.StopLingeringEffect(part, AbilityTags::StunHash);
        return {};
    }
    const StatusEffectsInfo* const look =
        GetStatusEffectInfoFromTag(*_screen.Model().StatusEffectConfig, AbilityTags::StunHash);
    // Without data for a lingering effect the stun shows in the pose alone, and the caller gets
    // nothing to wait for.
    if (!look || !look->LingeringVfxData) return {};
    return _screen.Effects.PlayVfxAction({.Is = BattleVfxPayload::Kind::Lingering,
                                          .DataRef = look->LingeringVfxData,
                                          .CharacterTargets = {part},
                                          .StatusEffectTag = AbilityTags::StunHash});
}

void BattleActionProvider::SetEnemyActivationState(RaidBossPartModel& part, bool isActivated) {
    // The boss may call this later, when the panel is already gone, so it holds a Ref and checks
    // it.
    const std::function<void()> showPanel = [panel = Ref(_screen.View.EnemyTeam().GetUiForModel(&part)),
                                             isActivated] {
        if (panel) panel->SetActive(isActivated);
    };
    AbstractRaidBossInstance* const boss = _screen.Scene.GetRaidBossInstance(&part);
    // On activation the boss receives showPanel and decides when the panel appears. In the other
    // cases it runs at once: a part that is switched off loses its panel before the boss is told,
    // and without a boss the panel simply follows isActivated.
    if (boss && isActivated) return boss->SetPartActivationState(part.PartIndex(), true, showPanel);
    showPanel();
    if (boss) boss->SetPartActivationState(part.PartIndex(), false);
}

void BattleActionProvider::SetAnimationTrigger(RaidBossPartModel& part, const std::string& trigger) {
    if (AbstractRaidBossInstance* const boss = _screen.Scene.GetRaidBossInstance(&part))
        boss->SetAnimatorTrigger(trigger, &part);
}

void BattleActionProvider::CreateRaidBossWeakPoint(RaidBossPartModel& part, int columnOffset,
                                                   int hitsLeftToStun) {
    if (EnemyUi* const panel = _screen.View.EnemyTeam().GetUiForModel(&part))
        panel->CreateRaidBossWeakSpot(columnOffset, hitsLeftToStun);
}

void BattleActionProvider::RemoveRaidBossWeakPoint(RaidBossPartModel& part) {
    if (const EnemyUi* const panel = _screen.View.EnemyTeam().GetUiForModel(&part))
        panel->RemoveRaidBossWeakSpot();
}

Routine BattleActionProvider::HitRaidBossWeakPoint(RaidBossPartModel* part) {
    // The hit is only started here. The empty routine lets the battle go on without waiting for
    // it.
    if (EnemyUi* const panel = _screen.View.EnemyTeam().GetUiForModel(part)) panel->HitRaidBossWeakSpot();
    return {};
}

Routine BattleActionProvider::SetupRaidBossStunCounter(ColorType weakColor, int nbOfTilesToStun) {
    RaidBossStunCounter& counter = _screen.View.StunCounter();
    // Zero tiles mean that there is no stun to work towards: the counter is hidden and its setup
    // skipped. Any other number shows it first and then sets it up with the gem of the weak color.
    counter.GetGameObject()->SetActive(nbOfTilesToStun != 0);
    if (nbOfTilesToStun != 0) counter.SetupRaidBossStunCounter(HudLayout::GemOf(weakColor), nbOfTilesToStun);
    return {};
}

void BattleActionProvider::IncrementRaidBossStunCounter() { _screen.View.StunCounter().Increment(); }
void BattleActionProvider::ResetRaidBossStunCounter() { _screen.View.StunCounter().Reset(); }

Routine BattleActionProvider::MergeCharacterToSynergy(Group group, Characters joiners, Characters order) {
    return _screen.View.PlayerTeam().MergeCharacterToSynergy(std::move(group), std::move(joiners),
                                                             std::move(order));
}

Routine BattleActionProvider::TweenSynergyGroup(Group group, Characters order) {
    return _screen.View.PlayerTeam().TweenSynergyGroup(std::move(group), std::move(order));
}

Routine BattleActionProvider::RemoveCharacterFromSynergy(IBattleCharacterModel* hero, Group group,
                                                         bool unmerge, Characters order) {
    return _screen.View.PlayerTeam().RemoveCharacterFromSynergy(hero, std::move(group), unmerge,
                                                                std::move(order));
}

void BattleActionProvider::UnlinkCharacter(IBattleCharacterModel& hero, const Group& group) {
    _screen.View.PlayerTeam().UnlinkCharacter(hero, group);
}
void BattleActionProvider::RelinkCharacter(IBattleCharacterModel& hero) {
    _screen.View.PlayerTeam().RelinkCharacter(hero);
}
void BattleActionProvider::PlaySynergyCastFeedback(const Group& group) {
    _screen.View.PlayerTeam().PlaySynergyCastFeedback(group);
}

void BattleActionProvider::SetPortraitInteractable(IBattleCharacterModel& hero, bool isInteractable) {
    if (const auto* const portrait = _screen.View.PlayerTeam().GetUiForModel(&hero))
        portrait->SetInteractable(isInteractable);
}

}  // namespace Havrel
