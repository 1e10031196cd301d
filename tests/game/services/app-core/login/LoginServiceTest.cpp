/*
 * Drives a whole client against a scripted server to check how a session is opened, lost, regained
 * and handed to another account. A test provokes a loss or a pause, works the recorded popups, and
 * then waits for one of two outcomes. A relogin raises Connected and leaves BootstrapAttemptNb at
 * 1, whereas a restart brings that number to 2. The fixture's Start has to run before Relogins
 * means anything, as it subscribes the counter; it also clears the journal and the shown popups,
 * so that later expectations see just what the test has caused.
 */
#include <gmock/gmock.h>

#include "backend/game-server/IGameServer.h"
#include "backend/login/kits/ScriptedKits.h"
#include "backend/login/methods/LoginMethods.h"
#include "backend/sfc/SfcEndpoint.h"
#include "data/AccountState.h"
#include "data/LoginResponse.h"
#include "data/ResourceState.h"
#include "data/ShopStateRequest.h"
#include "data/ShopStateResponse.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/login/ConnectionExceptions.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/platform/Storage.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

constexpr const char* SessionInit = "hv.session.init";

struct Login : testing::Test {
    void Start() {
        // The first login is over before the counter is subscribed, so Relogins stays 0 until the
        // connection has really been restored. Clearing the journal and the popups here takes the
        // start's own requests and questions out of later counts.
        Game.Start();
        Game.Server.Journal.Clear();
        Game.Popups.Shown.clear();
        Game.Get<LoginService>()->Connected += [this] { ++Relogins; };
    }
    // The modal stays open, and the client waits until the test calls Popups.Confirm. Read the
    // returned reference before that, because the tests count on Modals being empty afterwards.
    const ModalConfirmPopupInfo& WaitForModal() {
        Game.Play().WaitUntil("a modal shows", [&] { return !Game.Popups.Modals.empty(); });
        return Game.Popups.Modals.front();
    }
    // Connected may come while the waiting popup is still open, so both conditions are needed. The
    // counter is not reset here: a test that waits a second time has to set Relogins to 0 first,
    // or the old count ends the wait at once.
    void WaitForRelogin() {
        Game.Play().WaitUntil("it has logged in again",
                              [&] { return Relogins > 0 && Game.Popups.OpenCount == 0; });
    }
    // The attempt number rises when the new start begins, not when it is done, hence the second
    // wait. Comparing with exactly 2 makes this fit for the first restart of a game.
    void WaitForRestart() {
        Game.Play().WaitUntil("it restarts", [&] { return Game.StartUp().BootstrapAttemptNb() == 2; });
        Game.WaitUntilStarted();
    }
    // Hands the client a reason by its class, without cutting the line on the server's side.
    // Reason must be default constructible.
    template <class Reason>
    void Disconnect() {
        Game.Get<OvrinNet::IGameServer>()->Disconnect(std::make_exception_ptr(Reason()));
    }
    // The clock moves while no frame can run, so the client meets the whole length as a single gap
    // when it resumes. Advancing it outside the pause would not look like a sleep.
    void Pause(std::chrono::milliseconds length) {
        Game.Frames().SetPaused(true);
        Game.Date.Advance(length);
        Game.Frames().SetPaused(false);
    }
    /// An account that the scripted user has signed in to from another device.
    std::int64_t StartAsGuestBesideALinkedAccount() {
        // The start with Facebook creates the linked account. Deleting the device's folder once
        // that game has quit takes away what it stored, so the visitor's start gets a different
        // account. The test then has two accounts and a player who can still sign in to the first.
        Game.Popups.Method = LoginType::Facebook;
        Game.Start();
        const std::int64_t linked = Game.AccountId();
        Game.Quit();
        std::filesystem::remove_all(Game.Device());
        Game.Popups.Method = LoginType::Visitor;
        Start();
        return linked;
    }

    TestGame Game;
    // Counts the Connected events since Start, or since a test last set it to 0.
    int Relogins = 0;
};

