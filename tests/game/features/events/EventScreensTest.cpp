#include <cstdint>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <string>
#include <string_view>
#include <vector>

#include "data/CharacterGearTierRequirement.h"
#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteState.h"
#include "data/ObjectiveActionType.h"
#include "data/time/TimeUtil.h"
#include "engine/ui/controls/Button.h"
#include "game/features/events/EventsTemplates.h"
#include "game/features/events/entries/EventHubAccessPoint.h"
#include "game/features/events/entries/HubContent.h"
#include "game/features/events/hub/EventHubController.h"
#include "game/features/events/invites/FriendInvitePopupHandler.h"
#include "game/features/events/maps/EventMapNode.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/hub-events/IFriendInvites.h"
#include "game/ui/missions/requirements/CharacterRequirementEntry.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/commands/ControllerCommand.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/notifications/InGameNotification.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/requirements/RequirementModel.h"
#include "models/state/PlayerStateService.h"
#include "support/time/WallClock.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/game/services/hub-events/kit/Veteran.h"
#include "tests/game/ui/widgets/kit/Gallery.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

struct EventScreens : Veteran {
    // Sets the command before it opens the hub, so that the hub finds it on opening. Without
    // arguments a command is still set, with both strings empty. The result of TryGet is
    // dereferenced unchecked, so Start must have brought up the home context.
    void OpenHub(std::string command = {}, std::string parameter = {}) {
        AHomeContext::TryGet<ControllerCommandsModel>()->SetCommand(
            {CommandTarget::EventHubController, std::move(command), std::move(parameter)});
        Open({HomeScreen::EventHub});
    }

    // Missions count from 1, as in "Path/Mission1". The map must be on the screen already, since
    // the node's component is dereferenced unchecked; hence the tests wait for "Path/Mission1"
    // before they ask.
    EventMapNodeState StateOf(int mission) {
        return Play().Get(fmt::format("Path/Mission{}", mission)).GetComponent<EventMapNode>()->State();
    }
    bool CanPress(std::string_view path) { return Play().Get(path).GetComponent<Button>()->IsInteractable(); }
    // Takes a date in milliseconds, not a duration, and passes the difference from the present. If
    // the clock stands at 10000 and the date is 13000, three seconds go by. A date in the past
    // would give a negative duration.
    void PassTimeUntil(std::int64_t date) {
        Game.PassTime(std::chrono::milliseconds(date - WallClock::NowMs()));
    }
};

// Goes once round: list, map, mission, battle, results and back to the same map. The tonic is set
// to 0 at the start, so the 8 at the end is what the fight has brought.
TEST_F(EventScreens, AChallengeIsFoughtFromItsMapToWhichThePlayerComesBack) {
    Start({{"tonic-small", 0}});
    Play().Tap("MainHubView/Challenges");
    Play().WaitFor("ChallengeEventView/drill-yard");
    Picture("events/challenges");
    Play().Tap("drill-yard");
    Play().WaitFor("Path/Mission1");
    Picture("events/challenge-map");
    EXPECT_EQ(std::pair(StateOf(1), StateOf(2)),
              std::pair(EventMapNodeState::Active, EventMapNodeState::Locked));

    // A locked mission answers a tap as well, but its popup has Locked where that of the active
    // mission has Start. Back closes the popup, so that the next tap reaches the map again.
    Play().Tap("Mission2/Node");
    Play().WaitFor("EventMissionPopupView/Locked");
    Play().Back();
    Play().Tap("Mission1/Node");
    Play().WaitFor("EventMissionPopupView/Start");
    Picture("events/mission");
    // The mission has not been won yet, so AutoWin is there but can't be pressed.
    // AutoWinsSpendTheWinsThatRemain puts wins on record first and can then tap it.
    EXPECT_FALSE(CanPress("EventMissionPopupView/AutoWin"));
    Play().Tap("EventMissionPopupView/Start");
    Play().Tap("PreBattleView/Main");
    WinBattle(Game);
    LeaveResults(Game);

    Play().WaitFor("ChallengeEventView/Path/Mission1");
    EXPECT_EQ(std::pair(StateOf(1), StateOf(2)),
              std::pair(EventMapNodeState::Completed, EventMapNodeState::Active));
    // One fight has used one of the eight wins: 8 - 1 = 7.
    EXPECT_EQ(Play().TextOf("Map/Banner/Wins"), "Wins left: 7/8");
    EXPECT_EQ(Amount("tonic-small"), 8);
    EXPECT_EQ(Game.Get<QuestsModel>()->AllQuestModelsById()["weekly-challenges"]->Progress().GetPoints(), 1);

    // Two steps lead out: the first Back goes from the map to the list of challenges, the second
    // closes the view and shows the hub.
    Play().Back();
    Play().WaitFor("ChallengeEventView/mint-raid");
    Play().Back();
    Play().WaitUntilGone("ChallengeEventView");
    EXPECT_TRUE(Play().Sees("MainHubView"));
}

