/*
 * Checks how the player state service stores one part per type and tells its listeners. A listener
 * registers either for one type or for the base type, which hears of each part, and the base
 * listeners are called first. Setting a part notifies unless that is switched off.
 */
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Trackable.h"
#include "data/IState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "models/state/PlayerStateService.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

struct Listener : Trackable {
    void Any(const std::shared_ptr<IState>&) { Heard.push_back("any"); }
    void Resources(const std::shared_ptr<ResourceState>&) { Heard.push_back("resources"); }

    std::vector<std::string> Heard;
};

TEST(PlayerStateServiceTest, TellsThoseWhoHearOfEverythingFirst) {
    PlayerStateService states;
    Listener listener;
    states.RegisterUpdateListener<ResourceState>(Bind<&Listener::Resources>(&listener));
    states.RegisterUpdateListener<IState>(Bind<&Listener::Any>(&listener));
    const auto resources = std::make_shared<ResourceState>();

    // Neither call notifies: the first asks for silence, and the second passes null, which also
    // leaves the stored part in place.
    states.Set(resources, false);
    states.Set(std::shared_ptr<ResourceState>());
    EXPECT_EQ(states.Get<ResourceState>(), resources);
    EXPECT_TRUE(listener.Heard.empty());

    states.InvokeUpdate<ResourceState>();
    states.Set(std::make_shared<RosterState>());
    // A newly bound handler equals the registered one, so it need not be kept in order to take it
    // off.
    states.UnregisterUpdateListener<IState>(Bind<&Listener::Any>(&listener));
    // Setting the same object again still notifies.
    states.Set(resources);
    EXPECT_THAT(listener.Heard, ElementsAre("any", "resources", "any", "resources"));
}

TEST(PlayerStateServiceTest, SurvivesAListenerThatTakesAllOfThemOff) {
    PlayerStateService states;
    Listener listener;
    // This runs before the typed listener and clears the lists during the notification, so the
    // typed one must no longer be called.
    states.RegisterUpdateListener<IState>(
        {&listener, [&](const auto&) { states.UnregisterAllUpdateListeners(); }});
    states.RegisterUpdateListener<ResourceState>(Bind<&Listener::Resources>(&listener));
    states.Set(std::make_shared<ResourceState>());
    EXPECT_TRUE(listener.Heard.empty());
}

TEST(PlayerStateServiceTest, ReportsAPartThatHasNotCome) {
    const PlayerStateService states;
    RecordedReports reports;
    EXPECT_FALSE(states.HasState<ResourceState>());
    // A missing part counts as not enough.
    EXPECT_FALSE(states.CheckIfEnoughResource("gold", 1));
    EXPECT_THAT(reports.Take(), testing::Contains(testing::StartsWith("Could not find state data of type ")));
}

}  // namespace
}  // namespace Havrel
