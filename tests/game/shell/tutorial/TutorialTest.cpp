#include <deque>
#include <gmock/gmock.h>

#include "battle/rules/damage/DamageInfo.h"
#include "data/PublicPlayerState.h"
#include "data/ResourceState.h"
#include "data/StartBattleTutorialStep.h"
#include "data/TutorialActivationTrigger.h"
#include "data/TutorialData.h"
#include "data/TutorialNextRequest.h"
#include "data/TutorialNextResponse.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "engine/application/Application.h"
#include "engine/application/Screen.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/FindObjects.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/features/battle/play/BattleTutorial.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/services/economy/objectives/ClaimService.h"
#include "game/services/tracking/attribution/AttributionKit.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/battle/BattleModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/resources/Credits.h"
#include "models/roster/RosterModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "serialization/loose/LooseJson.h"
#include "serialization/records/RecordCast.h"
#include "stand-in/tutorial/Tutorials.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PlayTutorial.h"
#include "tests/app/kit/SetPlayerLevel.h"

namespace Havrel {
namespace {

using namespace StaticDataUids::Tutorial;
using testing::ElementsAre;

const std::string Activate = "hv.tutorial.activate";
const std::string Next = "hv.tutorial.next";

const auto& MainSteps() { return SampleContent().Design().Get<TutorialData>(FtueMain)->Steps; }

// Deriving from Trackable lets a test pass itself along with a callback when it subscribes to
// updates. The constructor turns tutorials and shell popups on; fixtures and tests about later
// tutorials switch them to other values before they start the game.
class Tutorial : public testing::Test, public Trackable {
protected:
    Tutorial() {
        Game.SkipsTutorials = false;
        Game.ShowsShellPopups = true;
    }

    TutorialModel& Model() { return *Game.Get<TutorialModel>(); }
    // Returns as soon as the model is at the step, which may be before the step is active or its
    // pointer is on screen. Tests that need either wait for it themselves, for the hand or for
    // CurrentStepActive.
    void PlayUntil(std::string_view stepUid) {
        FollowTutorial(Game, [&] { return Model().IsAtStep(FtueMain, stepUid); });
    }
    void PlayToTheEnd(std::string_view uid = FtueMain, std::string_view pictures = {}) {
        FollowTutorial(
            Game, [&] { return Model().IsTutorialCompleted(uid); }, pictures);
        // The client finishes first and tells the server afterwards. Waiting for both means that
        // the last request is in the journal before a test counts.
        Game.Play().WaitUntil("the server knows",
                              [&] { return OnServer(uid).Status == TutorialActiveStatus::Done; });
    }

    // Returns a copy of one tutorial's state, so a poll has to call this again to see a change.
    // The account must already have a section for the uid, since the result of the search is
    // dereferenced directly.
    TutorialStateData OnServer(std::string_view uid = FtueMain) {
        return Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
            return **std::ranges::find(call.Own<TutorialState>().SectionStates, uid,
                                       [](const auto& section) { return section->TutorialUid.Uid; });
        });
    }

    /// Each step was activated and then ended, once and in order.
    void ExpectEachStepOnce() {
        // A copy, so the erasing below leaves the server's journal as it was.
        auto requests = Game.Server.Journal.Requests();
        std::erase_if(requests,
                      [](const auto& request) { return request.Name != Activate && request.Name != Next; });
        // Two requests belong to each step: three steps would give activate, next, activate, next,
        // activate, next. This has to be an ASSERT because the loop below indexes by that count.
        ASSERT_EQ(requests.size(), 2 * MainSteps().size());
        for (std::size_t index = 0; const auto& step : MainSteps()) {
            EXPECT_EQ(requests[index++].Name, Activate) << *step->Uid;
            EXPECT_THAT(ToJson(requests[index++].Parameters), testing::HasSubstr(*step->Uid));
        }
    }

    TestGame Game;
};

TEST_F(Tutorial, ANewPlayerIsLedThroughIt) {
    Game.Start();
    PlayToTheEnd(FtueMain, "tutorial");
    ExpectEachStepOnce();
    // The whole run must yield exactly one token, however many steps it goes through.
    EXPECT_THAT(Game.Get<AttributionKit>()->Tokens, ElementsAre("q7m2xk"));
}

TEST_F(Tutorial, PointsAtTheSamePlaceOfTheMapAfterTheWindowWasResized) {
    Game.Start();
    PlayUntil(FtueMainChapter1Tap);
    Game.Play().WaitFor("TutorialView/Press");
    // One width narrower and one wider at the same height, so the camera shows a different part of
    // the map each time.
    for (const int width : {1080, 1800}) {
        Screen::SetSize(width, 1920);
        Game.Play().Wait(1);
        const auto& chapter = *Game.Play().Get("node-docks").GetTransform();
        // Computed afresh after each resize: the pointer has to follow the place to its new pixel,
        // not keep the old one. Two pixels of difference are allowed.
        const Vector2 place = FindComponent<CameraService>()->GetMapObjectScreenSpacePosition(chapter);
        EXPECT_LT(Distance(Game.Play().CenterOf("TutorialView/Press"), place), 2) << width;
    }
}

