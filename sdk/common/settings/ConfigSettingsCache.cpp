/*
 * Stores remote settings by service name together with the time they expire, and lays them over a
 * settings object on request. Trouble while reading ends in a warning and a request for fresh
 * values, not in an exception for the caller.
 */
#include "sdk/common/settings/ConfigSettingsCache.h"

#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/logging/Logger.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {

constexpr Logger SettingsCacheLog("Talvera.CommonSdk.Settings.ConfigSettingsCache");

void Overlay(IServiceSettings& settings, const LooseMap& values) {
    for (const auto& [name, value] : values) {
        try {
            // One value at a time, since a throw in a joint overlay would also cost the values
            // after the bad one.
            settings.Overlay(LooseMap{{name, value}});
        } catch (const std::exception& failure) {
            SettingsCacheLog.Warn("Ignoring the remote setting {0}: {1}", name, failure.what());
        }
    }
}

}  // namespace

bool ConfigSettingsCache::UpdateSettings(std::string_view serviceName, IServiceSettings& settings) {
    try {
        const LooseValue entry = _entries.GetObject(serviceName);
        if (entry.IsNull()) return true;
        Overlay(settings, ExpectJson<LooseMap>(entry["Settings"], "object"));
        return FromJsonValue<std::int64_t>(entry["Expiration"]) < WallClock::NowMs();
    } catch (const std::exception& failure) {
        SettingsCacheLog.Warn("Ignoring the remote settings for {0}: {1}", serviceName, failure.what());
        return true;
    }
}

void ConfigSettingsCache::UpdateCache(std::string_view serviceName, const LooseValue& settings,
                                      Milliseconds ttl) {
    if (settings.IsNull()) {
        _entries.Remove(serviceName);
        return;
    }
    // An absolute wall clock time, so it still holds after a restart: stored at 1,000,000 with a
    // ttl of 60,000, the entry is stale once the clock passes 1,060,000.
    const std::int64_t expiration = AddMillis(WallClock::NowMs(), ttl.count());
    _entries.AddObject(serviceName, LooseMap{{"Expiration", expiration}, {"Settings", settings}});
}

}  // namespace Talvera
