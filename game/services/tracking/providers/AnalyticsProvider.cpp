/*
 * Collects events and their contracts as JSON for debugging and writes them to disk on demand.
 * AddDebugEvent fills two dictionaries in memory, one entry for each event and one contract for
 * each event name; WriteAllDebugEventsToDisk empties both and writes one file per entry. Once the
 * limit is reached, new events are dropped until the next write.
 */
#include "game/services/tracking/providers/AnalyticsProvider.h"

#include <filesystem>
#include <fmt/chrono.h>
#include <utility>

#include "data/logging/HvLogger.h"
#include "engine/files/WriteFile.h"
#include "support/time/WallClock.h"

namespace Havrel {
namespace {

constexpr std::size_t MostDebugEvents = 50;

std::string LocalTimeText() {
    // The zone offset is added by hand, so that gmtime, which applies no zone, yields local time.
    // At 23:13:20.123 the time part reads "11-13-20-123 PM"; it has no colons, which Windows
    // forbids in file names.
    const std::int64_t now = WallClock::NowMs() + std::chrono::milliseconds(WallClock::ZoneOffset()).count();
    return fmt::format("{0:%m-%d-%Y %I-%M-%S}-{1:03} {0:%p}",
                       fmt::gmtime(static_cast<std::time_t>(now / 1000)), now % 1000);
}

void WriteAll(const std::filesystem::path& folder, const OrderedDictionary<std::string, std::string>& texts) {
    for (const auto& [name, json] : texts) {
        // Called inside the loop so that an empty dictionary leaves no empty folder. Repeating it
        // for an existing folder does no harm.
        std::filesystem::create_directories(folder);
        WriteFile(folder / (name + ".json"), json);
    }
}

}  // namespace

void AnalyticsProvider::AddDebugEvent(const std::string& eventName, std::string eventJson,
                                      std::string contractJson) {
    if (eventJson.empty()) return HvLogger::LogWarning("Json event must not be empty");
    if (contractJson.empty()) return HvLogger::LogWarning("Json contract must not be empty");
    if (_debugEvents.size() >= MostDebugEvents) return;
    // The size before the insertion serves as a running number, so the first key starts with "0_"
    // and two events of one name in the same millisecond still get separate keys.
    _debugEvents.Set(fmt::format("{}_{}_{}", _debugEvents.size(), eventName, LocalTimeText()),
                     std::move(eventJson));
    // TryAdd keeps the first contract seen for a name; later ones for that name are ignored.
    _debugEventContracts.TryAdd(eventName, std::move(contractJson));
}

void AnalyticsProvider::WriteAllDebugEventsToDisk(std::int64_t accountId) {
    const std::filesystem::path path = GetEventPath();
    // Returns before the dictionaries are emptied, so the events are kept for a later call.
    if (path.empty()) return HvLogger::LogWarning("Path must be specified in provider. Cannot write events.");
    // The events are taken out before anything is written. Numbering starts again at 0, and if
    // writing fails, the ones not yet written are gone, with only the log entry left.
    const auto events = std::exchange(_debugEvents, {});
    const auto contracts = std::exchange(_debugEventContracts, {});
    try {
        std::filesystem::create_directories(path);
        // For account 42 the events go to 42/Events and the contracts to 42/Contracts below the
        // provider's path.
        WriteAll(path / std::to_string(accountId) / "Events", events);
        WriteAll(path / std::to_string(accountId) / "Contracts", contracts);
    } catch (...) {
        HvLogger::LogException(std::current_exception());
    }
}

}  // namespace Havrel
