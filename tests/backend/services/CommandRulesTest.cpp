/*
 * Checks the rules that commands and replies must meet, and the gamer id information that several
 * commands share. The rules are tried directly on message bodies through the validator library,
 * mostly without sending anything. The gamer id tests play server replies and then look at the
 * shared GamerIdInformation, which is stored per account and read back after a restart. That
 * object also feeds the rules: the tries left in it decide whether a new alias is allowed.
 */
#include <gtest/gtest.h>

#include "backend/http/validation/ValidatorLibrary.h"
#include "backend/services/friends/DynamicLink.h"
#include "backend/services/friends/ImportFriendsFromFacebookRequest.h"
#include "backend/services/friends/RemoveFriendRequest.h"
#include "backend/services/friends/SendFriendRequestByAccountId.h"
#include "backend/services/friends/SendFriendRequestByGamerId.h"
#include "backend/services/gamer-ids/ChangeGamerId.h"
#include "backend/services/gamer-ids/ChangeGamerIdIconId.h"
#include "backend/services/gamer-ids/GamerIdValidators.h"
#include "backend/services/gamer-ids/GetGamerIdChangeState.h"
#include "backend/services/gamer-ids/GetGamerIds.h"
#include "backend/services/gamer-ids/ReportGamerId.h"
#include "backend/services/guilds/GuildValidators.h"
#include "backend/services/guilds/gifts/CreateGuildGiftRequest.h"
#include "backend/services/guilds/members/QuitJoinGuildRequest.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/profile/GetGuildChatChannelRequest.h"
#include "backend/services/guilds/profile/GetGuildProfileRequest.h"
#include "backend/services/guilds/storage/GetGuildOnlineStorage.h"
#include "backend/services/leaderboards/GetLeaderboardScoresByGuildsRequest.h"
#include "backend/services/leaderboards/GetTopAccountsLeaderboardRequest.h"
#include "engine/files/WriteFile.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "tests/backend/services/SentCommand.h"

namespace OvrinNet::WebServices {
namespace {

struct CommandRule : testing::Test, ScriptedWeb {
    CommandRule() { Connect(); }

    /// Empty when it passes.
    template <class Message>
    std::string Objection(const Message& message) {
        // Turns the exception of a failed check into its message, so that passing and failing
        // cases fit in one table. Only the library's own Exception is caught; anything else ends
        // the test.
        try {
            Get<ValidatorLibrary>()->Validate(message);
            return {};
        } catch (const Exception& failure) {
            return failure.what();
        }
    }