TEST_F(Tutorial, MarksTheSameGemAfterTheWindowWasResized) {
    Game.Start();
    PlayUntil(FtueMainMission0Match1);
    Game.Play().WaitFor("TutorialView/Hand");
    for (const int width : {1080, 1800}) {
        Screen::SetSize(width, 1920);
        Game.Play().Wait(1);
        const GridView& board = *FindComponent<GridView>();
        // Goes from the board cell through the world to the screen, the way the hand has to go as
        // well.
        const Vector3 gem =
            board.GetCamera()->WorldToScreenPoint(board.GetPositionForCoordinates(Vector2Int{0, 3}));
        EXPECT_LT(Distance(Game.Play().CenterOf("TutorialView/Hand"), gem.XY()), 2) << width;
    }
}

TEST_F(Tutorial, TakesTheFirstMoveWhileBonusesAreStillShownAndBringsTheButtonsNoSooner) {
    Game.Start();
    PlayUntil(FtueMainMission1Match4);
    Game.Play().WaitFor("TutorialView/Hand");
    const BattlePlay& battle = *AppContext::Binder()->FindChildContext<RuntimeBattleContext>()->Play();
    const GridView& board = *FindComponent<GridView>();
    const auto pixelOf = [&](Vector2Int cell) {
        return board.GetCamera()->WorldToScreenPoint(board.GetPositionForCoordinates(cell)).XY();
    };
    // The drag is repeated on every poll until the step changes, because the board may not take
    // the first ones yet. DragFrom takes a start and an offset, hence the difference between two
    // neighbouring cells.
    Game.Play().WaitUntil("the move is made", [&] {
        Game.Play().DragFrom(pixelOf({4, 1}), pixelOf({4, 2}) - pixelOf({4, 1}));
        return Model().IsAtStep(FtueMain, FtueMainMission1Match4Tap);
    });
    // The move has been accepted, yet play hasn't started: this is the early move that the test is
    // about.
    EXPECT_FALSE(battle.HasPlayStarted());
    Game.Play().WaitUntil("play starts", [&] { return battle.HasPlayStarted(); });
    EXPECT_FALSE(Game.Play().Sees("BattleView/Pause"));
}

TEST_F(Tutorial, DoesNotWaitForASlowServer) {
    constexpr int DelayInFrames = 30;
    Game.Start();
    int frame = 0;
    RuntimeHook::OnUpdate += {this, [&] {
                                  // Every 30th frame, beginning with the first, lets go what was
                                  // held and holds again at once. A request made in frame 31 is
                                  // thus answered in frame 60, and the tutorial must not stand
                                  // still meanwhile.
                                  if (frame++ % DelayInFrames != 0) return;
                                  for (const std::string& name : {Activate, Next}) {
                                      Game.Server.Faults.Release(name);
                                      Game.Server.Faults.Hold(name);
                                  }
                              }};
    PlayToTheEnd();
    // Late answers may neither change the order of the requests nor make the client send one
    // twice.
    ExpectEachStepOnce();
    // The update callback uses the local frame counter by reference, so the game is ended before
    // the test returns.
    Game.Quit();
}

// Some of them ask for what has happened by then, and can't happen twice.
TEST_F(Tutorial, GoesOnAfterARestartAtAnyStep) {
    Game.Start();
    // After each restart PlayUntil carries on from wherever the game resumed, which may be an
    // earlier step than the one just reached.
    for (const auto& step : MainSteps()) {
        PlayUntil(*step->Uid);
        Game.Play().Wait(1);
        Game.Start();
    }
    PlayToTheEnd();
    // In spite of a restart at every step, the summon was asked for once only.
    EXPECT_EQ(Game.Server.Journal.Count("hv.gacha.summon"), 1U);
}

TEST_F(Tutorial, AsksForNoBattleThatWasWonBeforeTheRestart) {
    Game.Start();
    FollowTutorial(Game, [&] {
        // Being at the step isn't enough: the pointer must show as well, so that the restart comes
        // with the victory already on screen.
        return Model().IsAtStep(FtueMain, "ftue-victory") && Game.Play().Sees("TutorialView/Press");
    });
    const auto battles = Game.Server.Journal.Count("hv.battle.battle.start");
    Game.Start();
    PlayToTheEnd();
    // The count from before the restart must not grow, or the won battle would have been started
    // again.
    EXPECT_EQ(Game.Server.Journal.Count("hv.battle.battle.start"), battles);
}

TEST_F(Tutorial, LeadsOnWhicheverCommandIsRefusedOrLosesTheConnection) {
    Game.Start();
    Game.ScriptsPopups = false;
    Game.Start();
    for (const char* const command : {"hv.battle.battle.start", "hv.battle.end", "hv.characters.train",
                                      "hv.characters.equip", "hv.gacha.summon", "hv.quests.claim"}) {
        // Each command fails in two ways, once by a refusal and once by a lost connection, before
        // it can succeed.
        Game.Server.Faults.Refuse(command);
        Game.Server.Faults.HangUpAt(command);
    }
    PlayToTheEnd();
    // One summon refused, one cut off and one carried out.
    EXPECT_EQ(Game.Server.Journal.Count("hv.gacha.summon"), 3U);
    // Collects the errors that the faults were bound to cause.
    Game.TakeErrors();
}

