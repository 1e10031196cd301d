#pragma once

#include <exception>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// What the player is told has gone wrong with his login or connection.
enum class NetworkError {
    PermBan,
    TempBan,
    Manifest,
    DiskSpace,
    AlreadyAdded,
    SSL,
    Facebook,
    Login,
    Bump,
    Disconnect,
    BadConnect
};

/// `Disconnect`, and a warning in the log, for a failure that has no words of its own.
NetworkError NetworkErrorOf(const std::exception_ptr& failure);

std::string TitleKeyOf(NetworkError error);
std::string DescriptionKeyOf(NetworkError error);

}  // namespace Havrel
