/*
 * Builds the challenges screen from the sections that BaseEventView lays out, under its own title.
 */
#include "game/features/events/maps/ChallengeEventView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ChallengeEventView::Build(Builder<ChallengeEventView>& ui) {
    BuildSections(Builder<BaseEventView>(ui, ui.Self()), "IDS_EVENT_CHALLENGES_TITLE");
}

}  // namespace Havrel