// Loses on purpose and follows the advice on the results screen. The player came from an event's
// map, so two things compete for the next screen: the return to that map and the place the advice
// names.
TEST_F(EventScreens, AfterADefeatTheAdviceLeadsWhereItSaysAndNotBackToTheEvent) {
    Start();
    Open({.Screen = HomeScreen::Challenge, .EventId = "drill-yard"});
    Play().Tap("Mission1/Node");
    Play().Tap("EventMissionPopupView/Start");
    Play().Tap("PreBattleView/Main");
    LoseBattle(Game);
    PressOnResults(Game, "Suggestion/Go");
    WaitUntilBattleIsLeft(Game);
    // A return to the event might come late. Settling and waiting another second gives it the time
    // to appear, without which its absence would prove little.
    Settle();
    Play().Wait(1);
    EXPECT_TRUE(Play().Sees("RostersView") && !Play().Sees("ChallengeEventView"));
}

// Starts with wins of mint-raid on record and spends the rest without a battle. Credits begin at 0
// and can be compared outright, while energy is whatever the account has and is compared by
// difference.
TEST_F(EventScreens, AutoWinsSpendTheWinsThatRemain) {
    Start({{"credits", 0}}, [](StandIn::Call& call) { WinChallenge(call, "mint-raid", 1, 2); });
    const std::int64_t energy = Amount("energy");
    Open({.Screen = HomeScreen::Challenge, .EventId = "mint-raid"});
    Play().Tap("Mission1/Node");
    Play().Tap("EventMissionPopupView/AutoWin");
    Play().Tap("AutoWinPanel/More");
    // The match begins at the ">" in front of the number and so pins the whole of it: a label that
    // ended in ">120" would fail.
    EXPECT_THAT(Play().TextOf("AutoWinPanel/Confirm"), testing::EndsWith(">20"));
    Play().Tap("AutoWinPanel/Confirm");
    WaitForAmount("credits", 6000);
    Picture("events/auto-win");
    EXPECT_EQ(Amount("energy"), energy - 20);

    // Back closes the panel and leaves the mission's popup open beneath it. Its counter must have
    // followed the auto-wins down to 0 of 3, and with no wins left Start is barred too.
    Play().Back();
    Play().WaitUntilGone("AutoWinPanel");
    EXPECT_EQ(Play().TextOf("EventMissionPopupView/Wins"), "Wins left: 0/3");
    EXPECT_FALSE(CanPress("EventMissionPopupView/Start"));
}

