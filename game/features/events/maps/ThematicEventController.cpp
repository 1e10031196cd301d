/*
 * Fills the event list with invitations and stories, and opens what is pressed. Events with the
 * same model id are chapters of one story: a story with several gets one card that leads to its
 * chapters, while a single one leads straight to its map. Handlers receive a key and look the
 * event up again, so a key that no longer finds anything is ignored. Open follows the same route
 * for a requested event.
 */
#include "game/features/events/maps/ThematicEventController.h"

#include "core/events/Handler.h"
#include "game/features/events/missions/EventMissions.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/hub-events/IFriendInvites.h"

namespace Havrel {

void ThematicEventController::Open(const ScreenRequest& request) {
    OpenList();

    // Through its chapters, to which "back" then leads.
    OnThematicChapterEntryPressed(request.EventId);
    // When neither lookup finds the requested id, both calls do nothing and the list stays open.
    OnThematicEventEntryPressed(request.EventId);
    ReportEventHubVisit(*Scope);
}

void ThematicEventController::AddEntries() {
    for (const auto& invitation : Events->FriendInviteEvents())
        _view->AddEntry(invitation,
                        {.Pressed = Bind<&ThematicEventController::OnFriendInviteEventEntryPressed>(this)});
    SetupThematicEventsEntriesList();
}

std::vector<std::shared_ptr<CharacterHubEvent>> ThematicEventController::ChaptersOf(
    const CharacterHubEvent& event) const {
    auto chapters = Events->ThematicEvents();
    // The event itself passes the test too, so a story without further chapters yields a list of
    // one.
    std::erase_if(chapters, [&](const auto& other) { return other->Model().Id() != event.Model().Id(); });
    return chapters;
}

void ThematicEventController::SetupThematicEventsEntriesList() {
    for (const auto& event : Events->ThematicEvents()) {
        const auto chapters = ChaptersOf(*event);
        if (chapters.size() == 1) {
            _view->AddEntry(event,
                            {.Pressed = Bind<&ThematicEventController::OnThematicEventEntryPressed>(this)});
        } else if (chapters.front() == event) {
            _view->AddEntry(event,
                            ThematicEventView::StoryOptions(
                                *event, Bind<&ThematicEventController::OnThematicChapterEntryPressed>(this)));
        }
    }
}

void ThematicEventController::OnThematicChapterEntryPressed(const std::string& key) {
    const auto event = Events->Find<CharacterHubEvent>(key);
    if (!event) return;
    // The size test also rules out an empty list, from which ShowChapters would read the first
    // chapter. The vector outlives the call, which takes it as a span.
    if (const auto chapters = ChaptersOf(*event); chapters.size() > 1)
        _view->ShowChapters(chapters, Bind<&ThematicEventController::OnThematicEventEntryPressed>(this));
}

void ThematicEventController::OnThematicEventEntryPressed(const std::string& key) const {
    const auto event = Events->Find<CharacterHubEvent>(key);
    if (!event) return;
    event->MarkAsSeen();
    _view->ShowMapForEvent(event);
}

void ThematicEventController::OnFriendInviteEventEntryPressed(const std::string& key) const {
    const auto event = Events->Find<FriendInviteHubEvent>(key);
    if (!event) return;
    // The invitation counts as seen even when no invite service is bound to open its popup.
    event->MarkAsSeen();
    if (const auto invites = Scope->TryGetBinding<IFriendInvites>()) invites->OpenFriendInvitePopup(event);
}

void ThematicEventController::Dispose() {
    if (Events) Events->SeeAllThematicEvents();
}

}  // namespace Havrel
