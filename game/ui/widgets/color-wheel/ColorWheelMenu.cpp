/*
 * Builds a dialog that shows the colours as chains of gems, and below them the strong and weak
 * damage, each with a button that opens its explanation. Both explanations share one panel, so
 * only one is in view at a time. The texts get their numbers from InitializeView, which needs the
 * widgets that Build has wired.
 */
#include "game/ui/widgets/color-wheel/ColorWheelMenu.h"

#include <fmt/core.h>

#include "data/BattleConfig.h"
#include "game/ui/widgets/builder/InnerPopup.h"

namespace Havrel {

void ColorWheelMenu::Build(Builder<ColorWheelMenu>& ui) {
    const auto dialog = InnerPopup(ui);
    // A press beside the dialog raises the same event as the cross.
    ui.Find("Scrim").OnClick(&ColorWheelMenu::ClosePressed);
    dialog.Title("IDS_PRE_POP_COLOR_TITLE");

    const auto well = dialog.Well().Gap(Space::Medium);
    const auto chain = [&](std::initializer_list<std::string_view> gems, std::string_view arrow) {
        const auto row = well.Row().Centered();
        for (const std::string_view& gem : gems) {
            // Compares addresses, not texts: red stands at both ends of the first chain, and by
            // its text the last gem would count as the first and lose its arrow.
            if (&gem != gems.begin()) row.Icon(arrow, IconSize::Small).Tint(Theme::Accent);
            row.Icon(gem, 110);
        }
    };
    // Red comes again at the end to show that the chain closes into a circle.
    chain({"gem red", "gem green", "gem blue", "gem red"}, "arrow-right-bold");
    chain({"gem purple", "gem yellow"}, "swap-horizontal");

    const auto damage = [&](const std::string& name, std::string_view key, bool isStrong) {
        const auto row = dialog.Row();
        const auto text = row.Heading(key).Named(name).Grow();
        // The flag is bound to the click, so one handler serves both buttons.
        row.IconButton(name + "Info", "information-variant", Tone::Muted)
            .OnClick(&ColorWheelMenu::OnInfoButtonPressed, isStrong);
        return text.Tint(isStrong ? Theme::Accent : Theme::FaintText);
    };
    ui->_strongDamageText = damage("Strong", "IDS_PRE_POP_COLOR_STRONG_DMG_TITLE", true);
    ui->_weakDamageText = damage("Weak", "IDS_PRE_POP_COLOR_WEAK_DMG_TITLE", false);

    const auto info = dialog.Well("Info").Hidden().OnClick(&ColorWheelMenu::OnPopupClosePressed);
    ui->_sharedPopupBackground = info;
    ui->_tooltipStrongText = info.Paragraph("IDS_PRE_POP_COLOR_INFO_STRONG_DESC");
    ui->_tooltipWeakText = info.Paragraph("IDS_PRE_POP_COLOR_INFO_WEAK_DESC");
    dialog.CloseCross().OnClick(&ColorWheelMenu::ClosePressed);
}

void ColorWheelMenu::InitializeView(const BattleConfig& config) {
    const auto show = [](TextComponent& text, float multiplier) {
        // All of the digits would make 60.000004 of 0.6.
        text.SetVariable("MultiplierValue", fmt::format("{:.7g}", multiplier * 100));
        text.UpdateLocalizedText();
    };
    // Each multiplier is written twice, as the heading and its explanation hold separate
    // variables. A multiplier of 1.5 reads as 150.
    show(*_strongDamageText, config.NormalMoveStrongHitMultiplier);
    show(*_tooltipStrongText, config.NormalMoveStrongHitMultiplier);
    show(*_weakDamageText, config.NormalMoveWeakHitMultiplier);
    show(*_tooltipWeakText, config.NormalMoveWeakHitMultiplier);
    // Starts with the explanation closed, also when the view is initialized again while one is
    // open.
    OnPopupClosePressed();
    _isInitialized = true;
}

void ColorWheelMenu::OnInfoButtonPressed(bool isAboutStrong) const {
    _sharedPopupBackground->SetActive(true);
    // Both are set each time, so going from one explanation to the other leaves no trace of the
    // first.
    Activate(_tooltipStrongText, isAboutStrong);
    Activate(_tooltipWeakText, !isAboutStrong);
}

}  // namespace Havrel
