/*
 * Checks that the passive of each player-ownable hero grows with its level, in the number that its
 * text shows and, for three of the heroes, in a stat during a battle. One helper parses the number
 * out of the localization parameters. The other starts a battle with the hero alone and reads the
 * stat from the player's team. The test compares the gain from the first level to the last in
 * both, so whatever else goes into the stat cancels out.
 */
#include <gmock/gmock.h>

#include "data/AbilityData.h"
#include "data/CharacterData.h"
#include "data/abilities/AbilityDescriptions.h"
#include "data/constants/GameConstants.h"
#include "models/battle/BattleModel.h"
#include "support/text/Numbers.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"

namespace Havrel {
namespace {

/// What the heroes' panel says.
double PowerAt(const AbilityData& passive, int level) {
    // Levels count from 1 here and from 0 in the parameters, so level 1 asks for index 0.
    return Parse<double>(GetLocalizationParameters(passive, level - 1, nullptr)["AbilityPower"]);
}

double StatInBattle(const std::string& hero, int passiveLevel, CharacterStatType stat) {
    BattleSetup setup = SetupOf(SampleContent().Design(), "battle-thugs", 0);
    setup.Heroes = {BuildOf(*SampleBattleDesign(), hero)};
    // Has to be set before the setup is moved into the controller.
    setup.Heroes.front().Strength.PassiveAbilityLevel = passiveLevel;
    BattleController battle(SampleBattleDesign(), std::move(setup));
    battle.Start();
    return battle.Model()->PlayerTeam.Active().front()->GetStat(stat);
}

TEST(SamplePassives, GrowWithEachLevelAndSoDoTheirTexts) {
    UseSampleDesign();
    constexpr int Last = GameConstants::MaxPassiveAbilityLevel;
    const DesignRecords& design = SampleContent().Design();
    for (const auto& hero : design.GetAll<CharacterData>()) {
        if (!hero->IsPlayerOwnable) continue;
        const auto passive = design.Get<AbilityData>(hero->PassiveAbility->Uid);
        // One entry for each level; the loop then starts at 2, because a level is compared with
        // the one below it.
        EXPECT_EQ(passive->LevelDatas.size(), Last) << *passive->Uid;
        for (int level = 2; level <= Last; ++level)
            EXPECT_GT(PowerAt(*passive, level), PowerAt(*passive, level - 1)) << *passive->Uid;
    }
    using enum CharacterStatType;
    for (const auto& [hero, stat] :
         {std::pair("9i4x4g3u", Critical), {"h9yooh31", Block}, {"tumbrik", Defense}}) {
        const auto passive = design.Get<AbilityData>(design.Get<CharacterData>(hero)->PassiveAbility->Uid);
        EXPECT_EQ(StatInBattle(hero, Last, stat) - StatInBattle(hero, 1, stat),
                  PowerAt(*passive, Last) - PowerAt(*passive, 1))
            << *passive->Uid;
    }
}

}  // namespace
}  // namespace Havrel
