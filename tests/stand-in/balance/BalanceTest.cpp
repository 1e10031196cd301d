/*
 * Lets a simulated player go through the sample content for days at a time and checks that its
 * difficulty is right: what training should win is won, and what needs training isn't won without
 * it. The results are wins in battles that are really fought, so changes to the rules or the
 * content can move them.
 */
#include <gtest/gtest.h>

#include "data/MissionData.h"
#include "stand-in/balance/Career.h"
#include "stand-in/game/LiveEvents.h"
#include "support/time/WallClock.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/data/kit/RecordedReports.h"

namespace StandIn {
namespace {

TEST(Balance, APlayerComesThroughTwoChaptersInAWeekWhichNobodyDoesWithoutTraining) {
    constexpr int BattlesEach = 10;
    const std::string boss = "mission-market-5";
    SimulatedDate clock(1'700'000'000'000);
    RecordedReports reports;  // volleys after the last enemy has fallen
    UseSampleDesign();
    const IDatabaseService& design = SampleContent().Design();
    Life life(SampleContent(), 1);
    Career& career = life.Career;
    // Kept from before the first evening, to be set against the same boss that the trained team
    // has beaten.
    const Team untrained = career.Team();

    for (int evening = 0; evening < 7; ++evening) {
        career.PlayEvening();
        SimulatedDate::Advance(std::chrono::days(1));
    }
    ASSERT_TRUE(career.Trials().Contains(boss));
    EXPECT_GT(career.Trials()[boss].Won, 0);
    const auto mission = design.Get<MissionData>(boss)->ContentByDifficulty[MissionDifficulty::Normal];
    // Of ten battles, a share below 0.2 leaves room for one win at most.
    EXPECT_LT(Rehearse(design, *mission, std::span(&untrained, 1), BattlesEach).Won, 0.2);
}

TEST(Balance, ANewcomerToAnOldWorldFindsDrillsThatHeCanWin) {
    SimulatedDate clock(1'700'000'000'000);
    RecordedReports reports;
    UseSampleDesign();
    Life life(SampleContent(), 1);
    life.World.Run(0, [](Call& call) { ScheduleOf(call); });  // its first day
    // The world grows three weeks older before its newcomer plays for the first time.
    SimulatedDate::Advance(std::chrono::days(21));
    life.Career.PlayEvening();
    const Career::Trial* const drill = life.Career.Trials().Find("mission-drill-3");
    // Find returns a pointer that is null if the drill was never tried, which has to fail the test
    // rather than crash it.
    EXPECT_TRUE(drill && drill->Won > 0);
}

}  // namespace
}  // namespace StandIn
