/*
 * Checks that the strong and weak relations of the five basic colours undo one another, and that a
 * colour without an attack stat of its own falls back to red with a report. RecordedReports
 * catches that report.
 */
#include <gmock/gmock.h>

#include "data/colors/ColorWheel.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

TEST(ColorWheel, MakesEachColorStrongWhereTheOtherIsWeak) {
    for (const ColorType color :
         {ColorType::Blue, ColorType::Green, ColorType::Purple, ColorType::Red, ColorType::Yellow}) {
        EXPECT_EQ(GetWeakColor(GetStrongColor(color)), color);
        EXPECT_TRUE(IsBasicColor(color));
    }
    // The loop above would also pass if both functions returned their argument, so fixed pairs pin
    // the direction.
    EXPECT_EQ(GetStrongColor(ColorType::Blue), ColorType::Red);
    EXPECT_EQ(GetStrongColor(ColorType::Purple), ColorType::Yellow);
    EXPECT_EQ(GetWeakColor(ColorType::NoColor), ColorType::NoColor);
    EXPECT_FALSE(IsBasicColor(ColorType::NoColor));
}

TEST(ColorWheel, WhatIsNoGemsColourAttacksInRed) {
    GameLoop game;
    RecordedReports reports;
    EXPECT_EQ(GetColorCharacterStatType(ColorType::Green), CharacterStatType::GreenAttack);
    // Take also empties the record, so the entry read below comes from the NoColor call.
    EXPECT_THAT(reports.Take(), testing::IsEmpty());
    EXPECT_EQ(GetColorCharacterStatType(ColorType::NoColor), CharacterStatType::RedAttack);
    EXPECT_EQ(reports.Take().back(), "!ColorType NoColor doesn't have a corresponding CharacterStatType");
}

}  // namespace
}  // namespace Havrel
