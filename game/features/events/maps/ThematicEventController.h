#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "game/features/events/maps/MissionEventController.h"
#include "game/features/events/maps/ThematicEventView.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/navigation/home/ScreenContext.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

class Context;

/// Lists the invitations and the stories. Events that share a token are the chapters of one story.
class ThematicEventController final : public MissionEventController, public IDisposable {
public:
    ThematicEventController(Ref<Context> context, const Ref<ThematicEventView>& view)
        : MissionEventController(std::move(context), view, HomeScreen::ThematicEvent), _view(view) {}

    void Open(const ScreenRequest& request);
    /// All that was listed has been seen then.
    void Dispose() override;

private:
    void AddEntries() override;
    /// Those of its story that can be shown, in their order.
    std::vector<std::shared_ptr<CharacterHubEvent>> ChaptersOf(const CharacterHubEvent& event) const;

    void SetupThematicEventsEntriesList();
    void OnThematicChapterEntryPressed(const std::string& key);
    void OnThematicEventEntryPressed(const std::string& key) const;
    void OnFriendInviteEventEntryPressed(const std::string& key) const;

    const Ref<ThematicEventView> _view;
};

using ThematicEventContext = ScreenContext<ThematicEventView, ThematicEventController>;

}  // namespace Havrel
