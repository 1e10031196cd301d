/*
 * Turns a GameProgressContent into a GameProgress event and sends it over the channel. The named
 * methods for the battle pass and the casual PvP league only fill in the content and hand it to
 * SendEvent, which decides what gets into the custom data. Task type, task id and timeline travel
 * in the event itself, the rest as custom data.
 */
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"

#include "sdk/events/GameProgress.h"
#include "support/text/Text.h"

namespace Havrel {

EventId GameProgressDi2Analytics::SendEvent(const GameProgressContent& content) {
    CustomData data;
    data.SetUnlessEmpty("category", content.Category).SetUnlessEmpty("sub_category", content.SubCategory);
    // A location named "Hangar (Clone)" is reported as "Hangar": the marker is removed first, then
    // Trim takes off the space that it leaves behind.
    if (!content.FromLocation.empty())
        data.Set("from_location", Trim(ReplaceAll(content.FromLocation, "(Clone)", "")));
    data.SetUnlessEmpty("to_location", content.ToLocation);
    const std::pair<std::string_view, float> measurements[] = {
        {"total_time", content.TotalTime},
        {"min_drawcalls", content.MinDrawcalls},
        {"avg_drawcalls", content.AvgDrawcalls},
        {"max_drawcalls", content.MaxDrawcalls},
        {"avg_fps", content.AvgFps},
        {"min_fps", content.MinFps},
        {"max_fps", content.MaxFps},
        {"memory", content.Memory},
    };
    for (const auto& [key, value] : measurements) {
        // A total time of -1 is skipped, while 0 is sent. The battle pass and league methods leave
        // all eight fields at their default of 0, so their events carry eight zeros. NaN fails the
        // comparison and is skipped as well.
        if (value >= 0) data.Set(key, ToText(value));
    }
    data.SetUnlessEmpty("tier_reached", content.TierReached);
    return _channel->Send(
        Tracked::GameProgress{
            .TaskType = content.TaskType, .TaskId = content.TaskId, .Timeline = content.Timeline},
        std::move(data));
}

EventId GameProgressDi2Analytics::SendBattlePassStartEvent(const std::string& battlePassName) {
    // No tier is given, so tier_reached stays empty and is left out of the data.
    return SendEvent({.TaskType = Tracked::TaskType::Experience,
                      .TaskId = battlePassName,
                      .Timeline = Tracked::GameTaskTimeline::Start});
}

EventId GameProgressDi2Analytics::SendBattlePassClaimTierEvent(const std::string& battlePassName,
                                                               int tierReached) {
    // The task id is the same name as at the start, which lets the updates and the end be matched
    // to it.
    return SendEvent({.TaskType = Tracked::TaskType::Experience,
                      .TaskId = battlePassName,
                      .Timeline = Tracked::GameTaskTimeline::Update,
                      .TierReached = ToText(tierReached)});
}

EventId GameProgressDi2Analytics::SendBattlePassEndEvent(const std::string& battlePassName, int tierReached) {
    return SendEvent({.TaskType = Tracked::TaskType::Experience,
                      .TaskId = battlePassName,
                      .Timeline = Tracked::GameTaskTimeline::End,
                      .TierReached = ToText(tierReached)});
}

EventId GameProgressDi2Analytics::SendNewCasualPvpLeagueReached(const std::string& leagueId,
                                                                int leagueRankOrder) {
    // A league is reported as a finished task, with no start or update before it from this class.
    // The rank order travels as tier_reached, so 4 arrives as "4".
    return SendEvent({.TaskType = Tracked::TaskType::PVP,
                      .TaskId = leagueId,
                      .Timeline = Tracked::GameTaskTimeline::End,
                      .SubCategory = "casual_pvp",
                      .TierReached = ToText(leagueRankOrder)});
}

}  // namespace Havrel
