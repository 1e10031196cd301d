/*
 * Turns the facts that the rules report into actions and brings them to the sequencer they
 * concern. Recorder::On visits a fact with a Teller: an overload for its type builds the actions
 * and adds them to the innermost open sequencer, or tells a certain kind of sequencer about it.
 * Facts without an overload go to the template, which finds a kind that has a fitting On. The
 * actions play later than the facts arrive, so much of what they need is read or copied right
 * away. At least one scope must be open.
 */
#include "battle/playback/sequencers/BattleVfxUtil.h"
#include "battle/playback/sequencers/CascadeSequencer.h"
#include "battle/playback/sequencers/CommandSequencer.h"
#include "battle/playback/sequencers/EffectSequencer.h"
#include "battle/playback/sequencers/EnemyTurnSequencer.h"
#include "battle/playback/sequencers/Recorder.h"
#include "battle/playback/sequencers/WaveSequencer.h"
#include "data/HealEffect.h"
#include "data/PhaseData.h"
#include "data/TransformCharacterEffect.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "models/battle/teams/SynergyGroupModel.h"

namespace Havrel::Playback {
namespace {

using Provider = IBattleActionProvider;
using Manner = Facts::EnemySpawned::Manner;

constexpr int NearBattleLossTurnsRemaining = 3;

// True when the call compiles, so giving a sequencer a new On is enough to route a fact there,
// provided no overload in Teller takes it first.
template <class Kind, class Fact>
concept Hears = requires(Kind& sequencer, const Fact& fact) {
    sequencer.On(fact);
};

// The action outlives the fact, so it gets a list of its own.
Characters CopyOf(Facts::Characters characters) { return {characters.begin(), characters.end()}; }

}  // namespace

struct Recorder::Teller {
    void Add(ActionPtr action) const { Self.Top().Add(std::move(action)); }

    /// Those that one kind of sequencer knows what to do with.
    template <class Fact>
    void operator()(const Fact& fact) const {
        // Decided at compile time, and the first kind that fits wins. The order matters as soon as
        // two kinds have an On for the same fact.
        if constexpr (Hears<AbilitySequencer, Fact>) {
            // Outside a cast the fact is dropped and nothing is shown for it.
            if (AbilitySequencer* const cast = Self.Top().Cast()) cast->On(fact);
        } else if constexpr (Hears<EffectSequencer, Fact>) {
            // The rules must report this within an effect, as Innermost gives null when none is
            // open. The same holds for the kinds below.
            Self.Innermost<EffectSequencer>()->On(fact);
        } else if constexpr (Hears<TileSequencer, Fact>) {
            Self.Innermost<TileSequencer>()->On(fact);
        } else if constexpr (Hears<CascadeSequencer, Fact>) {
            Self.Innermost<CascadeSequencer>()->On(fact);
        } else {
            // The last resort: a fact that nobody hears fails to compile here, instead of getting
            // lost while the battle runs.
            Self.Innermost<WaveSequencer>()->On(fact);
        }
    }

    // The board

    void operator()(const Facts::TilesSwapped& fact) const {
        Add(Make.MoveAndCreateTiles(fact.Board, 1, true));
    }
    void operator()(const Facts::SwapRefused& fact) const { Add(Make.Show(ResetSwapBoardAction{fact.Swap})); }
    void operator()(const Facts::TileConverted& fact) const {
        Add(Make.Show(ConvertTileAction{fact.NewTile, fact.NewTile->Coordinates(), 1}));
    }
    void operator()(const Facts::GemOddsChanged& fact) const {
        const ActionPtr action = Make.Call(&Provider::PlayModifyGemOddWeights, fact.IsAdded);
        // Only the removal blocks the board. In the part of a command after the board, input waits
        // for such actions before it is unlocked.
        action->IsBoardBlocker = !fact.IsAdded;
        Add(action);
    }

    // Abilities

