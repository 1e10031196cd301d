/*
 * Tests HTTP services by placing them on top of Wire, which records what would be sent and leaves
 * the reply to the test. A call goes through the service to Wire::Request, the test calls Answer,
 * and the service turns that into a result, a repeat or the next request. Frame moves the clock
 * for cache ages and retry delays. The number of recorded requests shows whether a service passed
 * a call on. Further tests cover status handlers, bodies, context notes and multipart text.
 */
#include <deque>

#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "sdk/common/http/CachedHttpService.h"
#include "sdk/common/http/HttpServiceException.h"
#include "sdk/common/http/JsonHttpService.h"
#include "sdk/common/http/MultipartRequestBuilder.h"
#include "sdk/common/http/PersistentHttpService.h"
#include "sdk/common/http/QueuedHttpService.h"
#include "sdk/common/http/RetryHttpService.h"
#include "sdk/common/http/StatusRouting.h"
#include "serialization/loose/LooseJson.h"
#include "tests/kit/TemporaryFolder.h"
#include "tests/sdk/Pump.h"

namespace Talvera {
namespace {

constexpr char Address[] = "http://localhost/a";

/// Keeps the requests, for the test to answer.
struct Wire final : IHttpService {
    explicit Wire(IExecutor& executor) : Executor(executor) {}

    ResponseFuture Request(HttpRequest request) override {
        Requests.push_back(std::move(request));
        // The caller's copy and the stored one share their state, so Answer can end the request
        // later.
        return Answers.emplace_back(&Executor);
    }
    /// With status 0 no answer comes.
    void Answer(int status, HttpHeaders headers = {}, std::string body = {}) {
        // The newest request gets the answer, so one must have been made before.
        if (status == 0)
            return Answers.back().SetException(std::make_exception_ptr(HttpServiceTimeoutException()));
        Answers.back().SetValue(
            HttpResponse{.StatusCode = status, .Headers = std::move(headers), .Body = std::move(body)});
    }

