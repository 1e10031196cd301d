/*
 * Checks the values that the backend derives from its configuration, the device and the server:
 * timeouts, addresses, languages, connectivity, session data, token age, deep links and bandwidth.
 * Most tests build the objects directly, each taking pointers to those made before it, so the
 * order of declaration matters. Where an object announces its changes, a Changes list collects the
 * names and shows both what was announced and what was rightly kept quiet. Time is simulated where
 * it counts.
 */
#include <gmock/gmock.h>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/connectivity/ConnectivityController.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/Country.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/platform/AgnosticPlatformInformation.h"
#include "backend/core/platform/DeepLink.h"
#include "backend/core/platform/HardwareProfiler.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/core/session/SfcToken.h"
#include "engine/loop/FrameLoop.h"
#include "tests/kit/RecordedLog.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::ThrowsMessage;

LooseMap Settings(std::string_view json) { return FromJsonValue<LooseMap>(ParseJson(json)); }

/// The names that an object announces from now on.
struct Changes : Trackable, std::vector<std::string> {
    // The names arrive as views and are stored as strings of their own, so they stay valid after
    // the announcement. Being a vector itself, the list can be compared directly.
    explicit Changes(NotifyPropertyChanged& object) {
        object.PropertyChanged += {this, [this](const auto&, std::string_view name) { emplace_back(name); }};
    }
};

TEST(Settings, OfAMistypedSectionAreItsDefaultsButAMistypedPortStopsTheStart) {
    struct Section {
        int Size = 36;
        FieldTable Fields() { return {{"Size", Size}}; }
    };
    // One section has a field of the wrong type, the other is no object at all. Both give the
    // default of 36 and log one error that names the section.
    for (const char* json : {R"({"Sound":{"Size":"large"}})", R"({"Sound":5})"}) {
        RecordedLog log;
        EXPECT_EQ(Configuration(Settings(json)).GetObjectOrDefault<Section>("Sound").Size, 36) << json;
        EXPECT_THAT(log.TakeErrors(), ElementsAre(testing::HasSubstr("Sound"))) << json;
    }
    // A port has no such way out: text that is no number throws.
    EXPECT_THROW(Configuration(Settings(R"({"GameServerPort":"x"})")).GetInteger("GameServerPort"),
                 Exception);
}

TEST(NetworkBehavior, TakesEachSettingFromTheMostSpecificKey) {
    Configuration configuration(Settings(
        R"({"Timeout":5000,"HttpTimeout":"2000","KeepAliveTimeout":20000,"WsCloseTimeout":"soon"})"));
    NetworkBehaviorInformation behavior(&configuration);
    // Values are in milliseconds and may be text. The general 5000 serves where nothing closer is
    // set, while "2000" wins for HTTP. The unreadable "soon" falls back to the setting's own
    // default of 10 seconds, not to the general 5.
    EXPECT_EQ(behavior.SfcTimeout(), 5s);
    EXPECT_EQ(behavior.SfcWaitForTokenTimeout(), 5s);
    EXPECT_EQ(behavior.HttpTimeout(), 2s);
    EXPECT_EQ(behavior.SfcKeepAliveFrequency(), 20s);
    EXPECT_EQ(behavior.WsCloseTimeout(), 10s);
    EXPECT_EQ(behavior.HttpTimeToLive(), std::nullopt);

    const Changes changes(behavior);
    // The value is already 5 seconds, so this announces nothing, and the single name heard comes
    // from clearing it.
    behavior.SfcTimeout.Update(5s);
    behavior.SfcTimeout.Update(std::nullopt);
    EXPECT_THAT(changes, ElementsAre("SfcTimeout"));
}

// Without a setting, the number of retries decides: none means disconnecting, two means
// recovering. An explicit null still counts as a setting and overrules the retries, and a number
// given as text is read too.
TEST(NetworkBehavior, RecoversWhenThereAreRetriesUnlessToldOtherwise) {
    using enum SfcErrorHandlingBehavior;
    for (const auto& [json, expected] :
         {std::pair("{}", DisconnectionUponError),
          {R"({"SfcNbRetries":2})", AttemptToRecover},
          {R"({"SfcNbRetries":2,"SfcErrorHandling":null})", DisconnectionUponError},
          {R"({"SfcErrorHandling":"2"})", RecoverAndReconnect}}) {
        Configuration configuration(Settings(json));
        EXPECT_EQ(NetworkBehaviorInformation(&configuration).SfcErrorHandling(), expected) << json;
    }
}

