/*
 * Puts a guest's account and the account of a social network user in conflict, and disturbs the
 * switch between them at its single commands. Link starts the switch without waiting, the server's
 * faults hold or refuse a command, and the journal tells when it has arrived. The scripted popups
 * answer for the player, through Method for the way to sign in and Account for the account to
 * keep. What counts in the end is which account is played, and that neither is lost nor a third
 * one opened.
 */
#include <gmock/gmock.h>

#include "backend/core/session/AccountInformation.h"
#include "backend/login/kits/ScriptedKits.h"
#include "data/ShopStateRequest.h"
#include "data/ShopStateResponse.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "stand-in/accounts/Credentials.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using testing::HasSubstr;

/// A guest on a device where he may sign in as "robin", who has another account.
struct Accounts : testing::Test {
    // Creates Other by a first start with Facebook, then Guest by a start as a visitor. Count is 2
    // afterwards, and the game is left running as the guest.
    Accounts() {
        Game.Server.Commands.OnNewAccount.push_back([this](StandIn::Call&) { ++Count; });
        Game.Popups.Method = LoginType::Facebook;
        Game.Start();
        Other = Game.AccountId();
        Game.Quit();
        // Empties the device between the two starts. With the first account's data still there,
        // the second start could come back to it instead of opening a guest.
        std::filesystem::remove_all(Game.Device());
        Game.Popups.Method = LoginType::Visitor;
        Game.Start();
        Guest = Game.AccountId();
        // From here on the journal and the popups hold only what the test itself causes, which
        // WaitForCommand relies on.
        Game.Server.Journal.Clear();
        Game.Popups.Shown.clear();
    }

    // Only starts the link and keeps its task, so that a test can step in while it is under way.
    void Link() { Linking = Game.Get<LoginService>()->AddCredential(LoginType::Facebook); }
    void WaitForCommand(std::string_view name, std::size_t count = 1) {
        Game.Play().WaitUntil("it has come so far", [&] { return Game.Server.Journal.Count(name) >= count; });
    }
    // The reference points into Choices and is no longer valid once a test clears that list.
    const ModalTwoChoicesPopupInfo& WaitForChoice() {
        Game.Play().WaitUntil("he is asked", [&] { return !Game.Popups.Choices.empty(); });
        return Game.Popups.Choices.front();
    }
    void WaitForRestart() {
        // Attempt 2 is the first restart of the running game, so this serves for one restart after
        // a start.
        Game.Play().WaitUntil("it restarts", [&] { return Game.StartUp().BootstrapAttemptNb() == 2; });
        Game.WaitUntilStarted();
    }
    /// Dismisses whatever comes up, until he can play.
    void PlayOn() {
        Game.Play().WaitUntil("he can play", [&] {
            if (!Game.Popups.Modals.empty()) Game.Popups.Confirm();
            // A link that succeeds or fails is settled when its task is done and no popup is open.
            // After a restart the task may never be completed, so a second attempt counts as well.
            const bool isSettled = Linking.IsCompleted() && Game.Popups.OpenCount == 0;
            return Game.Popups.Modals.empty() && Game.StartUp().BootstrapIsDone() &&
                   (isSettled || Game.StartUp().BootstrapAttemptNb() > 1);
        });
        Game.WaitUntilStarted();
    }
    // Asks the server's own data, not the device, whether there is still a way to sign in to the
    // account.
    bool HasCredentials(std::int64_t account) {
        return Game.Server.Run(
            0, [&](StandIn::Call& call) { return !StandIn::CredentialsOf(call, account).empty(); });
    }

    TestGame Game;
    std::atomic<int> Count = 0;
    std::int64_t Other = 0;
    std::int64_t Guest = 0;
    Task<> Linking;
};

enum class Mishap { AnswerIsLost, Refusal, GameCloses };

/// At a command of the switch, after he has chosen which account to keep.
struct Switching : Accounts,
                   testing::WithParamInterface<std::tuple<std::pair<AccountChoice, const char*>, Mishap>> {
    // The fault is set before the link begins, so that the command cannot slip through. The held
    // answer is released only after the hang-up or the quit, or else it would still reach the game
    // and nothing would have gone wrong.
    void Strike(const std::string& command, Mishap mishap) {
        StandIn::Faults& faults = Game.Server.Faults;
        mishap == Mishap::Refusal ? faults.Refuse(command) : faults.Hold(command);
        Link();
        WaitForCommand(command);
        if (mishap == Mishap::AnswerIsLost) Game.Server.HangUp();
        if (mishap == Mishap::GameCloses) Game.Quit();
        faults.ReleaseAll();
    }
};

