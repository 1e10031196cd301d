/*
 * Asks the server's web services through players that have logged in, and compares what the client
 * makes of the answers with what the server's journal has noted. Some tests put handlers of their
 * own in place, others use the server's, and one has the server misbehave on purpose. Requests are
 * signed and carry the session's token, and both have to be right before a service counts them.
 */
#include <gmock/gmock.h>

#include "backend/core/session/SfcToken.h"
#include "backend/services/account/GetVipStatus.h"
#include "backend/services/gamer-ids/GetGamerId.h"
#include "backend/services/gamer-ids/GetGamerIds.h"
#include "backend/services/guilds/members/GetGuildRoleRequest.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/storage/GetGuildOnlineStorages.h"
#include "backend/services/manifest/Manifest.h"
#include "backend/services/request/WebServicesRequestException.h"
#include "stand-in/accounts/GamerIds.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "tests/stand-in/kit/TestPlayer.h"

namespace StandIn {
namespace {

using namespace std::chrono_literals;
using namespace WebServices;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

// Robin logs in while the fixture is built, which needs World to exist already. A login that fails
// throws there, before any test body runs.
struct StandInWeb : testing::Test {
    TestWorld World;
    LoggedInPlayer Robin{World};
};

TEST_F(StandInWeb, HandsEachKindOfBodyToItsHandler) {
    World.Server.AnswerWeb<GetGuildRoleRequest>(
        [](Call&, const auto& body, auto& role) { role.guildRoleId = body.guildRoleId; });
    World.Server.AnswerWeb<GetGuildOnlineStorages>([](Call&, const auto& body, auto& found) {
        // Takes the second guild but the first key, so the test notices lists that arrive cut
        // short or out of order.
        found.collectionData.push_back({body.guildIdList.at(1), {{body.keyList.at(0)}}});
    });
    World.Server.AnswerWeb<CreateGuildRequest>([](Call& call, const auto& body, auto& guild) {
        Require(body.guildAlias != "Taken", "NoSuchLuck");
        guild.guildId = call.AccountId;
    });

    EXPECT_EQ(Robin.Ask<GetGuildRoleRequest>({12})->Payload.value().data->guildRoleId, 12);
    // The key holds a space, a plus sign, an ampersand and a letter outside ASCII, which change or
    // split the text if it isn't escaped and read back in the same way.
    const auto found =
        Robin.Ask<GetGuildOnlineStorages>({{3, 5}, {"a b+é&"}})->Payload.value().data->collectionData.at(0);
    EXPECT_EQ(found.guildId, 5);
    EXPECT_EQ(found.storages.at(0).key, "a b+é&");
    EXPECT_EQ(Robin.Ask<CreateGuildRequest>({"Night Owls", "Hé"})->Payload.value().data->guildId,
              Robin.AccountId());
    EXPECT_THAT(Robin.Ask<CreateGuildRequest>({"Taken"})->ErrorString(), HasSubstr("NoSuchLuck"));
    EXPECT_THAT(World.Server.Journal.Problems(), IsEmpty());
}

TEST_F(StandInWeb, BelievesNeitherAWrongSignatureNorAnothersToken) {
    // The game server has a hash word of its own, so this player can still log in. Only the
    // signatures of its web requests are wrong.
    LoggedInPlayer forger(World, {{"WebServicesHashWord", "wrong"}});
    EXPECT_TRUE(forger.Ask<GetVipStatus>()->IsError());
    EXPECT_THAT(World.Server.Journal.Problems(), Contains(HasSubstr("The signature is wrong.")));

    // Robin now signs correctly but shows the token of another account, which is answered with
    // 403.
    Robin.Get<SfcToken>()->Set(forger.Get<SfcToken>()->Token());
    EXPECT_EQ(Robin.Ask<GetVipStatus>()->RequestError()->HttpError.value().HttpStatusCode, 403);
    // Neither the forger's request nor Robin's got as far as being counted.
    EXPECT_EQ(World.Server.Journal.Count("vip"), 0u);
}

TEST_F(StandInWeb, MisbehavesWhenToldTo) {
    Faults& faults = World.Server.Faults;
    faults.HangUpAt("vip");
    EXPECT_EQ(Robin.Ask<GetVipStatus>()->RequestError()->Reason, RequestErrorReason::Internal);
    faults.Garble("vip");
    EXPECT_TRUE(Robin.Ask<GetVipStatus>()->IsError());
    // Replaces the whole "data" part of the answer, so VIP is true whatever the service itself has
    // found.
    faults.Alter("vip", [](LooseMap& answer) { answer.Set("data", LooseMap{{"VIP", true}}); });
    EXPECT_TRUE(Robin.Ask<GetVipStatus>()->Payload.value().data->VIP);

    faults.Refuse("vip", "503");
    EXPECT_TRUE(FailureAs<WebServicesRequestOverloadException>(Robin.Ask<GetVipStatus>()->Error()));
    // Forgets the requests above, so that a count of 1 below can only mean the held one.
    World.Server.Journal.Clear();
    faults.Hold("vip");
    GetVipStatus held;
    const Task<> sending = held.SendAsync();
    // At first the client itself holds the request back. It leaves only as the 61.1 simulated
    // seconds pass, and Until then waits for the server to note it.
    EXPECT_EQ(held.SendingState(), SendingState::RateLimited);
    World.Pass(61'100ms);
    World.Until([&] { return World.Server.Journal.Count("vip") == 1; });
    // The server has the request but keeps the answer to itself, so the client goes on waiting
    // until Release.
    EXPECT_TRUE(held.IsRunning());
    faults.Release("vip");
    World.Ended(sending).Wait();
    EXPECT_TRUE(held.Continue());
}

TEST_F(StandInWeb, GivesPlayersOfOneAliasTagsOfTheirOwn) {
    LoggedInPlayer other(World);
    // The order decides the tags: Robin takes the alias first and gets #0001, the other one gets
    // #0002.
    for (TestPlayer* player : {&Robin, &other}) {
        player->Ask<GetGamerId>();
        ASSERT_TRUE(player->Ask<ChangeGamerId>({"Robin", 3})->Continue());
    }
    const GamerIdEntry entry =
        Robin.Ask<GetGamerIds>({{other.AccountId(), 7}})->Payload.value().data->list.at(0);
    EXPECT_EQ(entry.validatedGamerId, "Robin#0002");
    EXPECT_EQ(entry.accountGamerIdIconId, 3);
    // Looks for the name in small letters, so the search must not depend on case.
    EXPECT_EQ(World.Server.Run(0, [](Call& call) { return FindByGamerId(call, "robin#0001"); }),
              Robin.AccountId());
    EXPECT_EQ(other.Ask<GetGamerId>()->Payload.value().data->nbUpdateRemaining, 3);
}

TEST_F(StandInWeb, ServesTheManifestForTheRightKeyOnly) {
    TestPlayer rightful(World, {}, TestClient::Files::InMemory);
    EXPECT_TRUE(rightful.Run({.Manifest = true}));
    // Differs from the rightful player in the key alone, so the failure can only come from that.
    TestPlayer stranger(World, {{"PrivateKey", "guess"}}, TestClient::Files::InMemory);
    EXPECT_FALSE(stranger.Run({.Manifest = true}));
    EXPECT_THAT(stranger.Get<Bootstrap>()->ErrorString(), HasSubstr("not authorized"));
}

}  // namespace
}  // namespace StandIn
