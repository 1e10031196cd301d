/*
 * Builds the board: its table and cells, the masked area for tiles, and a TileSet with the looks,
 * projectiles, impacts and special effects of the gems. BuildBoard is the entry; it lays out the
 * grid and has BuildTileSet make the templates, which hang under the parent passed in and not
 * under the grid. Clips for tiles are made apart from the tile itself and find its children by
 * name, so names in CommonVisuals, Nudge and BuildTile must agree. Clips for beams and flares are
 * instead bound to the very objects they move.
 */
#include "game/features/battle-view/looks/BoardLooks.h"

#include <fmt/format.h>
#include <memory>
#include <string>
#include <string_view>

#include "data/ColorType.h"
#include "data/TileType.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Ease.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Transform.h"
#include "engine/particles/ParticleSettings.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rendering/SpriteMask.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/SortingLayer.h"
#include "game/features/battle-view/board/BattleVfxInstance.h"
#include "game/features/battle-view/board/GridSettings.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/board/SpecialTileVfx.h"
#include "game/features/battle-view/board/TileProjectile.h"
#include "game/features/battle-view/board/TileSet.h"
#include "game/features/battle-view/board/TileView.h"
#include "game/features/battle-view/board/TileVisuals.h"
#include "game/ui/timelines/ProjectileImpactView.h"
#include "game/ui/widgets/theme/Theme.h"
#include "support/text/LetterCase.h"

