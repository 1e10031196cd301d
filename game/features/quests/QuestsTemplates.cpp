/*
 * Lists the quests views that are built from code, each with its folder, its name and the function
 * that builds it.
 */
#include "game/features/quests/QuestsTemplates.h"

#include "game/features/quests/QuestsView.h"
#include "game/features/quests/toaster/ObjectiveToasterView.h"

namespace Havrel {

std::span<const TemplateRow> QuestsTemplates() {
    // Static storage is needed here, because the returned span only points at the rows.
    static constexpr TemplateRow rows[] = {
        {"views/quests", "QuestsView", Built<QuestsView>},
        {"views/quests", "ObjectiveToasterView", Built<ObjectiveToasterView>},
    };
    return rows;
}

}  // namespace Havrel
