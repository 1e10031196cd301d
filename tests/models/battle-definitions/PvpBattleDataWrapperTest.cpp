/*
 * Checks how an opponent's team becomes a battle and on which side a player fights. The wrapper
 * takes the places from the layout that the design's config names, and the strength from the team
 * and its characters. Its single phase carries the background and the time limit. The faction test
 * stands apart and needs no design.
 */
#include <gmock/gmock.h>

#include "data/BasicBattleDetails.h"
#include "data/BattleEnemyData.h"
#include "data/PhaseData.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpBattleLayoutData.h"
#include "data/PvpConfig.h"
#include "data/SpriteDataRef.h"
#include "data/TimeLimitMechanic.h"
#include "models/battle-definitions/BattleUtil.h"
#include "models/battle-definitions/PvpBattleDataWrapper.h"
#include "models/characters/CharacterDataWrapper.h"
#include "serialization/records/RecordCast.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

TEST(PvpBattleDataWrapper, PlacesTheOpponentsTeam) {
    SmallDesign design;
    design.AddHero("hero");
    design.Database.Add<PvpConfig>("pvp").BattleLayout = DataReference("layout");
    auto& layout = design.Database.Add<PvpBattleLayoutData>("layout");
    layout.PhaseType = PhaseType::Static;
    // Gives row i % 2 and column i, so the enemy at index 3 is expected in row 1 and column 3.
    for (int i = 0; i < 6; ++i)
        layout.FirstWave.emplace_back(i % 2, i);

    const auto boss = std::make_shared<BattleEnemyData>();
    // Sets all that an enemy of a campaign may be, to show that the placed enemies drop it while
    // the HpMultiplier still counts in the rating.
    boss->Boss = boss->ShowIntroSequence = boss->SkipBasicAttack = boss->IsPersistentAtDeath = true;
    boss->HpMultiplier = 2;
    const std::vector<std::shared_ptr<const BattleEnemyData>> team(6, boss);
    const auto hero =
        CharacterDataWrapper::CreateCharacterDataWrapper(design.Database, DataReference("hero"));
    std::vector<std::shared_ptr<const ICharacterDataWrapper>> characters(6, hero);

    const auto arena = std::make_shared<SpriteDataRef>();
    const PvpBattleDataWrapper battle(team, design.Database, arena, characters, false);
    const PhaseData& phase = *battle.PhasesData().at(0);
    // Team, characters and places are six each, yet only five are placed.
    ASSERT_EQ(phase.Enemies.size(), 5u);
    EXPECT_EQ(phase.Enemies[3]->Row, 1);
    EXPECT_EQ(phase.Enemies[3]->Column, 3);
    EXPECT_FALSE(phase.Enemies[3]->Boss);
    EXPECT_FALSE(phase.Enemies[3]->ShowIntroSequence);
    EXPECT_FALSE(phase.Enemies[3]->SkipBasicAttack);
    EXPECT_FALSE(phase.Enemies[3]->IsPersistentAtDeath);
    EXPECT_EQ(phase.PhaseType, PhaseType::Static);
    EXPECT_EQ(phase.Background, arena);
    EXPECT_EQ(RecordCast<TimeLimitMechanic>(phase.BattleMechanicList.at(0))->TimeInSeconds, 600);

    const int each = hero->GetPowerRating({.Level = 3, .HpMultiplier = 2}, {});
    // Five enemies at once in a static phase: the factors apply to the sum, and the fraction is
    // dropped last.
    EXPECT_EQ(battle.GetEnemyTeamPowerRating({.Level = 3}), static_cast<int>(5 * each * 1.2 * 1.5));

    // The last argument decides on the time limit: false gave one of 600 seconds, true gives no
    // mechanic.
    const PvpBattleDataWrapper first(team, design.Database, nullptr, characters, true);
    EXPECT_TRUE(first.PhasesData().at(0)->BattleMechanicList.empty());

    // Index 4 is the last of the five that are placed, so this character is needed.
    characters[4] = nullptr;  // as for a character that only newer clients know
    EXPECT_THROW(PvpBattleDataWrapper(team, design.Database, nullptr, characters, false),
                 KeyNotFoundException);
}

TEST(BattleUtil, FightsAPlayerFromTheOtherSide) {
    using PseudoEnums::Faction;
    // PvP turns Hero and Villain round, while Neutral and Invalid stay as they are. Without a
    // faction the campaign takes Hero, and PvP thus Villain. The field Faction hides the enum of
    // that name inside the struct, hence the qualified types.
    const struct {
        std::optional<DataReference> Faction;
        PseudoEnums::Faction OfCampaign;
        PseudoEnums::Faction OfPvp;
    } cases[] = {
        {DataReference("rbf93l73"), Faction::Hero, Faction::Villain},
        {DataReference("uuc6u4ka"), Faction::Villain, Faction::Hero},
        {DataReference("ymhomeu3"), Faction::Neutral, Faction::Neutral},
        {DataReference("unknown"), Faction::Invalid, Faction::Invalid},
        {std::nullopt, Faction::Hero, Faction::Villain},
    };
    for (const auto& [faction, ofCampaign, ofPvp] : cases) {
        BasicBattleDetails campaign;
        PvpBattleDetails pvp;
        campaign.FactionUid = pvp.FactionUid = faction;
        EXPECT_EQ(GetFactionFromBattleDetails(campaign), ofCampaign);
        EXPECT_EQ(GetFactionFromBattleDetails(pvp), ofPvp);
    }
}

}  // namespace
}  // namespace Havrel