TEST_F(Tutorial, LeadsOnWhicheverAnswerIsLost) {
    Game.Start();
    Game.ScriptsPopups = false;
    // The answers to lose, one at a time; the front one is being held. ElementsAre() at the end
    // then proves that each of them was reached and lost.
    std::deque<std::string> commands{Next,
                                     "hv.battle.battle.start",
                                     "hv.battle.end",
                                     "hv.characters.train",
                                     "hv.characters.equip",
                                     "hv.gacha.summon",
                                     "hv.quests.claim"};
    // The server has carried it out, and nobody hears of it.
    const auto loseAnswer = [&] {
        // Nothing is held any more once the last command is gone, so this also keeps pop_front
        // from running on an empty queue.
        if (!Game.Server.Faults.IsHolding()) return;
        // The connection has to drop before the release; the other way round the answer would
        // still arrive.
        Game.Server.HangUp();
        Game.Server.Faults.ReleaseAll();
        commands.pop_front();
        if (!commands.empty()) Game.Server.Faults.Hold(commands.front());
    };
    // Wraps the hook that was there before, copied into the lambda before it is replaced, and adds
    // the callback whenever a root is prepared. It therefore takes part from the next start on.
    Game.Options.PrepareRoot = [prepare = Game.Options.PrepareRoot, loseAnswer](Context& root) {
        prepare(root);
        RuntimeHook::OnUpdate += loseAnswer;
    };
    Game.Server.Faults.Hold(commands.front());
    Game.Start();
    PlayToTheEnd();
    EXPECT_THAT(commands, ElementsAre());
    Game.TakeErrors();
    // The callback refers to the local queue, so the game has to end before that goes away.
    Game.Quit();
}

TEST_F(Tutorial, GoesBackBeforeABattleThatThePlayerHasLeft) {
    Game.Start();
    PlayUntil("ftue-victory");
    FleeBattle(Game);
    // Fleeing puts the tutorial back to the step before the battle instead of leaving it at a
    // victory that never came.
    Game.Play().WaitUntil("it begins anew", [&] { return Model().IsAtStep(FtueMain, "ftue-to-the-map"); });
    PlayToTheEnd();
}

TEST_F(Tutorial, TheBackKeyAsksToLeaveTheGameOnlyWhileATutorialHoldsThePlayer) {
    Game.Start();
    PlayUntil(FtueMainMission0PowerMove);
    // The first press brings up the question and the second one closes it again, without leaving
    // the game.
    Game.Play().Back();
    Game.Play().WaitFor("ModalTwoChoicesOverloadingPopupView");
    Game.Play().Back();
    Game.Play().WaitUntilGone("ModalTwoChoicesOverloadingPopupView");
}

TEST_F(Tutorial, TheBackKeyLeavesTheMapWhileALaterTutorialWaitsInTheTown) {
    Game.SkipsTutorials = true;
    Game.ShowsShellPopups = false;
    Game.Start();
    Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
        // The uids given here are the ones that the test goes on to play, not ones to be ticked
        // off.
        StandIn::CompleteTutorials(call, std::array{FtueBattlePass});
    });
    Game.Start();
    OpenMap(Game);
    // Raises the level on the server while the player is on the map, so the client has to be told
    // by the call below to look at the requirements again. The test doesn't wait for that call
    // itself but for the notice it leads to.
    Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) { SetPlayerLevel(call, 3); });
    static_cast<void>(Game.Get<ITutorial>()->OnRequirementChanged());
    const auto notices = Game.Get<GameNoticeManager>();
    Game.Play().WaitUntil("it is due",
                          [&] { return notices->ContainsNotice(GameNoticeType::AfterPlayerUpFtue); });
    // Due but not begun, so the back key still works as usual and leads to the town, where the
    // tutorial starts. From then on the key asks before leaving.
    EXPECT_FALSE(Model().IsInTutorial());
    Game.Play().Back();
    Game.Play().WaitFor("TutorialView/Press");
    Game.Play().Back();
    Game.Play().WaitFor("ModalTwoChoicesOverloadingPopupView");
}

/// At a level for which no battle pass or arena has been introduced, and one point short of the next.
struct AlmostThere : Tutorial {
    void StartBefore(int level, std::string_view mission, std::string_view tutorial) {
        Game.SkipsTutorials = true;
        Game.Start();
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
            WinMissionsBefore(call, mission);
            StandIn::CompleteTutorials(call, std::array{tutorial});
            SetPlayerLevel(call, level);
            const auto xp = PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player);
            auto& amounts = call.Own<ResourceState>().Resources;
            // Has to follow SetPlayerLevel, which sets the amount that one point is taken from.
            amounts.Set(xp, amounts.TryGet(xp).value_or(0) - 1);
            // Indices count from zero, so for level 3 this is 1: level 2 is the last one claimed
            // and level 3 still to come.
            call.Own<PublicPlayerState>().LastClaimedLevelIndex = level - 2;
        });
        Game.Start();
    }
    void OpenMission(const std::string& mission) {
        OpenMap(Game);
        OpenChapter(Game, "node-docks");
        TapOnMap(Game, mission);
    }
    void Win(const std::string& mission) {
        OpenMission(mission);
        Game.Play().Tap("CampaignDetailedMissionNodePopupView/Start");
        Game.Play().Tap("PreBattleView/Main");
        WinBattle(Game);
    }
};

