#include <gtest/gtest.h>

#include "stand-in/balance/Career.h"
#include "support/time/WallClock.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/data/kit/RecordedReports.h"

namespace StandIn {
namespace {

TEST(Balance, TheBossOfTheSecondChapterFallsToThoseWhoHaveSpentTheirRewards) {
    constexpr int BattlesEach = 10;
    const SimulatedDate clock(1'700'000'000'000);
    RecordedReports reports;  // volleys after the last enemy has fallen
    UseSampleDesign();
    const IDatabaseService& design = SampleContent().Design();
    Careers careers(SampleContent(), 3);
    const std::vector<Team> untrained = careers.Teams();

    for (const CampaignMission& mission : CampaignMissions(design)) {
        careers.SpendAll();
        if (mission.Number == "2-5") {
            EXPECT_GT(Rehearse(design, *mission.Content, careers.Teams(), BattlesEach).Won, 0.4);
            EXPECT_LT(Rehearse(design, *mission.Content, untrained, BattlesEach).Won, 0.2);
            return;
        }
        if (mission.IsOnTheRoad) careers.Win(mission, 2);
    }
    FAIL() << "There is no such mission.";
}

}  // namespace
}  // namespace StandIn