struct Network {
    // The text is put inside a JSON object that is still open, so it has to be empty or begin with
    // a comma. A key repeated there replaces the one given before it.
    explicit Network(const std::string& more)
        : Given(Settings(
              R"({"Environment":"dev","GamePrefix":"abc","GameVersion":"2.5.1","GameKey":"Key","BackendDomain":"example.test")" +
              more + "}")) {}

    // Comes first because the platform information reads the device from the running loop. The
    // members after it each point to earlier ones.
    FrameLoop Frames{{.Device = {.Runtime = RuntimePlatform::Android}}};
    AgnosticPlatformInformation Platform;
    Configuration Given;
    BuildInformation Build{&Given, &Platform};
    NetworkInformation Addresses{&Build, &Given, &Platform};
};

TEST(NetworkInformation, DerivesItsAddressesFromTheBuild) {
    Network network(R"(,"GameServerPort":"4000")");
    EXPECT_EQ(network.Build.CompositeVersion, "2.5.1 (26.7.0)");
    EXPECT_EQ(network.Build.SubGameKey, "afree");
    // The version's dots turn into hyphens within the host name but stay in the path. The game key
    // keeps its case in the path and is lower-cased as a host.
    EXPECT_EQ(network.Addresses.ManifestUrl,
              "https://abc-2-5-1-pag.example.test:9443/assets/1.0/Key/2.5.1.pag/ANDROIDBASELINE");
    EXPECT_EQ(network.Addresses.RoutingUrl, "https://key.example.test");

    // There is no address until one is set. The configured port then wins over the one that came
    // with it: 4000, not 9933.
    EXPECT_EQ(network.Addresses.GameServer(), std::nullopt);
    network.Addresses.SetGameServer(AddressInformation{"x", 9933});
    EXPECT_EQ(network.Addresses.GameServer(), (AddressInformation{"x", 4000}));
}

TEST(NetworkInformation, SendsNothingInTheClearToAnotherMachine) {
    const auto root = [](const std::string& url) {
        return Network(R"(,"RootUrl":")" + url + '"').Addresses.RootUrl;
    };
    // Plain http is accepted for this machine alone, by its IPv4 or IPv6 loopback address, and the
    // result ends in exactly one slash.
    EXPECT_EQ(root("http://127.0.0.1:80"), "http://127.0.0.1:80/");
    EXPECT_EQ(root("http://[::1]:80/"), "http://[::1]:80/");
    // The host must be compared as a whole. In the second, the loopback address is only the user
    // name before the @, and in the third, localhost is only the first label of another host. The
    // last two have the wrong scheme and none.
    for (const char* url : {"http://example.test/", "http://127.0.0.1@example.test/",
                            "http://localhost.example.test/", "ftp://localhost/", "localhost"})
        EXPECT_THROW(root(url), InvalidDataException) << url;
    // The empty key comes later in the object than the valid one and so replaces it; empty counts
    // as missing.
    EXPECT_THAT([] { Network(R"(,"GameKey":"")"); },
                ThrowsMessage<InvalidDataException>("GameKey is undefined"));
}

TEST(Language, FallsBackToOneThatTheBackendHas) {
    const FrameLoop frames({.Device = {.Locale = "tr_TR"}});
    AgnosticPlatformInformation platform;
    LanguageInformation language(&platform);
    EXPECT_EQ(language.DeviceLanguage(), Language::Turkish);
    // The device's language is still reported as Turkish, but the tag is one that the backend
    // knows.
    EXPECT_EQ(language.GetLanguageTag(), "en-US");

    language.Set(Language::English, CountryLanguageVariation::GB);
    EXPECT_EQ(language.GetLoginCountryCode(), "en-GB");
    language.Set(Language::Japanese);
    // The two codes differ, so neither may be derived from the other.
    EXPECT_EQ(std::pair(language.GetLanguageTag(), language.GetISO639_1()),
              (std::pair<std::string_view, std::string_view>("jp-JP", "ja")));

    EXPECT_THAT([] { LanguageHelper::GetLanguageTag(Language::Zulu); },
                ThrowsMessage<NotSupportedException>("The language Zulu is not supported"));
    EXPECT_EQ(ToSystemLanguage(Language::Croatian), SystemLanguage::SerboCroatian);
    EXPECT_EQ(ToSystemLanguage(Language::Esperanto), SystemLanguage::English);
    EXPECT_EQ(CountryHelper::FromISO3166_1("gb"), Country::UnitedKingdom);
    // Case does not matter, but UK is not the ISO code of the United Kingdom, and there is no
    // guessing.
    EXPECT_EQ(CountryHelper::FromISO3166_1("UK"), std::nullopt);
}

