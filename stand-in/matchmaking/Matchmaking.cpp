/*
 * Pairs players who look for an opponent at the same time. Each search is stored as its player's
 * own document, and a new one is held against all stored ones. On the first fit that holds both
 * ways, each player is pushed the other's points and both searches are removed. Without a fit the
 * new search stays stored, for a later one to find or its owner to withdraw.
 */
#include "stand-in/matchmaking/Matchmaking.h"

#include "backend/matchmaking/MatchmakingCommands.h"

namespace StandIn {

namespace {

struct OpenSearch {
    FieldTable Fields() {
        return {{"account", AccountId}, {"points", Points}, {"low", Low},
                {"high", High},         {"pool", Pool},     {"excluded", Excluded}};
    }

    // One direction only, so `Search` asks both ways. The bounds are inclusive: 90 to 110 takes
    // 110 but not 111. The account test is needed because the caller's own search is among the
    // stored ones.
    bool Accepts(const OpenSearch& other) const {
        return other.AccountId != AccountId && other.Pool == Pool && other.Points >= Low &&
               other.Points <= High && std::ranges::count(Excluded, other.AccountId) == 0;
    }

    std::int64_t AccountId = 0;
    std::int64_t Points = 0;
    std::int64_t Low = 0;
    std::int64_t High = 0;
    std::string Pool;
    std::vector<std::int64_t> Excluded;
};

void Match(Call& call, const OpenSearch& search, const OpenSearch& other) {
    call.Push(search.AccountId,
              MatchmakingAsynchronousAnswerReceived{.MatchPointsSelf = search.Points,
                                                    .AccountIdOther = other.AccountId,
                                                    .MatchPointsOther = other.Points,
                                                    .PoolId = search.Pool},
              ServerKind::Matchmaking);
    call.Remove<OpenSearch>(search.AccountId);
}

void Search(Call& call, const MatchmakingMakeRequest& request, SfcResponse&) {
    const OpenSearch& own =
        call.Own<OpenSearch>() = {call.AccountId,
                                  request.MatchPointsSelf,
                                  request.MatchPointsLow,
                                  request.MatchPointsHigh,
                                  request.PoolId.value_or(""),
                                  request.ExcludedIds.value_or(std::vector<std::int64_t>())};
    for (const OpenSearch* other : call.All<OpenSearch>()) {
        // A search can outlast its owner's connection. Such a one is passed over, but stays
        // stored.
        const bool isThere = !call.PeersOf(other->AccountId, ServerKind::Matchmaking).empty();
        if (!isThere || !own.Accepts(*other) || !other->Accepts(own)) continue;
        Match(call, own, *other);
        return Match(call, *other, own);
    }
}

void Withdraw(Call& call, const MatchmakingCancelRequest&, SfcResponse&) {
    call.Remove<OpenSearch>(call.AccountId);
}

}  // namespace

void AddMatchmakingCommands(Commands& commands) {
    commands.Add(Search, {ServerKind::Matchmaking});
    commands.Add(Withdraw, {ServerKind::Matchmaking});
    commands.Add([](Call&, const MatchmakingCreateNotificationQueueRequest&, SfcResponse&) {},
                 {ServerKind::Matchmaking});
}

}  // namespace StandIn
