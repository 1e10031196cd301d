#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// What the client and the matchmaking server say to each other.

namespace OvrinNet {

class MatchmakingScoreOutOfRangeException : public Exception {
public:
    using Exception::Exception;
};

class MatchmakingMatchSizeOutOfRangeException : public Exception {
public:
    using Exception::Exception;
};

class MatchmakingExcludedIdsException : public Exception {
public:
    using Exception::Exception;
};

struct MatchmakingMakeResponse : SfcResponse {};

/// Looks for players who are searching too, and whose points lie in a window.
struct MatchmakingMakeRequest : SfcRequest<MatchmakingMakeResponse> {
    static constexpr int MatchSizeMin = 2;
    static constexpr int MatchSizeMax = 6;
    static constexpr std::size_t ExcludedIdsMax = 100;

    MatchmakingMakeRequest() : SfcRequest({"c.km"}) {}
    FieldTable Parameters() override {
        return {{"l", MatchPointsLow},
                {"u", MatchPointsHigh},
                {"p", MatchPointsSelf},
                {"pn", PoolId, Field::Optional},
                {"m", MatchSize, Field::Optional},
                {"ei", ExcludedIds, Field::Optional}};
    }

    std::exception_ptr Check() const override;

    std::int64_t MatchPointsLow = 0;
    std::int64_t MatchPointsHigh = 0;
    std::int64_t MatchPointsSelf = 0;
    std::optional<std::string> PoolId;
    std::optional<std::int64_t> MatchSize;
    std::optional<std::vector<std::int64_t>> ExcludedIds;
};

struct MatchmakingCancelResponse : SfcResponse {};

struct MatchmakingCancelRequest : SfcRequest<MatchmakingCancelResponse> {
    MatchmakingCancelRequest() : SfcRequest({"c.kq"}) {}
};

struct MatchmakingAdditionalMatch {
    FieldTable Fields() { return {{"ma", AccountId}, {"mp", MatchPoints}}; }

    std::int64_t AccountId = 0;
    std::int64_t MatchPoints = 0;
};

struct MatchmakingAsynchronousAnswerReceived {
    static constexpr std::string_view Id = "c.ky";
    FieldTable Fields() {
        return {{"p", MatchPointsSelf},
                {"oa", AccountIdOther},
                {"op", MatchPointsOther},
                {"tk", StatusToken, Field::Optional | Field::Secret},
                {"lk", LoopAccessToken, Field::Optional | Field::Secret},
                {"pn", PoolId},
                {"m", AdditionalMatches, Field::Optional}};
    }

    std::int64_t MatchPointsSelf = 0;
    std::int64_t AccountIdOther = 0;
    std::int64_t MatchPointsOther = 0;
    std::optional<std::string> StatusToken;
    std::optional<std::string> LoopAccessToken;
    std::string PoolId;
    std::vector<MatchmakingAdditionalMatch> AdditionalMatches;
};

struct MatchmakingCreateNotificationQueueResponse : SfcResponse {};

struct MatchmakingCreateNotificationQueueRequest : SfcRequest<MatchmakingCreateNotificationQueueResponse> {
    MatchmakingCreateNotificationQueueRequest() : SfcRequest({"c.kn"}) {}
};

/// An opponent who needn't be online. Without a profile, there was none.
struct MatchmakingAsynchronousOfflineAnswerReceived {
    static constexpr std::string_view Id = "c.ko";
    FieldTable Fields() {
        return {{"mpa", MatchableProfileAccountId, Field::Optional},
                {"mpm", MatchableProfileMatchmakingPoints, Field::Optional},
                {"mpp", MatchableProfileData, Field::Optional},
                {"pn", PoolId}};
    }

    std::optional<std::int64_t> MatchableProfileAccountId;
    std::optional<std::int64_t> MatchableProfileMatchmakingPoints;
    std::optional<std::string> MatchableProfileData;
    std::string PoolId;
};

}  // namespace OvrinNet
