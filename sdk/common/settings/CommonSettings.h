#pragma once

#include <optional>
#include <string>

#include "sdk/common/settings/IServiceSettings.h"
#include "sdk/common/settings/RuntimeEnvironment.h"
#include "sdk/common/text/Culture.h"
#include "sdk/common/time/Milliseconds.h"

namespace Talvera {

enum class AnalyticsMarket { Apple, Google, Facebook, Samsung, Amazon };

/// What every part of the SDK reads. New ones hold the preferences and the facts of the device.
class CommonSettings final : public IServiceSettings {
public:
    /// Whether there is an engine to run in. Without it, work runs on threads and the log goes to the
    /// console.
    static inline bool InOstrel = true;
    /// The player setting that holds the locale which the player has chosen.
    static constexpr char GameLocalePref[] = "gameLocalePreference";

    /// For a game, whose id must not be empty.
    static CommonSettings Create(std::string zvGameId);
    CommonSettings();

    /// The one that was set, else the player's, else the device's, else the default.
    const Culture& ApplicationLocale() const;
    void SetApplicationLocale(std::optional<Culture> locale) { _applicationLocale = std::move(locale); }

    std::optional<Talvera::AnalyticsMarket> AnalyticsMarket() const noexcept { return _analyticsMarket; }
    /// That of the social network also changes the device family.
    void SetAnalyticsMarket(std::optional<Talvera::AnalyticsMarket> market);

    void Overlay(const LooseValue& json) override;
    std::string ToString() const override;

    std::optional<std::string> ZvGameId;
    std::optional<std::string> FacebookId;
    Talvera::RuntimeEnvironment RuntimeEnvironment = RuntimeEnvironment::Production;
    std::optional<std::string> AnalyticsGameName;
    std::optional<std::string> ApplicationVersion;
    std::string ApplicationDataPath;
    std::string ApplicationCachePath;
    Culture DefaultLocale{"en-US"};
    Milliseconds TimezoneOffset;

    std::optional<std::string> DeviceModel;
    std::optional<std::string> DeviceFamily;
    std::optional<std::string> OsVersion;

    int NetworkStateMaxFailures;
    Milliseconds NetworkStateFailureWindow;
    Milliseconds NetworkStateRecheckDelay;
    Milliseconds HttpServiceTimeout;
    Milliseconds HttpCacheMaxAge;
    int HttpCacheMaxSize;
    std::int64_t HttpCacheMaxMemoryBytes;
    std::int64_t HttpCacheMaxStorageBytes;
    Milliseconds HttpCachePruneFrequency;
    bool HttpCacheCompress = false;
    int FramesPerThreadCheck = 1;

    /// The settings service, and how long what it says counts as fresh.
    std::string SettingsEndpointUri = "https://localhost/v1";
    Milliseconds SettingsTtl = std::chrono::days(1);

private:
    void TakePrefs();
    void TakeDeviceFacts();

    mutable std::optional<Culture> _applicationLocale;
    std::optional<Talvera::AnalyticsMarket> _analyticsMarket = AnalyticsMarket::Google;
};

}  // namespace Talvera
