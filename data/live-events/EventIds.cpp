/*
 * Cuts a tracking text at its slashes and picks out the second part. The ids are views into the
 * caller's text, which has to outlive them.
 */
#include "data/live-events/EventIds.h"

#include "core/errors/Errors.h"

namespace Havrel {

std::vector<std::string_view> GetEventIds(std::string_view trackingId) {
    std::vector<std::string_view> ids;
    for (auto slash = trackingId.find('/'); slash != trackingId.npos; slash = trackingId.find('/')) {
        ids.push_back(trackingId.substr(0, slash));
        trackingId.remove_prefix(slash + 1);
    }
    // What follows the last slash counts too: "a//b" gives "a", "" and "b", and an empty text
    // gives one empty id.
    ids.push_back(trackingId);
    return ids;
}

std::string_view GetTrackingId(std::string_view trackingId) {
    const auto ids = GetEventIds(trackingId);
    if (ids.size() < 2) throw IndexOutOfRangeException("The event has no tracking id.");
    return ids[1];
}

}  // namespace Havrel
