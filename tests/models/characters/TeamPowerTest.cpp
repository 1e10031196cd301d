/*
 * Checks that the power of a faction is that of its strongest saved team, a team's power being the
 * sum over its characters. The teams name characters by uid alone; level and gear come from a
 * separate table of states under the same uid, and the base values from the design.
 */
#include <gmock/gmock.h>

#include "data/CharacterState.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/characters/TeamPower.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

// Makes one slot for each entry; std::nullopt leaves the slot without a character.
std::shared_ptr<TeamState> MakeTeam(std::initializer_list<std::optional<DataReference>> characters) {
    const auto team = std::make_shared<TeamState>();
    for (const auto& character : characters) {
        const auto slot = std::make_shared<CharacterTeamState>();
        slot->Character = character;
        team->CharacterTeamStates.push_back(slot);
    }
    return team;
}

TEST(TeamPowerTest, TakesTheStrongestSavedTeamOfTheFaction) {
    SmallDesign design;
    design.AddHero("beginner");
    design.AddHero("veteran");
    const auto beginner = std::make_shared<CharacterState>();
    const auto veteran = std::make_shared<CharacterState>();
    veteran->Level = 3;
    veteran->GearTier = 2;
    veteran->GearItemsEquipped = {true};
    const OrderedDictionary<std::string, std::shared_ptr<CharacterState>> states{{"beginner", beginner},
                                                                                 {"veteran", veteran}};

    const auto powerOf = [&](const char* uid) {
        const auto character =
            CharacterDataWrapper::CreateCharacterDataWrapper(design.Database, DataReference(uid));
        return GetPowerRating(*character, *states[uid]);
    };
    // Both heroes come from AddHero, so the gap stems from their states. With equal ratings a
    // mix-up of the two states would go unnoticed.
    ASSERT_GT(powerOf("veteran"), powerOf("beginner"));

    const auto heroes = std::make_shared<FactionTeamsState>();
    // The best team stands in the middle, so taking the first or the last one would fail, as would
    // taking the strongest single character.
    heroes->Teams = {MakeTeam({DataReference("beginner"), std::nullopt}),
                     MakeTeam({DataReference("beginner"), DataReference(""), DataReference("veteran")}),
                     MakeTeam({DataReference("veteran")})};
    const auto villains = std::make_shared<FactionTeamsState>();
    villains->Teams = {MakeTeam({std::nullopt})};
    TeamsState teams;
    teams.FactionsTeams.Set("heroes", heroes);
    teams.FactionsTeams.Set("villains", villains);

    EXPECT_EQ(GetStrongestTeamPower(teams, "heroes", states, design.Database),
              powerOf("beginner") + powerOf("veteran"));
    EXPECT_EQ(GetStrongestTeamPower(teams, "villains", states, design.Database), 0);
}

}  // namespace
}  // namespace Havrel
