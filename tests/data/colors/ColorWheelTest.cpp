#include <gtest/gtest.h>

#include "data/colors/ColorWheel.h"

namespace Havrel {
namespace {

TEST(ColorWheel, MakesEachColorStrongWhereTheOtherIsWeak) {
    for (const ColorType color :
         {ColorType::Blue, ColorType::Green, ColorType::Purple, ColorType::Red, ColorType::Yellow}) {
        EXPECT_EQ(GetWeakColor(GetStrongColor(color)), color);
        EXPECT_TRUE(IsBasicColor(color));
    }
    EXPECT_EQ(GetStrongColor(ColorType::Blue), ColorType::Red);
    EXPECT_EQ(GetStrongColor(ColorType::Purple), ColorType::Yellow);
    EXPECT_EQ(GetWeakColor(ColorType::NoColor), ColorType::NoColor);
    EXPECT_FALSE(IsBasicColor(ColorType::NoColor));
}

}  // namespace
}  // namespace Havrel
