#pragma once

#include "game/services/tracking/channel/TrackingFacade.h"
#include "sdk/events/CrmActionStart.h"

namespace Havrel {

/// Reports that an offer is shown.
class CrmActionStartDi2Analytics final : public TrackingFacade {
public:
    using TrackingFacade::TrackingFacade;

    /// Returns the trigger check's id, which the report of the offer's end has to carry.
    Tracked::UUID SendOfferPopupEvent(const std::string& triggerId, const std::string& actionId,
                                      bool isAutoShown) {
        const auto check = Tracked::UUID::Create();
        _channel->Send(Tracked::CrmActionStart{.TriggerId = triggerId,
                                               .ActionId = actionId,
                                               .ActionType = Tracked::CrmActionType::Sale,
                                               .TriggerCheckUUID = check},
                       CustomData().Set("IsAutoShown", isAutoShown ? "True" : "False"));
        return check;
    }
};

}  // namespace Havrel
