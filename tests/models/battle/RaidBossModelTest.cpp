/*
 * Checks a raid boss built from design records: its stats, charge, revivals, patterns, weak spots
 * and the way an enemy team handles its parts. The fixture puts three part records into a small
 * battle; a test adjusts those records and then calls MakeBoss, so changes to the data have to
 * come first. The first part is the main part, and several rules hang on it: it receives charge
 * from others, its stun stops new weak spots, and its defeat ends the boss. Random choices take
 * the generator as an argument, which keeps them repeatable.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/AbilityData.h"
#include "data/BattleReportPayload.h"
#include "data/EnemyDefeatedData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/RaidBossPattern.h"
#include "data/RaidBossPowerMove.h"
#include "data/StatUpEffect.h"
#include "data/StunEffect.h"
#include "models/battle/BattleReport.h"
#include "models/battle/raid-boss/RaidBossModel.h"
#include "models/battle/teams/EnemyTeamModel.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallBattle.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using enum CharacterStatType;
using testing::ElementsAre;
using testing::IsEmpty;

/// A boss with a body, a head that casts and a tail.
class RaidBossTest : public testing::Test {
protected:
    // The part records already exist here, because the members are initialized before this body
    // runs.
    RaidBossTest() {
        auto& boss = Battle.Design.Database.Add<RaidBossData>("boss");
        boss.NbOfInactiveTurnsPerPart = 2;
        boss.Parts = {DataReference("body"), DataReference("head"), DataReference("tail")};
        Head.IsCaster = true;
        Body.NbOfWeakPointsAtOnce = 2;
        Body.NbOfHitsOnWeakPointToStun = 2;
        Body.TurnsDurationOfWeakPoints = 3;
        Body.NbOfStrongTilesToMatchForStun = 3;
    }

    // Called from the initializers of the members below, so Battle has to be declared ahead of the
    // parts.
    RaidBossPartData& AddPart(const char* uid, double speed) {
        auto& part = Battle.Design.Database.Add<RaidBossPartData>(uid);
        part.FriendlyName = uid;
        part.Color = ColorType::Red;
        // The odd fraction in the health shows that the model drops it: 1000.9 becomes 1000.
        part.Stats = {{Health, 1000.9}, {Armor, 0}, {Speed, speed}, {Defense, 50}};
        return part;
    }

    // Without stats the parts take those of their records; a list of maps replaces them part by
    // part, in the order of the parts.
    RaidBossModel& MakeBoss(const std::optional<RaidBossModel::StatMaps>& stats = std::nullopt) {
        return Battle.Characters.Make<RaidBossModel>(
            Battle.Characters, [this] { return Battle.NextId++; }, DataReference("boss"),
            Battle.Design.Database, stats);
    }

    GameLoop Game;
    RecordedReports Reports;
    SmallBattle Battle;
    RaidBossPartData& Body = AddPart("body", 10);
    RaidBossPartData& Head = AddPart("head", 10);
    RaidBossPartData& Tail = AddPart("tail", 0);
};

TEST_F(RaidBossTest, HasTheStatsOfItsRecordsOrOfATier) {
    RaidBossPartModel& body = MakeBoss().MainPart();
    EXPECT_EQ(body.Health().Current(), 1000);
    EXPECT_TRUE(body.IsMainPart());
    // A stat that the record doesn't list is an error, not a zero.
    EXPECT_THROW(body.GetStat(Dodge), KeyNotFoundException);
    // The effect would add 5 to the defense, but a boss part keeps the 50 of its record.
    auto up = SmallBattle::WithFormula<StatUpEffect>("5");
    up.Stat = Defense;
    Battle.Affect(body, up);
    EXPECT_EQ(body.GetStat(Defense), 50);

    // A copy of the record's stats with a single change, so that the record itself stays as it is.
    const auto tier = std::make_shared<RaidBossPartModel::StatMap>(Body.Stats);
    tier->Set(Health, 7);
    // The list holds one map, for the body. The head has none and falls back on its record, hence
    // 1000 below.
    const RaidBossModel& stronger = MakeBoss(RaidBossModel::StatMaps{tier});
    EXPECT_EQ(stronger.MainPart().Health().Max(), 7);
    EXPECT_EQ(stronger.Parts()[1]->Health().Max(), 1000);
}

TEST_F(RaidBossTest, FollowsTheRecordsOfItsParts) {
    Battle.Design.Database.Add<AbilityData>("bite");
    Head.BasicAttackAbility = DataReference("bite");
    Head.CanUsePassiveAbility = false;
    Head.CanBeRevived = true;
    Head.InitialPosition = BoardPosition(2, 3, 4);
    // The order of the two patterns matters for the last checks, since both can match the same
    // turn.
    for (const auto& [threshold, repeatable] : {std::pair(2, false), std::pair(1, true)}) {
        const auto pattern = std::make_shared<RaidBossPattern>();
        pattern->TurnThreshold = threshold;
        pattern->Repeatable = repeatable;
        Head.Patterns.push_back(pattern);
    }
    const RaidBossModel& boss = MakeBoss();
    const RaidBossPartModel& body = boss.MainPart();
    RaidBossPartModel& head = *boss.Parts()[1];

    EXPECT_TRUE(body.ShowIntroSequence());
    EXPECT_FALSE(head.ShowIntroSequence());
    EXPECT_EQ(body.PassiveAbilityLevel(), 1);
    EXPECT_EQ(head.PassiveAbilityLevel(), 0);
    EXPECT_FALSE(body.CanRevive());
    EXPECT_TRUE(head.CanRevive());
    EXPECT_EQ(body.TurnCountdown().DisplayText(), "");
    EXPECT_EQ(head.TurnCountdown().DisplayText(), "4");
    // The first two numbers come out one lower than in the record and the third unchanged: 2, 3, 4
    // becomes 1, 2, 4.
    head.MoveToInitialPosition();
    EXPECT_EQ(head.Position, (EnemyPosition{1, 2, 4, 1}));

    // A repeatable pattern with threshold 1 doesn't start on turn 0, so nothing matches yet.
    EXPECT_EQ(head.GetPatternToActivateForTurn(0), nullptr);
    // On turn 2 both patterns match, one by its exact turn and one by repeating, and the earlier
    // in the list wins. On turn 3 the first is over and the second takes its place.
    EXPECT_EQ(head.GetPatternToActivateForTurn(2), Head.Patterns[0].get());
    EXPECT_EQ(head.GetPatternToActivateForTurn(3), Head.Patterns[1].get());
}

// A part that can't cast has no charge of its own and hands what it gains to the main part. The
// head is a caster and keeps its gain, so the body ends with the tail's 3 and not with 7.
TEST_F(RaidBossTest, PassesOnTheChargeOfPartsThatCannotCast) {
    // The tail isn't a caster, so a speed in its record is a mistake in the data: it is reported,
    // and the part gets no maximum charge.
    Tail.Stats.Set(Speed, 4);
    const RaidBossModel& boss = MakeBoss();
    RaidBossPartModel& tail = *boss.Parts()[2];
    EXPECT_THAT(Reports.Take(), ElementsAre("The part tail should not have charge as defined in the data."));
    EXPECT_FALSE(tail.Special().HasMax());

    EXPECT_EQ(tail.TryGainSpecial(3), 3);
    EXPECT_EQ(boss.Parts()[1]->TryGainSpecial(4), 4);
    EXPECT_EQ(boss.MainPart().Special().Current(), 3);
    // A stunned part passes nothing on, and the return value tells the caller that 0 was gained.
    Battle.Affect(tail, StunEffect());
    EXPECT_EQ(tail.TryGainSpecial(3), 0);
}

// With two inactive turns per part, a fallen head sits out two ticks and is ready on the third.
TEST_F(RaidBossTest, BringsFallenPartsBackAfterTheirTurns) {
    RaidBossModel& boss = MakeBoss();
    boss.Parts()[1]->Health().Empty();
    for (int turn = 0; turn < 2; ++turn) {
        boss.OnTurnTick();
        EXPECT_THAT(boss.GetPartsReadyToRevive(), IsEmpty());
    }
    boss.OnTurnTick();
    EXPECT_THAT(boss.GetPartsReadyToRevive(), ElementsAre(boss.Parts()[1]));
    // A ready part is handed out once, even though its health is still empty here. A caller that
    // drops the list won't get the part again by asking a second time.
    EXPECT_THAT(boss.GetPartsReadyToRevive(), IsEmpty());
    EXPECT_EQ(boss.ElapsedTurns(), 3);
    // A fallen head doesn't defeat the boss while its main part lives.
    EXPECT_FALSE(boss.IsDefeated());
}

// A positive threshold names a turn and, if repeatable, its multiples: 3 gives 3 and 6, but not 0.
// A threshold of 0 means the opening turn alone, repeatable or not. With -1 a repeatable pattern
// runs on each turn after the opening one, and one that doesn't repeat never runs.
TEST_F(RaidBossTest, ActivatesPatternsInTheirTurns) {
    const struct {
        int Threshold;
        bool Repeatable;
        std::vector<int> Turns;  // of the first seven
    } cases[] = {
        {3, false, {3}}, {3, true, {3, 6}}, {0, true, {0}}, {-1, true, {1, 2, 3, 4, 5, 6}}, {-1, false, {}},
    };
    for (const auto& [threshold, repeatable, expected] : cases) {
        RaidBossPattern pattern;
        pattern.TurnThreshold = threshold;
        pattern.Repeatable = repeatable;
        std::vector<int> turns;
        for (int turn = 0; turn < 7; ++turn) {
            if (RaidBossPartModel::CanActivatePattern(pattern, turn)) turns.push_back(turn);
        }
        EXPECT_EQ(turns, expected) << "threshold " << threshold;
    }
}

// The odds leave no room for chance, so the seed doesn't matter: the head is the one caster, and a
// weight of 0 keeps the other power move from being drawn.
TEST_F(RaidBossTest, PicksCastersAndPowerMovesByChance) {
    for (const auto& [uid, weight] : {std::pair("never", 0), std::pair("always", 5)}) {
        Battle.Design.Database.Add<AbilityData>(uid);
        const auto powerMove = std::make_shared<RaidBossPowerMove>();
        powerMove->PowerMove = DataReference(uid);
        powerMove->Weight = weight;
        powerMove->AnimationTriggerPrefix = uid;
        Head.PowerMoveAbilities.push_back(powerMove);
    }
    const RaidBossModel& boss = MakeBoss();
    Random random(1);
    RaidBossPartModel* const caster = boss.ChooseRandomCasterPart(random);
    ASSERT_EQ(caster, boss.Parts()[1]);
    const auto powerMove = caster->GetPowerMoveToCast(random);
    EXPECT_EQ(powerMove.Ability->Uid, "always");
    EXPECT_EQ(powerMove.AnimationTriggerPrefix, "always");

    // With its single caster fallen, the boss has nobody to choose and returns null, which callers
    // have to expect. A part without power moves likewise returns a move whose ability is null.
    caster->Health().Empty();
    EXPECT_EQ(boss.ChooseRandomCasterPart(random), nullptr);
    EXPECT_EQ(boss.MainPart().GetPowerMoveToCast(random).Ability, nullptr);
}

// Recorded battles rely on the number and the order of draws.
TEST_F(RaidBossTest, DrawsTheSameFromTheSameSeed) {
    Body.IsCaster = Tail.IsCaster = true;
    // More spots are allowed than there are living parts, so both the body and the tail get one
    // each turn and just their order and columns vary.
    Body.NbOfWeakPointsAtOnce = 3;
    RaidBossModel& boss = MakeBoss();
    // The span bounds the column offset of a weak spot: 0 to 2 for the body and 0 to 4 for the
    // tail. The fallen head must appear neither among the spots nor as a caster.
    boss.Parts()[0]->Position.Span = 3;
    boss.Parts()[1]->Health().Empty();
    boss.Parts()[2]->Position.Span = 5;

    std::string drawn;
    // One generator serves both calls on all four turns. A draw added, dropped or moved in either
    // of them shifts the results of those that follow, and the text below no longer fits.
    Random random(1);
    for (int turn = 0; turn < 4; ++turn) {
        // Spots left from the turn before would count towards the limit and change what is drawn.
        for (RaidBossPartModel* const part : boss.Parts())
            part->WeakSpot.reset();
        for (const RaidBossPartModel* const part : boss.PopulateNewWeakSpots(random))
            drawn += part->FriendlyName() + std::to_string(part->WeakSpot->ColumnOffset()) + ' ';
        drawn += boss.ChooseRandomCasterPart(random)->FriendlyName() + '\n';
    }
    EXPECT_EQ(drawn,
              "body0 tail3 tail\n"
              "body1 tail0 tail\n"
              "body0 tail4 tail\n"
              "tail1 body2 tail\n");
}

TEST_F(RaidBossTest, IsStunnedByItsWeakSpotsAndItsWeakColor) {
    RaidBossModel& boss = MakeBoss();
    RaidBossPartModel& body = boss.MainPart();
    for (RaidBossPartModel* const part : boss.Parts())
        part->Position = {0, 2, 1};
    // The head's spot takes one of the two places that the body's record allows at once, so a
    // single new one opens.
    boss.Parts()[1]->WeakSpot.emplace(1, 1, 0);

    Random random(1);
    const auto opened = boss.PopulateNewWeakSpots(random);
    ASSERT_EQ(opened.size(), 1);
    EXPECT_EQ(boss.GetNbOfActiveWeakSpots(), 2);
    RaidBossPartModel& part = *opened.front();
    // A hit counts where the part stands, at 2, and misses at 3. The flag tells whether a hit is
    // recorded: two recorded hits break the spot, and a broken spot takes no more.
    EXPECT_FALSE(part.CheckWeakSpotHit(3, true));
    EXPECT_TRUE(part.CheckWeakSpotHit(2, false));  // only looks
    EXPECT_TRUE(part.CheckWeakSpotHit(2, true));
    EXPECT_FALSE(part.IsWeakSpotBroken());
    EXPECT_TRUE(part.CheckWeakSpotHit(2, true));
    EXPECT_TRUE(part.IsWeakSpotBroken());
    EXPECT_FALSE(part.CheckWeakSpotHit(2, true));

    // The parts are red and blue is the color that hurts them. Passing false leaves the count
    // alone, which is why three more hits are needed below.
    EXPECT_TRUE(body.CheckStrongTypeHit(ColorType::Blue, false));
    EXPECT_FALSE(boss.Parts()[1]->ShouldBeStunnedFromStrongTiles());
    for (const int hits : {1, 2, 3, 4}) {
        EXPECT_TRUE(body.CheckStrongTypeHit(ColorType::Blue, true));
        // True at exactly three hits and false again at the fourth, so one turn's hits can't stun
        // the body twice.
        EXPECT_EQ(body.ShouldBeStunnedFromStrongTiles(), hits == 3);
    }
    boss.OnTurnTick();
    EXPECT_EQ(body.NbOfStrongTileHitThisTurn, 0);
    // After one tick the head's spot has run out, while the new one has the three turns set on the
    // body and stays, although it is broken.
    EXPECT_TRUE(boss.Parts()[1]->RemoveWeakSpotIfItExpired());
    EXPECT_FALSE(part.RemoveWeakSpotIfItExpired());

    // While the main part is stunned, no part gets a new weak spot.
    Battle.Affect(body, StunEffect());
    EXPECT_THAT(boss.PopulateNewWeakSpots(random), IsEmpty());
}

TEST_F(RaidBossTest, FallsWithItsMainPart) {
    RaidBossModel& boss = MakeBoss();
    EnemyTeamModel team;
    for (RaidBossPartModel* const part : boss.Parts()) {
        team.Add(*part);
        team.Spawn(*part);
        // Filled so that the empty charge seen after the defeat is an effect of the defeat itself.
        part->Special().Fill();
    }
    EXPECT_EQ(team.ActiveRaidBossMainPart(), &boss.MainPart());
    // Defeating the main part takes the other two along: all three land in the defeated list, and
    // the head loses its charge.
    EXPECT_TRUE(team.Defeat(boss.MainPart()));
    EXPECT_FALSE(team.IsRaidBossAlive());
    EXPECT_EQ(team.Defeated().size(), 3);
    EXPECT_TRUE(boss.Parts()[1]->Special().IsEmpty());

    BattleReportPayload report;
    AddDefeatedEnemy(report, *boss.Parts()[0]);
    AddDefeatedEnemy(report, *boss.Parts()[1]);
    // Parts are counted under the uid of their boss, so two parts add up to 2 for the same key.
    EXPECT_EQ(report.DefeatedEnemyCounts["boss"], 2);
    EXPECT_TRUE(report.DefeatedEnemies[0]->IsRaidBoss);
}

TEST_F(RaidBossTest, LetsPartsLeaveTheBattleAndComeBack) {
    RaidBossModel& boss = MakeBoss();
    RaidBossPartModel& tail = *boss.Parts()[2];
    EnemyTeamModel team;
    for (RaidBossPartModel* const part : boss.Parts()) {
        team.Add(*part);
        team.Spawn(*part);
    }
    team.Defeat(tail);
    // The body and the head leave the team's list and wait among the untargetable parts. The
    // defeated tail stays listed and merely gets the flag.
    team.MakeAllRaidBossPartsUntargetable();
    EXPECT_THAT(team.All(), ElementsAre(&tail));
    EXPECT_TRUE(tail.IsUntargetable);
    EXPECT_THAT(team.GetUntargetableParts(), ElementsAre(boss.Parts()[0], boss.Parts()[1]));

    team.MakePartTargetable(*boss.Parts()[0]);
    EXPECT_THAT(team.GetUntargetableParts(), ElementsAre(boss.Parts()[1]));
    team.BringBackAllRaidBossPartsIntoBattle();
    // For a defeated part this clears the flag and nothing else; the tail doesn't become active
    // again.
    team.MakePartTargetable(tail);
    EXPECT_FALSE(tail.IsUntargetable);
    EXPECT_THAT(team.Active(), ElementsAre(boss.Parts()[0], boss.Parts()[1]));
    EXPECT_THAT(team.GetUntargetableParts(), IsEmpty());
}

TEST_F(RaidBossTest, LeavesNothingBehindForTheNextBoss) {
    EnemyTeamModel team;
    const auto enter = [&](RaidBossModel& boss) {
        for (RaidBossPartModel* const part : boss.Parts()) {
            team.Add(*part);
            team.Spawn(*part);
        }
    };
    RaidBossModel& beaten = MakeBoss();
    enter(beaten);
    // Parts of the first boss are left in two states, set aside and defeated. If Clear missed
    // either, the next boss would inherit a fourth part or count as already beaten.
    team.MakePartUntargetable(*beaten.Parts()[1]);
    team.Defeat(beaten.MainPart());

    team.Clear();
    EXPECT_FALSE(team.IsRaidBossAlive());
    RaidBossModel& next = MakeBoss();
    enter(next);
    team.BringBackAllRaidBossPartsIntoBattle();
    EXPECT_EQ(team.Active().size(), 3);
    EXPECT_EQ(team.RaidBossParts(), next.Parts());
}

TEST_F(RaidBossTest, CannotBeLinkedAndNeedsParts) {
    RaidBossPartModel& body = MakeBoss().MainPart();
    // The request is refused with a report, and the part stays unlinked.
    body.SetIsUnlinked(false);
    EXPECT_TRUE(body.IsUnlinked());
    EXPECT_EQ(Reports.Take().back(), "!Raid bosses cannot be linked");

    Battle.Design.Database.Add<RaidBossData>("nobody");
    // A record without parts is rejected while the boss is being made, as there would be no main
    // part to rely on.
    EXPECT_THROW(Battle.Characters.Make<RaidBossModel>(
                     Battle.Characters, [] { return 0; }, DataReference("nobody"), Battle.Design.Database),
                 InvalidDataException);
}

}  // namespace
}  // namespace Havrel