    IExecutor& Executor;
    std::vector<HttpRequest> Requests;
    std::deque<ResponseFuture> Answers;
};

class Http : public Pump {
protected:
    Wire Server{Executor};
};

TEST_F(Http, TheCacheAnswersWhileFreshAndThenAsksWhetherItStillHolds) {
    CachedHttpService cached(Server, Executor, CacheLimits());
    const auto get = [&] { return cached.Request(HttpRequest::Get(Address)); };
    const auto first = get();
    Server.Answer(200, {{"cache-control", "public, max-age=2"}, {"ETag", "v1"}}, "body");
    EXPECT_FALSE(CachedHttpService::FromCache(first.Get(0)));

    // max-age=2 still holds at exactly 2000 milliseconds, and one more makes the entry stale.
    Frame(2'000);
    EXPECT_TRUE(CachedHttpService::FromCache(get().Get(0)));
    Frame(1);
    const auto stale = get();
    ASSERT_EQ(Server.Requests.size(), 2u);
    EXPECT_EQ(Server.Requests.back().Headers.TryGet("If-None-Match"), "v1");
    // A 304 carries no body, so the stored one is served, and the new max-age keeps it fresh for
    // another 5000 milliseconds.
    Server.Answer(304, {{"Cache-Control", "max-age=5"}});
    EXPECT_EQ(stale.Get(0).Body, "body");
    Frame(5'000);
    EXPECT_EQ(get().Get(0).StatusCode, 200);
}

TEST_F(Http, TheCacheKeepsOnlyWhatItMay) {
    // The largest max-age must not overflow when a time is worked out from it, and no-store wins
    // over max-age.
    const struct {
        HttpRequestMethod Method;
        int Status;
        const char* Control;
        bool IsKept;
    } cases[] = {{HttpRequestMethod::GET, 201, "max-age=9223372036854775807", true},
                 {HttpRequestMethod::GET, 200, "max-age=9, no-store", false},
                 {HttpRequestMethod::GET, 404, "max-age=9", false},
                 {HttpRequestMethod::POST, 200, "max-age=9", false}};
    for (const auto& [method, status, control, isKept] : cases) {
        CachedHttpService cached(Server, Executor, CacheLimits());
        cached.Request(HttpRequest::To(method, Address));
        Server.Answer(status, {{"Cache-Control", control}});
        // Nothing answers this request on the wire, so it's done only if the cache had the entry.
        EXPECT_EQ(cached.Request(HttpRequest::Get(Address)).IsDone(), isKept) << status << control;
    }
}

TEST_F(Http, RetryingEndsWithAnAnswerOrWithTheLastAttempt) {
    // 0, 500 and 503 lead to another attempt, while 404 ends the matter. After three attempts the
    // last one decides: a response is handed on, a timeout becomes an exception.
    const std::pair<std::vector<int>, std::string> cases[] = {
        {{404}, "done"},
        {{0, 503, 200}, "done"},
        {{500, 500, 500}, "done"},
        {{500, 0, 0}, "Maximum number of request attempts exceeded!"}};
    RetryHttpService retrying(Server, Executor, {.MaxRetries = 3, .RetryDelay = Milliseconds(100)});
    for (const auto& [statuses, outcome] : cases) {
        Server.Requests.clear();
        const auto result = retrying.Request(HttpRequest::Get(Address));
        for (const int status : statuses) {
            const std::size_t sent = Server.Requests.size();
            Server.Answer(status);
            Frame(100);
            // The delay of 100 has to be exceeded, so the repeat comes one millisecond later.
            EXPECT_EQ(Server.Requests.size(), sent);
            Frame(1);
        }
        EXPECT_EQ(Server.Requests.size(), statuses.size());
        EXPECT_EQ(OutcomeOf(result), outcome);
        if (outcome == "done") EXPECT_EQ(result.Get(0).StatusCode, statuses.back());
    }
}

TEST_F(Http, AQueuedRequestWaitsForTheOneBeforeItAndSharesItsFailure) {
    QueuedHttpService queued(Server);
    const auto get = [&] { return queued.Request(HttpRequest::Get(Address)); };
    const auto first = get(), second = get(), third = get();
    EXPECT_EQ(Server.Requests.size(), 1u);
    // A 500 is still an answer, so the second request goes out. The timeout then fails the second
    // and also the third, which is never sent.
    Server.Answer(500);
    Server.Answer(0);
    EXPECT_EQ(OutcomeOf(third), "The operation timed out");
    EXPECT_EQ(Server.Requests.size(), 2u);
    get();
    // The failure doesn't block the queue for good: a new request is sent straight away.
    EXPECT_EQ(Server.Requests.size(), 3u);
}

TEST_F(Http, ARequestLeftUnderWayIsSentAgainByTheNextRun) {
    const TemporaryFolder folder;
    // The length is given because the zero byte would otherwise end the string. Storage has to
    // bring back such raw bytes unchanged.
    HttpRequest request = HttpRequest::Post(Address, std::string("\0\xff", 2));
    request.Headers.Set("Name", "value");
    {
        PersistentHttpService earlier(Server, folder.Path());
        // This one gets its answer, so it leaves nothing to send again.
        earlier.Request(HttpRequest::Get(Address));
        Server.Answer(500);
        earlier.Request(request);
    }
    // The service is gone by now, and the stored request must outlast the cancellation.
    Server.Answers.back().Cancel();
    // A broken entry must not stop the good one from being read, and it's cleared away too, as the
    // empty folder shows.
    WriteFile(folder.Path() / "0", "{", Flush::Later);

    const PersistentHttpService later(Server, folder.Path());
    ASSERT_EQ(Server.Requests.size(), 3u);
    EXPECT_EQ(Server.Requests.back().Method, HttpRequestMethod::POST);
    EXPECT_EQ(Server.Requests.back().Body, request.Body);
    EXPECT_EQ(Server.Requests.back().Headers.TryGet("name"), "value");
    Server.Answer(200);
    EXPECT_THAT(ListFiles(folder.Path()), testing::IsEmpty());
}

TEST_F(Http, AStatusReachesEveryHandlerThatFitsOrElseTheLast) {
    // The upper bound is exclusive: 299 fits the range and 300 goes to the last handler. With 0
    // there's no response to hand to any of them.
    for (const auto& [status, expected] : {std::pair{200, "ab"}, {299, "b"}, {300, "c"}, {0, ""}}) {
        std::string called;
        const auto note = [&](char name) { return [&called, name](const HttpResponse&) { called += name; }; };
        const auto answer = Server.Request(HttpRequest::Get(Address));
        OnUnhandledStatus(OnStatus(OnStatus(answer, 200, note('a')), 200, 300, note('b')), note('c'));
        Server.Answer(status);
        EXPECT_EQ(called, expected) << status;
    }
}

TEST_F(Http, ABodyMayBeMadeAnewForEachSending) {
    HttpRequest request = HttpRequest::Post(Address, "");
    int times = 0;
    request.BodyFunc = [&] { return std::to_string(++times); };
    EXPECT_EQ(WithGlobals(request, {}).Body, "1");
    // The copy holds the body that was made and no longer asks BodyFunc, so passing it through
    // again keeps "2".
    const HttpRequest sent = WithGlobals(request, {});
    EXPECT_EQ(sent.Body, "2");
    EXPECT_EQ(WithGlobals(sent, {}).Body, "2");
    // A GET goes out without a body, even with BodyFunc set.
    request.Method = HttpRequestMethod::GET;
    EXPECT_EQ(WithGlobals(request, {}).Body, std::nullopt);
}

TEST_F(Http, HandlersLeaveNotesForThoseAfterThem) {
    const auto answer = Server.Request(HttpRequest::Get(Address)).Then([](HttpResponse response) {
        response.Context.Set("attempts", 3);
        return response;
    });
    Server.Answer(200);
    const HttpResponse response = OnStatus(answer, 200, [](const HttpResponse&) {}).Get(0);
    EXPECT_EQ(response.Context.Get<int>("attempts"), 3);
    EXPECT_EQ(response.Context.Get<int>("other"), std::nullopt);
    // A missing note gives no value, but asking for the wrong type is an error.
    EXPECT_THROW(response.Context.Get<bool>("attempts"), InvalidCastException);
}

TEST(HttpText, ShowsABodyAsItsTypeSaysAsFarAsThatIsKnown) {
    // The byte 0xE9 is é in ISO-8859-1, is replaced when the charset is unknown, and appears in
    // Base64 when the type isn't text.
    const std::pair<const char*, std::string> cases[] = {{"text/plain; charset=\"iso-8859-1\"", "é"},
                                                         {"text/plain; charset=nonsense", "\uFFFD"},
                                                         {"application/octet-stream", "6Q=="}};
    for (const auto& [type, shown] : cases) {
        const HttpResponse response{.StatusCode = 200, .Headers = {{"Content-Type", type}}, .Body = "\xe9"};
        EXPECT_THAT(response.ToString(), testing::EndsWith("Body:" + shown + "}"));
    }
}

TEST(Multipart, NoNameCanBreakOutOfItsHeader) {
    MultipartRequestBuilder builder(Address, MultipartSubtype::FormData);
    // A line break could start another header, so it's refused, while quotes and backslashes are
    // escaped.
    EXPECT_THROW(builder.StringFormField("a\r\nEvil: 1", "x"), ArgumentException);
    EXPECT_THROW(builder.Header("Name", "a\nb"), ArgumentException);
    const HttpRequest request = builder.StringFormField("a\"b", "text", "c\\").Build();

    const std::string type = request.Headers.TryGet("Content-Type").value();
    ASSERT_THAT(type, testing::StartsWith("multipart/form-data; boundary="));
    // The boundary is read from the header, so the expected text holds whatever value the builder
    // chose.
    const std::string line = "--" + type.substr(type.find('=') + 1);
    // A single part also means that the refused field left nothing behind.
    EXPECT_EQ(request.Body, line + "\r\nContent-Type: text/plain; charset=UTF-8\r\n" +
                                R"(Content-Disposition: form-data; name="a\"b"; filename="c\\")" +
                                "\r\n\r\ntext\r\n" + line + "--\r\n");
}

TEST_F(Http, OnlyASuccessHasToBeJson) {
    JsonHttpService json(Server);
    const auto answerTo = [&](int status, const char* body) {
        const auto answer = json.Request(HttpRequest::Post(Address, ""), LooseList{1});
        Server.Answer(status, {}, body);
        return answer;
    };
    EXPECT_EQ(ToJson(answerTo(200, "[2]").Get(0).Json), "[2]");
    EXPECT_EQ(Server.Requests.back().Body, "[1]");
    // HTML passes with a 502, but a 200 promises JSON and fails.
    EXPECT_EQ(answerTo(502, "<html>").Get(0).StatusCode, 502);
    EXPECT_THROW(answerTo(200, "<html>").Get(0), HttpServiceException);
}

}  // namespace
}  // namespace Talvera
