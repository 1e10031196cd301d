/*
 * Lists the builders of the tutorial's templates, each under a pair of strings: the view itself,
 * and the parts that TutorialForcedFlow builds.
 */
#include "game/shell/tutorial/TutorialTemplates.h"

#include "game/shell/tutorial/overlay/TutorialView.h"

namespace Havrel {

std::span<const TemplateRow> TutorialTemplates() {
    // Static, because the returned span only points at the rows.
    static constexpr TemplateRow rows[] = {
        {"views/tutorial", "TutorialView", Built<TutorialView>},
        {"tutorial", "board", TutorialForcedFlow::BuildBoard},
        {"tutorial", "bright-pointer", TutorialForcedFlow::BuildBrightPointer},
        {"tutorial", "dialog", TutorialForcedFlow::BuildDialog},
        {"tutorial", "hint", TutorialForcedFlow::BuildHint},
        {"tutorial", "pointer", TutorialForcedFlow::BuildPointer},
    };
    return rows;
}

}  // namespace Havrel
