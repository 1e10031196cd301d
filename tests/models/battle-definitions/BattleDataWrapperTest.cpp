/*
 * Checks what a battle's records give: the number of enemies, power ratings, defeat conditions and
 * mechanics, and the strength of one enemy. The fixture's tests fill records in a small design and
 * then call Wrap, which builds a new wrapper, so a changed record is seen by the next Wrap. The
 * EnemyStrength tests need no design: they pass plain records to the functions and follow the
 * fallback from equipment to bearer to the defaults of the battle.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/AllPlayerCharactersDefeatedDefeatCondition.h"
#include "data/BasicBattleDetails.h"
#include "data/BattleEnemyData.h"
#include "data/PhaseData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/characters/CharacterDataWrapper.h"
#include "serialization/records/RecordCast.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

using enum CharacterStatType;

std::shared_ptr<BattleEnemyData> MakeEnemy(int row, const char* equipment = nullptr) {
    const auto enemy = std::make_shared<BattleEnemyData>();
    enemy->EnemyCharacterRef = DataReference("hero");
    enemy->Row = row;
    if (equipment) enemy->EquipmentCharacterRef = DataReference(equipment);
    return enemy;
}

// Until the phase is static, the fullest three neighbouring rows count, and equipment counts like
// an enemy. Rows 0 to 2 hold 2 + 1 + 0 = 3, rows 1 to 3 hold 1 + 0 + 3 = 4. In a static phase all
// are there at once: six enemies and one shield make 7.
TEST(BattleDataWrapper, CountsTheEnemiesThatStandOnTheScreenTogether) {
    PhaseData phase;
    phase.Enemies = {MakeEnemy(0), MakeEnemy(0),           MakeEnemy(1),
                     MakeEnemy(3), MakeEnemy(3, "shield"), MakeEnemy(4)};
    EXPECT_EQ(BattleDataWrapper::GetMaxEnemiesAtATime(phase), 4);  // rows 1 to 3
    phase.PhaseType = PhaseType::Static;
    EXPECT_EQ(BattleDataWrapper::GetMaxEnemiesAtATime(phase), 7);
}

class BattleDataWrapperTest : public testing::Test {
protected:
    BattleDataWrapper Wrap() const {
        return {Design.Database.Get<BattleData>("battle"), Design.Database, BattleType::Campaign};
    }

    // Must stay declared before Battle, which is initialized with a record of its database.
    SmallDesign Design;
    BattleData& Battle = Design.Database.Add<BattleData>("battle");
};

TEST_F(BattleDataWrapperTest, SumsTheEnemiesAndTheirEquipment) {
    Design.AddHero("hero");
    Design.AddHero("shield").IsEquipment = true;
    const auto enemy = MakeEnemy(0, "shield");
    enemy->EquipmentLevel = 3;
    enemy->AttackMultiplier = 2;  // not for the shield
    const auto phase = std::make_shared<PhaseData>();
    phase->Enemies = {enemy};
    const auto lastPhase = std::make_shared<PhaseData>();
    lastPhase->Enemies = {MakeEnemy(0)};
    Battle.PhasesData = {phase, lastPhase};

    // Serves for the shield too, since both records come from AddHero.
    const CharacterDataWrapper hero(Design.Database.Get<CharacterData>("hero"), Design.Database);
    // The terms are the hero with its own attack multiplier, the shield at its own level 3, and
    // the hero of the last phase at the default level 2. The factors apply to the sum over both
    // phases, and the fraction is dropped only once, at the end.
    const int sum = hero.GetPowerRating({.Level = 2, .AttackMultiplier = 2}, {}) +
                    hero.GetPowerRating({.Level = 3}, {}) + hero.GetPowerRating({.Level = 2}, {});
    // Three enemies count 1.2, two at a time 1.5.
    EXPECT_EQ(Wrap().GetEnemyTeamPowerRating({.Level = 2}), static_cast<int>(sum * 1.2 * 1.5));

    // References are resolved while the wrapper is built, so unknown equipment already stops the
    // constructor.
    enemy->EquipmentCharacterRef = DataReference("nobody");
    const RecordedReports reports;
    EXPECT_THROW(Wrap(), KeyNotFoundException);
}

// Neither phase has enemies, so the rating is the boss's own 700, with no factor for numbers. A
// text override changes what is shown.
TEST_F(BattleDataWrapperTest, HasThePowerOfTheRaidBoss) {
    Design.Database.Add<RaidBossPartData>("head");
    auto& boss = Design.Database.Add<RaidBossData>("boss");
    boss.Parts = {DataReference("head")};
    boss.PowerRating = 700;
    const auto intro = std::make_shared<PhaseData>(), fight = std::make_shared<PhaseData>();
    intro->RaidBoss = DataReference("");
    fight->RaidBoss = DataReference("boss");
    Battle.PhasesData = {intro, fight};
    EXPECT_EQ(Wrap().GetEnemyTeamPowerRating({}), 700);
    EXPECT_EQ(Wrap().GetEnemyTeamPowerRatingText({}), "700");
    boss.PowerRatingTextOverride = "!!!";
    EXPECT_EQ(Wrap().GetEnemyTeamPowerRatingText({}), "!!!");
    EXPECT_TRUE(Is<AllPlayerCharactersDefeatedDefeatCondition>(*Wrap().DefeatCondition()));
    // A battle without a condition got a default one above; its own is handed out as the same
    // object.
    Battle.DefeatCondition = std::make_shared<AllPlayerCharactersDefeatedDefeatCondition>();
    EXPECT_EQ(Wrap().DefeatCondition(), Battle.DefeatCondition);

    // The boss itself is known, but its parts are looked up as well, and a single unknown one is
    // enough to throw.
    boss.Parts.push_back(DataReference("tail"));
    const RecordedReports reports;
    EXPECT_THROW(Wrap(), KeyNotFoundException);
}

TEST_F(BattleDataWrapperTest, TellsAnEmptyListOfMechanicsFromNone) {
    EXPECT_EQ(Wrap().BattleMechanics(), nullptr);
    Battle.BattleMechanicList.emplace();
    // Ends the test on null, because the next line dereferences the list.
    ASSERT_NE(Wrap().BattleMechanics(), nullptr);
    EXPECT_TRUE(Wrap().BattleMechanics()->empty());
}

TEST(EnemyStrength, MultipliesStatsByWhatIsNearestToTheEnemy) {
    BasicBattleDetails details;
    details.DefaultEnemyAttackMultiplier = 0.9;
    details.DefaultEnemyHpMultiplier = 3;
    details.DefaultEnemyDefenseMultiplier = 4;
    BattleEnemyData plain, own, equipped;
    own.AttackMultiplier = 0.9f;
    own.HpMultiplier = 5;
    own.DefenseMultiplier = 6;
    equipped = own;
    equipped.AttackEquipmentMultiplier = 7;
    equipped.HpEquipmentMultiplier = 8;

    // Equipment takes its own multiplier, else its bearer's, else the default: for health that is
    // 8 for equipped, 5 for own and 3 for plain. Speed has no multiplier here and stays at 1. The
    // comparison is exact, so 0.9f and 0.9 tell the enemy's own value from the default.
    const struct {
        CharacterStatType Stat;
        const BattleEnemyData& Enemy;
        double OfEnemy;
        double OfEquipment;
    } cases[] = {
        {GreenAttack, plain, 0.9, 0.9},
        {GreenAttack, own, 0.9f, 0.9f},
        {GreenAttack, equipped, 0.9f, 7},
        {Health, plain, 3, 3},
        {Health, own, 5, 5},
        {Health, equipped, 5, 8},
        {Defense, plain, 4, 4},
        {Defense, own, 6, 6},
        {Speed, equipped, 1, 1},
    };
    for (const auto& [stat, enemy, ofEnemy, ofEquipment] : cases) {
        EXPECT_EQ(GetStatMultiplier(details, stat, enemy, false), ofEnemy) << ToString(stat);
        EXPECT_EQ(GetStatMultiplier(details, stat, enemy, true), ofEquipment) << ToString(stat);
    }
    // In single precision 0.9 is a little less.
    EXPECT_EQ(static_cast<int>(150 * GetStatMultiplier(details, RedAttack, own, false)), 134);

    // For the power rating, equipment never takes its bearer's.
    const CharacterStrength ofEquipment = GetEnemyStrength(own, true, GetDefaultEnemyStrength(details));
    // GetStatMultiplier gave 5 and 6 for the equipment of this same enemy; here it gets the
    // defaults.
    EXPECT_EQ(ofEquipment.HpMultiplier, 3);
    EXPECT_EQ(ofEquipment.DefenseMultiplier, 4);
}

TEST(EnemyStrength, TakesLevelsFromWhatIsNearest) {
    BasicBattleDetails details;
    details.DefaultEnemyLevel = 1;
    details.DefaultEnemyPowerMoveAbilityLevel = 2;
    details.DefaultEnemyPassiveAbilityLevel = 3;
    details.DefaultEnemyGearTier = 4;
    BattleEnemyData plain, own, equipped;
    own.Level = 11;
    own.PowerMoveAbilityLevel = 12;
    own.PassiveAbilityLevel = 13;
    own.GearTier = 14;
    equipped = own;
    equipped.EquipmentLevel = 21;
    equipped.PowerMoveAbilityEquipmentLevel = 22;
    equipped.PassiveAbilityEquipmentLevel = 23;
    equipped.EquipmentGearTier = 24;

    // Unlike the multipliers in a power rating, levels do pass from bearer to equipment: own gives
    // 10 on both sides.
    const struct {
        const BattleEnemyData& Enemy;
        int OfEnemy;
        int OfEquipment;
    } cases[] = {{plain, 0, 0}, {own, 10, 10}, {equipped, 10, 20}};
    for (const auto& [enemy, ofEnemy, ofEquipment] : cases) {
        for (const auto& [isEquipment, above] : {std::pair(false, ofEnemy), std::pair(true, ofEquipment)}) {
            const auto strength = GetEnemyStrength(enemy, isEquipment, GetDefaultEnemyStrength(details));
            // The four values lie one apart, so that two fields mixed up would show: the equipment
            // of equipped has 21, 22, 23 and 24.
            EXPECT_EQ(strength.Level, above + 1);
            EXPECT_EQ(strength.PowerMoveAbilityLevel, above + 2);
            EXPECT_EQ(strength.PassiveAbilityLevel, above + 3);
            EXPECT_EQ(strength.GearTier, above + 4);
        }
    }
}

}  // namespace
}  // namespace Havrel
