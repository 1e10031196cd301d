/*
 * Tries the widgets of team building with real design records: the color wheel and its menu, the
 * battle item slot and the ability panel. The fixture is a stage, which provides the database that
 * the tests read their records from. Each test hands a widget its data, lets frames pass where the
 * view needs them, and reads the result back from named nodes.
 */
#include <gtest/gtest.h>

#include "data/BattleConfig.h"
#include "data/BattleItemResource.h"
#include "data/ColorConfig.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/widgets/battle-items/PrebattleBattleItemButton.h"
#include "game/ui/widgets/color-wheel/ColorWheel.h"
#include "game/ui/widgets/color-wheel/ColorWheelMenu.h"
#include "game/ui/widgets/switches/CollapsiblePowerMovePanel.h"
#include "runtime-kit/injection/RootServices.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using enum CharacterStatType;

struct TeamWidgets : testing::Test, Stage {
    float FillOf(std::string_view slice) const {
        return Player.Get(slice).GetComponent<Image>()->FillAmount();
    }

    // The base `Stage` is constructed before this member and has by then registered the database,
    // so the lookup finds it.
    const Ref<IDatabaseService> Database = RootServices::TryGet<IDatabaseService>();
};

TEST_F(TeamWidgets, TheWheelPutsTheLargestShareFirst) {
    const auto colors = Database->GetConfig<ColorConfig>();
    const ColorWheel& wheel = Show<ColorWheel>();
    // Fills add up, largest share first: of 400 in all, red ends at 250/400 = 0.625, blue at
    // 350/400 = 0.875 and yellow at 1.
    wheel.Setup(*colors, ColorType::Red, {{BlueAttack, 100}, {RedAttack, 250}, {YellowAttack, 50}});
    Player.Wait(0.2);
    Player.SavePicture("teams/color-wheel");
    EXPECT_FLOAT_EQ(FillOf("Slice1"), 0.625f);
    EXPECT_FLOAT_EQ(FillOf("Slice2"), 0.875f);
    EXPECT_FLOAT_EQ(FillOf("Slice3"), 1);
    EXPECT_EQ(Player.TextOf("ColorStats/Green"), "0");

    // Shares come from the first number of each pair, 120 of 240 = 0.5. The second gives the
    // difference in the text: 150 - 120 = +30 and 100 - 120 = -20.
    wheel.SetupWithStats(*colors, ColorType::Red, {{RedAttack, {120, 150}}, {BlueAttack, {120, 100}}});
    EXPECT_FLOAT_EQ(FillOf("Slice1"), 0.5f);
    EXPECT_EQ(Player.TextOf("ColorStats/Red"), "120<style=\"textGreen\">+30</style>");
    EXPECT_EQ(Player.TextOf("ColorStats/Blue"), "120<style=\"textPenalty\">-20</style>");

    // A total of zero must give an empty slice and not a division by zero.
    wheel.Setup(*colors, ColorType::Red, {{RedAttack, 0}});
    EXPECT_EQ(FillOf("Slice1"), 0);
    wheel.SetEmpty();
    EXPECT_FALSE(Player.Sees("Slice1") || Player.Sees("Wheel/Gem"));
}

TEST_F(TeamWidgets, TheColorMenuTellsRoundPercentagesOneExplanationAtATime) {
    BattleConfig config;
    config.NormalMoveWeakHitMultiplier = 0.6f;
    config.NormalMoveStrongHitMultiplier = 1.2f;
    Show([](const Node::Box& ui) { ui.Screen().Add<ColorWheelMenu>().Cover(); })
        .GetComponentInChildren<ColorWheelMenu>()
        ->InitializeView(config);
    EXPECT_EQ(Player.TextOf("Weak"), "Weak: 60% damage");
    EXPECT_EQ(Player.TextOf("Strong"), "Strong: 120% damage");

    Player.Tap("StrongInfo");
    // The second explanation takes the place of the first in the same node, and a tap on it puts
    // it away.
    Player.Tap("WeakInfo");
    EXPECT_TRUE(Player.TextOf("Info").ends_with("only 60% damage."));
    Player.Tap("Info");
    EXPECT_FALSE(Player.Sees("Info"));
}

TEST_F(TeamWidgets, AnItemSlotShowsNoMoreThanABattleTakes) {
    const auto data = GetData<BattleItemResource>(
        DataReference(std::string(StaticDataUids::Tutorial::DamageItemUid)), *Database);
    auto& slot = Show<PrebattleBattleItemButton>();
    // Four more are owned than a battle takes, so the amount shown is the limit.
    slot.Initialize(std::make_shared<BattleItemModel>(data, data->BattleAmountLimit + 4, 1, Database), 2);
    slot.ShowAsGuest();
    slot.ShowEditHighlight(true);
    Player.Step(2);
    EXPECT_EQ(Player.TextOf("Amount"), std::to_string(data->BattleAmountLimit));
    EXPECT_EQ(Player.TextOf("Restriction"), "Guest");
    EXPECT_TRUE(slot.IsButtonHighlighted());

    // A slot is used again without an item: the amount and the guest mark must both go, though
    // nothing resets the mark by itself.
    slot.Initialize(nullptr, 2);
    slot.ShowEditHighlight(false);
    Player.Step(2);
    EXPECT_FALSE(Player.Sees("Amount") || Player.Sees("Restriction") || slot.IsButtonHighlighted());
}

TEST_F(TeamWidgets, TheAbilityPanelUnfoldsOnTheTabLastChosen) {
    auto& panel = Show<CollapsiblePowerMovePanel>();
    std::vector<int> opened;
    panel.OpenAbilityPanel += {this, [&](int tab) { opened.push_back(tab); }};
    // Opening the synergy panel reports tab 2. The first tap folds the panel and reports nothing,
    // the second unfolds it and reports 2 again.
    panel.OpenSynergyPanel();
    Player.Tap("Header");
    EXPECT_FALSE(Player.Sees("Expanded"));
    Player.Tap("Header");
    EXPECT_TRUE(Player.Sees("Expanded"));
    EXPECT_EQ(opened, (std::vector{2, 2}));
}

}  // namespace
}  // namespace Havrel
