/*
 * Tests how a login method is added to an account that is already signed in, and what happens when
 * the credential belongs to someone else. Link runs one player's task to its end and returns it
 * for inspection; Resolve does so for the newcomer, whose social user is already the owner's, with
 * a given answer to the conflict. The tests then compare three views that must agree: the outcome
 * of the task, the credentials the server holds for each account, and the methods stored on the
 * device.
 */
#include <gmock/gmock.h>

#include "backend/core/runtime/HostObject.h"
#include "backend/game-server/IGameServer.h"
#include "backend/login/kits/ScriptedKits.h"
#include "backend/login/linking/AddCredentialException.h"
#include "backend/login/methods/AuthenticationException.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/login/methods/LoginMethods.h"
#include "backend/services/status/Status.h"
#include "stand-in/accounts/Credentials.h"
#include "tests/backend/kit/Causes.h"
#include "tests/stand-in/kit/TestPlayer.h"

namespace StandIn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// Answers from inside the callback, so a choice must be set before the task is started. Invalid,
// the default, stands for no choice.
struct Chooser final : Trackable, ICredentialListener {
    void OnConflict(const ConflictArgs& args) override {
        Conflict = args;
        // Runs between the recording of the conflict and the choice, so that a test can disturb
        // the session at just that moment.
        if (Whenever) Whenever();
        args.Resolve(OnConflictChooses);
    }
    void OnCollision(const CollisionArgs& args) override { args.Resolve(OnCollisionChooses); }

    ConflictResolution OnConflictChooses = ConflictResolution::Invalid;
    CollisionResolution OnCollisionChooses = CollisionResolution::Invalid;
    std::function<void()> Whenever;
    std::optional<ConflictArgs> Conflict;
};

/// Two guests on two devices. The owner has linked the social network's user "robin", who signs in on both.
struct Linking : testing::Test {
    // An EXPECT, since gtest's ASSERT macros return from the function and can't be used in a
    // constructor.
    Linking() { EXPECT_TRUE(Link<Facebook>(Owner).Continue()); }

    template <class Method>
    AddCredentialTask& Link(TestPlayer& player, Chooser* listener = nullptr) {
        AddCredentialTask& task = player.Get<Method>()->AddCredentialTask();
        player.Finish(task.AddCredential(listener));
        return task;
    }
    AddCredentialTask& Resolve(ConflictResolution resolution) {
        Player.OnConflictChooses = resolution;
        return Link<Facebook>(Newcomer, &Player);
    }

    std::vector<CredentialKind> KindsOf(std::int64_t account) {
        std::vector<CredentialKind> kinds;
        for (const Credential& credential :
             World.Server.Run(0, [&](Call& call) { return CredentialsOf(call, account); }))
            kinds.push_back(credential.Kind);
        return kinds;
    }
    static std::vector<std::string> Stored(TestPlayer& player) {
        return player.Get<CredentialManager>()->GetAllMethods();
    }

    TestWorld World;
    LoggedInPlayer Newcomer{World};
    LoggedInPlayer Owner{World};
    // Both ids are noted at the start because a switch changes what AccountId returns. Members are
    // initialised in the order of declaration, so these must stay below the two players.
    const std::int64_t NewAccount = Newcomer.AccountId();
    const std::int64_t OldAccount = Owner.AccountId();
    Chooser Player;
};

TEST_F(Linking, AFreeCredentialIsLinkedOnceAndRemembered) {
    EXPECT_EQ(Owner.Get<Facebook>()->CredentialState(), CredentialState::Connected);
    // Linking the same user again counts as a success and adds no second entry to the stored
    // methods.
    EXPECT_TRUE(Link<Facebook>(Owner).Continue());
    EXPECT_TRUE(Owner.Get<Facebook>()->AddCredentialTask().IsBound());
    EXPECT_THAT(Stored(Owner), ElementsAre("Visitor", "Facebook"));
}

TEST_F(Linking, IsRememberedAlsoWhenItsAnswerWasLost) {
    Newcomer.Get<ScriptedGameServicesKit>()->User = "kim";
    // Only the answer is spoilt. The task reports an error, yet the server has made the link, and
    // the next run brings the device in line with it.
    World.Server.Faults.Garble("c.eg");
    EXPECT_TRUE(Link<Google>(Newcomer).IsError());
    ASSERT_TRUE(Newcomer.Run());
    EXPECT_THAT(Stored(Newcomer), ElementsAre("Visitor", "Google"));
}

