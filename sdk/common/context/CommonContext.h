#pragma once

#include "sdk/common/context/DictionaryAccumulator.h"
#include "sdk/common/platform/PlatformIdentifiers.h"
#include "sdk/common/settings/CommonSettings.h"

namespace Talvera {

enum class CommonContextKey {
    AppVersion,
    OsVersion,
    DeviceModel,
    Platform,
    Nopra,
    SocialId,
    DeviceId,
    CurrentLevel,
    Locale,
    Timezone,
    AnalyticsGameName,
    AnalyticsMarket,
    Store,
    PlayerId
};

/// The key as it stands in the context.
std::string Externalize(CommonContextKey key);
bool IsRequired(CommonContextKey key);

/// The facts of application, device and player that the SDK offers to its services. What the settings say is
/// taken once; providers are asked each time.
class CommonContext {
public:
    using Accumulator = DictionaryAccumulator<std::string, LooseValue>;

    CommonContext(const CommonSettings& settings, const DeviceId& deviceId, IExecutor& executor);

    /// One of a map, of a single pair or of a future map, as the accumulator takes them.
    template <std::invocable Provider>
    ProviderId AddProvider(Provider provider) {
        return _accumulator.AddProvider(std::move(provider));
    }
    /// Takes the place of the provider that was set for the key before: the SDK outlives those who set them.
    /// Null gives nothing.
    void SetProvider(CommonContextKey key, std::function<LooseValue()> provider);

    void AddSocialIdProvider(std::function<std::optional<std::string>()> provider);
    void AddCurrentLevelProvider(std::function<std::optional<int>()> provider);

    /// A required key that is missing is logged as an error.
    Future<LooseMap> GetContextFuture() { return _accumulator.AccumulateFuture(); }

private:
    Accumulator _accumulator;
    OrderedDictionary<CommonContextKey, ProviderId> _providerOfKey;
};

}  // namespace Talvera
