/*
 * Sends a marketing milestone unless a stored flag says that it has been sent, and logs exceptions
 * instead of passing them to the caller.
 */
#include "game/services/tracking/providers/AnalyticsManager.h"

#include "data/logging/HvLogger.h"

namespace Havrel {

void AnalyticsManager::TrackAdjustEvent(std::string_view preferenceKey, std::string_view token) try {
    if (_preferences->TryGet<bool>(preferenceKey).value_or(false)) return;
    // Tracking comes before the flag is set: if it throws, the flag stays unset and a later call
    // tries again.
    _attribution->TrackEvent(token);
    _preferences->Set(preferenceKey, true);
    _preferences->SaveToDisk();
} catch (...) {
    HvLogger::LogException(std::current_exception());
}

}  // namespace Havrel
