/*
 * Checks how models of timed events turn event data and a player's saved state into phases,
 * playable missions, claimable milestones and badges. EventOf builds the event data from JSON, a
 * model is made on it, and the state is then applied to the model, again after a change. The
 * models are not handed a time: they follow the clock that the fixture's SimulatedDate sets.
 */
#include <cstdint>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/ChallengeEventState.h"
#include "data/ElementResource.h"
#include "data/EventsState.h"
#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteState.h"
#include "data/MissionData.h"
#include "data/MissionDifficulty.h"
#include "data/MissionState.h"
#include "data/ObjectiveState.h"
#include "data/ObjectiveStateType.h"
#include "data/ResourceData.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/time/TimeUtil.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventModel.h"
#include "models/events/EventsModel.h"
#include "models/events/FriendInviteEventModel.h"
#include "models/events/HubEventModel.h"
#include "models/events/MilestoneEventModel.h"
#include "models/notifications/InGameNotification.h"
#include "models/notifications/NotificationModel.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/EventOf.h"
#include "tests/data/kit/FixedTexts.h"
#include "tests/data/kit/Make.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {
namespace {

using enum ObjectiveStateType;
using testing::ElementsAre;
constexpr auto Day = TimeUtil::DaysToMsLong;

// Tests below rely on the second mission asking for level 9 and on the third having no record in
// the fixture's database. The token gives a challenge its id, trial, and tokensgiven its 5 wins.
constexpr auto ThreeMissions =
    R"({"token": {"tokenid": "trial"}, "eventName": "IDS_NAME", "preview": 1, "tokensgiven": 5, "missionrewards": [
    {"mission": {"mission": "one"}, "rewards": [{"resource": "ore", "amount": 10}, {"pool": "pool"}, {"resource": "ore", "amount": 5}]},
    {"mission": {"mission": "two", "requirements": [{"type": "level", "level": 9}]}},
    {"mission": {"mission": "gone"}}]})";

// Builds the state of a mission that has been won; the time matters where a win must fall into the
// live time of an event.
std::shared_ptr<MissionState> Won(const char* uid, std::int64_t time = 0) {
    return Make<MissionState>([&](auto& state) {
        state.MissionUid = uid;
        state.IsCompleted = true;
        state.LastWinTimestamp = time;
    });
}

class EventsModelTest : public testing::Test {
protected:
    EventsModelTest() {
        Database.Add<MissionData>("one");
        Database.Add<MissionData>("two");
        Database.Add<ElementResource>("ore");
    }

    SimulatedDate Clock{5 * Day};
    RecordsInMemory Database;
    NotificationModel Notifications;
};

TEST_F(EventsModelTest, GoesThroughPreviewLiveTimeAndReview) {
    const EventModel event(EventOf<MilestoneEvent>(R"({"preview": 1, "review": 2})"));
    // At exactly day 1 no phase holds: the preview is over and the live time has not begun.
    // EndingSoon stays true once the live time is over, giving SR on day 9 and SE on day 10, so it
    // does not by itself mean that the event is still live.
    const std::pair<double, std::string> cases[] = {{0.5, "P"},  {1, ""},   {7, "L"},
                                                    {7.5, "LS"}, {9, "SR"}, {10, "SE"}};
    for (const auto& [day, expected] : cases) {
        Clock.Set(static_cast<std::int64_t>(day * Day));
        std::string phases;
        for (const auto& [isIn, letter] : {std::pair(event.InPreview(), 'P'),
                                           {event.IsLive(), 'L'},
                                           {event.EndingSoon(), 'S'},
                                           {event.InReview(), 'R'},
                                           {event.HasEnded(), 'E'}}) {
            if (isIn) phases += letter;
        }
        EXPECT_EQ(phases, expected) << day;
    }
}

TEST_F(EventsModelTest, KnowsEachKindByTheIdThatTheServerUses) {
    // A milestone event goes by the middle part of its path, a multiplied reward by the whole
    // path. A challenge prefers the token's id and falls back on the middle part without one. A
    // path of two parts yields no model, which TryCreateEventModel tells by an empty result
    // instead of a throw.
    EXPECT_EQ(MilestoneEventModel(EventOf<MilestoneEvent>("{}", "c/t/e"), &Database).Id(), "t");
    EXPECT_EQ(MultipliedRewardEventModel(EventOf<ResourceMultiplierEvent>("{}", "c/t/e"), Notifications).Id(),
              "c/t/e");
    EXPECT_EQ(ChallengeEventModel(EventOf<MissionEvent>(ThreeMissions), Database).Id(), "trial");
    EXPECT_EQ(ChallengeEventModel(EventOf<MissionEvent>("{}", "c/t/e"), Database).Id(), "t");
    EXPECT_FALSE(TryCreateEventModel<MilestoneEventModel>(EventOf<MilestoneEvent>("{}", "c/t"), &Database));
}

