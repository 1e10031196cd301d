/*
 * Fills the crash keys whose values come from the device or must be turned into text, and passes
 * them to Set.
 */
#include "game/services/app-core/diagnostics/CrashKeys.h"

#include "backend/core/information/IDeviceInformation.h"
#include "engine/application/SystemInfo.h"

namespace Havrel::CrashKeys {

void SetStartupCustomKeys(OvrinNet::IDeviceInformation& device) {
    Set("installerName", "");  // no store has installed a desktop's client
    Set("os_version", SystemInfo::Device().OperatingSystem);
    Set("country", device.Country());
    Set("device_uid", device.DeviceUid());
    Set("network_provider", device.NetworkProvider());
}

// Needs no IDeviceInformation, so it can be called apart from the startup keys.
void SetMemorySize() {
    Set("graphics_memory_size", std::to_string(SystemInfo::GraphicsMemorySize()));
    Set("system_memory_size", std::to_string(SystemInfo::SystemMemorySize()));
}

void SetPlayerLevel(int level) { Set("player_level", std::to_string(level)); }

}  // namespace Havrel::CrashKeys