    /// Only what comes of it is shown.
    void operator()(const Facts::AbilityTriggered&) const {}
    void operator()(const Facts::ConditionTested&) const {}
    void operator()(const Facts::PowerMoveActivated& fact) const {
        Add(Make.Call(&Provider::PlaySound,
                      fact.IsSynergy ? Sound::SynergyMoveActivated : Sound::PowerMoveActivated));
        // A synergy move has its own sound and no voice-over.
        if (!fact.IsSynergy) Add(Make.Call(&Provider::PlayPowerMoveVoiceOver, std::ref(fact.Caster)));
    }
    void operator()(const Facts::HealthSet& fact) const {
        // Health is read now, as later facts may change it before the action plays.
        Add(Make.Show(UpdateHealthAction{&fact.Target, fact.Target.Health().Current()}));
    }
    void operator()(const Facts::ChargeSet& fact) const { Add(Make.UpdateSpecial(fact.Target)); }
    void operator()(const Facts::Taunted&) const { Add(Make.Call(&Provider::PlaySound, Sound::Taunt)); }
    void operator()(const Facts::FocusChanged&) const { Add(Make.Call(&Provider::UpdateTargetFocus)); }

    void operator()(const Facts::StatusAdded& fact) const {
        // Within a cast the ability's sequencer decides when the status is shown. Elsewhere it
        // takes its place among the other actions.
        if (AbilitySequencer* const cast = Self.Top().Cast())
            return cast->AddStatusEffect(fact.Target, fact.Effect);
        Add(Make.ChangeStatusEffect(fact.Target, fact.Effect, true));
    }
    void operator()(const Facts::StatusRemoved& fact) const {
        if (AbilitySequencer* const cast = Self.Top().Cast())
            return cast->RemoveStatusEffect(fact.Target, fact.Effect);
        Add(Make.ChangeStatusEffect(fact.Target, fact.Effect, false));
    }

    void operator()(const Facts::Revived& fact) const {
        Character& target = fact.Target;
        const auto vfx = Make.EventVfx(BattleCharacterEventType::Resurrect, target, &HealEffect::WireType);
        // The bar gains all the health there is: someone revived with 40 gets a change of -40. The
        // nulls leave out what only concerns enemies.
        Add(Parallel({Make.Show(ReviveCharacterAction{&target, vfx}),
                      Make.ChangeHealth(target, -target.Health().Current()), Make.UpdateSpecial(target),
                      CountsAsEnemy(target) ? Make.Call(&Provider::ModifyEnemiesCount, 1) : nullptr,
                      target.AsEnemy() ? Make.UpdateGridArrows() : nullptr}));
    }

    void operator()(const Facts::Transformed& fact) const {
        using enum BattleCharacterEventType;
        const RecordType* const source = &TransformCharacterEffect::WireType;
        const auto in = Make.EventVfx(TransformCharacterIn, fact.OldBody, source);
        IEnemyModel* const enemy = fact.NewBody.AsEnemy();
        if (enemy) {
            // An enemy is shown as one character going and another coming. Both kinds of action
            // are seen by CommandSequencer, so they also wait for what earlier commands do with
            // the same bodies.
            Add(Make.Show(DefeatCharacterAction{&fact.OldBody, in, true}));
            Add(Make.Show(SpawnEnemyAction{enemy, enemy->Position, false, false}));
        } else {
            Add(Make.ExecuteVfx(in));
            // On the player's side the new body takes the place of the old one in a single action.
            Add(Make.Show(ReplacePlayerCharacterWithAction{&fact.OldBody, &fact.NewBody}));
        }
        Add(Make.ExecuteVfx(Make.EventVfx(TransformCharacterOut, fact.NewBody, source)));
        if (enemy) Add(Make.Call(&Provider::ToggleAllEnemyUI, true));
    }

    // Synergies

    void operator()(const Facts::AbilityReady& fact) const {
        Add(Make.Show(ShowAbilityReadyAction{&fact.Hero}));
    }
    void operator()(const Facts::Relinked& fact) const {
        Add(Make.Call(&Provider::RelinkCharacter, std::ref(fact.Hero)));
    }
    void operator()(const Facts::Unlinked& fact) const {
        // The group goes in as a snapshot, since its members may change again before this plays.
        Add(Make.Call(&Provider::UnlinkCharacter, std::ref(fact.Hero), ActionFactory::Snapshot(fact.Group)));
    }
    void operator()(const Facts::TutorialSynergiesFormed&) const {
        Add(Make.Call(&IPlaybackHost::OnSynergyAnimFinished));
    }

