/*
 * Reports the end of an offer in one event of the Sale type, with the SKU as custom data. Nothing
 * is kept between calls, so the caller has to hold on to the offer's ids and its start time until
 * the offer ends.
 */
#pragma once

#include "game/services/tracking/channel/TrackingFacade.h"
#include "sdk/events/CrmActionComplete.h"

namespace Havrel {

/// Reports that an offer was bought or dismissed.
class CrmActionCompletedDi2Analytics final : public TrackingFacade {
public:
    using TrackingFacade::TrackingFacade;

    // The trigger check's id is the one that CrmActionStartDi2Analytics::SendOfferPopupEvent
    // returned; a fresh one would leave this end without its start. The start time is in
    // milliseconds since the epoch.
    EventId SendOfferPopupEvent(const std::string& triggerId, const std::string& actionId,
                                std::vector<Tracked::CrmUserInteraction> userInteractions,
                                const Tracked::UUID& triggerCheckUuid, std::int64_t actionStartMs,
                                Tracked::CrmActionCompleteState state, std::string_view skuId) {
        return _channel->Send(Tracked::CrmActionComplete{.TriggerId = triggerId,
                                                         .ActionId = actionId,
                                                         .ActionType = Tracked::CrmActionType::Sale,
                                                         .TriggerCheckUUID = triggerCheckUuid,
                                                         .ActionStartEpochMs = actionStartMs,
                                                         .State = state,
                                                         .UserInteractions = std::move(userInteractions)},
                              CustomData().Set("SkuId", skuId));
    }
};

}  // namespace Havrel