TEST_F(Login, AChildPlaysAsAGuestWithoutBeingAskedHow) {
    Game.Popups.IsOfAge = false;
    Game.Start();
    EXPECT_THAT(Game.Popups.Shown, ElementsAre("age", "legal"));
    EXPECT_TRUE(CoppaGdprUtil::GetIsGdprOrCoppa());
    EXPECT_FALSE(CoppaGdprUtil::GetCoppaAndGdprDisabled());
    EXPECT_TRUE(Game.Server.Run(Game.AccountId(),
                                [](StandIn::Call& call) { return call.Own<AccountState>().IsCoppa; }));
    EXPECT_EQ(Game.Server.Journal.Count("hv.promo.generatecode"), 0u);
    EXPECT_TRUE(Game.Get<LoginService>()->IsFirstLoginToday());

    // Without credentials the game has to log in afresh, which would be the moment to ask for a
    // method. The list must still lack "method".
    Game.Get<LoginService>()->RemoveAllCredentials();
    Game.Start();
    EXPECT_THAT(Game.Popups.Shown, ElementsAre("age", "legal"));
}

TEST_F(Login, RecordsTheMethodThatWasUsed) {
    // The scripted user is configured before the start, and the test sets no method for the popup
    // to pick.
    Game.Options.Configuration.Set("ScriptedUsers", LooseMap{{"Google", "kim"}});
    Game.Start();
    EXPECT_EQ(Game.Get<LoginService>()->LoginMethod(), LoginType::GooglePlay);
}

TEST_F(Login, WithoutANetworkHeIsToldToCheckIt) {
    // No server is expected on this port, so requests fail quickly instead of running into a
    // timeout. Launch is used because the start cannot be completed here.
    Game.Options.Configuration.Set("RootUrl", "http://127.0.0.1:1");
    Game.Launch();
    EXPECT_EQ(WaitForModal().Description,
              "The game can't reach its servers. Check your connection and try again.");
}

TEST_F(Login, AFolderThatCannotBeWrittenToIsNamedUntilItCan) {
    // A folder that occupies the path of the file to be written makes the write fail, whatever
    // rights the user running the tests has. It must be gone before Confirm, since confirming
    // makes the client try again.
    const auto obstacle = Game.Device() / ".Preferences.json.new";
    std::filesystem::create_directories(obstacle);
    Game.Launch();
    EXPECT_THAT(WaitForModal().Description, testing::HasSubstr(Game.Device().string()));
    std::filesystem::remove(obstacle);
    Game.Popups.Confirm();
    Game.WaitUntilStarted();
}

TEST_F(Login, EachFailureIsShownAndTriedAgainWhenDismissed) {
    Game.Server.Faults.Refuse("status", "404", StandIn::Faults::Always);
    Game.Launch();
    for (int failure = 0; failure < 3; ++failure) {
        WaitForModal();
        // The fault is lifted before the third popup is confirmed, so attempts one to three fail
        // and the fourth succeeds. They are repeated within one bootstrap attempt, which is why
        // the number is still 1 at the end.
        if (failure == 2) Game.Server.Faults.ReleaseAll();
        Game.Popups.Confirm();
    }
    Game.WaitUntilStarted();
    EXPECT_EQ(Game.StartUp().BootstrapAttemptNb(), 1);
}

