#pragma once

#include <vector>

#include "sdk/analytics/upload/AnalyticsWebService.h"
#include "sdk/common/settings/IServiceSettings.h"
#include "sdk/events/IdType.h"

namespace Talvera {

/// How the pipeline is tuned. New ones hold the preferences.
class AnalyticsSettings final : public IServiceSettings {
    using IdType = Events::IdType;

public:
    AnalyticsSettings();

    /// By the members' names.
    void Overlay(const LooseValue& json) override;
    std::string ToString() const override;

    std::string CollectorEndpointUri = "https://localhost/v1/messages";
    /// The host of the service that `EventValidator` asks.
    std::string SdkEndpointUri = "https://localhost";
    AnalyticsCollectorMode CollectorMode = AnalyticsCollectorMode::Production;

    /// Of the game's own components; the SDK adds its own.
    OrderedDictionary<std::string, std::string> LibraryVersions;

    // An event carries the first of each list that is known.
    std::vector<IdType> DeviceIdPrecedence{IdType::Nopra, IdType::AppleIdfv, IdType::AndroidId,
                                           IdType::ThirdPartyDeviceIdentifier};
    std::vector<IdType> UserIdPrecedence{IdType::PlayerId, IdType::TalveraId, IdType::SignInWithAppleUserId,
                                         IdType::FacebookId, IdType::ThirdPartyUserIdentifier};
    std::vector<IdType> AdvertisingIdPrecedence{IdType::AppleIdfa, IdType::GoogleAdvertisingId,
                                                IdType::AmazonAdvertisingId};

    /// A longer pause begins a new session.
    std::int64_t SessionTimeoutMs;
    int MaxEventsPerRequest;
    int IdleSendTimeoutMs;
    int MaxTimeBetweenSendMs;
    std::int64_t MaxMemoryBytes;
    std::int64_t MaxStorageBytes;
    /// Has no effect: uploads have the time-out of all the SDK's requests.
    int HttpTimeoutMs;
    /// For games that never call `AppInitialized`: they count as initialised from the start.
    bool LegacyAppInit = false;
};

}  // namespace Talvera
