/*
 * Checks the state a battle keeps while it runs: its phase, the locks on its input, whose turn it
 * is, moving tiles, the goal of matched tiles and its characters. The fixture puts an empty battle
 * design into a small database. A test that needs phases adds them to that design first, then
 * calls Begin() to build the model over it, and from there drives the model and reads back what
 * changed.
 */
#include <gmock/gmock.h>

#include "data/BasicBattleDetails.h"
#include "data/BattleConfig.h"
#include "data/BattleEnemyData.h"
#include "data/BattleItemResource.h"
#include "data/BattleReportPayload.h"
#include "data/GuildRaidBossProgressionTierData.h"
#include "data/MatchTilesGroup.h"
#include "data/PhaseData.h"
#include "data/PhaseEnemies.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/StatusEffectConfig.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallBattle.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

// Members are built in the order they are declared, and Data and Enemy refer to what Small
// provides, so Small has to stay above them. The game loop comes first and so outlives the rest.
class BattleModelTest : public testing::Test {
protected:
    // The phase lists one enemy object as many times as asked, so a change to one entry shows in
    // all of them. The returned reference stays good because PhasesData shares ownership of the
    // phase, which lets a test adjust it afterwards.
    PhaseData& AddPhase(int enemies) {
        const auto phase = std::make_shared<PhaseData>();
        const auto enemy = std::make_shared<BattleEnemyData>();
        enemy->EnemyCharacterRef = DataReference("enemy");
        phase->Enemies.assign(enemies, enemy);
        Data.PhasesData.push_back(phase);
        return *phase;
    }

    // Looks up the design by the name under which Data was added, so call AddPhase before this.
    std::unique_ptr<BattleModel> Begin() {
        return Begin(std::make_shared<BattleDataWrapper>(Design().Database.Get<BattleData>("battle"),
                                                         Design().Database, BattleType::Campaign));
    }
    std::unique_ptr<BattleModel> Begin(std::shared_ptr<const IBattleDataWrapper> data) {
        return std::make_unique<BattleModel>(std::move(data), std::make_shared<StatusEffectConfig>(),
                                             std::make_shared<BasicBattleDetails>(), Design().Database);
    }
    SmallDesign& Design() { return Small.Design; }

    GameLoop Game;
    SmallBattle Small;
    BattleData& Data = Design().Database.Add<BattleData>("battle");
    CharacterData& Enemy = Small.RecordOf("enemy");
};

TEST_F(BattleModelTest, GoesFromPhaseToPhase) {
    for (int enemies = 1; enemies <= 3; ++enemies)
        AddPhase(enemies);
    // Building the model enters no phase. The first MoveToNextPhase leads to index 0, the second
    // to 1, the third to 2, which is the last, and the fourth leaves all phases behind.
    const auto battle = Begin();
    EXPECT_FALSE(battle->BattleHasStarted());
    EXPECT_EQ(battle->GetCurrentPhase(), nullptr);

    const auto& phases = battle->Data->PhasesData();
    EXPECT_EQ(battle->GetNextPhase(), phases[0].get());
    battle->MoveToNextPhase();
    // Set by hand to something other than 0, as otherwise the check after the move would pass even
    // if the move left the row alone.
    battle->CurrentRowInPhase = 4;
    battle->MoveToNextPhase();
    EXPECT_EQ(battle->CurrentRowInPhase, 0);
    EXPECT_EQ(battle->GetPreviousPhase(), phases[0].get());
    EXPECT_EQ(battle->GetCurrentPhase(), phases[1].get());
    EXPECT_FALSE(battle->IsLastPhase());

    battle->MoveToNextPhase();
    EXPECT_TRUE(battle->IsLastPhase());
    EXPECT_FALSE(battle->HasMorePhase());
    EXPECT_EQ(battle->GetNextPhase(), nullptr);
    battle->MoveToNextPhase();
    EXPECT_EQ(battle->GetCurrentPhase(), nullptr);
}