TEST_F(AlmostThere, TheLevelComesFirstThenTheNextChapterAndTheTutorialWaitsInTheTown) {
    StartBefore(3, "mission-docks-4", FtueBattlePass);
    // The win brings the missing point. From here the order matters: first the level popup, then
    // the new chapter on the map, and the tutorial not before the player is back in town.
    Win("mission-docks-4");
    LeaveResults(Game);
    Game.Play().Tap("PlayerLevelUpPopupView/Ok");
    Game.Play().WaitUntil("the next chapter is open", [&] {
        return Game.Play().TextOf("LivingWorldView/Sector").starts_with("Chapter 2");
    });
    // The map with its open chapter must not be interrupted.
    EXPECT_FALSE(Model().IsInTutorial());
    Game.Play().Back();
    Game.Play().WaitFor("TutorialView/Press");
}

TEST_F(AlmostThere, AfterARestartBeforeTheLevelWasClaimedTheTutorialPointsAtAnOpenBuilding) {
    StartBefore(4, "mission-docks-4", FtuePvp);
    Win("mission-docks-4");
    // Restarts from the results screen, with the level reached but not claimed. The popup must
    // come up again, and the arena tutorial must still find its way afterwards.
    Game.Start();
    Game.Play().Tap("PlayerLevelUpPopupView/Ok");
    PlayToTheEnd(FtuePvp);
}

TEST_F(AlmostThere, ALevelThatAnAutoWinBringsIsCelebratedAtOnce) {
    // With the market mission as the next one, mission-docks-4 counts as won, which is what its
    // auto win needs.
    StartBefore(3, "mission-market-1", FtueBattlePass);
    OpenMission("mission-docks-4");
    Game.Play().Tap("CampaignDetailedMissionNodePopupView/AutoWin");
    Game.Play().Tap("AutoWinPanel/Confirm");
    Game.Play().WaitFor("AutoWinPanel/RewardComponent");
    Game.Play().Wait(2);
    Game.Play().SavePicture("tutorial/level-after-auto-win");
    Game.Play().Tap("PlayerLevelUpPopupView/Ok");
    Game.Play().WaitUntilGone("PlayerLevelUpPopupView");
    Game.Play().Wait(1);
    // The battle pass tutorial is due by now, but the player is still on the map.
    EXPECT_FALSE(Game.Play().Sees("TutorialView"));
}

TEST_F(Tutorial, AStepThatTheServerHasMissedIsToldAgainButNotShownAgain) {
    Game.Start();
    Game.ScriptsPopups = false;
    Game.Start();
    PlayUntil(FtueMainMission0Match2);
    // Makes sure that the server has this step as active before the journal is cleared, so its
    // activation doesn't count below.
    Game.Play().WaitUntil("it is shown", [&] {
        return OnServer().CurrentStepActive == true &&
               OnServer().CurrentStepUid.Uid == FtueMainMission0Match2;
    });
    Game.Server.Journal.Clear();
    // Cuts the connection at the request that is to end the step, while the client moves on to the
    // next one.
    Game.Server.Faults.HangUpAt(Next);

    PlayUntil(FtueMainMission0Match3);
    Game.Play().WaitFor("TutorialView/Hand");
    // Confirming the message lets the game connect again and catch up with the server.
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    Game.Play().WaitUntil("the server knows",
                          [&] { return OnServer().CurrentStepUid.Uid == FtueMainMission0Match3; });
    WaitForBattle(Game);
    Game.Play().WaitUntil("the step is active", [&] { return Game.Server.Journal.Count(Activate) > 0; });
    // Leaves time for surplus requests to arrive before they are counted.
    Game.Play().Wait(1);
    // Two requests to go on, the lost one and its repetition, but a single activation: that of the
    // following step. A second activation would mean that the missed step was shown again.
    EXPECT_EQ(Game.Server.Journal.Count(Next), 2U);
    EXPECT_EQ(Game.Server.Journal.Count(Activate), 1U);
    PlayUntil(FtueMainMission0PowerMove);
    Game.TakeErrors();
}

TEST_F(Tutorial, ALinkWaitsForItsEndAndAsksNobodyToQuit) {
    Game.Start();
    PlayUntil(FtueMainRosterEnter);
    // The link comes in the middle of the tutorial and has to wait until the end.
    Application::DeepLinkActivated()("mirovantis://Mailbox");
    PlayToTheEnd();
    // He may see first what the last step has brought.
    FollowTutorial(Game, [&] {
        // Checked on every poll, so the question may not appear even for a moment on the way to
        // the mailbox.
        EXPECT_FALSE(Game.Play().Sees("ModalTwoChoicesPopupView"));
        return Game.Play().Sees("MailBoxView");
    });
}

TEST_F(Tutorial, TouchesBesideThePointerDoNothing) {
    Game.Start();
    PlayUntil(FtueMainMission0PowerMove);
    Game.Play().WaitFor("TutorialView/Press");
    // While input is blocked no touch would get through, and the test would prove nothing about
    // the pointer.
    Game.Play().WaitUntilGone("TutorialView/BlockInput");
    // One touch on a hero's portrait and one drag elsewhere on the screen, both beside the
    // pointer.
    Game.Play().TapAt(Game.Play().CenterOf("PlayerPortrait1"));
    Game.Play().DragFrom({270, 300}, {70, 0});
    EXPECT_TRUE(Model().IsAtStep(FtueMain, FtueMainMission0PowerMove));
    // A special that is still full shows that the tap on the portrait didn't set it off.
    EXPECT_TRUE(WaitForBattle(Game).Model.PlayerTeam.All().front()->Special().IsFull());
}

