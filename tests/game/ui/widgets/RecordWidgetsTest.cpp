/*
 * Shows widgets filled from data records: currency sprites, rewards, character requirements and
 * the colour palettes. The fixture takes its records from the sample content database, so sprites
 * and rarities come from data and not from values made up here. Sprites load in the background, so
 * tests run frames or finish a load before looking at the result. Widgets are reused within a
 * test, and ResetState has to clear what the earlier use left behind.
 */
#include <gmock/gmock.h>

#include "core/errors/EnumName.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CurrencyRessource.h"
#include "data/GearItemRarityData.h"
#include "data/SpriteDataRef.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "data/presentation/palettes/MaterialSwatches.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/ui/widgets/requirements/CharacterRequirementStackComponent.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using PseudoEnums::CurrencyType;
using testing::ElementsAre;
using testing::HasSubstr;

class RecordWidgets : public testing::Test, public Stage {
protected:
    auto Currency(CurrencyType type) const { return PseudoEnumConverter::GetData(type, Database); }

    // Builds a requirement that is met by the given rating or a higher one.
    static auto Stars(int rating) {
        const auto stars = std::make_shared<CharacterStarRatingRequirement>();
        stars->Rating = rating;
        stars->Comparison = RequirementComparison::GreaterEqual;
        return stars;
    }

    const IDatabaseService& Database = SampleContent().Design();
};

TEST_F(RecordWidgets, TwoImagesShareALoadAndEachEndsWithItsLatestSprite) {
    const SpriteBundledRef coin(Currency(CurrencyType::SC_Credits)->IconSprite);
    const SpriteBundledRef gem(Currency(CurrencyType::HC_Gems)->IconSprite);
    auto& first = Show<ImageComponent>();
    auto& second = Show<ImageComponent>();
    first.ShowWithImage(coin);
    second.ShowWithImage(coin, Color::Red());
    // Asks for another sprite while the coin is still loading. When the coin arrives it must not
    // replace the gem in the first image, yet it must still reach the second, which waits for the
    // same load.
    first.ShowWithImage(gem);
    // Until its sprite is there the image is fully transparent; the red it was asked for appears
    // only together with the sprite.
    EXPECT_EQ(second.GetImage().GetColor().A, 0);
    // Finishes the coin before the gem, so the outdated sprite has its chance to turn up in the
    // first image.
    const auto coinSprite = Finish(coin.Load())->Payload();
    const auto gemSprite = Finish(gem.Load())->Payload();
    // Without this check the comparisons below would also pass if both sprites were null.
    EXPECT_TRUE(coinSprite && gemSprite);
    EXPECT_EQ(first.GetImage().GetSprite(), gemSprite);
    EXPECT_EQ(second.GetImage().GetSprite(), coinSprite);
    EXPECT_EQ(second.GetImage().GetColor(), Color::Red());
    second.ResetState();
    EXPECT_EQ(second.ImageColor(), Color::White());
}

TEST_F(RecordWidgets, RewardsAddUpUntilTheyAreReset) {
    auto& rewards = Show<RewardsContentComponent>();
    const std::vector<Reward> two{{Currency(CurrencyType::SC_Credits), 500},
                                  {Currency(CurrencyType::HC_Gems), 20}};
    // PopulateRewards adds to what is there: the same two rewards give 2 tiles, then 4. A caller
    // who wants to replace them must call ResetState first.
    for (const int tiles : {2, 4}) {
        rewards.PopulateRewards(two);
        Player.Step(30);
        EXPECT_EQ(Player.Count("RewardComponent"), tiles);
    }
    Player.SavePicture("theme/rewards");
    rewards.ResetState();
    rewards.PopulateRewards(two);
    Player.Step(2);
    EXPECT_EQ(Player.Count("RewardComponent"), 2);
    // Tiles keep the order of the rewards, so the first one shows the 500 credits.
    EXPECT_EQ(Player.TextOf("RewardComponent[0]/Amount"), "500");
}

