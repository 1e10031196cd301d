/*
 * Plays the support desk through the running game: the help question, the unread count and the
 * deletion of an account. The recording desk keeps what it is asked to show in Shown, and the
 * tests raise the desk's events on it themselves. A deletion goes through the two popups of
 * AskForDeletion, then a third whose button the test picks, and is settled by a message sent with
 * Write. A restart is noticed by the home context, as a reference to it turns false once that
 * context has ended.
 */
#include "data/localization/LocalizationUtil.h"
#include "game/features/support-desk/RecordingSupportDesk.h"
#include "game/features/support-desk/SupportDeskController.h"
#include "game/services/app-core/login/LoginService.h"
#include "models/notifications/IBadges.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

struct SupportDesk : Resident {
    void SetUp() override { Game.Start(); }

    RecordingSupportDesk& Desk() { return *Game.Get<RecordingSupportDesk>(); }
    SupportDeskController& Controller() { return *Game.Get<SupportDeskController>(); }

    // Settles before the tap so that the popup is up, and after it so that a popup which follows
    // can be tapped by the next call.
    void Choose(const std::string& button) {
        Settle();
        Play().Tap("ModalTwoChoicesPopupView/" + button);
        Settle();
    }
    // Goes on with Primary in the first popup but with Secondary in the second. It leaves the
    // third popup, the consent, open for the test to answer.
    void AskForDeletion() {
        Controller().ShowFirstAccountDeletionConfirmation();
        Picture("support/delete");
        Choose("Primary");
        Choose("Secondary");
    }
    // The message carries the localized text, not the key, so the game has to know an answer by
    // its wording in the current language.
    void Write(std::string_view key) {
        Desk().EventRaised(ISupportDesk::MessageAdded, LooseMap{{"body", LocalizationUtil::Localize(key)}});
    }
    /// Gives a restart the time to begin.
    void ExpectTheAccountStays() {
        const auto home = AHomeContext::Current();
        Play().Wait(1);
        EXPECT_TRUE(home);
    }
};

TEST_F(SupportDesk, ThePlayerIsAskedOnceAndUnreadMessagesOpenTheConversationWithThatChoice) {
    EXPECT_EQ(Desk().User["userId"], LooseValue(std::to_string(Game.AccountId())));
    Controller().ShowHelp(false);
    Choose("Secondary");
    ASSERT_EQ(Desk().Shown.size(), 1u);
    EXPECT_FALSE(Desk().Shown[0].IsConversation);

    // With two unread messages the PlayerProfile badge must be exactly 2 above the Profile badge,
    // whatever Profile itself counts.
    Desk().EventRaised(ISupportDesk::UnreadCount, LooseMap{{"count", 2}});
    EXPECT_EQ(AtHome<IBadges>()->Count(Badge::PlayerProfile).DefaultNotifications,
              AtHome<IBadges>()->Count(Badge::Profile).DefaultNotifications + 2);
    // No button is chosen this time: the second ShowHelp has to reach the desk without a question,
    // and fullPrivacy must still follow from the Secondary chosen above.
    Controller().ShowHelp(false);
    ASSERT_EQ(Desk().Shown.size(), 2u);
    EXPECT_TRUE(Desk().Shown[1].IsConversation);
    EXPECT_EQ(Desk().Shown[1].Configuration["fullPrivacy"], LooseValue(true));
}

TEST_F(SupportDesk, AConfirmedDeletionStartsTheGameWithANewAccount) {
    // Kept before the deletion, because the restart replaces the id that Game.AccountId() gives.
    const std::int64_t account = Game.AccountId();
    AskForDeletion();
    Choose("Primary");
    ASSERT_EQ(Desk().Shown.size(), 1u);
    EXPECT_EQ(Desk().Shown[0].Configuration["initialUserMessage"],
              LooseValue(fmt::format("Please delete my account {}.", account)));

    // Taken before the message is written. Taken later, it might already be the home of the
    // restarted game, and the wait for its end would never finish.
    const auto home = AHomeContext::Current();
    Write("IDS_IOS_DELETE_CONFIRM_NO_DESC");
    Play().WaitUntil("the game has restarted", [&] { return !home; });
    Game.WaitUntilStarted();
    EXPECT_NE(Game.AccountId(), account);
}

TEST_F(SupportDesk, ADeletionLeavesTheKeyOfAnotherGuestOfThisDevice) {
    const std::int64_t guest = Game.AccountId();
    Game.Popups.Method = LoginType::Facebook;
    // Without credentials the next launch comes up with another account, while the guest's own key
    // has to remain on the device for the last check.
    Game.Get<LoginService>()->RemoveAllCredentials();
    Game.Launch();
    Play().WaitUntil("he is told of the new account", [&] { return !Game.Popups.Choices.empty(); });
    Game.Popups.Choices.front().PrimaryCallback();
    Game.WaitUntilStarted();
    ASSERT_NE(Game.AccountId(), guest);
    // The start after the deletion signs in as a visitor again, which must lead back to the first
    // guest and not to a third account.
    Game.Popups.Method = LoginType::Visitor;
    AskForDeletion();
    Choose("Primary");
    const auto home = AHomeContext::Current();
    Write("IDS_IOS_DELETE_CONFIRM_NO_DESC");
    Play().WaitUntil("the game has restarted", [&] { return !home; });
    Game.WaitUntilStarted();
    EXPECT_EQ(Game.AccountId(), guest);
}

TEST_F(SupportDesk, ADeletionMayBeConfirmedInALaterConversation) {
    AskForDeletion();
    Choose("Primary");
    // The session ends between the consent and the confirming message. The deletion has to stay
    // pending until the conversation that is opened next.
    Desk().EventRaised(ISupportDesk::SessionEnded, {});
    Controller().ShowHelp(false);
    Controller().ShowConversation(false);
    const auto home = AHomeContext::Current();
    Write("IDS_IOS_DELETE_CONFIRM_NO_DESC");
    Play().WaitUntil("the game has restarted", [&] { return !home; });
    Game.WaitUntilStarted();
}

TEST_F(SupportDesk, ADeletionThatWasDroppedAtTheConsentIsNotSetOffByALaterMessage) {
    AskForDeletion();
    Choose("Secondary");
    Write("IDS_IOS_DELETE_CONFIRM_NO_DESC");
    ExpectTheAccountStays();
}

TEST_F(SupportDesk, AWithdrawnDeletionIsConfirmedOnceAndOverWithItsConversation) {
    AskForDeletion();
    Choose("Primary");
    // This answer withdraws the deletion. The popup that says so is tapped only after the session
    // has ended.
    Write("IDS_IOS_DELETE_CONFIRM_YES_DESC");
    Desk().EventRaised(ISupportDesk::SessionEnded, {});
    Play().Tap("ModalConfirmPopupView/Confirm");
    Play().WaitUntilGone("ModalConfirmPopupView");

    // The same text that confirms a pending deletion must do nothing now, and a second end of
    // session must not bring the popup back.
    Write("IDS_IOS_DELETE_CONFIRM_NO_DESC");
    Desk().EventRaised(ISupportDesk::SessionEnded, {});
    ExpectTheAccountStays();
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
}

}  // namespace
}  // namespace Havrel