TEST_F(EventsModelTest, AnnouncesEachMilestoneThatIsReached) {
    EventsModel events;
    events.MilestoneEvents = {TryCreateEventModel<MilestoneEventModel>(
        EventOf<MilestoneEvent>(R"({"tresholds": [{"treshold": 10}, {"treshold": 20}]})"), &Database)};
    int toasts = 0;
    events.ClaimableMilestoneEventsUpdated += {&events, [&](const auto&) { ++toasts; }};
    // Applies a new state and tells whether the handler ran meanwhile. The exchange resets the
    // counter, so one call does not see the toasts of the one before.
    const auto isAnnounced = [&](int points, std::vector<ObjectiveStateType> thresholds) {
        EventsState state;
        state.MilestoneEventStates.Set("tracking", Make<ObjectiveState>([&](auto& own) {
                                           own.CurrentProgress = points;
                                           own.ThresholdStates = thresholds;
                                       }));
        events.ApplyStateData(state);
        return std::exchange(toasts, 0) > 0;
    };

    // Sets the state that the next call is compared with; its own answer is not checked.
    isAnnounced(0, {InProgress, Locked});
    EXPECT_FALSE(isAnnounced(5, {InProgress, Locked}));
    EXPECT_TRUE(isAnnounced(10, {Claimable, InProgress}));
    // The first threshold was claimable before, so the second one is what gets announced;
    // repeating the same state then stays silent.
    EXPECT_TRUE(isAnnounced(20, {Claimable, Claimable}));
    EXPECT_FALSE(isAnnounced(20, {Claimable, Claimable}));
    // Two thresholds are claimable, but the event counts once.
    EXPECT_EQ(events.GetNbClaimableMilestones(), 1);

    events.OnMilestoneEventExpired(*events.GetMilestoneEvent("tracking"));
    EXPECT_FALSE(events.GetMilestoneEvent("tracking"));
}

TEST_F(EventsModelTest, CountsFriendsOverAllInvitations) {
    FriendInviteEventModel event(
        EventOf<FriendInviteEvent>(
            R"({"milestones": [{"completion": 1}, {"completion": 3}, {"completion": 5}]})"),
        Notifications);
    InviteState state;
    state.Events = {Make<InviteEventInfo>([](auto& info) {
        info.EventId = "tracking";
        info.MilestoneClaimed = 1;
        // Two invitations with two invitees make 4, although both list the same ids. That reaches
        // the milestone at 3 but not the one at 5; counting distinct friends would give 2 and
        // leave the second unclaimable.
        info.GeneratedInvitations.assign(2, Make<InviteLinkInfo>([](auto& link) {
                                             link.EligibleInvitees = {7, 8};
                                         }));
    })};
    event.IsSeen = true;
    event.ApplyStateData(state);

    const auto is = [](ObjectiveStateType type) {
        return testing::Field(&FriendInviteMilestoneModel::ProgressStateType, type);
    };
    EXPECT_THAT(event.MilestoneModels(), ElementsAre(is(Claimed), is(Claimable), is(Locked)));
    InGameNotification badge;
    event.UpdateNotifications(badge);
    // The one claimable milestone makes up the count; the claimed and the locked one add nothing.
    EXPECT_EQ(badge.DefaultNotifications, 1);
}

TEST_F(EventsModelTest, GivesAllWinsOfAChallengeUntilThereHasBeenOneSinceItWentLive) {
    ChallengeEventModel event(EventOf<MissionEvent>(ThreeMissions), Database);
    const auto state = std::make_shared<ChallengeEventState>();
    state->WinsRemaining = 2;
    // The preview lasts until day 1, so a win at half a day came before the live time. The 2
    // remaining wins of the state are therefore passed over for the full 5.
    state->MissionStates = {Won("one", Day / 2)};
    event.ApplyStateData(state);
    EXPECT_EQ(event.GetWinsRemaining(), 5);
    EXPECT_TRUE(event.Missions()[1]->CanBePlayed(false));
    EXPECT_FALSE(event.Missions()[1]->CanBePlayed(true));
    // The two ore rewards are added up, 10 + 5 = 15, and the pool entry does not appear.
    EXPECT_THAT(event.Missions()[0]->GetPotentialRewards(Database),
                ElementsAre(testing::Pair(Database.Get<ResourceData>("ore"), 15)));

    RecordedReports reports;
    // States are matched to missions by position: the first has the wrong uid and the fourth has
    // no mission, and both are reported. The second still applies, and its win on day 2 lies in
    // the live time, so the 2 remaining wins now hold.
    state->MissionStates = {Won("other"), Won("two", 2 * Day), Won("gone"), Won("extra")};
    event.ApplyStateData(state);
    EXPECT_THAT(
        reports.Take(),
        testing::IsSupersetOf(
            {"Failed to apply state for challenge event. Mission state does not match model [id: trial]",
             "Failed to apply state for challenge event. There are more mission states than models [id: "
             "trial]"}));
    EXPECT_EQ(event.GetWinsRemaining(), 2);
    EXPECT_FALSE(event.Missions()[2]->CanBePlayed(false)) << "the design lacks it";
    EXPECT_TRUE(event.Missions()[2]->GetPotentialRewards(Database).empty());
}

TEST_F(EventsModelTest, PlaysTheStoryOfACharacterOnceAndInOrder) {
    const FixedTexts texts(
        {{"IDS_NAME", "Dawn"}, {"IDS_EVENT_MISSION_NUM_FLAVOR_TITLE", "${EventName} ${NumMission}"}});
    const CharacterEventModel event(EventOf<MissionEvent>(ThreeMissions), Database, Notifications);
    const auto& missions = event.Missions();
    // The number in the name is the position counted from 1, so index 1 gives 2.
    EXPECT_EQ(missions[1]->NameLoc(), "Dawn 2");

    // The hard win comes first to show that it does not open the next mission; the normal win
    // below does.
    missions[0]->ApplyStateByDifficulty(MissionDifficulty::Hard, Won("one"));
    EXPECT_FALSE(missions[1]->CanBePlayed(false));
    missions[0]->ApplyStateByDifficulty(MissionDifficulty::Normal, Won("one"));
    EXPECT_TRUE(missions[1]->CanBePlayed(false));
    // A story mission that has been won cannot be played again.
    EXPECT_FALSE(missions[0]->CanBePlayed(false));
    // The mission was won at two difficulties but counts once.
    EXPECT_EQ(event.GetCompletedMissionAmount(), 1);
}

}  // namespace
}  // namespace Havrel