TEST_F(Login, ACommandSentWithoutConnectionGoesOutOnceAfterTheRelogin) {
    Start();
    int logins = 0;
    Game.Get<ServerDispatcher>()->OnResponse<BaseResponse>() += [&](const BaseResponse& response) {
        // Listening to the base class catches every response, and the cast adds 1 for a login and
        // 0 for anything else. A relogin must reach the listeners exactly once.
        logins += dynamic_cast<const LoginResponse*>(&response) != nullptr;
    };
    Game.Server.HangUp();
    EXPECT_EQ(WaitForModal().Description, "The connection to the server was lost.");
    // Sent while the loss is still on screen. A second later the task must be neither answered nor
    // failed: the dispatcher keeps the command until there is a session again.
    const auto shop = Game.Get<ServerDispatcher>()->Send(ShopStateRequest());
    Game.Play().Wait(1);
    EXPECT_FALSE(shop.IsCompleted());

    Game.Popups.Confirm();
    EXPECT_TRUE(Game.Ended(shop).Result().Data);
    std::vector<std::string> commands = Game.Server.Journal.Names();
    // A relogin makes other requests as well. Keeping the session commands shows what matters: the
    // new session comes first, and the waiting command follows once.
    std::erase_if(commands, [](const std::string& name) { return !name.starts_with("hv.session"); });
    EXPECT_THAT(commands, ElementsAre(SessionInit, "hv.session.shopState"));
    EXPECT_THAT(Game.Popups.Shown, ElementsAre("IDS_RECONNECTING_TITLE"));
    EXPECT_EQ(Relogins, 1);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(Game.Server.Journal.Count("accountGamerId"), 1u) << "It may have changed meanwhile.";
}

TEST_F(Login, AReloginOutlastsTheStartUpInWhichItBegan) {
    // Holding this answer keeps the start unfinished while the connection is cut and restored.
    Game.Server.Faults.Hold("cheater");
    Game.Launch();
    Game.Play().WaitUntil("the models are made", [&] { return Game.Server.Journal.Count("cheater") > 0; });
    Game.Play().Wait(1);
    // The held "cheater" request does not count as busy here, so the wait ends when the endpoint's
    // other requests have been answered.
    Game.Play().WaitUntil("all else is answered",
                          [&] { return !Game.Get<OvrinNet::SfcEndpoint>()->IsBusy(); });
    // The fixture's Start would wait for a start that is being held, so the counter is subscribed
    // by hand. The first login has already happened, which is also why SessionInit can be held now
    // and is expected a second time below.
    Game.Get<LoginService>()->Connected += [this] { ++Relogins; };
    Game.Server.Faults.Hold(SessionInit);
    Game.Server.HangUp();
    WaitForModal();
    Game.Popups.Confirm();
    Game.Play().WaitUntil("it logs in again", [&] { return Game.Server.Journal.Count(SessionInit) == 2; });

    // Just this one is released, so the start finishes while the relogin is still held. The
    // relogin must then complete on its own.
    Game.Server.Faults.Release("cheater");
    Game.Play().WaitUntil("it has started", [&] { return Game.StartUp().BootstrapIsDone(); });
    Game.Server.Faults.ReleaseAll();
    WaitForRelogin();
    Game.WaitForAnswers();
}

TEST_F(Login, AReloginThatFailsTwiceIsShownAndRepeated) {
    // In each round the first popup tells of the loss. Confirming it leads to two failed logins,
    // the first of which is repeated silently, and the second brings the next popup. Confirming
    // that one leads to the third login, which succeeds. That makes 3 session commands a round and
    // 6 in the two rounds.
    Start();
    for (const bool isCutOff : {false, true}) {
        Relogins = 0;
        isCutOff ? Game.Server.Faults.HangUpAt(SessionInit, 2)
                 : Game.Server.Faults.Refuse(SessionInit, "UnsupportedFailure", 2);
        Game.Server.HangUp();
        for (int popup = 0; popup < 2; ++popup) {
            WaitForModal();
            EXPECT_EQ(Relogins, 0);
            Game.Popups.Confirm();
        }
        WaitForRelogin();
        EXPECT_FALSE(Game.TakeErrors().empty());
    }
    EXPECT_EQ(Game.Server.Journal.Count(SessionInit), 6u);
    EXPECT_EQ(Game.StartUp().BootstrapAttemptNb(), 1);
}

/// What may happen while he waits for the connection, which is nothing that he has to be told.
struct Mishap {
    const char* Name;
    // Takes the fixture's base because ARelogin is declared after this struct. A plain function
    // pointer is enough, as the lambdas below capture nothing.
    void (*Happen)(Login&);
};
struct ARelogin : Login, testing::WithParamInterface<Mishap> {};