TEST(Connectivity, IsUpWhenAllRequiredLinksAre) {
    using enum ConnectivityState;
    Connectivity connectivity;
    ConnectivityController controller(&connectivity);
    const Changes changes(connectivity);

    // Chat is not required yet, so its state does not count. Once it is, a connected game server
    // is not enough and the state is that of the weaker link, RampDown. The five calls to the
    // controller bring three announcements, one for each change of a backend's combined state.
    controller.Trigger(ConnectivityTags::Chat, RampDown);
    EXPECT_FALSE(connectivity.IsConnected(Backend::Tirro1));
    controller.SetRequired(ConnectivityTags::Chat, true);
    controller.Trigger(ConnectivityTags::GameServer, Connected);
    EXPECT_EQ(connectivity.GetState(Backend::Tirro1), RampDown);
    controller.Trigger(ConnectivityTags::GameServer, DisconnectedRefreshable);
    EXPECT_EQ(connectivity.GetState(Backend::Tirro1), DisconnectedRefreshable);
    controller.Trigger(ConnectivityTags::Vidavi, Connected);
    EXPECT_THAT(changes, ElementsAre("Tirro1", "Tirro1", "Vidavi"));
}

TEST(Session, AnnouncesWhatHasChanged) {
    MainAccountInformation main;
    AccountInformation account(&main);
    SessionInformation session(&account);
    const Changes changes(session);

    // The second identical update is silent. The last changes two properties at once and is
    // announced a single time, with an empty name.
    account.Update(12);
    session.Update({.Salt = "a"});
    session.Update({.Salt = "a"});
    session.Update({.Salt = "b", .CustomerId = "c"});
    EXPECT_THAT(changes, ElementsAre("AccountId", "Salt", ""));

    // While there is an account id, it stays the main identifier, as text. The other backend's
    // identifier is kept and takes over once the id is removed.
    main.Update(Backend::Vidavi, "x");
    EXPECT_EQ(main.Identifier(), "12");
    account.Update(std::nullopt);
    EXPECT_EQ(main.Backend(), Backend::Vidavi);
    EXPECT_EQ(main.Identifier(), "x");
}

TEST(SfcToken, LastsTenMinutesOfTheServersTime) {
    const SimulatedDate date(0);
    BackendClock clock;
    TirroTime time(&clock);
    SfcToken token(&time);
    EXPECT_FALSE(token.IsValid());
    // Set before the server's time is known, the token is valid for the moment. When that time
    // arrives, the token turns out to be far older than ten minutes.
    token.Set("early");
    EXPECT_TRUE(token.IsValid());
    time.Update(FromUnixTimestamp(1'700'000'000'000));
    EXPECT_FALSE(token.IsValid());

    token.Set("fresh");
    // Moving the device's clock must not age the token. Only time that really passes does: it is
    // valid at 10 minutes less a millisecond, and no longer at 10 minutes.
    SimulatedDate::Set(1'900'000'000'000);  // the player sets the device's clock
    SimulatedDate::Advance(10min - 1ms);
    EXPECT_TRUE(token.IsValid());
    SimulatedDate::Advance(1ms);
    EXPECT_FALSE(token.IsValid());
}

TEST(DeepLink, HasItsParametersDecoded) {
    // Values of a repeated name are gathered, so a has 1 and the decoded %41, which is A. A plus
    // becomes a space, a name without an equals sign is left out, and the fragment does not belong
    // to the last value.
    EXPECT_EQ(
        DeepLinkInfos("game://open?a=1&b=x+y&lone&a=%41#top", "mail").ToString(),
        R"(url:"game://open?a=1&b=x+y&lone&a=%41#top", sourceApplication:"mail", annotation:"", params:[{a=1,A},{b=x y}])");
    // Text that is no address leaves everything empty, even the parameters that could be made out.
    EXPECT_EQ(DeepLinkInfos("no link?a=1").ToString(),
              R"(url:"", sourceApplication:"", annotation:"", params:[])");
}

TEST(HardwareProfiler, AveragesTheLastTenTransfersThatWereTimed) {
    HardwareProfiler profiler;
    // A million in half a second is a rate of 2,000,000 a second. The next transfer took no
    // measurable time, so it has no rate and must not change the result.
    profiler.AddData(1'000'000, 500ms);
    profiler.AddData(1'000'000, 0ms);
    EXPECT_EQ(profiler.GetBandwidth(), 2'000'000);
    for (int count = 0; count < 9; ++count)
        profiler.AddData(10, 1s);
    EXPECT_EQ(profiler.GetBandwidth(), 10);
}

}  // namespace
}  // namespace OvrinNet
