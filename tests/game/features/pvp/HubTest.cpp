#include <gmock/gmock.h>

#include "data/MatchmakingState.h"
#include "data/PvpBattleState.h"
#include "data/PvpPlayerProfile.h"
#include "data/TutorialGetRequest.h"
#include "data/TutorialGetResponse.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "game/features/pvp/hub/PvPInfoPopup.h"
#include "game/features/pvp/hub/PvpCasualRewardTrackPanel.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/PvpPreferences.h"
#include "models/pvp/PvpModel.h"
#include "models/tutorial/TutorialModel.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/tutorial/Tutorials.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayTutorial.h"
#include "tests/game/features/pvp/kit/Duellist.h"

namespace Havrel {
namespace {

const std::string GetProfile = "hv.pvp.getPvpPlayerProfile";

struct PvpHub : Duellist {
    PvpCasualRewardTrackPanel& Track() {
        return *Play().Get("PvpCasualRewardTrackPanel").GetComponent<PvpCasualRewardTrackPanel>();
    }

    /// As the end of a battle leaves the model.
    void ComeBackWith(int trophies) {
        // The profile has to be there first, since it is copied. The copy leaves the model's
        // present profile at the old count, so the hub has two standings to tell apart when it
        // opens.
        const auto model = Game.Get<PvpModel>();
        Play().WaitUntil("there is a profile", [&] { return model->PvpPlayerProfile() != nullptr; });
        const auto after = std::make_shared<PvpPlayerProfile>(*model->PvpPlayerProfile());
        after->TrophyNumber = trophies;
        model->SetPostBattlePlayerProfile(after);
        OpenPvp();
    }

