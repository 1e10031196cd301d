/*
 * Fills the list with the challenges and opens the map of one, either when its entry is pressed or
 * straight away for the event named in the request.
 */
#include "game/features/events/maps/ChallengeEventController.h"

#include "core/events/Handler.h"
#include "game/features/events/missions/EventMissions.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/ui/navigation/bars/ITopBar.h"

namespace Havrel {

void ChallengeEventController::Open(const ScreenRequest& request) {
    OpenList();
    // An id without a matching challenge opens no map, so the list stays in front.
    OnChallengeEntryPressed(request.EventId);
    ReportEventHubVisit(*Scope);
}

void ChallengeEventController::AddEntries() {
    for (const auto& challenge : Events->Challenges())
        _view->AddEntry(challenge,
                        {.Pressed = Bind<&ChallengeEventController::OnChallengeEntryPressed>(this)});
}

void ChallengeEventController::OnChallengeEntryPressed(const std::string& key) const {
    const auto challenge = Events->Find<ChallengeHubEvent>(key);
    if (!challenge) return;
    // The top bar learns the id before ShowMapForEvent tells it which resource to show.
    Scope->GetBinding<ITopBar>()->SetChallengeEventId(challenge->Model().Id());
    _view->ShowMapForEvent(challenge);
}

}  // namespace Havrel
