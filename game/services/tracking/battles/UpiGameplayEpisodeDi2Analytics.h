/*
 * Declares the reporter for missions, raids and autowins together with the description of the
 * episode that all of them take. The caller fills a GameplayEpisode, adds the battle and its facts
 * if one was fought, and gets back the id of the sent event, or none.
 */
#pragma once

#include "data/MissionDifficulty.h"
#include "data/database/IDatabaseService.h"
#include "game/services/tracking/battles/BattleFacts.h"
#include "game/services/tracking/channel/TrackingFacade.h"

namespace Havrel {

class BattleModel;
class CharacterItems;
struct MissionData;

/// What was played, or skipped.
struct GameplayEpisode {
    std::string BattleType{};
    std::string BattleId{};
    std::string BattleSource{};
    // When empty, the difficulty is sent as empty text and no bonus is looked up.
    std::optional<MissionDifficulty> Difficulty{};
    // May be null, in which case the bonus texts are left out.
    std::shared_ptr<const MissionData> Mission{};
    // The item action that the event is linked to; empty when there is none.
    EventId ItemAction{};
};

/// Reports a battle that isn't against another player.
class UpiGameplayEpisodeDi2Analytics final : public TrackingFacade {
public:
    UpiGameplayEpisodeDi2Analytics(Ref<TrackingChannel> channel, Ref<CharacterItems> items,
                                   Ref<IDatabaseService> database);

    EventId SendBattleEndEvent(const GameplayEpisode& episode, const BattleModel& battle,
                               const BattleFacts& facts);
    EventId SendRaidEvent(const GameplayEpisode& episode, const BattleModel& battle,
                          const BattleFacts& facts);
    EventId SendAutowinEvent(const GameplayEpisode& episode, int nbAutowinsUsed, int nbAutowinsLeft);

private:
    // Reads the battle's report and leaves the episode's bonus to SetBonusCustomData.
    CustomData DescribePlay(const GameplayEpisode& episode, const BattleModel& battle,
                            const BattleFacts& facts, bool isRaid) const;
    void SetBonusCustomData(CustomData& data, const GameplayEpisode& episode) const;
    // Takes the texts by value because it rewrites them in lower case before sending.
    EventId SendPlayed(const GameplayEpisode& episode, const BattleModel& battle, const BattleFacts& facts,
                       CustomData data);

    const Ref<CharacterItems> _items;
    const Ref<IDatabaseService> _database;
};

}  // namespace Havrel
