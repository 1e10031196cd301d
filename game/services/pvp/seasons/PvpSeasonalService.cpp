/*
 * Fetches PvP seasons and the player's own season state, keeps the latest of each and tells
 * listeners through events. Season data comes in two steps: the response only confirms the
 * request, and the data follows as a RetrievePvpSeasonalData event, which OnSeason sorts into
 * _current or _previous. Until a current season is there, its getters answer with false or 0. The
 * static helpers work from a given season, and lead up to the decision whether enough time is left
 * to look for an opponent.
 */
#include "game/services/pvp/seasons/PvpSeasonalService.h"

#include "data/GetPlayerPvpSeasonalStateRequest.h"
#include "data/GetPlayerPvpSeasonalStateResponse.h"
#include "data/GetPvpSeasonalDataRequest.h"
#include "data/GetPvpSeasonalDataResponse.h"
#include "data/PvpConfig.h"
#include "data/PvpPlayerSeasonState.h"
#include "data/PvpSeasonData.h"
#include "data/PvpSeasonalLeaderboardConfig.h"
#include "data/RetrievePvpSeasonalData.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/pvp/PvpSeasons.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/server/ServerDispatcher.h"

namespace Havrel {

PvpSeasonalService::PvpSeasonalService(Ref<Context> root, Ref<ServerDispatcher> dispatcher)
    : _root(std::move(root)), _dispatcher(std::move(dispatcher)) {
    _dispatcher->OnResponse<GetPvpSeasonalDataResponse>() +=
        {this, [](const GetPvpSeasonalDataResponse&) {
             HvLogger::LogHvInfo("Pvp Seasonal Data Request completed, waiting for data!");
         }};
    _dispatcher->OnResponse<GetPlayerPvpSeasonalStateResponse>() +=
        {this, [this](const GetPlayerPvpSeasonalStateResponse& reply) {
             // Stored before the event goes out, so that a listener asking the service already
             // finds the new state.
             _playerState = reply.PvpPlayerSeasonalState;
             PvpPlayerSeasonStateRetrieved(_playerState);
         }};
}

bool PvpSeasonalService::IsPvpSeasonFeatureEnabled() const {
    return IsActive(*_root, PseudoEnums::Feature::PvpSeason);
}

std::shared_ptr<const PvpSeasonalLeaderboardConfig> PvpSeasonalService::Config() const {
    return _root->GetBinding<IDatabaseService>()->GetConfig<PvpSeasonalLeaderboardConfig>();
}

void PvpSeasonalService::RetrieveSeason(int seasonId) {
    if (!IsPvpSeasonFeatureEnabled()) return;
    // The listener is in place before the request is posted, so the data cannot arrive unheard. It
    // serves one event and is then removed; on a timeout PvpSeasonDataFailed is raised instead.
    _dispatcher->Events().RegisterEventListener<RetrievePvpSeasonalData>(
        *this, [this](const RetrievePvpSeasonalData& event) { OnSeason(event); },
        {.UnregisterOnReceive = true, .OnTimeout = {this, [this] { PvpSeasonDataFailed(); }}});
    GetPvpSeasonalDataRequest request;
    request.SeasonId = seasonId;
    _dispatcher->Post(request);
}

void PvpSeasonalService::OnSeason(const RetrievePvpSeasonalData& event) {
    // An event without data becomes an invalid season, which replaces _current below, so
    // IsCurrentSeasonValid turns false and no outdated season stays in use.
    const Season season = event.SeasonalData ? event.SeasonalData : CreateInvalidSeasonalData();
    if (season->SeasonId == GameConstants::CurrentSeasonId ||
        season->SeasonId == GameConstants::InvalidSeasonId)
        _current = season;
    if (season->SeasonId == GameConstants::PreviousSeasonId) _previous = season;
    // Listeners get the current season even when it was the previous one that arrived.
    PvpSeasonDataRetrieved(_current);
}

void PvpSeasonalService::RetrievePlayerSeasonalState() const {
    if (IsPvpSeasonFeatureEnabled()) _dispatcher->Post(GetPlayerPvpSeasonalStateRequest());
}

bool PvpSeasonalService::IsCurrentSeasonValid() const noexcept {
    // A season can be present and still be the invalid placeholder, so both are tested.
    return _current && _current->SeasonStatus != PvpSeasonStatus::Invalid;
}

std::int64_t PvpSeasonalService::GetCurrentSeasonStartTimeTimestamp() const noexcept {
    return _current ? _current->SeasonStart : 0;
}

std::int64_t PvpSeasonalService::GetCurrentSeasonTimeRemainingInMilliseconds() const {
    return _current ? GetSeasonTimeLeft(*_current) : 0;
}

std::int64_t PvpSeasonalService::GetCurrentSeasonDurationInMilliseconds() const noexcept {
    return _current ? GetSeasonDuration(*_current) : 0;
}

PvpSeasonalService::Season PvpSeasonalService::CreateInvalidSeasonalData() {
    const auto season = std::make_shared<PvpSeasonData>();
    season->SeasonId = GameConstants::InvalidSeasonId;
    season->LeaderboardId = GameConstants::InvalidLeaderboardId;
    season->SeasonDowntime = 0;
    season->SeasonStatus = PvpSeasonStatus::Invalid;
    return season;
}

std::int64_t PvpSeasonalService::GetSeasonDowntimeDiffFromNow(const PvpSeasonData& season) {
    // Milliseconds until the downtime, negative once its time has passed.
    return season.SeasonDowntime - TimeUtil::GetUtcUnixTimestampMs();
}

std::int64_t PvpSeasonalService::GetSeasonDowntimeTimestamp(const PvpSeasonData& season,
                                                            std::int64_t buffer) noexcept {
    return season.SeasonDowntime - buffer;
}

std::int64_t PvpSeasonalService::ComputeDowntimeDiff(const PvpSeasonData& season, std::int64_t timeLimit) {
    constexpr std::int64_t Minute = 60'000;
    // What remains after the limit and a spare minute: with 10 minutes to the downtime and a limit
    // of 3, that is 6 minutes, or 360,000.
    return GetSeasonDowntimeDiffFromNow(season) - timeLimit - Minute;
}

bool PvpSeasonalService::CanPlayerFindOpponent(const PvpSeasonData& season, const PvpConfig& config) {
    // With any other status the clock is not looked at.
    if (season.SeasonStatus != PvpSeasonStatus::Downtime && season.SeasonStatus != PvpSeasonStatus::Unclaimed)
        return true;
    // Widened before multiplying, so that the product is computed in 64 bits.
    const std::int64_t timeLimit = std::int64_t{config.TimeLimitInSeconds} * 1000;
    // The limit counts twice, inside ComputeDowntimeDiff and here. At 180 seconds, 8 minutes to
    // the downtime leave 240,000, which is above 180,000 and passes; exactly 7 minutes leave
    // 180,000 and fail.
    return ComputeDowntimeDiff(season, timeLimit) > timeLimit;
}

}  // namespace Havrel
