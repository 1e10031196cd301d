/*
 * Starts the whole backend on a simulated engine loop and checks its life from start to end: who
 * ticks it, which provider is current, how it follows the device's states and what a failed start
 * leaves behind. The remaining tests cover what monitoring reports to its listeners and how nested
 * errors build their codes and texts. A FrameLoop has to exist before a Framework is made, and
 * small services defined here are passed in as extra definitions to observe it from within.
 */
#include <gmock/gmock.h>

#include "backend/Framework.h"
#include "backend/core/diagnostics/MonitoringService.h"
#include "backend/core/diagnostics/Spans.h"
#include "backend/core/errors/TokenError.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/runtime/LifeCycleManager.h"
#include "backend/core/runtime/StandaloneRuntime.h"
#include "backend/core/services/Provider.h"
#include "engine/application/Application.h"
#include "engine/application/PlatformObject.h"
#include "engine/files/WriteFile.h"
#include "engine/loop/FrameLoop.h"
#include "tests/kit/ProjectFolder.h"
#include "tests/kit/TemporaryFolder.h"

namespace OvrinNet {
namespace {

using testing::HasSubstr;
using testing::Not;
using testing::ThrowsMessage;

// The folder holds the configuration without which a Framework throws on construction.
Platform Sample() { return {.DataFolder = ProjectFolder() / "content/client"}; }

// Counts calls and ignores the time passed, so steps of zero length count as well.
struct Ticks : Trackable, ITickable {
    void Tick(TimeSpan) override { ++Count; }
    int Count = 0;
};

TEST(Framework, IsTickedByTheEngineOrByItsHostAndTheFirstIsCurrent) {
    FrameLoop frames(Sample());
    const ServiceDefinition more[] = {ServiceOf<Ticks>()};
    HostInformation byHand;
    byHand.AutoTick = false;
    {
        // The first is ticked by the engine's step and ignores its host's Tick, so it stays at 1.
        // The second ignores the step and counts its host's two calls. Resolve finds the count of
        // 1, which shows that the second did not replace the first as current.
        Framework first({}, more), second(byHand, more);
        frames.Step(0.02);
        for (Framework* each : {&first, &second, &second})
            each->Tick({});
        EXPECT_EQ(Provider::Resolve<Ticks>()->Count, 1);
        EXPECT_EQ(second.Get<Ticks>()->Count, 2);
        EXPECT_THAT(Provider::Resolve<Framework>,
                    ThrowsMessage<InvalidOperationException>("Cannot resolve service \"Framework\"."));
    }
    // Both have been destroyed by now, and the current provider has gone with them.
    EXPECT_THAT(Provider::Resolve<Ticks>,
                ThrowsMessage<InvalidOperationException>("There is no current provider."));
}

TEST(Framework, EndsItsServicesWithTheEngine) {
    auto frames = std::make_unique<FrameLoop>(Sample());
    Framework backend;
    const auto build = backend.Get<BuildInformation>();
    // The engine goes first here, while the Framework still stands. The handle to the service
    // turns empty instead of dangling.
    frames.reset();
    EXPECT_FALSE(build);
}

TEST(Framework, DoesNotStartWithoutAConfiguration) {
    const TemporaryFolder data;
    const FrameLoop frames({.DataFolder = data.Path()});
    // Gives the message of the inner exception, as the outer one only wraps the reason. An empty
    // string would mean that the backend did start.
    const auto whyNot = [] {
        try {
            const Framework backend;
        } catch (const Exception& failure) {
            return MessageOf(failure.Inner());
        }
        return std::string();
    };
    EXPECT_EQ(whyNot(), "No configuration detected!");

    std::filesystem::create_directory(data.Path() / "Resources");
    // This is well-formed JSON but a list, where settings need names, so the file is found and
    // then refused with the other message.
    WriteFile(data.Path() / "Resources/Configuration_Linux.json", "[]");
    EXPECT_EQ(whyNot(), "Error loading configuration.");
    // Neither failed start may leave a half-built provider behind as the current one.
    EXPECT_FALSE(Provider::Current());
}

/// An activity, and the classes of a system whose proxy is its receiver itself.
struct Phone : PlatformObject, PlatformClasses {
    using Value = PlatformObject::Value;

    // Keeps the callback given last. Registering null clears it, which is how the test sees that
    // the backend has signed off.
    Value Call(std::string_view method, const std::vector<Value>& arguments) override {
        if (method == "setActivityCallback") Callback = As<std::shared_ptr<PlatformObject>>(arguments.at(0));
        return {};
    }
    std::shared_ptr<PlatformObject> New(std::string_view, const std::vector<Value>& arguments) override {
        return As<std::shared_ptr<PlatformObject>>(arguments.at(0));
    }
    Value CallStatic(std::string_view, std::string_view, const std::vector<Value>&) override { return {}; }
    Value GetStatic(std::string_view, std::string_view) override { return {}; }

