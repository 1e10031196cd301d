/*
 * Adds a title to the shared team selection screen's header, after a spacer that leaves room for
 * the top bar.
 */
#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PvpCasualDefenseTeamManagementView::Build(Builder<PvpCasualDefenseTeamManagementView>& ui) {
    ui.BuildBase<AbstractTeamSelectionView>();
    ui.Find("Header").Area("RoomForTopBar").Height(Theme::TopBarHeight - Space::Large);
    ui.Find("Header").Title("IDS_PVP_DEFENSE_TITLE");
}

}  // namespace Havrel