    // Looked up at every call rather than kept in a member, because tests restart in between and
    // must then see the object of the new run.
    GamerIdInformation& Own() { return *Get<GamerIdInformation>(); }
};

TEST_F(CommandRule, ChecksHoldAtTheirBounds) {
    using Ids = std::vector<std::int64_t>;
    const std::string longest(25, 'a');
    // Without a try left, each alias would be turned down for that reason, and the alias rows
    // below could not show their own results.
    Own().UpdateRemainingTries(1);
    SendFriendRequestByAccountIdBody strangers;
    ImportFriendsFromFacebookBody friends;
    for (int count = 0; count < 101; ++count) {
        // Filled for counts 0 to 25, which makes 26 ids, while the other list gets 101: each is
        // one over its limit. The ids are all alike, as only their number matters here.
        if (count < 26) strangers.accountIds.Enqueue(7);
        friends.facebookIds.Enqueue("f");
    }
    // Each row pairs the actual objection with the expected one, empty for a pass. Some rows also
    // fix which check speaks first: "Owl " has 4 characters, under the minimum of 5, but the
    // objection is about spaces. The long description has 140 characters in 141 bytes of UTF-8 and
    // passes. Repeated ids count in full, so 100 times 7 passes and 101 times doesn't. Optional
    // text may be absent but not empty. The last three rows are replies, which go through the same
    // validator as requests.
    const std::pair<std::string, std::string> cases[] = {
        {Objection(RemoveFriendBody{AccountId}),
         "Given account Id cannot be the same as the current user's account Id."},
        {Objection(RemoveFriendBody{0}), "Account Id 0 is invalid."},
        {Objection(strangers), "Number of account Ids 26 is greater than maximum allowed: 25."},
        {Objection(friends),
         "Number of facebook friends to import 101 is greater than maximum allowed: 100."},
        {Objection(SendFriendRequestByGamerIdBody{" Zoë#12345 "}), ""},
        {Objection(SendFriendRequestByGamerIdBody{"Zoe#1234"}), ""},
        {Objection(SendFriendRequestByGamerIdBody{"Al#1234"}), "Gamer Id \"Al#1234\" is invalid."},
        {Objection(SendFriendRequestByGamerIdBody{"Zoe#123"}), "Gamer Id \"Zoe#123\" is invalid."},
        {Objection(CreateGuildBody{longest, std::string(139, 'a') + "é", 9007199254740991, "USA"}), ""},
        {Objection(CreateGuildBody{longest + 'a'}),
         "Guild alias \"" + longest + "a\" is too long, maximum is 25."},
        {Objection(CreateGuildBody{"Owls"}), "Guild alias \"Owls\" is too short, minimum is 5."},
        {Objection(CreateGuildBody{"Owl "}), "Guild alias \"Owl \" has too many spaces."},
        {Objection(CreateGuildBody{"Cafés"}), "Guild alias \"Cafés\" has invalid characters."},
        {Objection(CreateGuildBody{"Night", "<b>"}), "Guild description \"<b>\" has invalid characters."},
        {Objection(CreateGuildBody{"Night", "", -1}),
         "A valid guild icon Id between 0 to 9007199254740991 must be provided."},
        {Objection(CreateGuildBody{"Night", "", 0, "US"}),
         "A valid guild location code must be exactly 3 characters."},
        {Objection(GuildProfileBody{}), "A valid guildId or exactGuildAlias must be provided."},
        {Objection(GuildProfileBody{7, ""}), "Guild alias is null or empty."},
        {Objection(QuitJoinGuildBody{7}), ""},
        {Objection(QuitJoinGuildBody{7, "Night"}),
         "One and only one of these 2 parameters must be provided. guildId : 7, exactGuildAlias : "
         "\"Night\"."},
        {Objection(CreateGuildGiftBody{1, 0}), "Requested resource amount 0 must be positive."},
        {Objection(ChangeGamerIdBody{"Zoë"}), ""},
        {Objection(ChangeGamerIdBody{"Zo e"}), "Alias \"Zo e\" contains invalid characters."},
        {Objection(ChangeGamerIdBody{std::string(17, 'a')}),
         "Alias length 17 must be lower or equal than 16"},
        {Objection(ChangeGamerIdIconIdBody{63535}), ""},
        {Objection(ChangeGamerIdIconIdBody{63536}), "Icon Id 63536 must be between 0 and 63535."},
        {Objection(GetGamerIdsBody{Ids(100, 7)}), ""},
        {Objection(GetGamerIdsBody{Ids(101, 7)}), "Account Id list cannot have more than than 100 items."},
        {Objection(GetGamerIdsBody{{AccountId}}),
         "Account Id list cannot contain the current user's account Id."},
        {Objection(ReportGamerIdBody{"Zoe#1234", 7, "rude"}), ""},
        {Objection(ReportGamerIdBody{"Zoe#1234", 7, "rude", ""}),
         "An additional info can be null but can't be empty."},
        {Objection(LeaderboardScoresByGuildIdsBody{Ids(100, 7), {5, 0, 7}}),
         "Leaderboard Id 0 at index 1 is invalid, must be greater than 0."},
        {Objection(TopAccountsLeaderboardBody{1, {}, 1, 500}), ""},
        {Objection(TopAccountsLeaderboardBody{1, {}, 10, 5}),
         "Inverted bounds, minimum leaderboard rank 10 cannot be greater than maximum leaderboard rank 5."},
        {Objection(GuildProfileResponse{.guildAlias = "Night"}),
         "[GuildProfileResponse] The guild with the id : -1, doesn't exist."},
        {Objection(GetGuildChatChannelResponse{}),
         "[GetGuildChatChannelResponse] An error occured trying to retrieve channel information."},
        {Objection(FromJsonValue<GetGuildOnlineStorageResponse>(LooseMap{{"failureCodeReason", "k"}})),
         "[GetGuildOnlineStorageResponse] The key was not found in the online storage."},
    };
    // A mismatch doesn't stop the loop, so one run reports all the rows that differ.
    for (const auto& [objection, expected] : cases)
        EXPECT_EQ(objection, expected);
}

// No tries have been granted in this test, so the alias "Robin" is refused although it is well
// formed. The reason sits three levels deep: the command's error wraps an InvalidDataException,
// which wraps the validator's exception with its Reason. Callers that want to tell the user why
// must unwrap it in this order.
TEST_F(CommandRule, ABadAliasCarriesItsReason) {
    const auto rename = Sent<ChangeGamerId>({"Robin"});
    const auto invalid = FailureAs<Exception>(rename->Error())->Inner();
    const auto reason = FailureAs<InvalidDataException>(invalid)->Inner();
    EXPECT_EQ(FailureAs<GamerIdValidatorException>(reason)->Reason,
              GamerIdValidatorException::ValidatorReason::TooManyChanges);
    EXPECT_EQ(Own().GamerId(), "Robin");
}

TEST_F(CommandRule, TheGamerIdFollowsTheCommandsAndLastsPerAccount) {
    std::vector<std::string> announced;
    // An empty name stands for a change of the information as a whole, as after GetGamerId; a
    // change of the icon alone is announced by its name.
    Own().PropertyChanged += [&](const auto&, std::string_view name) { announced.emplace_back(name); };
    Answered<GetGamerId>(
        *this, R"({"validatedGamerId":"Guest#0001","latestAliasChangeStatus":"c","nbUpdateRemaining":4})");
    EXPECT_EQ(Own().Status(), GamerIdState::Reset);
    Answered<ChangeGamerIdIconId>(*this, R"({"result":"u"})", {9});
    EXPECT_EQ(announced, (std::vector<std::string>{"", "IconId"}));

    // The command is answered, but its result "b" marks the new name as refused. The next one,
    // with "u", is accepted and waits for validation, which the reply to GetGamerIdChangeState
    // then confirms.
    Answered<ChangeGamerId>(*this, R"({"gamerId":"Rude#0001","result":"b"})", {"Rude"});
    EXPECT_EQ(Own().Status(), GamerIdState::Refused);
    Answered<ChangeGamerId>(*this, R"({"gamerId":"Robin#0001","result":"u"})", {"Robin"});
    EXPECT_EQ(Own().Status(), GamerIdState::PendingValidation);
    Answered<GetGamerIdChangeState>(*this, R"({"currentAccountGamerIdChangeState":"v"})");

    // Everything checked after this comes from the stored copy, since no command is sent in the
    // new run.
    Restart();
    Connect();
    EXPECT_EQ(Own().GamerId(), "Robin#0001");
    EXPECT_EQ(Own().Status(), GamerIdState::Validated);
    EXPECT_EQ(Own().IconId(), 9);
    // The server granted 4, and of the two renames and the icon change just one used up a try.
    EXPECT_EQ(Own().RemainingTries(), 3);

    // Another account starts blank instead of inheriting the name, and connecting alone doesn't
    // create a file for it.
    Disconnect();
    Connect(43);
    EXPECT_EQ(Own().GamerId(), "");
    EXPECT_FALSE(exists(Folder.Path() / "kept/OvrinNet.GamerIdCache.43.json"));
}

TEST_F(CommandRule, OldGamerIdFilesAreUnderstoodUnlessTheCacheIsOff) {
    // The account number is part of the file name, 42 being the one that Connect uses by default.
    // The file must be in place before the restart, so that the new run finds it. It gives the
    // status as a number, and 3 has to be read as Refused.
    WriteFile(Folder.Path() / "kept/OvrinNet.GamerIdCache.42.json",
              R"({"GamerId":"Old#0001","GamerIdStatus":3})");
    Restart();
    Connect();
    EXPECT_EQ(Own().Status(), GamerIdState::Refused);

    // The file from above is still in the folder; with the setting off it is ignored and the name
    // stays empty.
    Restart({{"WebServices", LooseMap{{"GamerIdCache", false}}}});
    Connect();
    EXPECT_EQ(Own().GamerId(), "");
}

// The link is split at every slash, and the scheme and the gap between its two slashes count as
// parts: "hv:", "", "game", "friendRequest" and "abc" make five. A slash at the end adds an empty
// sixth part, and then no token is given at all.
TEST(DynamicLinks, HaveExactlyFiveParts) {
    const DynamicLink link = DynamicLink::Parse("hv://game/friendRequest/abc");
    EXPECT_EQ(link.DeepLink, "game");
    EXPECT_EQ(link.Action, "friendRequest");
    EXPECT_EQ(link.Token, "abc");
    EXPECT_FALSE(DynamicLink::Parse("hv://game/friendRequest/abc/").Token);
}

}  // namespace
}  // namespace OvrinNet::WebServices
