/*
 * Lists the templates of the team screens, each with its folder, its name and its builder.
 */
#include "game/ui/teams/TeamsTemplates.h"

#include "game/ui/teams/group-bonuses/GroupBonusPopupView.h"

namespace Havrel {

std::span<const TemplateRow> TeamsTemplates() {
    // Static, because the returned span points into it.
    static constexpr TemplateRow rows[] = {
        {"views/global", "GroupBonusPopupView", Built<GroupBonusPopupView>}};
    return rows;
}

}  // namespace Havrel
