#pragma once

#include "sdk/common/http/JsonHttpService.h"
#include "sdk/common/settings/ConfigSettingsCache.h"
#include "sdk/common/settings/RuntimeEnvironment.h"

namespace Talvera {

/// Who asks the settings service, and for what.
struct SettingsContext {
    std::string DeviceId;
    std::string ServiceName;
    std::optional<std::string> ZvGameId;
    std::optional<std::string> GameVersion;
    Talvera::RuntimeEnvironment RuntimeEnvironment;
};

/// Fetches an SDK's remote settings into the cache. They take effect at the next start, never in this run.
class ConfigSettingsUpdater {
public:
    ConfigSettingsUpdater(std::string endpoint, IHttpService& http, ConfigSettingsCache& cache)
        : _endpoint(std::move(endpoint)), _http(http), _cache(&cache) {}

    /// A failure is logged, and leaves the cache as it was.
    Future<LooseValue> Load(const SettingsContext& context, Milliseconds ttl);

private:
    const std::string _endpoint;
    JsonHttpService _http;
    const Ref<ConfigSettingsCache> _cache;
};

}  // namespace Talvera
