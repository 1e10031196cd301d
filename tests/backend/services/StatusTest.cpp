#include <gtest/gtest.h>
#include <thread>

#include "backend/core/errors/RequestErrorReason.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/services/manifest/Manifest.h"
#include "backend/services/manifest/ManifestException.h"
#include "backend/services/status/Status.h"
#include "backend/services/status/StatusException.h"
#include "core/routines/RoutineStack.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "tests/backend/kit/ScriptedWeb.h"

namespace OvrinNet::WebServices {
namespace {

struct Asking : testing::Test, ScriptedWeb {
    Asking() { Begin(); }

    void Begin(LooseMap settings = {}) {
        Restart(std::move(settings));
        Connect();
    }

    /// Returns the address that was asked, if any.
    std::string Run(Routine routine, const std::function<void()>& answer) {
        RoutineStack stack(std::move(routine));
        stack.MoveNext();
        if (Waiting() == 0) return {};
        const std::string url = Next().Url;
        answer();
        while (stack.MoveNext()) {
            Frames.Step(0);
            std::this_thread::yield();
        }
        return url;
    }
    std::string Run(Routine routine, std::int64_t status, std::string body) {
        return Run(std::move(routine), [&] { Answer({.ResponseCode = status, .Response = body}); });
    }

    Status& Check() { return *Get<Status>(); }
    const std::optional<StatusStruct>& Info() { return Get<StatusInfo>()->Info(); }
};

std::exception_ptr NetworkFailure(const char* text) {
    return std::make_exception_ptr(NetworkException("Failed", std::make_exception_ptr(Exception(text))));
}

TEST_F(Asking, TheStatusPublishesEvenAnAnswerThatSaysNo) {
    EXPECT_EQ(
        Run(Check().Run(), 200,
            R"({"status":false,"message":"Back at noon","chatFqdn":"chat","ChatPort":7,"DisableServices":["GDPR"]})"),
        "http://127.0.0.1:9443/status/v3?lang=en-US&buildKey=hv-1-0-0-pal&platform=unused&token=tok");
    EXPECT_EQ(FailureAs<StatusOfflineException>(Check().Error())->OfflineMessage, "Back at noon");
    EXPECT_EQ(Get<NetworkInformation>()->Chat, (AddressInformation{"chat", 7}));
    EXPECT_TRUE(Get<DisabledServices>()->IsDisabled("GDPR"));

    for (const char* unreadable : {"", "null", "{"}) {
        Run(Check().Run(), 200, unreadable);
        EXPECT_TRUE(Check().IsError());
        EXPECT_TRUE(Info());
    }
    Run(Check().Run(), 503, "");
    EXPECT_EQ(MessageOf(Check().Error()), "HTTP/1.1 503");
    EXPECT_FALSE(Info());
    EXPECT_FALSE(Get<DisabledServices>()->IsDisabled("GDPR"));
}

TEST_F(Asking, TheStatusGuessesWhyThereWasNoAnswer) {
    const std::tuple<const char*, std::exception_ptr, const char*> cases[] = {
        {"known.example", NetworkFailure("SSL certificate problem"), "SSL certificate problem"},
        {"known.example", NetworkFailure("SSL is odd"), "Build key \"hv-1-0-0-pal\" doesn't exist."},
        {"unknown.example", NetworkFailure("No such host"), "No Internet"},
        {"known.example", std::make_exception_ptr(TimeoutException()), "Task of type \"Status\" timed out."},
    };
    for (const auto& [host, failure, message] : cases) {
        Begin({{"ConnectivityCheckHost", host}});
        Run(Check().Run(), [&] { Fail(failure); });
        EXPECT_EQ(MessageOf(Check().Error()), message);
    }
}

TEST_F(Asking, ManifestsAreKeptUntilTheAssetsChange) {
    const auto fetch = [&](const char* assets, std::string prefix, std::vector<std::string> tags) {
        Begin();
        Get<StatusInfo>()->Set(StatusStruct{.AssetsVersion = assets});
        const auto manifest = Get<ManifestFactory>()->Create();
        const std::string url =
            Run(manifest->Fetch(prefix, std::move(tags)), 200, R"([{"filename":")" + prefix + R"("}])");
        EXPECT_TRUE(manifest->Response.Assets.contains(prefix));
        return url;
    };
    EXPECT_EQ(fetch("1", "a b", {"c", "A", "b"}),
              "http://127.0.0.1:9443/assets/1.0/hv/1.0.0.pal/"
              "LINUX?token=70B3EBD4094B2325B29B630B38B067351D9D35F8&prefix=a+b&tags=A%2Cb%2Cc");
    EXPECT_NE(fetch("1", "other", {}), "");
    EXPECT_EQ(fetch("1", "a b", {"A", "b", "c"}), "");
    EXPECT_EQ(fetch("1", "other", {}), "");
    EXPECT_NE(fetch("2", "other", {}), "");
}

TEST_F(Asking, AManifestSaysWhyItIsMissing) {
    const auto manifest = Get<ManifestFactory>()->Create();
    const std::tuple<int, const char*, const char*> cases[] = {
        {401, "", "The request is not authorized, most likely due to a wrong private key."},
        {404, "", "There seems to be no uploaded assets."},
        {500, "", "HTTP/1.1 500"},
        {200, "{}", "Failed to parse the manifest."},
    };
    for (const auto& [status, body, message] : cases) {
        Run(manifest->Run(), status, body);
        EXPECT_EQ(MessageOf(manifest->Error()), message);
    }
    EXPECT_EQ(Run(manifest->Fetch("", {"a", "b", "c", "d"}), 200, "[]"), "");
    EXPECT_TRUE(FailureAs<ManifestTooManyTagsException>(manifest->Error()));
}

TEST(ServerManifests, AreWrittenAsTheyAreRead) {
    const auto manifest = Assets::ServerManifest::Load(
        R"([{"filename":"b","url":"u","metadata":"k\\;=v=w;;=x;flag","checksum":"0aFF","size":" 12 "},{"filename":"A"}] more)");
    EXPECT_EQ(manifest.Assets.at("B").Metadata,
              (Assets::MetadataHelper::Metadata{{"k;", "v=w"}, {"flag", ""}}));
    EXPECT_EQ(Assets::MetadataHelper::ConvertTypedToUntyped({{"k;", "v=w"}, {"flag", nullptr}}),
              manifest.Assets.at("B").Metadata);
    EXPECT_EQ(
        manifest.Save(),
        R"([{"url":"","metadata":"*","filename":"A","checksum":"","size":"0","platform_key":"PCWIN32"},)"
        R"({"url":"u","metadata":"flag=;k\\;=v\\=w","filename":"b","checksum":"0AFF","size":"12","platform_key":"PCWIN32"}])");

    for (const char* faulty :
         {"[1]", R"([{"size":12}])", R"([{"url":[]}])", R"([{"size":"x"}])", R"([{"checksum":"0 a "}])",
          R"([{"filename":"a"},{"filename":"A"}])", "[{\"url\":\"\xff\"}]"})
        EXPECT_THROW(Assets::ServerManifest::Load(faulty), Exception) << faulty;
}

}  // namespace
}  // namespace OvrinNet::WebServices
