/*
 * Runs the battle scene, its board and its effects on a real battle model, with a bare substitute
 * for the HUD. The BattleStage fixture sets up scene, grid and tiles, and its Run helper drives a
 * routine frame by frame and returns the count, so tests can pin down timing as well as the
 * outcome. Enemy and Effect supply the figures and payloads, and AddInput adds touch when a test
 * needs it. Positions are compared in screen pixels, and leftovers are found by searching the
 * scene for live components.
 */
#include <gmock/gmock.h>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "battle/playback/payloads/TileProjectilePayload.h"
#include "battle/rules/BattleController.h"
#include "client-kit/assets/AssetManager.h"
#include "client-kit/assets/BundledReference.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "data/BattleConfig.h"
#include "data/ColorType.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/SpriteDataRef.h"
#include "data/TileType.h"
#include "data/TimelineAssetDataRef.h"
#include "data/presentation/BattleVfxData.h"
#include "data/presentation/MoodVfx.h"
#include "data/presentation/palettes/PaletteAsset.h"
#include "engine/application/Screen.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/SortingGroup.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/scenes/World.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/input/InputDevice.h"
#include "game/features/battle-view/board/BattleVfxInstance.h"
#include "game/features/battle-view/board/GridInput.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/board/IBoardInputGate.h"
#include "game/features/battle-view/board/ProjectileLayer.h"
#include "game/features/battle-view/effects/BattlePowerMoveGroupSorter.h"
#include "game/features/battle-view/effects/SpecialEffectLayer.h"
#include "game/features/battle-view/feedback/BattleScreen.h"
#include "game/features/battle-view/looks/BattleLooks.h"
#include "game/features/battle-view/looks/Effects.h"
#include "game/features/battle-view/preloader/BattlePreloader.h"
#include "game/features/battle-view/stage/AbstractRaidBossInstance.h"
#include "game/features/battle-view/stage/AttackType.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/features/battle-view/stage/IBattleHud.h"
#include "game/ui/timelines/VfxClips.h"
#include "game/ui/timelines/VfxTrack.h"
#include "game/ui/widgets/theme/Palettes.h"
#include "match3/board/TileMove.h"
#include "match3/board/TileSwap.h"
#include "match3/board/Vector2Int.h"
#include "match3/tiles/TilePtr.h"
#include "models/battle/BattleModel.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/battle/enemies/EnemyCharacterModel.h"
#include "models/battle/enemies/EnemyPosition.h"
#include "models/battle/enemies/IEnemyModel.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {

namespace {

// Gives the stage the least it needs from a HUD: one node for all portraits, no enemy panel, and a
// gate that is open at all times. Where a test blocks input, the lock therefore comes from the
// battle model.
struct BareHud final : Trackable, IBattleHud, IBoardInputGate {
    std::optional<PortraitAnchors> FindPortraitAnchors(const IBattleCharacterModel&) override {
        return PortraitAnchors{Node, nullptr, {}};
    }
    Transform* AllPortraitsTarget() override { return Node; }
    Transform* PlayerTeamNode() override { return Node; }
    Transform* EnemyTeamNode() override { return nullptr; }
    Transform* BoardBlockerNode() override { return nullptr; }
    // An empty routine means that there is nothing to wait for.
    Routine ShowEnemyPanel(IEnemyModel&, EnemyPosition) override { return nullptr; }
    bool IsThereBlockingActionIncoming() const override { return false; }
    bool CanPlayerInteractWithBoard() const override { return true; }
    void ShowInputBlockedAtPosition(Vector3) override {}

