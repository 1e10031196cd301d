/*
 * Checks how the store presents hub events: their order on each screen, one model for each, their
 * state as time passes, and when they are hidden or counted in badges. A test that needs a special
 * event has the server schedule an altered copy before the player starts, so that the client meets
 * it like any other. The states are then checked by setting the simulated clock around the
 * beginning of the event's review instead of waiting.
 */
#include <algorithm>
#include <cstdint>
#include <gmock/gmock.h>
#include <string>
#include <string_view>
#include <vector>

#include "data/ChallengeEventState.h"
#include "data/EventsState.h"
#include "data/MissionState.h"
#include "data/TutorialState.h"
#include "data/constants/GameConstants.h"
#include "data/live-events/payloads/PayloadEnums.h"
#include "data/time/TimeUtil.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/services/hub-events/HubEventStore.h"
#include "models/events/EventsModel.h"
#include "models/notifications/InGameNotification.h"
#include "models/tutorial/TutorialModel.h"
#include "support/time/WallClock.h"
#include "tests/game/services/hub-events/kit/Veteran.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
constexpr std::int64_t Day = TimeUtil::DaysToMsLong;

std::vector<std::string> KeysOf(const auto& events) {
    std::vector<std::string> keys;
    for (const auto& event : events)
        keys.push_back(event->Key());
    return keys;
}

/// There may be others between them.
void ExpectInThisOrder(const auto& events, std::initializer_list<const char*> keys) {
    const std::vector<std::string> present = KeysOf(events);
    auto place = present.begin();
    for (const char* const key : keys) {
        // The search goes on from the last match, so a key that stands earlier is not found. With
        // a list of b, a and the keys a, b, the search for b starts at a and runs to the end.
        place = std::find(place, present.end(), key);
        EXPECT_NE(place, present.end()) << key;
    }
}

struct HubEvents : Veteran {
    HubEventStore& Store() { return *Game.Get<HubEventStore>(); }

    /// Has the server schedule the event again under another id, with these of its settings changed.
    void Copy(std::string_view original, const std::string& id, std::int64_t days, const LooseMap& changes) {
        Game.Server.Run(0, [&](StandIn::Call& call) {
            StandIn::Schedule& schedule = StandIn::ScheduleOf(call);
            // The original must be scheduled under this name with a map as its data, since both
            // results are used at once.
            LooseMap data = *std::ranges::find(schedule.Entries, original, [](const auto& entry) {
                                 return entry.Scheduled.Name;
                             })->Scheduled.Data.If<LooseMap>();
            for (const auto& [key, value] : changes)
                data.Set(key, value);
            // The copy has begun one millisecond before the game's time starts, and it lasts
            // exactly the given number of days from there.
            schedule.Add(LooseMap{{"event", "MilestoneEvent"},
                                  {"id", id},
                                  {"start", TestGame::StartOfTime - 1},
                                  {"end", TestGame::StartOfTime - 1 + days * Day},
                                  {"data", data}});
        });
    }
};

TEST_F(HubEvents, KeepTheirProgressWhenTheyAreGivenOtherMissions) {
    Start({}, [](StandIn::Call& call) {
        // WinChallenge has to come first, because it creates the state whose mission is changed
        // next. The uid it wrote is replaced while the three stars stay, and they must still be
        // found for the first mission.
        WinChallenge(call, "drill-yard", 1, 3);
        call.Own<EventsState>().ChallengeEventStates.FindObject("drill-yard")->MissionStates[0]->MissionUid =
            "mission-docks-1";
    });
    EXPECT_EQ(Store().Find<ChallengeHubEvent>("drill-yard")->StarsEarned(0), GameConstants::MaxMissionStars);
}