    void operator()(const Facts::SynergyJoined& fact) const {
        // Adds one action for each member. With a group of three that makes three to switch the
        // portraits off, the merge, and three to switch them on again.
        const auto setInteractable = [&](bool isInteractable) {
            for (Character* const member : fact.Group.Members())
                Add(Make.Call(&Provider::SetPortraitInteractable, std::ref(*member), isInteractable));
        };
        setInteractable(false);
        Add(Make.Call(&Provider::MergeCharacterToSynergy, ActionFactory::Snapshot(fact.Group),
                      CopyOf(fact.Joiners), CopyOf(fact.PortraitOrder)));
        setInteractable(true);
    }

    void operator()(const Facts::SynergyLeft& fact) const {
        Add(Make.Call(&Provider::RemoveCharacterFromSynergy, &fact.Member,
                      ActionFactory::Snapshot(fact.Group), fact.Unmerges, CopyOf(fact.PortraitOrder)));
        // Only the one who left is made interactable here, not the rest of the group.
        Add(Make.Call(&Provider::SetPortraitInteractable, std::ref(fact.Member), true));
    }

    // Enemies

    void operator()(const Facts::EnemySpawned& fact) const {
        IEnemyElementModel& element = fact.Element;
        Add(Make.Show(SpawnEnemyAction{&element, element.Position, false, fact.How == Manner::Clone}));
        // These are not introduced on arrival. An element that comes into view later is introduced
        // when its move is reported.
        if (fact.How == Manner::FromBehind || fact.How == Manner::Clone) return;

        Self.Innermost<WaveSequencer>()->Introduce(element, false);
        // The first phase has index 0 and gets no delay here.
        if (Make.Model.CurrentPhaseIndex() > 0) AddIntroDelay();
    }

    void operator()(const Facts::EnemyMoved& fact) const {
        IEnemyElementModel& element = fact.Element;
        const ActionPtr move =
            Make.Show(MoveEnemyAction{&element, element.Position, fact.Rows, fact.IsInitialPhase});
        // A move out of sight needs neither fade-in nor introduction.
        if (!fact.ComesIntoView) return Add(move);

        Add(Parallel({move, Make.ExecuteVfx(GetFadeInPayload(Make.Config, element))}));
        Self.Innermost<WaveSequencer>()->Introduce(element, true);
        AddIntroDelay();
    }

    /// Before the abilities of one that has just come.
    void AddIntroDelay() const {
        // A phase without a delay of its own waits 0. There must be a current phase.
        Add(DelayAction(Make.Model.GetCurrentPhase()->DelayIntroPassiveAbility.value_or(0)));
    }

    void operator()(const Facts::EnemySummoned& fact) const {
        // The order counts: the enemy is spawned before the summoning effect is added and shown
        // only after it. The count of enemies goes up by one at the end.
        IEnemyModel& enemy = fact.Enemy;
        Add(Make.Show(SpawnEnemyAction{&enemy, enemy.Position, true, false}));
        Add(Make.UpdateGridArrows());
        Add(Make.ExecuteVfx(GetSummoningPayload(fact)));
        Add(Make.Call(&Provider::ShowCharacter, std::ref(enemy)));
        Add(Make.Call(&Provider::ToggleAllEnemyUI, true));
        Add(Make.Call(&Provider::ModifyEnemiesCount, 1));
    }

    void operator()(const Facts::FieldAdvanced& fact) const {
        // The camera stays where it is only if this is a later phase, no new enemies came and no
        // further phase follows. The arrows are updated in either case.
        if (fact.IsInitialPhase || fact.HasNewEnemies || Make.Model.HasMorePhase())
            Add(Make.Show(MoveCameraAction{fact.Rows, fact.IsInitialPhase}));
        Add(Make.UpdateGridArrows());
    }

