/*
 * Opens a sequencer when the rules enter a scope and finishes it when they leave, so the open ones
 * are nested as the scopes are. Recorder::Begin lets an Opener choose the kind: a sequencer of its
 * own, or a group with a function that joins what was collected into one action. Recorder::End
 * takes the innermost off and finishes it. Each Begin needs its End, and a command must be the
 * outermost scope, since the others take the one on top as their parent.
 */
#include <algorithm>

#include "battle/playback/sequencers/CascadeSequencer.h"
#include "battle/playback/sequencers/CommandSequencer.h"
#include "battle/playback/sequencers/EffectSequencer.h"
#include "battle/playback/sequencers/EnemyTurnSequencer.h"
#include "battle/playback/sequencers/Recorder.h"
#include "battle/playback/sequencers/SynergySequencer.h"
#include "battle/playback/sequencers/WaveSequencer.h"
#include "models/battle/raid-boss/RaidBossModel.h"

namespace Havrel::Playback {
namespace {

using Provider = IBattleActionProvider;

ActionPtr Together(Actions actions) { return Parallel(std::move(actions)); }
ActionPtr InOrder(Actions actions) { return Sequential(std::move(actions)); }
ActionPtr OneByOne(Actions actions) { return Sequential(std::move(actions), Completion::Strict); }

/// Casts that play side by side still hit each target in the order of the rules, and defeat it last.
ActionPtr SideBySide(Actions casts) {
    // Null for other actions, which keeps them out of the order.
    const auto targetOf = [](const BattleAction& action) -> const Character* {
        if (const auto* const hit = FeedbackOf<ChangeHealthAndArmorAction>(action)) return hit->Target;
        const auto* const defeat = FeedbackOf<DefeatCharacterAction>(action);
        return defeat ? defeat->Target : nullptr;
    };
    // If two casts hit the same target, the hit of the second waits for the last one of the first.
    // Changes to different targets may overlap.
    OrderedDictionary<const Character*, ActionPtr> latest;
    for (const ActionPtr& cast : casts) {
        const Actions changes = GetAllSubActions(cast, targetOf);
        for (const ActionPtr& change : changes) {
            if (const ActionPtr* const earlier = latest.Find(targetOf(*change)))
                static_cast<FeedbackBattleAction&>(*change).After.push_back(*earlier);
        }
        // Only after the whole cast has been linked, so that its own changes do not wait for each
        // other.
        for (const ActionPtr& change : changes)
            latest.Set(targetOf(*change), change);
    }
    return Parallel(std::move(casts));
}

/// The parts make way before the minions come, though the rules only know afterwards that any do.
ActionPtr WithdrawalsFirst(Actions actions) {
    // Nulls must go first, as the partition looks into each action.
    std::erase(actions, nullptr);
    // Stable, so both groups keep their order: minion, withdrawal A, minion, withdrawal B becomes
    // A, B and then the two minions.
    std::ranges::stable_partition(actions,
                                  [](const ActionPtr& action) { return action->IsHealthBarModifier; });
    return OneByOne(std::move(actions));
}

}  // namespace

struct Recorder::Opener {
    using Opened = std::unique_ptr<Sequencer>;

    template <class Kind, class... Arguments>
    Opened Open(Arguments&&... arguments) const {
        return std::make_unique<Kind>(Make, &Self.Top(), std::forward<Arguments>(arguments)...);
    }
    /// For those that the rules only open within one kind of scope.
    template <class Kind, class Parent, class... Arguments>
    Opened OpenIn(Arguments&&... arguments) const {
        // Throws std::bad_cast if another kind of scope is on top.
        return std::make_unique<Kind>(Make, dynamic_cast<Parent&>(Self.Top()),
                                      std::forward<Arguments>(arguments)...);
    }
    Opened Group(GroupSequencer::Join join) const { return Open<GroupSequencer>(std::move(join)); }

    Opened operator()(const Scopes::Command& command) const {
        return std::make_unique<CommandSequencer>(Make, Self._master, command);
    }
    Opened operator()(const Scopes::Cascade& cascade) const {
        return OpenIn<CascadeSequencer, CascadesSequencer>(cascade);
    }
    Opened operator()(const Scopes::Tile& tile) const {
        return OpenIn<TileSequencer, CascadeSequencer>(tile);
    }
    Opened operator()(const Scopes::Hit& hit) const { return Open<HitSequencer>(hit.Attack); }
    Opened operator()(const Scopes::Defeat& defeat) const { return Open<DefeatSequencer>(defeat.Character); }
    Opened operator()(const Scopes::Trigger& trigger) const {
        // A bare trigger shows nothing of its own, only what happens within it.
        return trigger.IsBare ? Group(InOrder) : Open<TriggerSequencer>();
    }
    Opened operator()(const Scopes::Effect&) const { return Open<EffectSequencer>(); }
    Opened operator()(const Scopes::Synergy& synergy) const { return Open<SynergySequencer>(synergy.Group); }
    Opened operator()(const Scopes::ForcedCasts& casts) const {
        return Group(casts.AreParallel ? SideBySide : InOrder);
    }

