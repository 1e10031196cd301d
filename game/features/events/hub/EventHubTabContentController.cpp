/*
 * Lays out the events of one tab on a scrolling page. Build makes the featured card and three
 * sections, each with a grid and a filler. SetEvents then clears the sections, sorts the events
 * other than the featured one into them through SectionOf, and shows or hides separators and
 * fillers by the counts.
 */
#include "game/features/events/hub/EventHubTabContentController.h"

#include <fmt/format.h>

#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void EventHubTabContentController::Build(Builder<EventHubTabContentController>& ui) {
    const auto list = ui.AsOverlay().ScrollList().Gap(Space::Medium);
    ui->_scrollRect = list;
    ui->_featured = list.Add<EventHubEntry>("Featured").Height(440);

    const auto add = [&](Section& section, const char* name, const char* heading) {
        // The live section comes first and has no heading, so its Separator stays unset.
        if (heading) section.Separator = list.Heading(heading).Named(fmt::format("{}Separator", name));
        const auto grid = list.Grid(2, name).Gap(Space::Medium);
        section.Entries.Parent = grid;
        const auto filler = grid.Overlay("CheckBackLater").On(Surface::Well).Height(360);
        filler.Note("IDS_EVENT_CHECK_BACK_TITLE");
        section.CheckBackLaterPanel = filler;
    };
    add(ui->_live, "Live", nullptr);
    add(ui->_upcoming, "Upcoming", "IDS_EVENT_SECTION_UPCOMING_TITLE");
    add(ui->_ended, "Ended", "IDS_EVENT_SECTION_ENDED_TITLE");
}

void EventHubTabContentController::SetEvents(std::span<const std::shared_ptr<HubEvent>> events,
                                             bool featuresFirst, const Handler<std::string>& pressed) {
    // An empty span has no front, so nothing is featured even when it is asked for.
    const bool hasFeatured = featuresFirst && !events.empty();
    Activate(_featured, hasFeatured);
    if (hasFeatured) _featured->Setup(events.front(), {.Pressed = pressed, .IsFeatured = true});

    for (Section* const section : {&_live, &_upcoming, &_ended})
        section->Entries.Clear();
    for (const auto& event : events.subspan(hasFeatured ? 1 : 0)) {
        EventHubEntry& entry = SectionOf(*event).Entries.Get();
        entry.SetNarrow(true);
        entry.Setup(event, {.Pressed = pressed});
    }
    for (const Section* const section : {&_live, &_upcoming, &_ended}) {
        const std::size_t count = section->Entries.InUse().size();
        Activate(section->Separator, count > 0);
        // Two cards make a row, so 3 leave one place to fill, while 0 or 4 leave none.
        Activate(section->CheckBackLaterPanel, count % 2 == 1);
        // Cards that are added after Build would stand behind the filler in the grid, so it is
        // moved to the end.
        section->CheckBackLaterPanel->SetAsLastSibling();
    }
}

EventHubTabContentController::Section& EventHubTabContentController::SectionOf(const HubEvent& event) {
    // A challenge stays among the live ones even in preview or after its end.
    if (event.IsRunning() || dynamic_cast<const ChallengeHubEvent*>(&event)) return _live;
    return event.State() == EventState::Preview ? _upcoming : _ended;
}

}  // namespace Havrel
