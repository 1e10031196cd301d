/*
 * Checks the server from outside, through the requests of a client, and from inside, through calls
 * run on its world and the problems noted in its journal. GameCommand and GameAnswer can carry any
 * command name with any JSON, so a test can send what no typed request would and see the bare
 * answer. StandInTest joins one world and one client, and its tests log in first where a request
 * needs an account. The tests of the database file build servers of their own over a temporary
 * folder, because they have to end one and start another.
 */
#include <fstream>
#include <gmock/gmock.h>

#include "backend/core/session/SfcToken.h"
#include "backend/game-server/commands/CommonStorageCommands.h"
#include "backend/game-server/commands/OnlineOptionsCommands.h"
#include "backend/game-server/commands/OnlineStorageCommands.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/values/WireEncoding.h"
#include "data/SessionInitRequest.h"
#include "data/SessionInitResponse.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/accounts/Tokens.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/platform/Storage.h"
#include "tests/stand-in/kit/TestClient.h"

namespace StandIn {
namespace {

using namespace std::chrono_literals;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using testing::StartsWith;

// Both parameters are optional because an answer brings one or the other: the texts of the result,
// or the reason of a refusal.
struct GameAnswer : SfcResponse {
    FieldTable Parameters() override {
        return {{"data", Data, Field::Optional}, {"err", Refused, Field::Optional}};
    }

    std::vector<std::string> Data;
    LooseValue Refused;
};

// The JSON travels as a list of texts rather than as one, so a long request is cut before it is
// sent and has to be joined again by the server.
struct GameCommand : SfcRequest<GameAnswer> {
    GameCommand(std::string name, std::string_view json)
        : SfcRequest({std::move(name)}), Data(CutIntoWireTexts(json)) {}
    FieldTable Parameters() override { return {{"data", Data}}; }

    std::vector<std::string> Data;
};

// State that a handler keeps for an account. Beside a plain number it holds a whole request, so
// that a nested object has to be kept and restored too.
struct Visits {
    FieldTable Fields() { return {{"count", Count}, {"last", Last}}; }

