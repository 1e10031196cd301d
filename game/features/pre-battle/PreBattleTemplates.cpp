/*
 * Lists the two pre-battle views in a table, each with its path, its name and its entry for
 * building it.
 */
#include "game/features/pre-battle/PreBattleTemplates.h"

#include "game/features/pre-battle/missions/EnemyTeamDetailsPopupView.h"
#include "game/features/pre-battle/missions/PreBattleView.h"

namespace Havrel {

std::span<const TemplateRow> PreBattleTemplates() {
    // Static, so that the span stays valid after the return.
    static constexpr TemplateRow rows[] = {
        {"views/prebattle", "EnemyTeamDetailsPopupView", Built<EnemyTeamDetailsPopupView>},
        {"views/prebattle", "PreBattleView", Built<PreBattleView>},
    };
    return rows;
}

}  // namespace Havrel
