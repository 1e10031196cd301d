/*
 * Checks a wrapper that shows one part of a raid boss as if it were a character: uid, name key and
 * stats come from the part, while the localized name, power rating and colour come from the boss,
 * the colour through the first entry of its Parts.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

TEST(RaidBossDataWrapper, ShowsItsPartInTheColourOfTheFirst) {
    SmallDesign design;
    design.Database.Add<RaidBossPartData>("head").Color = ColorType::Green;
    auto& arm = design.Database.Add<RaidBossPartData>("arm");
    arm.Color = ColorType::Blue;
    arm.NameKey = "IDS_ARM";
    arm.Stats = {{CharacterStatType::Health, 1234.9}};
    auto& boss = design.Database.Add<RaidBossData>("boss");
    boss.NameKey = "IDS_BOSS";
    boss.PowerRating = 90000;
    const auto wrap = [&] {
        return RaidBossDataWrapper(design.Database.Get<RaidBossData>("boss"),
                                   design.Database.Get<RaidBossPartData>("arm"), design.Database);
    };
    // Parts is still empty here: naming the part by hand works but leaves no colour, while the
    // constructor that has to pick a part itself throws.
    EXPECT_EQ(wrap().Color(), ColorType::NoColor);
    EXPECT_THROW(RaidBossDataWrapper(design.Database.Get<RaidBossData>("boss"), design.Database),
                 InvalidDataException);

    boss.Parts = {DataReference("head"), DataReference("arm")};
    const RaidBossDataWrapper wrapper = wrap();
    EXPECT_EQ(wrapper.Color(), ColorType::Green);
    EXPECT_EQ(wrapper.Uid(), "arm");
    EXPECT_EQ(wrapper.RealNameKey(), "IDS_ARM");
    EXPECT_EQ(wrapper.LocalizedName(), "[IDS_BOSS]");
    EXPECT_THAT(wrapper.GetTagsStringLoc(), testing::ElementsAre("IDS_Villain", "IDS_Green"));

    // Level 50 and tier 3 change nothing, and the fraction is cut: 1234.9 gives 1234, not 1235.
    EXPECT_EQ(wrapper.GetComputedStat(CharacterStatType::Health, 50, 3, {}), 1234);
    EXPECT_THROW(wrapper.GetComputedStat(CharacterStatType::Speed, 1, 1, {}), KeyNotFoundException);
    EXPECT_EQ(wrapper.GetPowerRating({.AttackMultiplier = 2}, {}), 90000);
    EXPECT_EQ(wrapper.GetPowerRatingText(), "90000");
    boss.PowerRatingTextOverride = "???";
    EXPECT_EQ(wrapper.GetPowerRatingText(), "???");
}

}  // namespace
}  // namespace Havrel