TEST_F(RecordWidgets, ARequirementFollowsItsModel) {
    auto& stack = Show<CharacterRequirementStackComponent>();
    SubRequirementModel model(Stars(3));
    stack.ShowWithRequirement(model, 2, Database, true, false);
    Player.Wait(0.3);
    EXPECT_TRUE(Player.Sees("Warning") && Player.Sees("MoreThan"));
    // Changing the model alone does not redraw anything here; UpdateRequirementsMet makes the
    // stack read it again. The model is not passed a second time, so it has to stay alive while
    // the stack shows it.
    model.IsMet = true;
    stack.UpdateRequirementsMet();
    Player.Wait(0.3);
    EXPECT_TRUE(Player.Sees("Checked") && Player.Sees("MoreThan") && !Player.Sees("Warning"));
    Player.SavePicture("theme/requirement");

    stack.ResetState();
    const auto group = std::make_shared<CharacterSubRequirementGroup>();
    // A rating of 0 is refused with an error and gets no component, but the other three are still
    // shown: four requirements, three components.
    group->Requirements = {Stars(0), Stars(1), Stars(2), Stars(3)};
    const SubRequirementModel four(group);
    stack.ShowWithRequirement(four, -1, Database, false, false);
    Player.Wait(0.3);
    EXPECT_EQ(Player.Count("CharacterRequirementComponent"), 3);
    EXPECT_EQ(Player.Count("Warning"), 2);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Failed to show requirement with star rating 0.")));
}

TEST_F(RecordWidgets, ThePalettesHaveEverySwatchThatIsAskedFor) {
    using namespace ColorSwatches;
    // White or fully transparent counts as a swatch that was not found. The failure message names
    // the colour or rarity asked for, not the function that was asked.
    const auto expect = [](Color color, std::string_view name) {
        EXPECT_TRUE(color.A > 0 && color != Color::White()) << name;
    };
    for (const ColorType color :
         {ColorType::Blue, ColorType::Green, ColorType::Purple, ColorType::Red, ColorType::Yellow}) {
        // The functions share one signature, a name in and a colour out, which the braced list
        // needs to deduce its type. Each is asked for all five colours under their enum names.
        for (const auto get :
             {CharacterPortrait::GetCharacterPortraitColorBg,
              CharacterPortrait::GetCharacterPortraitSynergyColorBg,
              CharacterPortrait::GetCharacterPortraitSynergyColorFg, CharacterPortrait::GetLevelBgColor,
              SupportItems::GetSupportItemsColor, PowerMoveBanner::GetLightColor,
              PowerMoveBanner::GetBackgroundColor, CharacterTrain::GetSaturatedLinesUpColor,
              CharacterTrain::GetLessSaturatedLinesUpColor, BattleScene::GetSceneHitzoneBaseColor,
              BattleScene::GetSceneHitzoneHighlightColor, Pvp::GetBattleLogDefeatedSignColor})
            expect(get(EnumName(color)), EnumName(color));
        EXPECT_TRUE(MaterialSwatches::CharacterManagement::GetGradientSideMaterial(color));
        EXPECT_TRUE(MaterialSwatches::CharacterManagement::GetGradientSpecialMaterial(color));
    }
    // The names come from the database, so a rarity added to the sample content is checked without
    // a change here. With no rarities at all the loop would pass without checking anything.
    for (const auto& rarity : Database.GetAll<GearItemRarityData>()) {
        for (const auto get : {Gear::GetGearColor, Gear::GetGearGlowColor, Gear::GetGearPathColor})
            expect(get(*rarity->FriendlyName), *rarity->FriendlyName);
    }
    for (const auto get :
         {CharacterPortrait::GetUnrecruitedColorBg, CharacterPortrait::GetLevelBgUnrecruitedColor,
          LevelRequired::GetLevelReachedBgColor, LevelRequired::GetLevelNotReachedBgColor,
          LevelRequired::GetLevelReachedTextColor, LevelRequired::GetLevelNotReachedTextColor,
          Results::GetGainColor, Results::GetLossColor})
        expect(get(), "one of its own");
    expect(TopBar::GetResourceColor("Gems"), "gems");
    // Materials are checked only for being there, not for how they look.
    EXPECT_TRUE(MaterialSwatches::CharacterManagement::GetUnequippedGradientSpecialMaterial() &&
                MaterialSwatches::CharacterPortrait::GetUnrecruitedMaterial());
    EXPECT_TRUE(MaterialSwatches::GearAvailability::GetGearAvailabilityMaterial(true) &&
                MaterialSwatches::GearAvailability::GetGearAvailabilityMaterial(false));
}

}  // namespace
}  // namespace Havrel