TEST_P(Switching, NeitherLosesTheChosenAccountNorOpensAThird) {
    const auto& [moment, mishap] = GetParam();
    const auto& [choice, command] = moment;
    const std::int64_t chosen = choice == AccountChoice::Local ? Guest : Other;
    Game.Popups.Account = choice;
    Strike(command, mishap);
    // A closed game has to be started anew, while in the other two cases the running one must find
    // its own way back to play.
    if (mishap == Mishap::GameCloses) {
        Game.Start();
    } else {
        PlayOn();
    }
    const std::int64_t now = Game.AccountId();
    EXPECT_EQ(now, Game.Get<OvrinNet::AccountInformation>()->AccountId());
    // One more start shows that the account is also the one kept on the device, not just that of
    // the running session.
    Game.Start();
    EXPECT_EQ(Game.AccountId(), now);
    // The two accounts of the fixture are the only ones that were ever opened.
    EXPECT_EQ(Count, 2);
    // A mishap may leave him in the account he did not choose, but then both must still have
    // credentials, so that the chosen one can be reached later.
    EXPECT_TRUE(now == chosen || (HasCredentials(Guest) && HasCredentials(Other)));
    Game.TakeErrors();
}

// Five moments, two for the local choice and three for the remote one, each with three mishaps: 15
// cases.
INSTANTIATE_TEST_SUITE_P(Accounts, Switching,
                         testing::Combine(testing::Values(std::pair(AccountChoice::Local, "c.ez"),
                                                          std::pair(AccountChoice::Local, "c.lv"),
                                                          std::pair(AccountChoice::Remote, "c.ez"),
                                                          std::pair(AccountChoice::Remote, "c.lf"),
                                                          std::pair(AccountChoice::Remote, "c.ev")),
                                          testing::Values(Mishap::AnswerIsLost, Mishap::Refusal,
                                                          Mishap::GameCloses)));

TEST_F(Accounts, WhatIsSentDuringTheSwitchReachesTheAccountThatIsPlayed) {
    Game.Popups.Account = AccountChoice::Local;
    Game.Server.Faults.Hold("c.ez");
    Link();
    WaitForCommand("c.ez");
    // Sent while the switch is held. It has to be answered after the release and must carry the id
    // of the guest, whom he chose to keep.
    const auto shop = Game.Get<ServerDispatcher>()->Send(ShopStateRequest());
    Game.Play().Wait(1);
    // One popup stays open during the switch and keeps him from playing on.
    EXPECT_EQ(Game.Popups.OpenCount, 1) << "He could go on playing.";
    Game.Server.Faults.ReleaseAll();
    EXPECT_TRUE(Game.Ended(shop).Result().Data);
    EXPECT_EQ(Game.Server.Journal.Requests("hv.session.shopState").at(0).AccountId, Guest);
    Game.Ended(Linking).Wait();
    EXPECT_EQ(Game.Popups.OpenCount, 0);
}

TEST_F(Accounts, ARestartThatIsDueWaitsForTheSwitch) {
    Game.Popups.Account = AccountChoice::Local;
    Game.Server.Faults.Hold("c.ez");
    Link();
    WaitForCommand("c.ez");
    // Makes a restart due in the middle of the switch. The link must first come to its end without
    // being canceled, and only then may the game restart.
    Game.StartUp().CatchUp();
    Game.Play().Wait(1);
    Game.Server.Faults.ReleaseAll();
    WaitForRestart();
    EXPECT_TRUE(Linking.IsCompleted() && !Linking.IsCanceled());
}

TEST_F(Accounts, AnAnswerThatComesTooLateLeavesHimFreeToPlay) {
    // With the scripts off, the popups really appear and are tapped. The new start applies this to
    // the whole game.
    Game.ScriptsPopups = false;
    Game.Start();
    Link();
    Game.Play().WaitFor("AccountConflictPopupView");
    // The connection breaks while he is still being asked which account to keep.
    Game.Server.HangUp();
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    // Only waits for the link to end; whether it failed is not looked at here.
    static_cast<void>(Game.Ended(Linking));
    // The choice now comes after the link is over. It must end in a message he can confirm, with
    // no popup left to block him and the guest's account still in play.
    Game.Play().Tap("AccountConflictPopupView/Remote/Choose");
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    Game.Play().WaitUntilGone("ModalConfirmPopupView");
    Game.Play().Wait(1);
    EXPECT_FALSE(Game.Play().Sees("ActionPopupView"));
    EXPECT_EQ(Game.AccountId(), Guest);
}

