#include "backend/services/leaderboards/GetLeaderboardRankAndAsymmetricScoreRange.h"
#include "backend/services/leaderboards/GetLeaderboardRankAndScoreRange.h"
#include "backend/services/leaderboards/GetLeaderboardScoresByAccountIdsRequest.h"
#include "backend/services/leaderboards/GetLeaderboardScoresByEntityIdsRequest.h"
#include "backend/services/leaderboards/GetLeaderboardScoresByGuildsRequest.h"
#include "backend/services/leaderboards/GetTopAccountsLeaderboardRequest.h"
#include "backend/services/leaderboards/GetTopGuildsLeaderboardRequest.h"
#include "backend/services/rules/CommandRules.h"

namespace OvrinNet::WebServices {
namespace {

using ValidatorHelper::Require;
using ScoresBody = LeaderboardScoresByAccountIdsBody;
using Scores = LeaderboardScoresByAccountIdsResponse;

template <class Body>
void CheckLeaderboardIds(const Body& body) {
    const std::vector<std::int64_t>& ids = body.leaderboardIds;
    Require(std::ssize(ids) <= Body::LeaderboardIdLimit,
            "Leaderboard Id list length {} must be less than {}.", ids.size(), Body::LeaderboardIdLimit);
    for (std::size_t index = 0; index < ids.size(); ++index)
        Require(ids[index] >= 1, "Leaderboard Id {} at index {} is invalid, must be greater than 0.",
                ids[index], index);
}

template <class Body>
void CheckTop(const Body& body) {
    constexpr int first = Body::MinimumLeaderboardRank;
    constexpr int last = Body::MaximumLeaderboardRank;
    const int from = body.minLeaderboardRank;
    const int to = body.maxLeaderboardRank;
    Require(from >= first && from <= last, "Minimum leaderboard rank {} must be between {} and {} inclusive.",
            from, first, last);
    Require(to >= first && to <= last, "Maximum leaderboard rank {} must be between {} - {} inclusive.", to,
            first, last);
    Require(
        from <= to,
        "Inverted bounds, minimum leaderboard rank {} cannot be greater than maximum leaderboard rank {}.",
        from, to);
    Require(body.leaderboardId > 0, "Leaderboard Id {} must be greater than 0.", body.leaderboardId);
}

void AddChecks(CommandRules& rules) {
    rules.Check<ScoresBody>([](const auto& body) {
        Require(std::ssize(body.accountIds) <= body.AccountIdLimit,
                "Account Id list length {} must be less than {}.", body.accountIds.size(),
                body.AccountIdLimit);
        CheckLeaderboardIds(body);
    });
    rules.Check<LeaderboardScoresByGuildIdsBody>([](const auto& body) {
        Require(std::ssize(body.guildIds) <= body.GuildLimit,
                "Account Id list length {} must me less than {}.", body.guildIds.size(), body.GuildLimit);
        CheckLeaderboardIds(body);
    });
    rules.Check<LeaderboardScoresByEntityIdsBody>([](const auto& body) {
        Require(std::ssize(body.entityIds) <= body.EntityIdLimit,
                "Entity Id list length {} must be less than {}.", body.entityIds.size(), body.EntityIdLimit);
        CheckLeaderboardIds(body);
    });
    rules.Check<TopAccountsLeaderboardBody>(CheckTop<TopAccountsLeaderboardBody>);
    rules.Check<TopGuildsLeaderboardBody>(CheckTop<TopGuildsLeaderboardBody>);
    rules.Check<LeaderboardRankAndScoreBody>([](const auto& body) {
        Require(body.rangeSize >= 0, "Range size {} must be >= 0.", body.rangeSize);
    });
    rules.Check<LeaderboardRankAndAsymmetricScoreBody>([](const auto& body) {
        Require(body.bottomRangeSize >= 0, "Bottom range size {} must be >= 0.", body.bottomRangeSize);
        Require(body.topRangeSize >= 0, "Top range size {} must be >= 0.", body.topRangeSize);
    });
}

const LeaderboardScoresByAccountIds* FindAccount(const Scores& scores, std::int64_t accountId) {
    const auto& accounts = scores.leaderboardScoresByAccountIds;
    const auto found = std::ranges::find(accounts, accountId, &LeaderboardScoresByAccountIds::accountId);
    return found == accounts.end() ? nullptr : &*found;
}

bool HasLeaderboard(const Scores& scores, std::int64_t leaderboardId) {
    return std::ranges::any_of(scores.leaderboardScoresByAccountIds, [&](const auto& account) {
        return std::ranges::count(account.leaderboardScores, leaderboardId,
                                  &LeaderboardScore::leaderboardId) > 0;
    });
}

LooseValue ScoreByAccountIdsRead(const LooseValue& request, CacheEntry& entry, CacheContext&) {
    if (entry.Object.IsNull()) return {};
    const auto body = FromJsonValue<ScoresBody>(request);
    const auto cached = FromJsonValue<Scores>(entry.Object);
    const std::size_t cachedCount = cached.leaderboardScoresByAccountIds.size();
    if (cachedCount < body.accountIds.size()) return {};
    if (!std::ranges::all_of(body.leaderboardIds,
                             [&](std::int64_t id) { return HasLeaderboard(cached, id); }))
        return {};

    Scores asked;
    for (const std::int64_t accountId : body.accountIds) {
        const auto* account = FindAccount(cached, accountId);
        if (!account) return {};
        asked.leaderboardScoresByAccountIds.push_back(*account);
    }
    return body.accountIds.size() < cachedCount ? ToJsonValue(asked) : entry.Object;
}

/// The server leaves out players without a score. The first answer gets zeros for them, so that asking again
/// finds them all.
bool ScoreByAccountIdsWrite(const LooseValue& request, LooseValue& response, CacheEntry& entry,
                            CacheContext&) {
    if (response.IsNull()) return false;
    if (!entry.Object.IsNull() && !FromJsonValue<Scores>(entry.Object).leaderboardScoresByAccountIds.empty())
        return false;

    const auto body = FromJsonValue<ScoresBody>(request);
    auto received = FromJsonValue<Scores>(response);
    for (const std::int64_t accountId : body.accountIds) {
        if (FindAccount(received, accountId)) continue;
        LeaderboardScoresByAccountIds zeros{accountId};
        for (const std::int64_t leaderboardId : body.leaderboardIds)
            zeros.leaderboardScores.push_back({leaderboardId});
        received.leaderboardScoresByAccountIds.push_back(std::move(zeros));
    }
    response = ToJsonValue(received);
    return false;
}

}  // namespace

void AddLeaderboardRules(CommandRules& rules) {
    AddChecks(rules);
    const CacheKey& byAccounts = TypeCacheKey<Scores>();
    rules.Cache().RegisterReadObserver(byAccounts, byAccounts, ScoreByAccountIdsRead, 0);
    rules.Cache().RegisterWriteObserver(byAccounts, byAccounts, ScoreByAccountIdsWrite, 0);
    rules.AnswersEqualBodyOnly(TypeCacheKey<LeaderboardScoresByEntityIdsResponse>());
    rules.AnswersEqualBodyOnly(TypeCacheKey<LeaderboardScoresByGuildIdsResponse>());
}

}  // namespace OvrinNet::WebServices
