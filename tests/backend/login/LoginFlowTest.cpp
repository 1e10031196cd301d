#include <gmock/gmock.h>
#include <tuple>

#include "backend/core/errors/LoginException.h"
#include "backend/core/session/SfcToken.h"
#include "backend/game-server/IGameServer.h"
#include "backend/login/gates/Legislation.h"
#include "backend/login/kits/ScriptedKits.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/login/methods/LoginMethods.h"
#include "backend/login/proofs/LoginServiceVisitor.h"
#include "backend/services/account/GetVipStatus.h"
#include "backend/storage/Preferences.h"
#include "engine/application/Application.h"
#include "engine/files/ReadFile.h"
#include "stand-in/accounts/Account.h"
#include "tests/backend/kit/Causes.h"
#include "tests/stand-in/kit/TestPlayer.h"

namespace StandIn {
namespace {

using namespace std::chrono_literals;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

struct LoginFlow : testing::Test {
    /// The game is started anew on the same device.
    TestPlayer& Start(LooseMap settings = {}) {
        // The old player is gone before the new one opens the same files. The journal is cleared
        // so that its counts cover this start alone.
        Player.reset();
        World.Server.Journal.Clear();
        return Player.emplace(World, std::move(settings));
    }

    /// From now on the status service says this, too.
    void Announce(LooseMap facts) {
        // Drops what was announced before, so that announcements replace each other rather than
        // add up.
        World.Server.Faults.Release("status");
        // The facts are captured by value, because the server applies them to each later status
        // answer, after this call has returned.
        World.Server.Faults.Alter(
            "status",
            [facts](LooseMap& status) {
                for (const auto& [name, value] : facts)
                    status.Set(name, value);
            },
            Faults::Always);
    }

    bool LogsIn(LooseMap settings = {}) {
        const bool hasSucceeded = Start(std::move(settings)).Run();
        // Commands that follow a login are given time to finish, so that tests see the journal and
        // the stores at rest.
        if (hasSucceeded) Player->Settle();
        return hasSucceeded;
    }

    Bootstrap& Flow() { return *Player->Get<Bootstrap>(); }
    std::vector<std::string> StoredMethods() { return Player->Get<CredentialManager>()->GetAllMethods(); }
    // Reads the account on the server itself, so that a wrong value in the client can't hide.
    LegislationState AgeOnServer() {
        return World.Server.Run(Player->AccountId(),
                                [](Call& call) { return call.Own<Account>().AgeStatus; });
    }

