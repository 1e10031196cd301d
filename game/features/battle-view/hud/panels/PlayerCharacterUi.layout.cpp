/*
 * Builds the portrait as nested layers and wires its parts to the fields that the other methods
 * use. Moved holds Posed, and Posed holds Card, so stepping forward, swelling and shaking add up
 * instead of overwriting one another. The five clip players sit on five different nodes: these
 * three, the flash plate and the face. Clip names are the contract with the Play calls, so a
 * renamed clip has to be renamed there too.
 */
#include "game/features/battle-view/hud/panels/PlayerCharacterUi.h"

#include "game/features/battle-view/hud/HudLayout.h"

namespace Havrel {

namespace {

// White, so that a tint gives the plate its whole color.
constexpr std::string_view Blank = "panel fill=#FFFFFF radius=18";

// Jumps to three quarters of the color and fades to nothing within 0.35 seconds. Since it ends
// clear, the plate needs no hiding afterwards.
ClipBuilder Flash(const char* name, const Node& flash, Color color) {
    return ClipBuilder(name, 0.35f).Tint(flash, {color.WithAlpha(0.75f), color.WithAlpha(0)});
}

}  // namespace

void PlayerCharacterUi::Build(Builder<PlayerCharacterUi>& ui) {
    using HudLayout::Plate;
    // Shared by both clips, so that Down starts exactly where Up has ended.
    constexpr Vector3 Raised{0, 44, 0};
    ui.AsOverlay().Size(Size.X, Size.Y);
    const auto button = ui.With<InteractiveButton>();
    ui->_button = button.Bind(button->ClickEvent, &PlayerCharacterUi::Tap)
                      .Bind(button->DoubleTapEvent, &PlayerCharacterUi::DoubleTap)
                      .Bind(button->LongPressEvent, &PlayerCharacterUi::Inspect);

    const auto moved = ui.Area("Moved").Cover();
    ui->_moveAnimation = moved.Clip(ClipBuilder("Up", 0.14f).Offset(moved, {{}, Raised}))
                             .Clip(ClipBuilder("Down", 0.14f).Offset(moved, {Raised, {}}));
    const auto posed = moved.Area("Posed").Cover();
    // Both clips return to a scale of 1, one by way of 1.16 and the other by way of 0.93, so
    // neither leaves the portrait resized.
    ui->_stateAnimation = posed.Clip(ClipBuilder("Intro", 0.3f).Scale(posed, {1, 1.16f, 1}))
                              .Clip(ClipBuilder("PostPowerMove", 0.25f).Scale(posed, {1, 0.93f, 1}));
    const auto card = posed.Area("Card").Cover();
    // Both end at zero offset. A plain hit drops the card by 18 and rocks it sideways; a hit on
    // armor drops it by 8 and is over in 0.18 seconds.
    ui->_shakeAnimation =
        card.Clip(ClipBuilder("Hit", 0.3f).Offset(card, {{}, {0, -18, 0}, {8, 4, 0}, {-5, 0, 0}, {}}))
            .Clip(ClipBuilder("ArmorHit", 0.18f).Offset(card, {{}, {0, -8, 0}, {}}));

    const auto glow =
        Plate(card, "panel fill=#FFFFFF radius=26 shadow=26 shadowColor=#FFFFFF drop=0", 9).Named("Ready");
    // Left white and hidden here; SwapTo gives it a color and shows it while the hero is ready.
    ui->_readyGlow = glow.Plays(ClipBuilder("Glow", 1).Alpha(glow, {1, 0.7f, 1}).Loop()).Hidden();
    ui->_coloredAssets = {Plate(card, "panel fill=#FFFFFF,#707070 radius=22 border=#101020 borderWidth=2")};
    Plate(card, "panel fill=#1B2150,#0A0D20 radius=18", -5);

    // The face is 186 wide and 192 high. That height and the 70 of the bars make up the card's
    // 262.
    const auto face =
        card.Area("Face").Size(Size.X - 10, Size.X - 4).Pin(Align::Center, Align::Start, {0, -5});
    ui->_portraitParent = face.Area("Picture").Cover();
    ui->_armorOverlay = Plate(face, "panel fill=#D8E4F500,#D8E4F560 radius=18 border=#E8F0FF borderWidth=6")
                            .Named("Armor")
                            .Plays(Pop(0.25f))
                            .Hidden();
    const auto lockdown = face.Overlay("Lockdown").Cover().Plays(Pop(0.25f)).Hidden();
    Plate(lockdown, Blank).Tint(Theme::Ink.WithAlpha(0.5f));
    lockdown.Icon("lock");
    ui->_lockdownOverlay = lockdown;

    const auto dark = Plate(face, Blank).Named("Dark").Tint(Theme::Ink.WithAlpha(0.5f));
    // A fade without duration makes the overlay start out clear, until ToggleDarkOverlay fades it
    // in.
    dark->CrossFadeAlpha(0, 0);
    ui->_darkOverlay = dark;
    const auto flash = Plate(face, Blank).Named("Flash").Tint(Color::White().WithAlpha(0));
    // One plate serves four flashes, which differ in color alone.
    ui->_flashAnimation = flash.Clip(Flash("Hit", flash, Theme::Bad))
                              .Clip(Flash("Heal", flash, Theme::Good))
                              .Clip(Flash("Activation", flash, Color::White()))
                              .Clip(Flash("Synergy", flash, Theme::Info));
    // Has no sprite yet; Init picks it by the hero's color.
    ui->_gemIcon = face.Icon({}, 54).Named("Gem").Pin(Align::Start, Align::Start, {-6, 8});
    ui->_unlinkedSynergyIcon = face.Icon("shape circle fill=#4A5280 icon=close", 48)
                                   .Named("Unlinked")
                                   .Pin(Align::End, Align::Start, {4, 6})
                                   .Hidden();
    ui->_statusEffectsContainer =
        face.Add<StatusEffectsContainer>().Height(40).Pin(Align::Stretch, Align::End, {4, 2});

    const auto bars =
        card.Column("Bars").Height(70).Pin(Align::Stretch, Align::End).Pad(9).Gap(2).ContentY(Align::End);
    ui->_armorBar = bars.Add<ArmorBar>().Height(12).Hidden();
    ui->_healthBar = bars.Add<HealthBar>().Height(30);
    ui->_specialBar = bars.Add<SpecialBar>().Height(20);

    const auto fallen = card.Overlay("Fallen").Cover();
    Plate(fallen, "panel fill=#0A0D20 radius=22").Tint(Color::White().WithAlpha(0.75f));
    fallen.Icon("skull").Tint(Theme::FaintText);
    fallen.Hidden();
    // Death switches the cover on and fades it in. Revive fades it out and puts off the switch
    // until 0.49 of its 0.5 seconds, since an earlier one would cut the fade short.
    ui->_deathAnimation = face.Clip(ClipBuilder("Death", 0.5f).Active(fallen, {true}).Alpha(fallen, {0, 1}))
                              .Clip(ClipBuilder("Revive", 0.5f)
                                        .Active(fallen, {true, false}, {.From = 0.49f})
                                        .Alpha(fallen, {1, 0}));
    // For effects alone: ClearVfx destroys whatever lies under it.
    ui->_vfxSource = face.Object("VfxSource");
    ui->_topAnchor = face.Object("Top").Pin(Align::Center, Align::Start);
}

}  // namespace Havrel
