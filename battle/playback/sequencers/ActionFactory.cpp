/*
 * Turns the state of the battle models into playback actions, which the sequencers then put in
 * order. Health, charge, countdowns and tile positions are copied while an action is made, so a
 * call belongs at the point where the rules have reached the state to be shown. A null action
 * means that there is nothing to show, and the composites here are handed such nulls as they are.
 * Between calls the factory remembers the latest change of the board, the defeats of enemies still
 * to be awaited and the raid boss parts whose weak spot is on show.
 */
#include "battle/playback/sequencers/ActionFactory.h"

#include "battle/playback/sequencers/BattleVfxUtil.h"
#include "battle/rules/BattleController.h"
#include "battle/rules/BattleDesign.h"
#include "data/BattleConfig.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "models/battle/teams/SynergyGroupModel.h"

namespace Havrel::Playback {

// Apart from the delays, which are moved in, the factory keeps references, so the battle, its
// model and the services must outlive it.
ActionFactory::ActionFactory(BattleController& battle, IFeedbackFacade& facade,
                             IBattleActionProvider& provider, IPlaybackHost& host,
                             PlayerMovesInteractionObserver& gate, GridDelays delays)
    : Model(*battle.Model()),
      Config(*battle.Design().Config),
      Provider(provider),
      Host(host),
      Gate(gate),
      Delays(std::move(delays)),
      _facade(facade) {}

std::shared_ptr<FeedbackBattleAction> ActionFactory::Show(Feedback feedback) {
    const auto action = std::make_shared<FeedbackBattleAction>(std::move(feedback), _facade);
    Gate.Watch(*action);
    return action;
}

ActionPtr ActionFactory::LockInput() {
    // The lambda captures the factory, which must therefore still exist when the action runs.
    const ActionPtr action = ExecuteAction([this] { Model.AddInputLock(); });
    action->IsBoardBlocker = true;
    return action;
}

ActionPtr ActionFactory::UnlockInput() {
    return ExecuteAction([this] { Model.RemoveInputLock(); });
}

ActionPtr ActionFactory::WithInputLocked(ActionPtr action) {
    // The null check comes first so that no lock and unlock are made around nothing. Unlocking
    // stands last in the sequence, so input stays locked until the action is through.
    return action ? Sequential({LockInput(), std::move(action), UnlockInput()}) : nullptr;
}

ActionPtr ActionFactory::UpdateSpecial(Character& target) {
    const EnemyEquipmentModel* const equipment = Rules::AsEquipment(target);
    Character& charged = equipment ? equipment->Owner() : target;
    return Show(UpdateSpecialAction{&charged, charged.Special().Current(), charged.CanUseAbility()});
}

ActionPtr ActionFactory::ChangeHealth(Character& target, int damage) {
    return Show(ChangeHealthAction{
        &target, {.Target = &target, .Damage = damage, .TargetHealth = target.Health().Current()}});
}

ActionPtr ActionFactory::ChangeStatusEffect(Character& target, const std::shared_ptr<StatusEffect>& effect,
                                            bool add) {
    // All four conditions must hold: a character with full charge who is stunned is shown as
    // unable to use the ability.
    const bool canUseAbility =
        target.Special().IsFull() && !target.IsLockdown() && !target.IsStunned() && Rules::IsAlive(&target);
    return Show(ChangeStatusEffectAction{&target, effect, add, target.Special().Current(), canUseAbility});
}

ActionPtr ActionFactory::UpdateEnemyTurnCountdown(IEnemyModel& enemy) {
    const ICountdown& countdown = enemy.TurnCountdown();
    return Show(UpdateEnemyTurnCountdownAction{&enemy, countdown.DisplayText(), countdown.Elapsed()});
}

DamageInfo ActionFactory::AsItStands(DamageInfo attack) {
    // The attack came in by value, so the caller's own record keeps the numbers it had.
    attack.TargetHealth = attack.GetTarget().Health().Current();
    attack.TargetArmor = attack.GetTarget().Armor().Current();
    return attack;
}

ActionPtr ActionFactory::ReceiveHit(const DamageInfo& attack) {
    Character& target = attack.GetTarget();
    // Members of the player's team get no flinch, and the null simply drops out of the sequence.
    // For enemies the flinch precedes the change of health and armor, while the charge bar is
    // updated alongside.
    const ActionPtr flinch = target.IsOnPlayerTeam() ? nullptr : Show(EnemyHitAction{&target});
    return Parallel(
        {UpdateSpecial(target), Sequential({flinch, Show(ChangeHealthAndArmorAction{&target, attack})})});
}

ActionPtr ActionFactory::PlayBasicAttack(const DamageInfo& attack, bool isFinalAttack) {
    // There are two ways to end up without a payload: the attack has no attacker, or no effect
    // data is found for it.
    auto payload =
        attack.Attacker ? GetBasicAttackPayload(Config, *attack.Attacker, attack.GetTarget()) : std::nullopt;
    if (!payload) return nullptr;
    payload->IsFinalAttack = isFinalAttack;
    const ActionPtr action = Call(&IBattleActionProvider::PlayBasicAttack, *payload);
    action->IsBoardBlocker = true;
    return action;
}

ActionPtr ActionFactory::DefeatCharacter(Character& target) {
    RaidBossPartModel* const part = Rules::AsRaidBossPart(target);
    const bool isEquipment = Rules::AsEquipment(target);
    const ActionPtr defeat = Show(
        DefeatCharacterAction{&target,
                              part && part->IsMainPart() ? GetRaidBossDeathPayload(*part)
                                                         : EventVfx(BattleCharacterEventType::Death, target),
                              isEquipment});
    // Whoever is not an enemy needs neither the count, nor the arrows, nor the wait for dying
    // enemies.
    if (!target.AsEnemy()) return defeat;

    // Defeats that have finished playing are dropped here, so the list holds only those that may
    // still need waiting for.
    std::erase_if(_dyingEnemies, std::mem_fn(&BattleAction::IsCompleted));
    _dyingEnemies.push_back(defeat);
    // The count falls only for a character that counts as an enemy of its own. For a raid boss of
    // three parts it falls by one, with the main part, and not by three.
    return Sequential({defeat,
                       CountsAsEnemy(target) ? Call(&IBattleActionProvider::ModifyEnemiesCount, -1) : nullptr,
                       UpdateGridArrows()});
}

ActionPtr ActionFactory::WaitForAllEnemiesDeathAnimationFinished() {
    // The list is emptied as it is handed over, so a second call waits only for defeats recorded
    // after the first.
    return Monitored(std::exchange(_dyingEnemies, {}), Completion::Strict);
}

BattleVfxPayload ActionFactory::EventVfx(BattleCharacterEventType type, Character& target,
                                         const RecordType* source) const {
    return GetCharacterEventPayload(Config, type, target, source);
}

ActionPtr ActionFactory::ExecuteVfx(BattleVfxPayload payload) {
    return HasData(payload) ? Show(BattleVfxAction{std::move(payload)}) : nullptr;
}

ActionPtr ActionFactory::ChangeBoardAfter(ActionPtr earlier, ActionPtr change) {
    if (!change) return nullptr;
    // The bare change is remembered, not the sequence with its wait, so a later change waits for
    // this one itself. A null change has returned above and leaves the latest one in place.
    LatestBoardChange = change;
    // Once the earlier change is softly completed there is nothing left to wait for.
    if (earlier && earlier->IsSoftCompleted()) return change;
    return Sequential({Monitored({std::move(earlier)}), std::move(change)});
}

ActionPtr ActionFactory::MoveAndCreateTiles(const MatchData& board, float speed, bool isSwap) {
    if (board.GetMovedTiles().empty() && board.GetAddedTiles().empty()) return nullptr;
    return Show(MoveAndCreateTilesAction{WhereTheyStand(board.GetMovedTiles()),
                                         WhereTheyStand(board.GetAddedTiles()), isSwap, speed});
}

ActionPtr ActionFactory::UpdateGridArrows() {
    const auto enemies = Model.EnemyTeam.ActiveEnemies();
    return Show(UpdateGridArrowsAction{{enemies.begin(), enemies.end()}});
}

ActionPtr ActionFactory::UpdateWeakSpots() {
    Actions changes;
    for (RaidBossPartModel* const part : Model.EnemyTeam.RaidBossParts()) {
        const auto& spot = part->WeakSpot;
        // A part without a weak spot and one whose spot is completed are treated alike. The set
        // remembers what is shown: a spot open during two calls is created by the first only, and
        // after it closes it is removed once.
        if (!spot || spot->IsCompleted()) {
            if (_partsWithWeakSpot.Remove(part))
                changes.push_back(Call(&IBattleActionProvider::RemoveRaidBossWeakPoint, std::ref(*part)));
        } else if (_partsWithWeakSpot.Add(part)) {
            // Call copies its arguments, so std::ref is needed to pass on the part itself. Column
            // and remaining hits are copied as they are now.
            changes.push_back(Call(&IBattleActionProvider::CreateRaidBossWeakPoint, std::ref(*part),
                                   spot->ColumnOffset(), spot->HitsLeftToStun()));
        }
    }
    return Parallel(std::move(changes));
}

IBattleActionProvider::Group ActionFactory::Snapshot(const SynergyGroupModel& group) {
    // The copy keeps later changes of the group out of an action that has yet to play.
    return std::make_shared<const SynergyGroupModel>(group);
}

std::vector<TileMove> WhereTheyStand(const MatchData::Tiles& tiles) {
    // The tiles are shared with the board and may move on before playback, hence the coordinates
    // are stored beside them.
    std::vector<TileMove> moves;
    for (const TilePtr& tile : tiles)
        moves.push_back({tile, tile->Coordinates()});
    return moves;
}

bool CountsAsEnemy(Character& character) noexcept {
    const RaidBossPartModel* const part = Rules::AsRaidBossPart(character);
    return part ? part->IsMainPart() : character.AsEnemy() != nullptr;
}

}  // namespace Havrel::Playback
