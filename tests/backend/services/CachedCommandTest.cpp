/*
 * Checks when a command is answered from the cache instead of the server, and how the success of
 * one command changes the cached answer of another. Answered sends a command and plays the
 * server's reply, while Sent leaves it open, so a command that is still running after Sent was not
 * served from the cache. Cached reads the stored entry directly and sends nothing. Several tests
 * restart before they read, to show that the change was kept and not just held in memory.
 */
#include <gtest/gtest.h>

#include "backend/services/blocking/BlockAccountRequest.h"
#include "backend/services/blocking/GetBlockedAccountsRequest.h"
#include "backend/services/blocking/UnblockAccountRequest.h"
#include "backend/services/friends/AcceptFriendRequest.h"
#include "backend/services/friends/DeclineFriendRequest.h"
#include "backend/services/friends/GetFriendsRequest.h"
#include "backend/services/friends/SendFriendRequestByAccountId.h"
#include "backend/services/friends/SendFriendRequestByGamerId.h"
#include "backend/services/guilds/members/AcceptGuildInviteRequest.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/profile/EditGuildRequest.h"
#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "backend/services/guilds/profile/QuitGuildRequest.h"
#include "backend/services/leaderboards/GetLeaderboardScoresByAccountIdsRequest.h"
#include "backend/services/leaderboards/GetLeaderboardScoresByGuildsRequest.h"
#include "backend/storage/cache/CacheLibrary.h"
#include "tests/backend/services/SentCommand.h"

namespace OvrinNet::WebServices {
namespace {

using namespace std::chrono_literals;

struct CachedCommands : testing::Test, ScriptedWeb {
    CachedCommands() { Connect(); }

    // Gives nullopt both when there is no entry and when the stored value is null. Age isn't
    // looked at here, so it tells what is stored, not whether a command would still use it.
    template <class Response>
    std::optional<Response> Cached() {
        const CacheEntry* entry = Get<CacheLibrary>()->GetEntry(TypeCacheKey<Response>());
        return entry ? FromJsonValue<std::optional<Response>>(entry->Object) : std::nullopt;
    }

