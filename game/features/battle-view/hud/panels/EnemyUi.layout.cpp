/*
 * Builds the enemy panel and adapts it to the number of columns. Everything visible hangs under
 * one root, so that EnemyUi can hide it or fade it out as a whole: the touch area over the figure,
 * the light contours, the plate with bars and badge, the status effects and the markers. Parts
 * that depend on the state of the fight start hidden. Build wires the members before SetColumns
 * can use the bars and the badge.
 */
#include "game/features/battle-view/hud/panels/EnemyUi.h"

#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/bars/BattleUiSettings.h"
#include "game/ui/widgets/input/InteractiveButton.h"

namespace Havrel {

namespace {

// Shared by Build and SetColumns, whose inset for the bars is derived from it.
constexpr float BadgeSize = 54;

/// A curtain of light over the enemy's columns. The nearer it stands, the more it has, and the higher this
/// rises.
Linked<ClipPlayer> AddReadyContour(const Node& root, int span) {
    // Spans 1, 2 and 3 give heights of 160, 210 and 260.
    const auto contour = root.Area("Contour" + std::to_string(span))
                             .Height(110 + 50 * static_cast<float>(span))
                             .Pin(Align::Stretch, Align::End, {0, -20})
                             .Hidden();
    const auto light = HudLayout::Plate(
        contour, "panel fill=#FFC53D00,#FFC53D70 radius=12 border=#FFE08A00,#FFE08A borderWidth=4", -8);
    // Grows from zero height while the light fades in, and shrinks back the same way. The outer
    // node is stretched, but the alpha belongs to the plate inside.
    return contour
        .Clip(ClipBuilder("In", 0.3f)
                  .Stretch(Itself, {{1, 0, 1}, {1, 1, 1}}, {.Ease = Ease::Out})
                  .Alpha(light, {0, 1}))
        .Clip(ClipBuilder("Out", 0.2f).Stretch(Itself, {{1, 1, 1}, {1, 0, 1}}).Alpha(light, {1, 0}));
}

}  // namespace

// The panel itself is a line under the enemy's feet, as wide as its columns.
void EnemyUi::Build(Builder<EnemyUi>& ui) {
    constexpr float FigureHeight = 350;
    const auto root = ui.Area("Root").Cover();
    ui->_root = root;

    // 430 high in all: the figure and 80 more, matched by the offset of -80. A click asks for
    // focus, a long press for inspection.
    const auto touch = root.Add<InteractiveButton>("Figure")
                           .Height(FigureHeight + 80)
                           .Pin(Align::Stretch, Align::End, {0, -80});
    touch.Bind(touch->ClickEvent, &EnemyUi::OnFocusPressed)
        .Bind(touch->LongPressEvent, &EnemyUi::OnCharacterInspected);

    // Pushed in order of span, because ReadyContour uses the span minus one as the index.
    for (int span = 1; span <= 3; ++span)
        ui->_powerMoveReadyContours.push_back(AddReadyContour(root, span));

    const auto plate = root.Area("Plate").Height(48).Pin(Align::Stretch, Align::Start, {0, -14});
    plate->SetSizeDelta({-16, 48});
    const auto frame =
        HudLayout::Plate(plate, "panel fill=#FFFFFF radius=16 shadow=18 shadowColor=#FFFFFF drop=0", 5)
            .Hidden();
    ui->_powerMoveReadyFrame = frame;
    // "In" loops until "Out" replaces it or the frame is hidden.
    ui->_readyAnimation = frame.Clip(ClipBuilder("In", 0.9f).Alpha(frame, {1, 0.45f, 1}).Loop())
                              .Clip(ClipBuilder("Out", 0.2f).Alpha(frame, {1, 0}));

    const auto bars = plate.Column("Bars").Cover().Gap(2).ContentY(Align::Center);
    ui->_bars = bars;
    ui->_armorBar = bars.Add<ArmorBar>().Height(12).Hidden();
    ui->_healthBar = bars.Add<HealthBar>().Height(28);
    // As high as the health bar, which it replaces while the equipment lasts, so the column keeps
    // its layout.
    const auto equipment = bars.Add<HealthBar>("EquipmentBar").Height(28).Hidden();
    equipment->SetColor(BattleUiSettings::EquipmentHealthColor);
    ui->_equipmentHealthBar = equipment;
    ui->_specialBar = bars.Add<SpecialBar>().Height(14);

    // Starts fully transparent. Both sweeps also end on a clear tint, so it never has to be
    // hidden.
    const auto sweep =
        HudLayout::Plate(plate, "panel fill=#FFFFFF radius=16").Tint(Theme::Accent.WithAlpha(0));
    const Color clear = Theme::Accent.WithAlpha(0);
    ui->_sweepAnimation = sweep
                              .Clip(ClipBuilder("Ready", 0.35f)
                                        .Tint(sweep, {Theme::Accent, clear})
                                        .Stretch(sweep, {{1, 1, 1}, {1.2f, 2, 1}}))
                              .Clip(ClipBuilder("Normal", 0.2f)
                                        .Tint(sweep, {clear, Theme::Info, clear})
                                        .Stretch(sweep, {{1, 1.5f, 1}, {1, 0, 1}}));

    const auto badge = plate.Overlay("Badge").Size(BadgeSize).Pin(Align::Start, Align::Center, {-4, 0});
    ui->_badge = badge;
    const auto counter = badge.Overlay("Counter").Cover();
    const auto ring = counter.Backdrop("shape circle fill=#FFFFFF,#A0A0A0 border=#101020");
    counter.Icon("shape circle fill=#1B2150,#0A0D20", BadgeSize - 14);
    // The whole counter is one object, ring and number included, so EnableAttackIcons can swap it
    // for the burst in a single step.
    ui->_turnCounterAddonBG = counter;
    ui->_turnCounterBackground = ring;
    // CharacterUi tints the ring in the enemy's colour on each Init.
    ui->_coloredAssets = {ring};
    ui->_turnCounterText = counter.Number().Named("Turns").FontSize(32);
    ui->_counterAnimation = counter.Clip(ClipBuilder("Tick", 0.25f).Scale(counter, {1, 1.4f, 1}));
    ui->_aboutToAttackAddonBG =
        badge.Backdrop("shape burst fill=#FF8A3C,#D6203C border=#40060F").Cover(8).Hidden();
    ui->_aboutToAttack = badge.Icon("swords", 34).Named("AboutToAttack").Plays(Pulse(0.6f, 1.2f)).Hidden();
    ui->_gemIcon = plate.Icon({}, 34).Named("Gem").Pin(Align::End, Align::Start, {8, 20});

    ui->_statusEffectsContainer = root.Add<StatusEffectsContainer>()
                                      .Height(40)
                                      .Pin(Align::Stretch, Align::Start, {0, -68})
                                      .ContentX(Align::Center);
    ui->_raidBossWeakSpotUi =
        root.Add<RaidBossWeakSpotUi>().Pin(Align::Center, Align::End, {0, 120}).Hidden();
    // Covers the figure while the enemy can be picked as a target. Its click reports a selection,
    // unlike the touch area above, which reports focus.
    ui->_targetMarker = root.TouchArea("Target")
                            .Height(FigureHeight)
                            .Pin(Align::Stretch, Align::End)
                            .OnClick(&EnemyUi::OnTargetSelected)
                            .Hidden();
    ui->_deathAnimation = root.Clip(ClipBuilder("Death", 0.35f).Alpha(root, {1, 0}));
}

void EnemyUi::SetColumns(int columns) {
    // Kept for ReadyContour, which picks the contour by it.
    _columns = columns;
    const bool isNarrow = columns < 2;
    // On one column the bars reach 6 beyond the plate on both sides. On more, they start 42 from
    // the left (54 - 12) to leave room for the badge.
    _bars->SetOffsetMin({isNarrow ? -6 : BadgeSize - 12, 0});
    _bars->SetOffsetMax({isNarrow ? 6.f : 0.f, 0});
    // The narrow badge moves up by 42 and shrinks to 0.85. The wide values repeat those of Build,
    // so a panel can be used again for either width.
    _badge->SetAnchoredPosition(isNarrow ? Vector2{-16, 42} : Vector2{-4, 0});
    _badge->SetLocalScale(Vector3::One() * (isNarrow ? 0.85f : 1));
    InitParticleSystem(columns);
}

}  // namespace Havrel
