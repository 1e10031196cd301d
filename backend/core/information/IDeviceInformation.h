#pragma once

#include <string>

#include "core/Namespaces.h"

namespace OvrinNet {

/// What a login tells the server of the device. What isn't known is empty.
class IDeviceInformation {
public:
    virtual ~IDeviceInformation() = default;

    virtual std::string DeviceModel() const = 0;
    virtual std::string DeviceUid() const = 0;
    virtual std::string NetworkProvider() const = 0;
    virtual std::string OperatingSystem() const = 0;
    virtual std::string OstrelVersion() const = 0;
    virtual std::string Country() const = 0;
    virtual std::string AdvertisingId() const = 0;
    virtual std::string VendorId() const = 0;
};

}  // namespace OvrinNet
