/*
 * Declares the adapter through which playback reaches one battle's screen. Methods that return a
 * Routine give playback something to wait for, while the void ones take effect without a wait. The
 * object holds no battle state beyond the screen reference and the last preloaded boss, which ties
 * the raid boss calls to an order: preload first, then spawn the parts.
 */
#pragma once

#include "battle/playback/IBattleActionProvider.h"

namespace Havrel {

struct BattleScreen;

/// Passes what playback wants besides feedback on to the view, the stage and the effects.
class BattleActionProvider final : public IBattleActionProvider {
public:
    // Keeps a reference, so the screen must outlive the provider.
    explicit BattleActionProvider(BattleScreen& screen) noexcept : _screen(screen) {}

    /// The ability may be none.
    Routine PreloadAbilityVfx(const std::shared_ptr<const AbilityData>& ability);

    Routine PlayIntroductionFading() override;
    void ShowObjectives() override;
    void PrepareWaveTransition(int phaseIndex) override;
    void SetupBackground(int phaseIndex) override;
    // The enemies must not be null. Loads the effects of their abilities, and for worn equipment
    // its effects and puppet too.
    Routine PreloadEnemies(Characters enemies) override;
    void SetEnemiesCount(int remaining) override;
    void ModifyEnemiesCount(int delta) override;
    void CloseHud() override;

    void ResetMechanics() override;
    void SetTemporaryTileVisuals(const TileManipulationMechanic& mechanic) override;
    void ShowMatchLimit(int turns, bool isMaximum) override;
    void UpdateMatchesLeft(int turns) override;
    void ShowTimeLimit(float seconds) override;
    Routine PlayModifyGemOddWeights(bool isAdded) override;

    Routine PlayBasicAttack(BattleVfxPayload payload, Callback softComplete) override;
    Routine PlayPowerMoveBanner(Characters casters, const AbilityData* ability,
                                Callback softComplete) override;
    void ModifyMoodCount(int delta) override;
    void PlaySound(Sound sound) override;
    void PlayPowerMoveVoiceOver(IBattleCharacterModel& caster) override;
    void UpdateStatusCounters() override;

    void ToggleAllEnemyUI(bool isVisible) override;
    void ShowCharacter(IEnemyModel& enemy) override;
    void UpdateTargetFocus() override;

    // Call it before PlayPartSpawningEffect. It replaces the recorded boss, and the old one is no
    // longer read afterwards.
    Routine PreloadRaidBoss(RaidBossModel* boss) override;
    // Call it once the parts have their instances, as parts without one are skipped and not tried
    // again.
    void AssignIdToRaidbossInstanceParts(RaidBossModel& boss) override;
    // Waits until the part has arrived or has no health left, then plays the effect and shows the
    // part. The callback may be empty.
    Routine PlayPartSpawningEffect(RaidBossPartModel* part, Callback softComplete) override;
    // Looks only at the main part's view, and ends at once if that has no introduction clip.
    Routine WaitForIntroductionDone(RaidBossModel* boss) override;
    Routine SetCloneStunned(RaidBossPartModel* part, bool isStunned) override;
    void SetEnemyActivationState(RaidBossPartModel& part, bool isActivated) override;
    void SetAnimationTrigger(RaidBossPartModel& part, const std::string& trigger) override;
    void CreateRaidBossWeakPoint(RaidBossPartModel& part, int columnOffset, int hitsLeftToStun) override;
    Routine HitRaidBossWeakPoint(RaidBossPartModel* part) override;
    void RemoveRaidBossWeakPoint(RaidBossPartModel& part) override;
    Routine SetupRaidBossStunCounter(ColorType weakColor, int nbOfTilesToStun) override;
    void IncrementRaidBossStunCounter() override;
    void ResetRaidBossStunCounter() override;

    Routine MergeCharacterToSynergy(Group group, Characters joiners, Characters order) override;
    Routine TweenSynergyGroup(Group group, Characters order) override;
    Routine RemoveCharacterFromSynergy(IBattleCharacterModel* hero, Group group, bool unmerge,
                                       Characters order) override;
    void UnlinkCharacter(IBattleCharacterModel& hero, const Group& group) override;
    void RelinkCharacter(IBattleCharacterModel& hero) override;
    void PlaySynergyCastFeedback(const Group& group) override;
    void SetPortraitInteractable(IBattleCharacterModel& hero, bool isInteractable) override;

private:
    BattleScreen& _screen;
    /// The boss that is on stage or about to come. The model's may be its successor by now.
    const RaidBossModel* _preloadedBoss = nullptr;
};

}  // namespace Havrel
