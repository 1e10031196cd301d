#pragma once

#include "engine/application/PlatformObject.h"
#include "sdk/common/platform/PlatformIdentifiers.h"

namespace Talvera {

class GooglePlatformIdentifiersNative final : public PlatformIdentifiersNative {
public:
    GooglePlatformIdentifiersNative(std::shared_ptr<PlatformObject> activity,
                                    std::shared_ptr<PlatformClasses> classes)
        : _activity(std::move(activity)), _classes(std::move(classes)) {}

    DeviceId ReadDeviceId() override;
    /// Unknown when the player has limited tracking, or when asking fails.
    AdvertisingId ReadAdvertisingId() override;

private:
    const std::shared_ptr<PlatformObject> _activity;
    const std::shared_ptr<PlatformClasses> _classes;
};

}  // namespace Talvera
