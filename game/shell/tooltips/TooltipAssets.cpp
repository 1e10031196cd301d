/*
 * Lists the tooltip views with the names of their templates, and registers them for start-up.
 * Registration has to come before the first tooltip is opened.
 */
#include "game/shell/tooltips/TooltipAssets.h"

#include "game/shell/tooltips/characters/RaidBossTooltipView.h"
#include "game/shell/tooltips/characters/SecondaryStatsView.h"
#include "game/shell/tooltips/group-bonuses/GroupBonusTooltipView.h"
#include "game/shell/tooltips/items/ItemTooltipView.h"

namespace Havrel {

std::span<const TemplateRow> TooltipTemplates() {
    // Static, because the span that is returned points into it. The group bonus view goes by the
    // template name "SynergyTooltipView", so the two can't be derived from each other.
    static constexpr TemplateRow Rows[] = {
        {"views/tooltips", "CharacterTooltipView", Built<CharacterTooltipView>},
        {"views/tooltips", "RaidBossTooltipView", Built<RaidBossTooltipView>},
        {"views/tooltips", "SecondaryStatsView", Built<SecondaryStatsView>},
        {"views/tooltips", "SynergyTooltipView", Built<GroupBonusTooltipView>},
        {"views/tooltips", "ItemTooltipView", Built<ItemTooltipView>}};
    return Rows;
}

void RegisterTooltipAssets() { RegisterTemplates(TooltipTemplates()); }

}  // namespace Havrel
