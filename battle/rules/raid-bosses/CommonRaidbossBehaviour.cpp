/*
 * Runs the common turn of a raid boss and holds the steps that special bosses reuse. A turn ticks
 * the boss, looks up the pattern due at its elapsed turns, cleanses the main part and then casts
 * the pattern's abilities one by one. Cleansing, reviving and stunning are themselves casts of
 * abilities that the configuration names, so they take the same path as other abilities.
 * MakeRaidbossBehaviour picks the class that drives a boss.
 */
#include "battle/rules/raid-bosses/CommonRaidbossBehaviour.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/raid-bosses/DrumaxisRaidbossBehaviour.h"
#include "battle/rules/raid-bosses/MorvokhRaidbossBehaviour.h"
#include "battle/rules/turns/Phases.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPattern.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/logging/CrashReporter.h"

namespace Havrel::Rules {

void CommonRaidbossBehaviour::SpawnRaidbossParts(bool isInitialPhase) {
    for (RaidBossPartModel* const part : _boss.Parts())
        SpawnPart(*part, isInitialPhase);
}

void CommonRaidbossBehaviour::SpawnPart(RaidBossPartModel& part, bool isInitialPhase, bool isClone) {
    using enum Facts::EnemySpawned::Manner;
    _battle.Model.EnemyTeam.Add(part);
    part.MoveToInitialPosition();
    // The row is read from the part's position, so the part has to be moved to its initial place
    // before this.
    SpawnEnemy(_battle, part,
               {isClone ? Clone : BossPart, part.Position.Row, part.TurnCountdown().Count(), isInitialPhase});
}

void CommonRaidbossBehaviour::ExecuteRaidBossTurn() {
    // While the main part is untargetable the boss isn't even ticked, and no pattern is looked up.
    if (_boss.MainPart().IsUntargetable) return;
    // The tick precedes the lookup, which goes by the elapsed turns of the boss.
    _boss.OnTurnTick();
    HandleRaidBossPhaseChange();
}

void CommonRaidbossBehaviour::HandleRaidBossPhaseChange() {
    const RaidBossPattern* const pattern = DuePattern();
    if (!pattern) return;
    CleanseDoTs(_boss.MainPart());
    CastPatternAbilities(*pattern);
}

const RaidBossPattern* CommonRaidbossBehaviour::DuePattern() const {
    // Asks the team and not the boss: without an active main part no pattern is due, whatever the
    // turn.
    const RaidBossPartModel* const main = _battle.Model.EnemyTeam.ActiveRaidBossMainPart();
    return main ? main->GetPatternToActivateForTurn(_boss.ElapsedTurns()) : nullptr;
}

void CommonRaidbossBehaviour::Cast(const CompiledAbility* ability, Character& caster, Character* target) {
    // All that is cast through here has level 1 and counts as a raid boss pattern, even the stun,
    // whose caster is a hero.
    _battle.Abilities.CastAbility({ability, &caster, 1, AbilityType::RaidBossPattern, target});
}

void CommonRaidbossBehaviour::CastPatternAbilities(const RaidBossPattern& pattern) {
    for (const DataReference& ability : pattern.AbilitiesToCast) {
        // Each ability gets an enemy action of its own, which ends before the next one begins.
        const auto scope = _battle.Open(Scopes::EnemyAction{_boss.MainPart()});
        Cast(_battle.Design.GetAbility(std::optional(ability)), _boss.MainPart());
    }
}

void CommonRaidbossBehaviour::CleanseDoTs(RaidBossPartModel& part) {
    Cast(_battle.Design.GetAbility(_battle.Config.CleanseDoTRaidBossAbility), part);
}

void CommonRaidbossBehaviour::ReviveRaidBossSecondaryPart(RaidBossPartModel& part) {
    // The part to revive is the caster of its own revival, and the main part is passed as the
    // target.
    Cast(_battle.Design.GetAbility(std::optional(_battle.Config.ReviveRaidBossSecondaryPartAbility)), part,
         &_boss.MainPart());
}

void CommonRaidbossBehaviour::CastRaidBossBasicAttack(RaidBossPartModel& part) {
    _battle.Abilities.CastAbility({.Ability = _battle.Design.GetAbility(part.BasicAttackAbility()),
                                   .Caster = &part,
                                   .AbilityLevel = RaidBossPartModel::BasicAttackAbilityLevel,
                                   .AbilityType = AbilityType::RaidBossBasicAttack,
                                   .AnimationTrigger = "toBasicAttack"});
}

void CommonRaidbossBehaviour::StunRaidBoss() {
    const auto& heroes = _battle.Model.PlayerTeam.Active();
    const auto found = std::ranges::find_if(heroes, IsAlive);
    // The stun needs a living hero as its caster, so without one nothing is cast.
    if (found == heroes.end()) return;

    Character& hero = **found;
    const CompiledAbility* const stun =
        _battle.Design.GetAbility(std::optional(_battle.Config.StunRaidBossAbility));
    const auto scope = _battle.Open(Scopes::Step::Together);
    for (RaidBossPartModel* const part : EnemyTeamModel::Parts(_battle.Model.EnemyTeam.RaidBossParts())) {
        if (IsAlive(part)) Cast(stun, hero, part);
    }
}

bool CommonRaidbossBehaviour::ActivateLivingParts() {
    const auto& parts = _battle.Model.EnemyTeam.RaidBossParts();
    const auto scope = _battle.Open(Scopes::Step::Together);
    for (RaidBossPartModel* const part : parts) {
        if (IsAlive(part)) _battle.Tell(Facts::PartActivated{*part});
    }
    // Also false when the team has no raid boss parts at all.
    return std::ranges::any_of(parts, IsAlive);
}

std::unique_ptr<CommonRaidbossBehaviour> MakeRaidbossBehaviour(BattleState& battle, RaidBossModel& boss) {
    const auto& asset = boss.Data().RaidbossBehaviourData;
    const RaidbossBehaviourKind* const kind =
        asset ? battle.Setup.RaidbossBehaviours.Find(asset->Guid) : nullptr;
    // Logged when the boss names no behaviour and also when the set-up doesn't know the guid. A
    // boss set up as Common gets the same class without this message.
    if (!kind) CrashReporter::Current().Log("[Raidboss] Loading Common Raidboss behaviour as a fallback");

    switch (kind ? *kind : RaidbossBehaviourKind::Common) {
        case RaidbossBehaviourKind::Morvokh:
            return std::make_unique<MorvokhRaidbossBehaviour>(battle, boss);
        case RaidbossBehaviourKind::MorvokhPhase3:
            return std::make_unique<MorvokhPhase3RaidbossBehaviour>(battle, boss);
        case RaidbossBehaviourKind::Drumaxis:
            return std::make_unique<DrumaxisRaidbossBehaviour>(battle, boss);
        case RaidbossBehaviourKind::WyssandraEpic:  // it only dies in a way of its own
        case RaidbossBehaviourKind::Common:
            break;
    }
    return std::make_unique<CommonRaidbossBehaviour>(battle, boss);
}

}  // namespace Havrel::Rules