// Follows a story from the list through the chapters to a mission, and then all the way back. Each
// step outwards checks that the win has reached the screen shown there.
TEST_F(EventScreens, AStoryIsReachedThroughItsChaptersWhichHaveADotEach) {
    Start();
    Play().Tap("MainHubView/Events");
    Play().WaitFor("ThematicEventView/tessmor-wreck");
    Picture("events/stories");
    EXPECT_EQ(Play().TextOf("korvash-story/Title"), "Korvash: Trial by Fire");
    EXPECT_FALSE(Play().Sees("korvash-ashes"));

    Play().Tap("korvash-story");
    Play().WaitFor("Carousel");
    // Chapter objects and dots are counted apart because they can differ: four objects stand for
    // two dots here, while the story opened next has three of both.
    EXPECT_EQ(std::pair(Play().Count("Carousel/Chapter"), Play().Count("Dots/CarouselDot")), std::pair(4, 2));
    Play().Back();
    Play().Tap("tessmor-wreck");
    Play().WaitFor("Carousel");
    Picture("events/chapters");
    EXPECT_EQ(std::pair(Play().Count("Carousel/Chapter"), Play().Count("Dots/CarouselDot")), std::pair(3, 3));

    Play().Tap("Carousel/tessmor-wreck");
    Play().Tap("Mission1/Node");
    Play().WaitFor("EventMissionPopupView/Start");
    EXPECT_THAT(Play().TextOf("EventMissionPopupView/Start"), testing::EndsWith("6"));
    Play().Tap("EventMissionPopupView/Start");
    Play().Tap("PreBattleView/Main");
    WinBattle(Game);
    // Here a recruit is shown between the results and the map. The map comes up once that view is
    // closed, so the test has to close it before it waits for the path.
    PressOnResults(Game, "Continue");
    Play().WaitFor("CharacterRevealView/Name");
    Picture("events/recruit");
    Play().Tap("BottomNavigationBarView/Close");
    Play().WaitFor("ThematicEventView/Path/Mission1");
    Picture("events/story-map");
    EXPECT_EQ(std::pair(StateOf(1), StateOf(2)),
              std::pair(EventMapNodeState::Completed, EventMapNodeState::Active));
    // Unlike the challenge mission above, a won story mission can't be fought again: its popup
    // shows Locked with a text that gives the reason.
    Play().Tap("Mission1/Node");
    Play().WaitFor("EventMissionPopupView/Locked");
    Picture("events/won-mission");
    EXPECT_EQ(Play().TextOf("EventMissionPopupView/Locked"), "You have won this mission.");
    Play().Back();
    Play().WaitUntilGone("EventMissionPopupView");

    Play().Back();
    Play().WaitFor("Carousel");
    EXPECT_EQ(Play().TextOf("Carousel/tessmor-wreck/Progress"), "1/3");
    Play().Tap("BottomNavigationBarView/Home");
    Play().WaitUntilGone("ThematicEventView");
    // A fresh notification object is handed to the store to be filled. After the visit to the
    // stories nothing may be left in it that would light a badge.
    InGameNotification badge;
    Game.Get<HubEventStore>()->UpdateEventsNotificationCount(badge);
    EXPECT_FALSE(badge.HasNotifications());
}

// Forty defeats put the first two milestones within reach and leave the third out of it. A claim
// is refused once and then repeated, to show that the row survives the failure.
TEST_F(EventScreens, TheHubOpensAMilestoneWhoseRowsGoAsTheyAreClaimed) {
    Start({{"element-basic", 0}});
    // The parameter names no event of the hub. The hub must open all the same and show its list.
    OpenHub("GoToEvent", "unknown");
    Achieve(ObjectiveActionType::Defeat, 40);
    Play().WaitFor("EventHubView/arms-race");
    Picture("events/hub");
    Play().Tap("EventHubView/clean-sweep");
    Play().WaitFor("Panel/Milestone3");
    Picture("events/milestone-panel");
    EXPECT_FALSE(CanPress("Milestone3/Claim"));

    Game.Server.Faults.Refuse("hv.milestoneEvents.claim");
    Play().Tap("Milestone2/Claim");
    // The refusal may be lifted only after the claim has been sent. Released any earlier, it could
    // miss the claim, and the first tap would succeed.
    WaitUntilSent("hv.milestoneEvents.claim", 1);
    Release("hv.milestoneEvents.claim");
    // Takes out the errors that the refused claim has left, as they were provoked on purpose.
    Game.TakeErrors();
    // Sees comes first in the condition: CanPress dereferences the button that it looks up, and
    // the row may be missing for a moment while the list is rebuilt.
    Play().WaitUntil("it can be claimed again",
                     [&] { return Play().Sees("Milestone2/Claim") && CanPress("Milestone2/Claim"); });
    Play().Tap("Milestone2/Claim");
    WaitForAmount("element-basic", 10);
    Play().WaitUntilGone("Milestone2");
    EXPECT_TRUE(CanPress("Milestone1/Claim")) << "only the row that was pressed is claimed";

    Play().Back();
    Play().WaitFor("EventHubView/arms-race");
}

