/*
 * Pairs a folder and a view name with the function that builds that view, for three debug screens.
 * A lookup by name can then build one without including its type.
 */
#include "game/shell/debug/DebugTemplates.h"

#include "game/shell/debug/ServerDebugMenuView.h"
#include "game/shell/debug/assets-viewer/AssetsViewerView.h"
#include "game/shell/debug/cheats/CheatsView.h"

namespace Havrel {

std::span<const TemplateRow> DebugTemplates() {
    static constexpr TemplateRow rows[] = {
        {"views/debug", "AssetsViewerView", Built<AssetsViewerView>},
        {"views/debug", "CheatsView", Built<CheatsView>},
        {"views/debug", "ServerDebugView", Built<ServerDebugMenuView>},
    };
    // The table is static, so the returned span stays valid after the call.
    return rows;
}

}  // namespace Havrel
