#include "sdk/common/platform/GooglePlatformIdentifiersNative.h"

#include "sdk/common/logging/Logger.h"

namespace Talvera {
namespace {
constexpr Logger GoogleLog("Talvera.CommonSdk.Platform.Ostrel.GooglePlatformIdentifiersNative");
}

DeviceId GooglePlatformIdentifiersNative::ReadDeviceId() {
    const PlatformObject::Value id =
        _classes->CallStatic("android.provider.Settings$Secure", "getString",
                             {_activity->Call("getContentResolver", {}), "android_id"});
    return DeviceId::Create(DeviceIdType::AndroidId, PlatformObject::As<std::string>(id));
}

AdvertisingId GooglePlatformIdentifiersNative::ReadAdvertisingId() {
    try {
        const auto info = PlatformObject::As<std::shared_ptr<PlatformObject>>(
            _classes->CallStatic("com.google.android.gms.ads.identifier.AdvertisingIdClient",
                                 "getAdvertisingIdInfo", {_activity}));
        if (!info) throw NullReferenceException();
        if (info->CallFor<bool>("isLimitAdTrackingEnabled")) return {};
        return AdvertisingId::Create(AdvertisingIdType::GoogleAdvertisingId,
                                     info->CallFor<std::string>("getId"));
    } catch (const std::exception& failure) {
        GoogleLog.Error("Failed getting Android advertising id: {0}", failure.what());
        return {};
    }
}

}  // namespace Talvera
