/*
 * Builds the settings in layers and turns them to and from JSON. Construction takes the folders
 * and the time zone, then the preferences, then, with an engine, the facts of the device; remote
 * values come later through `Overlay`. One table of fields serves both reading and writing, so a
 * new setting that is to be remote or logged needs an entry there. The locale is worked out on
 * first request and then kept.
 */
#include "sdk/common/settings/CommonSettings.h"

#include "engine/application/Application.h"
#include "engine/application/PlayerSettings.h"
#include "engine/application/SystemInfo.h"
#include "sdk/common/files/Paths.h"
#include "sdk/common/json/JsonFields.h"
#include "sdk/common/settings/CommonSdkPrefs.h"
#include "serialization/loose/LooseJson.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {

using Settings = CommonSettings;

// `Field` entries go both ways, `ShownField` entries are for output, and a null writer marks input
// that isn't written back. The entries with their own functions exist where a member is private or
// the value belongs to the `LoggerManager`.
constexpr JsonField<Settings> SettingsFields[] = {
    Field<&Settings::ZvGameId>("zvGameId"),
    Field<&Settings::FacebookId>("facebookId"),
    Field<&Settings::RuntimeEnvironment>("runtimeEnvironment"),
    Field<&Settings::AnalyticsGameName>("analyticsGameName"),
    {"analyticsMarket", [](const Settings& settings) { return ToJsonValue(settings.AnalyticsMarket()); },
     [](const LooseValue& json, Settings& settings) {
         // Goes through the setter so that a remote change of market can also change
         // `DeviceFamily`.
         settings.SetAnalyticsMarket(FromJsonValue<std::optional<AnalyticsMarket>>(json));
     }},
    ShownField<&Settings::ApplicationVersion>("ApplicationVersion"),
    // No server may move the folders: a cache deletes all that is below its own.
    ShownField<&Settings::ApplicationDataPath>("applicationDataPath"),
    ShownField<&Settings::ApplicationCachePath>("applicationCachePath"),
    {"applicationLocale", [](const Settings& settings) { return ToJsonValue(settings.ApplicationLocale()); },
     [](const LooseValue& json, Settings& settings) {
         // An empty optional drops the kept locale, and the next read works it out again.
         settings.SetApplicationLocale(FromJsonValue<std::optional<Culture>>(json));
     }},
    Field<&Settings::DefaultLocale>("defaultLocale"),
    Field<&Settings::TimezoneOffset>("timezoneOffset"),
    Field<&Settings::NetworkStateMaxFailures>("networkStateMaxFailures"),
    Field<&Settings::NetworkStateFailureWindow>("networkStateFailureWindow"),
    Field<&Settings::NetworkStateRecheckDelay>("networkStateRecheckDelay"),
    Field<&Settings::HttpServiceTimeout>("httpServiceTimeout"),
    Field<&Settings::HttpCacheMaxAge>("httpCacheMaxAge"),
    Field<&Settings::HttpCacheMaxSize>("httpCacheMaxSize"),
    Field<&Settings::HttpCacheMaxMemoryBytes>("httpCacheMaxMemoryBytes"),
    Field<&Settings::HttpCacheMaxStorageBytes>("httpCacheMaxStorageBytes"),
    Field<&Settings::HttpCachePruneFrequency>("httpCachePruneFrequency"),
    Field<&Settings::HttpCacheCompress>("httpCacheCompress"),
    ShownField<&Settings::DeviceModel>("DeviceModel"),
    ShownField<&Settings::DeviceFamily>("DeviceFamily"),
    ShownField<&Settings::OsVersion>("OsVersion"),
    Field<&Settings::FramesPerThreadCheck>("framePerThreadCheck"),
    Field<&Settings::SettingsTtl>("settingsTtl"),
    {"defaultLogLevel", nullptr,
     [](const LooseValue& json, Settings&) {
         // The level belongs to the whole process, not to the settings object being overlaid.
         LoggerManager::SetDefaultLogLevel(FromJsonValue<LogLevel>(json));
     }},
    {"logCategories", nullptr,
     [](const LooseValue& json, Settings&) {
         // Adds to the categories already in place; nothing is cleared here, unlike in
         // `SetLoggers`.
         for (const auto& [prefix, level] : FromJsonValue<LogCategories>(json))
             LoggerManager::AddCategory(prefix, level);
     }},
};

}  // namespace