TEST_F(Accounts, ANewOneInPlaceOfHisIsToldBeforeHePlaysAlsoIfHeQuitsFirst) {
    Game.Quit();
    // The server forgets the guest's credentials while the game is closed, so the next launch
    // cannot sign in to that account.
    Game.Server.Run(0, [&](StandIn::Call& call) { StandIn::RemoveCredentials(call, Guest); });
    Game.Server.Faults.HangUpAt("c.ea");
    Game.Launch();
    Game.Play().WaitUntil("it has failed", [&] { return !Game.Popups.Modals.empty(); });
    // Dropped without an answer, as if he had quit at the message. The next launch still has to
    // tell him which account is gone.
    Game.Popups.Modals.clear();
    Game.Launch();
    EXPECT_THAT(WaitForChoice().Description, HasSubstr(std::to_string(Guest)));
    Game.Play().Wait(1);
    // The start does not finish while the question is open, so he cannot play the new account
    // unaware.
    EXPECT_FALSE(Game.StartUp().BootstrapIsDone());

    // Set before the callback, which signs in by this method and so leads to Other.
    Game.Popups.Method = LoginType::Facebook;
    Game.Popups.Choices.front().SecondaryCallback();
    // Emptied so that the last check would notice if he were asked again after the restart.
    Game.Popups.Choices.clear();
    WaitForRestart();
    EXPECT_EQ(Game.AccountId(), Other);
    EXPECT_TRUE(Game.Popups.Choices.empty());
}

TEST_F(Accounts, ANewOneIsToldAlsoWhereTheKeysAreLostAndAChildHasNoOtherToLookFor) {
    // The first round is of age and gets a choice of two. The second is not and gets a plain
    // message, without the way to look for another account.
    for (const bool isOfAge : {true, false}) {
        Game.Quit();
        // Removes only the files whose names begin with "Preferences". The rest of the device
        // stays, and from it the game still has to name the lost account.
        for (const auto& file : std::filesystem::directory_iterator(Game.Device())) {
            if (file.path().filename().string().starts_with("Preferences")) std::filesystem::remove(file);
        }
        const std::string lost = std::to_string(std::exchange(Guest, 0));
        Game.Popups.IsOfAge = isOfAge;
        Game.Launch();
        if (isOfAge) {
            EXPECT_THAT(WaitForChoice().Description, HasSubstr(lost));
            Game.Popups.Choices.front().PrimaryCallback();
        } else {
            Game.Play().WaitUntil("he is told", [&] { return !Game.Popups.Modals.empty(); });
            EXPECT_THAT(Game.Popups.Modals.front().Description, HasSubstr(lost));
            Game.Popups.Confirm();
        }
        Game.WaitUntilStarted();
        // The new account is the one that the second round loses, so its message must name this id
        // and not the first.
        Guest = Game.AccountId();
    }
}

TEST_F(Accounts, ALinkOfWhichOnlyTheAnswerIsLostIsNoFailure) {
    // No account belongs to "sam", so the link raises no conflict and no question.
    Game.Get<OvrinNet::ScriptedSocialNetworkKit>()->User = "sam";
    Game.Server.Faults.Hold("c.ef");
    Link();
    WaitForCommand("c.ef");
    // The command has arrived, but its answer is lost with the connection. The link must find out
    // that it was carried out and end without an exception.
    Game.Server.HangUp();
    Game.Server.Faults.ReleaseAll();
    PlayOn();
    EXPECT_NO_THROW(Linking.Wait());
}

TEST_F(Accounts, ASignInOfAnotherUserNamesTheAccountThatHeWouldLeave) {
    Game.Get<OvrinNet::ScriptedSocialNetworkKit>()->User = "sam";
    Link();
    Game.Ended(Linking).Wait();
    // Takes sam's sign-in off again, so that the guest can try to link robin, who already has the
    // account Other.
    Game.Get<LoginService>()->RemoveCredential(LoginType::Facebook);
    Game.Get<OvrinNet::ScriptedSocialNetworkKit>()->User = "robin";
    Link();
    // The question describes the account he would leave by its level. Secondary then leads over to
    // Other by a restart.
    EXPECT_THAT(WaitForChoice().Description, HasSubstr("level 1,"));
    Game.Popups.Choices.front().SecondaryCallback();
    WaitForRestart();
    EXPECT_EQ(Game.AccountId(), Other);
}

}  // namespace
}  // namespace Havrel