// Takes both milestones off the schedule, which leaves the hub with nothing to show, and then
// tries links to it. They must end at a view that has events instead.
TEST_F(EventScreens, ALinkToWhatTheHubLacksOpensAScreenThatHasEvents) {
    // Runs before Start, so that the game fetches a schedule that lacks the milestones from the
    // beginning.
    Game.Server.Run(0, [](StandIn::Call& call) {
        for (const char* milestone : {"clean-sweep", "arms-race"})
            StandIn::ScheduleOf(call).Remove(milestone);
    });
    Start();
    // "Challenge" leads to the challenges. The others lead to the stories, among them "GoToEvent"
    // with a milestone that has just been removed, and the empty command.
    const struct {
        const char* Command;
        const char* Parameter;
        const char* View;
    } links[] = {{"Challenge", "", "ChallengeEventView"},
                 {"Character", "", "ThematicEventView"},
                 {"GoToEvent", "clean-sweep", "ThematicEventView"},
                 {"", "", "ThematicEventView"}};
    for (const auto& [command, parameter, view] : links) {
        OpenHub(command, parameter);
        Play().WaitFor(view);
        // It isn't enough that another view lies on top: the hub must not be among the open
        // screens, or Back would lead into it.
        EXPECT_FALSE(Ways()->FindScreen(HomeScreen::EventHub));
        Settle();
        // Closes the view before the next link is tried. Two links in a row open the same view, so
        // one left open would satisfy the next wait.
        Play().Back();
        Play().WaitUntilGone(view);
    }
}

// Fills the hub's panel with a challenge, first at a mission that has been won and can be
// auto-won, then at one whose requirements aren't met.
TEST_F(EventScreens, ThePanelOfAChallengeShowsItsMissionsAndWhoMayTakePart) {
    Start({}, [](StandIn::Call& call) { WinChallenge(call, "drill-yard", 5, 3); });
    OpenHub();
    // The panel is set up through the controller and not by a tap. FindScreen gives something to
    // dereference here because OpenHub has run before.
    Ways()
        ->FindScreen(HomeScreen::EventHub)
        ->GetBinding<EventHubController>()
        ->SetupPanel(Game.Get<HubEventStore>()->Find("drill-yard"));
    Play().Wait(0.5);
    EXPECT_EQ(Play().TextOf("Panel/Mission/Name"), "Live Steel");
    EXPECT_TRUE(CanPress("Panel/AutoWin"));

    Play().Tap("Missions/Mission6");
    Play().WaitFor("Panel/NotMet");
    Picture("events/challenge-panel");
    Play().Tap("Panel/NotMet");
    Play().WaitFor("RequirementDetailView/Available/CharacterPortraitRoster");
    Picture("events/requirements");
    // One character meets the requirement exactly. Those who don't are counted with a lower bound,
    // so the test holds however many the content has.
    EXPECT_EQ(Play().Count("Available/CharacterPortraitRoster"), 1);
    EXPECT_GE(Play().Count("UnAvailable/CharacterPortraitRoster"), 1);
    Play().Back();
    EXPECT_FALSE(Play().Sees("RequirementDetailView"));
}

// Jumps to three seconds before the event's ReviewBegin. The tile must first warn that the end is
// near and then go by itself, while drill-yard stays.
TEST_F(EventScreens, AnEventThatEndsLeavesItsList) {
    Start();
    Open({HomeScreen::Challenge});
    PassTimeUntil(Game.Get<HubEventStore>()->Find("mint-raid")->ReviewBegin() - 3000);
    Play().WaitFor("mint-raid/EndingSoon");
    Play().WaitUntilGone("mint-raid");
    EXPECT_TRUE(Play().Sees("drill-yard"));
}

// Runs twice, for a challenge and for a story, with the map and a mission's popup open when the
// event ends. Both must close, and the player must land in the hub.
TEST_F(EventScreens, AMapGoesWithItsEvent) {
    Start();
    // The first element gives the list its type, which is why the second can be a bare pair of
    // braces.
    for (const auto& [screen, event] :
         {std::pair(HomeScreen::Challenge, "mint-raid"), {HomeScreen::ThematicEvent, "korvash-story"}}) {
        SCOPED_TRACE(event);
        Open({.Screen = screen, .EventId = event});
        Play().WaitFor("Path/Mission1");
        Play().Tap("Mission1/Node");
        Play().WaitFor("EventMissionPopupView/Start");
        // Two seconds are left after the jump and one passes in the wait, so the map must still be
        // open at the first check. The second then runs out while the popup is awaited to go.
        PassTimeUntil(Game.Get<HubEventStore>()->Find(event)->Model().Event()->Actual.UtcEndAt() - 2000);
        Play().Wait(1);
        Picture("events/ending");
        EXPECT_TRUE(Ways()->FindScreen(screen));
        Play().WaitUntilGone("EventMissionPopupView");
        EXPECT_FALSE(Ways()->FindScreen(screen));
        Play().WaitFor("MainHubView/Challenges");
        Picture("events/ended");
    }
}

