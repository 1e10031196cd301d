#pragma once

#include <string_view>

#include "core/life/Ref.h"
#include "game/services/app-core/login/LoginType.h"

namespace OvrinNet {
class LoginService;
}

namespace Havrel {

class Context;

/// The backend's service for a way to sign in.
Ref<OvrinNet::LoginService> SignInServiceOf(Context& root, LoginType type);

/// `Visitor` for an identifier that no service has.
LoginType LoginTypeOf(std::string_view identifier);
std::string_view IdentifierOf(LoginType type);

[[noreturn]] void ThrowNotSupported(LoginType type);

}  // namespace Havrel
