/*
 * Checks lookups in the presentation settings and the set operations of BattleShakeable. Graphics
 * tiers and tooltips are both found by enumerator, but they treat a missing entry differently.
 */
#include <gtest/gtest.h>

#include "data/presentation/FadeSettingsAsset.h"
#include "data/presentation/GraphicsTierSettings.h"
#include "data/presentation/ShakeSettingsAsset.h"
#include "data/presentation/timelines/TimelineMarkers.h"
#include "data/presentation/tooltips/ItemTooltipAssets.h"
#include "data/rewards/Reward.h"

namespace Havrel {
namespace {

TEST(PresentationSettings, AreFoundByWhatTheyAreFor) {
    GraphicsTierSettings graphics;
    // The second tier is the one for Medium. None has no tier and throws.
    graphics.Tiers[1].FramerateCap = 60;
    EXPECT_EQ(graphics.GetTierSettings(GraphicsTier::Medium).FramerateCap, 60);
    EXPECT_THROW(graphics.GetTierSettings(GraphicsTier::None), std::out_of_range);

    ItemTooltipAssets tooltips;
    tooltips.Tooltips.Set(TooltipItem::Gems, {nullptr, "IDS_GEMS", {}, {}});
    EXPECT_EQ(tooltips.GetItemTooltipAsset(TooltipItem::Gems)->ItemNameLoc, "IDS_GEMS");
    // A tooltip that was never set gives null instead of an exception.
    EXPECT_EQ(tooltips.GetItemTooltipAsset(TooltipItem::SupportItem), nullptr);
}

TEST(BattleShakeable, CombinesIntoSets) {
    const BattleShakeable both = BattleShakeable::GridAnchor | BattleShakeable::EnemyView;
    EXPECT_TRUE(Includes(both, BattleShakeable::EnemyView));
    // Includes asks whether the first set holds the second, so the order of the arguments matters.
    EXPECT_FALSE(Includes(both, BattleShakeable::PortraitView));
    EXPECT_TRUE(Includes(BattleShakeable::Everything, both));
}

}  // namespace
}  // namespace Havrel
