#pragma once

#include <memory>
#include <span>
#include <string>

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"
#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/features/events/entries/EventHubEntry.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

/// The page of one tab: its featured event, and the others two to a row, in sections by their states.
class EventHubTabContentController final : public Component {
public:
    static void Build(Builder<EventHubTabContentController>& ui);

    /// In place of those that it has. The handler gets the key of the one that is pressed.
    void SetEvents(std::span<const std::shared_ptr<HubEvent>> events, bool featuresFirst,
                   const Handler<std::string>& pressed);

    void OnEnabled() override { _scrollRect->SetVerticalPosition(1); }

private:
    struct Section {
        Linked<GameObject> Separator;
        ChildPool<EventHubEntry> Entries;
        /// Fills the last row.
        Wired<RectTransform> CheckBackLaterPanel;
    };

    Section& SectionOf(const HubEvent& event);

    Wired<ScrollView> _scrollRect;
    Wired<EventHubEntry> _featured;
    Section _live;
    Section _upcoming;
    Section _ended;
};

}  // namespace Havrel
