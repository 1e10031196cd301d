/*
 * Lists the locator's single template row, pairing its path and name with the builder of
 * LocatorView.
 */
#include "game/features/locator/LocatorTemplates.h"

#include "game/features/locator/LocatorView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> LocatorTemplates() {
    // Static, so the returned span stays valid after the call.
    static constexpr TemplateRow rows[] = {{"views/locator", "LocatorView", Built<LocatorView>}};
    return rows;
}

}  // namespace Havrel
