/*
 * Keeps one table that ties each login type to a backend identifier and to a function that fetches
 * the matching service from a context. Lookups by type and by identifier both search that table,
 * so a new way to sign in needs a row there. An unknown type throws, while an unknown identifier
 * falls back to `Visitor`.
 */
#include "game/services/app-core/login/SignInMethods.h"

#include <algorithm>
#include <fmt/format.h>

#include "backend/login/methods/LoginMethods.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"

namespace Havrel {
namespace {

struct Method {
    LoginType Type;
    std::string_view Identifier;
    Ref<OvrinNet::LoginService> (*Resolve)(Context&);
};

// The lambda captures nothing, so it converts to a plain function pointer and the table can be
// `constexpr`. The service itself is looked up at each call.
template <class Service>
constexpr Method MethodOf(LoginType type) {
    return {type, Service::Id,
            [](Context& root) -> Ref<OvrinNet::LoginService> { return root.GetBinding<Service>(); }};
}

constexpr std::array Methods{
    MethodOf<OvrinNet::Visitor>(LoginType::Visitor),
    MethodOf<OvrinNet::Facebook>(LoginType::Facebook),
    MethodOf<OvrinNet::Google>(LoginType::GooglePlay),
    MethodOf<OvrinNet::GameCenter>(LoginType::GameCenter),
    MethodOf<OvrinNet::Apple>(LoginType::SignInWithApple),
};

const Method& Find(LoginType type) {
    const auto method = std::ranges::find(Methods, type, &Method::Type);
    if (method == Methods.end()) ThrowNotSupported(type);
    return *method;
}

}  // namespace

Ref<OvrinNet::LoginService> SignInServiceOf(Context& root, LoginType type) {
    return Find(type).Resolve(root);
}

std::string_view IdentifierOf(LoginType type) { return Find(type).Identifier; }

LoginType LoginTypeOf(std::string_view identifier) {
    const auto method = std::ranges::find(Methods, identifier, &Method::Identifier);
    return method == Methods.end() ? LoginType::Visitor : method->Type;
}

// The GDPR and COPPA check comes first, so when it holds no service is resolved. `Visitor` and
// `GameCenter` don't count as a choice.
bool HasChoiceOfMethods(Context& root) {
    using enum LoginType;
    return !CoppaGdprUtil::GetIsGdprOrCoppa() &&
           std::ranges::any_of(std::array{Facebook, GooglePlay, SignInWithApple},
                               [&](LoginType type) { return SignInServiceOf(root, type)->IsValid(); });
}

void ThrowNotSupported(LoginType type) {
    throw NotSupportedException(fmt::format("Login type '{}' is not supported", static_cast<int>(type)));
}

}  // namespace Havrel