// The gem beside the one to move may begin the move, too. Swiped away from it, it once left the script's next
// gem out.
TEST_F(Tutorial, AForcedMoveGoesNoOtherWay) {
    Game.Start();
    PlayUntil(FtueMainMission1Match4);
    Game.Play().WaitFor("TutorialView/Hand");
    const GridView& board = *FindComponent<GridView>();
    const auto pixelOf = [&](Vector2Int cell) {
        return board.GetCamera()->WorldToScreenPoint(board.GetPositionForCoordinates(cell)).XY();
    };
    Game.Play().WaitUntilGone("TutorialView/BlockInput");
    // The move asked for swaps {4, 1} and {4, 2}. This drag begins at the right neighbour but goes
    // on to {4, 3}, so it must be refused.
    Game.Play().DragFrom(pixelOf({4, 2}), pixelOf({4, 3}) - pixelOf({4, 2}));
    Game.Play().Wait(1);
    EXPECT_TRUE(Model().IsAtStep(FtueMain, FtueMainMission1Match4));
    // Playing on to the victory shows that the scripted gems still come as planned.
    PlayUntil("ftue-victory");
}

/// Between two steps of the first one, a player who does as he likes.
struct HastyPlayer : Tutorial {
    void PlayToTheTownBefore(std::string_view step) {
        Game.Start();
        PlayUntil(step);
        Game.Play().WaitUntil("he is in town", [&] {
            // There may be no home context yet, for instance during a battle, so the pointer is
            // tested before it is asked.
            const auto ways = AHomeContext::TryGet<IHomeNavigationController>();
            return ways && ways->IsContextActive(ContextId::MainHub) && !ways->IsLoading();
        });
    }
    static IHomeNavigationController& Ways() { return *AHomeContext::TryGet<IHomeNavigationController>(); }
};

TEST_F(HastyPlayer, FindsTheWordsAgainThatATooltipHasTakenAlong) {
    PlayToTheTownBefore(FtueMainRosterEnter);
    // The tooltip has to come after the step has become active, as only then are there words for
    // it to take away.
    Game.Play().WaitUntil("it begins to speak", [&] { return Model().CurrentStepActive; });
    RuntimeHook::StartCoroutine(AHomeContext::TryGet<ITooltipService>()->ShowCharacterTooltip(
        Game.Get<RosterModel>()->GetCharacter("9i4x4g3u")));
    Game.Play().WaitFor("CharacterTooltipView");
    Game.Play().Wait(1);
    Game.Play().Tap("CharacterTooltipView/Dialog/Close");
    Game.Play().WaitUntilGone("CharacterTooltipView");
    // With the tooltip gone, the pointer must come back by itself.
    Game.Play().WaitFor("TutorialView/Press");
    PlayUntil(FtueMainRosterPoltrane);
}

TEST_F(HastyPlayer, IsLedOnFromWhereHeHasGone) {
    PlayToTheTownBefore(FtueMainRosterEnter);
    // Goes to the roster without the tutorial's pointer. The tutorial takes that as the step done
    // and moves on to the next.
    Ways().SwitchContext(ContextId::Roster);
    Game.Play().WaitFor("TutorialView/Press");
    EXPECT_TRUE(Model().IsAtStep(FtueMain, FtueMainRosterPoltrane));
    Game.Play().WaitUntilGone("TutorialView/BlockInput");
    // Leaving again takes the tutorial back to the step that points at the roster, so steps can go
    // backwards as well as forwards.
    Ways().SwitchContext(ContextId::MainHub);
    Game.Play().WaitUntil("the town says where to go",
                          [&] { return Model().IsAtStep(FtueMain, FtueMainRosterEnter); });
    PlayToTheEnd();
}

TEST_F(HastyPlayer, CanGoBackFromAMissionThatHeMayNotFightYet) {
    PlayToTheTownBefore(FtueMainRosterEnter);
    // One waits for a view, the other for an animation, as that of this screen.
    for (const std::string_view step : {FtueMainRosterEnter, std::string_view("ftue-train")}) {
        SCOPED_TRACE(step);
        PlayUntil(step);
        Ways().SwitchContext(ContextId::LivingWorld);
        WaitForMap(Game);
        // The map may open inside a chapter already, in which case there is no node to tap.
        if (!Game.Play().Sees("CampaignView")) OpenChapter(Game, "node-docks");
        TapOnMap(Game, "mission-docks-2");
        Game.Play().Tap("CampaignDetailedMissionNodePopupView/Start");
        Game.Play().WaitFor("PreBattleView");
        // The close button is of no use until input is free again.
        Game.Play().WaitUntilGone("PreBattleView/BlockInput");
        Game.Play().Tap("BottomNavigationBarView/Close");
        Game.Play().WaitUntilGone("PreBattleView");
        // Back to the hub, so that the next step in the loop begins from the same place.
        Ways().SwitchContext(ContextId::MainHub);
    }
}

