#pragma once

#include <string_view>

#include "backend/core/information/Language.h"

namespace OvrinNet {

enum class PlatformKind { Standalone, Player, Editor };
enum class OperatingSystem { iOS, Android, Windows, macOS, Linux };
enum class AndroidEnvironment { None, Google, Amazon };

/// What kind of machine and program the client runs in, and what the backend calls that.
class IPlatformInformation {
public:
    virtual ~IPlatformInformation() = default;

    virtual PlatformKind Platform() const = 0;
    virtual OvrinNet::OperatingSystem OperatingSystem() const = 0;
    virtual OvrinNet::AndroidEnvironment AndroidEnvironment() const = 0;
    virtual OvrinNet::Language Language() const = 0;

    std::string_view ToAssetKey() const;
    std::string_view ToConfigSuffix() const;
    std::string_view ToBuildCode() const;
    std::string_view ToStoreIdentifier() const;
    std::string_view ToSubGameKey() const;
};

}  // namespace OvrinNet
