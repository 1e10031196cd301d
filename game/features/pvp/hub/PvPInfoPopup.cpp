/*
 * Builds a dialog that explains PvP with a title, three rows of icon and text, and a close cross.
 */
#include "game/features/pvp/hub/PvPInfoPopup.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PvPInfoPopupView::Build(Builder<PvPInfoPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_PVP_INFO_TITLE");
    // Pairs of an icon and a text key. The first spells out std::pair so that the list's type can
    // be deduced.
    for (const auto& [icon, text] : {std::pair{"swords", "IDS_PVP_INFO_ATTACK_DESC"},
                                     {"trophy", "IDS_PVP_INFO_TROPHIES_DESC"},
                                     {"shield", "IDS_PVP_INFO_DEFENSE_DESC"}}) {
        const auto line = dialog.Row().On(Surface::Well).Gap(Space::Medium);
        line.Icon(icon).Tint(Theme::Accent);
        line.Paragraph(text).Grow().ContentX(Align::Start);
    }
    dialog.CloseCross().OnClick(&PvPInfoPopupView::OnBackOut);
}

}  // namespace Havrel
