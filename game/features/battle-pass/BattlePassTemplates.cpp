/*
 * Supplies the constant table that ties the template names of the battle pass screen and its
 * popups to the functions that build them.
 */
#include "game/features/battle-pass/BattlePassTemplates.h"

#include "game/features/battle-pass/BattlePassView.h"
#include "game/features/battle-pass/popups/BattlePassInfoPopup.h"
#include "game/features/battle-pass/popups/BattlePassSeasonEndPopup.h"
#include "game/features/battle-pass/popups/BattlePassUpsellPopup.h"

namespace Havrel {

std::span<const TemplateRow> BattlePassTemplates() {
    // Static, because the returned span only points at the rows. A name may differ from its class,
    // as in the last row.
    static constexpr TemplateRow rows[] = {
        {"views/battlepass", "BattlePassView", Built<BattlePassView>},
        {"views/battlepass", "BattlePassInfoPopupView", Built<BattlePassInfoPopupView>},
        {"views/battlepass", "BattlePassSeasonEndPopupView", Built<BattlePassSeasonEndPopupView>},
        {"views/battlepass", "BattlePassUpsellPremiumPopupView", Built<BattlePassUpsellPopupView>},
    };
    return rows;
}

}  // namespace Havrel
