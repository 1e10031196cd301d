/*
 * Checks a stage that loads puppets from the asset catalog, and effects that call back while they
 * play. Player moves the time on, and each callback adds one letter to a string, so that the order
 * of the calls can be read from it. The last test hides the screen around an effect and expects
 * that the effect doesn't come back with it.
 */
#include <gtest/gtest.h>

#include "data/presentation/CharacterBodyTypeViewScaler.h"
#include "engine/bundles/AssetCatalog.h"
#include "game/ui/puppets/PuppetStage.h"
#include "game/ui/puppets/effects/GearMfx.h"
#include "game/ui/puppets/effects/StatUpMfx.h"
#include "game/ui/widgets/theme/BodyTypes.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {

namespace {

class Puppets : public testing::Test, public Stage {};

TEST_F(Puppets, OnlyTheLastOneAskedForStandsThereAtTheSizeOfItsBody) {
    for (const char* const name : {"first", "second"}) {
        // Each entry builds its own template, named after the asset, so the name tells which of
        // the two requests the puppet on the stage came from.
        AssetCatalog::Add("figures", name, [name](const AssetRecipe&) -> Asset {
            GameObject* const puppet = GameObject::CreateTemplate(name);
            puppet->AddComponent<CharacterBodyTypeViewScaler>()->ScaleOffset = 0.5f;
            return puppet;
        });
    }
    auto& stage = Show<PuppetStage>();
    stage.Show({"1", "first", ".prefab", "figures"});
    // The second request follows with no frame in between, so it overtakes the first.
    stage.Show({"2", "second", ".prefab", "figures"});
    Player.WaitUntil("a puppet", [&] { return static_cast<bool>(stage.Puppet()); });
    // These steps give a late first puppet time to turn up before they are counted.
    Player.Step(10);
    const auto puppets = stage.GetGameObject()->GetComponentsInChildren<CharacterBodyTypeViewScaler>();
    ASSERT_EQ(puppets.size(), 1u);
    EXPECT_TRUE(puppets[0]->Name().starts_with("second"));
    // The offset of 0.5 is added to a scale of 1, and the result of 1.5 is multiplied by the scale
    // from the theme.
    EXPECT_FLOAT_EQ(puppets[0]->GetTransform()->LocalScale().X,
                    1.5f * Theme::BodyTypes().MasterCharacterManagementScale);
}

TEST_F(Puppets, EffectsCallBackInTheOrderOfTheirMarksUnlessStopped) {
    std::string heard;
    const auto note = [&](char mark) { return Handler<>([&heard, mark] { heard += mark; }); };
    auto& stat = Show<StatUpMfx>();
    stat.Play(5, {}, note('n'), note('p'), note('g'));
    Player.Wait(2);
    // This play has no callbacks and is stopped before a frame passes, so the letters stay those
    // of the first play.
    stat.Play(6);
    stat.Stop();
    Player.Wait(2);
    EXPECT_EQ(std::exchange(heard, {}), "npg");

    auto& slot = Show<GearMfx>();
    slot.SecondGearMfx = &Show<GearMfx>();
    slot.SecondGearMfx->SetEndAction(note('E'));
    slot.SecondGearAction += note('2');
    slot.ThirdGearAction += note('3');
    slot.PowerScoreAction += note('p');
    slot.PlayGearTierUp();
    Player.Wait(2);
    // The E belongs to the second effect, which the test never plays itself: the slot starts it,
    // and it ends after the slot's own marks.
    EXPECT_EQ(std::exchange(heard, {}), "23pE");

    auto& bar = Show<TrainProgressMfx>();
    bar.MidAction += note('m');
    bar.EndAction += note('e');
    bar.PlayLevelUp();
    Player.Wait(1);
    bar.PlayBump();
    Player.Wait(1);
    // The two plays together pass the middle once and the end twice.
    EXPECT_EQ(heard, "mee");
}

TEST_F(Puppets, NothingIsLeftOfAnEffectWhoseScreenWasHidden) {
    GameObject& screen = *Page().GetGameObject();
    auto& stat = Show<StatUpMfx>();
    stat.Play(5);
    Player.Wait(0.3);
    screen.SetActive(false);
    screen.SetActive(true);
    EXPECT_FALSE(stat.IsActive());

    // Playing on a hidden screen must not be saved up and started when the screen is shown.
    screen.SetActive(false);
    stat.Play(5);
    screen.SetActive(true);
    EXPECT_FALSE(stat.IsActive());
}

}  // namespace

}  // namespace Havrel
