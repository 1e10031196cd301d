/*
 * Plays the quests screen through taps against a server that runs inside the test, then checks
 * what is shown, what was sent and what the account owns. Most tests start a session, bring in
 * progress with Achieve and claim the result. Holding, refusing or replacing the server's answer
 * shows the state between a tap and its reply: a quest stops being claimable at once and becomes
 * so again if the claim comes to nothing. Other tests cover the toasters, the Go buttons and what
 * a beginner finds locked. The last two need no session and check the navigation targets and the
 * templates alone.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "core/life/Ref.h"
#include "data/CampaignNodeData.h"
#include "data/DataReference.h"
#include "data/FeatureType.h"
#include "data/GachaResultPayload.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/LivingWorldNodeType.h"
#include "data/ObjectiveActionType.h"
#include "data/ObjectiveParameterType.h"
#include "data/ObjectiveResourceType.h"
#include "data/ObjectiveStateType.h"
#include "data/QuestClaimRequest.h"
#include "data/QuestClaimResponse.h"
#include "data/QuestType.h"
#include "data/SaleType.h"
#include "data/database/UidOf.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/time/TimeUtil.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/input/HitTest.h"
#include "engine/ui/input/InputDevice.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/quests/QuestTargets.h"
#include "game/features/quests/QuestsTemplates.h"
#include "game/features/quests/QuestsView.h"
#include "game/features/quests/lists/QuestItemViews.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/economy/objectives/ClaimService.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/economy/summons/SummonService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/notifications/NotificationModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/objectives/TaskModel.h"
#include "models/shop/ShopModels.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/loose/LooseJson.h"
#include "stand-in/world/Refusal.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/engine/kit/ElementPath.h"
#include "tests/game/services/hub-events/kit/Veteran.h"
#include "tests/game/ui/widgets/kit/Gallery.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using enum ObjectiveActionType;
using StandIn::Fact;
using Parameter = ObjectiveParameterType;

// The helpers look everything up anew on each call, so a test reads the state of that moment and
// not one from before a reply. Quest dereferences what it finds, so the id has to be one that the
// model knows. CanClaimAll reads the button itself and therefore needs the quests screen to be
// open.
struct Quests : Veteran {
    QuestModel& Quest(std::string_view id) { return *Game.Get<QuestsModel>()->AllQuestModelsById()[id]; }
    Ref<QuestsView> View() { return Game.Get<NavigationManager>()->Model().GetView<QuestsView>(); }
    void OpenTab(QuestType type) { Open({.Screen = HomeScreen::Quests, .QuestTab = type}); }
    bool CanClaimAll() { return Play().Get("QuestsView/ClaimAll").GetComponent<Button>()->IsInteractable(); }
};

TEST_F(Quests, AToasterLeadsToTheQuestWhoseClaimOpensTheMastersChest) {
    Start({{"credits", 0}});
    Achieve(Improve);
    Play().WaitFor("Toaster");
    // Asks what a touch at the card's centre would hit. The path is searched because the hit may
    // be a child of the toaster and not its root.
    const auto takesTouches = [&] {
        const GameObject* const touched = HitTest(Play().CenterOf("Toaster/Card"));
        return touched && PathOf(*touched).find("Toaster") != std::string::npos;
    };
    Play().Wait(0.2);
    EXPECT_FALSE(takesTouches()) << "On its way it takes a touch that was meant for what it crosses.";
    // The finger goes down in the corner, away from the card, and stays there while the check is
    // made. It has to be lifted before the tap on the card below.
    InputDevice::Press(0, {1, 1});
    Play().Wait(0.5);
    EXPECT_FALSE(takesTouches()) << "It takes the click from what is being pressed.";
    InputDevice::Release(0, {1, 1});
    Picture("quests/toaster");
    EXPECT_EQ(Play().TextOf("Toaster/Description"), "Train a hero");
    Play().Tap("Toaster/Card");
    Play().WaitFor("QuestsView/daily-training/Claim");
    EXPECT_EQ(View()->CurrentTab(), QuestType::Daily);
    Picture("quests/daily");

    Play().Tap("daily-training/Claim");
    CloseRewards();
    EXPECT_EQ(Amount("credits"), 500);
    EXPECT_THAT(TakeTracked(), Tells("daily_quest_completed", "daily-training"));
    EXPECT_FALSE(Play().Sees("daily-training"));

    // The claim of daily-training fills the master track far enough for its first chest. The chest
    // brings the credits from 500 to 1000, and then nothing is left for ClaimAll.
    Play().Tap("Master/QuestRewardTrackItem[0]");
    CloseRewards();
    EXPECT_EQ(Amount("credits"), 1000);
    EXPECT_FALSE(CanClaimAll());
    ExpectTheServersAmounts();

    Play().Back();
    Play().WaitUntilGone("QuestsView");
    EXPECT_TRUE(Play().Sees("TopBarView"));
}

TEST_F(Quests, YesterdaysIsNoLongerClaimedWhenTheGameWakesUp) {
    Start({{"credits", 0}});
    Achieve(Improve);
    OpenTab(QuestType::Daily);
    Play().WaitFor("daily-training/Claim");
    Play().Wait(3);
    // The place is remembered while the button is there. After a day has passed the row may no
    // longer offer it, and a tap by path would need to find it, whereas TapAt just touches the
    // point.
    const Vector2 claim = Play().CenterOf("daily-training/Claim");
    Game.PassTime(std::chrono::hours(24));
    Play().TapAt(claim);
    Game.WaitForAnswers();
    Play().Wait(1);
    // The quest has begun anew by the time of the tap, so no request may leave at all. It isn't
    // enough that the server would refuse it, which is why the errors are checked as well.
    EXPECT_EQ(Sent("hv.quests.claim"), 0u);
    EXPECT_EQ(Quest("daily-training").GetStateType(), ObjectiveStateType::InProgress);
    EXPECT_EQ(Game.TakeErrors(), std::vector<std::string>());
}

TEST_F(Quests, ToastersFollowEachOtherForThreeSecondsEach) {
    Start();
    // These defeats complete a quest of the pass and a milestone at once, so two toasters have to
    // queue.
    Achieve(Defeat, 25);
    std::vector<std::string> shown;
    for (int second = 0; second < 9; ++second) {
        Play().Wait(1);
        // One sample is taken after each second, and the first four letters of the heading tell
        // the two apart. Seconds 1 to 3 show the pass quest, 4 to 7 the milestone, and 8 and 9
        // nothing, which also proves that no third toaster follows.
        shown.push_back(Play().Sees("Toaster") ? Play().TextOf("Toaster/Heading").substr(0, 4) : "");
    }
    EXPECT_EQ(shown,
              (std::vector<std::string>{"Pass", "Pass", "Pass", "Mile", "Mile", "Mile", "Mile", "", ""}));
}

TEST_F(Quests, NoToasterAnnouncesWhatHasBeenClaimedMeanwhile) {
    Start();
    Achieve(Defeat, 25);
    Play().WaitFor("Toaster");
    // The first toaster is up and the milestone's is still to come when the milestone is claimed.
    Forget(Game.Get<ClaimService>()->ClaimAllMilestones());
    // By now the first toaster's three seconds are over, and an unclaimed milestone would be on
    // show, as the test above finds it from the fourth to the seventh second.
    Play().Wait(4.5);
    EXPECT_FALSE(Play().Sees("Toaster"));
}

TEST_F(Quests, NoToasterAnnouncesAQuestOfThePassToABeginner) {
    StartWith({});
    Achieve(Defeat, 25);
    // Without this the test would also pass if the defeats had completed no pass quest at all.
    EXPECT_GT(Game.Get<QuestsModel>()->GetClaimableQuestCountForQuestType(QuestType::BattlePass), 0);
    for (int second = 0; second < 5; ++second) {
        Play().Wait(1);
        // Other toasters may appear for a beginner, so only the heading of the pass is ruled out.
        if (Play().Sees("Toaster")) EXPECT_NE(Play().TextOf("Toaster/Heading"), "Pass quest complete");
    }
}

TEST_F(Quests, AToasterMakesWayForAMissionsCinematic) {
    Start();
    // The mission is searched for by its cinematic and not named, so the content may move it. The
    // last match is kept, and the test stops at the assertion if the map has none.
    std::shared_ptr<const LivingWorldMission> filmed;
    for (const auto& node :
         *Game.Get<IDatabaseService>()->Get<LivingWorldLocationData>("map-verrowick")->CampaignNodes) {
        for (const auto& mission : node->Missions) {
            if (mission->CinematicStart) filmed = mission;
        }
    }
    ASSERT_TRUE(filmed);
    Achieve(Improve);
    Play().WaitFor("Toaster");
    Game.Get<LivingWorldService>()->StartMission({.Mission = filmed});
    // Nothing is waited for after StartMission, so the toaster has to be gone as soon as the call
    // returns.
    EXPECT_FALSE(Play().Sees("Toaster"));
}

TEST_F(Quests, AClaimThatFailsCanBeMadeAgain) {
    Start();
    OpenTab(QuestType::Daily);
    Achieve(Improve);
    // Only one call is refused: the second tap further down sends the same request and succeeds.
    Game.Server.Faults.Refuse("hv.quests.claim");
    Play().Tap("daily-training/Claim");
    // Both conditions are needed. Before the request has left the quest is still visible, so
    // visibility alone could be true too early.
    Play().WaitUntil("it is claimable again",
                     [&] { return Sent("hv.quests.claim") == 1 && Quest("daily-training").IsVisible(); });
    // The refusal is expected, so the errors it has caused are taken out here.
    Game.TakeErrors();
    EXPECT_TRUE(CanClaimAll());

    Play().Tap("daily-training/Claim");
    CloseRewards();
    EXPECT_EQ(Quest("daily-training").GetStateType(), ObjectiveStateType::Claimed);
}

TEST_F(Quests, AClaimThatFailsAfterAnotherReplyHasComeIsNoClaim) {
    Start();
    OpenTab(QuestType::Daily);
    Achieve(Improve);
    // The server's own handling of the claim is replaced by a refusal, and the hold below keeps
    // that refusal back until the test releases it.
    Game.Server.Answer([](StandIn::Call&, const QuestClaimRequest&, QuestClaimResponse&) {
        throw StandIn::Refusal("FailedToFindClaimableQuest");
    });
    Game.Server.Faults.Hold("hv.quests.claim");
    Play().Tap("daily-training/Claim");
    WaitUntilSent("hv.quests.claim");
    // This progress arrives while the claim is still under way. It must neither make the quest
    // claimable again nor settle the claim, since only the claim's own reply decides that.
    Achieve(CollectStars, 20);
    EXPECT_FALSE(Quest("daily-training").IsClaimable());
    Release("hv.quests.claim");
    // The refusal has to undo the mark on the quest even though the quests were updated after the
    // tap.
    EXPECT_TRUE(Quest("daily-training").IsClaimable());
    Game.TakeErrors();
}

TEST_F(Quests, AReplyThatChangesNoQuestIsNoClaim) {
    Start();
    OpenTab(QuestType::Daily);
    Achieve(Improve);
    // The call succeeds but the response stays empty. Success alone is thus not taken for a claim:
    // the quest has to come back as claimable, with no reward popup and no analytics event.
    Game.Server.Answer([](StandIn::Call&, const QuestClaimRequest&, QuestClaimResponse&) {});
    Play().Tap("daily-training/Claim");
    Play().WaitUntil("it is claimable again",
                     [&] { return Sent("hv.quests.claim") == 1 && Quest("daily-training").IsClaimable(); });
    // Gives a popup the time to open, since its absence proves nothing straight after the reply.
    Settle();
    EXPECT_FALSE(Play().Sees("RewardPopupView"));
    EXPECT_THAT(TakeTracked(), testing::Not(Tells("daily_quest_completed")));
}

TEST_F(Quests, ItOpensWhereThereIsSomethingToClaimAndClaimsEveryThreshold) {
    Start({{"gems", 0}});
    Achieve(CollectStars, 20);
    // None names no tab, so the view has to choose one itself. The stars have made a lifetime
    // quest claimable, and that tab is expected.
    OpenTab(QuestType::None);
    EXPECT_EQ(View()->CurrentTab(), QuestType::Lifetime);
    Picture("quests/lifetime");

    // Holding the reply makes the time between tap and answer observable. In it the quest must not
    // be claimable, or a second tap could ask for the same thresholds again.
    Game.Server.Faults.Hold("hv.quests.claimall");
    Play().Tap("QuestsView/ClaimAll");
    WaitUntilSent("hv.quests.claimall");
    EXPECT_FALSE(Quest("lifetime-stars").IsClaimable()) << "no threshold could be claimed once more";
    Release("hv.quests.claimall");
    CloseRewards();
    // The account began with no gems, so 70 is the sum of all thresholds that 20 stars have
    // reached. The row then moves on to the next goal, which is 45.
    EXPECT_EQ(Amount("gems"), 70);
    EXPECT_EQ(Play().TextOf("lifetime-stars/Progress"), "20/45");
    EXPECT_FALSE(CanClaimAll());

    Play().Tap("Tabs/Basic");
    Play().Tap("SubTabs/Weekly");
    EXPECT_TRUE(Play().Sees("WeeklyCountdown"));
    EXPECT_FALSE(Play().Sees("DailyCountdown"));
}

TEST_F(Quests, ClaimAllTakesTheChestsAlong) {
    Start({{"basic-piece", 0}});
    OpenTab(QuestType::Daily);
    Achieve(Improve);
    // Claiming this one quest alone makes a chest of daily-master claimable before ClaimAll is
    // used.
    Play().Tap("daily-training/Claim");
    CloseRewards();
    EXPECT_TRUE(Quest("daily-master").IsClaimable());
    // A purchase and three wins add further claimable quests. ClaimAll therefore has to take
    // quests, the chest that is open already and those that the claimed quests open.
    Achieve(Purchase);
    Achieve(Win, 3);
    Game.Server.Faults.Hold("hv.quests.claimall");
    Play().Tap("QuestsView/ClaimAll");
    WaitUntilSent("hv.quests.claimall");
    EXPECT_FALSE(Quest("daily-master").IsClaimable()) << "no chest could be claimed once more";
    Release("hv.quests.claimall");
    CloseRewards();
    // Counted from zero, the pieces show that no chest was left out. The two checks below make
    // sure that none was opened by the claims and then left behind.
    EXPECT_EQ(Amount("basic-piece"), 8);
    EXPECT_FALSE(Quest("daily-master").IsClaimable());
    EXPECT_FALSE(CanClaimAll());
    ExpectTheServersAmounts();
}

TEST_F(Quests, MilestonesGoOnCountingAfterTheScreenWasOpenedTwice) {
    Start({{"credits", 0}});
    for (int visit = 0; visit < 2; ++visit) {
        OpenTab(QuestType::Milestone);
        // Only the first visit is left again. The second stays open, so the progress that follows
        // has to reach a screen that has been built twice.
        if (visit == 0) Ways()->Leave(HomeScreen::Quests);
    }
    Achieve(Defeat, 40);
    // The spending of 8 names both the kind of resource and the very item, as a scoring rule can
    // ask for either.
    Achieve(SpendResource, 8,
            {Fact(Parameter::ResourceType, ObjectiveResourceType::Metatopes),
             {Parameter::Metatope, UidOf("tonic-medium")}});
    Picture("quests/milestones");

    Play().Tap("arms-race/ScoringRules");
    Play().WaitFor("MilestoneEventScoringRulesPopupView");
    Picture("quests/scoring-rules");
    EXPECT_EQ(Play().TextOf("MilestoneEventScoringRuleView[1]/Points"), "50");
    Play().Back();

    // A single claim takes one threshold. The row still reads 40/40 afterwards, because the next
    // goal, also reached with 40 defeats, waits to be claimed.
    Play().Tap("clean-sweep/Claim");
    WaitForAmount("credits", 2000);
    EXPECT_EQ(Play().TextOf("clean-sweep/Progress"), "40/40");

    // The rest is claimed in one request, which has a name of its own for milestones. It adds 3000
    // credits to the 2000, and clean-sweep moves on to its goal of 100.
    Play().Tap("QuestsView/ClaimAll");
    CloseRewards();
    EXPECT_EQ(Sent("hv.milestoneEvents.claimall"), 1u);
    EXPECT_EQ(Amount("credits"), 5000);
    EXPECT_EQ(Play().TextOf("clean-sweep/Progress"), "40/100");
    EXPECT_FALSE(CanClaimAll());
    ExpectTheServersAmounts();
}

TEST_F(Quests, PurchasesRecruitsAndNewStarsCount) {
    Start({{"gems", 5000}});
    const auto points = [&](const char* id) { return Quest(id).Progress().GetPoints(); };
    const auto& offers = Game.Get<ShopModels>()->ItemShopModel->AvailableOffers;
    // Ended returns the finished task, so the purchase is over before the points are read.
    EXPECT_TRUE(Game.Ended(Game.Get<ShopService>()->BuyOffer(**offers.Find("coin-purse"))).Result().IsDone());
    EXPECT_EQ(points("daily-shopping"), 1);

    const auto banner = GachaUtil::GetGachaEventById(*AppContext::Binder(), "premium");
    ASSERT_TRUE(banner);
    const SummonReceipt summon = Game.Ended(Game.Get<SummonService>()->Summon(*banner, 10, false)).Result();
    const auto recruits =
        std::ranges::count_if(summon.PulledCharacters, [](const auto& pull) { return pull->NewRecruit; });
    EXPECT_TRUE(summon.IsDone());
    // With 3 new recruits among the pulls the quest stands at 3, with 8 it stands at 6. The
    // expectation is computed from the receipt because the test doesn't fix what is pulled.
    EXPECT_EQ(points("lifetime-heroes"), std::min<std::ptrdiff_t>(recruits, 6))
        << "duplicates don't count; six is the last goal";

    // The battle is played through the screens, from the map to the results, so that the points
    // come from a real win and not from Achieve.
    OpenMap(Game);
    OpenChapter(Game, "node-docks");
    TapOnMap(Game, "mission-docks-1");
    Play().Tap("CampaignDetailedMissionNodePopupView/Start");
    Play().Tap("Recommend");
    Play().Tap("PreBattleView/Main");
    WinBattle(Game);
    LeaveResults(Game);
    EXPECT_EQ(points("daily-wins"), 1);
    // How many stars the win earns is left open, so any number from one to three will do, while
    // the win itself counts exactly once.
    EXPECT_THAT(points("lifetime-stars"), testing::AllOf(testing::Ge(1), testing::Le(3)));
}

TEST_F(Quests, GoLeadsToTheShopAndToTheChallenges) {
    Start();
    OpenTab(QuestType::Weekly);
    Play().Tap("weekly-challenges/Go");
    Play().WaitFor("ChallengeEventView");
    Play().Back();
    // The challenges have to be gone before the next tab is opened, or the taps could meet a
    // screen that is still leaving.
    Play().WaitUntilGone("ChallengeEventView");

    OpenTab(QuestType::Daily);
    Play().Tap("daily-shopping/Go");
    Play().WaitFor("ItemShopView");
    // Go replaces the quests screen: it must not lie open beneath the shop.
    EXPECT_FALSE(Ways()->FindScreen(HomeScreen::Quests));
}

TEST_F(Quests, GoTellsABeginnerWhatIsStillLocked) {
    StartWith({});
    OpenTab(QuestType::Weekly);
    Play().Tap("weekly-challenges/Go");
    Play().WaitFor("FloatingNotificationObject/Text");
    EXPECT_EQ(Play().TextOf("FloatingNotificationObject/Text"), "Requires player level 2");
    // Leaves time for a change of screen, so that the check below shows that the beginner really
    // stays on the quests.
    Play().Wait(1);
    EXPECT_TRUE(Play().Sees("QuestsView"));
}

TEST_F(Quests, GoLeadsFromTheTownToTheMapWhateverTheMissionsAre) {
    const std::string villains(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain));
    // The first task goes through fmt::format, so its braces are doubled. The second is a plain
    // string and has single ones. Both are later inserted as arguments, where braces are no longer
    // interpreted.
    const std::pair<std::string, std::string> tasks[] = {
        {"villains", fmt::format(R"({{"action": "win", "missionfaction": "{}"}})", villains)},
        {"strongholds", R"({"action": "win", "missiontype": "stronghold"})"}};
    // The two quests are put into the schedule before Start, so that the session finds them when
    // it begins.
    Game.Server.Run(0, [&](StandIn::Call& call) {
        for (const auto& [id, task] : tasks) {
            // The only goal is 9 and nothing has been won yet, so the quests stay unfinished and
            // their rows offer Go.
            const std::string quest = fmt::format(
                R"({{"token": {{"tokenid": "{}"}}, "type": "lifetime", "task": {},
                     "tresholds": [{{"treshold": 9, "rewards": []}}]}})",
                id, task);
            // The quest runs from one millisecond before the test's clock begins until a day after
            // it, so it is active throughout.
            StandIn::ScheduleOf(call).Add(LooseMap{{"event", "QuestDefaultEvent"},
                                                   {"id", id},
                                                   {"start", TestGame::StartOfTime - 1},
                                                   {"end", TestGame::StartOfTime + TimeUtil::DaysToMsLong},
                                                   {"data", ParseJson(quest)}});
        }
    });
    Start();
    for (const std::string id : {"Quest_FTUE_WinHero_1", "villains", "strongholds"}) {
        OpenTab(QuestType::Lifetime);
        Play().Tap(id + "/Go");
        WaitForMap(Game);
        EXPECT_FALSE(Ways()->FindScreen(HomeScreen::Quests)) << id;
        // The map must have used up the command that brought the player there. One left over could
        // steer a screen opened later.
        EXPECT_FALSE(AHomeContext::TryGet<ControllerCommandsModel>()->HasCommand()) << id;
        // Each round has to set out from the town, so the map is left before the next quest is
        // tried.
        Ways()->SwitchContext(ContextId::MainHub);
        Play().WaitFor("MainHubView");
    }
}

TEST_F(Quests, ThePassTabTellsABeginnerWhyItIsClosed) {
    StartWith({});
    Play().Tap("MainHubView/Quests");
    // The tap goes to the part of the tab that is there while it is locked. It has to answer with
    // a notice that names the level and leave the current tab as it was.
    Play().Tap("Tabs/BattlePass/Disabled");
    EXPECT_THAT(Play().TextOf("FloatingNotificationObject/Text"), testing::HasSubstr("3"));
    EXPECT_NE(View()->CurrentTab(), QuestType::BattlePass);

    Achieve(Defeat, 25);
    // The pass does have something to claim here, which gives the sum below its meaning: the badge
    // counts daily, weekly and lifetime quests but leaves out those of the locked pass.
    EXPECT_GT(Game.Get<QuestsModel>()->GetClaimableQuestCountForQuestType(QuestType::BattlePass), 0);
    const auto badges = Game.Get<NotificationModel>();
    EXPECT_EQ(badges->GetQuestsNotificationCount(),
              Game.Get<QuestsModel>()->GetClaimableQuestCountForQuestType(QuestType::Daily) +
                  Game.Get<QuestsModel>()->GetClaimableQuestCountForQuestType(QuestType::Weekly) +
                  Game.Get<QuestsModel>()->GetClaimableQuestCountForQuestType(QuestType::Lifetime));
}

TEST_F(Quests, AMasterQuestCanBeShownAsARow) {
    Start();
    OpenTab(QuestType::Daily);
    // The row is created under the footer by hand and then given its model. It is found by the
    // quest's id afterwards, and one step lets it update before its text is read.
    MasterQuestItemView& row =
        *Instantiate(TemplateOf<MasterQuestItemView>(), Play().Get("QuestsView/Footer").GetTransform());
    row.Initialize(Game.Get<QuestsModel>()->AllQuestModelsById()["daily-master"], {});
    Play().Step();
    EXPECT_EQ(Play().TextOf("Footer/daily-master/Progress"), "0/1");
}

TEST(QuestTargets, EachTaskLeadsToWhereItCanBeDone) {
    Stage stage;
    // Builds a task from an action, lets the caller narrow it by setting parameters on the object,
    // and only then makes the model from it. The helper any narrows nothing.
    const auto task = [](ObjectiveActionType action, auto narrow) {
        TaskObject object;
        object.ActionType = action;
        narrow(object);
        return TaskModel(object);
    };
    const auto any = [](TaskObject&) {};
    const auto spending = [&](ObjectiveResourceType type) {
        return task(SpendResource, [=](TaskObject& it) { it.ResourceTypeParameter = type; });
    };
    const auto asFaction = [&](std::string uid) {
        return task(Win, [=](TaskObject& it) {
            it.FactionParameter = FimbrelDataReference<CharacterFactionData>(uid);
        });
    };

    // Each row holds a task, the context it should lead to and the commands expected there,
    // written one after the other as name and parameter. An empty text means that the context is
    // opened without any command.
    const std::tuple<TaskModel, ContextId, std::string> cases[] = {
        {task(Purchase, any), ContextId::ItemShop, ""},
        {task(Purchase, [](TaskObject& it) { it.PurchaseParameter = SaleType::Recruitment; }),
         ContextId::Gacha, "GoToGacha()"},
        {task(Equip,
              [](TaskObject& it) { it.CharacterParameter = FimbrelDataReference<CharacterData>("ann"); }),
         ContextId::Roster, "GoToRoster()GoToCharacter(ann)"},
        {spending(ObjectiveResourceType::Gems), ContextId::ItemShop, ""},
        {spending(ObjectiveResourceType::Elements), ContextId::Roster, "GoToRoster()"},
        {spending(ObjectiveResourceType::PvpEnergy), ContextId::PvpCasual, "GoToPvp()"},
        {task(Battle, [](TaskObject& it) { it.FeatureParameter = FeatureType::Guild; }), ContextId::Guild,
         "GoToGuild()"},
        {task(Win, any), ContextId::LivingWorld, "GoToLivingWorld()"},
        {asFaction(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain))),
         ContextId::LivingWorld, "GoToNode(Campaign/Villain)"},
        {asFaction("unknown"), ContextId::LivingWorld, "GoToNode(Campaign)"},
        {task(Win, [](TaskObject& it) { it.MissionTypeParameter = LivingWorldNodeType::Stronghold; }),
         ContextId::LivingWorld, ""},
    };
    for (int row = 0; const auto& [model, context, commands] : cases) {
        // For the task with the character ann two commands are found, and they join to
        // GoToRoster()GoToCharacter(ann). Their order counts, since the roster has to be reached
        // before the character in it.
        const NavigationTarget target = GetControllerCommands(model, SampleContent().Design());
        std::string found;
        for (const ControllerCommand& command : target.Commands)
            found += fmt::format("{}({})", command.Command, command.Parameter);
        EXPECT_EQ(std::pair(target.Context, found), std::pair(context, commands)) << "row " << row;
        ++row;
    }
    // Exactly one error is expected. The unknown faction still leads to the campaign, without a
    // faction in the parameter, but the failed lookup is reported.
    EXPECT_THAT(stage.TakeErrors(), testing::ElementsAre(testing::HasSubstr("'unknown' cannot be found")));
}

TEST(QuestsTemplates, AreShownInTheGallery) { ShowInGallery(QuestsTemplates()); }

}  // namespace

}  // namespace Havrel
