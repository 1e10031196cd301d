/*
 * Lists the profile feature's two views, each with its path, name and build function.
 */
#include "game/features/profile/ProfileTemplates.h"

#include "game/features/profile/editor/PlayerProfileEditorView.h"
#include "game/features/profile/screen/PlayerProfileView.h"

namespace Havrel {

std::span<const TemplateRow> ProfileTemplates() {
    // Static, because the returned span only points to the rows.
    static constexpr TemplateRow rows[] = {
        {"views/global", "PlayerProfileEditorView", Built<PlayerProfileEditorView>},
        {"views/global", "PlayerProfileView", Built<PlayerProfileView>},
    };
    return rows;
}

}  // namespace Havrel
