/*
 * Forwards the caller's group list in one event and puts the reason for the report beside it as
 * custom data.
 */
#pragma once

#include "game/services/tracking/channel/TrackingFacade.h"
#include "sdk/events/AbTestGroup.h"

namespace Havrel {

/// Reports the player's groups in the running experiments.
class AbTestDi2Analytics final : public TrackingFacade {
public:
    using Treatments = decltype(Tracked::AbTestGroup::ExperimentTreatments);
    using TrackingFacade::TrackingFacade;

    // The list is taken by value and moved on, so a caller that hands over a temporary avoids a
    // copy.
    EventId SendEvent(Treatments treatments, std::string_view reasonForTrigger) {
        return _channel->Send(Tracked::AbTestGroup{.ExperimentTreatments = std::move(treatments)},
                              CustomData().Set("reason_for_trigger", reasonForTrigger));
    }
};

}  // namespace Havrel
