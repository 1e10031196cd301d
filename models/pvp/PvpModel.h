#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/life/Trackable.h"

namespace Havrel {

struct LeaderboardData;
struct PlayerProfilePortraitData;
struct PvpPlayerProfile;

/// A row that the leaderboard makes up.
struct FakeAccountData {
    int Level = 0;
    std::string Name;
    std::shared_ptr<const PlayerProfilePortraitData> Portrait;
    std::string Title;
};

/// The rows of one league.
struct LeaderboardLeagueCache {
    std::vector<std::shared_ptr<LeaderboardData>> RealCache;
    std::vector<FakeAccountData> FakeCache;
};

/// The player's standing against other players.
class PvpModel : public Trackable {
public:
    using Profile = std::shared_ptr<const Havrel::PvpPlayerProfile>;

    /// Null until the server has sent one.
    const Profile& PvpPlayerProfile() const noexcept { return _profile; }
    void SetPlayerProfile(Profile profile) noexcept { _profile = std::move(profile); }

    /// The one from the end of a battle, until the change has been shown; else null.
    const Profile& PostBattlePvpPlayerProfile() const noexcept { return _postBattleProfile; }
    void SetPostBattlePlayerProfile(Profile profile) noexcept { _postBattleProfile = std::move(profile); }
    /// Once it has been shown.
    void UpdatePlayerProfile() noexcept {
        if (_postBattleProfile) _profile = std::exchange(_postBattleProfile, nullptr);
    }

    bool IsThereCasualPvpUnclaimedRewards() const noexcept { return _hasUnclaimedRewards; }
    void UpdateCasualPvpUnclaimedRewards(bool state) noexcept { _hasUnclaimedRewards = state; }
    /// Since the log was last seen.
    bool IsPlayerWasAttacked() const noexcept { return _wasAttacked; }
    void UpdatePlayerWasAttacked(bool state) noexcept { _wasAttacked = state; }
    int GetNotificationCount() const noexcept { return _hasUnclaimedRewards + _wasAttacked; }

    // What the leaderboard keeps between visits
    std::vector<LeaderboardLeagueCache> LeaderboardCache;
    int PlayerIndex = 0;
    bool ForceRebuildLeaderboard = false;
    /// In seconds.
    std::int64_t LeaderboardFetchedAt = 0;

private:
    Profile _profile;
    Profile _postBattleProfile;
    bool _hasUnclaimedRewards = false;
    bool _wasAttacked = false;
};

}  // namespace Havrel
