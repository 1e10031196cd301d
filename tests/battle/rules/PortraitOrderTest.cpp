/*
 * Checks that repairing the portrait order brings the scattered members of a synergy group
 * together, by adding five heroes in team order, repairing and reading the slots back as letters.
 */
#include <gtest/gtest.h>

#include "battle/rules/BattleController.h"
#include "battle/rules/turns/PortraitOrder.h"
#include "models/battle/BattleModel.h"
#include "models/battle/teams/SynergyGroupModel.h"
#include "tests/battle/rules/kit/SampleBattles.h"

namespace Havrel {
namespace {

TEST(PortraitOrder, GathersAScatteredSynergyAroundItsAnchor) {
    UseSampleDesign();
    const BattleController battle(SampleBattleDesign(), SampleBattleSetup("battle-thugs", 1));
    const auto& heroes = battle.Model()->PlayerTeam.All();
    // The group is A, C and E. Its anchor keeps its slot and the others close up on their own
    // side: with C as anchor, A moves next to it from the left and E from the right, which pushes
    // B and D outward to give BACED.
    for (const auto& [anchor, expected] : {std::pair{0, "ACEBD"}, {2, "BACED"}, {4, "BDACE"}}) {
        SynergyGroupModel group(1, {heroes[0], heroes[2], heroes[4]});
        group.Anchor = heroes[anchor];
        Rules::PortraitOrder order;
        for (IBattleCharacterModel* const hero : heroes)
            order.Add(*hero);
        order.Repair(group);

        std::string letters;
        for (const IBattleCharacterModel* const hero : order.Slots())
            letters += static_cast<char>('A' + (std::ranges::find(heroes, hero) - heroes.begin()));
        EXPECT_EQ(letters, expected);
    }
}

}  // namespace
}  // namespace Havrel