    void operator()(const Facts::EnemyTurnTaken& fact) const {
        // Only the step for the enemies' attacks opens this sequencer, so the fact has to come
        // within it.
        Self.Innermost<EnemyTurnSequencer>()->AddEnemyTurnInfo(fact.Enemy);
    }

    // Raid bosses

    void operator()(const Facts::PartMaterialized& fact) const {
        Add(Make.Call(&Provider::PlayPartSpawningEffect, &fact.Part));
    }
    void operator()(const Facts::PartActivated& fact) const { SetActivation(fact.Part, true); }
    void operator()(const Facts::PartWithdrew& fact) const { SetActivation(fact.Part, false); }
    void operator()(const Facts::PartReturned& fact) const {
        SetActivation(fact.Part, true);
        Add(Make.Call(&Provider::ToggleAllEnemyUI, true));
    }
    void operator()(const Facts::CloneStunned& fact) const {
        Add(Make.Call(&Provider::SetCloneStunned, &fact.Part, true));
    }
    void operator()(const Facts::CloneRecovered& fact) const {
        Add(Make.Call(&Provider::SetCloneStunned, &fact.Part, false));
    }
    void operator()(const Facts::StunCounterReset&) const {
        Add(Make.Call(&Provider::ResetRaidBossStunCounter));
    }
    void operator()(const Facts::StunCounterSetUp& fact) const {
        Add(Make.Call(&Provider::SetupRaidBossStunCounter, fact.WeakColor, fact.NbOfTilesToStun));
    }

    void SetActivation(RaidBossPartModel& part, bool isActivated) const {
        const ActionPtr action = Make.Call(&Provider::SetEnemyActivationState, std::ref(part), isActivated);
        // This mark has two readers: the next enemy's attack waits for actions that carry it, and
        // the pattern of a raid boss puts them first.
        action->IsHealthBarModifier = true;
        Add(action);
    }

    // The course of the battle

    void operator()(const Facts::TurnPassed& fact) const {
        // The flag changes when the action plays, so it follows the turn on the screen and not
        // that of the rules. The fact is copied, as it is gone by then.
        Add(ExecuteAction([&model = Make.Model, fact] { model.SetIsFeedbackPlayerTurn(fact.IsPlayerTurn); }));
        if (fact.IsPlayerTurn) Add(Make.Call(&IPlaybackHost::OnPlayerTurn));
    }
    void operator()(const Facts::MechanicsReset&) const { Add(Make.Call(&Provider::ResetMechanics)); }
    void operator()(const Facts::TilesManipulated& fact) const {
        // Passed by reference, so the mechanic must still exist when the action plays.
        Add(Make.Call(&Provider::SetTemporaryTileVisuals, std::cref(fact.Mechanic)));
    }
    void operator()(const Facts::MatchLimitStarted& fact) const {
        Add(Make.Call(&Provider::ShowMatchLimit, fact.Turns, !fact.FollowsAnother));
    }
    void operator()(const Facts::TimeLimitStarted& fact) const {
        Add(Make.Call(&Provider::ShowTimeLimit, fact.Seconds));
    }
    void operator()(const Facts::TurnsCountedDown& fact) const {
        Add(Make.Call(&Provider::UpdateMatchesLeft, fact.TurnsRemaining));
        // Compared for equality, so the warning sounds at 3 and not again at 2 or 1.
        if (fact.TurnsRemaining == NearBattleLossTurnsRemaining)
            Add(Make.Call(&Provider::PlaySound, Sound::BattleLossConditionNear));
    }
    void operator()(const Facts::NarrativeReached& fact) const {
        Add(Make.Show(InBattleNarrativeSequenceAction{fact.Sequence}));
    }
    void operator()(const Facts::BattleDecided& fact) const {
        // Not an action but a note to the command, which puts the outcome behind everything else
        // when it finishes.
        Self.Innermost<CommandSequencer>()->SetOutcome(fact.IsWon);
    }

    Recorder& Self;
    ActionFactory& Make;
};

// The Teller holds only references and lives for this one fact.
void Recorder::On(const BattleFact& fact) { std::visit(Teller{*this, _make}, fact); }

}  // namespace Havrel::Playback