TEST_F(Linking, ShowsAlsoWhenTheServerAllowsNoNewLookAtTheCredentials) {
    // The time in "nt" lies 60 000 ms ahead. The call below fetches this altered answer before the
    // link is made, so the new state has to show without a fresh list from the server.
    World.Server.Faults.Alter("c.ea",
                              [](LooseMap& answer) { answer.Set("nt", WallClock::NowMs() + 60'000); });
    World.Ended(Owner.Get<CredentialManager>()->GetCredentialsAsync()).Wait();
    Owner.Get<ScriptedGameServicesKit>()->User = "kim";
    EXPECT_TRUE(Link<Google>(Owner).Continue());
    EXPECT_EQ(Owner.Get<Google>()->CredentialState(), CredentialState::Connected);
}

TEST_F(Linking, SwitchingLeadsToTheOtherAccountAndBumpsItsDevice) {
    EXPECT_TRUE(Resolve(ConflictResolution::SwitchAccount).Continue());
    EXPECT_EQ(Player.Conflict.value().OtherAccountId, OldAccount);
    // The switch itself only ends the session with this reason; it takes the next run to log in to
    // the other account.
    EXPECT_TRUE(FailureAs<DisconnectionManualAccountSwitchException>(Newcomer.Disconnections.at(0)));

    ASSERT_TRUE(Newcomer.Run());
    EXPECT_EQ(Newcomer.AccountId(), OldAccount);
    EXPECT_TRUE(Newcomer.Get<Bootstrap>()->HasAccountChanged());
    // The owner is still connected until the server's notice arrives, so the test has to wait for
    // it.
    World.Until([&] { return !Owner.Disconnections.empty(); });
    EXPECT_TRUE(FailureAs<DisconnectionBumpException>(Owner.Disconnections[0]));
}

TEST_F(Linking, KeepingTheLocalAccountTakesTheCredentialFromTheOther) {
    const AddCredentialTask& task = Resolve(ConflictResolution::LocalAccount);
    EXPECT_TRUE(task.Continue()) << task.ErrorString();
    EXPECT_EQ(Newcomer.AccountId(), NewAccount);
    EXPECT_THAT(KindsOf(NewAccount), ElementsAre(CredentialKind::Visitor, CredentialKind::Facebook));
    // The other account loses its guest credential too, not just the one in dispute, and that
    // guest credential isn't carried over: the kept account has one Visitor and one Facebook.
    EXPECT_THAT(KindsOf(OldAccount), IsEmpty());
}

TEST_F(Linking, KeepingTheOtherAccountCarriesTheDevicesCredentialsOver) {
    Newcomer.Get<ScriptedGameServicesKit>()->User = "kim";
    // With a second outside method on the device, there is more to carry over than the guest key.
    // The other account has no Google user, so nothing clashes.
    ASSERT_TRUE(Link<Google>(Newcomer).Continue());
    const AddCredentialTask& task = Resolve(ConflictResolution::RemoteAccount);
    EXPECT_TRUE(task.Continue()) << task.ErrorString();
    EXPECT_THAT(Player.Conflict.value().AvailableResolutions,
                ElementsAre(ConflictResolution::RemoteAccount, ConflictResolution::Cancel));
    // All the credentials move: the guest key and Google join the Facebook entry that was there
    // before, which makes three on the old account and none on the new.
    EXPECT_THAT(KindsOf(NewAccount), IsEmpty());
    EXPECT_THAT(KindsOf(OldAccount), UnorderedElementsAre(CredentialKind::Visitor, CredentialKind::Facebook,
                                                          CredentialKind::Google));

    ASSERT_TRUE(Newcomer.Run());
    EXPECT_EQ(Newcomer.AccountId(), OldAccount);
    EXPECT_THAT(Stored(Newcomer), UnorderedElementsAre("Facebook", "Google", "Visitor"));
}

TEST_F(Linking, AccountsThatWouldClashAreOnlyOfferedTheSwitch) {
    // The two accounts get different users of one service, "kim" and "sam". Joining the accounts
    // would leave one of them with both, so neither side can be kept with the other's credentials.
    for (const auto& [player, user] : {std::pair(&Newcomer, "kim"), std::pair(&Owner, "sam")}) {
        player->Get<ScriptedGameServicesKit>()->User = user;
        ASSERT_TRUE(Link<Google>(*player).Continue());
    }
    EXPECT_TRUE(Resolve(ConflictResolution::Cancel).IsCancelled());
    EXPECT_THAT(Player.Conflict.value().AvailableResolutions,
                ElementsAre(ConflictResolution::SwitchAccount, ConflictResolution::Cancel));
    EXPECT_TRUE(Newcomer->IsConnected());
}

TEST_F(Linking, NothingIsStrippedWhileTheServersAreDown) {
    // The first attempt uses up this refusal and ends at the status check. The second gets past
    // that and fails at "c.ez" instead, so the two faults are met one after the other.
    World.Server.Faults.Refuse("status", "503");
    EXPECT_TRUE(FailureAs<AddCredentialStatusException>(Resolve(ConflictResolution::RemoteAccount).Error()));
    World.Server.Faults.Refuse("c.ez");
    EXPECT_TRUE(FailureAs<AddCredentialDisableCredentialsException>(
        Resolve(ConflictResolution::RemoteAccount).Error()));
    // Looked at after both failures: the guest credential must still be on the server and on the
    // device, or the player would have lost the account.
    EXPECT_THAT(KindsOf(NewAccount), ElementsAre(CredentialKind::Visitor));
    EXPECT_THAT(Stored(Newcomer), ElementsAre("Visitor"));
}

TEST_F(Linking, AChoiceHoldsAlsoWhileTheStatusIsBeingChecked) {
    // Starts a status request of its own while the question is open, so that the choice arrives
    // with that request already under way.
    Player.Whenever = [&] {
        Newcomer.Get<HostObject>()->StartRoutine(Newcomer.Get<WebServices::Status>()->Run());
    };
    const AddCredentialTask& task = Resolve(ConflictResolution::SwitchAccount);
    EXPECT_TRUE(task.Continue()) << task.ErrorString();
}

TEST_F(Linking, AnUnansweredQuestionEndsWithTheTaskOrTheSession) {
    // The task is cancelled from within the question, and the Invalid that follows decides
    // nothing.
    Player.Whenever = [&] { Newcomer.Get<Facebook>()->AddCredentialTask().Cancel(); };
    EXPECT_TRUE(Resolve(ConflictResolution::Invalid).IsCancelled());
    // Here the connection goes instead, and the task must end with that error rather than wait for
    // an answer.
    Player.Whenever = [&] { World.Server.HangUp(); };
    EXPECT_TRUE(FailureAs<DisconnectionException>(Resolve(ConflictResolution::Invalid).Error()));
}

TEST_F(Linking, AnotherUserOfTheSameServiceCollides) {
    // The kit is logged out as well, so that the next link signs in anew and gets "sam" instead of
    // "robin".
    const auto signInAsSam = [&] {
        Owner.Get<Facebook>()->ThirdPartyLogout();
        Owner.Get<ScriptedSocialNetworkKit>()->User = "sam";
    };
    signInAsSam();
    // Without a listener nobody can choose, so the collision comes back as an error. The method is
    // dropped from the device in the process, which leaves the guest alone.
    EXPECT_EQ(FailureAs<AddCredentialBindingException>(Link<Facebook>(Owner).Error())->Result,
              CredentialResult::AlreadyAdded);
    EXPECT_EQ(Owner.Get<Facebook>()->CredentialState(), CredentialState::Disconnected);
    EXPECT_THAT(Stored(Owner), ElementsAre("Visitor"));

    Player.OnCollisionChooses = CollisionResolution::SwitchAccount;
    EXPECT_TRUE(Link<Facebook>(Owner, &Player).Continue());
    // Forgets the questions of the earlier run, so that only those of the next one are compared.
    Owner.Listener.Asked.clear();
    ASSERT_TRUE(Owner.Run());
    // The server doesn't know "sam" yet, so the switch leads to a fresh account, which is why the
    // age is asked again.
    EXPECT_NE(Owner.AccountId(), OldAccount);
    EXPECT_THAT(Owner.Listener.Asked, ElementsAre("Coppa 13"));
}

TEST_F(Linking, FailuresSayWhoseTheyAre) {
    // AlreadyUsed means that another account has this user; AlreadyAdded, in the test above, that
    // the own account has another user of the service.
    EXPECT_EQ(FailureAs<AddCredentialBindingException>(Link<Facebook>(Newcomer).Error())->Result,
              CredentialResult::AlreadyUsed);
    EXPECT_TRUE(FailureAs<AddCredentialInvalidServiceException>(Link<Apple>(Newcomer).Error()));
    // No user has been set in the games kit at this point, so the sign-in fails before the server
    // is asked to link anything.
    EXPECT_EQ(FailureAs<AuthenticationLoginException>(Link<Google>(Newcomer).Error())->LoginIdentifier,
              "Google");
    Newcomer.Get<ScriptedGameServicesKit>()->Cancels = true;
    EXPECT_TRUE(Link<Google>(Newcomer).IsCancelled());

    // This alteration serves one answer, so the link after it gets through to the hang-up instead.
    World.Server.Faults.Alter("c.ef", [](LooseMap& answer) { answer.Set("r", "T"); });
    EXPECT_EQ(MessageOf(Link<Facebook>(Newcomer).Error()), "An error occurred with the third party.");
    EXPECT_FALSE(Newcomer.Get<Facebook>()->IsConnected());
    World.Server.Faults.HangUpAt("c.ef");
    EXPECT_TRUE(FailureAs<AddCredentialRequestException>(Link<Facebook>(Newcomer).Error()));
}

}  // namespace
}  // namespace StandIn
