#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "game/features/events/entries/EventHubEntry.h"
#include "game/features/events/hub/MilestoneEventContent.h"
#include "game/features/events/missions/MissionEventContent.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/Ticker.h"

namespace Havrel {

/// One event in full: its banner and status, above its milestones or its missions.
class EventPanel final : public Component {
public:
    static void Build(Builder<EventPanel>& ui);

    /// Shows it without a content. The extra button is there only with an action.
    void Setup(const std::shared_ptr<HubEvent>& event, Handler<> buttonPressed);

    // Each shows that content, to be filled.
    MilestoneEventContent& ShowMilestones() const;
    MissionEventContent& ShowMissions() const;

    void UpdateMilestones() const;

private:
    Wired<EventHubEntry> _banner;
    Wired<TextComponent> _statusText;
    Wired<GameObject> _button;
    Wired<MilestoneEventContent> _milestoneEventContent;
    Wired<MissionEventContent> _missionEventContent;
    Wired<Ticker> _ticker;
    NotCloned<Handler<>> _buttonPressed;
};

}  // namespace Havrel