TEST_F(HastyPlayer, IsntHeldUpByWordsThatCameTooLate) {
    PlayToTheTownBefore("hhnvlh71");
    Game.Play().WaitFor("TutorialView/Continue");
    Game.Play().WaitUntilGone("TutorialView/BlockInput");
    // Slows navigation down so that the two taps below come before the next words can appear.
    Game.DelayNavigation();
    Game.Play().Tap("TutorialView/Continue");
    for (const char* const way : {"MainHubView/Quests", "Badges/Inventory"})
        Game.Play().TapAt(Game.Play().CenterOf(way));
    // The second tap has won: the player stands in the inventory, and after closing it the
    // tutorial has to find him again.
    Game.Play().WaitFor("InventoryView");
    Game.Play().Wait(1);
    Game.Play().Tap("BottomNavigationBarView/Close");
    Game.Play().WaitUntilGone("InventoryView");
    PlayToTheEnd();
}

TEST_F(HastyPlayer, IsLedOnWhenHeOpensAHeroASecondTime) {
    PlayToTheTownBefore(FtueMainRosterEnter);
    PlayUntil("ftue-equip");
    // Follows the pointer once and then closes the screen instead of going on, so the tutorial has
    // to send him there a second time.
    Game.Play().Tap("TutorialView/Press");
    Game.Play().Tap("BottomNavigationBarView/Close");
    PlayToTheEnd();
}

TEST_F(HastyPlayer, IsLedOnOnceHeHasLookedAtAHero) {
    PlayToTheTownBefore(FtueMainRosterEnter);
    PlayUntil("ftue-train");
    Game.Play().Tap("TutorialView/Press");
    Game.Play().WaitUntilGone("TutorialView");
    // Looks at the hero in the middle of the step; closing the screen must bring the pointer back.
    Game.Play().Tap("CharacterManagementView/Page/BeautyShot");
    Game.Play().Wait(2);
    Game.Play().Tap("BottomNavigationBarView/Close");
    Game.Play().WaitFor("TutorialView/Press");
    PlayToTheEnd();
}

TEST_F(HastyPlayer, IsAskedForNoGearOfAHeroWhomHeHasnt) {
    PlayToTheTownBefore(FtueMainRosterEnter);
    PlayUntil("ftue-train");
    Game.Play().Tap("TutorialView/Press");
    Game.Play().WaitUntilGone("TutorialView");
    // Gives time to switch to another hero while the tutorial has already begun the next step for
    // this one.
    Game.DelayNavigation(200);
    Game.Play().WaitUntil("it begins to speak", [&] { return Model().CurrentStepActive; });
    Game.Play().Tap("Stage/Previous");
    // The summon button tells that this hero isn't owned, so he can't wear any gear.
    Game.Play().WaitFor("CharacterManagementView/Summon");
    Game.Play().Tap("TutorialView/Press");
    Game.Play().Wait(1);
    Game.Play().Tap("BottomNavigationBarView/Close");
    PlayToTheEnd();
}

TEST_F(HastyPlayer, IsntAskedForWhatHeCantPay) {
    PlayToTheTownBefore(FtueMainRosterEnter);
    // Written on the server only; the restart below brings the empty purse to the client. The
    // tutorial must then reach its end without the steps that cost credits.
    Game.Server.Run(Game.AccountId(),
                    [](StandIn::Call& call) { call.Own<ResourceState>().Resources.Set(CreditsUid, 0); });
    Game.Start();
    PlayToTheEnd();
}

TEST_F(HastyPlayer, IsntAskedForWhatHeHasDone) {
    PlayToTheTownBefore(FtueMainLivingWorldEnter);
    const auto& quest = Game.Get<QuestsModel>()->AllQuestModelsById()[FtueQuestId];
    // Claims the quest past the tutorial that was about to ask for it, and waits until the claim
    // is through.
    Game.Ended(Game.Get<ClaimService>()->ClaimQuest(quest)).Wait();
    Ways().SwitchContext(ContextId::Roster);
    Game.Play().WaitFor("RostersView");
    // Coming back to the hub makes the tutorial look again, and with nothing left to ask for it
    // ends.
    Ways().SwitchContext(ContextId::MainHub);
    Game.Play().WaitUntil("it has ended", [&] { return Model().IsTutorialCompleted(FtueMain); });
}

TEST_F(Tutorial, TheFirstBossIsKeptForTheSynergy) {
    Game.Start();
    // The step must be active too, since the rule under test belongs to this moment of the battle.
    FollowTutorial(
        Game, [&] { return Model().IsAtStep(FtueMain, FtueMission0Synergy) && Model().CurrentStepActive; });
    IBattleCharacterModel& boss = *WaitForBattle(Game).Model.EnemyTeam.Active().front();
    boss.Health() = StatModel(1000, 400);
    const BattleTutorial rules(Game.Get<ITutorial>(), Game.Get<TutorialModel>());
    // Probes the limit from both sides. 149 damage isn't enough and 150 is: 400 - 150 = 250, a
    // quarter of 1000. The rule thus speaks up well before the health is used up.
    DamageInfo hit = DamageInfo::Simple(nullptr, boss, ColorType::Red, 149);
    EXPECT_FALSE(rules.IsEpicMorvokhGonnaDie(hit));
    hit.Damage = 150;
    EXPECT_TRUE(rules.IsEpicMorvokhGonnaDie(hit));
    // The same damage dealt by an ability doesn't count.
    hit.IsAbility = true;
    EXPECT_FALSE(rules.IsEpicMorvokhGonnaDie(hit));
}