CommonSettings CommonSettings::Create(std::string zvGameId) {
    if (zvGameId.empty()) throw ArgumentException("A valid zvGameId must be specified!");
    CommonSettings settings;
    settings.ZvGameId = std::move(zvGameId);
    return settings;
}

// `InOstrel` is read during construction, so it has to be set before the first settings are made.
CommonSettings::CommonSettings()
    : ApplicationDataPath(
          ToCanonicalPath(AddPath(InOstrel ? Application::PersistentDataPath() : "", SdkFolderName))),
      ApplicationCachePath(
          ToCanonicalPath(AddPath(InOstrel ? Application::TemporaryCachePath() : "", SdkFolderName))),
      TimezoneOffset(WallClock::ZoneOffset()) {
    // Gives the network and cache limits their first values, as the header has no initializers for
    // them. Nothing may read them before this call.
    TakePrefs();
    if (InOstrel) TakeDeviceFacts();
}

void CommonSettings::TakePrefs() {
    const CommonSdkPrefs& prefs = CommonSdkPrefs::Instance();
    // Also acts outside this object: making new settings puts the process's default level back to
    // the preference.
    LoggerManager::SetDefaultLogLevel(prefs.DefaultLogLevel);
    NetworkStateMaxFailures = prefs.NetworkStateMaxFailures;
    NetworkStateFailureWindow = prefs.NetworkStateFailureWindow;
    NetworkStateRecheckDelay = prefs.NetworkStateRecheckDelay;
    HttpServiceTimeout = prefs.HttpServiceTimeout;
    HttpCacheMaxAge = prefs.HttpCacheMaxAge;
    HttpCacheMaxSize = prefs.HttpCacheMaxSize;
    // The settings hold plain byte counts, so only `Bytes` is taken and the unit stays behind.
    HttpCacheMaxMemoryBytes = prefs.HttpCacheMaxMemoryBytes.Bytes;
    HttpCacheMaxStorageBytes = prefs.HttpCacheMaxStorageBytes.Bytes;
    HttpCachePruneFrequency = prefs.HttpCachePruneFrequency;
}

void CommonSettings::TakeDeviceFacts() {
    const Device& device = SystemInfo::Device();
    ApplicationVersion = Application::Version();
    DeviceModel = device.Model;
    DeviceFamily = EnumName(device.Type);
    OsVersion = device.OperatingSystem;
}

const Culture& CommonSettings::ApplicationLocale() const {
    // The result is kept, so a preference changed later isn't noticed until `SetApplicationLocale`
    // is called with an empty value. If the preference doesn't parse and the device says "de-DE",
    // the answer is "de-DE".
    if (!_applicationLocale && InOstrel) {
        _applicationLocale = Culture::TryParse(PlayerSettings::GetString(GameLocalePref));
        if (!_applicationLocale) _applicationLocale = Culture::TryParse(SystemInfo::Device().Locale);
    }
    // Makes the dereference below valid in every case, also without an engine.
    if (!_applicationLocale) _applicationLocale = DefaultLocale;
    return *_applicationLocale;
}

void CommonSettings::SetAnalyticsMarket(std::optional<Talvera::AnalyticsMarket> market) {
    _analyticsMarket = market;
    // Replaces what `TakeDeviceFacts` found, and stays, since that runs only during construction.
    if (market == AnalyticsMarket::Facebook) DeviceFamily = "facebook-cloud-vm";
}

void CommonSettings::Overlay(const LooseValue& json) { Populate(*this, json, SettingsFields); }

// Writing the locale asks `ApplicationLocale`, so logging the settings also fixes the locale if it
// wasn't known yet.
std::string CommonSettings::ToString() const { return ToIndentedJson(WriteFields(*this, SettingsFields)); }

}  // namespace Talvera
