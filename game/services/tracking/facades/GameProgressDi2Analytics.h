/*
 * Declares the content of a progress event and the facade that sends it. Callers fill in only the
 * fields they need and pass the struct to SendEvent, directly or through one of the named methods.
 */
#pragma once

#include "game/services/tracking/channel/TrackingFacade.h"
#include "sdk/events/GameTaskTimeline.h"
#include "sdk/events/TaskType.h"

namespace Havrel {

struct GameProgressContent {
    // The fields are filled by designated initializers, which must follow the order of
    // declaration. Moving a field can stop those callers from compiling.
    Tracked::TaskType TaskType{};
    std::string TaskId{};
    Tracked::GameTaskTimeline Timeline{};
    std::string FromLocation{};
    std::string ToLocation{};
    std::string Category{};
    std::string SubCategory{};
    // Only a negative measurement is left out.
    float TotalTime = 0;
    float MinDrawcalls = 0;
    float AvgDrawcalls = 0;
    float MaxDrawcalls = 0;
    float MinFps = 0;
    float AvgFps = 0;
    float MaxFps = 0;
    float Memory = 0;
    // Text and not a number, so that "no tier" (empty, left out) differs from tier 0 (sent as
    // "0").
    std::string TierReached{};
};

/// Reports levels, tiers and leagues reached, and how loadings have gone.
class GameProgressDi2Analytics final : public TrackingFacade {
public:
    using TrackingFacade::TrackingFacade;

    EventId SendEvent(const GameProgressContent& content);
    EventId SendBattlePassStartEvent(const std::string& battlePassName);
    EventId SendBattlePassClaimTierEvent(const std::string& battlePassName, int tierReached);
    EventId SendBattlePassEndEvent(const std::string& battlePassName, int tierReached);
    EventId SendNewCasualPvpLeagueReached(const std::string& leagueId, int leagueRankOrder);
};

}  // namespace Havrel