namespace Havrel {

namespace {

// Base for sorting within the Characters layer: the table uses it as it is, tiles add 10 and
// special effects 20, so effects cover gems and gems cover the table.
constexpr int BoardOrder = 1000;
// Activate ends at this value while Remove and Grow start from it, so the light doesn't jump when
// one follows the other.
constexpr float LightAlpha = 0.85f;  // of a gem that burns

// Moves the gem out and back twice, by 0.22 of a unit: for Up the offsets in y are 0, 0.22, 0,
// 0.22, 0. Ending at zero leaves it on its place.
ClipPlayer::Clip Nudge(Vector3 way) {
    return ClipBuilder("Hint", 0.9f).Offset("Gem", {{}, way * 0.22f, {}, way * 0.22f, {}});
}

// Sets the plain sprite and one variant for each lit side, such as "gem white lit=left". The order
// of the sides is the order of TileNormal, so neither can be rearranged alone.
void ShowGem(TileVisuals& visuals, const std::string& gem) {
    constexpr std::string_view sides[] = {"left", "right", "above", "below"};
    visuals.TileSprite = SharedSprite(gem);
    for (std::size_t i = 0; i < std::size(sides); ++i)
        visuals.TileNormal[i] = SharedSprite(fmt::format("{} lit={}", gem, sides[i]));
}

TileVisuals CommonVisuals() {
    // Remove takes over where Activate stops: gem at 1.25, glow at 1, light at LightAlpha. The
    // soft completion comes at 0.1 of Activate's 0.14 seconds, before the clip is over. In Remove
    // the gem is gone after 0.12 seconds, and the rest of the 0.3 belongs to the glow and sparks.
    return {.GemGlow = SharedSprite("gem white glow"),
            .BoardSpawnAnimation = ClipBuilder("Spawn", 0.25f).Scale("Gem", {0, 1}, {.Ease = Ease::OutBack}),
            .ActivateAnimation = ClipBuilder("Activate", 0.14f)
                                     .Scale("Gem", {1, 1.25f}, {.Ease = Ease::Out})
                                     .Alpha("Glow", {0, 1})
                                     .Active("Light", {true})
                                     .Alpha("Light", {0, LightAlpha})
                                     .Call(0.1f, &TileView::TileActivationSoftCompleted),
            .RemoveAnimation = ClipBuilder("Remove", 0.3f)
                                   .Scale("Gem", {1.25f, 0}, {.To = 0.12f, .Ease = Ease::In})
                                   .Alpha("Glow", {1, 0})
                                   .Active("Light", {true, false})
                                   .Alpha("Light", {LightAlpha, 0})
                                   .Scale("Glow", {1, 1.6f})
                                   .Active("Sparks", {true})
                                   .Scale("Aura", {0}),
            .ConvertAnimation = ClipBuilder("Convert", 0.18f).Scale("Gem", {1, 0}).Alpha("Glow", {1, 0}),
            .SpecialSpawnAnimation = ClipBuilder("Grow", 0.32f)
                                         .Scale("Gem", {0.2f, 1.45f, 1})
                                         .Alpha("Glow", {1, 0})
                                         .Active("Light", {true, false})
                                         .Alpha("Light", {LightAlpha, 0})
                                         .Scale("Glow", {1, 2.2f}),
            .HintUpAnimation = Nudge(Vector3::Up()),
            .HintDownAnimation = Nudge(Vector3::Down()),
            .HintRightAnimation = Nudge(Vector3::Right()),
            .HintLeftAnimation = Nudge(Vector3::Left()),
            .HintTapAnimation = ClipBuilder("Hint", 0.9f).Scale("Gem", {1, 1.2f, 1, 1.2f, 1})};
}

TileView* BuildTile(const Prop& root) {
    auto* const tile = root.Get<TileView>();
    tile->Player = root.Get<ClipPlayer>();
    // The rays turn on a child of Aura, so Remove can scale Aura itself to nothing without
    // disturbing the turning. A full linear turn lets the loop restart without a hitch.
    const Prop aura = root.Child("Aura").Shine("rays", {1.5f, 1.5f}, Color::White());
    tile->SpecialAura =
        aura.Plays(ClipBuilder("Turn", 8).Turn(Itself, {0, -180, -360}, {.Ease = Ease::Linear}).Loop())
            .Get<SpriteRenderer>();
    // Starts without a sprite, because this one template serves all colours and types.
    const Prop gem = root.Picture("Gem", {}, {0.96f, 0.96f}, Color::White(), 1);
    tile->GemRenderer = gem.Get<SpriteRenderer>();
    // The lit sides are children of the gem, so they follow when a clip scales or nudges it.
    for (auto& side : tile->Relief) {
        const Prop lit = gem.Shine("glow", {0.96f, 0.96f}, Color::White(), 1).Hidden();
        side = lit.Get<SpriteRenderer>();
        side->SetName("Lit side");
    }
    // It covers the cells with its colour instead of adding that: however many burn, the board doesn't turn
    // white.
    const Prop light =
        root.Picture("Light", "light glow", {3.6f, 3.6f}, Color::White().WithAlpha(0)).Hidden();
    tile->Light = light.Get<CustomLight2D>();
    // The name is what the clips look for when they fade and scale the glow.
    tile->Glow = root.Shine("glow", {1.1f, 1.1f}, Color::White().WithAlpha(0), 2).Get<SpriteRenderer>();
    tile->Glow->SetName("Glow");
    // Hidden at first, so a tile throws no sparks until the Remove clip switches them on.
    root.Sparks("spark", Scatter(Color::Hex(0xFFF2C8), 6, 4.5f, 0.45f), 3).Hidden();
    return tile;
}

TileProjectile* BuildProjectile(const Prop& root, ColorType color, std::shared_ptr<const Sprite> gem,
                                bool isHoming) {
    root.Sorted(SortingLayer::Ui, 10).Sparks("glow", Trail(GemColor(color), 0.85f), 0);
    root.Shine("glow", {1.5f, 1.5f}, GemColor(color), 1);
    root.Picture("Gem", {}, {0.7f, 0.7f}, Color::White(), 2).Get<SpriteRenderer>()->SetSprite(std::move(gem));
    auto* const projectile = root.Get<TileProjectile>();
    // The low middle key makes the flight start slowly and finish fast. A homing gem takes 0.5
    // seconds instead of 0.36, which leaves time for its detour.
    projectile->Hit = {.Duration = isHoming ? 0.5f : 0.36f,
                       .Interpolation = Through({0, 0.3f, 1}),
                       .Scale = Through({1.1f, 1, 0.75f})};
    // Has to follow the assignment of Hit, which would reset the offset. The path swings out by
    // 1.3 and returns to 0, so it still ends on the target.
    if (isHoming) projectile->Hit.XOffset = Through({0, 1.3f, 0});
    projectile->Miss = {
        .Duration = 0.5f, .Interpolation = Through({0, 0.45f, 1}), .Scale = Through({1.1f, 0.8f, 0})};
    return projectile;
}

ProjectileImpactView* BuildImpact(const Prop& root, Color color, float strength) {
    // The count is cut to a whole number: strength 0.65 gives 5.85 and thus 5 sparks. A strength
    // below about 0.12 would give none.
    const Prop sparks =
        root.Sorted(SortingLayer::Ui, 20)
            .Sparks("spark", Scatter(color, static_cast<int>(9 * strength), 7 * strength, 0.6f));
    // A single particle that stands still and swells as it fades out quickly, placed beneath the
    // sparks that serve as the main system.
    ParticleSettings flash = Scatter(color, 1, 0, 2.3f * strength);
    flash.Lifetime = 0.22f;
    flash.EndSize = 1.4f;
    sparks.Sparks("burst", flash, 0);
    auto* const impact = root.Get<ProjectileImpactView>();
    impact->MainSystem = sparks.Get<ParticleSystem>();
    impact->Scales = {1, 0.88f, 0.78f};
    return impact;
}

// Shared last step of beams and flares. The time of the soft completion should lie within the
// clip, as 0 and 0.15 do here.
BattleVfxInstance* Finish(const Prop& root, ClipBuilder clip, float softCompleteAt) {
    auto* const vfx = root.Sorted(SortingLayer::Characters, BoardOrder + 20).Get<BattleVfxInstance>();
    vfx->Player = root.Get<ClipPlayer>();
    vfx->Clip = clip.Call(softCompleteAt, &BattleVfxInstance::OnAnimationEvent, "SoftComplete");
    return vfx;
}

/// It shoots out along X from the root, once that is turned by so many degrees.
BattleVfxInstance* BuildBeam(const Prop& root, float length, float width, float degrees) {
    // Turning and stretching are kept on separate objects, so the arm always grows along its own X
    // whatever the angle.
    const Prop arm = root.Child("Turn").Turned({0, 0, degrees}).Child("Arm");
    // The picture is 1.3 times as long as the beam and centred on its middle. A length of 2.5
    // gives a picture 3.25 wide around 1.25, reaching from -0.375 to 2.875, so it overlaps both
    // ends.
    const Prop beam = arm.Shine("beam", {length * 1.3f, width}, Color::White()).At({length / 2, 0});
    const Prop tip = arm.Shine("spark", {width, width}, Color::White()).At({length, 0});
    // The arm shoots out in the first 0.18 seconds and fades from 0.2 on. The soft completion at 0
    // lets the game go on as soon as the beam starts.
    return Finish(root,
                  ClipBuilder("Beam", 0.42f)
                      .Stretch(arm, {{0, 1, 1}, {1, 1, 1}}, {.To = 0.18f, .Ease = Ease::Out})
                      .Alpha(beam, {1, 0}, {.From = 0.2f})
                      .Alpha(tip, {1, 0}, {.From = 0.2f}),
                  0);
}

BattleVfxInstance* BuildFlare(const Prop& root, float size, float softCompleteAt) {
    const Prop burst = root.Shine("burst", {size, size}, Color::White());
    const Prop ring = root.Shine("ring", {size, size}, Color::White());
    return Finish(root,
                  ClipBuilder("Flare", 0.45f)
                      .Scale(burst, {0.2f, 1, 0})
                      .Scale(ring, {0.2f, 1.3f}, {.Ease = Ease::Out})
                      .Alpha(ring, {1, 0}),
                  softCompleteAt);
}

void AddSpecialVfx(TileSet& set, const Prop& templates) {
    BeamTileVfx beams;
    beams.OneTilePrefab = BuildBeam(templates.Child("Short beam"), 1.4f, 1.5f, 0);
    beams.TwoTilesPrefab = BuildBeam(templates.Child("Long beam"), 2.5f, 1.5f, 0);
    // Cross has to come last: it replaces the long beam in the shared `beams`, and a type after it
    // would get the short one too. Each type stores its own copy, so the earlier ones keep theirs.
    for (const TileType type : {TileType::Horizontal, TileType::Vertical, TileType::Cross}) {
        beams.IsHorizontal = type != TileType::Vertical;
        beams.IsVertical = type != TileType::Horizontal;
        if (type == TileType::Cross) beams.TwoTilesPrefab = beams.OneTilePrefab;
        set.SpecialVfx[static_cast<std::size_t>(type)] = std::make_shared<BeamTileVfx>(beams);
    }
    const auto bomb = std::make_shared<ColorTileVfx>();
    bomb->SourceGlowPrefab = BuildFlare(templates.Child("Source glow"), 3, 0.15f);
    bomb->TargetGlowPrefab = BuildFlare(templates.Child("Target glow"), 1.6f, 0.15f);
    // The bridges differ just in width. Each is 1 long and points along Y, so scaling its root in
    // Y by 3 makes it 3 long.
    bomb->SmallBridgePrefab = BuildBeam(templates.Child("Small bridge"), 1, 0.45f, 90);
    bomb->MediumBridgePrefab = BuildBeam(templates.Child("Medium bridge"), 1, 0.22f, 90);
    bomb->LongBridgePrefab = BuildBeam(templates.Child("Long bridge"), 1, 0.14f, 90);
    set.SpecialVfx[static_cast<std::size_t>(TileType::Color)] = bomb;
}

TileSet BuildTileSet(const Prop& templates) {
    // By `TileType`, and by `ImpactType`
    constexpr std::string_view marks[TileSet::TypeCount] = {
        "", "", "row", "column", "cross", "color", "bomb", "icon=leaf", "icon=eye", "", ""};
    constexpr float strengths[TileSet::ImpactCount] = {1, 0.65f, 1.3f, 1.6f, 0.4f, 0.4f, 0.6f};

    TileSet set;
    set.Prefab = BuildTile(templates.Child("Tile"));
    // Both start from the same clips and glow; the calls below replace just their gem sprites.
    set.FallbackVisuals = set.MorvokhVisuals = CommonVisuals();
    ShowGem(set.FallbackVisuals, "gem white");
    ShowGem(set.MorvokhVisuals, "gem white icon=skull");
    for (int index = 0; index < TileSet::ColorCount; ++index) {
        const auto color = static_cast<ColorType>(index);
        const std::string gem = "gem " + ToLower(ToString(color));
        TileSet::OfColor& of = set.Colors[index];
        of.Projectile = GemColor(color);
        // Each type copies the fallback for its clips, then gets its own sprites and the glow of
        // its colour. The entry of `marks` is appended to the gem's name, so type 2 asks for that
        // gem with "row".
        for (int type = 0; type < TileSet::TypeCount; ++type) {
            of.Visuals[type] = set.FallbackVisuals;
            ShowGem(of.Visuals[type], fmt::format("{} {}", gem, marks[type]));
            of.Visuals[type].GemGlow = SharedSprite(gem + " glow");
        }
        // Type 0 has an empty mark, so its sprite is the plain gem. The loop above must have run
        // first, or the projectiles would get the uncoloured fallback or nothing.
        of.BasicProjectile =
            BuildProjectile(templates.Child("Projectile"), color, of.Visuals[0].TileSprite, false);
        of.HomingProjectile =
            BuildProjectile(templates.Child("Homing projectile"), color, of.Visuals[0].TileSprite, true);
        for (int impact = 0; impact < TileSet::ImpactCount; ++impact)
            of.Impacts[impact] = BuildImpact(templates.Child("Impact"), of.Projectile, strengths[impact]);
    }
    AddSpecialVfx(set, templates);
    return set;
}

}  // namespace

GridView* BuildBoard(const Prop& anchor, const Prop& templates) {
    auto* const grid = anchor.Child("Grid").Get<GridView>();
    const Prop root(grid->GetGameObject());

    const Prop table = root.Child("Table").Sorted(SortingLayer::Characters, BoardOrder);
    // The shade spans y -2.5 to 1.5 and the apron goes down from -2.5, so the two meet without a
    // gap. Moving or resizing one means adjusting the other.
    table.Picture("Shade", "light fade", {90, 4}, Theme::Ink.WithAlpha(0.85f)).At({0, -0.5f});
    table.Picture("Apron", "panel fill=#FFFFFF radius=1", {90, 12}, Theme::Ink.WithAlpha(0.85f))
        .At({0, -8.5f});
    table
        .Picture("Frame", "panel fill=#1E2658F2,#10142FF2 border=#8FA0F0,#39458F borderWidth=5 radius=24",
                 {7.3f, 5.3f}, Color::White(), 1)
        .At({0, -2.5f});
    for (int row = 0; row < GridView::Rows; ++row) {
        for (int column = 0; column < GridView::Columns; ++column) {
            // Neighbouring cells alternate between two strengths of white, as row plus column is
            // even or odd: cell (0, 0) gets 0.13 and the next one 0.07.
            const Prop cell =
                table.Picture("Cell", "panel fill=#FFFFFF radius=14", {0.94f, 0.94f},
                              Color::White().WithAlpha((row + column) % 2 == 0 ? 0.13f : 0.07f), 2);
            // Filled row by row, so a cell is found at row * Columns + column. The shift of (-3,
            // -0.5) is that of the Tiles object below and has to match it, or gems would sit
            // beside their cells.
            grid->LineGlows.push_back(
                cell.At(GridView::RestingPlace({column, row}) + Vector3{-3, -0.5f}).Get<SpriteRenderer>());
        }
    }

    // New tiles rise from below, so the mask ends at the lower edge.
    const Prop tiles = root.Child("Tiles", {-3, -0.5f}).Sorted(SortingLayer::Characters, BoardOrder + 10);
    // Measured from the Tiles object: its bottom at -4.56 lies at -5.06 on the board, just inside
    // the frame, which ends at -5.15.
    tiles.Get<SpriteMask>()->Area = {-2, -4.56f, 10, 7};
    grid->TileOrigin = tiles.Get<Transform>();
    grid->SpecialVfxRoot = root.Child("Special VFX Layer").Get<Transform>();

    GridSettings& settings = grid->Settings;
    settings.TileSet = BuildTileSet(templates);
    settings.Delays = {.CascadeSpeedModifiers = {1, 1.1f, 1.2f, 1.35f, 1.5f},
                       .HorizontalGemIntervalDelay = 0.04f,
                       .VerticalGemIntervalDelay = 0.04f,
                       .CrossGemIntervalDelay = 0.04f};
    // One delay for each column: the middle one starts at once, and each step outwards adds 0.06
    // seconds, up to 0.18 at the edges.
    settings.ColumnDelay = {0.18f, 0.12f, 0.06f, 0, 0.06f, 0.12f, 0.18f};
    settings.HorizontalGemInitialDelay = settings.VerticalGemInitialDelay = settings.CrossGemInitialDelay =
        0.06f;
    settings.GemStopBounce = Through({0, 0.09f, 0}, 0.12f);
    return grid;
}

}  // namespace Havrel
