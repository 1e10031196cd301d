#pragma once

#include "sdk/analytics/settings/AnalyticsCallbacks.h"
#include "sdk/analytics/settings/AnalyticsSettings.h"
#include "sdk/common/context/DictionaryAccumulator.h"
#include "sdk/common/platform/PlatformIdentifiersFactory.h"
#include "sdk/common/storage/StorageDictionary.h"
#include "sdk/events/Identifier.h"

namespace Talvera {

/// Decides who an event says it is from. The platform's ids win over those of providers, and these over the
/// game's. An under-age player has one restricted id in place of all of them.
class AnalyticsIdentifiers final : public Trackable {
public:
    using Accumulator = DictionaryAccumulator<Events::IdType, std::optional<std::string>>;
    using MaybeId = std::optional<Events::Identifier>;

    AnalyticsIdentifiers(const HostCallbacks& callbacks, const AnalyticsSettings& settings,
                         PlatformIdentifiersFactory& platform, const StorageDictionaryFactory& storage,
                         IExecutor& executor);

    // Each asks everybody anew.
    MaybeId DeviceId() { return _coppaId ? _coppaId : FirstOf(_deviceIds); }
    MaybeId UserId() { return _coppaId ? std::nullopt : FirstOf(_userIds); }
    MaybeId AdvertisingId() { return _coppaId ? std::nullopt : FirstOf(_advertisingIds); }
    std::vector<Events::Identifier> Identifiers();

    /// One that answers later than at once is left out of that event.
    Accumulator& Providers() noexcept { return _accumulator; }

    void SetCoppa(const std::optional<std::string>& coppaId);
    /// From now on the game may be asked.
    void AppInitialized() noexcept { _isAppInitialized = true; }

    // Both last from run to run.
    const std::optional<Events::UUID>& OptimizationEvaluationUuid() const noexcept { return _optimizerUuid; }
    void SetOptimizationEvaluationUuid(std::optional<Events::UUID> id);
    const std::optional<std::string>& ConfigFingerprint() const noexcept { return _configFingerprint; }
    void SetConfigFingerprint(std::optional<std::string> fingerprint);

private:
    using Precedence = std::vector<Events::IdType>;

    void LoadStored();
    void Refresh();
    void Take(const PlatformIdentifiers& ids);
    IdentifierValues IdentifiersMap();
    MaybeId FirstOf(const Precedence& precedence);

    const HostCallbacks& _callbacks;
    PlatformIdentifiersFactory& _platform;
    StorageDictionary _storage;
    Accumulator _accumulator;
    const Precedence _deviceIds;
    const Precedence _userIds;
    const Precedence _advertisingIds;
    MaybeId _coppaId;
    MaybeId _platformDeviceId;
    MaybeId _platformAdvertisingId;
    std::optional<Events::UUID> _optimizerUuid;
    std::optional<std::string> _configFingerprint;
    bool _isAppInitialized;
};

}  // namespace Talvera
