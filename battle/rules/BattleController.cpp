/*
 * Puts one gate in front of the rules of a battle. Most commands check their preconditions first
 * and then go through Run, which refuses nesting, opens a scope of the command's kind, calls the
 * rule and, if it accepts, runs the follow-ups before returning. The methods share one
 * BattleState, with its model, its listeners and the IsInCommand flag. Flee, SetAutoPlayEnabled
 * and the times in SetClock write to the state outside Run, and so without a scope of their own.
 */
#include "battle/rules/BattleController.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "battle/rules/ai/BoardHint.h"
#include "battle/rules/damage/Damage.h"
#include "battle/rules/turns/BattleItems.h"
#include "battle/rules/turns/BattleStart.h"
#include "battle/rules/turns/Cascades.h"
#include "battle/rules/turns/FollowUps.h"
#include "battle/rules/turns/Mechanics.h"
#include "battle/rules/turns/Moves.h"
#include "battle/rules/turns/Outcome.h"
#include "battle/rules/turns/PowerMoves.h"
#include "battle/rules/turns/Synergies.h"
#include "battle/rules/turns/TileTargets.h"
#include "data/BattleReportPayload.h"

namespace Havrel {
namespace {

using Rules::BattleState;
using CommandKind = Scopes::Command::Kind;

/// Runs a command and all that follows from it. One that is given from within another is refused.
template <class Command>
bool Run(BattleState& battle, Scopes::Command kind, Command command) {
    // A listener or rule that calls a command while another is running gets false here, before any
    // scope is opened.
    if (battle.IsInCommand) return false;
    // The destructor clears the flag on every way out, exceptions included. As busy is declared
    // before scope, it is destroyed after it, so commands are still refused while the scope
    // closes.
    const struct Busy {
        bool& IsInCommand;
        ~Busy() { IsInCommand = false; }
    } busy{battle.IsInCommand = true};

    const auto scope = battle.Open(kind);
    const bool isAccepted = command();
    // The scope is already open when the rule decides, so a command refused by its rule has opened
    // and closed one too, but has no follow-ups.
    if (isAccepted) Rules::RunFollowUps(battle);
    return isAccepted;
}

bool IsActiveHero(const BattleState& battle, const IBattleCharacterModel& hero) {
    return std::ranges::count(battle.Model.PlayerTeam.Active(), &hero) > 0;
}

bool CastPowerMove(BattleState& battle, IBattleCharacterModel& hero, bool isAutoplay) {
    return Run(battle, {CommandKind::PowerMove, isAutoplay},
               [&] { return Rules::UsePowerMove(battle, hero); });
}

}  // namespace

BattleController::BattleController(std::shared_ptr<BattleDesign> design, BattleSetup setup)
    : _battle(std::make_unique<BattleState>(std::move(design), std::move(setup))) {}

// Defined here because the header only declares BattleState, and unique_ptr needs the complete
// type to delete it.
BattleController::~BattleController() = default;

void BattleController::AddListener(IBattleListener& listener) { _battle->Listeners.Add(listener); }
void BattleController::RemoveListener(IBattleListener& listener) { _battle->Listeners.Remove(listener); }

const std::shared_ptr<BattleModel>& BattleController::Model() const noexcept { return _battle->SharedModel; }
const BattleDesign& BattleController::Design() const noexcept { return _battle->Design; }
const TileGrid& BattleController::Grid() const noexcept { return _battle->Board.TileGrid; }

std::span<IBattleCharacterModel* const> BattleController::PortraitOrder() const noexcept {
    return _battle->Portraits.Slots();
}

bool BattleController::Start() {
    if (_battle->Model.BattleHasStarted() || _battle->Model.HasBattleEnded()) return false;
    return Run(*_battle, {CommandKind::Start}, [&] {
        Rules::StartBattle(*_battle);
        return true;
    });
}

bool BattleController::Swap(const TileSwap& swap) {
    return Run(*_battle, {CommandKind::Move}, [&] { return Rules::SwapTiles(*_battle, swap); });
}

bool BattleController::Tap(Vector2Int coordinates) {
    return Run(*_battle, {CommandKind::Move}, [&] { return Rules::ActivateTile(*_battle, coordinates); });
}

bool BattleController::UsePowerMove(IBattleCharacterModel& hero) {
    // The checks come before Run, so a hero who is not active is turned away without a scope being
    // opened.
    return _battle->IsRunning() && IsActiveHero(*_battle, hero) && CastPowerMove(*_battle, hero, false);
}

bool BattleController::UseBattleItem(const BattleItemUse& use,
                                     std::span<IBattleCharacterModel* const> targets) {
    return _battle->IsRunning() &&
           Run(*_battle, {CommandKind::Item}, [&] { return Rules::UseBattleItem(*_battle, use, targets); });
}

bool BattleController::UnlinkFromSynergy(IBattleCharacterModel& hero) {
    return _battle->IsRunning() &&
           Run(*_battle, {CommandKind::Link}, [&] { return Rules::UnlinkFromSynergy(*_battle, hero); });
}

bool BattleController::RelinkToSynergy(IBattleCharacterModel& hero) {
    return _battle->IsRunning() && IsActiveHero(*_battle, hero) &&
           Run(*_battle, {CommandKind::Link}, [&] { return Rules::RelinkToSynergy(*_battle, hero); });
}

bool BattleController::Focus(IEnemyModel* enemy) {
    BattleModel& model = _battle->Model;
    if (!_battle->IsRunning() || model.AutoPlayEnabled) return false;
    // Null passes this check and clears the focus; an enemy has to be among the active ones.
    if (enemy && std::ranges::count(model.EnemyTeam.Active(), enemy) == 0) return false;
    return Run(*_battle, {CommandKind::Focus}, [&] {
        model.FocusedEnemy = enemy;
        _battle->Tell(Facts::FocusChanged{});
        return true;
    });
}

void BattleController::SetAutoPlayEnabled(bool isEnabled) {
    // Focus refuses while autoplay is on, so the flag has to be off before the focus can be
    // cleared. The wanted value is set last.
    _battle->Model.AutoPlayEnabled = false;
    if (_battle->Model.FocusedEnemy) Focus(nullptr);
    _battle->Model.AutoPlayEnabled = isEnabled;
}

bool BattleController::AutoplayStep() {
    BattleState& battle = *_battle;
    // Run would refuse a nested step as well, but only after the AIs had been asked.
    if (!battle.IsRunning() || battle.IsInCommand) return false;

    // A cast that returns false lets the loop go on to the next hero, so it walks a copy that
    // stays intact if the cast changes the active team. At most one cast is accepted per step, and
    // a tile move is sought only when there was none.
    for (IBattleCharacterModel* const hero : Rules::CopyOf(battle.Model.PlayerTeam.Active())) {
        if (hero->CanUseAbility() && battle.HeroesAi.ShouldUsePowermove(battle, *hero) &&
            CastPowerMove(battle, *hero, true))
            return true;
    }

    const auto move = battle.TilesAi.SelectTilesForMatch(battle.Board, battle.Model);
    return move && Run(battle, {CommandKind::Move, true}, [&] {
               // A move from (2, 3) to (2, 3) is a tap, while one from (2, 3) to (2, 4) is a swap.
               return move->FromCoord == move->ToCoord ? Rules::ActivateTile(battle, move->FromCoord)
                                                       : Rules::SwapTiles(battle, *move);
           });
}

void BattleController::SetClock(std::int64_t secondsElapsed, std::optional<float> secondsRemaining) {
    // Once the battle has ended, neither time changes any more.
    if (_battle->Model.HasBattleEnded()) return;
    _battle->SecondsElapsed = secondsElapsed;
    if (!secondsRemaining) return;

    _battle->Model.TimeRemainingInSeconds = *secondsRemaining;
    // Exactly 0 seconds does not lose the battle yet; -0.1 does, provided there is a time limit
    // and the battle is running.
    if (*secondsRemaining >= 0 || !IsClockRunning()) return;
    Run(*_battle, {CommandKind::Clock}, [&] {
        Rules::CheckTimeLimitMechanic(*_battle);
        return true;
    });
}

bool BattleController::Flee() {
    BattleModel& model = _battle->Model;
    // Flee does not go through Run, so it has to check for a running command itself. The quit flag
    // and the status are set first, so MakeResults works on a battle already marked as over.
    if (model.HasBattleEnded() || _battle->IsInCommand) return false;
    model.BattleReportPayload->HasQuit = true;
    model.BattleStatus = BattleStateStatus::Processed;
    Rules::MakeResults(*_battle);
    return true;
}

bool BattleController::Decide(bool isWon) {
    return _battle->IsRunning() && Run(*_battle, {CommandKind::Clock}, [&] {
               Rules::Decide(*_battle, isWon);
               return true;
           });
}

bool BattleController::FillCharges(bool playerTeam) {
    BattleState& battle = *_battle;
    const auto fill = [&](IBattleCharacterModel& character) {
        auto& charge = character.Special();
        // A full character is skipped: nobody is told of a charge, and no gain is raised.
        if (charge.IsFull()) return;
        // Has to be computed before SetCurrent, or a hero's gain would be 0. Heroes report what
        // was missing and enemies the whole maximum: at 40 of 100, a hero gives 60 and an enemy
        // 100.
        const double gained = playerTeam ? charge.Max() - charge.Current() : charge.Max();
        charge.SetCurrent(charge.Max());
        battle.Tell(Facts::ChargeSet{character});
        Rules::RaiseChargeGained(battle, &character, character, gained);
    };
    return battle.IsRunning() && Run(battle, {CommandKind::Link}, [&] {
               // A copy, as what hears of a charge may change the team.
               for (IBattleCharacterModel* const character :
                    std::vector(playerTeam ? battle.Model.PlayerTeam.All() : battle.Model.EnemyTeam.Active()))
                   fill(*character);
               // Runs once after the loop, when the heroes' charges are all full.
               if (playerTeam) Rules::UpdatePortraits(battle, false);
               return true;
           });
}

bool BattleController::SolveGrid(bool forceShuffle) {
    return _battle->IsRunning() && Run(*_battle, {CommandKind::Item}, [&] {
               Rules::SolveGrid(*_battle, forceShuffle);
               return true;
           });
}

bool BattleController::IsClockRunning() const noexcept {
    return _battle->HasTimeLimit && _battle->IsRunning();
}

std::optional<TileSwap> BattleController::FindHint() {
    return Rules::FindHint(_battle->Board, _battle->HintRandom);
}

void BattleController::UpdateBattleItemTargets(const BattleItemResource& item) {
    Rules::UpdateBattleItemTargets(*_battle, item);
}

bool BattleController::GetTargetFocusArrowState(const IEnemyModel& enemy) const {
    return Rules::CanBeSingledOut(_battle->Model.EnemyTeam, enemy);
}

}  // namespace Havrel
