/*
 * Checks that updating a tier's state replaces the one at the given index and throws where there
 * is no place for it.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/BattlePassEventState.h"
#include "data/BattlePassState.h"
#include "data/BattlePassTierState.h"
#include "data/EventsState.h"
#include "data/live-events/BattlePasses.h"

namespace Havrel {
namespace {

TEST(BattlePasses, OnlyTheNamedTierChanges) {
    // Two separate records, so that comparing pointers tells which tier was replaced.
    const auto old = std::make_shared<BattlePassTierState>(),
               claimed = std::make_shared<BattlePassTierState>();
    EventsState events;
    // Without a battle pass state there is nothing to update, and none is created.
    EXPECT_THROW(UpdateBattlePassTierState(events, 0, claimed), NullReferenceException);

    events.BattlePassEventState = std::make_shared<BattlePassEventState>();
    auto& battlePass = events.BattlePassEventState->BasicBattlePass = std::make_shared<BattlePassState>();
    battlePass->TierStates = {old, old};
    UpdateBattlePassTierState(events, 1, claimed);
    EXPECT_THAT(battlePass->TierStates, testing::ElementsAre(old, claimed));
    // An index equal to the size is refused; the list does not grow.
    EXPECT_THROW(UpdateBattlePassTierState(events, 2, claimed), IndexOutOfRangeException);
}

}  // namespace
}  // namespace Havrel
