#include <gmock/gmock.h>

#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/sfc/protocol/Frame.h"
#include "support/bytes/Hex.h"
#include "support/text/Text.h"
#include "tests/backend/kit/Causes.h"
#include "tests/backend/kit/ScriptedPeer.h"
#include "tests/stand-in/kit/TestClient.h"

// The client against a peer that is nothing but bytes.

namespace OvrinNet {
namespace {

using Line = ScriptedPeer::Line;

std::string Bytes(std::string_view hex) { return std::string(AsText(FromHex(hex))); }

std::string Framed(std::string name, LooseMap parameters = {}) {
    return std::string(AsText(MakeFrame(EncodePacket({std::move(name), std::move(parameters)}))));
}

std::string Answer(std::string name, std::int64_t id, LooseMap parameters = {}) {
    for (const auto& [key, value] : LooseMap{{"ok", true}, {"s", id}, {"re", "O"}, {"uu", ""}, {"nt", 0}})
        parameters.TryAdd(key, value);
    return Framed(std::move(name), std::move(parameters));
}

const std::string Handshake = Bytes(
    "80003d 120003 000161030000 0001630200 000170120003 0003617069080005302e362e30"
    "000362696e0101 0002636c08000e4f737472656c506c617965723a3a");
const std::string FirstTimeRequest =
    Bytes(
        "80006a 120003 00016103000d 0001630201 000170120003 000163080004632e6774 000170120003 000168080020") +
    "f852de2db3b14bd891443b3eca3b562a" +
    Bytes("000272650800014f 000173050000000000000001 000172050000000000000001");

struct SfcProtocolTest : testing::Test {
    /// Connects, and sends a request for the time in place of the login.
    Task<> AskTimeOf(const ScriptedPeer& peer, const char* host = "127.0.0.1") {
        return Endpoint->ConnectAsync({host, peer.Port()}, [this]() -> Task<> {
            Asked = Endpoint->SendAsync(Request);
            return Never.Task();
        });
    }
    static void ShakeHands(Line& line) {
        EXPECT_EQ(line.Read(Handshake.size()), Handshake);
        line.Write(Framed("SFC.handshake"));
        EXPECT_EQ(line.Read(FirstTimeRequest.size()), FirstTimeRequest);
    }
    void SetUp() override {
        Endpoint->ConnectivityChanged() +=
            [this](const SfcConnectivityStateArgs& change) { Why = change.Exception; };
    }

    StandIn::TestWorld World;
    // It would put up with much, so that only what can't be recovered from ends the connection.
    StandIn::TestClient Client{World, {{"SfcNbRetries", 2}}};
    Ref<SfcEndpoint> Endpoint = Client.Get<SfcEndpoint>();
    std::shared_ptr<TimeRequest> Request = std::make_shared<TimeRequest>();
    Task<> Asked;
    TaskCompletionSource<> Never;
    std::exception_ptr Why;
};

TEST_F(SfcProtocolTest, WritesTheServersBytesAndReadsOnPastWhatItCannotUse) {
    const ScriptedPeer peer([](Line& line) {
        ShakeHands(line);
        const std::string all = Bytes("80000106") + Framed("c.unknown") + Answer("c.gt", 77, {{"t", 1}}) +
                                Framed("c.other", {{"s", 1}}) + Answer("c.gt", 1, {{"t", 5}, {"nt", -1}});
        for (const char byte : all)
            line.Write({&byte, 1});
        line.WaitForEnd();
    });
    int failures = 0;
    Endpoint->UnrecoverableException() += [&](const SfcProtocolExceptionArgs&) { ++failures; };
    std::vector<std::size_t> kinds;
    Client.Get<DebugEventMediator>()->Synchronous +=
        [&](const DebugEvent& event) { kinds.push_back(event.What.index()); };

    // By name: nothing listens on its IPv6 address, if it has one.
    std::ignore = AskTimeOf(peer, "localhost");
    World.Until([&] { return Asked && Asked.IsCompleted(); });
    ASSERT_TRUE(Request->Continue()) << Describe(Why);
    EXPECT_EQ(Request->Response()->Time, 5);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(kinds.size(), 8u);  // the connect, two packets out and five in
    Client.Get<DebugEventMediator>()->Synchronous.Clear();
}

TEST_F(SfcProtocolTest, RefusesTheAnswerOfAnotherCommand) {
    const ScriptedPeer peer([](Line& line) {
        ShakeHands(line);
        line.Write(Answer("c.r", 1));
        line.WaitForEnd();
    });
    std::ignore = AskTimeOf(peer);
    World.Until([&] { return Asked && Asked.IsCompleted(); });
    EXPECT_EQ(MessageOf(Request->Error()), "Response type does not match.");
    EXPECT_FALSE(Request->Response());
}

TEST_F(SfcProtocolTest, HangsUpOnAnnouncedSizesThatAreNone) {
    const ScriptedPeer peer([](Line& line) {
        ShakeHands(line);
        line.Write(Bytes("887fffffff"));
        line.WaitForEnd();
    });
    std::ignore = AskTimeOf(peer);
    World.Until([&] { return Why != nullptr; });
    EXPECT_EQ(InnermostMessage(Why),
              "Received a packet of 2147483647 bytes. Packet sizes are limited to 2^31 bytes.");
    EXPECT_EQ(Endpoint->State(), SfcConnectivityState::Disconnected);
    EXPECT_TRUE(Asked.IsCanceled());
}

TEST_F(SfcProtocolTest, HearsOfWhatCameBeforeTheConnectionsEnd) {
    const ScriptedPeer peer([](Line& line) {
        ShakeHands(line);
        line.Write(Answer("c.gt", 1, {{"t", 5}}) + Bytes("8000ff01"));
    });
    std::ignore = AskTimeOf(peer);
    World.Until([&] { return Why != nullptr; });
    EXPECT_TRUE(FailureAs<DisconnectionSocketException>(Why));
    EXPECT_EQ(Asked.Status(), TaskStatus::RanToCompletion);
}

TEST_F(SfcProtocolTest, FailsWhereNobodyListens) {
    // Port 1 is nobody's, and the system never picks it.
    const Task<> refused = World.Ended(Endpoint->ConnectAsync({"127.0.0.1", 1}, CompletedTask));
    EXPECT_TRUE(FailureAs<SocketException>(refused.Failure()));
    EXPECT_EQ(Endpoint->State(), SfcConnectivityState::Disconnected);
    EXPECT_THROW(std::ignore = Endpoint->ConnectAsync({"x", 65'536}, CompletedTask),
                 ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace OvrinNet