TEST_P(ARelogin, GoesOnWithoutAWordWhicheverStepIsDisturbed) {
    Start();
    // Makes one complete loss and relogin. With a step's name, the server holds that request, the
    // mishap strikes while the client waits for it, and then the answer is let go. With an empty
    // name nothing is disturbed.
    const auto reconnect = [&](const std::string& disturbedStep) {
        Relogins = 0;
        // Gives requests of the round before time to end, so that they do not turn up in the
        // cleared journal.
        Game.Play().Wait(3);
        Game.Server.Journal.Clear();
        Game.Server.HangUp();
        WaitForModal();
        if (!disturbedStep.empty()) Game.Server.Faults.Hold(disturbedStep);
        Game.Popups.Confirm();
        if (!disturbedStep.empty()) {
            Game.Play().WaitUntil("it is asked " + disturbedStep,
                                  [&] { return Game.Server.Faults.IsHolding(); });
            GetParam().Happen(*this);
            Game.Server.Faults.ReleaseAll();
        }
        WaitForRelogin();
        EXPECT_TRUE(Game.Popups.Modals.empty());
        Game.TakeErrors();
    };
    // The undisturbed round records which requests a relogin makes. Taking the steps from the
    // journal instead of a fixed list means that a step added later is disturbed as well.
    reconnect("");
    std::vector<std::string> steps = Game.Server.Journal.Names();
    // Keeps the names up to and including the session command: if it stands at index 11, 12 names
    // remain. What follows it is no longer part of logging in.
    steps.resize(static_cast<std::size_t>(std::ranges::find(steps, SessionInit) - steps.begin()) + 1);
    std::erase(steps, "cdn");  // the town's pictures may still be loading
    // With an empty list the loop below would check nothing and still pass.
    EXPECT_GE(steps.size(), 10u);
    for (const std::string& step : steps) {
        SCOPED_TRACE(step);
        reconnect(step);
    }
}