TEST_F(HubEvents, EachScreenHasItsOrderAndEachEventOneModel) {
    Start();
    ExpectInThisOrder(Store().Challenges(), {"drill-yard", "mint-raid"});
    ExpectInThisOrder(Store().MilestoneEvents(), {"clean-sweep", "arms-race"});
    ExpectInThisOrder(Store().ThematicEvents(),
                      {"korvash-story", "korvash-ashes", "tessmor-wreck", "tessmor-mutiny", "tessmor-storm"});

    // Addresses are compared, not contents: a reload that built a new model would leave whoever
    // holds the old one with stale data.
    const auto* const model = &Store().Find("drill-yard")->Model();
    Store().Load();
    EXPECT_EQ(Game.Get<EventsModel>()->GetChallengeEvent("drill-yard").get(), model);
    // Equal sizes after the second load show that it has neither doubled nor left behind any
    // milestone event.
    EXPECT_EQ(Game.Get<EventsModel>()->MilestoneEvents.size(), Store().MilestoneEvents().size());
}

TEST_F(HubEvents, AnEventGoesThroughItsStates) {
    // Eight days less one of preview and one of review leave six live days. That is why the event
    // is still in preview at six days and one millisecond before its review.
    Copy("arms-race", "six", 8, {{"preview", 1}, {"review", 1}});
    Copy("arms-race", "fifteen", 15, {});
    Start();
    TimeUtil::SetTimeOffsetMs(0);  // to the millisecond, and also back in time
    // A negative distance puts the clock after the beginning of the review.
    const auto stateAt = [&](const char* key, std::int64_t beforeReview) {
        SimulatedDate::Set(Store().Find(key)->ReviewBegin() - beforeReview);
        return Store().Find(key)->State();
    };
    // Single precision rounds to four and to eight milliseconds here.
    EXPECT_EQ(stateAt("six", 6 * Day + 1), EventState::Preview);
    // The six-day event is ending soon from just under twelve hours before its review, the other
    // from a full day before. A float near 43 million moves in steps of 4 and near 86 million in
    // steps of 8, so the live checks stay 8 milliseconds clear of the limit.
    EXPECT_EQ(stateAt("six", 43'198'272 + 8), EventState::Live);
    EXPECT_EQ(stateAt("six", 43'198'272), EventState::EndingSoon);
    EXPECT_EQ(stateAt("six", -1), EventState::Review);
    // The review lasts one day, so this moment is past the event's end, and the state remains
    // Review.
    EXPECT_EQ(stateAt("six", -2 * Day), EventState::Review);
    EXPECT_EQ(stateAt("fifteen", Day + 8), EventState::Live);
    EXPECT_EQ(stateAt("fifteen", Day), EventState::EndingSoon);
}

TEST_F(HubEvents, OneWhosePictureFailsIsHidden) {
    Copy("arms-race", "faceless", 5, {{"badgeImage", "Pictures/none.pvr"}});
    // Start would wait for the pictures of all events, and this one never gets its badge; hence
    // the plain StartWith.
    StartWith({});
    Play().WaitUntil("the picture has failed", [&] { return !Store().Find("faceless")->IsValid(); });
    EXPECT_THAT(Game.TakeErrors(),
                ElementsAre(testing::HasSubstr("Validate that image exists at path: Pictures/none.pvr.")));
    EXPECT_THAT(KeysOf(Store().MilestoneEvents()), testing::Not(testing::Contains("faceless")));
}

TEST_F(HubEvents, StoriesAndBadgesWaitForTheFirstTutorial) {
    Start();
    InGameNotification badge;
    Store().UpdateEventsNotificationCount(badge);
    Store().UpdateChallengeNotificationCount(badge);
    // Both updates add to the same badge, so it holds the sum of stories and challenges.
    const auto all = Store().ThematicEvents().size() + Store().Challenges().size() + 1;
    EXPECT_EQ(badge.DefaultNotifications, static_cast<int>(all)) << "with the invitation";

    // A fresh state has no tutorial completed, which puts the player back before the first one.
    Game.Get<TutorialModel>()->ApplyStateData(std::make_shared<TutorialState>());
    // The badge has to be emptied, as the updates add to what it already holds.
    badge = {};
    Store().UpdateEventsNotificationCount(badge);
    Store().UpdateChallengeNotificationCount(badge);
    EXPECT_FALSE(badge.HasNotifications());
    EXPECT_TRUE(Store().ThematicEvents().empty());
}

}  // namespace

}  // namespace Havrel
