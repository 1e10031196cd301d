#pragma once

#include "battle/playback/IBattleActionProvider.h"
#include "battle/playback/IFeedbackFacade.h"
#include "battle/playback/IPlaybackHost.h"
#include "battle/playback/PlayerMovesInteractionObserver.h"
#include "battle/playback/actions/Composites.h"
#include "battle/playback/actions/Steps.h"
#include "battle/playback/payloads/GridDelays.h"
#include "battle/rules/Characters.h"
#include "data/BattleCharacterEventType.h"
#include "match3/board/MatchData.h"
#include "models/battle/BattleModel.h"
#include "support/collections/OrderedSet.h"

namespace Havrel {
class BattleController;
struct BattleConfig;
}  // namespace Havrel

namespace Havrel::Playback {

using Rules::Character;
using Rules::Characters;

/// Makes the single actions, with the values that the models have at that moment.
class ActionFactory {
public:
    ActionFactory(BattleController& battle, IFeedbackFacade& facade, IBattleActionProvider& provider,
                  IPlaybackHost& host, PlayerMovesInteractionObserver& gate, GridDelays delays);

    BattleModel& Model;
    const BattleConfig& Config;
    IBattleActionProvider& Provider;
    IPlaybackHost& Host;
    PlayerMovesInteractionObserver& Gate;
    const GridDelays Delays;

    std::shared_ptr<FeedbackBattleAction> Show(Feedback feedback);

    /// Calls the provider or the host with copies of the arguments, and steps the routine if there is one.
    template <class Result, class Receiver, class... Parameters, class... Arguments>
    ActionPtr Call(Result (Receiver::*function)(Parameters...), Arguments... arguments) {
        const auto call = [=, &receiver = ReceiverOf<Receiver>()](auto... softComplete) -> Result {
            return (receiver.*function)(arguments..., softComplete...);
        };
        if constexpr (std::is_void_v<Result>) {
            return ExecuteAction(call);
        } else if constexpr (sizeof...(Parameters) > sizeof...(Arguments)) {
            return ExecuteProcess([call](std::function<void()> softComplete) { return call(softComplete); });
        } else {
            return ExecuteProcess([call] { return call(); });
        }
    }

    ActionPtr LockInput();
    ActionPtr UnlockInput();
    /// Null for null.
    ActionPtr WithInputLocked(ActionPtr action);

    // Bars

    /// Equipment shows the charge of its owner.
    ActionPtr UpdateSpecial(Character& target);
    ActionPtr ChangeHealth(Character& target, int damage);
    ActionPtr ChangeStatusEffect(Character& target, const std::shared_ptr<StatusEffect>& effect, bool add);
    ActionPtr UpdateEnemyTurnCountdown(IEnemyModel& enemy);

    // Attacks

    /// The attack with what its target has left now.
    static DamageInfo AsItStands(DamageInfo attack);
    /// An enemy flinches, and the bars change.
    ActionPtr ReceiveHit(const DamageInfo& attack);
    ActionPtr PlayBasicAttack(const DamageInfo& attack, bool isFinalAttack = false);
    ActionPtr DefeatCharacter(Character& target);
    /// All defeats of enemies that have been recorded so far.
    ActionPtr WaitForAllEnemiesDeathAnimationFinished();

    // Effects

    BattleVfxPayload EventVfx(BattleCharacterEventType type, Character& target,
                              const RecordType* source = nullptr) const;
    /// Null without data.
    ActionPtr ExecuteVfx(BattleVfxPayload payload);

    // The board and the field

    /// The one that was recorded last. Changes of the board are shown in the order of the rules, even those
    /// of effects that play side by side.
    ActionPtr LatestBoardChange;
    /// It waits for the one that was the latest when its scope began, and is the latest from now on.
    ActionPtr ChangeBoardAfter(ActionPtr earlier, ActionPtr change);

    ActionPtr MoveAndCreateTiles(const MatchData& board, float speed, bool isSwap = false);
    ActionPtr UpdateGridArrows();
    /// Shows those that have opened since the last call, and takes away those that have closed.
    ActionPtr UpdateWeakSpots();
    static IBattleActionProvider::Group Snapshot(const SynergyGroupModel& group);

private:
    template <class Receiver>
    Receiver& ReceiverOf() const noexcept {
        return std::get<Receiver&>(std::tie(Provider, Host));
    }

    IFeedbackFacade& _facade;
    Actions _dyingEnemies;
    OrderedSet<RaidBossPartModel*> _partsWithWeakSpot;
};

std::vector<TileMove> WhereTheyStand(const MatchData::Tiles& tiles);
/// A part of a raid boss is one enemy with all others.
bool CountsAsEnemy(Character& character) noexcept;

}  // namespace Havrel::Playback