// The names become part of the test names, so they have to be unique and made of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(, ARelogin,
                         testing::Values(Mishap{"Glance", [](Login& login) { login.Pause(100ms); }},
                                         Mishap{"Sleep", [](Login& login) { login.Pause(60'000ms); }},
                                         Mishap{"CutAndGlance",
                                                [](Login& login) {
                                                    login.Game.Server.HangUp();
                                                    login.Pause(100ms);
                                                }},
                                         Mishap{"Cut", [](Login& login) { login.Game.Server.HangUp(); }}),
                         [](const auto& info) { return std::string(info.param.Name); });

TEST_F(Login, OnlyALongPauseEndsTheSessionAndThePlayerIsNotBothered) {
    Start();
    // The limit is 540,000 ms, or nine minutes. One millisecond less keeps the session, and the
    // limit itself ends it.
    Pause(539'999ms);
    EXPECT_TRUE(Game.Get<ServerDispatcher>()->IsConnected());
    Pause(540'000ms);
    WaitForRelogin();
    EXPECT_TRUE(Game.Popups.Modals.empty());
}

TEST_F(Login, AConnectionThatASleepHasEndedIsRestoredWithoutAWord) {
    // Has to be registered before Start, because the first login creates the account. Without
    // energy the client has a reason to send a refill after the sleep, which the second round of
    // the loop needs.
    Game.Server.Commands.OnNewAccount.emplace_back([](StandIn::Call& call) {
        call.Own<ResourceState>().Resources.Set(
            PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign), 0);
    });
    Start();
    for (const char* firstWord : {"hv.session.heartbeat", "hv.energy.refill"}) {
        Relogins = 0;
        Game.Server.Faults.HangUpAt(firstWord);
        // Six minutes are below the nine at which the client ends the session itself, so here it
        // finds out when the server hangs up at its first command.
        Pause(360'000ms);
        WaitForRelogin();
        Game.Play().Wait(3);
        EXPECT_TRUE(Game.Popups.Modals.empty()) << firstWord;
        EXPECT_EQ(Game.StartUp().BootstrapAttemptNb(), 1) << firstWord;
    }
    Game.TakeErrors();
}

TEST_F(Login, ALossIsNoNewsUntilTheServerHasAnsweredAfterASleep) {
    Start();
    // Answers take 10 s and the test waits 5 s after the sleep, so the server has not answered yet
    // when the line is cut. That loss is repaired silently. After the relogin the server has
    // answered, and the next loss is shown.
    Game.Server.Faults.Delay(10s);
    Pause(60'000ms);
    Game.Play().Wait(5);
    Game.Server.Faults.Delay(0s);
    Game.Server.HangUp();
    WaitForRelogin();
    EXPECT_TRUE(Game.Popups.Modals.empty());

    Game.Server.HangUp();
    WaitForModal();
}

TEST_F(Login, AClientThatIsOutOfSyncRestarts) {
    Start();
    Disconnect<GameOutOfSyncException>();
    WaitForRestart();
    EXPECT_TRUE(Game.Popups.Modals.empty());
}

TEST_F(Login, APlayerWhoIsPutOutGoesOnWithWhatTheOtherDeviceHasLeft) {
    Start();
    const std::int64_t account = Game.AccountId();
    Disconnect<OvrinNet::DisconnectionBumpException>();
    Game.Play().WaitUntil("he is asked", [&] { return !Game.Popups.Choices.empty(); });
    // The first choice goes on with the same account. It needs a restart to load what the other
    // device has changed, but no login question, so Shown stays empty.
    Game.Popups.Choices.front().PrimaryCallback();
    WaitForRestart();
    EXPECT_EQ(Game.AccountId(), account);
    EXPECT_TRUE(Game.Popups.Shown.empty());
}

TEST_F(Login, WhoeverHasPlayedOnAnotherDeviceMeanwhileGetsWhatThatHasLeft) {
    Start();
    // With no other device involved, a long pause leads to a mere relogin. This is the contrast to
    // the second pause below.
    Pause(540'000ms);
    WaitForRelogin();
    EXPECT_EQ(Game.StartUp().BootstrapAttemptNb(), 1);

    Game.Server.Run(Game.AccountId(),
                    [](StandIn::Call& call) { call.Own<StandIn::Account>().LastDeviceUid = "computer"; });
    // The server tells only the first login of it, and that one fails.
    Game.Server.Faults.HangUpAt("c.ea");
    // The client has to keep what the failed login was told. The repeated login no longer hears of
    // the other device, and yet the client must restart.
    Pause(540'000ms);
    WaitForRestart();
}

TEST_F(Login, AGuestFindsHisAccountAgainAfterAnotherWasPlayedOnHisDevice) {
    StartAsGuestBesideALinkedAccount();
    const std::int64_t guest = Game.AccountId();
    for (const LoginType method : {LoginType::Facebook, LoginType::Visitor}) {
        Game.Popups.Method = method;
        Game.Get<LoginService>()->RemoveAllCredentials();
        Game.Start();
        // Compares two truth values: with Facebook the account must differ from the guest's, and
        // with Visitor it must be the guest's again, although the credentials were removed before
        // each start.
        EXPECT_EQ(Game.AccountId() == guest, method == LoginType::Visitor);
    }
}

TEST_F(Login, APlayerWhoIsPutOutMaySwitchAccounts) {
    Start();
    Disconnect<OvrinNet::DisconnectionBumpException>();
    Game.Play().WaitUntil("he is asked", [&] { return !Game.Popups.Choices.empty(); });
    // Sent for the account that is about to be left. Switching has to cancel it, so that it is not
    // carried over to the next account.
    const auto waiting = Game.Get<ServerDispatcher>()->Send(ShopStateRequest());
    Game.Popups.Choices.front().SecondaryCallback();
    WaitForRestart();
    EXPECT_TRUE(waiting.IsCanceled());
    EXPECT_THAT(Game.Popups.Shown, ElementsAre("method"));
}

TEST_F(Login, SwitchingAccountsInTheMiddleOfAReloginIsNoFailure) {
    Start();
    // Keeps the relogin unfinished until the player has been put out.
    Game.Server.Faults.Hold("c.ea");
    Game.Server.HangUp();
    WaitForModal();
    Game.Popups.Confirm();
    Game.Play().WaitUntil("it logs in again", [&] { return Game.Server.Journal.Count("c.ea") > 0; });
    Disconnect<OvrinNet::DisconnectionBumpException>();
    Game.Play().WaitUntil("he is asked", [&] { return !Game.Popups.Choices.empty(); });
    // Released before the switch, so the abandoned login can still receive its answer. Whatever
    // becomes of it must not bring up a modal.
    Game.Server.Faults.ReleaseAll();
    Game.Popups.Choices.front().SecondaryCallback();
    WaitForRestart();
    EXPECT_TRUE(Game.Popups.Modals.empty());
}

TEST_F(Login, ComingBackDuringMaintenanceShowsTheServersMessageUntilItIsOver) {
    Start();
    // Alters the next two status answers. Coming back to the game asks for the status, each
    // Confirm asks again, and the third answer is the ordinary one, hence the count of 3.
    Game.Server.Faults.Alter(
        "status",
        [](LooseMap& status) {
            status.Set("Status", false);
            status.Set("Message", "Back at noon");
        },
        2);
    Game.Frames().SetFocus(false);
    Game.Frames().SetFocus(true);
    for (int time = 0; time < 2; ++time) {
        EXPECT_EQ(WaitForModal().Description, "Back at noon");
        Game.Popups.Confirm();
    }
    Game.Play().WaitUntil("it has asked again", [&] { return Game.Server.Journal.Count("status") == 3; });
}

TEST_F(Login, LinkingAgainSignsOutAndAGuestCannotBeLinked) {
    Start();
    const auto login = Game.Get<LoginService>();
    const auto state = [&] { return Game.Get<OvrinNet::Facebook>()->CredentialState(); };
    Game.Ended(login->AddCredential(LoginType::Facebook)).Wait();
    EXPECT_EQ(state(), OvrinNet::CredentialState::Connected);
    // The same call a second time undoes the first, so adding a credential works as a switch.
    Game.Ended(login->AddCredential(LoginType::Facebook)).Wait();
    EXPECT_NE(state(), OvrinNet::CredentialState::Connected);
    EXPECT_EQ(MessageOf(login->AddCredential(LoginType::Visitor).Failure()),
              "Login type '0' is not supported");
}

TEST_F(Login, AConflictLetsThePlayerGoOverToTheOtherAccount) {
    const std::int64_t linked = StartAsGuestBesideALinkedAccount();
    ASSERT_NE(Game.AccountId(), linked);
    Game.Server.Run(0, [&](StandIn::Call& call) {
        StandIn::SetCommonStorage(call, linked, "mlsi", {{"gi", "Robin"}, {"lvl", 12}});
    });
    // Chosen beforehand, because the scripted popup answers as soon as the conflict is shown.
    Game.Popups.Account = AccountChoice::Remote;
    // The task is dropped because the outcome to wait for is the restart with the other account.
    static_cast<void>(Game.Get<LoginService>()->AddCredential(LoginType::Facebook));
    WaitForRestart();
    EXPECT_EQ(Game.AccountId(), linked);
}

TEST_F(Login, AConflictThatCannotBeShownIsCancelled) {
    const std::int64_t linked = StartAsGuestBesideALinkedAccount();
    // Without this answer the conflict cannot be put to the player. The attempt ends, he stays
    // with the guest's account, no popup is shown and the error is logged.
    Game.Server.Faults.Refuse("c.zr");
    Game.Ended(Game.Get<LoginService>()->AddCredential(LoginType::Facebook)).Wait();
    EXPECT_NE(Game.AccountId(), linked);
    EXPECT_THAT(Game.Popups.Shown, ElementsAre());
    EXPECT_FALSE(Game.TakeErrors().empty());
}

}  // namespace
}  // namespace Havrel
