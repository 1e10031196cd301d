/*
 * Checks when an interstitial may be shown. A trigger says which visit it waits for, and the model
 * picks the candidate of highest priority whose trigger, impression limit, cooldown and
 * requirements all permit it. Impressions come from applied state, keyed by the event's id, and
 * are measured against a simulated clock.
 */
#include <gmock/gmock.h>
#include <tuple>
#include <vector>

#include "data/GameModeOutcomeSubTrigger.h"
#include "data/GameModeSubTrigger.h"
#include "data/InterstitialState.h"
#include "data/InterstitialsState.h"
#include "data/NavigationTrigger.h"
#include "data/ShopSubTrigger.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "data/time/TimeUtil.h"
#include "models/shop/ShopModels.h"
#include "models/shop/interstitials/BaseNavigationTrigger.h"
#include "models/shop/interstitials/InterstitialsModel.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/EventOf.h"
#include "tests/data/kit/Make.h"

namespace Havrel {
namespace {

using Trigger = BaseNavigationTrigger;
using Mode = GameModeSubTrigger;
using Outcome = GameModeOutcomeSubTrigger;

TEST(NavigationTriggerTest, LeavesOpenWhatItSaysAnyOf) {
    const auto won = Trigger::ForGameMode(Mode::Campaign, Outcome::Win);
    // The first trigger is the one waited for and the second is the visit. BattleStarted covers a
    // win but not BattleNotStarted, Any covers each value tried here, and a default trigger
    // accepts even a game mode visit.
    const std::tuple<Trigger, Trigger, bool> cases[] = {
        {Trigger::ForGameMode(Mode::Any, Outcome::BattleStarted), won, true},
        {Trigger::ForGameMode(Mode::Any, Outcome::BattleStarted),
         Trigger::ForGameMode(Mode::PvP, Outcome::BattleNotStarted), false},
        {Trigger::ForGameMode(Mode::PvP, Outcome::Any), won, false},
        {Trigger::ForGameMode(Mode::Campaign, Outcome::Loss), won, false},
        {Trigger::ForShop(ShopSubTrigger::Any), Trigger::ForShop(ShopSubTrigger::NoPurchase), true},
        {Trigger::ForShop(ShopSubTrigger::AfterPurchase), Trigger::ForShop(ShopSubTrigger::NoPurchase),
         false},
        {Trigger{NavigationTrigger::Roster}, won, false},
        {Trigger{}, won, true},
    };
    for (int index = 0; const auto& [wanted, visit, isTriggered] : cases)
        EXPECT_EQ(wanted.IsTriggered(visit), isTriggered) << index++;

    // Update refuses a trigger of another kind. Otherwise it takes over what is specific and keeps
    // its own value where the other is open: the mode stays Campaign and the list stays, while Win
    // becomes Loss.
    auto kept = Trigger::ForGameMode(Mode::Campaign, Outcome::Win, {"a"});
    EXPECT_FALSE(kept.Update({NavigationTrigger::Roster}));
    EXPECT_TRUE(kept.Update(Trigger::ForGameMode(Mode::Any, Outcome::Loss)));
    EXPECT_EQ(kept, Trigger::ForGameMode(Mode::Campaign, Outcome::Loss, {"a"}));
}

TEST(InterstitialsModelTest, ShowsTheMostImportantOneThatIsNeitherUsedUpNorCoolingDown) {
    constexpr auto hour = TimeUtil::HoursToMsLong;
    SimulatedDate clock(100 * hour);
    const ShopModels shops;
    InterstitialsModel interstitials(&shops);
    // The filler has no trigger or cooldown, so something can be shown in each case below and the
    // result is safe to dereference; the priority tells which one won.
    interstitials.Initialize(std::vector{
        EventOf<InterstitialEvent>(R"({"content": {}, "priority": 3, "impressions": -1})", "c/filler/e"),
        EventOf<InterstitialEvent>(
            R"({"content": {}, "priority": 7, "impressions": 2, "cooldown": 24, "trigger": "roster"})",
            "c/hero/e")});
    const Trigger roster[] = {{NavigationTrigger::Roster}};
    // Applies a fresh state on each call, so the cases do not build on one another.
    const auto shownAfter = [&](int impressions, int hoursAgo) {
        InterstitialsState state;
        state.InterstitialStates.Set("c/hero/e", Make<InterstitialState>([&](auto& own) {
                                         own.NbImpressions = impressions;
                                         own.LastImpressionTimestamp = (100 - hoursAgo) * hour;
                                     }));
        interstitials.ApplyStateData(state);
        return interstitials.GetInterstitialToShow(roster)->Data().Priority;
    };

    // Twenty-three hours is one short of the cooldown. After exactly 24 it is over, but the next
    // case has used up both impressions.
    EXPECT_EQ(shownAfter(1, 23), 3);
    EXPECT_EQ(shownAfter(2, 24), 3);
    EXPECT_EQ(shownAfter(1, 24), 7);
    // Without a visit the roster trigger is not met, which leaves the filler.
    EXPECT_EQ(interstitials.GetInterstitialToShow({})->Data().Priority, 3);
    // The flag lives on the model and survives the state being applied again.
    interstitials.InterstitialModels()[1]->AreRequirementsMet = false;
    EXPECT_EQ(shownAfter(1, 24), 3);
}

}  // namespace
}  // namespace Havrel
