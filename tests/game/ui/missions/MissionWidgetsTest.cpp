/*
 * Checks mission widgets and the animation state view on a bare stage, without a whole game. One
 * test hands view builders to the gallery; the others build a small widget, drive it through the
 * stage's player and read back what the callbacks recorded. DoorView is a small state machine
 * whose clips can chain, be interrupted or be absent.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/presentation/palettes/Palette.h"
#include "game/ui/missions/list/CampaignMissionNodeView.h"
#include "game/ui/missions/list/MissionScrollable.h"
#include "game/ui/missions/list/ReputationMissionNodeView.h"
#include "game/ui/missions/rewards/MissionRewardPreview.h"
#include "game/ui/widgets/animation/AnimationStateView.h"
#include "game/ui/widgets/basic/OfferBadge.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"
#include "tests/game/ui/widgets/kit/Gallery.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

TEST(MissionWidgets, ShowInTheGallery) {
    constexpr TemplateRow rows[] = {{"", "CampaignMissionNodeView", Built<CampaignMissionNodeView>},
                                    {"", "ReputationMissionNodeView", Built<ReputationMissionNodeView>},
                                    {"", "MissionRewardPreview", Built<MissionRewardPreview>},
                                    {"", "OfferBadge", Built<OfferBadge>}};
    ShowInGallery(rows);
}

TEST(MissionScrollable, TellsOfEachEntryThatASnapPasses) {
    Stage stage;
    auto& list = *stage
                      .Show([](const Node::Box& ui) {
                          const auto row = ui.Screen().Add<MissionScrollable>().Height(300);
                          for (int entry = 0; entry < 5; ++entry)
                              row.Card().Size(700, 200);
                      })
                      .GetComponentInChildren<MissionScrollable>();
    stage.Player.Step(2);
    std::vector<int> told;
    list.OnSelectedIndexChange += {&stage, [&](int index) { told.push_back(index); }};

    list.SnapToIndex(3, false);
    stage.Player.Wait(1);
    // Index 0 may be told too while the list is still at its start, so it is dropped before the
    // passed entries are compared.
    std::erase(told, 0);
    EXPECT_THAT(told, testing::ElementsAre(1, 2, 3));
    // Five entries leave four gaps between 0 and 1, so entry 3 rests at 3 / 4 = 0.75.
    EXPECT_NEAR(list.HorizontalPosition(), 0.75f, 1e-4f);

    told.clear();
    // Neither this snap nor the drag after scrolling is turned off may reach the callback, and the
    // position must stay where the snap put it, at 1 / 4 = 0.25.
    list.SnapToIndex(1, true);
    stage.Player.Step(2);
    list.SetCanScroll(false);
    stage.Player.Drag("MissionScrollable", {-400, 0});
    stage.Player.Wait(1);
    EXPECT_TRUE(told.empty());
    EXPECT_NEAR(list.HorizontalPosition(), 0.25f, 1e-4f);
}

enum class Door { Shut, Opening, Open, Missing };

struct DoorView final : AnimationStateView<Trackable, Door> {
    static void Build(Builder<DoorView>& ui) {
        ui->AnimationStateController.Player = ui;
        // Opening names Open as its successor and runs on into it by itself. Missing gets no
        // entry, which the end of the test relies on.
        ui->AnimationStateController.ClipStates = {{Door::Shut, Look("Shut")},
                                                   {Door::Opening, ClipBuilder("Opening", 1), Door::Open},
                                                   {Door::Open, ClipBuilder("Open", 1)}};
    }
    Door GetIdleState() const override { return Door::Shut; }
};

TEST(AnimationStateView, CallsBackExactlyOnceHoweverTheClipEnds) {
    Stage stage;
    DoorView& door = stage.Show<DoorView>();
    int calls = 0;
    const Handler<> count(&stage, [&] { ++calls; });

    door.PlayAnimationState(Door::Opening, count);
    stage.Player.Wait(3);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(door.AnimationStateController.CurrentState, Door::Open);

    door.PlayAnimationState(Door::Opening, count);
    // Cuts in while Opening runs: the callback still comes once for this play, but the door ends
    // in its idle state Shut instead of Open.
    door.UpdateView();
    stage.Player.Wait(3);
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(door.AnimationStateController.CurrentState, Door::Shut);

    // A state without a clip calls back at once, so there is no wait before the check, and it
    // leaves one error to take.
    door.PlayAnimationState(Door::Missing, count);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(stage.TakeErrors().size(), 1u);
}

}  // namespace

}  // namespace Havrel
