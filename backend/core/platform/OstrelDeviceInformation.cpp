/*
 * Reads the device's details from the engine, and the advertising id from Google's Android
 * library. Model, id, country, network and system are asked for on each call, while the
 * advertising id is looked up once and kept.
 */
#include "backend/core/platform/OstrelDeviceInformation.h"

#include "engine/application/AndroidUtilities.h"
#include "engine/application/Application.h"
#include "engine/application/PlatformObject.h"
#include "engine/application/SystemInfo.h"
#include "support/text/Text.h"

namespace OvrinNet {

namespace {

// Without classes or an activity there is nothing to call, hence the empty result. The same comes
// back when the library gives no info or ad tracking is limited; info is tested first, since the
// second test calls into it.
std::string FetchAdvertisingId() {
    const auto classes = Application::Classes();
    if (!classes || !Application::CurrentActivity()) return {};
    const auto info = PlatformObject::As<std::shared_ptr<PlatformObject>>(
        classes->CallStatic("com.google.android.gms.ads.identifier.AdvertisingIdClient",
                            "getAdvertisingIdInfo", {AndroidUtilities::GetApplicationContext()}));
    if (!info || info->CallFor<bool>("isLimitAdTrackingEnabled")) return {};
    return info->CallFor<std::string>("getId");
}

}  // namespace

std::string OstrelDeviceInformation::DeviceModel() const { return SystemInfo::Device().Model; }
std::string OstrelDeviceInformation::DeviceUid() const { return SystemInfo::Device().UniqueId; }
std::string OstrelDeviceInformation::OstrelVersion() const { return std::string(Application::EngineVersion); }
std::string OstrelDeviceInformation::Country() const { return SystemInfo::Device().Country(); }

std::string OstrelDeviceInformation::NetworkProvider() const {
    switch (SystemInfo::InternetReachability()) {
        case InternetReachability::LocalAreaNetwork:
            return "WIFI";
        case InternetReachability::CarrierDataNetwork:
            return "MOBILE";
        case InternetReachability::NotReachable:
            break;
    }
    return "NONE";
}

// Keeps the first 20 UTF-16 units, not bytes: Android OS 13 / API-33 becomes Android OS 13 / API-.
// Shorter names stay whole.
std::string OstrelDeviceInformation::OperatingSystem() const {
    constexpr std::size_t MostCharacters = 20;
    return ToUtf8(ToUtf16(SystemInfo::Device().OperatingSystem).substr(0, MostCharacters));
}

// An empty result is kept too, so the slow lookup isn't repeated; a later change of the player's
// setting is noticed only by a new object.
std::string OstrelDeviceInformation::AdvertisingId() const {
    if (!_advertisingId) _advertisingId = FetchAdvertisingId();
    return *_advertisingId;
}

}  // namespace OvrinNet
