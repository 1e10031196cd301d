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

/// Whether the player may choose among them. A child only plays as a guest.
bool HasChoiceOfMethods(Context& root);

[[noreturn]] void ThrowNotSupported(LoginType type);

}  // namespace Havrel
