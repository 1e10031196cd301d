/*
 * Tests the WebSocket client at two levels. The frame tests feed bytes from memory to the reader
 * and inspect what the writer produces, without a handshake. The others connect to a scripted
 * server on localhost, whose script reads the request, answers it and checks the frames it gets,
 * while the test waits for the client's futures. They cover the handshake, TLS trust, cancellation
 * and keep-alive, and one of them holds ordinary web requests to the same certificate rules.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/transport/web-socket/WebSocketProtocol.h"
#include "engine/web/WebRequest.h"
#include "support/bytes/Base64.h"
#include "support/bytes/HashWriter.h"
#include "support/bytes/Hex.h"
#include "support/text/Text.h"
#include "tests/backend/kit/BytesInMemory.h"
#include "tests/backend/kit/Causes.h"
#include "tests/backend/kit/ScriptedPeer.h"
#include "tests/stand-in/kit/TestClient.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using Line = ScriptedPeer::Line;
using testing::ElementsAre;
using testing::HasSubstr;
using WebSocketFrames::Opcode;

// Takes the four mask bytes followed by the payload and XORs each payload byte with the mask byte
// at its index modulo 4. The same operation masks and unmasks. Fewer than four bytes make substr
// throw; exactly four give an empty payload.
std::string Unmasked(std::string_view maskAndPayload) {
    std::string payload(maskAndPayload.substr(4));
    for (std::size_t index = 0; index < payload.size(); ++index)
        payload[index] ^= maskAndPayload[index % 4];
    return payload;
}

TEST(WebSocketFrames, CutsLongMessagesAndTakesTheShortestLength) {
    // Returns the header of each frame as hex by cutting the payload and the four mask bytes off
    // its end. The message is built once from the full size, so lowering size in the loop only
    // tracks how much payload is left.
    const auto headers = [](std::size_t size) {
        std::vector<std::string> found;
        for (const auto& frame : WebSocketFrames::Write(Opcode::Binary, std::vector<std::byte>(size))) {
            const std::size_t payload = std::min(size, WebSocketFrames::FragmentationThreshold);
            size -= payload;
            found.push_back(ToHex(std::span(frame).first(frame.size() - payload - 4)));
        }
        return found;
    };
    // 82 is a final binary frame, and the top bit of the second byte marks the mask, so length 0
    // shows as 80 and 125 as fd. From 126 on, fe announces a length of two bytes, here 007e.
    EXPECT_THAT(headers(0), ElementsAre("8280"));
    EXPECT_THAT(headers(125), ElementsAre("82fd"));
    EXPECT_THAT(headers(126), ElementsAre("82fe007e"));
    // 131073 is twice 65536 plus 1, hence three frames. The first (02) names the type without
    // being final, the second (00) continues, and the last (80) ends the message with one byte. ff
    // announces a length of eight bytes.
    EXPECT_THAT(headers(131'073), ElementsAre("02ff0000000000010000", "00ff0000000000010000", "8081"));
    // Control frames hold at most 125 bytes and can't be split, so a longer close has to be
    // refused.
    EXPECT_THROW(WebSocketFrames::Write(Opcode::Close, std::vector<std::byte>(126)),
                 WebSocketProtocolException);
}

TEST(WebSocketFrames, JoinsFragmentsAndAnswersPingsBetweenThem) {
    // In order: "a" with the first half of "ä", a ping with "hi", a pong, the second half of "ä",
    // and two closes. The split letter means that UTF-8 can be judged only after the fragments are
    // joined. A close with a single byte has no room for a code and reads as 1005; 03e8 is 1000,
    // followed by "ok".
    const auto connection = std::make_shared<BytesInMemory>(
        FromHex("0102 61c3  8902 6869  8a00  8001 a4  8801 00  8804 03e86f6b"));
    int pongs = 0;
    const auto next = [&] { return WebSocketFrames::Read(connection, [&] { ++pongs; }).Result(); };
    EXPECT_EQ(next(), WebSocketMessage("aä"));
    EXPECT_EQ(next(), WebSocketMessage(WebSocketClose{1005}));
    EXPECT_EQ(next(), WebSocketMessage(WebSocketClose{1000, "ok"}));
    EXPECT_EQ(pongs, 1);
    // The ping is answered from within the read: 8a82 is a final pong, masked, with two bytes, and
    // it must return the payload of the ping.
    EXPECT_EQ(ToHex(std::span(connection->Written.at(0)).first(2)), "8a82");
    EXPECT_EQ(Unmasked(AsText(connection->Written[0]).substr(2)), "hi");
}

TEST(WebSocketFrames, RefusesWhatNoServerMaySend) {
    // Each row gives the bytes, the close code, whether the connection is recoverable, and the
    // message. The oversized frames consist of a header without the announced payload, so they
    // must be refused by their length before the reader waits for more.
    const std::tuple<const char*, int, bool, const char*> cases[] = {
        {"8180", 1002, false, "Received masked frame from server."},
        {"827f 000000007fffffff", 1009, false, "Frame size exceeds maximum allowed."},
        {"0201 00  007f 0000000004000000", 1009, false, "Frame size exceeds maximum allowed."},
        {"897e 007e", 1009, false, "Control frame size exceeds threshold."},
        {"0900", 1002, true, "Received fragmented control frame."},
        {"0100 8200", 1002, true, "Received new data frame while expecting a continuation frame."},
        {"8000", 1002, true, "Received continuation frame without initial data frame."},
        {"8b00", 1002, true, "Received unknown frame type 0x0B."},
        {"8101 ff", 1007, true, "Invalid UTF-8 sequence in text message."},
        {"8803 03e8ff", 1007, true, "Invalid UTF-8 sequence in close message reason."},
    };
    for (const auto& [bytes, code, isRecoverable, message] : cases) {
        const auto failure =
            WebSocketFrames::Read(std::make_shared<BytesInMemory>(FromHex(bytes)), [] {}).Failure();
        const auto* refusal = FailureAs<WebSocketProtocolException>(failure);
        // Stops the test here, because the next lines dereference the pointer.
        ASSERT_TRUE(refusal) << bytes;
        EXPECT_EQ(std::tuple(refusal->Code, refusal->Recoverable, MessageOf(failure)),
                  std::tuple(code, isRecoverable, message));
    }
}

struct WebSocketTest : testing::Test {
    /// Returns the request.
    static std::string Accept(Line& line, std::string_view moreHeaders = {}) {
        // 19 is the length of "Sec-WebSocket-Key: ", and 24 that of the key, which is 16 bytes in
        // Base64. The protocol wants the SHA-1 of that key and a fixed identifier sent back in
        // Base64.
        const std::string request = line.ReadUpTo("\r\n\r\n");
        HashWriter hash(HashAlgorithm::Sha1);
        hash.Write(request.substr(request.find("Sec-WebSocket-Key: ") + 19, 24) +
                   "258EAFA5-E914-47DA-95CA-C5AB0DC85B11");
        // The odd mix of upper and lower case requires the client to compare header names and
        // these values without regard to case. Extra headers must bring their own line ends, since
        // the last one here closes the head.
        line.Write(
            fmt::format("HTTP/1.1 101 Switching\r\nconnection: upgrade\r\nUpgrade: "
                        "WebSocket\r\nSec-WebSocket-Accept: {}\r\n{}\r\n",
                        ToBase64(hash.Finish()), moreHeaders));
        return request;
    }
    auto Connect(const ScriptedPeer& peer, WebSocketOptions options = {}, std::string_view scheme = "ws") {
        return World.Ended(Protocol.ConnectAsync(
            fmt::format("{}://localhost:{}/feed?a=1", scheme, peer.Port()), std::move(options)));
    }

    // The order matters: each of these members is initialised from the one before it.
    StandIn::TestWorld World;
    StandIn::TestClient Client{World};
    WebSocketProtocol& Protocol = *Client.Get<WebSocketProtocol>();
};

TEST_F(WebSocketTest, TalksToAServerThatItTrusts) {
    const TestCertificate certificate("localhost");
    ScriptedPeer peer(
        [](Line& line) {
            // Moves the simulated clock between request and answer, which is where the 7 ms
            // expected below come from.
            SimulatedDate::Advance(7ms);
            const std::string request = Accept(line);
            EXPECT_THAT(request, testing::StartsWith(
                                     "GET /feed?a=1 HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\n"));
            // A key of 16 bytes ends in "==" in Base64, so this also shows that the caller's
            // headers come last.
            EXPECT_THAT(request, testing::EndsWith("==\r\nuser-agent: tests\r\n\r\n"));
            for (int count = 0; count < 2; ++count) {
                // A final text frame, masked, with three bytes. The next seven are the mask and
                // the payload, and the answer returns the text unmasked, as a server must.
                EXPECT_EQ(line.Read(2), "\x81\x83");
                line.Write("\x81\x03" + Unmasked(line.Read(7)));
            }
            line.WaitForEnd();
        },
        certificate);
    std::optional<std::chrono::milliseconds> headersAfter;
    Event<DebugEvent>& debugEvents = Client.Get<DebugEventMediator>()->Synchronous;
    debugEvents += [&](const DebugEvent& event) {
        if (const auto* answer = std::get_if<HttpResponseEvent>(&event.What))
            headersAfter = answer->HeaderDelta;
    };

    const auto socket =
        Connect(peer, {.Headers = {{"user-agent", "tests"}}, .TrustedCertificate = certificate.Certificate},
                "wss")
            .Result();
    // Both receives are pending before anything is sent, so the messages must reach them in the
    // order of the calls.
    const auto first = socket->ReceiveAsync(), second = socket->ReceiveAsync();
    World.Ended(WhenAll({socket->SendTextAsync("one"), socket->SendTextAsync("two"), first, second})).Wait();
    EXPECT_EQ(first.Result(), WebSocketMessage("one"));
    EXPECT_EQ(second.Result(), WebSocketMessage("two"));
    World.Until([&] { return headersAfter.has_value(); });
    EXPECT_EQ(headersAfter, 7ms);
    // The client outlives the test body, so the handler must go before the local variable it
    // refers to.
    debugEvents.Clear();

    World.Ended(socket->CloseAsync(false)).Wait();
    peer.Join();
    EXPECT_TRUE(FailureAs<ObjectDisposedException>(World.Ended(socket->SendTextAsync("late")).Failure()));
}

TEST_F(WebSocketTest, RefusesCertificatesOfStrangersAndOfOtherHostsAsWebRequestsDo) {
    const TestCertificate own("localhost"), other("example.test");
    // The pairs are a certificate nobody vouched for, one that is trusted but names another host,
    // and one that is trusted and names localhost. Only the last may connect.
    for (const auto& [shown, trusted] :
         {std::pair(own, std::string()), {other, other.Certificate}, {own, own.Certificate}}) {
        const bool isGood = trusted == own.Certificate;
        const ScriptedPeer sockets([](Line& line) { Accept(line); }, shown);
        const auto failure = Connect(sockets, {.TrustedCertificate = trusted}, "wss").Failure();
        EXPECT_EQ(failure ? MessageOf(failure) : "", isGood ? "" : "TLS client authentication failed.");

        // Shows the same certificate to an ordinary web request, which must come to the same
        // verdict; a refusal leaves its data empty.
        const ScriptedPeer web(
            [](Line& line) {
                line.ReadUpTo("\r\n\r\n");
                line.Write("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi");
            },
            shown);
        auto request = WebRequest::Get(fmt::format("https://localhost:{}/", web.Port()));
        request.TrustedCertificate = trusted;
        const auto answer = request.Send();
        World.Until([&] { return answer->IsDone(); });
        EXPECT_EQ(answer->Data(), isGood ? "hi" : "");
    }
}

TEST_F(WebSocketTest, RefusesAHandshakeThatIsNone) {
    // Lacks the blank line that ends a head, so each case can add headers of its own.
    const std::string switching = "HTTP/1.1 101 OK\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n";
    const std::pair<std::string, const char*> cases[] = {
        {"", "Not an HTTP response."},
        {"HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi", "expected [101, 101], got 200."},
        {switching + "\r\n", "Missing value for header \"Sec-WebSocket-Accept\"."},
        {switching + "Sec-WebSocket-Accept: x\r\n\r\n", "Unexpected value for header"},
        {switching + "upgrade: websocket\r\n\r\n", "Multiple values for header \"Upgrade\"."},
        {switching + std::string(9000, 'x'), "too long"},
        {switching + "Content-Length: 2147483647\r\n\r\n", "too long"},
    };
    for (const auto& [response, message] : cases) {
        const ScriptedPeer peer([&](Line& line) {
            line.ReadUpTo("\r\n\r\n");
            line.Write(response);
        });
        const auto failure = Connect(peer).Failure();
        // The outer message is the same for all cases; the particular reason sits in the innermost
        // cause.
        EXPECT_EQ(MessageOf(failure), "Protocol handshake failed.");
        EXPECT_THAT(InnermostMessage(failure), HasSubstr(message));
    }
    // Bad arguments throw from the call itself and not through the future, so no server is needed.
    // A line break in the address or in a header value would start a new line of the request.
    for (const char* url : {"", "ftp://localhost", "localhost", "ws://localhost/a\r\nb"})
        EXPECT_THROW(std::ignore = Protocol.ConnectAsync(url), ArgumentException);
    EXPECT_THROW(std::ignore = Protocol.ConnectAsync("ws://localhost", {.Headers = {{"A", "b\r\nC: d"}}}),
                 ArgumentException);
}

TEST_F(WebSocketTest, StopsConnectingWhenCancelled) {
    // Declared before the peer, whose script uses it, so that it is destroyed after the peer.
    // Cancelling once the request has arrived catches the client while it waits for the answer.
    CancellationTokenSource source;
    const ScriptedPeer peer([&](Line& line) {
        line.ReadUpTo("\r\n\r\n");
        source.Cancel();
        line.WaitForEnd();
    });
    EXPECT_TRUE(Connect(peer, {.Cancellation = source.Token()}).IsCanceled());
}

TEST_F(WebSocketTest, PingsASilentServerOnceAndThenHangsUp) {
    ScriptedPeer peer([](Line& line) {
        Accept(line);
        // A masked ping without payload is two bytes of header and four of mask. Asking for up to
        // 100 more bytes and getting just those four shows that the client sent no second ping
        // before it hung up.
        EXPECT_EQ(line.Read(2), "\x89\x80");
        EXPECT_EQ(line.Read(100).size(), 4u);
    });
    const auto socket = Connect(peer, {.KeepAlive = 20ms}).Result();
    EXPECT_TRUE(FailureAs<SocketException>(World.Ended(socket->ReceiveAsync()).Failure()));
    peer.Join();
}

}  // namespace
}  // namespace OvrinNet
