/*
 * Checks where enemies stand on a field of seven columns and which of them a column meets first. A
 * position has a row, counted from 0 at the front, a leftmost column and a span of columns. The
 * team keeps waiting enemies apart from spawned ones, and the fixture plays the part of the
 * caller: it asks for those due, spawns them and moves them by their positions.
 */
#include <gmock/gmock.h>

#include "data/BoardPosition.h"
#include "models/battle/enemies/EnemyEquipmentModel.h"
#include "models/battle/teams/EnemyTeamModel.h"
#include "tests/models/kit/SmallBattle.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Each step lowers the row by one and adds one to the span, so that Span stays 3 - Row. The column
// moves left by one at most, which keeps a widening enemy on the field: {1, 5, 2} covers columns 5
// and 6, and with a span of 3 it has to begin at 4 to end at 6 again.
TEST(EnemyPosition, WidensOnTheWayToTheFront) {
    const struct {
        EnemyPosition From;  // row, column, span
        EnemyPosition To;
    } steps[] = {
        {{3, 6, 0}, {2, 6, 1}}, {{2, 6, 1}, {1, 5, 2}}, {{1, 5, 2}, {0, 4, 3}}, {{2, 3, 1}, {1, 2, 2}},
        {{1, 2, 2}, {0, 2, 3}}, {{1, 4, 2}, {0, 3, 3}}, {{1, 6, 2}, {0, 6, 3}}, {{0, 3, 3}, {-1, 2, 4}},
    };
    for (const auto& [from, to] : steps) {
        EnemyPosition position = from;
        position.MoveForward();
        EXPECT_EQ(position, to) << "from row " << from.Row << ", column " << from.Column;
    }
}

// The way back is not an exact reversal: columns 2 and 3 of row 1 both lead to column 3 of row 2.
// From row 2 on, the position stays as it is.
TEST(EnemyPosition, StepsBackFromTheFrontRowsOnly) {
    const struct {
        EnemyPosition From;
        EnemyPosition To;
    } steps[] = {
        {{0, 4, 3}, {1, 5, 2}}, {{0, 2, 3}, {1, 2, 2}}, {{1, 2, 2}, {2, 3, 1}},
        {{1, 3, 2}, {2, 3, 1}}, {{2, 3, 1}, {2, 3, 1}},
    };
    for (const auto& [from, to] : steps) {
        EnemyPosition position = from;
        position.MoveBackward();
        EXPECT_EQ(position, to) << "from row " << from.Row << ", column " << from.Column;
    }
}

TEST(EnemyPosition, CountsFromZeroWhatTheDesignCountsFromOne) {
    EnemyPosition position;
    position.SetPositionFromBoardPosition(BoardPosition(3, 1, 1));
    EXPECT_EQ(position, (EnemyPosition{2, 0, 1, 2}));
    // A copy does not carry the original row along, so it cannot be used to return there.
    EXPECT_EQ(position.DeepCopy().OriginalRowPosition, 0);

    position.Row = 0;
    // The result is the old row minus the original one, 0 - 2 = -2, and the span is set to fit the
    // row again, 3 - 2 = 1.
    EXPECT_EQ(position.MoveToInitialRow(), -2);
    EXPECT_EQ(position.Span, 1);
}

/// Three enemies of a regular phase, and what the battle controller does with them.
class EnemyFieldTest : public testing::Test {
protected:
    EnemyFieldTest() {
        Place(A, 0, 0);
        Place(B, 1, 3);
        Place(C, 5, 6);

        // The phase begins one row further back, from where the enemies move in.
        for (IEnemyModel* const enemy : Team.GetUnspawnedEnemiesBeforeCurrentRow(3, 1, true)) {
            // MoveToInitialRow undoes the extra row and sets the span but leaves the column alone.
            // B goes from row 2 back to row 1 and covers columns 3 and 4, whereas MoveForward
            // would have shifted it to column 2.
            Team.Spawn(*enemy);
            ++enemy->Position.Row;
            enemy->Position.Span = 3 - enemy->Position.Row;
            enemy->Position.MoveToInitialRow();
        }
    }

    void Place(IEnemyModel& enemy, int row, int column) {
        enemy.Position.SetOriginalRow(row);
        enemy.Position.SetColumnAndSpan(column, 0);
        Team.Add(enemy);
    }

