/*
 * Checks which markers a playing timeline reports, in what order, and when it reports that it
 * stopped. The fixture's handlers write marker names and "stopped" into one list, so an
 * expectation sees both in the order they came. Step advances the loop and hands the list over
 * emptied, so its result also holds what was raised since the step before, such as by a call to
 * Play.
 */
#include <gmock/gmock.h>

#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Timeline : public testing::Test {
protected:
    Timeline() {
        Asset->Duration = 1;
        Director->MarkerReached +=
            [this](TimelineDirector&, const TimelineMarker& marker) { Events.push_back(marker.Name()); };
        Director->Stopped += [this](TimelineDirector&) { Events.push_back("stopped"); };
    }

    // The asset shares ownership of the marker, so the returned reference stays good for setting
    // further flags.
    TimelineMarker& Mark(std::string name, double time) {
        const auto marker = std::make_shared<TimelineMarker>();
        marker->SetName(std::move(name));
        marker->Time = time;
        Asset->Markers.push_back(marker);
        return *marker;
    }

    std::vector<std::string> Step(double seconds) {
        Frames.Step(seconds);
        return std::exchange(Events, {});
    }

    FrameLoop Frames;
    TimelineDirector* Director = GameObject::Create("Director")->AddComponent<TimelineDirector>();
    std::shared_ptr<TimelineAsset> Asset = std::make_shared<TimelineAsset>();
    std::vector<std::string> Events;
};

TEST_F(Timeline, TellsOfEachMarkerOnce) {
    Mark("end", 1);
    Mark("middle", 0.5);
    Mark("start", 0);
    Director->Play(Asset);
    // A marker exactly at the time reached waits for the next step: "middle" at 0.5 is left out
    // here and comes when time goes on from 0.5.
    EXPECT_THAT(Step(0.5), ElementsAre("start"));
    Director->Pause();
    EXPECT_THAT(Step(0.5), IsEmpty());
    Director->Resume();
    EXPECT_THAT(Step(0.75), ElementsAre("middle", "end", "stopped"));
    EXPECT_FALSE(Director->IsPlaying());
}

TEST_F(Timeline, RemembersMarkersBeforeItsStartAndThoseThatCountOnce) {
    Mark("early", 0.25);
    Mark("retroactive", 0.25).Retroactive = true;
    Mark("once", 0.75).EmitOnce = true;
    Director->Play(Asset, TimelineWrap::Loop, 0.5);
    EXPECT_THAT(Step(0.25), ElementsAre("retroactive"));
    // Time runs from 0.75 to 2.75, so 0.25 is passed in two further rounds, while "once" stays
    // silent at 1.75.
    EXPECT_THAT(Step(2), ElementsAre("once", "early", "retroactive", "early", "retroactive"));

    Director->Play(Asset, TimelineWrap::Hold, 0.9);
    // "stopped" belongs to the looping play that this one replaces. Starting at 0.9 skips all
    // three markers, and the retroactive one is made up for.
    EXPECT_THAT(Step(1), ElementsAre("stopped", "retroactive"));
    EXPECT_THAT(Step(1), IsEmpty());
    EXPECT_TRUE(Director->IsPlaying());

    Director->Play(Asset);
    // EmitOnce counts per play, so "once" is heard again.
    EXPECT_THAT(Step(1), ElementsAre("stopped", "early", "retroactive", "once", "stopped"));
}

TEST_F(Timeline, StopsWhereAHandlerStopsIt) {
    Mark("first", 0.25);
    Mark("second", 0.5);
    // Added after the fixture's handler, which has therefore noted "first" by the time this one
    // stops the director.
    Director->MarkerReached += [](TimelineDirector& director, const TimelineMarker&) { director.Stop(); };
    Director->Play(Asset);
    EXPECT_THAT(Step(2), ElementsAre("first", "stopped"));
}

}  // namespace
}  // namespace Ostrel
