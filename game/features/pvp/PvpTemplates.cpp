/*
 * Lists the PvP views as rows of folder, name and build function, for the code that needs
 * templates by name. The caller gets a view over one constant table, so nothing is copied or has
 * to be freed.
 */
#include "game/features/pvp/PvpTemplates.h"

#include "game/features/pvp/defense/PvpCasualBattleLogPopup.h"
#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementView.h"
#include "game/features/pvp/hub/PvPInfoPopup.h"
#include "game/features/pvp/hub/PvpCasualMainView.h"
#include "game/features/pvp/leaderboard/PvPLeaderboardView.h"
#include "game/features/pvp/leaderboard/PvPRewardsPopup.h"
#include "game/features/pvp/matchmaking/PvpCasualMatchmakingView.h"
#include "game/features/pvp/pre-battle/PvpCasualPreBattleView.h"
#include "game/features/pvp/pre-battle/PvpPreBattleView.h"

namespace Havrel {

std::span<const TemplateRow> PvpTemplates() {
    // Must stay static: the returned span merely points at these rows and would dangle over a
    // local array. In each row the name is spelled like the type given to Built, so renaming a
    // view means changing both.
    static constexpr TemplateRow rows[] = {
        {"views/pvp", "PvPInfoPopupView", Built<PvPInfoPopupView>},
        {"views/pvp", "PvPLeaderboardView", Built<PvPLeaderboardView>},
        {"views/pvp", "PvPRewardsPopupView", Built<PvPRewardsPopupView>},
        {"views/pvp", "PvpCasualBattleLogPopupView", Built<PvpCasualBattleLogPopupView>},
        {"views/pvp", "PvpCasualDefenseTeamManagementView", Built<PvpCasualDefenseTeamManagementView>},
        {"views/pvp", "PvpCasualMainView", Built<PvpCasualMainView>},
        {"views/pvp", "PvpCasualMatchmakingView", Built<PvpCasualMatchmakingView>},
        {"views/pvp", "PvpCasualPreBattleView", Built<PvpCasualPreBattleView>},
        {"views/pvp", "PvpPreBattleView", Built<PvpPreBattleView>},
    };
    return rows;
}

}  // namespace Havrel
