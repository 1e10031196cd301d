#pragma once

#include <memory>
#include <string>

#include "data/live-events/HubFimbrelEvent.h"
#include "models/events/EventModel.h"

namespace Havrel {

class NotificationModel;
struct InGameNotification;
struct ResourceMultiplierEvent;

/// An event that the event hub lists. A text without a key is empty.
class HubEventModel : public EventModel {
public:
    explicit HubEventModel(const std::shared_ptr<const HubFimbrelEvent>& event) : EventModel(event) {}

    const HubFimbrelEvent& HubEvent() const noexcept { return static_cast<const HubFimbrelEvent&>(*Event()); }

    std::string GetLocalizedTitle() const;
    std::string GetLocalizedTag() const;
    virtual std::string GetLocalizedDescription() const;
    std::string GetLocalizedRewardDescription() const;

    /// Adds its share to a badge.
    virtual void UpdateNotifications(InGameNotification& /*notification*/) const {}
};

/// One that has a dot until the player has opened it.
class FirstTabEventModel : public HubEventModel {
public:
    using HubEventModel::HubEventModel;

    void UpdateNotifications(InGameNotification& notification) const override;

    bool IsSeen = false;
};

/// One that multiplies rewards. It goes by its whole tracking id.
class MultipliedRewardEventModel final : public FirstTabEventModel {
public:
    MultipliedRewardEventModel(const std::shared_ptr<const ResourceMultiplierEvent>& event,
                               const NotificationModel& notifications);

    const std::string& Id() const override { return Event()->TrackingId; }
};

}  // namespace Havrel
