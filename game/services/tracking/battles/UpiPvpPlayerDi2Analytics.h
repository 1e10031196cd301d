#pragma once

#include "data/OpponentDifficulty.h"
#include "data/database/IDatabaseService.h"
#include "game/services/tracking/battles/BattleFacts.h"
#include "game/services/tracking/channel/TrackingFacade.h"

namespace Havrel {

class BattleModel;
class CharacterItems;
struct PvpBattleDetails;

/// How things stood when the match began.
struct PvpMatchStart {
    OpponentDifficulty Difficulty{};
    /// The player's less the opponent's
    int DeltaTrophy = 0;
    std::int64_t MatchmakingTimestamp = 0;
};

/// Reports a match against another player's team.
class UpiPvpPlayerDi2Analytics final : public TrackingFacade {
public:
    UpiPvpPlayerDi2Analytics(Ref<TrackingChannel> channel, Ref<CharacterItems> items,
                             Ref<IDatabaseService> database);

    EventId SendPvpMatchEvent(const BattleModel& battle, const PvpBattleDetails& details,
                              const PvpMatchStart& start, const BattleFacts& facts,
                              const EventId& itemAction);

private:
    const Ref<CharacterItems> _items;
    const Ref<IDatabaseService> _database;
};

}  // namespace Havrel