    // The trophies of the first opponent are changed on the server after the list has opened, so
    // the cards may still show the old number while the result is reckoned with the new one. The
    // profile is replaced by a copy, which spares anyone else who holds the same pointer.
    void FightAnEqual(int trophies) {
        OpenList();
        OnServer([&](StandIn::Call& call) {
            auto& first = call.Own<MatchmakingState>().OpponentProfiles.front();
            const auto equal = std::make_shared<PvpPlayerProfile>(*first);
            equal->TrophyNumber = trophies;
            first = equal;
        });
        Challenge();
        Play().Tap("PvpCasualPreBattleView/Main");
        WinBattle(Game);
        LeaveResults(Game);
        Play().WaitFor("PvpCasualMainView");
    }
};

TEST_F(PvpHub, AWinMovesTheMarkerOverATierWhoseRewardIsThenPaidOnce) {
    StartWithTrophies(90);
    OpenPvp();
    // A marker counts from the start of its tier: the second runs from 30 to 100, so 90 trophies
    // are 60 of 70.
    EXPECT_EQ(Shown("Tier2/Marker"), "60/70");
    EXPECT_FALSE(Play().Sees("Tier2/Claim"));
    Picture("pvp/hub");

    FightAnEqual(90);
    EXPECT_EQ(Shown("Header/Tier"), "3");
    EXPECT_TRUE(Track().IsAnimating());
    // The reward is already earned here, but the button waits until the marker has arrived. The
    // win brings 40 trophies, and 130 is 30 into the third tier, which starts at 100.
    EXPECT_FALSE(Play().Sees("Tier2/Claim"));
    WaitForText("Tier3/Marker", "30/150");

    // Read after the animation and before the tile is held, so that one number serves both checks:
    // unchanged by the tooltip, 60 more after the claim.
    const std::int64_t gems = Amount("gems");
    Play().Hold("Tier2/ClaimTile", 1);
    Play().WaitFor("ItemTooltipView");
    Play().Back();
    Play().WaitUntilGone("ItemTooltipView");
    EXPECT_EQ(Amount("gems"), gems) << "to hold the tile only explains it";
    Play().Tap("Tier2/Claim");
    Play().WaitFor("RewardPopupView");
    EXPECT_EQ(Amount("gems"), gems + 60) << "with those of the tier below";
    Play().Back();
    Play().WaitUntilGone("RewardPopupView");
    Settle();
    EXPECT_FALSE(Play().Sees("Claim"));
    EXPECT_FALSE(Game.Get<PvpModel>()->IsThereCasualPvpUnclaimedRewards());
    ExpectTheServersAmounts();
}

TEST_F(PvpHub, ANewLeagueIsCelebratedOnce) {
    StartWithTrophies(390);
    OpenPvp();
    FightAnEqual(390);
    EXPECT_EQ(Shown("PvpCasualLeaguePromotionView/League"), "Silver League");
    Picture("pvp/promotion");
    Play().Tap("PvpCasualLeaguePromotionView/Continue");
    EXPECT_EQ(Shown("Header/League"), "Silver League");
    // The league waiting to be celebrated is kept in the preferences; an empty string means none
    // is, so the view won't come up again.
    EXPECT_EQ(PvpPreferences::GetPvpNewLeaguePromotion(), "");

    using testing::Contains, testing::HasSubstr;
    const auto events = TakeTracked();
    EXPECT_THAT(events, Contains(testing::AllOf(HasSubstr("\"casual_pvp\""), HasSubstr("silver"))).Times(1));
    EXPECT_THAT(events,
                Contains(testing::AllOf(HasSubstr("\"casual_pvp\""), HasSubstr("entry_fee"))).Times(1));
}

// 110 trophies lie past the end of the second tier at 100, and 90 lie before it. The way down is
// shown at once, without an animation, and the tier can no longer be claimed.
TEST_F(PvpHub, ALossBelowAThresholdDrainsThePathAndEnds) {
    StartWithTrophies(110);
    ComeBackWith(90);
    WaitForText("Tier2/Marker", "60/70");
    EXPECT_FALSE(Track().IsAnimating());
    EXPECT_FALSE(Play().Sees("Tier2/Claim"));
}

TEST_F(PvpHub, CanBeLeftInTheMiddleOfTheAnimation) {
    StartWithTrophies(110);
    ComeBackWith(390);
    ASSERT_TRUE(Track().IsAnimating());
    Play().Back();
    WaitForHub();
    // Gives whatever the animation may have left running a second to do harm after its view has
    // closed. The new view must then show the final place: 390 is 140 into the tier that starts at
    // 250.
    Play().Wait(1);
    OpenPvp();
    EXPECT_EQ(Shown("Tier4/Marker"), "140/150");
}

TEST_F(PvpHub, AsksForAProfileThatStartUpHasNotGotAndOpensEvenWithout) {
    // Two refusals use up the request of start-up and the one made on opening, so the hub stands
    // without a track. Retry sends the third, which is answered; the journal counts the refused
    // ones too.
    Game.Server.Faults.Refuse(GetProfile, "UnsupportedFailure", 2);
    StartWithTrophies(90);
    OpenPvp();
    EXPECT_FALSE(Play().Sees("Tier2"));
    Play().Tap("Track/Retry");
    EXPECT_EQ(Shown("Tier2/Marker"), "60/70");
    EXPECT_EQ(Game.Server.Journal.Count(GetProfile), 3);
    Game.TakeErrors();
}

TEST_F(PvpHub, CanBeLeftBeforeItsProfileHasCome) {
    Game.Server.Faults.Refuse(GetProfile);
    StartWithTrophies(90);
    // The refusal at start-up leaves the model without a profile, and the hold keeps the hub's own
    // request unanswered. The test therefore switches the context itself and waits for nothing but
    // the view.
    Game.Server.Faults.Hold(GetProfile);
    Ways()->SwitchContext(ContextId::PvpCasual);
    Play().WaitFor("PvpCasualMainView");
    Play().Back();
    WaitForHub();
    Game.TakeErrors();
}

TEST_F(PvpHub, TheTutorialBringsAProfileThatStartUpHasNotGot) {
    Game.Server.Faults.Refuse(GetProfile);
    StartWithTrophies(90);
    // The refusal must have met the start-up request before the tutorial is completed; otherwise
    // the profile could come by that request and the test would prove nothing.
    WaitUntilSent(GetProfile);
    OnServer([](StandIn::Call& call) {
        StandIn::CompleteTutorials(call, std::array{StaticDataUids::Tutorial::FtuePvp});
    });
    Game.Get<ServerDispatcher>()->Post(TutorialGetRequest());
    Play().WaitUntil("there is a profile", [&] {
        const auto& profile = Game.Get<PvpModel>()->PvpPlayerProfile();
        return profile && profile->TrophyNumber == 90;
    });
    Game.TakeErrors();
}

TEST_F(PvpHub, TheTutorialsLastStepGoesOnAlsoWhenThereIsNothingToAnimate) {
    using namespace StaticDataUids::Tutorial;
    StartWithTrophies(40);
    std::shared_ptr<TutorialState> state;
    OnServer([&](StandIn::Call& call) {
        for (const auto& section : call.Own<TutorialState>().SectionStates) {
            if (section->TutorialUid.Uid != FtuePvp) continue;
            section->Status = TutorialActiveStatus::Started;
            section->CurrentStepUid.Uid = FtuePvpClaimTier;
        }
        // Taken after the step has been set, so that server and client both stand at the claim
        // when the tutorial begins. With 40 trophies the marker has no way to go, and the step
        // must not wait for an animation to end.
        state = StandIn::Snapshot<TutorialState>(call);
    });
    Game.Get<TutorialModel>()->ApplyStateData(state);
    Game.Get<TutorialModel>()->Begin(FtuePvp);
    OpenPvp();
    WaitUntilSent("hv.pvp.initPvpDefenseTeam");
    FollowTutorial(Game, [&] { return Game.Get<TutorialModel>()->IsTutorialCompleted(FtuePvp); });
    EXPECT_FALSE(Play().Sees("PvpCasualMainView/BlockInput"));
}

// Three leftovers at once: a league the design doesn't know, a forfeit still to be told, and a
// team index of 40. The first is dropped with one error, the second is told and cleared, and the
// third doesn't keep the team from being shown.
TEST_F(PvpHub, WhatTheDeviceRemembersIsShownOrDropped) {
    StartWithTrophies(90);
    PvpPreferences::SetPvpNewLeaguePromotion("a league of an older design");
    PvpPreferences::SetForceLosePvpBattleToBeViewed(true);
    PvpPreferences::SaveAttackTeamSlotIndex(40);
    OpenPvp();
    Play().WaitFor("ModalConfirmPopupView");
    EXPECT_FALSE(PvpPreferences::IsForceLoseNeedToBeShown());
    EXPECT_FALSE(Play().Sees("PvpCasualLeaguePromotionView"));
    EXPECT_EQ(Game.TakeErrors().size(), 1);
    EXPECT_EQ(PvpPreferences::GetPvpNewLeaguePromotion(), "");

    Play().Tap("ModalConfirmPopupView/Confirm");
    OpenList();
    Challenge();
    Play().WaitFor("PvpCasualPreBattleView/Team0/Slot0");
}

TEST_F(PvpHub, ADuelThatACrashHasLeftOpenIsLostAndToldOnce) {
    StartWithTrophies(90,
                      [](StandIn::Call& call) { call.Own<PvpBattleState>().BattleFinishedCleanly = false; });
    OpenPvp();
    Play().WaitFor("ModalConfirmPopupView");
    Picture("pvp/forfeited");
    Play().Tap("ModalConfirmPopupView/Confirm");
    int trophies = 90;
    OnServer([&](StandIn::Call& call) { trophies = StandIn::StandingOf(call, call.AccountId).Trophies; });
    EXPECT_LT(trophies, 90);
    // The loss is read from the server rather than fixed here. If it left 80 trophies, the marker
    // would have to say 50/70, as the tier starts at 30.
    WaitForText("Tier2/Marker", fmt::format("{}/70", trophies - 30));

    Play().Back();
    WaitForHub();
    OpenPvp();
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
}

TEST_F(PvpHub, ADuelThatTheServerHasBegunAndThePlayerNeverSawCostsNoTrophies) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    Challenge();
    Play().WaitFor("PvpCasualPreBattleView");
    Game.Server.Faults.Drop("hv.battle.battle.start");
    Play().Tap("PvpCasualPreBattleView/Main");
    // Asks the server anew at each call. The answer to the start is dropped, so its state is the
    // one place where the test can see that the battle has begun.
    const auto isOpen = [&] {
        bool isClean = true;
        OnServer([&](StandIn::Call& call) { isClean = call.Own<PvpBattleState>().BattleFinishedCleanly; });
        return !isClean;
    };
    Play().WaitUntil("the server has begun it", isOpen);
    Game.Start();
    OpenPvp();
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    // The duel is still open on the server after the restart: the client has neither told the
    // player of a defeat nor settled one.
    EXPECT_TRUE(isOpen());
}

TEST_F(PvpHub, TheInformationClosesWithTheBackKey) {
    StartWithTrophies(90);
    Game.Get<NavigationManager>()->ShowPopup<PvPInfoPopupHandler>(nullptr);
    Play().WaitFor("PvPInfoPopupView");
    Picture("pvp/info");
    Play().Back();
    Play().WaitUntilGone("PvPInfoPopupView");
}

}  // namespace
}  // namespace Havrel
