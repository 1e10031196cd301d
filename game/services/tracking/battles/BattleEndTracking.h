#pragma once

#include "game/services/tracking/battles/UpiGameplayEpisodeDi2Analytics.h"
#include "game/services/tracking/battles/UpiPvpPlayerDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"

namespace Havrel {

class PlayerStateService;
class PvpModel;

/// Reports the end of a battle: an item action for what it changed, and an episode or a PvP match.
class BattleEndTracking final : public TrackingFacade {
public:
    BattleEndTracking(Ref<TrackingChannel> channel, Ref<ItemActionDi2Analytics> itemActions,
                      Ref<UpiGameplayEpisodeDi2Analytics> episodes, Ref<UpiPvpPlayerDi2Analytics> matches,
                      Ref<PvpModel> pvp, Ref<PlayerStateService> state, Ref<IDatabaseService> database);

    /// For each battle, before it is played: its end changes the trophies.
    void FillBattleTrackingDetailsAtStartup(const BattleModel& battle);
    /// Once the server has answered, or the player has fled. The report must have the stars by then.
    EventId SendBattleEndTrackingEvent(const BattleModel& battle, const AmountsByUid& deltas = {},
                                       bool lostByTimeout = false);

private:
    BattleFacts Gather(const BattleModel& battle, bool lostByTimeout) const;
    EventId Send(const BattleModel& battle, const BattleFacts& facts, const AmountsByUid& deltas);

    const Ref<ItemActionDi2Analytics> _itemActions;
    const Ref<UpiGameplayEpisodeDi2Analytics> _episodes;
    const Ref<UpiPvpPlayerDi2Analytics> _matches;
    const Ref<PvpModel> _pvp;
    const Ref<PlayerStateService> _state;
    const Ref<IDatabaseService> _database;
    PvpMatchStart _start;
};

}  // namespace Havrel