    void Advance(int rows) {
        // A copy of the list, walked to its end before anybody spawns, so that newcomers are not
        // moved a second time.
        const auto fighting = ListPool<IEnemyModel*>::GetCopy(Team.ActiveEnemies());
        for (IEnemyModel* const enemy : fighting)
            Step(*enemy, rows);

        CurrentRow += rows;
        for (IEnemyModel* const enemy :
             Team.GetUnspawnedEnemiesBeforeCurrentRow(CurrentRow + 3, rows, false)) {
            // Enemies that are due keep their row, while those still waiting have been brought
            // nearer by the call. The row it should end in is worked out before Position.Row is
            // overwritten. With C in row 4 and an advance of 4 that is 0, so it enters at row 3
            // and takes 3 steps.
            const int row = enemy->Position.Row - rows;
            Team.Spawn(*enemy);
            enemy->Position.Row = 3;
            Step(*enemy, 3 - row);
        }
    }

    static void Step(IEnemyModel& enemy, int rows) {
        for (int i = 0; i < rows; ++i)
            enemy.Position.MoveForward();
    }

    std::vector<const IEnemyModel*> InFrontOfTheColumns() const {
        std::vector<const IEnemyModel*> enemies;
        for (int column = 0; column < 7; ++column)
            enemies.push_back(Team.GetEnemyForColumn(column));
        return enemies;
    }

    // Has to stay above A, B and C, which are references to characters it creates.
    SmallBattle Battle;
    EnemyCharacterModel& A = Battle.AddEnemy();
    EnemyCharacterModel& B = Battle.AddEnemy();
    EnemyCharacterModel& C = Battle.AddEnemy();
    EnemyTeamModel Team;
    int CurrentRow = 0;
};

TEST_F(EnemyFieldTest, FillsUpFromBehindAsEnemiesFall) {
    EXPECT_THAT(InFrontOfTheColumns(), ElementsAre(&A, &A, &A, &B, &B, nullptr, nullptr));
    EXPECT_THAT(Team.Unspawned(), ElementsAre(&C));

    Team.Defeat(A);
    Advance(1);
    EXPECT_EQ(B.Position.Row, 0);
    EXPECT_THAT(InFrontOfTheColumns(), ElementsAre(nullptr, nullptr, &B, &B, &B, nullptr, nullptr));
    EXPECT_THAT(Team.Unspawned(), ElementsAre(&C));
    EXPECT_EQ(C.Position.Row, 4);

    Team.Defeat(B);
    Advance(4);
    EXPECT_EQ(C.Position.Row, 0);
    EXPECT_THAT(InFrontOfTheColumns(), ElementsAre(nullptr, nullptr, nullptr, nullptr, &C, &C, &C));
    EXPECT_THAT(Team.Unspawned(), IsEmpty());
}

TEST_F(EnemyFieldTest, BringsNearerWhatIsStillOutOfView) {
    Team.Clear();
    Place(A, 2, 0);
    Place(B, 3, 0);
    Place(C, 5, 0);
    EXPECT_THAT(Team.GetUnspawnedEnemiesBeforeCurrentRow(3, 1, false), ElementsAre(&A));
    // Due at once, so its row is left for the caller to deal with; the two others move up by the
    // one row passed.
    EXPECT_EQ(A.Position.Row, 2);
    EXPECT_EQ(B.Position.Row, 2);
    EXPECT_EQ(C.Position.Row, 4);
}

TEST_F(EnemyFieldTest, KnowsWhetherSomebodyFightsInTheLastRow) {
    EXPECT_FALSE(Team.IsThereAnEnemyOnTheLastPossibleRow());  // there is one, who waits
    B.Position.Row = 5;
    EXPECT_TRUE(Team.IsThereAnEnemyOnTheLastPossibleRow());
}

TEST_F(EnemyFieldTest, LosesItsEquipment) {
    auto& shield = Battle.Characters.Make<EnemyEquipmentModel>(99, Battle.BuildOf("shield"), A);
    A.Equipment = &shield;
    // The shield was given its owner when made, and the owner points back at it. Detaching has to
    // clear that pointer too.
    shield.DetachFromOwner();
    EXPECT_EQ(A.Equipment, nullptr);
}

TEST_F(EnemyFieldTest, LetsTilesFlyPastTheDead) {
    B.Position = {1, 0, 2};
    // A is dead but has not been removed from the team. Columns 0 and 1 fall to B in the row
    // behind, and column 2, which only A covered, has nobody left.
    A.Health().Empty();
    EXPECT_THAT(InFrontOfTheColumns(), ElementsAre(&B, &B, nullptr, nullptr, nullptr, nullptr, nullptr));
    EXPECT_EQ(Team.GetEnemyForColumn(-1), nullptr);
}

}  // namespace
}  // namespace Havrel
