/*
 * Splits the life of an event into preview, live and review by comparing the current time with its
 * dates, and takes its ids from the tracking id. The clock is read anew at each question, so
 * answers change without any update call. Constructing a model throws when the tracking id is too
 * short, so check `HasIds` first.
 */
#include "models/events/EventModel.h"

#include <algorithm>
#include <cstdint>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/FimbrelEvent.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"

namespace Havrel {
namespace {

constexpr std::size_t IdCount = 3;
constexpr float EndingSoonBufferPercentage = 0.08333f;
constexpr float EndingSoonBufferHours = 24;

bool IsBetween(std::int64_t begin, std::int64_t end) {
    const auto now = TimeUtil::GetUtcUnixTimestampMs();
    // Both ends are excluded.
    return begin < now && now < end;
}

}  // namespace

EventModel::EventModel(std::shared_ptr<const HvFimbrelEvent> event) : _event(std::move(event)) {
    ThrowIfNull(_event, "event");
    const auto ids = GetEventIds(_event->TrackingId);
    if (ids.size() < IdCount)
        throw ArgumentException("The tracking id of an event has three parts.", "event");
    // The order of the parts matters. Further parts are ignored.
    _campaignId = ids[0];
    _trackingId = ids[1];
    _eventId = ids[2];
}

bool EventModel::HasIds(const FimbrelEvent& event) {
    if (GetEventIds(event.TrackingId).size() >= IdCount) return true;
    HvLogger::LogError(fmt::format("The tracking id '{}' of the event '{}' has fewer than three parts.",
                                   event.TrackingId, event.Name));
    return false;
}

bool EventModel::InPreview() const { return IsBetween(_event->Actual.UtcBeginAt(), _event->PreviewEnd()); }

bool EventModel::IsLive() const { return IsBetween(_event->PreviewEnd(), _event->ReviewBegin()); }

bool EventModel::InReview() const { return IsBetween(_event->ReviewBegin(), _event->Actual.UtcEndAt()); }

bool EventModel::HasEnded() const { return TimeUtil::GetUtcUnixTimestampMs() >= _event->Actual.UtcEndAt(); }

bool EventModel::EndingSoon() const {
    const auto liveEnd = static_cast<double>(_event->ReviewBegin());
    const auto live = static_cast<float>(liveEnd - static_cast<double>(_event->PreviewEnd()));
    // Timestamps in milliseconds are too large for a float to hold exactly, so the subtraction is
    // done in doubles and only the difference is narrowed.
    const auto left = static_cast<float>(liveEnd - static_cast<double>(TimeUtil::GetUtcUnixTimestampMs()));
    // The last twelfth of the live time, at most 24 hours: 6 days live gives about 12 hours, 30
    // days gives 24. It stays true after the live time is over, when `left` is negative.
    return left <=
           std::min(live * EndingSoonBufferPercentage, EndingSoonBufferHours * float{TimeUtil::HoursToMs});
}

}  // namespace Havrel
