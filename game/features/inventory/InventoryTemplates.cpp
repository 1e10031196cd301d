/*
 * Lists the two inventory views as rows that pair a path and a name with the matching Built
 * function.
 */
#include "game/features/inventory/InventoryTemplates.h"

#include "game/features/inventory/InventoryView.h"
#include "game/features/inventory/ShowcaseView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> InventoryTemplates() {
    static constexpr TemplateRow rows[] = {
        {"views/inventory", "InventoryView", Built<InventoryView>},
        {"views/inventory", "ShowcaseGearView", Built<ShowcaseView>},
    };
    // The rows are static, so the span outlives the call.
    return rows;
}

}  // namespace Havrel