    // Made together with the struct, so a world has to exist before a BareHud is built.
    Transform* Node = GameObject::Create("Portraits")->GetTransform();
};

// Runs while the fixture's Battle member is being initialised. The design and the looks are
// therefore registered before the scene, a later member, is created.
BattleSetup FirstSetup() {
    UseSampleDesign();
    RegisterBattleLooks();
    return SampleBattleSetup(SampleBattleUids().front(), 1);
}

// Leaves a started battle with its whole board spawned, but with no enemies in view and no touch
// input, which tests add as they need.
class BattleStage : public testing::Test {
protected:
    BattleStage() {
        Hud.Node->SetPosition({-1.5f, -6.2f});
        Scene.Initialize(SpriteBundledRef("docks", "backdrops").LoadSync(), &Hud);
        // The grid is read only once the battle has started, for the view first and then for the
        // list of tiles to spawn.
        Battle.Start();
        Grid.Initialize(Battle.Grid());
        // Each tile is spawned on the cell it already occupies.
        std::vector<TileMove> tiles;
        for (const TilePtr& tile : Battle.Grid().Tiles())
            tiles.push_back({tile, tile->Coordinates()});
        Run(Grid.PlayBoardSpawn(tiles));
    }

    /// Tells how many frames it took.
    int Run(Routine routine, std::string_view picture = {}, int pictureFrame = 0) {
        int frames = 0;
        // ToRecursive makes nested routines run as part of this one. A routine that ends at its
        // first MoveNext counts 0 frames, and the limit of 2000 keeps one that never ends from
        // hanging the tests.
        for (routine = ToRecursive(routine); routine.MoveNext() && frames < 2000; ++frames) {
            World.Player.Step();
            // Frames count from 0, and the picture is taken after that frame has been stepped. A
            // routine that ends sooner leaves no picture.
            if (!picture.empty() && frames == pictureFrame) World.Player.SavePicture(picture);
        }
        EXPECT_LT(frames, 2000);
        return frames;
    }

    // Returns once the enemy has finished coming on stage.
    IEnemyModel* Enemy(std::string_view uid, EnemyPosition position) {
        const auto& config = *SampleContent().Design().GetConfig<BattleConfig>();
        // Each model has its own allocation, so pointers handed out earlier stay valid when the
        // vector grows. Ids count up from 100.
        auto& enemy = *Enemies.emplace_back(std::make_unique<EnemyCharacterModel>(
            100 + static_cast<int>(Enemies.size()), BuildOf(*SampleBattleDesign(), uid), config));
        Run(Scene.CreateEnemy(&enemy, position, nullptr, false, false));
        return &enemy;
    }

    // The name serves as both Guid and asset name, and the bundle is fixed to "effects". A test
    // that needs another bundle has to replace the reference.
    BattleVfxPayload Effect(std::string name, IBattleCharacterModel* caster,
                            std::vector<IBattleCharacterModel*> targets) {
        const auto reference = std::make_shared<ScriptableObjectDataRef>();
        reference->Guid = reference->AssetName = std::move(name);
        reference->BundleName = "effects";
        return {.DataRef = reference, .CharacterTargets = std::move(targets), .CasterModel = caster};
    }

    // Adds the touch layer over the board and opens the player's turn. The frame stepped at the
    // end comes before the first press.
    GridInput& AddInput() {
        const auto canvas = GameObject::CreateRect("Hud");
        canvas->AddComponent<Canvas>();
        auto* const input =
            GameObject::CreateRect("Input", canvas->GetTransform())->AddComponent<GridInput>();
        // The input area is fitted to the grid, so that the pixels of a cell fall inside it.
        Grid.Cover(*input->GetRectTransform());
        input->Initialize(&Hud, &Grid, Battle.Model().get());
        Scene.InitializeZOffset(*input);
        Battle.Model()->SetIsFeedbackPlayerTurn(true);
        World.Player.Step();
        return *input;
    }

    // Touches are given in screen pixels, so world points go through the scene's camera first.
    Vector2 Pixel(Vector3 point) const { return Scene.SceneCamera().WorldToScreenPoint(point).XY(); }
    Vector2 PixelOf(Vector2Int cell) const { return Pixel(Grid.GetPositionForCoordinates(cell)); }
    IBattleCharacterModel* Hero() const { return Battle.PortraitOrder().front(); }

