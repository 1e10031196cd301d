/*
 * Plays through the popup that asks for a rating of the app. There are two ways in:
 * WinAtTheFoundry starts the game and wins a real battle, while ComeFromTheFoundry skips the
 * battle and needs a game that StartBefore has already started. The tests then tap through stars,
 * feedback and gift, and check the stored answer, the tracked event and how often the caller has
 * been called back.
 */
#include "game/features/rating/HvRateThisAppManager.h"
#include "game/features/rating/RatingTemplates.h"
#include "game/features/rating/TryRateApp.h"
#include "models/campaign/LivingWorldModel.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/game/shell/home/kit/Resident.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

/// The sample asks after the last mission of the third chapter.
struct Rating : Resident, Trackable {
    void StartBefore(std::string_view mission) {
        StartAtLevel(10, [mission](StandIn::Call& call) { WinMissionsBefore(call, mission); });
    }
    // Only the current node is set before TryRateApp is called directly. Its callback raises Done,
    // so Done counts how often control has come back, with or without a popup.
    void ComeFromTheFoundry() {
        const auto world = Game.Get<LivingWorldModel>();
        world->CurrentNode = world->GetNode("node-foundry");
        TryRateApp(*AppContext::Binder(), {this, [this] { ++Done; }});
    }
    void WinAtTheFoundry() {
        StartBefore("mission-foundry-5");
        OpenMap(Game);
        OpenChapter(Game, "node-foundry");
        TapOnMap(Game, "mission-foundry-5");
        Play().Tap("CampaignDetailedMissionNodePopupView/Start");
        Play().Tap("Recommend");
        Play().Tap("PreBattleView/Main");
        Play().Tap("ModalTwoChoicesTwoTextsPopupView/Secondary");
        WinBattle(Game);
    }
    void Tap(const std::string& path) { Play().Tap("RateAppPopupView/" + path); }
    RateAnswer Answer() { return Game.Get<HvRateThisAppManager>()->Answer(); }

    /// Of the latest answer.
    std::string ReportedFeedback() {
        std::string feedback;
        // Later events overwrite earlier ones, so the last AppPopup event wins. Its feedback_list
        // must hold a string, because the result is dereferenced unchecked.
        for (const auto& event : Game.TakeTrackedEvents())
            if (event.Name == "AppPopup") feedback = *event["customData"]["feedback_list"].If<std::string>();
        return feedback;
    }

    int Done = 0;
};

TEST(RatingGallery, ShowsAllTemplates) { ShowInGallery(RatingTemplates()); }

TEST_F(Rating, TheWinnerGivesFiveStarsGetsAGiftAndGoesOnToTheMap) {
    WinAtTheFoundry();
    PressOnResults(Game, "Continue");

    Tap("Star5");
    Picture("rating/stars");
    const std::int64_t gems = Amount("gems");
    Tap("Rating/Submit");
    // The gift is 20 gems on top of the amount read just before submitting, and it arrives before
    // Claim is tapped.
    WaitForAmount("gems", gems + 20);
    Picture("rating/gift");
    Tap("Claim");
    Play().Tap("RewardPopupView/Confirm");
    WaitUntilBattleIsLeft(Game);
    EXPECT_TRUE(Ways()->IsContextActive(ContextId::LivingWorld));
    EXPECT_EQ(Answer(), RateAnswer::Accept);
}

TEST_F(Rating, WhoHasJustFledFromAReplayIsNotAsked) {
    WinAtTheFoundry();
    PressOnResults(Game, "Replay");
    Play().WaitUntilGone("VictoryScreen");
    WaitForBattle(Game);
    FleeBattle(Game);
    WaitUntilBattleIsLeft(Game);
    EXPECT_FALSE(Play().Sees("RateAppPopupView"));
}

TEST_F(Rating, FewerStarsAskWhyAndTheBackKeyEndsItOnce) {
    StartBefore("mission-dunes-1");
    ComeFromTheFoundry();
    Tap("Star3");
    Tap("Rating/Submit");
    Tap("Toggle2");
    Picture("rating/feedback");
    Tap("Feedback/Submit");
    Tap("Claim");
    Play().WaitFor("RewardPopupView");
    Settle();
    Play().Back();
    Play().WaitUntilGone("RewardPopupView");
    EXPECT_EQ(Done, 1);

    // The second Back has to reach what lies below the reward and open another popup. If the first
    // had not fully ended the flow, Done would rise again here.
    Settle();
    Play().Back();
    Play().WaitFor("ModalTwoChoicesOverloadingPopupView");
    EXPECT_EQ(Done, 1);
    EXPECT_THAT(ReportedFeedback(), testing::StartsWith("[\""));
    ExpectTheServersAmounts();
}

TEST_F(Rating, WhoseGiftHasFailedIsAskedAgainLater) {
    StartBefore("mission-dunes-1");
    ComeFromTheFoundry();
    Game.Server.Faults.Refuse("hv.rateapp.claim");
    Tap("Star5");
    Tap("Rating/Submit");
    Play().WaitUntil("the gift has failed", [&] { return !Game.TakeErrors().empty(); });
    Tap("Close");
    Play().WaitUntilGone("RateAppPopupView");
    EXPECT_EQ(Done, 1);
    EXPECT_EQ(Answer(), RateAnswer::Later);
}

TEST_F(Rating, NotNowIsRememberedAndTheSameMissionDoesNotAskAgain) {
    StartBefore("mission-dunes-1");
    ComeFromTheFoundry();
    Tap("NotNow");
    Play().WaitUntilGone("RateAppPopupView");
    EXPECT_EQ(Done, 1);
    EXPECT_EQ(Answer(), RateAnswer::Later);
    EXPECT_EQ(ReportedFeedback(), "null");
    EXPECT_FALSE(Game.Get<HvRateThisAppManager>()->CanDisplayPopup());

    Game.PassTime(std::chrono::days(8));
    EXPECT_TRUE(Game.Get<HvRateThisAppManager>()->CanDisplayPopup());
    // Eight days later the popup may be shown again, but the mission is the same. No button is
    // tapped here, so Done can reach 2 only because TryRateApp calls back at once.
    ComeFromTheFoundry();
    EXPECT_EQ(Done, 2);
}

}  // namespace
}  // namespace Havrel
