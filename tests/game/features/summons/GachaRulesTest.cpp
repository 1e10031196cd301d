/*
 * Checks the rules for prices, free pulls and odds on banners that are filled in by hand, without
 * starting the game. The functions under test get what they need as arguments: the banner, a state
 * or a time, and the design of the sample content for looking up currencies and characters.
 */
#include <gmock/gmock.h>

#include "content/reader/GameContent.h"
#include "data/CharacterData.h"
#include "data/CurrencyRessource.h"
#include "data/GachaState.h"
#include "data/ResourceState.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/summons/GachaModel.h"
#include "models/summons/GachaOdds.h"
#include "models/summons/GachaRules.h"
#include "tests/content/reader/kit/SampleContent.h"

namespace Havrel {
namespace {

using PseudoEnums::CurrencyType;

constexpr std::string_view Gems = PseudoEnumConverter::GetUid(CurrencyType::HC_Gems);
constexpr std::string_view Pieces = PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Premium);

const IDatabaseService& Design() { return SampleContent().Design(); }

TEST(GachaRules, PiecesPayWhileTheyLastAndGemsThereafter) {
    // One pull costs 50 pieces and ten cost 500. With 49 held both go to gems; with 499 one pull
    // takes pieces and ten cost 3000 gems; with 500 both take pieces. A gem price of 0 leaves
    // pieces as the currency even when none are held.
    const struct {
        std::string_view Currency;
        int GemPrice;
        std::int64_t Held;
        std::pair<std::string_view, int> One, Ten;
    } cases[] = {{Pieces, 300, 49, {Gems, 300}, {Gems, 3000}},
                 {Pieces, 300, 499, {Pieces, 50}, {Gems, 3000}},
                 {Pieces, 300, 500, {Pieces, 50}, {Pieces, 500}},
                 {Pieces, 0, 0, {Pieces, 50}, {Pieces, 500}},
                 {"", 300, 500, {Gems, 300}, {Gems, 3000}}};
    for (const auto& [currency, gemPrice, held, one, ten] : cases) {
        GachaEvent banner;
        banner.GachaCurrency = CurrencyDataReference(currency);
        banner.GachaCurrencyCost = 50;
        banner.HardCashCost = gemPrice;
        ResourceState resources;
        resources.Resources.Set(Pieces, held);
        const auto cost = GachaUtil::GetGachaCost(banner, resources, Design());
        EXPECT_EQ(std::pair(std::string_view(*cost.Summon1Currency->Uid), cost.Summon1Cost), one) << held;
        EXPECT_EQ(std::pair(std::string_view(*cost.Summon10Currency->Uid), cost.Summon10Cost), ten) << held;
    }
}

TEST(GachaRules, TheFreePullComesBackAtTheFirstResetAfterIt) {
    GachaEvent banner;
    banner.GachaID = "basic";
    banner.HasFreePull = true;
    // Eight hours in milliseconds, counted from midnight UTC; the time 1800000000000 falls exactly
    // on that hour. A pull taken one millisecond before it is renewed there, while one taken at
    // that very moment waits a whole day, 86400000 more.
    banner.FreePullResetTime = 28'800'000;
    GachaState state;
    EXPECT_TRUE(GachaUtil::CanUseFreePull(banner, state, 1));
    for (const auto& [taken, back] : {std::pair<std::int64_t, std::int64_t>(1799999999999, 1800000000000),
                                      {1800000000000, 1800086400000}}) {
        state.FreeGachaPullsTimestamps.Set("basic", taken);
        EXPECT_FALSE(GachaUtil::CanUseFreePull(banner, state, back - 1));
        EXPECT_TRUE(GachaUtil::CanUseFreePull(banner, state, back));
    }
}

TEST(GachaOdds, AreRoundedToTheEvenNeighbourAndListTheFeaturedFirst) {
    const auto characters = Design().GetAll<CharacterData>();
    GachaEvent banner;
    for (const int weight : {835, 140, 25})
        banner.GachaGroups.push_back({.GroupWeight = weight, .CharacterWeight = 1, .FeaturedWeight = 3});
    // The two featured characters go in last, so that finding them first in the odds proves that
    // they were moved.
    for (std::size_t i = 0; i < 10; ++i)
        banner.GachaGroups[1].Characters.push_back({CharacterDataReference(*characters.at(i)->Uid), i >= 8});

    const auto odds = GetGachaOdds(banner, Design());
    using testing::Field;
    // The weights add up to 1000, which gives 83.5, 14 and 2.5 percent. Halves go to the even
    // neighbour, so 83.5 becomes 84 but 2.5 becomes 2.
    EXPECT_THAT(odds, testing::ElementsAre(Field(&RarityOddsGroupInfo::Percent, 84),
                                           Field(&RarityOddsGroupInfo::Percent, 14),
                                           Field(&RarityOddsGroupInfo::Percent, 2)));
    EXPECT_FALSE(odds[0].FeaturedPercent);
    // Two featured at weight 3 make 6 out of 14, as the other eight weigh 1 apiece: 42.86 percent,
    // rounded to 43.
    EXPECT_EQ(odds[1].FeaturedPercent, 43);
    EXPECT_TRUE(odds[1].Characters[0].IsFeatured && odds[1].Characters[1].IsFeatured);
    EXPECT_TRUE(std::ranges::is_sorted(std::span(odds[1].Characters).subspan(2), {},
                                       [](const auto& each) { return each.Character->Color; }));
}

}  // namespace

}  // namespace Havrel
