#pragma once

#include <optional>

#include "backend/core/information/IDeviceInformation.h"
#include "core/life/Trackable.h"

namespace OvrinNet {

/// The device as the engine knows it.
class OstrelDeviceInformation final : public Trackable, public IDeviceInformation {
public:
    std::string DeviceModel() const override;
    std::string DeviceUid() const override;
    std::string NetworkProvider() const override;
    std::string OperatingSystem() const override;
    std::string OstrelVersion() const override;
    std::string Country() const override;
    /// Only a phone has one, and only if the player allows it. The first call may take long.
    std::string AdvertisingId() const override;
    std::string VendorId() const override { return {}; }

private:
    mutable std::optional<std::string> _advertisingId;
};

}  // namespace OvrinNet