// Both callbacks write into one list, the share callback an event's id and the claim callback an
// index, so the final comparison also covers their order.
TEST_F(EventScreens, TheInvitationsPopupClaimsWhatIsReachedAndFollowsTheState) {
    Start();
    std::vector<std::string> asked;
    Game.Get<NavigationManager>()->ShowPopup<FriendInvitePopupHandler>(
        nullptr, Game.Get<HubEventStore>()->Find<FriendInviteHubEvent>("reinforcements"),
        [&](const std::string& id) { asked.push_back(id); },
        [&](const std::string&, int index) { asked.push_back(std::to_string(index)); });
    Play().Tap("FriendInvitePopupView/Share");

    // Builds a state with one link that has one eligible invitee. That reaches the first reward
    // and not the second.
    const auto state = std::make_shared<InviteState>();
    const auto& info = state->Events.emplace_back(std::make_shared<InviteEventInfo>());
    info->EventId = "reinforcements";
    using Link = decltype(InviteEventInfo::GeneratedInvitations)::value_type::element_type;
    info->GeneratedInvitations.emplace_back(std::make_shared<Link>())->EligibleInvitees.resize(1);
    // The state is set before the refresh is published, so that the popup finds the new numbers
    // when it is told to refresh.
    Game.Get<PlayerStateService>()->Set(state);
    // The flag decides whether the popup shows: true takes it off the screen, and false brings it
    // back for the taps that follow.
    Game.Get<EventBus>()->Publish(RefreshFriendInvitePopup{true});
    EXPECT_FALSE(Play().Sees("FriendInvitePopupView"));
    Game.Get<EventBus>()->Publish(RefreshFriendInvitePopup{false});
    Picture("events/invitation");

    Play().Tap("QuestRewardTrackItem[0]");
    Play().Tap("QuestRewardTrackItem[1]");
    // Three taps leave two entries: Share gave the id, the first reward gave its index, and the
    // second, not yet reached, gave nothing.
    EXPECT_THAT(asked, testing::ElementsAre("reinforcements", "0"));
}

// Tries three widgets on a bare stage, each with the input that decides what it shows.
TEST(EventTiles, ShowWhatTheyAreGiven) {
    Stage stage;
    const SimulatedDate date(1'000'000);
    int ends = 0;
    EventHubAccessPoint& tile = stage.Show<EventHubAccessPoint>();
    tile.EventExpired += [&] { ++ends; };
    // The end is a date, 1.5 seconds from now. After 1.2 seconds the tile must be silent. After
    // 4.2 it must have told of the end once, and not again in the 2.7 seconds since.
    tile.SetAccessPoint(nullptr, 0, TimeUtil::GetUtcUnixTimestampMs() + 1500);
    stage.Player.Wait(1.2);
    EXPECT_EQ(ends, 0);
    stage.Player.Wait(3);
    EXPECT_EQ(ends, 1);

    // Without any content there is nowhere to go, so the button can't be pressed.
    stage.Show<HubContent>().Initialize({}, true, "Ten shards");
    EXPECT_FALSE(stage.Player.Get("HubContent/Go").GetComponent<Button>()->IsInteractable());

    const auto gear = std::make_shared<CharacterGearTierRequirement>();
    gear->Tier = 3;
    const SubRequirementModel line(gear);
    // The tier is 3 and the other number handed over is 2, so a "3" in the text can't have come
    // from the latter.
    stage.Show<CharacterRequirementEntry>().ShowWithRequirement(line, 2, false, SampleContent().Design());
    EXPECT_THAT(stage.Player.TextOf("CharacterRequirementEntry"), testing::HasSubstr("3"));
}

// The second argument is the last index, not the number of nodes. Odd indexes lie in the middle
// and even ones at the sides, Right before Left.
TEST(EventMaps, ThePathWindsAndEndsInTheMiddleOnlyAtAnEvenIndex) {
    using enum EventNodeType;
    std::vector<EventNodeType> types;
    for (int index = 0; index <= 6; ++index)
        types.push_back(GetNodeTypeByIndex(index, 6));
    EXPECT_THAT(types, testing::ElementsAre(Start, Center, Right, CRight, Left, CLeft, End));
    // The last index is odd here, so the node keeps its place on the winding path and is CLeft,
    // where index 6 of 6 is End.
    EXPECT_EQ(GetNodeTypeByIndex(5, 5), CLeft);
}

// Puts the templates of the event screens through the shared gallery check.
TEST(EventsTemplates, AreShownInTheGallery) { ShowInGallery(EventsTemplates()); }

}  // namespace

}  // namespace Havrel
