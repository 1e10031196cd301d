/*
 * Ties the path views/battle to the builder of BattleView; the table is static, so the returned
 * span stays valid.
 */
#include "game/features/battle-view/hud/BattleViewTemplates.h"

#include "game/features/battle-view/hud/BattleView.h"

namespace Havrel {

std::span<const TemplateRow> BattleViewTemplates() {
    static constexpr TemplateRow Rows[] = {{"views/battle", "BattleView", Built<BattleView>}};
    return Rows;
}

}  // namespace Havrel
