#include <gmock/gmock.h>

#include "backend/core/information/NetworkInformation.h"
#include "backend/game-server/IGameServer.h"
#include "backend/login/handoff/GoToSameServer.h"
#include "backend/login/reconnection/LoopCongregate.h"
#include "backend/services/account/LoopTokenRedirect.h"
#include "tests/stand-in/kit/TestPlayer.h"

namespace StandIn {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;
using ErrorCode = GtssErrorArgs::ErrorCode;

struct ChangingServers : testing::Test {
    ChangingServers() {
        // Each handoff that is asked for gets this same id, which a later push must name to be
        // taken as its answer.
        World.Server.Answer([](Call&, const GtssRequestOut&, GtssRequestIn& response) {
            response.Uuid = "handoff";
            response.TimeOut = 5000;
        });
        World.Server.Answer([](Call&, const GtssResponseOut&, SfcResponse&) {});
        Handoff.OnErrorEvent += [this](const GtssErrorArgs& error) { Errors.push_back(error); };
        Handoff.OnSuccessEvent += [this](const GtssSuccessArgs& success) { Successes.push_back(success); };
    }

    template <class Event>
    void Tell(const Event& event) {
        World.Server.Push(Robin.AccountId(), event);
        // Lets the client work through the push, so that the caller can look at the result at
        // once.
        Robin.Settle();
    }

    TestWorld World;
    LoggedInPlayer Robin{World};
    GoToSameServer& Handoff = *Robin.Get<GoToSameServer>();
    std::vector<GtssErrorArgs> Errors;
    std::vector<GtssSuccessArgs> Successes;
};

TEST_F(ChangingServers, WhoAgreesToOneHandoffDeclinesTheNextAndLogsInWithTheToken) {
    // An answer that belongs to no handoff is ignored.
    Tell(GtssResponseForward{});
    EXPECT_THAT(Successes, IsEmpty());

    // Set before the requests arrive, as both name this state.
    Handoff.ValidStates = {"lobby"};
    Tell(GtssRequestForward{7, {Robin.AccountId()}, "lobby", "first", 5000});
    Tell(GtssRequestForward{8, {Robin.AccountId()}, "lobby", "second", 5000});
    Robin.Settle();
    const auto answers = World.Server.Journal.Requests("c.jr");
    // Requests are answered in the order of arrival: 7 gets a yes, and 8 a no because the first
    // handoff is still open.
    EXPECT_EQ(answers.at(0).Parameters["an"], LooseValue("Y"));
    EXPECT_EQ(answers.at(1).Parameters["an"], LooseValue("N"));

    World.Server.Push(Robin.AccountId(), GtssResponseForward{7, "first", "the-way"});
    // Waits for an error as well, so that a failed handoff ends the wait too.
    World.Until([&] { return !Successes.empty() || !Errors.empty(); });
    EXPECT_THAT(Successes.at(0).Participants, ElementsAre(Robin.AccountId(), 7));
    EXPECT_EQ(World.Server.Journal.Requests("status").back().Parameters["token"], LooseValue("the-way"));
    EXPECT_TRUE(Robin->IsConnected());
}

TEST_F(ChangingServers, WhoAsksHearsWhoDeclinedOrThatTheServerIsLate) {
    bool isAnswered = false;
    Handoff.Request({7, 8, 9}, "lobby", [&](const auto&) { isAnswered = true; });
    // The push below names the id from the server's answer, so that answer must have arrived
    // first.
    World.Until([&] { return isAnswered; });
    Tell(GtssResponseForward{0, "handoff", "", {{"", 7, "N"}, {"", 8, "Y"}, {"", 9, "N"}}});
    ASSERT_EQ(Errors.size(), 1u);
    // Of the three, 8 agreed. The two refusals make one error that names both.
    EXPECT_THAT(Errors[0].DeclineIds, ElementsAre(7, 9));

    World.Server.Faults.Hold("c.jm");
    Handoff.Request({7}, "lobby", nullptr);
    // The command is held, so only the client's own limit can end it: 29 seconds leave it open,
    // and one more makes 30 and the timeout.
    Handoff.Tick(29s);
    EXPECT_TRUE(Handoff.IsGtssProgress());
    Handoff.Tick(1s);
    EXPECT_EQ(Errors.back().Error, ErrorCode::TimeOut);
}

TEST_F(ChangingServers, ALoopTokenMovesTheSessionUnlessItIsThereAlready) {
    // The token sent is handed back in the answer, so the argument of goTo decides where the
    // session ends up.
    World.Server.AnswerWeb<WebServices::LoopTokenRedirect>([](Call&, const auto& body, auto& response) {
        response = {"token", body.loopToken};
    });
    // An empty result means success.
    const auto goTo = [&](std::string host) {
        return World.Ended(Robin.Get<LoopCongregate>()->GoToServerAsync(std::move(host))).Result();
    };

    EXPECT_EQ(goTo("").value().Reason, CongregateErrorReason::InvalidLoopToken);
    World.Server.Faults.Refuse("loopTokenRedirect", "403");
    EXPECT_EQ(goTo("localhost").value().GetErrorCode(true), "O13-3-5-4");
    // The session is already on this host, so there is no error and, as the next check shows, no
    // disconnection.
    EXPECT_FALSE(goTo(Robin.Get<NetworkInformation>()->GameServer()->Hostname));
    EXPECT_THAT(Robin.Disconnections, IsEmpty());

    const std::int64_t account = Robin.AccountId();
    EXPECT_FALSE(goTo("localhost"));
    EXPECT_EQ(Robin.Get<NetworkInformation>()->GameServer()->Hostname, "localhost");
    // One login from the start and one from the move to "localhost"; none of the earlier attempts
    // has logged in.
    EXPECT_EQ(World.Server.Journal.Count("c.lv"), 2u);
    EXPECT_EQ(Robin.AccountId(), account);
}

}  // namespace
}  // namespace StandIn