    int Count = 0;
    std::shared_ptr<const SessionInitRequest> Last;
};

// Refuses only after it has changed the state and the response. That order matters to the test:
// the changes of a refused visit exist for a moment and have to be undone.
void CountVisit(Call& call, const SessionInitRequest& request, SessionInitResponse& response) {
    Visits& visits = call.Own<Visits>();
    response.Server = std::to_string(++visits.Count);
    visits.Last = std::make_shared<SessionInitRequest>(request);
    Require(!request.IsCoppa, "TooYoung");
}

TEST(StandIn, ListensWhereItDidSoThatAClientThatRunsFindsItAgain) {
    const TemporaryFolder folder;
    WorldOptions options = SampleWorld();
    options.DatabasePath = folder.Path() / "world.sqlite";
    const auto places = [](const Server& server) {
        return std::tuple(server.RootUrl(), server.AddressOf(ServerKind::Game).Port,
                          server.AddressOf(ServerKind::Chat).Port,
                          server.AddressOf(ServerKind::Matchmaking).Port);
    };
    std::optional<Server> server(std::in_place, options);
    const auto before = places(*server);
    // The first server has to be gone before the next one starts, or its ports would still be
    // taken and the addresses couldn't be the same.
    server.reset();
    server.emplace(options);
    EXPECT_EQ(places(*server), before);
    // Another one of the same world has to go elsewhere.
    std::filesystem::copy_file(options.DatabasePath, folder.Path() / "other.sqlite");
    options.DatabasePath = folder.Path() / "other.sqlite";
    const Server other(options);
    EXPECT_NE(other.RootUrl(), server->RootUrl());
    EXPECT_NE(other.AddressOf(ServerKind::Game).Port, server->AddressOf(ServerKind::Game).Port);
}

TEST(StandIn, NamesTheFileOfADamagedWorld) {
    const TemporaryFolder folder;
    WorldOptions options = SampleWorld();
    options.DatabasePath = folder.Path() / "world.sqlite";
    // The stream is a temporary, so the file is written and closed at the end of this line, before
    // the server opens it. A row of x lacks the header that SQLite expects.
    std::ofstream(options.DatabasePath) << std::string(5'000, 'x');
    try {
        const Server server(options);
        FAIL() << "It should have refused to start.";
    } catch (const IOException& error) {
        EXPECT_THAT(error.what(), HasSubstr(options.DatabasePath));
    }
}

// Client refers to World, so it is declared after it and destroyed before it.
struct StandInTest : testing::Test {
    template <class Request>
    auto Ask(std::shared_ptr<Request> request) {
        return World.Ended(Client->SendAsync(request)).Result();
    }
    // Sends the login's request as bare JSON, so the test sees the texts of the answer as they
    // came.
    std::shared_ptr<GameAnswer> Visit(std::string name, bool isCoppa) {
        const LooseMap request{{"gamerId", name}, {"version", "1"}, {"isCoppa", isCoppa}};
        return Ask(std::make_shared<GameCommand>("hv.session.init", ToJson(request)));
    }

    TestWorld World;
    TestClient Client{World};
};

TEST_F(StandInTest, KeepsWhatAHandlerChangesUnlessItRefuses) {
    World.Server.Answer(CountVisit);
    const std::int64_t account = Client.LogIn();
    const std::string longName(70'000, 'x');

    // The count starts at 0 and is raised before it is written, so the first visit answers "1".
    EXPECT_THAT(Visit(longName, false)->Data, ElementsAre(R"({"server":"1"})"));
    const auto refused = Visit("Kid", true);
    // A refusal is an ordinary answer as far as the protocol goes: Ok stays true, and the reason
    // comes in the "err" parameter.
    EXPECT_TRUE(refused->Ok);
    EXPECT_EQ(refused->Refused["error_type"], "TooYoung");

    // Had the refused visit been kept, the count would be 2 and the last request would be that of
    // "Kid".
    const Visits visits = World.Server.Run(account, [](Call& call) { return call.Own<Visits>(); });
    EXPECT_EQ(visits.Count, 1);
    EXPECT_EQ(visits.Last->GamerId, longName);
    // A handler that refuses is doing its work, so the journal must not list it as a problem.
    EXPECT_THAT(World.Server.Journal.Problems(), IsEmpty());
}

TEST_F(StandInTest, RefusesWrongHashesUnknownCommandsAndStrangers) {
    // Only the client's hash word is changed. The server keeps its own, so the two hashes differ
    // and the login ends in a fault.
    TestClient forger(World, {{"GameServerHashWord", "wrong"}}, TestClient::Files::InMemory);
    EXPECT_TRUE(World.Ended(forger.BeginLogIn()).IsFaulted());
    EXPECT_THAT(World.Server.Journal.Problems(), Contains(HasSubstr("The hash is wrong.")));

    // Connected, but the server never saw a login.
    const auto endpoint = Client.Get<SfcEndpoint>();
    World
        .Ended(endpoint->ConnectAsync(World.Server.AddressOf(ServerKind::Game),
                                      [&] {
                                          endpoint->SetSalt("");
                                          return CompletedTask();
                                      }))
        .Wait();
    // A command that the server knows is refused by name of the reason, because the connection has
    // no session.
    EXPECT_EQ(Ask(std::make_shared<OnlineOptionsReadRequest>())->ErrorUuid, "NotLoggedIn");
    // A command that nobody answers fails outright, and is noted in the journal under its name.
    EXPECT_FALSE(Ask(std::make_shared<GameCommand>("hv.nothing", "{}"))->Ok);
    EXPECT_THAT(World.Server.Journal.Problems(), Contains(StartsWith("hv.nothing")));
}

TEST_F(StandInTest, RenewsTheTokenBeforeItExpiresAndKnowsItsOwn) {
    const std::int64_t account = Client.LogIn();
    const std::string first = Client.Get<SfcToken>()->Token();
    // The first five minutes bring the renewal near, and Until waits for the new token, which
    // arrives in its own time. After five more the first token has run out while the second is
    // still good.
    World.Pass(5min);
    World.Until([&] { return Client.Get<SfcToken>()->Token() != first; });
    World.Pass(5min);

    World.Server.Run(account, [&](Call& call) {
        EXPECT_TRUE(ReadToken(call, Token::Session, first)->HasExpired(call));
        const std::string second = Client.Get<SfcToken>()->Token();
        EXPECT_FALSE(ReadToken(call, Token::Session, second)->HasExpired(call));
        // ReadToken yields nothing for a token of another kind, nor for one whose text was
        // changed, here in its first character.
        EXPECT_FALSE(ReadToken(call, "chat", second));
        EXPECT_FALSE(ReadToken(call, Token::Session, "2" + second.substr(1)));
    });
}

TEST_F(StandInTest, ServesOptionsStorageAndMail) {
    const std::int64_t account = Client.LogIn();
    World.Server.Run(account, [&](Call& call) {
        SetOnlineOption(call, "motd", "Hello");
        SetCommonStorage(call, 7, "mlsi", {{"level", 12}});
        SendMail(call, account, {.Content = {{"title", "Old"}}, .DateExpires = call.Now + 1});
        SendMail(call, account, {.Content = {{"title", "Gift"}}});
    });
    // Takes the clock past Now + 1, when the first mail expires, so only "Gift" is left to be
    // found.
    World.Pass(1s);

    const auto option = std::make_shared<OnlineOptionsReadRequest>();
    option->Key = "motd";
    EXPECT_EQ(Ask(option)->Value, "Hello");

    const auto write = std::make_shared<OnlineStorageWriteRequest>();
    write->Key = "notes";
    write->Content = {{"a", "b"}};
    Ask(write);
    const auto read = std::make_shared<OnlineStorageReadRequest>();
    read->Key = "notes";
    EXPECT_EQ(Ask(read)->Content, write->Content);

    const auto common = std::make_shared<CommonStorageReadRequest>();
    common->AccountIds = {account, 7};
    common->KeyId = "mlsi";
    // Two accounts are asked for, but only 7 has something stored under this key, so one entry
    // comes back.
    ASSERT_THAT(Ask(common)->Store, SizeIs(1));
    // The request keeps its response, so the answer can be read from it again without asking
    // twice.
    EXPECT_EQ(common->Response()->Store[0].Content["level"].ToInteger(), 12);

    const auto markRead = std::make_shared<InGameMessagesReadRequest>();
    // Expired mail has used up a number too: "Old" was 1, so "Gift" is 2.
    markRead->MsgId = 2;
    Ask(markRead);
    const auto mail = std::make_shared<InGameMessagesGetRequest>();
    mail->NumMax = 100;
    ASSERT_THAT(Ask(mail)->Messages, SizeIs(1));
    EXPECT_EQ(mail->Response()->Messages[0].Status, "r");
}

TEST(StandInState, OutlastsTheServer) {
    const TemporaryFolder folder;
    WorldOptions options = SampleWorld();
    options.DatabasePath = folder.Path() / "world.sqlite";
    const auto create = [](Call& call) { return CreateAccount(call).Id; };

    // This server is a temporary and ends with the statement, so the file is closed before the
    // next server opens it.
    const std::int64_t first = Server(options).Run(0, create);
    Server again(options);
    // The numbering goes on where the first server left it. Starting over would give the new
    // account an id that is in use.
    EXPECT_EQ(again.Run(0, create), first + 1);
    again.Run(0, [&](Call& call) {
        call.Remove<Account>(first + 1);
        // Made in the same call as the removal: All has to leave out the one and include the other
        // before the call has ended.
        const std::int64_t third = CreateAccount(call).Id;
        EXPECT_THAT(call.All<Account>(),
                    ElementsAre(testing::Field(&Account::Id, first), testing::Field(&Account::Id, third)));
    });
}

}  // namespace
}  // namespace StandIn