    // Ends the current run and connects anew, so whatever is read afterwards has outlived a
    // restart.
    void StartAgain() {
        Restart();
        Connect();
    }
};

TEST_F(CachedCommands, AnswerForTheirLifetimeAndTheirAccountOnly) {
    Answered<GetFriendsRequest>(*this, R"({"collectionData":[{"friendAccountId":7}]})");
    // The lifetime includes its last moment: after exactly 2 minutes the answer still comes from
    // the cache, and 1 ms later the command goes to the server again.
    Pass(2min);
    const auto cached = Sent<GetFriendsRequest>();
    EXPECT_EQ(cached->SendingState(), SendingState::Cached);
    EXPECT_EQ(cached->Payload->data->list.at(0).friendAccountId, 7);
    Pass(1ms);
    EXPECT_EQ(Answered<GetFriendsRequest>(*this, "{}")->SendingState(), SendingState::Done);

    // The answer received just above is still fresh, but it belongs to the previous account, so
    // account 43 has to ask for itself.
    Connect(43);
    EXPECT_TRUE(Sent<GetFriendsRequest>()->IsRunning());
}

// This command goes to the server even though an answer is cached. The cache steps in only when a
// rate limit would hold the command back.
TEST_F(CachedCommands, AnswerInPlaceOfARateLimitButNotOfAQueue) {
    Answered<GetAccountGuildInfoRequest>(*this, R"({"guildId":5})");
    const auto first = Sent<GetAccountGuildInfoRequest>();
    // Guild 5 is already cached, yet a command behind a running one waits its turn, since a newer
    // answer is on its way.
    const auto queued = Sent<GetAccountGuildInfoRequest>();
    EXPECT_EQ(queued->SendingState(), SendingState::Queued);
    AnswerWith(R"({"guildId":6})");
    // This reply goes to the queued command and forbids another call for 30 s. It is also the
    // latest one stored, which is why the throttled command below gets 7 and not 5 or 6.
    AnswerWith(R"({"guildId":7})", NextCallIn(30s));

    const auto throttled = Sent<GetAccountGuildInfoRequest>();
    EXPECT_EQ(throttled->SendingState(), SendingState::Cached);
    EXPECT_EQ(throttled->Payload->data->guildId, 7);
}

TEST_F(CachedCommands, FollowWhatSucceedsForTheGuildAndNothingElse) {
    Answered<GetAccountGuildInfoRequest>(*this, "{}");
    // A reply that carries a failure code counts as a failure although the call itself was
    // answered, so no guild may appear in the cache.
    Answered<CreateGuildRequest>(*this, R"({"failureReasonCode":"a"})", {"Night Owls"});
    StartAgain();
    EXPECT_FALSE(Cached<AccountGuildInfoResponse>().value().guildInfo);

    Answered<CreateGuildRequest>(*this, R"({"guildId":9})", {"Night Owls"});
    // The edit's reply is empty; the new alias in the cache comes from what was sent.
    Answered<EditGuildRequest>(*this, "{}", {9, "Early Birds"});
    const auto failing = Sent<QuitGuildRequest>();
    // Quitting fails on the server, so the guild, its new alias and the master flag must all still
    // be there after the restart.
    Answer({.ResponseCode = 500, .Response = R"({"uri":"u"})"});
    StartAgain();
    const AccountGuildInfoResponse own = Cached<AccountGuildInfoResponse>().value();
    EXPECT_EQ(own.guildId, 9);
    EXPECT_EQ(own.guildInfo.value().guildAlias, "Early Birds");
    EXPECT_TRUE(own.guildInfo->isGuildMaster);

    Answered<QuitGuildRequest>(*this, "null");
    EXPECT_FALSE(Cached<AccountGuildInfoResponse>().value().guildId);
    // The reply to an accepted invite holds no guild data, so the old entry, which says there is
    // no guild, is dropped and the next command has to ask the server.
    Answered<AcceptGuildInviteRequest>(*this, "null", {7, 3});
    StartAgain();
    EXPECT_FALSE(Cached<AccountGuildInfoResponse>());
}

TEST_F(CachedCommands, KeepTheListsOfFriendsAndBlockedPlayersUpToDate) {
    // Friend 1 is accepted and becomes confirmed, and friend 2 is declined and leaves the list. Of
    // the invitations sent, only the one to 3 succeeds and is added as pending; the gamer id and
    // account 4 come back with failure codes. That leaves 1 and 3, in this order.
    Answered<GetFriendsRequest>(
        *this, R"({"collectionData":[{"friendAccountId":1,"friendshipStatus":"r"},{"friendAccountId":2}]})");
    Answered<AcceptFriendRequest>(*this, "{}", {1});
    Answered<DeclineFriendRequest>(*this, "null", {2});
    Answered<SendFriendRequestByGamerId>(*this, R"({"failureReasonCode":"i"})", {"Robin#0001"});
    Answered<SendFriendRequestByAccountId>(
        *this, R"({"friendRequests":[{"accountId":3},{"accountId":4,"failureReasonCode":"d"}]})");
    const std::vector<FriendEntry> friends = Cached<GetFriendsResponse>().value().list;
    ASSERT_EQ(friends.size(), 2u);
    EXPECT_EQ(friends[0].friendshipStatus, FriendEntry::FriendshipStatus::Confirmed);
    EXPECT_EQ(friends[1].friendAccountId, 3);
    EXPECT_EQ(friends[1].friendshipStatus, FriendEntry::FriendshipStatus::SentPending);

    Answered<GetBlockedAccountsRequest>(*this, R"({"blockedAccountIds":[5,6]})");
    Answered<BlockAccountRequest>(*this, "null", {5});
    Answered<UnblockAccountRequest>(*this, "null", {5});
    EXPECT_EQ(Cached<BlockedAccountsResponse>().value().accountIds, (std::vector<std::int64_t>{6, 5}));
}

// The ids asked for are part of what identifies a cached answer: the same guild and leaderboard
// are served from it, another guild is not.
TEST_F(CachedCommands, DoNotAnswerForOtherIds) {
    Answered<GetLeaderboardScoresByGuildsRequest>(
        *this, R"({"collectionData":[{"collectionWebResourceId":1}]})", {{1}, {4}});
    EXPECT_EQ(Sent<GetLeaderboardScoresByGuildsRequest>({{1}, {4}})->SendingState(), SendingState::Cached);
    EXPECT_TRUE(Sent<GetLeaderboardScoresByGuildsRequest>({{2}, {4}})->IsRunning());
}

TEST_F(CachedCommands, AnswerForSomeOfThePlayersWhoseScoresTheyHave) {
    using Scores = GetLeaderboardScoresByAccountIdsRequest;
    // Three players are asked about but only player 1 comes back. The cache must remember the
    // question too, so that 2 and 3 count as known to have no score.
    Answered<Scores>(
        *this,
        R"({"collectionData":[{"collectionWebResourceId":1,"leaderBoardScores":[{"leaderboardId":4,"leaderboardScore":50}]}]})",
        {{1, 2, 3}, {4}});

    const auto some = Sent<Scores>({{3, 1}, {4}})->Payload.value().data->leaderboardScoresByAccountIds;
    ASSERT_EQ(some.size(), 2u);
    // Results follow the order of the new question, 3 before 1. Player 3 was missing from the
    // reply and so gets a score of 0.
    EXPECT_EQ(some[0].leaderboardScores.at(0).leaderboardScore, 0);
    EXPECT_EQ(some[1].leaderboardScores.at(0).leaderboardScore, 50);
    // One unknown player is enough to send the whole command, and so is a leaderboard that wasn't
    // asked about before.
    EXPECT_TRUE(Sent<Scores>({{1, 8}, {4}})->IsRunning());
    EXPECT_TRUE(Sent<Scores>({{1}, {9}})->IsRunning());
}

}  // namespace
}  // namespace OvrinNet::WebServices
