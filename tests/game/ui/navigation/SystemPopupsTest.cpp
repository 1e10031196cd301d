/*
 * Walks a test game through its system popups with ScriptsPopups off, so the tests tap the answers
 * themselves. StartAsGuest passes the age gate, the legal popup and the login choice in that order
 * and waits until the game has started; most tests begin there. They then bring up popups by
 * cutting the connection, through the navigation manager or through the popup service. Answers are
 * gathered in lists, which show their order and any doubles.
 */
#include <gmock/gmock.h>

#include "engine/text/Label.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

struct Popups : testing::Test {
    Popups() { Game.ScriptsPopups = false; }

    void StartAsGuest() {
        Game.Launch();
        Game.Play().Tap("AgeGatePopupView/Overage");
        Game.Play().Tap("LegalPopupView/Accept");
        Game.Play().Tap("MultiLoginPopupView/Visitor");
        Game.WaitUntilStarted();
    }
    void Photograph(std::string_view view) {
        Game.Play().WaitFor(view);
        Game.Play().Wait(0.5);
        Game.Play().SavePicture("start-up/" + std::string(view));
    }
    void TapOnText(std::string_view path, std::string_view word) {
        Label& label = *Game.Play().Get(path).GetComponentInChildren<Label>();
        // Takes the caret before the first occurrence of the word and moves 4 units right, so the
        // tap lands on the letter and not on its edge. The word must occur in the text, as the
        // result of find is used unchecked.
        const Vector2 letter = label.CaretAt(label.PlainText().find(word)).Center() + Vector2{4, 0};
        Game.Play().TapAt(label.GetRectTransform()->LocalToScreen(letter));
    }
    Handler<> Noting(std::string event) {
        // The name is captured by value because the handler runs after this call has returned.
        return [this, event] { Events.push_back(event); };
    }

    // Declared before Game and so destroyed after it, which keeps the list alive for handlers that
    // fire while the game is torn down.
    std::vector<std::string> Events;
    TestGame Game;
};

TEST_F(Popups, ANewPlayerIsLedFromTheSplashThroughTheGates) {
    Game.Launch();
    Photograph("AgeGatePopupView");
    EXPECT_EQ(Game.Play().TextOf("AgeGatePopupView/Overage"), "13 or older");
    // Back must leave the age gate open, or the tap that follows would find no button.
    Game.Play().Back();
    Game.Play().Tap("AgeGatePopupView/Overage");
    Photograph("LegalPopupView");
    TapOnText("LegalPopupView/LegalText", "Terms");
    // This word opens nothing, so the list below holds just the page from the first tap.
    TapOnText("LegalPopupView/LegalText", "playing");
    EXPECT_THAT(Game.OpenedLinks, ElementsAre("https://example.com/terms"));
    Game.Play().Tap("LegalPopupView/Accept");
    Photograph("MultiLoginPopupView");
    Game.Play().Tap("MultiLoginPopupView/Visitor");
    Game.WaitUntilStarted();
    EXPECT_TRUE(CoppaGdprUtil::GetCoppaAndGdprDisabled());
    Game.Play().WaitFor("MainHubView");
}

TEST_F(Popups, ALostConnectionIsToldAndMended) {
    StartAsGuest();
    // The hold is set before the hang-up, so the new session request stays unanswered and the
    // action popup remains up until ReleaseAll.
    Game.Server.Faults.Hold("hv.session.init");
    Game.Server.HangUp();
    Photograph("ModalConfirmPopupView");
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    Photograph("ActionPopupView");
    Game.Server.Faults.ReleaseAll();
    Game.Play().WaitUntilGone("ActionPopupView");
}

