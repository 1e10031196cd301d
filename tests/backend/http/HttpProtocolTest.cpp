/*
 * Sends requests through OstrelHttpProtocol to servers on the local machine. Two clocks are at
 * work: the sockets need real time, which Finished gives them, while a request's time limit
 * follows the scripted clock that Pass moves. In both cases Tick has to be called for the protocol
 * to notice what has happened.
 */
#include <gtest/gtest.h>
#include <thread>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/errors/RequestErrorReason.h"
#include "backend/core/information/IUserAgentProvider.h"
#include "backend/core/time/BackendClock.h"
#include "backend/http/protocols/OstrelHttpProtocol.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "tests/backend/kit/ScriptedWeb.h"
#include "tests/kit/LocalServer.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;

struct HttpProtocol : testing::Test, ScriptedWeb {
    // Drives the protocol until the exchange ends. After two real minutes it returns the task as
    // it is, so a hang becomes a failed check instead of a stuck run.
    Task<RawHttpResponse> Finished(Task<RawHttpResponse> exchange) {
        const auto giveUp = std::chrono::steady_clock::now() + 2min;
        while (!exchange.IsCompleted() && std::chrono::steady_clock::now() < giveUp) {
            Frames.Step(0);
            Protocol.Tick({});
            std::this_thread::sleep_for(1ms);
        }
        return exchange;
    }

    // The base classes are built before this member, so Get can already be used here.
    OstrelHttpProtocol Protocol{Get<IUserAgentProvider>(), Get<Configuration>(), Get<BackendClock>(),
                                Get<DebugEventMediator>()};
};

TEST_F(HttpProtocol, NamesTheClientAndTakesARedirectionForTheAnswer) {
    // The target is a port where no server is expected, so following the redirection would fail
    // instead of giving 307. The body repeats the request, which lets the test read the client's
    // headers.
    const LocalServer server([](const std::string& request) {
        return LocalServer::Respond("307 Elsewhere", request, "Location: http://127.0.0.1:1/\r\n");
    });
    const auto exchange =
        Finished(Protocol.SendAsync({HttpMethod::Post, server.Url("/a"), {}, "secret"}, {}, {}));
    ASSERT_TRUE(exchange.IsCompleted());
    EXPECT_EQ(exchange.Result().ResponseCode, 307);
    EXPECT_TRUE(exchange.Result().Headers.Find("location"));
    EXPECT_NE(exchange.Result().Response.find("User-Agent: hv/1.0.0.pal OvrinNet/26.7.0 Linux Ostrel/"),
              std::string::npos);
}

TEST_F(HttpProtocol, FailuresNameTheAddressWithoutItsQuery) {
    const auto refused = Finished(Protocol.SendAsync({.Url = "http://127.0.0.1:1/a?token=secret"}, {}, {}));
    ASSERT_TRUE(FailureAs<NetworkException>(refused.Failure()));
    EXPECT_TRUE(
        MessageOf(refused.Failure()).starts_with("Failed to send request \"GET http://127.0.0.1:1/a\": "));
    EXPECT_EQ(Describe(refused.Failure()).find("secret"), std::string::npos);

    const LocalServer silent([](const std::string&) { return std::string(); });
    CancellationTokenSource cancellation;
    const auto unwanted = Protocol.SendAsync({.Url = silent.Url("/b")}, cancellation.Token(), {});
    const auto late = Protocol.SendAsync({.Url = silent.Url("/a?token=secret")}, {}, 1500ms);
    // Just past the limit of 1.5 seconds. The other request has no limit and stays open until it
    // is cancelled.
    Pass(1501ms);
    Protocol.Tick({});
    EXPECT_EQ(MessageOf(late.Failure()),
              "Request \"GET " + silent.Url("/a") + "\" timed out after 1.5 seconds.");
    cancellation.Cancel();
    EXPECT_TRUE(unwanted.IsCanceled());
}

}  // namespace
}  // namespace OvrinNet
