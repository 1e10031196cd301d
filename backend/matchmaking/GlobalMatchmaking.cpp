#include "backend/matchmaking/GlobalMatchmaking.h"

#include <algorithm>

#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/time/BackendClock.h"

namespace OvrinNet {

GlobalMatchmaking::GlobalMatchmaking(Ref<SfcContext> context, Ref<NetworkInformation> network,
                                     Ref<SfcToken> token)
    : MatchmakingConnection(ServiceName, std::move(context), std::move(network), std::move(token)) {
    Endpoint.RegisterEventCallback<Answer>(Bind<&GlobalMatchmaking::EndWait>(this));
}

GlobalMatchmaking::MakeRequests GlobalMatchmaking::GetRequestsForRange(int playerScore,
                                                                       std::vector<int> radii,
                                                                       std::optional<std::string> poolId,
                                                                       std::optional<int> matchSize) {
    std::ranges::sort(radii);
    MakeRequests requests;
    for (const std::int64_t radius : radii) {
        MatchmakingMakeRequest& request = *requests.emplace_back(std::make_shared<MatchmakingMakeRequest>());
        request.MatchPointsLow = playerScore - radius;
        request.MatchPointsHigh = playerScore + radius;
        request.MatchPointsSelf = playerScore;
        request.PoolId = poolId;
        request.MatchSize = matchSize;
    }
    return requests;
}

Task<std::optional<GlobalMatchmaking::Answer>> GlobalMatchmaking::BeginAsync(
    MakeRequests makeRequests, std::optional<TimeSpan> timeOut, std::function<bool()> shouldKeepSearching) {
    ThrowIfNull(shouldKeepSearching, "shouldKeepSearching");
    if (IsDisabled()) throw GlobalMatchmakingDisabledException();
    if (_search) throw DisconnectionException("Client is already connected.");
    _search = Search{timeOut, std::move(shouldKeepSearching)};
    try {
        co_await Open();
        auto answer = co_await MakeAttempts(std::move(makeRequests));
        EndSearch();
        co_return answer;
    } catch (...) {
        EndSearch();
        throw;
    }
}

Task<std::optional<GlobalMatchmaking::Answer>> GlobalMatchmaking::MakeAttempts(MakeRequests makeRequests) {
    for (const auto& request : makeRequests) {
        if (IsStopped()) break;
        if (auto answer = co_await Attempt(request)) co_return answer;
        co_await Endpoint.SendAsync(std::make_shared<MatchmakingCancelRequest>());
    }
    if (!makeRequests.empty() && !IsStopped()) throw GlobalMatchmakingTimeOutException();
    co_return std::nullopt;
}

Task<std::optional<GlobalMatchmaking::Answer>> GlobalMatchmaking::Attempt(
    std::shared_ptr<MatchmakingMakeRequest> request) {
    const auto answer = _search->AwaitingResponse.emplace().Task();
    MakeRequestStarted(*request);
    const auto result = co_await Endpoint.SendWithIErrorAsync(request);
    if (result.Error && (request->IsCancelled() || !request->IsValid()))
        throw GlobalMatchmakingCancelledException();
    if (result.Error) std::rethrow_exception(result.Error->Exception);

    BackendClock::Timer deadline;
    if (_search->TimeOut) {
        deadline = Context->Clock->After(*_search->TimeOut, [self = Ref(this)] {
            if (self) self->EndWait(std::nullopt);
        });
    }
    co_return co_await answer;
}

Task<> GlobalMatchmaking::CancelAsync() {
    if (!_search) return CompletedTask();
    const Task<> ended = _search->Ended.Task();
    _search->IsCancelled = true;
    EndWait(std::nullopt);
    return ended;
}

void GlobalMatchmaking::Tick(TimeSpan elapsed) {
    MatchmakingConnection::Tick(elapsed);
    if (_search && (IsStopped() || !IsInUse())) EndWait(std::nullopt);
}

void GlobalMatchmaking::EndWait(std::optional<Answer> answer) {
    if (!_search) return;
    if (const auto wait = std::exchange(_search->AwaitingResponse, std::nullopt))
        wait->SetResult(std::move(answer));
}

void GlobalMatchmaking::EndSearch() {
    const auto search = std::exchange(_search, std::nullopt);
    Endpoint.Disconnect();
    if (search) search->Ended.SetResult();
}

}  // namespace OvrinNet