TEST_F(BattleModelTest, CountsTheEnemiesOfAllPhases) {
    Design().Database.Add<RaidBossPartData>("part");
    Design().Database.Add<RaidBossData>("boss").Parts = {DataReference("part")};
    AddPhase(3).RaidBoss = DataReference("boss");
    PhaseData& preset = AddPhase(5);
    preset.UsePhasePresets = true;
    const auto two = std::make_shared<PhaseEnemies>();
    two->Enemies.resize(2, std::make_shared<BattleEnemyData>());
    preset.EnemyPreset = two;
    // The first phase gives 3 enemies and 1 for the boss with its single part, the second gives
    // the 2 of its preset: 3 + 1 + 2 = 6. The 5 enemies listed in the second phase do not count,
    // since UsePhasePresets puts the preset in their place.
    EXPECT_EQ(Begin()->GetTotalNumberOfEnemiesForBattle(), 6);
}

TEST_F(BattleModelTest, RemembersWithWhichTierAGuildRaidBegan) {
    // A campaign battle has no tier, and -1 says so without taking up a valid index.
    EXPECT_EQ(Begin()->StartingGuildRaidIndex(), -1);

    Design().Database.Add<RaidBossPartData>("part");
    Design().Database.Add<RaidBossData>("boss").Parts = {DataReference("part")};
    const auto tier = std::make_shared<GuildRaidBossProgressionTierData>();
    tier->RaidBossData = DataReference("boss");
    const auto progression = std::make_shared<GuildRaidBossProgressionData>();
    progression->Tiers = {tier, tier, tier};
    const RecordedReports reports;
    // Begun at index 2, the last of the three tiers. Entering a phase must leave that index
    // readable as the one the raid started with.
    const auto raid =
        Begin(std::make_shared<GuildRaidBossDataWrapper>(progression, 2, 100, Design().Database));
    raid->MoveToNextPhase();
    EXPECT_EQ(raid->StartingGuildRaidIndex(), 2);
}

TEST_F(BattleModelTest, FreesTheInputOnceAllLocksAreGone) {
    const auto battle = Begin();
    int changes = 0;
    battle->InputLockValueChanged += [&] { ++changes; };
    battle->AddInputLock();
    // Lets time pass under the first lock. The second lock must not restart the measured time, or
    // it would read 0 below.
    Game.Step();
    battle->AddInputLock();
    EXPECT_GT(battle->InputLockTime(), 0);
    battle->RemoveInputLock();
    EXPECT_TRUE(battle->InputLocked());
    // Three calls have given only two notices, so a listener cannot work out the number of locks
    // by counting them; it has to ask InputLocked().
    EXPECT_EQ(changes, 2);

    battle->RemoveInputLock();
    EXPECT_FALSE(battle->InputLocked());
    // One removal too many must not leave a debt. If the number of locks fell to -1 here, the
    // single lock added below would only bring it back to 0 and the input would stay free.
    battle->RemoveInputLock();
    EXPECT_EQ(changes, 4);
    battle->AddInputLock();
    EXPECT_TRUE(battle->InputLocked());
}

TEST_F(BattleModelTest, TellsOfTurnsAfterTheyChanged) {
    const auto battle = Begin();
    std::vector<std::string> told;
    Handler<> untilPlayerTurn;
    // Declared first and assigned afterwards, because the lambda has to name the handler in order
    // to take itself off the event. It does so while the event is being raised, and the second
    // listener must still get its call in that same round.
    untilPlayerTurn = [&] {
        told.push_back("first");
        if (battle->IsFramePlayerTurn()) battle->FramePlayerTurnChanged -= untilPlayerTurn;
    };
    battle->FramePlayerTurnChanged += untilPlayerTurn;
    battle->FramePlayerTurnChanged += [&] { told.push_back("second"); };

    // Setting a value again still tells the listeners. Setting false calls both, the first true
    // calls both and drops the first listener, and the second true reaches only the other one: 2 +
    // 2 + 1 = 5 entries.
    battle->SetIsFramePlayerTurn(false);  // as it was
    battle->SetIsFramePlayerTurn(true);
    battle->SetIsFramePlayerTurn(true);
    EXPECT_THAT(told, ElementsAre("first", "second", "first", "second", "second"));

    // What is shown follows later, and has listeners of its own.
    told.clear();
    // The listener reads the value during the call, so "+" and "-" prove that it was changed
    // before the notice went out.
    battle->FeedbackPlayerTurnChanged += [&] { told.push_back(battle->IsFeedbackPlayerTurn() ? "+" : "-"); };
    battle->SetIsFeedbackPlayerTurn(true);
    battle->SetIsFeedbackPlayerTurn(false);
    EXPECT_THAT(told, ElementsAre("+", "-"));
}

