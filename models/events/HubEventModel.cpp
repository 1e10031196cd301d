/*
 * Supplies the localized texts of hub events and the dot of those not yet opened. The texts are
 * looked up on each call, whereas `MultipliedRewardEventModel` asks for its seen state once, when
 * it is made.
 */
#include "models/events/HubEventModel.h"

#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/localization/LocalizationUtil.h"
#include "models/notifications/InGameNotification.h"
#include "models/notifications/NotificationModel.h"

namespace Havrel {
namespace {

// An empty key is returned as it is, without asking the localization.
std::string TextOf(const std::string& key) { return key.empty() ? key : LocalizationUtil::Localize(key); }

}  // namespace

std::string HubEventModel::GetLocalizedTitle() const { return TextOf(HubEvent().EventNameLoc); }
std::string HubEventModel::GetLocalizedTag() const { return TextOf(HubEvent().EventTagLoc); }
std::string HubEventModel::GetLocalizedDescription() const { return TextOf(HubEvent().EventDescriptionLoc); }
std::string HubEventModel::GetLocalizedRewardDescription() const { return TextOf(HubEvent().EventRewardLoc); }

void FirstTabEventModel::UpdateNotifications(InGameNotification& notification) const {
    notification.AddDefaultNotifications(IsSeen ? 0 : 1);
}

MultipliedRewardEventModel::MultipliedRewardEventModel(
    const std::shared_ptr<const ResourceMultiplierEvent>& event, const NotificationModel& notifications)
    : FirstTabEventModel(event) {
    // In this constructor's body `Id` is already this class's override, so the whole tracking id
    // is looked up.
    IsSeen = notifications.HasSeenEvent(Id());
}

}  // namespace Havrel