    TestWorld World;
    std::optional<TestPlayer> Player;
};

TEST_F(LoginFlow, AFirstStartAsksTwiceAndASecondNothing) {
    ASSERT_TRUE(LogsIn()) << Flow().ErrorString();
    EXPECT_THAT(Player->Listener.Asked, ElementsAre("Coppa 13", "Method"));
    std::vector<std::string> exchange;
    // Game server commands have a number in "s" and are noted with it, as in "c.lv 2"; requests
    // without one are noted by name.
    for (const auto& [name, account, parameters] : World.Server.Journal.Requests())
        exchange.push_back(parameters["s"].IsNull() ? name : name + ' ' + ToJson(parameters["s"]));
    // The numbers run from 1 to 9 straight across the second handshake, so the new connection
    // carries on the same session instead of beginning another.
    EXPECT_THAT(exchange, ElementsAre("status", "SFC.handshake", "c.gt 1", "c.lv 2", "c.r 3",
                                      "rateLimiterStateEntries", "rateLimiterStateEntries", "c.ea 4",
                                      "SFC.handshake", "c.lz 5", "c.r 6", "c.fsc 7", "c.gi 8", "c.zv 9"));
    EXPECT_EQ(World.Server.Journal.Requests("c.gi").at(0).Parameters["b"].ToInteger(), 1'067'552'000'000);
    const std::int64_t account = Player->AccountId();

    // The same files, a new game: the stored guest key has to be enough, without a question and
    // without "c.gi".
    ASSERT_TRUE(LogsIn());
    EXPECT_THAT(Player->Listener.Asked, IsEmpty());
    EXPECT_EQ(Player->AccountId(), account);
    EXPECT_FALSE(Flow().HasAccountChanged() || Flow().HasDeviceChanged());
    EXPECT_THAT(World.Server.Journal.Names(), Not(Contains("c.gi")));
    EXPECT_THAT(World.Server.Journal.Problems(), IsEmpty());
}

TEST_F(LoginFlow, NeitherKeyNorTokenIsLeftInTheClear) {
    ASSERT_TRUE(LogsIn());
    // Taken from a login that worked, so that the search below looks for values that were really
    // in use.
    const std::string secrets[] = {Player->Get<LoginServiceVisitor>()->TryGetCredentials().value().SecretKey,
                                   Player->Get<SfcToken>()->Token()};
    std::vector<std::string> texts;
    // Two failed runs supply error texts, one from before the login command and one from the
    // command that proves the guest's identity.
    for (const char* step : {"status", "c.lv"}) {
        World.Server.Faults.HangUpAt(step);
        ASSERT_FALSE(LogsIn());
        texts.push_back(Flow().ErrorString());
    }
    texts.push_back(Print(*Player->Get<Visitor>()->LoginTask().Request()));
    texts.insert(texts.end(), World.Log.Messages.begin(), World.Log.Messages.end());
    // The stored files are searched as well: the key has to be kept on the device, but not as
    // readable text.
    for (const auto& file : std::filesystem::recursive_directory_iterator(World.Folder.Path())) {
        if (file.is_regular_file()) texts.push_back(ReadFile(file.path()).value());
    }
    // A secret counts as found even in the middle of a longer text.
    for (const std::string& secret : secrets)
        EXPECT_THAT(texts, Not(Contains(HasSubstr(secret))));
}

// One way for a login to end badly: Plan arranges it on the server, and the other fields say how
// the run is led there and how it must end.
struct Failure {
    const char* Name;
    std::function<void(Faults&)> Plan;
    /// The innermost error begins so; null for a run that ends cancelled.
    const char* Message;
    /// When the run has got so far, more time passes than it waits for anything.
    const char* StallsAt = nullptr;
    // The question at which the player gives up; empty for one who answers them all.
    const char* GivesUpAt = "";
};

// The names are captured as bare pointers and used when the answer is made, so they must be string
// literals.
auto Says(const char* step, const char* key, LooseValue value) {
    return [=](Faults& faults) { faults.Alter(step, [=](LooseMap& answer) { answer.Set(key, value); }); };
}
// The request gets no answer at all. Only a timeout ends the run, so each row that uses this also
// needs StallsAt.
auto Drops(const char* step) {
    return [=](Faults& faults) { faults.Drop(step); };
}
// Ends the connection, which the client notices without waiting, so these rows have no StallsAt.
auto HangsUp(const char* step) {
    return [=](Faults& faults) { faults.HangUpAt(step); };
}

// An empty message matches any error text: such a row demands an error but leaves its wording
// open.
const Failure Failures[] = {
    {"Offline", Says("status", "Status", false), "Server is offline"},
    {"Retired", Says("status", "State", "RETIRED"), "Build key \"hv-1-0-0-pal\" has been retired."},
    {"NoAddress", Says("status", "Fqdn", ""), "The address of the game server isn't known."},
    {"Banned", Says("c.lv", "r", "B"), "The user is banned."},
    {"OldVersion", Says("c.lv", "r", "V"), "Game version is invalid"},
    {"WrongGameKey", Says("c.lv", "r", "G"), "The game key is invalid"},
    {"WrongGuestKey", Says("c.lv", "r", "C"), "The user credentials are invalid."},
    {"NoAccount", Says("c.lv", "a", std::int64_t{0}), "Response missing Account Id"},
    {"NoStatus", Drops("status"), "Request \"GET ", "status"},
    {"NoHandshake", Drops("SFC.handshake"), "", "SFC.handshake"},
    {"NoLoginAnswer", Drops("c.lv"), "", "c.lv"},
    {"NoToken", Drops("c.gtk"), "A task was canceled.", "Token"},
    {"NoLimits", Drops("rateLimiterStateEntries"), "Request \"GET ", "rateLimiterStateEntries"},
    {"HangUpAtStatus", HangsUp("status"), ""},
    {"HangUpAtHandshake", HangsUp("SFC.handshake"), ""},
    {"HangUpAtTime", HangsUp("c.gt"), ""},
    {"HangUpAtLogin", HangsUp("c.lv"), ""},
    {"HangUpAtLimits", HangsUp("c.r"), ""},
    {"HangUpAtToken", HangsUp("c.gtk"), ""},
    {"HangUpAtWebLimits", HangsUp("rateLimiterStateEntries"), ""},
    {"HangUpAtCredentials", HangsUp("c.ea"), ""},
    {"CancelAtAge", [](Faults&) {}, nullptr, nullptr, "Coppa 13"},
    {"CancelAtTerms", Says("status", "Country", "CH"), nullptr, nullptr, "Terms"},
    {"CancelAtMethod", [](Faults&) {}, nullptr, nullptr, "Method"},
};

struct FailedLogin : LoginFlow, testing::WithParamInterface<Failure> {};

TEST_P(FailedLogin, SaysSoOnceAndLeavesTheWayFreeForTheNext) {
    const Failure& failure = GetParam();
    // Planned before the start, so that even the first request can be hit.
    failure.Plan(World.Server.Faults);
    Start().Listener.GivesUpAt = failure.GivesUpAt;
    std::vector<bool> outcomes;
    const Task<> run = Player->BeginRun({.Callback = [&](bool success) { outcomes.push_back(success); }});
    // The world's date moves only when told. Time that passed before the run had begun to wait
    // would not count towards the timeout, so the stall has to be reached first. It shows either
    // as a request in the journal or as the name of the current process, as with "Token".
    if (failure.StallsAt) {
        World.Until([&] {
            return World.Server.Journal.Count(failure.StallsAt) > 0 ||
                   Flow().CurrentProcess() == failure.StallsAt;
        });
        World.Pass(31s);
    }
    World.Ended(run).Wait();

    // Exactly one call, with false: neither silence nor a second report will do.
    EXPECT_THAT(outcomes, ElementsAre(false));
    // Cancelled and failed exclude each other, and the row's message decides which is meant.
    EXPECT_EQ(Flow().IsCancelled(), !failure.Message);
    EXPECT_EQ(Flow().IsError(), failure.Message != nullptr);
    if (failure.Message) EXPECT_THAT(InnermostMessage(Flow().Error()), testing::StartsWith(failure.Message));
    EXPECT_FALSE((*Player)->IsConnected());
    EXPECT_FALSE(exists(World.Folder.Path() / "kept/OVNT/0"));

    // The same player tries again. Faults that served once are used up by now, and this run has no
    // callback, so the list of outcomes must not grow.
    Player->Listener.GivesUpAt = "";
    EXPECT_TRUE(Player->Run()) << Flow().ErrorString();
    EXPECT_EQ(outcomes.size(), 1u);
}

// The names must be unique and made of letters and digits, as gtest builds the test names from
// them.
INSTANTIATE_TEST_SUITE_P(, FailedLogin, testing::ValuesIn(Failures),
                         [](const auto& info) { return info.param.Name; });

TEST_F(LoginFlow, TellsOfSuccessInOrderAndRefusesToRunTwice) {
    Start();
    std::vector<std::string> told;
    // Makes a callback that notes its own label, with " failed" added when it is told of a
    // failure.
    const auto note = [&](std::string what) {
        return [&told, what](bool success) { told.push_back(what + (success ? "" : " failed")); };
    };
    Flow().OnPostLoginEvent += [&] { told.push_back("post-login"); };
    Flow().OnSuccessEvent += [&] { told.push_back("success"); };
    Flow().Disconnected += [&](const std::exception_ptr& why) { told.push_back(MessageOf(why)); };
    const Guid session = Guid::New();
    ASSERT_TRUE(Player->Run(
        {.Callback = note("first"),
         .ThirdPartyIdentifierProvider = [](LoginThirdPartyIdentifiers& ids) { ids.Adjust = {"ad-1"}; },
         .DI2SessionId = session}));
    // The session is already up, so this run fails at once. It must report that to its own
    // callback and leave the session as it is.
    Player->Run({.Callback = note("second")});
    EXPECT_TRUE(Flow().IsFirstBoot());
    (*Player)->Disconnect(std::make_exception_ptr(DisconnectionKickException()));

    // The order is the point: post-login comes before the caller's callback, and the success event
    // after it.
    EXPECT_THAT(
        told, ElementsAre("post-login", "first", "success", "second failed", "Server kicked the user out."));
    EXPECT_FALSE(Flow().IsFirstBoot());
    const LooseValue login = World.Server.Journal.Requests("c.lv").at(0).Parameters;
    EXPECT_EQ(login["si"], LooseValue(session.ToString()));
    EXPECT_EQ(login["tpi"]["ad"]["aid"], LooseValue("ad-1"));
}

TEST_F(LoginFlow, BreakingOffOrEndingInMidLoginLosesNoAccount) {
    ASSERT_TRUE(LogsIn());
    const std::int64_t account = Player->AccountId();
    // Four steps, each broken off in two ways, make eight interrupted starts on one set of files.
    for (const char* step : {"status", "c.lv", "rateLimiterStateEntries", "c.ea"}) {
        for (const bool isCancelled : {true, false}) {
            SCOPED_TRACE(step);
            // Holding the answer keeps the run at this step, so that the interruption hits it
            // there.
            World.Server.Faults.Hold(step);
            const Task<> run = Start().BeginRun();
            World.Until([&] { return World.Server.Journal.Count(step) > 0; });
            if (isCancelled) {
                Flow().Cancel();
                World.Ended(run).Wait();
                EXPECT_TRUE(Flow().IsCancelled() && !Flow().IsError());
            }
            // In the second round no Cancel came before, so the player is destroyed in mid-run.
            Player.reset();
            // The task must still end after its player is gone; how it ends doesn't matter here.
            std::ignore = World.Ended(run);
            // Without this, the step would stay held in the later starts.
            World.Server.Faults.Release(step);
        }
    }
    // After all the interruptions the stored guest key must still lead to the first account.
    ASSERT_TRUE(LogsIn());
    EXPECT_THAT(Player->Listener.Asked, IsEmpty());
    EXPECT_EQ(Player->AccountId(), account);
}

TEST_F(LoginFlow, AChildBecomesAGuestUnaskedAndIsNotTracked) {
    // A Google user is at hand, who would otherwise be logged in unasked, so the test shows that
    // the child's age takes precedence.
    Start({{"ScriptedUsers", LooseMap{{"Google", "kim"}}}}).Listener.Age = LegislationState::Underage;
    ASSERT_TRUE(Player->Run());
    Player->Settle();
    EXPECT_THAT(Player->Listener.Asked, ElementsAre("Coppa 13"));
    EXPECT_THAT(StoredMethods(), ElementsAre("Visitor"));
    EXPECT_EQ(Player->Get<Facebook>()->CredentialState(), CredentialState::NotAvailable);
    EXPECT_EQ(World.Server.Journal.Count("c.gi"), 1u);
    EXPECT_EQ(AgeOnServer(), LegislationState::Underage);
    EXPECT_FALSE(Application::Options().IsAnalyticsEnabled);
}

TEST_F(LoginFlow, EachCountryHasItsOwnGates) {
    // Each entry pairs what the status says with the questions expected, in order. With the age
    // gate disabled, the terms are shown in its place.
    const std::pair<LooseMap, std::vector<std::string>> cases[] = {
        {{{"Country", "CH"}}, {"Terms", "Method"}},
        {{{"Country", "DE"}, {"GdprCountries", LooseMap{{"DE", 16}}}}, {"Gdpr 16", "Method"}},
        {{{"Country", "CA"}, {"CoppaCountries", LooseMap{{"CA", 14}}}}, {"Coppa 14", "Method"}},
        {{{"DisableServices", LooseList{"COPPA"}}}, {"Terms", "Method"}},
    };
    for (const auto& [facts, questions] : cases) {
        Announce(facts);
        // Files in memory give each case a first start, so that answers from one country don't
        // spare questions in the next.
        TestPlayer player(World, {}, TestClient::Files::InMemory);
        EXPECT_TRUE(player.Run());
        EXPECT_EQ(player.Listener.Asked, questions);
    }
}

TEST_F(LoginFlow, NewTermsAreShownAndMissingOnesAreAnError) {
    ASSERT_TRUE(LogsIn());
    Announce({{"TosUrl", "https://terms.invalid/2"}});
    ASSERT_TRUE(LogsIn());
    // The guest key is still there, so the changed address brings back the terms alone, not the
    // age or the method.
    EXPECT_THAT(Player->Listener.Asked, ElementsAre("Terms"));
    // An address that is missing can't be shown to the player, so the login stops rather than skip
    // the terms.
    Announce({{"TosUrl", ""}});
    ASSERT_FALSE(LogsIn());
    EXPECT_EQ(MessageOf(Flow().Error()), "Terms are in a wrong state StatusInvalidValue");
}

TEST_F(LoginFlow, TheServersWordOnTheAgeCounts) {
    // Changes the age on the server alone, so that it differs from what the device has stored.
    const auto setAge = [&](LegislationState age) {
        World.Server.Run(Player->AccountId(), [&](Call& call) { call.Own<Account>().AgeStatus = age; });
    };
    ASSERT_TRUE(LogsIn());
    setAge(LegislationState::Unknown);
    ASSERT_TRUE(LogsIn());
    // The device remembers Overage, but the server's Unknown wins: the reset is reported, the age
    // is asked again, and the answer goes back to the server.
    EXPECT_THAT(Player->Listener.Asked, ElementsAre("Coppa reset from Overage", "Coppa 13"));
    EXPECT_EQ(AgeOnServer(), LegislationState::Overage);

    setAge(LegislationState::Underage);
    ASSERT_TRUE(LogsIn());
    // A known age needs no question; the device simply takes it over.
    EXPECT_THAT(Player->Listener.Asked, IsEmpty());
    EXPECT_EQ(Player->Get<Coppa>()->CurrentState(), LegislationState::Underage);
    // Once the player is known as a child, the client can't raise the age by itself.
    EXPECT_THROW(Player->Get<Coppa>()->SetState(LegislationState::Overage), InvalidOperationException);
}

TEST_F(LoginFlow, AnOutsideUserLogsInUnaskedAndHasTheGuestToFallBackOn) {
    ASSERT_TRUE(LogsIn({{"ScriptedUsers", LooseMap{{"Google", "kim"}}}}));
    EXPECT_THAT(Player->Listener.Asked, ElementsAre("Coppa 13"));
    // The login through Google also leaves a guest credential on the device, which the next start
    // depends on.
    EXPECT_THAT(StoredMethods(), ElementsAre("Google", "Visitor"));
    EXPECT_FALSE(Player->Get<ScriptedGameServicesKit>()->ActivatedWith.value().IsDebugLogEnabled);
    const std::int64_t account = Player->AccountId();

    // This start has no Google user. The guest key leads to the same account, and the method that
    // no longer works is dropped from the store.
    ASSERT_TRUE(LogsIn());
    EXPECT_EQ(Player->AccountId(), account);
    EXPECT_THAT(StoredMethods(), ElementsAre("Visitor"));
    EXPECT_EQ(Player->Get<Google>()->CredentialState(), CredentialState::Disconnected);
}

TEST_F(LoginFlow, AnAutomaticLoginThatTheServerRefusesIsForgotten) {
    // Nobody chose this login, so the refusal is no error for the run: the player is asked for a
    // method instead and still gets in.
    Says("c.lg", "r", "C")(World.Server.Faults);
    ASSERT_TRUE(LogsIn({{"ScriptedUsers", LooseMap{{"Google", "kim"}}}})) << Flow().ErrorString();
    EXPECT_THAT(Player->Listener.Asked, ElementsAre("Coppa 13", "Method"));
}

TEST_F(LoginFlow, CredentialSecurityKeepsTokenAndCredentialsOnTheWeb) {
    Announce({{"DisableServices", LooseList{"FORCEFBUNSAFELOGIN"}}});
    Start().Listener.Method = "Facebook";
    ASSERT_TRUE(Player->Run()) << Flow().ErrorString();
    const LooseValue login = World.Server.Journal.Requests("c.lf").at(0).Parameters;
    // Tells keys that are missing from keys with a null value: "fi" and "fa" must not be sent at
    // all.
    EXPECT_TRUE(login.Find("fu") && !login.Find("fi") && !login.Find("fa"));
    EXPECT_THAT(World.Server.Journal.Names(), Not(Contains("c.ea")));
    EXPECT_THAT(StoredMethods(), ElementsAre("Facebook", "Visitor"));
    // The guest key has to arrive although "c.ea" was never sent.
    EXPECT_TRUE(Player->Get<LoginServiceVisitor>()->HasCredentials());
}

TEST_F(LoginFlow, RemovingTheLastMethodEndsTheSession) {
    ASSERT_TRUE(LogsIn());
    // The guest is the only method after a first login, so nothing is left to hold the session.
    Player->Get<Visitor>()->Logout();
    EXPECT_TRUE(FailureAs<AllCredentialRemovedException>(Player->Disconnections.at(0)));
    EXPECT_THAT(StoredMethods(), IsEmpty());
}

TEST_F(LoginFlow, ALostSessionComesBackByItselfWhereThatIsAskedFor) {
    ASSERT_TRUE(LogsIn({{"SfcErrorHandling", 2}}));
    // Kept for the wait below: right after the hang-up the client may still call itself connected,
    // and only a different token proves that the session is new.
    const std::string token = Player->Get<SfcToken>()->Token();
    World.Pass(1s);
    World.Server.HangUp();
    World.Until([&] { return Player->Get<SfcToken>()->Token() != token && (*Player)->IsConnected(); });
    // The player never hears of the loss, as the reconnection is meant to go unnoticed.
    EXPECT_THAT(Player->Disconnections, IsEmpty());
    EXPECT_EQ(World.Server.Journal.Count("c.lv"), 2u);
    EXPECT_EQ(Flow().GetLastAccountId(), Player->AccountId());
    // A web request has to work too, so the new token must have reached the web side.
    EXPECT_TRUE(Player->Ask<WebServices::GetVipStatus>()->Continue());
}

TEST_F(LoginFlow, AKeyThatCouldNotBeSavedIsSavedByTheNextRun) {
    const std::filesystem::path file = World.Folder.Path() / "kept/Preferences.json";
    // Stops the run after the login, when the account exists on the server but its key hasn't been
    // saved.
    World.Server.Faults.Hold("c.ea");
    const Task<> run = Start().BeginRun();
    World.Until([&] { return World.Server.Journal.Count("c.ea") > 0; });
    std::filesystem::remove(file);
    // A directory with something in it takes the place of the file, so that writing the
    // preferences must fail.
    std::filesystem::create_directories(file / "in the way");
    World.Server.Faults.Release("c.ea");
    World.Ended(run).Wait();
    EXPECT_TRUE(FailureAs<PreferencesException>(Flow().Error()));
    // The run has failed, but the account is already known and is the one that must not be lost.
    const std::int64_t account = Player->AccountId();

    std::filesystem::remove_all(file);
    // The same player still has the key in memory and saves it now that the path is free.
    ASSERT_TRUE(Player->Run());
    // A new player knows only what is on disk, so reaching the same account proves that the key
    // was saved.
    ASSERT_TRUE(LogsIn());
    EXPECT_EQ(Player->AccountId(), account);
}

}  // namespace
}  // namespace StandIn