TEST_F(BattleModelTest, KnowsWhetherTilesAreMoving) {
    const auto battle = Begin();
    EXPECT_FALSE(battle->IsCascadeActive());
    {
        // The block ends the life of this object while TilesMovements is still 1. The false
        // expected afterwards therefore cannot come from a count of zero; the battle must no
        // longer consult the object at all.
        PlayerMovesInteractionModel shown;
        battle->PowerMovesInteractionModel = &shown;
        EXPECT_FALSE(battle->IsCascadeActive());
        shown.TilesMovements = 1;
        EXPECT_TRUE(battle->IsCascadeActive());
    }
    EXPECT_FALSE(battle->IsCascadeActive());
}

TEST_F(BattleModelTest, CountsTheTilesOfItsFirstGoal) {
    const auto battle = Begin();
    EXPECT_TRUE(battle->AreMatchRequirementsMetForAllGroups());

    const auto goal = std::make_shared<MatchTilesGroup>(), ignored = std::make_shared<MatchTilesGroup>();
    // An empty list lets any type of that colour count, as the red Base tile shows. The one entry
    // for blue lets Cross through but not Base. Of the four tiles matched below, green and blue
    // Base are passed over, and blue Cross and red Base make up the 2 required.
    goal->TilesDict = {{ColorType::Red, std::make_shared<std::vector<int>>()},
                       {ColorType::Blue, std::make_shared<std::vector<int>>(1, 4)}};
    goal->AmountRequired = 2;
    ignored->AmountRequired = 100;
    // Only the first group decides. The second asks for 100 tiles and would otherwise keep the
    // requirements from ever being met here.
    battle->SetMatchTilesGroups({goal, ignored});

    battle->AddMatchedTile(ColorType::Green, TileType::Base);
    battle->AddMatchedTile(ColorType::Blue, TileType::Base);
    battle->AddMatchedTile(ColorType::Blue, TileType::Cross);
    EXPECT_FALSE(battle->AreMatchRequirementsMetForAllGroups());
    battle->AddMatchedTile(ColorType::Red, TileType::Base);
    EXPECT_TRUE(battle->AreMatchRequirementsMetForAllGroups());
    EXPECT_FALSE(battle->DoesAnyGroupContainColorAndType(ColorType::Blue, TileType::Base));

    // The next phase may have no such goal.
    battle->SetMatchTilesGroups({ignored});
    // The group that was passed over now stands first, so its 100 tiles are what is asked for.
    EXPECT_FALSE(battle->AreMatchRequirementsMetForAllGroups());
    battle->SetMatchTilesGroups({});
    EXPECT_TRUE(battle->AreMatchRequirementsMetForAllGroups());
}

TEST_F(BattleModelTest, KeepsItsCharactersToTheEnd) {
    const auto battle = Begin();
    // Characters owns the enemy, while the team merely refers to it. That is why the reference may
    // still be used after the team has been cleared, as the countdown shows.
    auto& enemy = battle->Characters.Make<EnemyCharacterModel>(1, Small.BuildOf("enemy"), BattleConfig());
    battle->EnemyTeam.Add(enemy);
    enemy.HitByTile = true;
    battle->ResetEnemyHitFlag();
    EXPECT_FALSE(enemy.HitByTile);
    EXPECT_THAT(battle->GetTeam(false).All(), ElementsAre(&enemy));
    EXPECT_TRUE(battle->GetTeam(true).All().empty());

    battle->EnemyTeam.Clear();
    EXPECT_EQ(enemy.TurnCountdown().DisplayText(), "4");

    BattleItemResource potion;
    potion.Uid = "potion";
    battle->UseBattleItem(potion);
    EXPECT_THAT(battle->BattleReportPayload->UsedBattleItems, ElementsAre("potion"));
}

}  // namespace
}  // namespace Havrel
