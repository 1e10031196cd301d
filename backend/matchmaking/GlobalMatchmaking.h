#pragma once

#include "backend/matchmaking/MatchmakingCommands.h"
#include "backend/matchmaking/MatchmakingConnection.h"

namespace OvrinNet {

class GlobalMatchmakingDisabledException : public Exception {
public:
    GlobalMatchmakingDisabledException() : Exception("Global matchmaking is disabled via Status.") {}
};

class GlobalMatchmakingTimeOutException : public Exception {
public:
    GlobalMatchmakingTimeOutException() : Exception("All attempts timed out") {}
};

/// Ends the search's task as cancelled.
class GlobalMatchmakingCancelledException : public OperationCanceledException {
public:
    GlobalMatchmakingCancelledException()
        : OperationCanceledException("Matchmaking request was cancelled with no error.") {}
};

/// Finds an opponent who is searching at the same time. It is connected only while it searches.
class GlobalMatchmaking final : public MatchmakingConnection {
public:
    using Answer = MatchmakingAsynchronousAnswerReceived;
    using MakeRequests = std::vector<std::shared_ptr<MatchmakingMakeRequest>>;
    static constexpr std::string_view ServiceName = "MATCHMAKING";

    GlobalMatchmaking(Ref<SfcContext> context, Ref<NetworkInformation> network, Ref<SfcToken> token);
    ~GlobalMatchmaking() override { EndLife(); }

    /// One attempt for each radius around the score, the narrowest first.
    static MakeRequests GetRequestsForRange(int playerScore, std::vector<int> radii,
                                            std::optional<std::string> poolId = {},
                                            std::optional<int> matchSize = {});

    Event<MatchmakingMakeRequest> MakeRequestStarted;

    /// Makes one attempt after the other, each for so long. None when it was stopped: by `CancelAsync`, or by
    /// `shouldKeepSearching`, which is asked every frame.
    Task<std::optional<Answer>> BeginAsync(
        MakeRequests makeRequests, std::optional<TimeSpan> timeOut,
        std::function<bool()> shouldKeepSearching = [] { return true; });
    /// Ends when the search has.
    Task<> CancelAsync();

    void Tick(TimeSpan elapsed) override;

private:
    struct Search {
        std::optional<TimeSpan> TimeOut;
        std::function<bool()> ShouldKeepSearching;
        TaskCompletionSource<> Ended;
        bool IsCancelled = false;
        /// The wait of the present attempt. Without an answer, the attempt is withdrawn.
        std::optional<TaskCompletionSource<std::optional<Answer>>> AwaitingResponse;
    };

    Task<std::optional<Answer>> MakeAttempts(MakeRequests makeRequests);
    Task<std::optional<Answer>> Attempt(std::shared_ptr<MatchmakingMakeRequest> request);
    bool IsStopped() const { return _search->IsCancelled || !_search->ShouldKeepSearching(); }
    void EndWait(std::optional<Answer> answer);
    void EndSearch();

    std::optional<Search> _search;
};

}  // namespace OvrinNet
