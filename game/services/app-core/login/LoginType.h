#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// The ways to sign in.
enum class LoginType { Visitor, Facebook, GooglePlay, GameCenter, SignInWithApple };

}  // namespace Havrel
