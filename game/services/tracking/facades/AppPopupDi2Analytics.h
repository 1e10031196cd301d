#pragma once

#include <optional>
#include <span>

#include "data/analytics/ClientContext.h"
#include "game/services/tracking/channel/TrackingFacade.h"
#include "sdk/events/AppPopupAction.h"

namespace Havrel {

/// Reports the energy upsell and the dialog that asks for a rating, numbered in the order of their showing.
class AppPopupDi2Analytics final : public TrackingFacade {
public:
    using TrackingFacade::TrackingFacade;

    EventId SendUpsellPopupEvent(bool upsellSuccess, ClientContext context, std::string_view subContext,
                                 std::string_view upsellResourceId);
    /// Without a list the player hasn't been asked for feedback.
    EventId SendRateAppPopupEvent(Tracked::AppPopupAction action, const std::string& popupId,
                                  std::string_view starsRated, std::string_view reasonForTrigger,
                                  std::string_view details,
                                  std::optional<std::span<const std::string>> feedbackList);

private:
    int _currentOrder = 0;
};

}  // namespace Havrel
