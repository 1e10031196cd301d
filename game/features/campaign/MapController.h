#pragma once

#include <string>

#include "core/life/Ref.h"
#include "data/TutorialViewEnum.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/events/EventBus.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldModel.h"

namespace Havrel {

class CampaignNodeModel;
class LivingWorldLocationModel;

/// Base of what runs the map while it is open. Its parts talk through the bus, which calls them in the order
/// in which they were made.
class MapController : public Trackable {
protected:
    explicit MapController(Ref<Context> context);

    template <class T>
    Ref<T> Get() const {
        return _context->GetBinding<T>();
    }

    /// Has the function hear of the event that it takes.
    template <class Controller, class TEvent>
    void Hear(void (Controller::*handler)(const TEvent&)) {
        auto* const self = static_cast<Controller*>(this);
        _eventBus->Subscribe<TEvent>(
            {self, [self, handler](const TEvent& event) { (self->*handler)(event); }});
    }
    /// For an event of which only the fact counts.
    template <class TEvent, class Controller>
    void Hear(void (Controller::*handler)()) {
        auto* const self = static_cast<Controller*>(this);
        _eventBus->Subscribe<TEvent>({self, [self, handler](const TEvent&) { (self->*handler)(); }});
    }

    LivingWorldLocationModel& CurrentLocation() const { return *_world->CurrentLocation; }
    /// The current location's, for the log and for analytics.
    const std::string& LocationName() const;
    /// Empty when the current node is none, or a choice.
    Ref<CampaignNodeModel> CurrentChapter() const;

    /// Of a text that is localised already.
    void ShowFloatingText(std::string text) const;
    /// The map's three counters, with the portrait.
    void ShowTopBar() const;
    void EnterTutorialView(TutorialViewEnum view) const;

    const Ref<Context> _context;
    const Ref<EventBus> _eventBus;
    const Ref<LivingWorldModel> _world;
};

}  // namespace Havrel
