/*
 * Describes a milestone event by its task and puts its claimable thresholds on the badge.
 */
#include "models/events/MilestoneEventModel.h"

#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "models/notifications/InGameNotification.h"
#include "support/collections/Empty.h"

namespace Havrel {

MilestoneEventModel::MilestoneEventModel(const std::shared_ptr<const MilestoneEvent>& event,
                                         Ref<const IDatabaseService> database)
    : HubEventModel(event),
      _database(std::move(database)),
      _task(OrEmpty(event->Task)),
      _progress(event->Thresholds) {}

std::string MilestoneEventModel::GetLocalizedDescription() const {
    const std::string& key = OrEmpty(EventData().TaskLocalizationId);
    // A missing key shows this placeholder on screen, where other hub texts would be empty.
    if (key.empty()) return "[TaskLocalizationId not set]";
    return _task.Describe(LocalizationUtil::Localize(key), *_database);
}

void MilestoneEventModel::UpdateNotifications(InGameNotification& notification) const {
    // Adds a number, not a dot: two claimable thresholds add 2.
    notification.AddCountNotifications(_progress.GetThresholdClaimableCount());
}

}  // namespace Havrel
