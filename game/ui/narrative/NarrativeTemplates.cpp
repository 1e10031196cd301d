/*
 * Lists the templates for dialogues, a view and a stage for use in a battle and outside one, each
 * with the function that builds it.
 */
#include "game/ui/narrative/NarrativeTemplates.h"

#include "game/ui/narrative/NarrativeSequenceScene.h"
#include "game/ui/narrative/NarrativeSequenceView.h"

namespace Havrel {

std::span<const TemplateRow> NarrativeTemplates() {
    // Static, because the returned span merely points at the rows.
    static constexpr TemplateRow rows[] = {
        {"views/narrative", "NarrativeSequenceView", Built<NarrativeSequenceView>},
        {"views/narrative", "BattleNarrativeSequenceView", Built<BattleNarrativeSequenceView>},
        {"env/narrative", "NarrativeScene", [] { return NarrativeSequenceScene::BuildTemplate(false); }},
        {"env/narrative", "NarrativeInBattleScene",
         [] { return NarrativeSequenceScene::BuildTemplate(true); }},
    };
    return rows;
}

}  // namespace Havrel
