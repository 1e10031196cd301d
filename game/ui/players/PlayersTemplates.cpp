/*
 * Lists the popup templates of the players' screens, each with its path, its name and its build
 * function.
 */
#include "game/ui/players/PlayersTemplates.h"

#include "game/ui/players/gamer-id/ChangeGamerIdPopupViews.h"
#include "game/ui/players/reports/ReportPopupView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> PlayersTemplates() {
    // Static, because the returned span only points at the rows and they have to outlive the call.
    static constexpr TemplateRow rows[] = {
        {"views/global", "ChangeGamerIdPopupView", Built<ChangeGamerIdPopupView>},
        {"views/global", "CoppaChangeGamerIdPopupView", Built<CoppaChangeGamerIdPopupView>},
        {"views/global", "ReportPopupView", Built<ReportPopupView>},
    };
    return rows;
}

}  // namespace Havrel
