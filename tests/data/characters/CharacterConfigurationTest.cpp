/*
 * Tests lookups in the configuration of characters: cost curves, limits, speed tags, group
 * bonuses, gear sets and colours. The configurations are built in memory, with Curve for costs and
 * RecordsInMemory for records that are found by reference. Much of it concerns what happens when
 * an entry is missing, and the functions differ in this: some throw, some return null and some
 * fall back to another entry.
 */
#include <gmock/gmock.h>

#include "data/AbilityData.h"
#include "data/CharacterConfig.h"
#include "data/CharacterData.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/ColorStruct.h"
#include "data/GearPresetConfig.h"
#include "data/GearSet.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/characters/CharacterLimits.h"
#include "data/characters/CostCurves.h"
#include "data/characters/GearSets.h"
#include "data/characters/GroupBonuses.h"
#include "data/colors/ColorInfos.h"
#include "tests/data/kit/Curve.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {
namespace {

TEST(CostCurves, HaveATrackForEachSlot) {
    // Slot 0 reads the GearSlot1 curve and slot 6 the GearTier curve. Levels count from one, so
    // level 2 is the second entry, 20.
    const CostCurves curves{{CostCurveType::GearSlot1Resource, Curve({10, 20})},
                            {CostCurveType::GearTierResource, Curve({100})}};
    EXPECT_EQ(GetEquipSoftCashCost(curves, 0, 2), 20);
    EXPECT_EQ(GetEquipSoftCashCost(curves, 6, 1), 100);
    // Slots outside the known range, here 7 and -1, use the curve of the first slot. Slot 1 is
    // different: it has a track of its own, and without that curve the lookup throws.
    EXPECT_EQ(GetEquipSoftCashCost(curves, 7, 1), 10);
    EXPECT_EQ(GetEquipSoftCashCost(curves, -1, 1), 10);
    EXPECT_THROW(GetEquipSoftCashCost(curves, 0, 0), IndexOutOfRangeException);
    EXPECT_THROW(GetEquipSoftCashCost(curves, 0, 3), IndexOutOfRangeException);
    EXPECT_THROW(GetEquipSoftCashCost(curves, 1, 1), KeyNotFoundException);
}

TEST(CharacterLimits, FollowTheCurvesAndTheSpeed) {
    CharacterConfig config;
    // The first level costs nothing, so 49 steps lead to level 50. Stars have no such extra step:
    // seven entries give a rating of 7.
    config.CostCurves = {{CostCurveType::TrainXp, Curve(std::vector(49, 1))},
                         {CostCurveType::EvolveShard, Curve(std::vector(7, 1))}};
    EXPECT_EQ(MaxLevel(config), 50);
    EXPECT_EQ(MaxStarRating(config), 7);

    // Each call makes a separate object, because the tags are told apart by address alone.
    const auto sprite = [] { return std::make_shared<SpriteDataRef>(); };
    config.VeryFastSpeedTagSprite = sprite();
    config.FastSpeedTagSprite = sprite();
    config.AverageSpeedTagSprite = sprite();
    config.SlowSpeedTagSprite = sprite();
    config.VerySlowSpeedTagSprite = sprite();
    // A lower number is faster. The pairs stand at the edges of the bands: 7 to 9 is fast, 10 to
    // 12 average and 13 to 15 slow, with 6 and 16 just outside them.
    const std::pair<int, const SpriteDataRef*> tags[] = {
        {6, config.VeryFastSpeedTagSprite.get()}, {7, config.FastSpeedTagSprite.get()},
        {9, config.FastSpeedTagSprite.get()},     {10, config.AverageSpeedTagSprite.get()},
        {12, config.AverageSpeedTagSprite.get()}, {13, config.SlowSpeedTagSprite.get()},
        {15, config.SlowSpeedTagSprite.get()},    {16, config.VerySlowSpeedTagSprite.get()}};
    for (const auto& [speed, tag] : tags)
        EXPECT_EQ(GetSpriteForSpeed(config, speed).get(), tag) << speed;
}

TEST(GroupBonuses, GiveTheLastAbilityToLargeTeams) {
    RecordsInMemory database;
    GroupBonusData bonus;
    bonus.FriendlyName = "Pack";
    std::vector<const AbilityData*> abilities;
    for (const char* uid : {"two", "three", "four"}) {
        // The addresses are kept while more records are added, so the database must not move the
        // ones it already has.
        abilities.push_back(&database.Add<AbilityData>(uid));
        bonus.Abilities.emplace_back(uid);
    }
    // The list starts with the ability for two characters: a count of 2 is index 0, and 4 is index
    // 2. A count of 6 takes the last ability, but 5 has no entry with three abilities and fails,
    // as does 1.
    EXPECT_EQ(GetAbilityData(bonus, 2, database).get(), abilities[0]);
    EXPECT_EQ(GetAbilityData(bonus, 4, database).get(), abilities[2]);
    EXPECT_EQ(GetAbilityData(bonus, 6, database).get(), abilities[2]);
    const std::pair<int, const char*> failures[] = {
        {1, "Invalid number of characters: 1 for GroupBonusData: Pack"},
        {5, "No data for 5 characters in Pack"}};
    for (const auto& [count, message] : failures) {
        // The count is copied by name because C++17 doesn't let a lambda capture a structured
        // binding directly.
        const auto look = [&, count = count] { GetAbilityData(bonus, count, database); };
        EXPECT_THAT(look, testing::ThrowsMessage<InvalidOperationException>(message));
    }
}

TEST(GearSets, AreFoundByRoleTypeAndTier) {
    using ByTier = OrderedDictionary<std::int32_t, std::shared_ptr<const GearSet>>;
    using ByType = OrderedDictionary<std::string, std::shared_ptr<const ByTier>>;
    const auto set = std::make_shared<GearSet>();
    GearPresetConfig config;
    // Three maps lie within each other: role, then character type, then tier. A miss at any of the
    // three gives null, as the checks below show one by one.
    config.PresetByRoleCharacterTypeTier = {
        {"tank", std::make_shared<const ByType>(
                     ByType{{"human", std::make_shared<const ByTier>(ByTier{{2, set}})}})}};
    EXPECT_EQ(GetGearSet(config, "tank", "human", 2), set.get());
    EXPECT_EQ(GetGearSet(config, "tank", "human", 1), nullptr);
    EXPECT_EQ(GetGearSet(config, "tank", "", 2), nullptr);
    EXPECT_EQ(GetGearSet(config, "healer", "human", 2), nullptr);
    // A null character is allowed and finds nothing.
    EXPECT_EQ(GetGearSet(config, nullptr, 2), nullptr);
    CharacterData character;
    character.Role = DataReference("tank");
    character.CharacterType = DataReference("human");
    EXPECT_EQ(GetGearSet(config, &character, 2), set.get());
    // The lookup by tier alone reads this separate map and needs no role or type.
    config.PresetByTier = {{1, std::make_shared<GearSet>()}, {2, set}};
    EXPECT_EQ(GetGearSet(config, 2), set.get());
}

TEST(ColorInfos, ColoursKeepTheirChannels) {
    // These fractions are exact both as float and as double, so the way there and back can be
    // compared without a tolerance.
    constexpr Color color{0.25f, 0.5f, 0.75f, 1};
    EXPECT_EQ(ToColorStruct(color).Green, 0.5);
    EXPECT_EQ(GetOstrelColor(ToColorStruct(color)), color);
}

TEST(ColorInfos, AreFoundByColourAndByStat) {
    auto red = std::make_shared<ColorInfo>();
    red->AttackStat = CharacterStatType::RedAttack;
    ColorConfig config;
    config.ColorInfos = {{ColorType::Red, red}};
    // The result is the configured record itself, not a copy.
    EXPECT_EQ(&GetColorInfo(config, ColorType::Red), red.get());
    EXPECT_THROW(GetColorInfo(config, ColorType::Blue), KeyNotFoundException);
    EXPECT_EQ(GetColorType(config, CharacterStatType::RedAttack), ColorType::Red);
    // A stat that no colour has falls back to Blue, even though Blue isn't configured here.
    // Passing that result on to GetColorInfo would throw, whereas asking GetColorInfo by the stat
    // gives null.
    EXPECT_EQ(GetColorType(config, CharacterStatType::Defense), ColorType::Blue);
    EXPECT_EQ(GetColorInfo(config, CharacterStatType::Defense), nullptr);
}

}  // namespace
}  // namespace Havrel