/// One that is due, and a player who does something else with it.
struct LaterTutorialGoneWrong : Tutorial {
    void StartWith(std::string_view uid, int level, std::string_view nextMission,
                   const std::function<void(StandIn::Call&)>& more = {}) {
        Game.SkipsTutorials = true;
        Game.ShowsShellPopups = false;
        Game.Start();
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
            StandIn::CompleteTutorials(call, std::array{uid});
            SetPlayerLevel(call, level);
            WinMissionsBefore(call, nextMission);
            // Runs last, so a test can undo part of what was set above, such as the claimed level.
            if (more) more(call);
        });
        Game.Start();
    }
};

TEST_F(LaterTutorialGoneWrong, NobodySpeaksInTheFirstDuelNorOfAPrizeAfterItIsLost) {
    StartWith(FtuePvp, 4, "mission-docks-1");
    FollowTutorial(Game, [&] { return Model().IsAtStep(FtuePvp, FtuePvpClaimTier); });
    WaitForBattle(Game);
    // Long enough for words to appear if there were any.
    Game.Play().Wait(5);
    EXPECT_FALSE(Game.Play().Sees("TutorialView"));
    LoseBattle(Game);
    LeaveResults(Game);
    // After a defeat the step about the prize is passed over and the tutorial counts as completed.
    Game.Play().WaitUntil("it has ended", [&] { return Model().IsTutorialCompleted(FtuePvp); });
    Game.Play().Wait(1);
    EXPECT_FALSE(Game.Play().Sees("TutorialView"));
    // Nothing may cover the arena any more, so its button can be tapped.
    Game.Play().Tap("PvpCasualMainView/FindOpponent");
}

TEST_F(LaterTutorialGoneWrong, OfALevelThatTheServerRefusesItNeedsOnlyWhatThatWouldOpen) {
    constexpr int ArenasLevel = 4;
    // At 4 the refused level is the one that opens the arena, so no tutorial may show. At 5 the
    // arena's level is already claimed and only a later one is refused, so the tutorial must show.
    for (const int refused : {ArenasLevel, ArenasLevel + 1}) {
        SCOPED_TRACE(refused);
        // Leaves the highest level unclaimed, so that the game asks for it at the next start and
        // is refused.
        StartWith(FtuePvp, refused, "mission-docks-1",
                  [&](StandIn::Call& call) { --call.Own<PublicPlayerState>().LastClaimedLevelIndex; });
        Game.Server.Faults.Refuse("hv.player.levelUp", "UnsupportedFailure", StandIn::Faults::Always);
        // Set after StartWith, which turns the popups off.
        Game.ShowsShellPopups = true;
        Game.Start();
        Game.Play().Wait(5);
        EXPECT_EQ(Game.Play().Sees("TutorialView"), refused > ArenasLevel);
        EXPECT_FALSE(Game.TakeErrors().empty());
    }
}

TEST_F(LaterTutorialGoneWrong, ALinkLeadsAwayAtOnceAndItGoesOnWhenThePlayerIsBack) {
    const auto leadAwayFrom = [&](std::string_view tutorial, std::initializer_list<std::string_view> steps) {
        for (const std::string_view step : steps) {
            SCOPED_TRACE(step);
            FollowTutorial(Game, [&] { return Model().IsAtStep(tutorial, step); });
            Game.Play().WaitFor("TutorialView/Press");
            // A later tutorial lets the link through at once, unlike the first one, which makes it
            // wait.
            Application::DeepLinkActivated()("mirovantis://Quests");
            Game.Play().WaitFor("QuestsView");
            Game.Play().Wait(1);
            // Not just hidden: the model itself may not count as being in a tutorial while the
            // player is elsewhere.
            EXPECT_FALSE(Game.Play().Sees("TutorialView") || Model().IsInTutorial());
            Game.Play().Back();
            Game.Play().WaitFor("TutorialView/Press");
        }
    };
    StartWith(FtuePvp, 4, "mission-docks-1");
    leadAwayFrom(FtuePvp, {"svlj54px", "ftue-find-opponent"});
    StartWith(FtueChoiceMissions, 3, "mission-market-1");
    // This tutorial plays on the map, so the map is opened before its steps are followed.
    OpenMap(Game);
    leadAwayFrom(FtueChoiceMissions, {"ftue-scanner", "nk4vk16l"});
}

TEST_F(LaterTutorialGoneWrong, ALostBattleCanBeTriedAgainWhileItWaitsInTheTown) {
    StartWith(FtueBattlePass, 2, "mission-docks-2");
    OpenMap(Game);
    Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) { SetPlayerLevel(call, 3); });
    // Waited for here, so the tutorial is already due in town when the battle begins.
    Game.Ended(Game.Get<ITutorial>()->OnRequirementChanged()).Wait();
    OpenChapter(Game, "node-docks");
    TapOnMap(Game, "mission-docks-2");
    Game.Play().Tap("CampaignDetailedMissionNodePopupView/Start");
    Game.Play().Tap("Recommend");
    Game.Play().Tap("PreBattleView/Main");
    LoseBattle(Game);
    // A tutorial waiting elsewhere must not keep the player from trying again; a new battle has to
    // come up.
    PressOnResults(Game, "Replay");
    Game.Play().WaitUntilGone("DefeatScreen");
    WaitForBattle(Game);
}

