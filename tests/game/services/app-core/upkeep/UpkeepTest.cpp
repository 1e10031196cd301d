/*
 * Checks two things that a running game does as time passes: it refills energy and sends a
 * heartbeat. Both let the test's clock run and then wait for the effect.
 */
#include <gtest/gtest.h>

#include "data/EnergyResource.h"
#include "data/ResourceState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/resources/ResourceModel.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

TEST(Upkeep, SpentEnergyComesBackWithTime) {
    const std::string energy(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign));
    TestGame game;
    game.Start();
    game.Server.Run(game.AccountId(),
                    [&](StandIn::Call& call) { call.Own<ResourceState>().Resources.Set(energy, 0); });
    // The amount was changed on the server alone, so a new start is needed for the client to load
    // it.
    game.Start();
    const auto amount = [&] { return game.Get<ResourceModel>()->GetResourceAmount(energy); };
    EXPECT_EQ(amount(), 0);

    // Two refill times pass, and one unit comes back in each, hence exactly 2.
    game.PassTime(
        2 * std::chrono::seconds(SampleContent().Design().Get<EnergyResource>(energy)->RefillTimeInSeconds));
    game.Play().WaitUntil("energy has come", [&] { return amount() > 0; });
    EXPECT_EQ(amount(), 2);
}

TEST(Upkeep, TheSessionGetsAHeartbeatEachMinute) {
    TestGame game;
    game.Start();
    game.Frames().Step(60);
    game.Play().WaitUntil("the heart beats",
                          [&] { return game.Server.Journal.Count("hv.session.heartbeat") == 1; });
}

}  // namespace
}  // namespace Havrel