    Opened operator()(const Scopes::Cast& cast) const {
        // Looks at the surrounding scopes only, as the new one is not open yet. An ability cast
        // within another ability does not count as the synergy's, even inside a synergy.
        const bool isInSynergy = Self.Innermost<SynergySequencer>() && !Self.Innermost<AbilitySequencer>();
        return Open<AbilitySequencer>(cast, isInSynergy);
    }

    Opened operator()(const Scopes::SynergyMember& member) const {
        // The member is copied because the function runs only when the scope ends. The synergy
        // lies further down among the open sequencers and is still there then.
        return Group([synergy = Self.Innermost<SynergySequencer>(), member](Actions casts) {
            return synergy->AddMember(member.Member, std::move(casts));
        });
    }

    Opened operator()(const Scopes::GemShot& shot) const {
        return Group([effect = Self.Innermost<EffectSequencer>(), shot](Actions reactions) {
            effect->AddShot(shot, InOrder(std::move(reactions)));
            // The effect has taken the reactions, so nothing is left for the parent. Handing them
            // on as well would play them twice.
            return nullptr;
        });
    }

    Opened operator()(const Scopes::EnemyCharge& charge) const {
        return Group([&make = Make, charge](Actions reactions) {
            // The charge is shown while the reactions to it play, not before them.
            return Parallel({make.UpdateSpecial(charge.Enemy), Together(std::move(reactions))});
        });
    }

    Opened operator()(const Scopes::EnemyAction& action) const {
        auto* const turn = dynamic_cast<EnemyTurnSequencer*>(&Self.Top());
        if (!turn) {
            // A raid boss casts its pattern before the attacks.
            return Group(
                [&make = Make](Actions casts) { return make.WithInputLocked(InOrder(std::move(casts))); });
        }
        // The turn keeps the action and decides when it starts, so the parent gets null here too.
        return Group([turn, action](Actions actions) {
            turn->AddAttack(action.Enemy, InOrder(std::move(actions)));
            return nullptr;
        });
    }

    Opened operator()(Scopes::Step step) const {
        using Step = Scopes::Step;
        switch (step) {
            case Step::Together:
                return Group(Together);
            case Step::InOrder:
            case Step::Portraits:
                return Group(InOrder);
            case Step::OneByOne:
                return Group(OneByOne);
            case Step::Pattern:
                return Group(WithdrawalsFirst);
            case Step::Opening:
            case Step::NextWave:
            case Step::Advance:
                return Open<WaveSequencer>(step);
            case Step::StartAbilities:
                return StartAbilities();
            case Step::Cascades:
                return Open<CascadesSequencer>();
            case Step::EnemyTurn:
                // Marked on opening, before the group has added its action, so that the whole
                // enemy turn falls behind the mark. In any other scope there is nothing to mark.
                if (auto* const command = dynamic_cast<CommandSequencer*>(&Self.Top()))
                    command->BeginPostBoardActions();
                return Group(InOrder);
            case Step::EnemyAttacks:
                return Open<EnemyTurnSequencer>();
            case Step::Clones:
                return Clones();
        }
        return Group(InOrder);
    }

    Opened StartAbilities() const {
        // The host hears of the start of play only after the last of these casts.
        return Group([&make = Make](Actions casts) {
            return Sequential({make.Call(&IPlaybackHost::OnBoardSpawned), InOrder(std::move(casts)),
                               make.Call(&IPlaybackHost::OnPlayStarted)});
        });
    }

    /// They can be hit already, so input stays locked from now until they are seen.
    Opened Clones() const {
        Make.Model.AddInputLock();
        // The unlock at the end gives back the lock taken above, so new steps belong before it.
        // The boss must exist, as it is dereferenced here.
        return Group([&make = Make, boss = Make.Model.EnemyTeam.RaidBossModel](Actions clones) {
            return OneByOne({make.Call(&Provider::WaitForIntroductionDone, boss), InOrder(std::move(clones)),
                             make.Call(&Provider::AssignIdToRaidbossInstanceParts, std::ref(*boss)),
                             make.UpdateGridArrows(), make.Call(&Provider::ToggleAllEnemyUI, true),
                             make.UnlockInput()});
        });
    }

    Recorder& Self;
    ActionFactory& Make;
};

// The Opener runs before the push, so the sequencer on top is still the parent.
void Recorder::Begin(const BattleScope& scope) { _open.push_back(std::visit(Opener{*this, _make}, scope)); }

void Recorder::End() {
    // Taken off before it finishes, so that the parent is on top again by then. Something must be
    // open.
    const std::unique_ptr<Sequencer> ended = std::move(_open.back());
    _open.pop_back();
    ended->Finish();
}

}  // namespace Havrel::Playback
