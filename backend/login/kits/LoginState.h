#pragma once

#include "core/Namespaces.h"

namespace OvrinNet {

/// How far a bridge to the system's sign-in has got.
enum class LoginState { Uninitialized, Authenticated, Failed, Cancelled, Connecting };

inline constexpr const char* PlatformNotSupported = "Platform not supported!";

}  // namespace OvrinNet
