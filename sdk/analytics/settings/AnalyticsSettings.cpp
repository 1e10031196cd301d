#include "sdk/analytics/settings/AnalyticsSettings.h"

#include "engine/application/SystemInfo.h"
#include "sdk/analytics/settings/AnalyticsPrefs.h"
#include "sdk/common/json/JsonFields.h"
#include "sdk/common/settings/CommonSettings.h"
#include "serialization/loose/LooseJson.h"

namespace Talvera {
namespace {

using Settings = AnalyticsSettings;

/// Web requests can also reach files, which no server may point us to.
template <auto Member>
constexpr JsonField<Settings> EndpointField(std::string_view name) {
    return {name, ShownField<Member>(name).Write, [](const LooseValue& json, Settings& settings) {
                settings.*Member = HttpRequest::Get(FromJsonValue<std::string>(json)).Uri;
            }};
}

constexpr JsonField<Settings> SettingsFields[] = {
    EndpointField<&Settings::CollectorEndpointUri>("CollectorEndpointUri"),
    EndpointField<&Settings::SdkEndpointUri>("SdkEndpointUri"),
    Field<&Settings::LibraryVersions>("LibraryVersions"),
    Field<&Settings::DeviceIdPrecedence>("DeviceIdPrecedence"),
    Field<&Settings::UserIdPrecedence>("UserIdPrecedence"),
    Field<&Settings::AdvertisingIdPrecedence>("AdvertisingIdPrecedence"),
    Field<&Settings::SessionTimeoutMs>("SessionTimeoutMs"),
    Field<&Settings::MaxEventsPerRequest>("MaxEventsPerRequest"),
    Field<&Settings::IdleSendTimeoutMs>("IdleSendTimeoutMs"),
    Field<&Settings::MaxTimeBetweenSendMs>("MaxTimeBetweenSendMs"),
    Field<&Settings::MaxMemoryBytes>("MaxMemoryBytes"),
    Field<&Settings::MaxStorageBytes>("MaxStorageBytes"),
    Field<&Settings::HttpTimeoutMs>("HttpTimeoutMs"),
    Field<&Settings::CollectorMode>("CollectorMode"),
    Field<&Settings::LegacyAppInit>("LegacyAppInit"),
};

bool InEditor() {
    using enum RuntimePlatform;
    if (!CommonSettings::InOstrel) return false;
    const RuntimePlatform runtime = SystemInfo::Device().Runtime;
    return runtime == MacOsEditor || runtime == WindowsEditor || runtime == LinuxEditor;
}

}  // namespace

AnalyticsSettings::AnalyticsSettings() {
    const AnalyticsPrefs& prefs = AnalyticsPrefs::Instance();
    SessionTimeoutMs = prefs.SessionTimeout.count();
    MaxEventsPerRequest = prefs.MaxEventsPerMessageBox;
    IdleSendTimeoutMs = ToTimeoutMs(prefs.IdleSendTimeout);
    MaxTimeBetweenSendMs = ToTimeoutMs(prefs.MaxTimeBetweenSend);
    MaxMemoryBytes = prefs.MaxMemory.Bytes;
    MaxStorageBytes = prefs.MaxStorage.Bytes;
    HttpTimeoutMs = ToTimeoutMs(prefs.HttpTimeout);
    if (InEditor()) CollectorMode = AnalyticsCollectorMode::Pink;
}

void AnalyticsSettings::Overlay(const LooseValue& json) { Populate(*this, json, SettingsFields); }

std::string AnalyticsSettings::ToString() const { return ToIndentedJson(WriteFields(*this, SettingsFields)); }

}  // namespace Talvera