    std::shared_ptr<PlatformObject> Callback;
};

// Each event is led through the states between. From running, onStop gives "pause stop", and the
// onPause after it gives nothing. From stopped, onResume gives "start resume", and onStart then
// adds nothing. Unknown calls are ignored, and quitting adds the last "pause stop".
TEST(LifeCycle, SkipsNoState) {
    const auto phone = std::make_shared<Phone>();
    Platform platform = Sample();
    platform.Activity = phone;
    platform.Classes = phone;
    std::string heard;
    FrameLoop frames(platform);
    {
        Framework backend;
        LifeCycleManager& life = *backend.Get<LifeCycleManager>();
        // The name is captured by value because the loop's variable is gone when the handler runs.
        // The text is captured by reference and so is declared before the Framework.
        for (const auto& [event, name] : {std::pair(&life.Start, "start "),
                                          {&life.Resume, "resume "},
                                          {&life.Pause, "pause "},
                                          {&life.Stop, "stop "}})
            *event += [&heard, name] { heard += name; };

        for (const char* call : {"onStop", "onPause", "onResume", "onStart", "onSomethingElse"})
            phone->Callback->Call(call, {});
        Application::Quit();
        frames.Step(0);
    }
    EXPECT_EQ(heard, "pause stop start resume pause stop ");
    EXPECT_FALSE(phone->Callback);
}

TEST(StandaloneRuntime, TicksWithEachPassOfItsQueue) {
    FrameLoop frames;
    Ticks ticks;
    {
        const StandaloneRuntime runtime(&ticks);
        frames.Step(0);
        frames.Step(0);
    }
    // The runtime has been destroyed, so this third pass must not reach the ticks, which outlive
    // it.
    frames.Step(0);
    EXPECT_EQ(ticks.Count, 2);
}

// Serves as the monitoring configuration and keeps hold of its one listener, so that the test can
// read what it heard. Attributes are stored when a span stops, under the span's name, a space and
// the key, such as "c.gt try".
struct Monitor : Trackable, IMonitoringConfiguration {
    struct Listener : ISpanListener {
        void Start(const ISpanReader&) override {}
        void Stop(const ISpanReader& span) override {
            for (const auto& [key, value] : span.Attributes().Snapshot())
                Heard.emplace(span.Name() + ' ' + key.Value, value);
        }
        std::map<std::string, AttributeValue> Heard;
    };

    std::vector<std::shared_ptr<ISpanListener>> Listeners() override { return {Ear}; }
    std::shared_ptr<Listener> Ear = std::make_shared<Listener>();
};

TEST(Monitoring, TellsItsListenersOfRequestsButNotOfTheirQueries) {
    const FrameLoop frames(Sample());
    const ServiceDefinition more[] = {Service<Monitor>().As<IMonitoringConfiguration, Monitor>()};
    Framework backend({}, more);
    ITracer& tracer = *backend.Get<MonitoringService>()->GetTracer("tests");

    HttpSpan http(tracer, "status", "GET");
    http.Start("https://example.test/status?token=hush");
    http.Stop(200, " ", -1);
    SfcSpan sfc(tracer, "c.gt", {{{"try"}, 2}});
    sfc.Start("host", 10);
    sfc.Stop(true, 20);

    auto& heard = backend.Get<Monitor>()->Ear->Heard;
    // The size has to be checked before the look-ups below, since operator[] on a map adds an
    // entry for a missing key.
    EXPECT_EQ(heard.size(), 9u);
    EXPECT_EQ(heard["c.gt try"], AttributeValue(2));
    // The address ends before the question mark, so the token in the query never reaches a
    // listener.
    EXPECT_EQ(heard["get_status http.url"], AttributeValue("https://example.test/status"));
    EXPECT_EQ(heard["c.gt sfc.response_content_length"], AttributeValue(20));
}

TEST(Error, HasACodeAndAnIdentifierThroughAllWithinIt) {
    // Three errors deep: the token error holds the request error, which holds the HTTP error. The
    // flag decides whether code and identifier go on through the nested ones, and the base error
    // is the innermost.
    const auto request =
        std::make_shared<RequestError>(RequestError::Origin{.Request = "CreateGuild"},
                                       HttpError(403, *HttpError::ParseStatusCode(403), "no", "E7"));
    const TokenError error(request);
    EXPECT_EQ(request->GetErrorCode(true), "O1-5-4");
    EXPECT_EQ(error.GetErrorCode(false), "O6-1");
    EXPECT_EQ(error.GetIdentifier(true), "OvrinNet_TokenError_Request_Http_Forbidden");
    EXPECT_EQ(error.GetBaseError().Message,
              "Server returned HTTP status code 403 with the following details: \"E7: no\".");
    // Nested errors are written out at the debug level, while the info level leaves the messages
    // out.
    EXPECT_THAT(error.ToString(LogLevel::Debug), HasSubstr("Nested error:\nError O3-4"));
    EXPECT_THAT(error.ToString(LogLevel::Info), Not(HasSubstr("Message")));
}

}  // namespace
}  // namespace OvrinNet
