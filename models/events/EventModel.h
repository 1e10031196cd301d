#pragma once

#include <concepts>
#include <memory>
#include <string>

#include "data/live-events/HvFimbrelEvent.h"

namespace Havrel {

struct FimbrelEvent;

/// A live event as screens see it: its ids and its phases. At the very moment between two phases it is in
/// neither.
class EventModel {
public:
    /// Refuses a tracking id of fewer than three parts.
    explicit EventModel(std::shared_ptr<const HvFimbrelEvent> event);
    virtual ~EventModel() = default;

    /// Reports it when it hasn't all three.
    static bool HasIds(const FimbrelEvent& event);

    const std::shared_ptr<const HvFimbrelEvent>& Event() const noexcept { return _event; }
    // The parts of its tracking id
    const std::string& CampaignId() const noexcept { return _campaignId; }
    const std::string& TrackingId() const noexcept { return _trackingId; }
    const std::string& EventId() const noexcept { return _eventId; }
    /// By which the server files its state.
    virtual const std::string& Id() const { return _trackingId; }

    bool InPreview() const;
    bool IsLive() const;
    /// From a twelfth of its live time before the review on, but no more than a day.
    bool EndingSoon() const;
    bool InReview() const;
    bool HasEnded() const;

private:
    std::shared_ptr<const HvFimbrelEvent> _event;
    std::string _campaignId;
    std::string _trackingId;
    std::string _eventId;
};

/// The event behind a tab of a shop.
using ShopEventModel = EventModel;

/// How models are made of what the server sends: null, and reported, for an event without its ids.
template <std::derived_from<EventModel> Model>
std::shared_ptr<Model> TryCreateEventModel(const auto& event, auto&&... arguments) {
    if (!EventModel::HasIds(*event)) return nullptr;
    return std::make_shared<Model>(event, std::forward<decltype(arguments)>(arguments)...);
}

}  // namespace Havrel
