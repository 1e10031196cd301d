/*
 * Checks web requests against a server on this machine: what is sent, how answers and failures are
 * told apart, and how redirects, limits and aborts are handled. The server's handler stores the
 * last request in Received and answers with whatever Response holds, so a test sets Response first
 * and looks at Received afterwards. Run sends a request and steps the loop until a coroutine
 * awaiting it has gone on. Tests that call Send themselves look at the operation without the
 * loop's help.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <thread>

#include "core/errors/Errors.h"
#include "core/tasks/AsyncOperationAwaiter.h"
#include "engine/loop/FrameLoop.h"
#include "engine/web/WebRequest.h"
#include "tests/kit/LocalServer.h"

namespace Ostrel {
namespace {

using namespace std::chrono_literals;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

// Takes the pointer by value, so the coroutine keeps the operation alive while it is suspended.
Task<> Await(std::shared_ptr<WebOperation> operation) { co_await operation; }

class WebRequests : public testing::Test {
protected:
    std::shared_ptr<WebOperation> Run(const WebRequest& request) {
        auto operation = request.Send();
        const Task<> answered = Await(operation);
        while (!answered.IsCompleted()) {
            std::this_thread::sleep_for(1ms);
            // Steps of no length let the loop resume the coroutine without moving its time on. The
            // short sleep keeps the wait from taking up a whole processor.
            Loop.Step(0);
        }
        EXPECT_TRUE(operation->IsDone());
        return operation;
    }

    // The order of these members matters. Received and Response exist before the server whose
    // handler uses them, and Loop, being last, is destroyed first, while the server can still be
    // reached.
    std::string Received;
    std::string Response = LocalServer::Respond("200 OK", "hello", "X-Kind: greeting\r\n");
    LocalServer Server{[this](const std::string& request) {
        Received = request;
        return Response;
    }};
    FrameLoop Loop;
};

TEST_F(WebRequests, FetchWithHeaders) {
    WebRequest request = WebRequest::Get(Server.Url("/config?v=1"));
    request.RequestHeaders = {{"Authorization", "token"}};
    const auto operation = Run(request);
    EXPECT_EQ(operation->Result(), WebResult::Success);
    EXPECT_EQ(operation->ResponseCode(), 200);
    EXPECT_EQ(operation->Error(), "");
    EXPECT_EQ(operation->Data(), "hello");
    EXPECT_EQ(operation->DownloadedBytes(), 5u);
    EXPECT_EQ(operation->ResponseHeader("x-kind"), "greeting");
    EXPECT_EQ(operation->ResponseHeader("x-other"), std::nullopt);
    // A request without a body must not carry headers that describe one.
    EXPECT_THAT(Received, AllOf(StartsWith("GET /config?v=1 HTTP/1.1\r\n"),
                                HasSubstr("Authorization: token\r\n"), Not(HasSubstr("Content-"))));
}

TEST_F(WebRequests, SendABody) {
    // The length is given because the text holds a zero byte, at which a plain C string would end
    // after "a".
    const std::string body("a\0b", 3);
    EXPECT_EQ(Run(WebRequest::Put(Server.Url("/state"), body))->Result(), WebResult::Success);
    EXPECT_THAT(Received, AllOf(StartsWith("PUT /state "), testing::EndsWith("\r\n\r\n" + body),
                                HasSubstr("Content-Type: application/octet-stream\r\n")));

    // Header names are compared without regard to case, so the caller's lower-case type replaces
    // the default instead of standing beside it.
    Run({"POST", Server.Url("/state"), {{"content-type", "text/plain"}}, body});
    EXPECT_THAT(Received, AllOf(HasSubstr("content-type: text/plain\r\n"), Not(HasSubstr("Content-Type"))));
}

TEST_F(WebRequests, AreSentWithoutACopyOfTheirBody) {
    // Long enough not to fit into the string object itself. A short string's characters would
    // change their address when moved, and the comparison would say nothing about copies.
    std::string body(1000, 'x');
    const char* const bytes = body.data();
    const auto operation = WebRequest::Put(Server.Url("/state"), std::move(body)).Send();
    EXPECT_EQ(operation->Request().Body.data(), bytes);
}

TEST_F(WebRequests, TellAnErrorOfTheServerFromNoAnswer) {
    Response = LocalServer::Respond("400 Bad Request", "gone");
    const auto refused = Run(WebRequest::Get(Server.Url("/")));
    EXPECT_EQ(refused->Result(), WebResult::ProtocolError);
    EXPECT_EQ(refused->ResponseCode(), 400);
    EXPECT_EQ(refused->Data(), "gone");

    // With an empty response the server gives no answer, so the request runs into its timeout and
    // has no response code.
    Response.clear();
    WebRequest silent = WebRequest::Get(Server.Url("/"));
    silent.Timeout = 50ms;
    const auto timedOut = Run(silent);
    EXPECT_EQ(timedOut->Result(), WebResult::ConnectionError);
    EXPECT_EQ(timedOut->ResponseCode(), 0);
    EXPECT_NE(timedOut->Error(), "");
}

TEST_F(WebRequests, AreAbortedOnDemandAndWithTheLoop) {
    Response.clear();
    const auto aborted = WebRequest::Get(Server.Url("/")).Send();
    aborted->Abort();
    while (!aborted->IsDone())
        std::this_thread::yield();
    EXPECT_EQ(aborted->Result(), WebResult::ConnectionError);
    // Left unanswered and unawaited on purpose: the fixture's loop is destroyed with this request
    // still under way, and the test must come to its end all the same.
    WebRequest::Get(Server.Url("/")).Send();
}

TEST_F(WebRequests, AreDoneWithoutAFrameForWhoBlocksOnThem) {
    const auto operation = WebRequest::Get(Server.Url("/")).Send();
    // The loop isn't stepped here, so the operation has to finish without it. Otherwise code that
    // blocks the loop's thread would wait forever.
    while (!operation->IsDone())
        std::this_thread::yield();
    EXPECT_EQ(operation->Data(), "hello");
}

// Throws on the first piece of the body, which must end up as a result of the operation and not as
// an exception in the caller.
class Refusing : public DownloadHandler {
    bool Receive(std::string_view) override { throw FormatException("no picture"); }
};

TEST_F(WebRequests, HandTheBodyToTheirHandler) {
    WebRequest request = WebRequest::Get(Server.Url("/"));
    request.Handler = std::make_shared<Refusing>();
    EXPECT_EQ(Run(request)->Result(), WebResult::DataProcessingError);
}

TEST_F(WebRequests, RefuseHeadersThatWouldAddOthers) {
    WebRequest request = WebRequest::Get(Server.Url("/"));
    // A line break in a value would end the header and let the rest pass as a header of its own.
    // Send throws itself, before there is an operation.
    request.RequestHeaders = {{"X-Name", "a\r\nX-Admin: 1"}};
    EXPECT_THROW(request.Send(), ArgumentException);
}

TEST_F(WebRequests, TakeTheirBodyToWhereTheServerSendsThem) {
    // Answers 303 for "/seen" and 302 for other paths, and points both to the fixture's server,
    // whose Received then shows what arrived after the redirect.
    LocalServer mover([&](const std::string& request) {
        return LocalServer::Respond(request.starts_with("POST /seen") ? "303 See Other" : "302 Found", {},
                                    "Location: " + Server.Url("/new") + "\r\n");
    });
    for (const char* method : {"POST", "PUT", "PATCH"}) {
        Run({method, mover.Url("/moved"), {}, "body"});
        EXPECT_THAT(Received, AllOf(StartsWith(method), testing::EndsWith("\r\n\r\nbody")));
    }
    // After a 303 the new address is fetched with GET and without the body. The Location header
    // belonged to the redirect, so it is absent from the final answer.
    const auto seen = Run({"POST", mover.Url("/seen"), {}, "body"});
    EXPECT_EQ(seen->ResponseHeader("Location"), std::nullopt);
    EXPECT_THAT(Received, AllOf(StartsWith("GET /new"), testing::EndsWith("\r\n\r\n")));
}

TEST_F(WebRequests, DontFollowAServerToAFile) {
    Response = LocalServer::Respond("302 Found", {}, "Location: file:///etc/hostname\r\n");
    const auto operation = Run(WebRequest::Get(Server.Url("/")));
    EXPECT_EQ(operation->Result(), WebResult::ConnectionError);
    EXPECT_EQ(operation->Data(), "");
    // The same file may be read when the caller asks for it directly; it is the redirect from a
    // server that is refused.
    EXPECT_EQ(Run(WebRequest::Get("file:///etc/hostname"))->Result(), WebResult::Success);
}

TEST_F(WebRequests, StayWhereTheyAreWhenToldNotToFollow) {
    Response = LocalServer::Respond("302 Found", "", "Location: /elsewhere\r\n");
    const auto answer = Run({.Method = "GET", .Url = Server.Url("/here"), .FollowsRedirects = false});
    EXPECT_EQ(answer->ResponseCode(), 302);
    EXPECT_THAT(Received, StartsWith("GET /here"));
}

TEST_F(WebRequests, ReachThisMachineWithoutAProxy) {
    // Were this proxy used, the request would go there instead of to the server. The variable
    // holds for the whole process, so it is removed again after the check.
    setenv("http_proxy", "http://127.0.0.1:9", true);
    EXPECT_EQ(Run(WebRequest::Get(Server.Url("/")))->Result(), WebResult::Success);
    unsetenv("http_proxy");
}

TEST_F(WebRequests, RefuseABodyBeyondTheLimit) {
    // "hello" has 5 bytes, so a limit of 5 still lets it through and 4 doesn't.
    EXPECT_EQ(Run({.Method = "GET", .Url = Server.Url("/"), .MostBodyBytes = 5})->Data(), "hello");
    EXPECT_EQ(Run({.Method = "GET", .Url = Server.Url("/"), .MostBodyBytes = 4})->Result(),
              WebResult::DataProcessingError);
}

}  // namespace
}  // namespace Ostrel
