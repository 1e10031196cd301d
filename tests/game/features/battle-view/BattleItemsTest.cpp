/*
 * Fights a battle for each kind of target and drives the item's slot through opening, closing, use
 * and being used up. The test itself ties the view's events together: a press opens the targets,
 * and a cancel closes them. It notes each use with its targets.
 */
#include <gmock/gmock.h>

#include "data/BattleItemResource.h"
#include "models/battle/BattleModel.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/features/battle-view/kit/BattleOnScreen.h"

namespace Havrel {
namespace {

using Characters = BattleView::Characters;

BattleItemBattleViewPayload OneUseOf(BattleItemTargetType targets, BattleItemTargetSelectionType selection) {
    const IDatabaseService& design = SampleContent().Design();
    // A copy of the first item there is, since the changes below must not reach the shared
    // content.
    const auto data = std::make_shared<BattleItemResource>(*design.GetAll<BattleItemResource>().front());
    data->TargetType = targets;
    data->TargetSelectionType = selection;
    return BattleItemBattleViewPayload(std::make_shared<BattleItemModel>(data, 1, 1, &design));
}

TEST(BattleItems, AskForTheirTargetsAndAreUsedUp) {
    using enum BattleItemTargetType;
    using enum BattleItemTargetSelectionType;
    const struct {
        BattleItemTargetType Type;
        BattleItemTargetSelectionType Selection;
        const char* Target;
        std::size_t Chosen;
    } cases[] = {{Board, All, "ItemTargets/Board/Touch", 0},
                 {Allies, One, "Ally/Touch", 1},
                 {Allies, All, "AllAllies/Touch", 2},
                 {Enemies, One, "Enemies/Target", 1},
                 {Enemies, All, "AllEnemies/Touch", 2}};

    for (const auto& [type, selection, target, chosen] : cases) {
        SCOPED_TRACE(target);
        const auto item = OneUseOf(type, selection);
        BattleOnScreen game(SampleBattleUids().back(), 1, {item});
        game.Settle();
        const Characters& team = game.Model().GetTeam(type != Enemies).Active();
        // Takes the last ones of the team: none for the board, one for a single target, two for
        // all. The team must have at least two active characters.
        const Characters targetable(team.end() - static_cast<int>(chosen), team.end());
        game.Model().AvailableBattleItemTargets = targetable;

        int opened = 0;
        std::vector<Characters> uses;
        game.View.OnBattleItemClicked += {&game, [&](int slot, BattleItemModel* model) {
                                              // Adds 1 only when the view really opened.
                                              opened += game.View.OpenBattleItemTargetView(*model, slot);
                                          }};
        game.View.BattleItemUsed += {&game, [&](const Characters& targets) { uses.push_back(targets); }};
        game.View.ItemTargets().BattleItemCanceled +=
            {&game, [&] { game.View.CloseBattleItemTargetView(*item.BattleItemModel); }};
        const auto pressItem = [&] {
            // Tap would wait until nothing lies over the slot, but it is also pressed while the
            // targets are open.
            game.Player.TapAt(game.Player.CenterOf("Item0"));
            game.Player.Wait(0.6);
        };

        // The first press opens the targets and the second puts them away.
        pressItem();
        pressItem();
        EXPECT_FALSE(game.Player.Sees(target));
        pressItem();
        game.Player.Tap(target);
        game.View.CloseBattleItemTargetView(*item.BattleItemModel);
        // Exactly one use is told, for the board with an empty list.
        EXPECT_EQ(uses, std::vector<Characters>{targetable});
        EXPECT_EQ(game.Player.TextOf("Item0/Amount"), "0");
        pressItem();
        // From the first and third press; the last finds the item used up and opens nothing.
        EXPECT_EQ(opened, 2);
    }
}

}  // namespace
}  // namespace Havrel
