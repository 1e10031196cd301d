#pragma once

#include <memory>

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class ServerDispatcher;
struct PvpConfig;
struct PvpPlayerSeasonState;
struct PvpSeasonData;
struct PvpSeasonalLeaderboardConfig;
struct RetrievePvpSeasonalData;

/// The seasons, as far as they have been asked for. While their feature is off, nothing is. Times are in
/// milliseconds.
class PvpSeasonalService final : public Trackable {
public:
    using Season = std::shared_ptr<const PvpSeasonData>;

    PvpSeasonalService(Ref<Context> root, Ref<ServerDispatcher> dispatcher);

    /// With the current season, whichever has come.
    Event<Season> PvpSeasonDataRetrieved;
    Event<> PvpSeasonDataFailed;
    Event<std::shared_ptr<const PvpPlayerSeasonState>> PvpPlayerSeasonStateRetrieved;

    bool IsPvpSeasonFeatureEnabled() const;
    std::shared_ptr<const PvpSeasonalLeaderboardConfig> Config() const;

    /// The season follows the answer as an event.
    void RetrieveSeason(int seasonId);
    void RetrievePlayerSeasonalState() const;

    // Null until they have come
    const Season& CurrentSeasonalData() const noexcept { return _current; }
    const Season& PreviousSeasonalData() const noexcept { return _previous; }
    const std::shared_ptr<const PvpPlayerSeasonState>& PlayerSeasonalState() const noexcept {
        return _playerState;
    }

    bool IsCurrentSeasonValid() const noexcept;
    // 0 without a season
    std::int64_t GetCurrentSeasonStartTimeTimestamp() const noexcept;
    std::int64_t GetCurrentSeasonTimeRemainingInMilliseconds() const;
    std::int64_t GetCurrentSeasonDurationInMilliseconds() const noexcept;

    static Season CreateInvalidSeasonalData();
    static std::int64_t GetSeasonDowntimeDiffFromNow(const PvpSeasonData& season);
    static std::int64_t GetSeasonDowntimeTimestamp(const PvpSeasonData& season, std::int64_t buffer) noexcept;
    /// What is left before the downtime after a battle and a minute.
    static std::int64_t ComputeDowntimeDiff(const PvpSeasonData& season, std::int64_t timeLimit);
    /// Towards a season's end, only while there is time for two battles.
    static bool CanPlayerFindOpponent(const PvpSeasonData& season, const PvpConfig& config);

private:
    void OnSeason(const RetrievePvpSeasonalData& event);

    const Ref<Context> _root;
    const Ref<ServerDispatcher> _dispatcher;
    Season _current;
    Season _previous;
    std::shared_ptr<const PvpPlayerSeasonState> _playerState;
};

}  // namespace Havrel
