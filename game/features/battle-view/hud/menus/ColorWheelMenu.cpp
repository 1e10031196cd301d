/*
 * Draws the popup about colour strengths and fills in its numbers later. Build lays out two chains
 * of gems and, for strong and weak hits, a heading with a paragraph each. InitializeView then puts
 * the multiplier from the config into both texts of a pair, so it needs the texts that Build has
 * wired.
 */
#include "game/features/battle-view/hud/menus/ColorWheelMenu.h"

#include "data/BattleConfig.h"
#include "game/features/battle-view/hud/HudLayout.h"

namespace Havrel {

void ColorWheelMenu::Build(Builder<ColorWheelMenu>& ui) {
    using enum ColorType;
    const auto dialog = HudLayout::Popup(ui);
    ui.Find("Scrim").OnClick(&ColorWheelMenu::OnClosePressed);
    dialog.Title("IDS_PRE_POP_COLOR_TITLE");

    const auto well = dialog.Well().Gap(Space::Medium);
    const auto chain = [&](std::initializer_list<ColorType> colors, std::string_view arrow) {
        const auto row = well.Row().Centered();
        for (const ColorType& color : colors) {
            // Compares addresses, not colours: Red stands twice in the first chain, and by value
            // its last gem would lose its arrow. The loop variable must stay a reference for this.
            if (&color != colors.begin()) row.Icon(arrow, IconSize::Small).Tint(Theme::Accent);
            row.Icon({}, 110)->SetSprite(HudLayout::GemOf(color));
        }
    };
    // Four gems and three arrows; the second Red closes the circle.
    chain({Red, Green, Blue, Red}, "arrow-right-bold");
    chain({Purple, Yellow}, "swap-horizontal");

    ui->_strongDamageText =
        dialog.Heading("IDS_PRE_POP_COLOR_STRONG_DMG_TITLE").Named("Strong").Tint(Theme::Accent);
    ui->_tooltipStrongText = dialog.Paragraph("IDS_PRE_POP_COLOR_INFO_STRONG_DESC").ContentX(Align::Start);
    ui->_weakDamageText =
        dialog.Heading("IDS_PRE_POP_COLOR_WEAK_DMG_TITLE").Named("Weak").Tint(Theme::FaintText);
    ui->_tooltipWeakText = dialog.Paragraph("IDS_PRE_POP_COLOR_INFO_WEAK_DESC").ContentX(Align::Start);
    dialog.CloseCross().OnClick(&ColorWheelMenu::OnClosePressed);
}

void ColorWheelMenu::InitializeView(const BattleConfig& config) const {
    const auto show = [](TextComponent& text, float multiplier) {
        // As a percentage: a multiplier of 1.5 becomes 150.
        text.SetVariable("MultiplierValue", multiplier * 100);
        text.UpdateLocalizedText();
    };
    show(*_strongDamageText, config.NormalMoveStrongHitMultiplier);
    show(*_tooltipStrongText, config.NormalMoveStrongHitMultiplier);
    show(*_weakDamageText, config.NormalMoveWeakHitMultiplier);
    show(*_tooltipWeakText, config.NormalMoveWeakHitMultiplier);
}

}  // namespace Havrel
