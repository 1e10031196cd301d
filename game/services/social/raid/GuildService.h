#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/services/social/raid/GuildRaidClaimRewardModel.h"
#include "game/services/social/raid/GuildRaidModel.h"

namespace Havrel {

class Context;
class FimbrelService;
class PlayerStateService;
class PlayerTable;
class PublicGuildInfo;
class ServerDispatcher;
class SocialManager;
struct GetGuildStorageResponse;

/// The raids of the player's guild, with his guild energy. It also scores other guilds.
class GuildService final : public Trackable {
public:
    static constexpr std::string_view BossStorageKey = "boss";
    static constexpr std::int64_t MinSecondsBetweenCalls = 10;

    using RaidEvent = std::shared_ptr<const GuildRaidBossEvent>;

    GuildService(Ref<Context> root, Ref<FimbrelService> events, Ref<ServerDispatcher> dispatcher,
                 Ref<PlayerStateService> states, Ref<SocialManager> social);

    // Null when there is none.
    RaidEvent GetActiveRaidBossEvent() const;
    RaidEvent GetNextRaidBossEvent() const;
    std::vector<RaidEvent> GetPastRaidBossEvents() const;
    /// 0 unless a raid can be fought.
    int GetMaximumGuildEnergy() const;

    /// Of the raid of which the player can claim a tier; none when there is nothing to claim.
    std::optional<std::string> GetRewardToClaim() const;

    /// Unless it is forced or he has fought since, nothing is sent within ten seconds of the last time. Fails
    /// when no answer comes.
    Task<> GetGuildStorage(bool forced);
    /// What is left of that tier's boss, none when others have brought it down. Asks the server.
    Task<std::optional<int>> GetHealthLeft(std::string eventTrackingId, int tier);
    /// One tier after the other. Each is shown, and is the player's once `show` has called back; when its
    /// owner has gone, the one under way is still paid, and the others wait.
    Task<> ClaimRewards(Handler<GuildRaidClaimRewardModel, Handler<>> show);
    /// Gives each the points that its published storage comes to. One that has none keeps its score.
    Task<> UpdateScores(std::vector<std::shared_ptr<PublicGuildInfo>> guilds);

    PlayerTable& Players() const;

    GuildRaidModel RaidModel{*this};

private:
    void HandleServerResponse(const GetGuildStorageResponse& response);
    /// Whether it has brought anything.
    Task<bool> ClaimReward(std::string eventTrackingId, Handler<GuildRaidClaimRewardModel, Handler<>> show);

    const Ref<Context> _root;
    const Ref<FimbrelService> _events;
    const Ref<ServerDispatcher> _dispatcher;
    const Ref<PlayerStateService> _states;
    const Ref<SocialManager> _social;
    std::int64_t _lastRun = 0;
    std::int64_t _guildOfLastRun = 0;
    Task<bool> _claim = FromResult(false);
};

}  // namespace Havrel
