/*
 * Builds two kinds of popup event, told apart by their CustomAction. Both draw order_num from the
 * one counter _currentOrder, so the numbers run on across the two kinds in the order of the calls.
 * The popup id goes into the event's own field and into the custom data.
 */
#include "game/services/tracking/facades/AppPopupDi2Analytics.h"

#include "core/errors/EnumName.h"
#include "sdk/events/AppPopup.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/LetterCase.h"

namespace Havrel {

EventId AppPopupDi2Analytics::SendUpsellPopupEvent(bool upsellSuccess, ClientContext context,
                                                   std::string_view subContext,
                                                   std::string_view upsellResourceId) {
    const std::string popupId = EnumName(context);
    CustomData data;
    // The counter is raised before its value is used, so the first event carries 1; an upsell, a
    // rating and another upsell carry 1, 2 and 3. A number is used up whatever Send returns.
    data.SetUnlessEmpty("level_id", ToLower(subContext))
        .SetNumber("order_num", ++_currentOrder)
        .Set("popupId", popupId)
        .SetUnlessEmpty("resource_id", ToLower(upsellResourceId));
    const auto action = upsellSuccess ? Tracked::AppPopupAction::Ok : Tracked::AppPopupAction::Close;
    return _channel->Send(Tracked::AppPopup{.PopupId = popupId,
                                            .Source = Tracked::AppPopupSource::Game,
                                            .Action = action,
                                            .CustomAction = "popup_campaign_energy_upsell"},
                          std::move(data));
}

EventId AppPopupDi2Analytics::SendRateAppPopupEvent(
    Tracked::AppPopupAction action, const std::string& popupId, std::string_view starsRated,
    std::string_view reasonForTrigger, std::string_view details,
    std::optional<std::span<const std::string>> feedbackList) {
    LooseValue feedback;
    // An absent list leaves the value as constructed, while an empty one becomes an empty list, so
    // ToJson gets different values for the two cases.
    if (feedbackList) feedback = LooseList(feedbackList->begin(), feedbackList->end());
    CustomData data;
    data.SetNumber("order_num", ++_currentOrder)
        .SetUnlessEmpty("popupId", popupId)
        .SetUnlessEmpty("reason_for_trigger", reasonForTrigger)
        .SetUnlessEmpty("more_details", details)
        .SetUnlessEmpty("starsRated", starsRated)
        .Set("feedback_list", ToJson(feedback));
    return _channel->Send(Tracked::AppPopup{.PopupId = popupId,
                                            .Source = Tracked::AppPopupSource::Game,
                                            .Action = action,
                                            .CustomAction = "stars_rating"},
                          std::move(data));
}

}  // namespace Havrel