TEST_F(Popups, AModalTellsEitherItsButtonOrItsBackOutAndOnlyOnce) {
    StartAsGuest();
    NavigationManager& navigation = *Game.Get<NavigationManager>();
    const auto show = [&](bool canBackOut) {
        ShowTwoChoicesModal(navigation, {.Title = "Sure?",
                                         .Description = "Really?",
                                         .PrimaryButtonText = "Yes",
                                         .SecondaryButtonText = "No",
                                         .PrimaryCallback = Noting("yes"),
                                         .SecondaryCallback = Noting("no"),
                                         .BackoutCallback = Noting("out"),
                                         .CanBackOut = canBackOut});
        Game.Play().WaitFor("ModalTwoChoicesPopupView");
        Game.Play().Wait(0.5);
    };
    show(true);
    Game.Play().Back();
    Game.Play().WaitUntilGone("ModalTwoChoicesPopupView");

    show(false);
    EXPECT_FALSE(Game.Play().Sees("ModalTwoChoicesPopupView/Close"));
    // With CanBackOut false this press has no effect: the popup is still current and can be
    // answered below.
    Game.Play().Back();
    const auto view = navigation.Model().CurrentPopup().As<ModalTwoChoicesPopupView>();
    view->Answer(ModalTwoChoicesPopupView::Secondary);
    // The first answer wins, so this one is dropped. With the earlier back-out the list reads out,
    // no and never yes.
    view->Answer(ModalTwoChoicesPopupView::Primary);
    Game.Play().WaitUntilGone("ModalTwoChoicesPopupView");
    EXPECT_THAT(Events, ElementsAre("out", "no"));
}

TEST_F(Popups, AnAccountIsGivenUpOnlyAfterAConfirmation) {
    StartAsGuest();
    std::vector<AccountChoice> choices;
    Game.Get<ISystemPopups>()->ShowAccountConflictPopup(
        {"New Hero", "1", "K7F2-99QD"}, {"<b>Robin", "12", "A41C-07XM"},
        [&](AccountChoice choice) { choices.push_back(choice); });
    Photograph("AccountConflictPopupView");
    const auto lost = [&] { return Game.Play().TextOf("ModalConfirmPopupView/Description"); };
    Game.Play().Tap("AccountConflictPopupView/Local/Choose");
    Photograph("ModalConfirmPopupView");
    // The warning names the account that would be given up: choosing Local loses Robin at level
    // 12, choosing Remote loses New Hero at level 1.
    EXPECT_THAT(lost(), testing::HasSubstr("Robin, level 12,"));
    // Closing the confirmation leads back to the conflict popup with nothing chosen, so the other
    // side can still be picked and only one choice is reported.
    Game.Play().Tap("ModalConfirmPopupView/Close");
    Game.Play().WaitUntilGone("ModalConfirmPopupView");
    Game.Play().Tap("AccountConflictPopupView/Remote/Choose");
    Game.Play().WaitFor("ModalConfirmPopupView");
    EXPECT_THAT(lost(), testing::HasSubstr("New Hero, level 1,"));
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    Game.Play().WaitUntil("all are closed",
                          [&] { return !Game.Get<NavigationManager>()->Model().CurrentPopup(); });
    EXPECT_THAT(choices, ElementsAre(AccountChoice::Remote));
}

TEST_F(Popups, TheRateLimitClosesByItselfAndOneThatIsClosedEarlyNeverShows) {
    StartAsGuest();
    // Closed before the game takes another step, so this popup must not turn up later; the final
    // check finds none open.
    Game.Get<ISystemPopups>()->ShowLongServerCallPopup().Close();
    const OpenPopup limit = Game.Get<ISystemPopups>()->ShowRateLimitExceededPopup(2);
    Game.Play().WaitFor("RateLimitExceededPopupView");
    EXPECT_TRUE(limit.IsOpen());
    // The limit was opened with 2, so after a wait of 3 it must have closed without a tap.
    Game.Play().Wait(3);
    EXPECT_FALSE(limit.IsOpen());
    EXPECT_FALSE(Game.Get<NavigationManager>()->Model().CurrentPopup());
}

}  // namespace
}  // namespace Havrel
