#include "backend/login/kits/ScriptedKits.h"

#include "backend/core/configuration/Configuration.h"

namespace OvrinNet {

SignInScript::SignInScript(const Configuration& configuration, std::string_view method)
    : User(configuration.GetObjectOrDefault<OrderedDictionary<std::string, std::string>>("ScriptedUsers")
               .TryGet(method)
               .value_or("")) {}

std::string SignInScript::SignIn() {
    if (Cancels) return {};
    _signedIn = User;
    return User.empty() ? "Nobody is signed in on this device." : "";
}

void ScriptedSocialNetworkKit::Init(std::function<void()> done) {
    _isInitialized = true;
    done();
}

std::optional<ISocialNetworkKit::Token> ScriptedSocialNetworkKit::CurrentAccessToken() const {
    if (!IsLoggedIn()) return std::nullopt;
    return Token{_signedIn, ScriptedTokenOf(_signedIn)};
}

void ScriptedGameServicesKit::Authenticate(std::function<void(bool, const std::string&)> done) {
    const std::string error = SignIn();
    done(IsAuthenticated(), error);
}

std::vector<ServiceDefinition> ScriptedKits() {
    return {
        ServiceOf<ScriptedSocialNetworkKit, Configuration>().As<ISocialNetworkKit>(),
        ServiceOf<ScriptedGameServicesKit, Configuration>().As<IGameServicesKit>(),
    };
}

}  // namespace OvrinNet