    // The order of these members matters: the node in Hud and the scene are objects in this world,
    // Grid is taken from Scene, and Effects is built on it. World comes first and so is also
    // destroyed last.
    Stage World;
    BattleController Battle{SampleBattleDesign(), FirstSetup()};
    std::vector<std::unique_ptr<EnemyCharacterModel>> Enemies;
    BareHud Hud;
    BattleScene& Scene = CreateBattleScene();
    GridView& Grid = Scene.GetGridView();
    SpecialEffectLayer Effects{Scene, nullptr};
};

TEST_F(BattleStage, LinesTheFloorUpWithTheBoard) {
    // The two edges add up to 1, so the board sits in the middle of the screen. Its width of
    // 0.8548 times 1080 pixels over seven columns makes about 131.9 pixels a column.
    EXPECT_NEAR(Grid.ViewportExtents().X, 0.0726, 1e-4);
    EXPECT_NEAR(Grid.ViewportExtents().Y, 0.9274, 1e-4);
    // Column 3 is the middle one of seven, at half of 1080.
    EXPECT_NEAR(PixelOf({3, 2}).X, 540, 0.2);
    EXPECT_NEAR(PixelOf({3, 2}).Y, 630.4, 0.2);
    // Rows further back stand higher on the screen and have a lower sorting order, so the nearer
    // ones are drawn over them.
    for (const auto& [row, y, order] : {std::tuple(0, 1102.8, 250), {1, 1196.0, 100}, {2, 1270.2, 62}}) {
        const GameObject& puppet = *Scene.GetEnemyView(Enemy("thug", {row, 3, 2}));
        // The enemy spans columns 3 and 4, so its centre lies half a column right of column 3: 540
        // + 66 = 606.
        EXPECT_NEAR(Pixel(puppet.GetTransform()->Position()).X, 606, 0.2);
        EXPECT_NEAR(Pixel(puppet.GetTransform()->Position()).Y, y, 0.2);
        EXPECT_EQ(puppet.GetComponent<SortingGroup>()->SortingOrder, order);
    }
}

TEST_F(BattleStage, KeepsTheHorizonInAWideWindow) {
    const SpriteRenderer& background = *Scene.Objects.BackgroundSprite;
    const auto horizon = [&] {
        // 0.2 of its height above the middle.
        const Vector3 place = background.GetTransform()->TransformPoint({0, 0.2f * background.Size->Y});
        return Pixel(place).Y / Screen::Size().Y;
    };
    const float onAPhone = horizon();
    // A point 0.2 above the middle lands at 0.5 + 0.2 = 0.7 of the screen when the backdrop just
    // fills its height.
    EXPECT_NEAR(onAPhone, 0.7, 0.02);
    Screen::SetSize(3840, 1920);
    // The scene needs a frame to fit itself to the new size.
    World.Player.Step();
    EXPECT_NEAR(horizon(), onAPhone, 0.02);
    // The screen size is shared by the whole program, so it is put back for the tests that follow.
    Screen::SetSize(1080, 1920);
}

TEST_F(BattleStage, ASwipeSwapsOnceWhenItsSlideArrives) {
    GridInput& input = AddInput();
    std::vector<TileSwap> swaps;
    input.SwapExecuted += [&](Vector2Int from, Vector2Int to) { swaps.push_back({from, to}); };
    // A swipe must not be reported as a tap as well.
    input.TileTapped += [](Vector2Int) { FAIL(); };
    // 50 pixels are less than half a cell, and that is enough. The longer part of the movement
    // sets the direction, here up, which is towards the lower row number.
    World.Player.DragFrom(PixelOf({3, 2}), {10, 50});
    World.Player.Wait(0.5);
    ASSERT_EQ(swaps, (std::vector<TileSwap>{{{3, 2}, {3, 1}}}));
    // The view has slid to its new place but is still filed under its old cell, since nothing here
    // has carried out the swap in the model.
    EXPECT_EQ((Grid[{3, 2}]->GetTransform()->LocalPosition()), GridView::RestingPlace({3, 1}));

    Run(Grid.ResetSwapPositions(swaps[0]));
    EXPECT_EQ((Grid[{3, 2}]->GetTransform()->LocalPosition()), GridView::RestingPlace({3, 2}));
}

// Pins the time between the finger's movement and the swap event, which comes when the slide has
// ended.
TEST_F(BattleStage, ASlideTakesSixFrames) {
    int frame = 0;
    int swappedIn = 0;
    // The handler reads the loop counter by reference, so it records the frame in which the event
    // came.
    AddInput().SwapExecuted += [&](Vector2Int, Vector2Int) { swappedIn = frame; };
    InputDevice::Press(0, PixelOf({3, 2}));
    World.Player.Step();
    InputDevice::Move(0, PixelOf({4, 2}));
    for (frame = 1; frame < 20; ++frame)
        World.Player.Step();
    EXPECT_EQ(swappedIn, 6);
}

// Plays the same mix of board, effect and projectile visuals twice and compares the objects in the
// scene after each round. Equal numbers alone could hide a swap of old for new, so the test also
// checks that all objects of the first round are still alive.
TEST_F(BattleStage, WhatHasBeenShownOnceNeedsNoNewObjectTheSecondTime) {
    ProjectileLayer projectiles(Scene);
    SpecialEffectLayer effects(Scene, nullptr);
    IEnemyModel* const enemy = Enemy("thug", {0, 2, 3});
    const auto showAll = [&] {
        const TilePtr old = Battle.Grid()[{3, 2}];
        // The bomb keeps the tile's Uid, by which the grid finds the view, so the existing tile is
        // converted.
        const TilePtr bomb = old->Replacement(old->Kind(), old->Uid(), ColorType::Red, TileType::Color);
        Run(Grid.ConvertTile(bomb, {3, 2}, 1));
        std::vector<Routine> routines{Grid.PlayActivateVfx(bomb, {{0, 0}, {6, 4}, {3, 0}, {1, 3}}, 1),
                                      effects.PlayVfxAction(Effect("burst", Hero(), {enemy})),
                                      effects.PlayChargeTrail({}, Color::White(), Hud.Node->Position())};
        for (const TilePtr& tile : Battle.Grid().Tiles())
            routines.push_back(projectiles.FireProjectile(std::make_shared<TileProjectilePayload>(
                TileProjectilePayload{.Tile = tile, .TileCoords = tile->Coordinates()})));
        Run(Together(std::move(routines)));
        // Gives trailing effects time to end and go back before the objects are counted.
        World.Player.Wait(2);

        // A Ref turns false when its object is destroyed, which a plain pointer wouldn't tell.
        std::vector<Ref<Transform>> objects;
        // Passing true includes inactive objects, so those put aside for reuse are counted too.
        for (Transform* const object : Scene.GetGameObject()->GetComponentsInChildren<Transform>(true))
            objects.emplace_back(object);
        return objects;
    };
    const auto warm = showAll();
    EXPECT_EQ(showAll().size(), warm.size());
    EXPECT_TRUE(std::ranges::all_of(warm, [](const auto& object) { return static_cast<bool>(object); }));
}

// A release that falls into a lock isn't a tap, but it must still end the touch, or the model
// would go on believing that a finger is on the board.
TEST_F(BattleStage, AFingerLiftedUnderALockLeavesNoTileFocused) {
    std::vector<Vector2Int> taps;
    AddInput().TileTapped += [&](Vector2Int cell) { taps.push_back(cell); };
    InputDevice::Press(0, PixelOf({1, 1}));
    World.Player.Step();
    Battle.Model()->AddInputLock();
    InputDevice::Release(0, PixelOf({1, 1}));
    World.Player.Step();
    Battle.Model()->RemoveInputLock();
    EXPECT_FALSE(Battle.Model()->IsTouchingBoard);
    World.Player.TapAt(PixelOf({5, 3}));
    // Only the later tap is reported. The press on {1, 1} isn't made up for once the lock is gone.
    EXPECT_EQ(taps, (std::vector<Vector2Int>{{5, 3}}));
}

TEST_F(BattleStage, AColourBombReachesEveryTargetAndItsEffectsGoBack) {
    const TilePtr old = Battle.Grid()[{3, 2}];
    const TilePtr bomb = old->Replacement(old->Kind(), old->Uid(), ColorType::Red, TileType::Color);
    Run(Grid.ConvertTile(bomb, {3, 2}, 1));
    Run(Grid.PlayActivateVfx(bomb, {{0, 0}, {6, 4}, {3, 0}, {1, 3}}, 1), "battle-colour-bomb", 22);
    // One object, plus two for each of the four targets, makes nine.
    EXPECT_EQ(Grid.SpecialVfxRoot->ChildCount(), 1 + 4 + 4);
    World.Player.Wait(1);
    // Without the flag for inactive objects this finds active instances only, so those kept for
    // later use don't count.
    EXPECT_TRUE(Grid.SpecialVfxRoot->GetGameObject()->GetComponentsInChildren<BattleVfxInstance>().empty());
}

// Speed is a factor that may be 0. Movement then has to finish at once instead of lasting forever.
TEST_F(BattleStage, MovesAndFlightsAtSpeedZeroEnd) {
    const TilePtr tile = Battle.Grid()[{0, 4}];
    Run(Grid.MoveAndCreateTiles({{tile, {0, 0}}}, {}, false, 0));
    // Cell {0, 0} rests at the origin of the board, so the tile must already be there.
    EXPECT_EQ(Grid.FindView(tile->Uid())->GetTransform()->LocalPosition(), Vector3{});
    ProjectileLayer projectiles(Scene);
    // 0 frames means that the flight ended at its very first MoveNext.
    EXPECT_EQ(Run(projectiles.FireProjectile(std::make_shared<TileProjectilePayload>(
                  TileProjectilePayload{.Tile = tile, .TileCoords = {}, .CascadeSpeedModifier = 0}))),
              0);
}

// The position drawn lags one frame behind the progress, so the first two samples are both at the
// start and the last one falls short of the target.
TEST_F(BattleStage, AGemDrawsTheProgressOfTheFrameBefore) {
    auto* const gem = GameObject::Create("Gem")->AddComponent<TileProjectile>();
    // A straight line from 0 to 1, so that the distance flown is simply the progress times 16.
    gem->Hit.Interpolation = AnimationCurve({{0, 0, 1, 1}, {1, 1, 1, 1}});
    std::vector<float> way;
    // Steps of exactly 1/64 second keep the arithmetic free of rounding. Each one advances the
    // flight by a sixteenth.
    for (Routine flight = gem->Launch({}, {16, 0, 0}, true, 2); flight.MoveNext(); World.Frames.Step(1. / 64))
        way.push_back(gem->GetTransform()->Position().X);
    // One sample at the start and one for each of 16 steps. From the second on, sample n lies at n
    // - 1, so the last, number 16, is at 15.
    ASSERT_EQ(way.size(), 17u);
    EXPECT_EQ(way[1], 0);
    EXPECT_NEAR(way.back(), 15, 1e-4);
}

// Gems fly straight up from their own column to the enemy above, and don't gather at its centre.
TEST_F(BattleStage, GemsFlyUpTheirColumns) {
    Enemy("hexer", {2, 0, 2});
    Enemy("brumhald", {1, 5, 2});
    IEnemyModel* const thug = Enemy("thug", {1, 2, 3});
    Run(Scene.MoveEnemy(thug, {0, 2, 3}, 1, false));
    Scene.RefreshAttackState(*thug, AttackType::Basic);
    ProjectileLayer projectiles(Scene);
    std::vector<Routine> all;
    std::shared_ptr<TileProjectilePayload> shot;
    // Columns 2 to 4 are the three that the thug covers.
    for (int column = 2; column < 5; ++column) {
        const TilePtr tile = Battle.Grid()[{column, 2}];
        shot = std::make_shared<TileProjectilePayload>(TileProjectilePayload{tile, {column, 2}, thug});
        all.insert(all.end(), {Grid.RemoveTile(*tile, 1), projectiles.FireProjectile(shot)});
    }
    Run(WaitForAll(all), "battle-gems-fly", 13);
    // The flight has written its end point into the payload. The last shot left column 4, so its X
    // must match that column and not the thug's middle, column 3.
    EXPECT_NEAR(Pixel(shot->FinalPosition).X, PixelOf({4, 2}).X, 1);
    // Seven columns by five rows make 35 tiles, less the three removed.
    EXPECT_EQ(Grid.TileViewCount(), 32u);
    Run(projectiles.PlayImpact(shot), "battle-impact", 5);
    Run(Scene.PlayWaveTransition({}, true), "battle-wave", 35);
    Run(Scene.ShowPowerMovesBanner({Hero()}, Hero()->PowermoveAbility().get(), {}), "battle-banner", 30);
}

// Plays nearly every effect in the bundle from a hero to the enemies and back the other way. Each
// has to report its soft completion, come to an end and clear its sorters.
TEST_F(BattleStage, EveryEffectEndsOnEitherSideAndLeavesNothingBehind) {
    const std::vector<IBattleCharacterModel*> enemies{Enemy("thug", {0, 0, 3}), Enemy("hexer", {1, 4, 2})};
    int played = 0;
    for (const std::string& name : AssetCatalog::NamesIn("effects")) {
        // Assets in the bundle that aren't effect data are skipped. "poisoned" stays until its
        // status is stopped, so it would fail the check for leftovers, and "dazed" is left out
        // with it.
        if (!BundledReference<BattleVfxData>(name, "effects").LoadSync() || name == "poisoned" ||
            name == "dazed")
            continue;
        SCOPED_TRACE(name);
        bool hasSoftCompleted = false;
        auto payload = Effect(name, Hero(), enemies);
        // Only two of the effects are pictured, each at its own frame. For the others the empty
        // name turns the picture off.
        Run(Effects.PlayVfxAction(payload, [&] { hasSoftCompleted = true; }),
            name == "burst" || name == "bolt" ? "battle-" + name : "", name == "bolt" ? 26 : 42);
        EXPECT_TRUE(hasSoftCompleted);
        Run(Effects.PlayVfxAction(Effect(name, enemies[0], {Hero()})));
        World.Player.Wait(0.5);
        EXPECT_TRUE(FindComponents<BattlePowerMoveGroupSorter>().empty());
        ++played;
    }
    // Keeps the test from passing if the loop has skipped almost everything.
    EXPECT_GT(played, 20);
    // An effect that doesn't exist must end soon, so that a missing asset can't hold up a battle.
    EXPECT_LT(Run(Effects.PlayVfxAction(Effect("no-such-effect", Hero(), enemies))), 100);
}

// Two plays of the same timeline overlap here, and each must last as long as its own number of
// targets asks for.
TEST_F(BattleStage, RicochetsOfOneTimelineAreCutEachByItsOwnTargets) {
    const std::vector<IBattleCharacterModel*> enemies{Enemy("thug", {0, 0, 2}), Enemy("thug", {0, 2, 2}),
                                                      Enemy("thug", {0, 4, 2})};
    // Loaded ahead of time, so that loading adds nothing to the frame counts below.
    Run(Effects.PreloadVfxAction(Effect("ricochet", nullptr, {}).DataRef));
    Routine three = ToRecursive(Effects.PlayVfxAction(Effect("ricochet", Hero(), enemies)));
    // Gets the long play going before the short one starts.
    three.MoveNext();
    const int first = Run(Effects.PlayVfxAction(Effect("ricochet", Hero(), {enemies[0]})));
    EXPECT_EQ(first, 24);
    // The 24 frames of the short play have also passed for the long one, so 48 are left: 3 targets
    // at 24 frames each make 72.
    EXPECT_EQ(first + Run(three), 72);
}

// Builds an effect with two impacts on one target, which has to be hit twice with a pause in
// between.
TEST_F(BattleStage, AnEffectMayHitItsOnlyTargetTwice) {
    const auto timeline = std::make_shared<TimelineAsset>();
    const auto impacts = std::make_shared<VfxTrack>(VfxTrack::Kind::Impact);
    impacts->Add<OverlayClip>(0, 0.2);
    // The first impact ends at 0.2 and this one starts at 0.4, so the pause is 0.2 long.
    impacts->Add<OverlayClip>(0.4, 0.2);
    timeline->Add(impacts);
    AssetCatalog::Add("twice", "timeline", [timeline](const AssetRecipe&) -> Asset { return timeline; });

    // Works on a copy of a real effect, so the catalogue's own "strike" keeps its timeline.
    BattleAbilityVfxData data = dynamic_cast<const BattleAbilityVfxData&>(
        *BundledReference<BattleVfxData>("strike", "effects").LoadSync());
    const auto reference = std::make_shared<TimelineAssetDataRef>();
    reference->BundleName = "twice";
    reference->Guid = reference->AssetName = "timeline";
    data.TimelineSequence = reference;
    AssetCatalog::Add("twice", "data", [data](const AssetRecipe&) -> Asset {
        return std::make_shared<BattleAbilityVfxData>(data);
    });

    auto payload = Effect("data", Hero(), {Enemy("thug", {0, 0, 2})});
    // The helper points at the "effects" bundle, so its reference is copied and sent to the one
    // registered above.
    const auto twice = std::make_shared<ScriptableObjectDataRef>(*payload.DataRef);
    twice->BundleName = "twice";
    payload.DataRef = twice;
    std::string shown;
    Routine play = ToRecursive(Effects.PlayVfxAction(payload));
    while (play.MoveNext()) {
        World.Player.Wait(0.1);
        // Adds one digit per tenth of a second: the number of effect groups alive at that moment.
        shown += std::to_string(FindComponents<BattlePowerMoveGroupSorter>().size());
    }
    // The whole string must match: a run of ones, at least one zero, then ones again. A 2 anywhere
    // would mean that the impacts overlap.
    EXPECT_THAT(shown, testing::MatchesRegex("0*1+0+1+0*"));
}

TEST_F(BattleStage, AMoodOutlastsTheCastsThatAreStillToCome) {
    // One cast is still to come, so the mood must not leave when the effect below ends.
    Effects.SetMoodCount(1);
    Run(Effects.PlayVfxAction(Effect("burst", Hero(), {Enemy("thug", {0, 0, 2})})));
    World.Player.Wait(1);
    EXPECT_NE(FindComponent<MoodVfx>(), nullptr);
    Effects.DecrementMoodCount();
    // With the count down to 0 the mood goes, but it gets some time to do so.
    World.Player.Wait(1);
    EXPECT_EQ(FindComponent<MoodVfx>(), nullptr);
}

TEST_F(BattleStage, ALingeringEffectStaysUntilItsOwnStatusEnds) {
    IEnemyModel* const thug = Enemy("thug", {0, 0, 2});
    auto poison = Effect("poisoned", nullptr, {thug});
    // The tag ties the effect to one status on its target, and only a stop with the same tag may
    // end it.
    poison.StatusEffectTag = 7;
    Run(Effects.PlayVfxAction(poison));
    Effects.StopLingeringEffect(thug, 8);
    EXPECT_NE(FindComponent<BattlePowerMoveGroupSorter>(), nullptr);
    Effects.StopLingeringEffect(thug, 7);
    // Checked without a frame in between, so stopping has to take effect at once.
    EXPECT_EQ(FindComponent<BattlePowerMoveGroupSorter>(), nullptr);
}

TEST_F(BattleStage, EveryBossEntersAndLosesAPart) {
    for (const char* const name : {"korvash-boss", "morvokh-boss", "wyssandra-boss", "tumbrik-boss"}) {
        auto* const boss =
            Instantiate(BundledReference<AbstractRaidBossInstance>(name, "characters").LoadSync().Get());
        Run(boss->Init());
        bool hasEnded = false;
        boss->SetPartActivationState(0, false, [&] { hasEnded = true; });
        // Switching a part off takes time and tells through the callback when it is done, so the
        // alpha is read only after that.
        World.Player.WaitUntil(name, [&] { return hasEnded; });
        EnemyInstance& part = *boss->GetPart(0);
        const auto alpha = [&] { return part.CharacterMaterials().at(0)->MainColor().A; };
        EXPECT_LT(alpha(), 1);

        // No callback is given this time, which has to be allowed.
        boss->SetPartActivationState(0, true, {});
        // Played straight after the part is switched on again. The part must still end up fully
        // opaque.
        part.PlayPostAttack();
        World.Player.Wait(1);
        EXPECT_EQ(alpha(), 1);
    }
}

TEST_F(BattleStage, TheArmsOfABossShareItsPuppetAndGoWithIt) {
    // A second battle on the same scene, whose models live only as long as this test.
    BattleController raid(SampleBattleDesign(), SampleBattleSetup("ufoja7w4", 1));
    raid.Start();
    std::vector<RaidBossPartModel*> parts;
    for (IBattleCharacterModel* member : raid.Model()->EnemyTeam.All()) {
        // Casting to a reference throws if a member isn't a boss part, so the test can't go on
        // with the wrong kind of enemy.
        auto* const part = parts.emplace_back(&dynamic_cast<RaidBossPartModel&>(*member));
        Run(Scene.CreateEnemy(part, part->Position, nullptr, false, false));
    }
    World.Player.SavePicture("battle-boss");
    ASSERT_EQ(parts.size(), 3u);
    // All parts share one puppet in the scene, but each has an instance of its own for its own
    // state.
    EXPECT_EQ(Scene.GetEnemyView(parts[2]), Scene.GetEnemyView(parts[0]));
    EXPECT_NE(Scene.GetEnemyInstance(parts[2]), Scene.GetEnemyInstance(parts[0]));

    Run(Scene.FocusEnemyForBossIntro(parts[0]), "battle-boss-intro", 46);
    Run(Scene.ReturnCameraFromBossIntro());
    // The camera has to be back at exactly its starting point, or everything placed by pixel
    // afterwards would be off.
    EXPECT_EQ(Scene.SceneCamera().GetTransform()->Position(), (Vector3{0, 0, -20}));

    // Marks the part for removal with the next transition, after which the scene must not hold any
    // of the raid's models.
    Scene.AddPersistentRaidBossPartToDeleteAtNextPhase(parts[0]);
    Run(Scene.PlayWaveTransition({}, false));
    EXPECT_TRUE(Scene.GetEnemyElementModels().empty());
}

TEST_F(BattleStage, ThePreloaderLoadsWhatTheEffectsOfTheConfigurationName) {
    BattlePreloader preloader(nullptr);
    preloader.PreloadAssetsAsync(*SampleContent().Design().GetConfig<BattleConfig>());
    // The call above only begins the loading, and the results can be trusted once the preloader is
    // idle.
    World.Player.WaitUntil("the preload", [&] { return preloader.IsIdle(); });
    EXPECT_TRUE(AssetManager::IsLoaded("attack-red-impact", "effects"));
    // The second asset isn't reached from the configuration, which shows that the preloader
    // doesn't simply load the whole bundle.
    EXPECT_FALSE(AssetManager::IsLoaded("bolt-impact", "effects"));
}

}  // namespace

}  // namespace Havrel
