/*
 * Answers the two information interfaces without asking the engine or the machine. What the
 * platform class returns is constant: whatever machine runs it, it counts as Linux, for which the
 * getters of IPlatformInformation give build code l and asset key LINUX.
 */
#pragma once

#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/information/IPlatformInformation.h"
#include "core/life/Trackable.h"
#include "support/bytes/Guid.h"

// What a program without the engine says of itself.

namespace OvrinNet {

class StandaloneDeviceInformation final : public Trackable, public IDeviceInformation {
public:
    std::string DeviceModel() const override { return "PC"; }
    std::string DeviceUid() const override { return Guid().ToString(); }
    // OstrelDeviceInformation gives WIFI, MOBILE or NONE instead.
    std::string NetworkProvider() const override { return "LAN"; }
    std::string OperatingSystem() const override { return "Unknown"; }
    std::string OstrelVersion() const override { return "0.0"; }
    std::string Country() const override { return "CA"; }
    std::string AdvertisingId() const override { return {}; }
    std::string VendorId() const override { return {}; }
};

class StandalonePlatformInformation final : public Trackable, public IPlatformInformation {
public:
    PlatformKind Platform() const override { return PlatformKind::Standalone; }
    OvrinNet::OperatingSystem OperatingSystem() const override { return OperatingSystem::Linux; }
    // The backend's names depend on this only for Android, so with Linux it has no effect on them.
    OvrinNet::AndroidEnvironment AndroidEnvironment() const override { return AndroidEnvironment::None; }
    OvrinNet::Language Language() const override { return Language::English; }
};

}  // namespace OvrinNet
