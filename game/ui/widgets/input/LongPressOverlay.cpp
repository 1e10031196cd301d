/*
 * Builds a HUD canvas with the long-press ring inside and instantiates it from its template; the
 * ring then registers itself with InteractiveButton when it is created.
 */
#include "game/ui/widgets/input/LongPressOverlay.h"

#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/input/LongPressFeedback.h"

namespace Havrel {

void LongPressOverlay::Build(Builder<LongPressOverlay>& ui) {
    ui.Hud(SortingLayer::OverLoadingPopups, 1000).Area("Free").Cover().Add<LongPressFeedback>();
}

void LongPressOverlay::Create() {
    Instantiate(TemplateOf<LongPressOverlay>())->GetGameObject()->SurviveSceneLoads();
}

}  // namespace Havrel
