/*
 * Builds the user agent once, in the constructor, and hands out that string from then on. Both
 * branches append to the same start, which ends in a space for that reason.
 */
#include "backend/http/protocols/UserAgentProvider.h"

#include <fmt/format.h>

#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/information/IPlatformInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "core/errors/EnumName.h"
#include "engine/application/SystemInfo.h"

namespace OvrinNet {

UserAgentProvider::UserAgentProvider(Ref<BuildInformation> build, Ref<NetworkInformation> network,
                                     Ref<IDeviceInformation> device, Ref<IPlatformInformation> platform)
    : _userAgent(
          fmt::format("{}/{} OvrinNet/{} ", build->GameKey, network->BuildCode, build->FrameworkVersion)) {
    if (platform->Platform() == PlatformKind::Standalone) {
        _userAgent += fmt::format("{} Cpp/{}", EnumName(platform->OperatingSystem()), __cplusplus);
    } else {
        std::string system = SystemInfo::Device().OperatingSystem;  // a login's is cut short
        // Parentheses enclose comments in a user agent header, so a name such as "Android OS 14
        // (API 34)" goes in as "Android OS 14 API 34".
        std::erase_if(system, [](char letter) { return letter == '(' || letter == ')'; });
        _userAgent += fmt::format("{} Ostrel/{}", system, device->OstrelVersion());
    }
}

}  // namespace OvrinNet
