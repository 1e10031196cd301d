#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "core/routines/Routine.h"
#include "data/ColorType.h"
#include "data/presentation/sounds/Sound.h"

namespace Havrel {

class IBattleCharacterModel;
class IEnemyModel;
class RaidBossModel;
class RaidBossPartModel;
class SynergyGroupModel;
struct AbilityData;
struct TileManipulationMechanic;

/// What playback does on the views besides feedback. Each is called when its action's turn comes. A routine
/// is stepped once a frame with those that it yields, may be empty, and must end. By default nothing is
/// shown.
class IBattleActionProvider : public Trackable {
public:
    using Callback = std::function<void()>;
    using Characters = std::vector<IBattleCharacterModel*>;
    /// A group as it was then. Its `Id` tells which.
    using Group = std::shared_ptr<const SynergyGroupModel>;

    // The battle and its phases

    virtual Routine PlayIntroductionFading() { return {}; }
    virtual void ShowObjectives() {}
    /// Before the transition to that phase, which may have one of its own.
    virtual void PrepareWaveTransition(int /*phaseIndex*/) {}
    virtual void SetupBackground(int /*phaseIndex*/) {}
    /// The effects of their abilities and of their equipment's, and the equipment's puppets.
    virtual Routine PreloadEnemies(Characters /*enemies*/) { return {}; }
    virtual void SetEnemiesCount(int /*remaining*/) {}
    virtual void ModifyEnemiesCount(int /*delta*/) {}
    /// At the end: no effects on the portraits, and no buttons.
    virtual void CloseHud() {}

    // Mechanics

    /// No limits, and tiles that look as usual.
    virtual void ResetMechanics() {}
    virtual void SetTemporaryTileVisuals(const TileManipulationMechanic&) {}
    virtual void ShowMatchLimit(int /*turns*/, bool /*isMaximum*/) {}
    virtual void UpdateMatchesLeft(int /*turns*/) {}
    virtual void ShowTimeLimit(float /*seconds*/) {}
    virtual Routine PlayModifyGemOddWeights(bool /*isAdded*/) { return {}; }

    // Attacks and abilities

    virtual Routine PlayBasicAttack(BattleVfxPayload, Callback /*softComplete*/) { return {}; }
    /// A synergy has no ability of its own.
    virtual Routine PlayPowerMoveBanner(Characters /*casters*/, const AbilityData*,
                                        Callback /*softComplete*/) {
        return {};
    }
    virtual void ModifyMoodCount(int /*delta*/) {}
    virtual void PlaySound(Sound) {}
    virtual void PlayPowerMoveVoiceOver(IBattleCharacterModel&) {}
    /// At the end of each command, which may have changed how long statuses last.
    virtual void UpdateStatusCounters() {}

    // Enemies

    virtual void ToggleAllEnemyUI(bool /*isVisible*/) {}
    /// Of one that was summoned, once its effect has played.
    virtual void ShowCharacter(IEnemyModel&) {}
    /// The marker follows the model's `FocusedEnemy`, which may be none.
    virtual void UpdateTargetFocus() {}

    // Raid bosses

    /// The effects of its parts' abilities, and those of its behaviour.
    virtual Routine PreloadRaidBoss(RaidBossModel*) { return {}; }
    /// Numbers the parts that are on the stage by now, and preloads how they die.
    virtual void AssignIdToRaidbossInstanceParts(RaidBossModel&) {}
    /// The effect of the boss's behaviour for its main part, or for a clone.
    virtual Routine PlayPartSpawningEffect(RaidBossPartModel*, Callback /*softComplete*/) { return {}; }
    /// Until the main part's own introduction is over, which it may be already.
    virtual Routine WaitForIntroductionDone(RaidBossModel*) { return {}; }
    virtual Routine SetCloneStunned(RaidBossPartModel*, bool /*isStunned*/) { return {}; }
    virtual void SetEnemyActivationState(RaidBossPartModel&, bool /*isActivated*/) {}
    virtual void SetAnimationTrigger(RaidBossPartModel&, const std::string& /*trigger*/) {}
    virtual void CreateRaidBossWeakPoint(RaidBossPartModel&, int /*columnOffset*/, int /*hitsLeftToStun*/) {}
    virtual Routine HitRaidBossWeakPoint(RaidBossPartModel*) { return {}; }
    virtual void RemoveRaidBossWeakPoint(RaidBossPartModel&) {}
    virtual Routine SetupRaidBossStunCounter(ColorType /*weakColor*/, int /*nbOfTilesToStun*/) { return {}; }
    virtual void IncrementRaidBossStunCounter() {}
    virtual void ResetRaidBossStunCounter() {}

    // Synergies. The portraits are to end up in the order given.

    virtual Routine MergeCharacterToSynergy(Group, Characters /*joiners*/, Characters /*order*/) {
        return {};
    }
    /// For a group that has changed without anybody joining it.
    virtual Routine TweenSynergyGroup(Group, Characters /*order*/) { return {}; }
    virtual Routine RemoveCharacterFromSynergy(IBattleCharacterModel*, Group, bool /*unmerge*/,
                                               Characters /*order*/) {
        return {};
    }
    virtual void UnlinkCharacter(IBattleCharacterModel&, const Group&) {}
    virtual void RelinkCharacter(IBattleCharacterModel&) {}
    virtual void PlaySynergyCastFeedback(const Group&) {}
    virtual void SetPortraitInteractable(IBattleCharacterModel&, bool /*isInteractable*/) {}
};

}  // namespace Havrel
