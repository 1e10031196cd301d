/*
 * Lays out a dialog with a title and one row for each rule, an icon beside its text, and lets the
 * closing cross back out.
 */
#include "game/features/battle-pass/popups/BattlePassInfoPopup.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BattlePassInfoPopupView::Build(Builder<BattlePassInfoPopupView>& ui) {
    // Each pair is an icon and the key of its text. The loop below makes a row of every entry, so
    // another rule needs only another line here.
    static constexpr std::pair<const char*, const char*> Rules[] = {
        {"item star", "IDS_BP_INFO_POINTS_DESC"},
        {"item chest", "IDS_BP_INFO_TIERS_DESC"},
        {"item ticket", "IDS_BP_INFO_PASS_DESC"},
    };

    const auto dialog = ui.Dialog();
    dialog.Title("IDS_BP_INFO_TITLE");
    for (const auto& [icon, text] : Rules) {
        const auto rule = dialog.Row().On(Surface::Well).Gap(Space::Medium);
        rule.Icon(icon, 120);
        rule.Paragraph(text).ContentX(Align::Start).Grow();
    }
    dialog.CloseCross().OnClick(&PopupViewBase::OnBackOut);
}

}  // namespace Havrel
