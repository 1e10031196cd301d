#include <gmock/gmock.h>

#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/services/social/gamer-id/GamerIdRules.h"
#include "game/ui/players/gamer-id/ChangeGamerIconController.h"
#include "models/tutorial/TutorialModel.h"
#include "tests/game/services/social/kit/SocialGame.h"

namespace Havrel {
namespace {

using enum ChangeGamerIdContext;

class GamerIdTest : public SocialGame {
protected:
    void Write(std::string alias) {
        // Waits for the field, so Write may directly follow the call that opens the popup.
        auto* const input = Play().WaitFor("ChangeGamerIdPopupView/Alias/Input").GetComponent<InputField>();
        input->SetText(std::move(alias));
    }

    void Take(std::string alias) {
        Write(std::move(alias));
        Play().Tap("ChangeGamerIdPopupView/Confirm");
    }

    void StartAsRobin() {
        Start();
        // Sets the name through the service without a popup, so rename tests begin with a player
        // who already has one.
        Finish(GamerIds().ChangeGamerId("Robin", false));
    }

    std::string OwnName() { return Social().LocalPlayer()->GamerId().AsWritten(); }
    std::size_t Payments() { return Server.Journal.Count("hv.social.gameridrename"); }
};

TEST_F(GamerIdTest, TheGateCorrectsWhatIsTypedAndOpensWithAValidatedName) {
    Start();
    auto gate = GamerIds().ShowGamerIdGate();
    Play().Tap("ChangeGamerIdPopupView/Close");
    // Closing is an answer too: the gate completes with false, and the next call opens a new one.
    EXPECT_FALSE(Result(gate));

    gate = GamerIds().ShowGamerIdGate();
    Write("Robin of the Night Watch!");
    // Spaces and the exclamation mark are dropped, then the rest is cut to 16 characters:
    // RobinoftheNightWatch becomes RobinoftheNightW.
    EXPECT_EQ(Shown("Alias/Input"), "RobinoftheNightW");
    EXPECT_TRUE(Play().Get("ChangeGamerIdPopupView/Confirm").GetComponent<Button>()->IsInteractable());
    Play().Wait(1);
    Play().SavePicture("players/change-name");
    // Neither refusal ends the gate. Ro has 2 characters where 3 are needed and gets a warning in
    // the popup; RefusedRobin gets a message to dismiss. Only Robin completes it.
    Take("Ro");
    EXPECT_EQ(Shown("Alias/Warning"), "A name needs at least 3 characters.");
    Take("RefusedRobin");
    EXPECT_THAT(Dismiss(), testing::HasSubstr("not been approved"));
    EXPECT_FALSE(GamerIds().PlayerHasGamerId());
    Take("Robin");
    EXPECT_TRUE(Result(gate));
    EXPECT_EQ(OwnName(), "Robin#0001");
    // A first name is free, so the journal holds no rename payment.
    EXPECT_EQ(Payments(), 0u);

    Start();
    // The journal also holds the first run's request, made before there was a name, so the latest
    // one is read.
    EXPECT_THAT(ToJson(Server.Journal.Requests("hv.session.init").back().Parameters),
                testing::HasSubstr("Robin#0001"));
}

TEST_F(GamerIdTest, TheGateCannotBeLeftWhileTheTutorialWaitsForAName) {
    Start();
    const auto state = std::make_shared<TutorialState>();
    // Refers to the entry inside state, so the lines below fill in the data that ApplyStateData is
    // then given.
    auto& section = *state->SectionStates.emplace_back(std::make_shared<TutorialStateData>());
    section.TutorialUid.Uid = StaticDataUids::Tutorial::FtuePvp;
    section.CurrentStepUid.Uid = StaticDataUids::Tutorial::FtuePvpSelectOpponent;
    section.Status = TutorialActiveStatus::Started;
    Get<TutorialModel>()->ApplyStateData(state);
    Get<TutorialModel>()->Begin(section.TutorialUid.Uid);

    const auto gate = GamerIds().ShowGamerIdGate();
    Write("Robin");
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("ChangeGamerIdPopupView/Close"));
    // The first may only leave the field.
    for (int press = 0; press < 2; ++press)
        Play().Back();
    Play().Wait(1);
    // Stops the test here if the gate has closed, since Take needs its input field.
    ASSERT_FALSE(gate.IsCompleted());
    Take("Robin");
    EXPECT_TRUE(Result(gate));
}

TEST_F(GamerIdTest, ARenameThatFailsCostsNothingAndLeavesTheOldName) {
    StartAsRobin();
    const auto rename = GamerIds().ChangeGamerIdAsync(Rename);
    // A rename shows a message before the alias can be typed, unlike the gate above.
    Dismiss();
    // Letter case does not make a new name: ROBIN counts as Robin.
    Take("ROBIN");
    EXPECT_EQ(Dismiss(), "That is your name already.");
    Take("BurntRobin");
    EXPECT_THAT(Dismiss(), testing::HasSubstr("no longer available"));
    EXPECT_EQ(OwnName(), "Robin#0001");

    // Set only now, so that it hits Wren. The refusals above left the popup open, while this
    // failure completes the rename with false.
    Server.Faults.Refuse("changeAccountGamerId", "500");
    Take("Wren");
    EXPECT_FALSE(Result(rename));
    EXPECT_EQ(OwnName(), "Robin#0001");
    // A payment could still be made in a later run, so the count is read after another start.
    Start();
    EXPECT_EQ(Payments(), 0u);
}

TEST_F(GamerIdTest, ARenameThatIsValidatedInALaterRunIsPaidOnce) {
    StartAsRobin();
    const std::string currency = GamerIds().Purchase.GetRenameGamerIdResourceUid();
    const std::int64_t before = Amount(currency);
    const auto rename = GamerIds().ChangeGamerIdAsync(Rename);
    Dismiss();
    Take("PendingWren");
    EXPECT_TRUE(Result(rename));
    Start();
    // The rename succeeded, but the name is still held: it has no number such as #0001 yet, and
    // nothing is paid.
    EXPECT_EQ(OwnName(), "PendingWren");
    EXPECT_EQ(Payments(), 0u);

    // The server validates the name between two runs, and the next start takes the cost.
    Server.Run(AccountId(), StandIn::ValidateHeldAlias);
    Start();
    EXPECT_EQ(Amount(currency), before - GamerIds().Purchase.GetRenameGamerIdCost());
    // One more start would show a payment that is repeated in every run; the count must stay at 1.
    Start();
    EXPECT_EQ(Payments(), 1u);
}

TEST_F(GamerIdTest, AMemberOfAGuildWhoHasNoNameIsAskedForOneInTheHub) {
    Start();
    // The player joins between two runs while still nameless, so the next start finds a guild
    // member to ask.
    PutIntoGuild(AccountId(), NewGuild(NewPlayer("Ann"), {.Alias = "Early Larks"}));
    Start();
    Dismiss();
    Take("Robin");
    Play().WaitUntilGone("ChangeGamerIdPopupView");
    EXPECT_EQ(OwnName(), "Robin#0001");
    EXPECT_EQ(Payments(), 0u);

    Start();
    // Leaves time for a late question to appear, which must not happen now that there is a name.
    Play().Wait(2);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
}

TEST_F(GamerIdTest, AChildPicksAMadeUpNameAndSeesNobodyElses) {
    // Set before Start, because the age is asked for while the game starts.
    Popups.IsOfAge = false;
    Start();
    const auto gate = GamerIds().ShowGamerIdGate();
    Play().Tap("CoppaChangeGamerIdPopupView/Reroll");
    // Read after the reroll, as this is the name that gets confirmed.
    const std::string alias = Shown("CoppaChangeGamerIdPopupView/Alias");
    Play().SavePicture("players/pick-name");
    Play().Tap("CoppaChangeGamerIdPopupView/Confirm");
    EXPECT_TRUE(Result(gate));
    EXPECT_EQ(OwnName(), alias + "#0001");
    // Ann has a name on the server, but a child is shown New Hero instead.
    EXPECT_EQ(Result(GamerIds().GetGamerId(NewPlayer("Ann")))->Alias().AsWritten(), "New Hero");
}

TEST_F(GamerIdTest, AReportThatDoesNotArriveIsNotConfirmed) {
    Start();
    NewPlayer("Ann");
    Get<IGamerIdNavigation>()->ShowReportGamerIdView(Result(GamerIds().FindByGamerId("Ann#0001")).Player);
    // Hits the first confirmation only. The report stays open after it, the second try gets
    // through, and the journal counts both, hence 2 at the end.
    Server.Faults.Refuse("reportGamerId", "500");
    Play().Tap("ReportPopupView/Confirm");
    EXPECT_THAT(Dismiss(), testing::HasSubstr("can't reach"));
    Play().Wait(1);
    Play().SavePicture("players/report");

    Play().Tap("ReportPopupView/Confirm");
    EXPECT_THAT(Dismiss(), testing::HasSubstr("Thank you"));
    EXPECT_FALSE(Play().Sees("ReportPopupView"));
    EXPECT_THAT(ToJson(Server.Journal.Requests("reportGamerId").back().Parameters),
                testing::AllOf(testing::HasSubstr("Reason 1"), testing::HasSubstr("[No Additional Data]")));
    EXPECT_EQ(Server.Journal.Count("reportGamerId"), 2u);
}

TEST_F(GamerIdTest, AReportMayBeUnderWayWhenTheGameEndsOrStartsAnew) {
    Start();
    NewPlayer("Ann");
    // With true the game bootstraps anew while the report is held; with false it quits. The
    // quitting round comes last because it returns from the test.
    for (const bool restarts : {true, false}) {
        Get<IGamerIdNavigation>()->ShowReportGamerIdView(Result(GamerIds().FindByGamerId("Ann#0001")).Player);
        Server.Faults.Hold("reportGamerId");
        const std::size_t before = Server.Journal.Count("reportGamerId");
        Play().Tap("ReportPopupView/Confirm");
        // The journal still holds the report of the first round, so the count is compared with
        // before instead of a fixed number.
        Play().WaitUntil("it is sent", [&] { return Server.Journal.Count("reportGamerId") > before; });
        if (!restarts) return Quit();
        StartUp().ReBootstrap();
        WaitUntilStarted();
    }
}

TEST_F(GamerIdTest, AnIconIsSentOnlyOnceItIsConfirmed) {
    // Offers icons 4 and 7 and keeps the agree handler instead of calling it, so the test decides
    // when the player agrees.
    struct Icons final : Trackable, IGamerIcon {
        std::vector<int> GetAvailableIcons() const override { return {4, 7}; }
        void ShowChangeGamerIconConfirmationView(int, Handler<> onAgree) override { Agree = onAgree; }
        Handler<> Agree;
    } icons;
    StartAsRobin();
    ChangeGamerIconController controller(Get<SocialManager>(), Ref<Icons>(&icons));
    bool isClosed = false;
    const auto screen = controller.OnCreateUi({&icons, [&] { isClosed = true; }});
    EXPECT_TRUE(screen.FirstTime);
    screen.OnConfirm(7);
    // Picking 7 only asks for confirmation, so the screen stays open until Agree is called.
    EXPECT_FALSE(isClosed);

    icons.Agree();
    EXPECT_TRUE(isClosed);
    EXPECT_FALSE(controller.OnCreateUi({}).FirstTime);
    // The screen closes without waiting for the server, so the stored icon is polled until it is
    // 7.
    Play().WaitUntil("the server has it", [&] {
        return Server.Run(AccountId(),
                          [](StandIn::Call& call) { return call.Own<StandIn::GamerName>().IconId; }) == 7;
    });
}

}  // namespace
}  // namespace Havrel