TEST_F(LaterTutorialGoneWrong, TheWayToWhatTheScannerFindsIsShownOnTheMapAlone) {
    StartWith(FtueChoiceMissions, 4, "mission-market-1");
    OpenMap(Game);
    FollowTutorial(Game, [&] { return Model().IsAtStep(FtueChoiceMissions, FtueChoiceMissionsLandmarkTap); });
    // Covers the map with another screen. The pointer belongs to a place on the map and has to
    // stay away until that screen is closed.
    Game.Play().Tap("TopBarView/Portrait");
    Game.Play().Wait(5);
    EXPECT_FALSE(Game.Play().Sees("TutorialView"));
    Game.Play().Tap("BottomNavigationBarView/Close");
    PlayToTheEnd(FtueChoiceMissions);
}

TEST_F(LaterTutorialGoneWrong, WhoHasUsedTheScannerUpIsNotAskedToScan) {
    StartWith(FtueChoiceMissions, 3, "mission-market-1", [](StandIn::Call& call) {
        // With no scanner energy left the tutorial can't ask for a scan, so it ends without
        // showing anything.
        call.Own<ResourceState>().Resources.Set(
            PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Scanner), 0);
    });
    OpenMap(Game);
    Game.Play().WaitUntil("it has ended", [&] { return Model().IsTutorialCompleted(FtueChoiceMissions); });
    EXPECT_FALSE(Game.Play().Sees("TutorialView"));
}

// One case for the LaterTutorials suite: which tutorials, and the level and mission at which they
// become due. Name also ends the test's name, through PrintTo and PrintToStringParamName, so it
// must be unique and made of letters, digits or underscores.
struct LaterTutorial {
    const char* Name;
    /// They come one after the other.
    std::vector<std::string_view> Uids;
    int Level;
    std::string_view NextMission;
    // Whether the test opens the map before it plays them.
    bool IsOnTheMap;

    friend void PrintTo(const LaterTutorial& tutorial, std::ostream* out) { *out << tutorial.Name; }
};

class LaterTutorials : public Tutorial, public testing::WithParamInterface<LaterTutorial> {};

TEST_P(LaterTutorials, BeginWhenTheirTimeHasComeAndCanBePlayedToTheirEnd) {
    const LaterTutorial& later = GetParam();
    Game.SkipsTutorials = true;
    Game.ShowsShellPopups = false;
    Game.Start();
    Game.Server.Run(Game.AccountId(),
                    [&](StandIn::Call& call) { StandIn::CompleteTutorials(call, later.Uids); });
    Game.Start();
    // Open tutorials alone aren't enough; at this level none of them may begin.
    EXPECT_FALSE(Model().IsInTutorial());

    // Now level and missions are raised to where the tutorials are due, and the next start has to
    // find that out.
    Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
        SetPlayerLevel(call, later.Level);
        WinMissionsBefore(call, later.NextMission);
    });
    Game.Start();
    if (later.IsOnTheMap) OpenMap(Game);
    // In the order of the list, as the second of a pair only follows when the first has ended.
    for (const std::string_view uid : later.Uids)
        PlayToTheEnd(uid, fmt::format("tutorial/{}", later.Name));
    // No pointer may be left over after the last one.
    EXPECT_FALSE(Game.Play().Sees("TutorialView/Flow/Pointer"));
}

// Without a prefix the tests are named after the suite and the case alone, for example with /Pvp
// at the end.
INSTANTIATE_TEST_SUITE_P(
    , LaterTutorials,
    testing::Values(LaterTutorial{"BattlePass", {FtueBattlePass}, 3, "mission-docks-1", false},
                    LaterTutorial{"Choices", {FtueChoiceMissions}, 3, "mission-market-2", true},
                    LaterTutorial{"Pvp", {FtuePvp}, 4, "mission-docks-1", false},
                    LaterTutorial{"Aldrevant", {FtueAldrevant, FtueLocation}, 10, "mission-dunes-1", true}),
    testing::PrintToStringParamName());

// Nothing else would start a step after a restart.
TEST(TutorialContent, EveryTutorialBeginsAtACheckpointAndEachOfThoseCanBeStarted) {
    for (const auto& tutorial : SampleContent().Design().GetAll<TutorialData>()) {
        EXPECT_TRUE(tutorial->Steps.front()->IsCheckpoint) << *tutorial->Uid;
        for (const auto& step : tutorial->Steps) {
            // Reads as an implication: a checkpoint must either be a step that starts a battle or
            // be set off by entering a view. Steps that are no checkpoint pass as they are.
            EXPECT_TRUE(!step->IsCheckpoint || RecordCast<StartBattleTutorialStep>(step) ||
                        step->ActivationTrigger == TutorialActivationTrigger::EnterView)
                << *step->Uid;
        }
    }
}

}  // namespace
}  // namespace Havrel
