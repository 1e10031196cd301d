/*
 * Answers the social layer's questions by looking up the service in the root context on each call,
 * and keeps no answer. What `GetBinding` gives is used unchecked, so those services have to be
 * bound before they are needed; the two behind `GetGameServicesName` may be absent.
 */
#include "game/services/social/SocialServiceMediator.h"

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/core/time/TirroTime.h"
#include "backend/login/kits/IGameServicesKit.h"
#include "backend/login/methods/LoginMethods.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/ISocialNavigation.h"

namespace Havrel {

ISocialNavigation& SocialServiceMediator::Navigation() const {
    return *_root->GetBinding<ISocialNavigation>();
}

std::int64_t SocialServiceMediator::GetAccountId() const {
    return _root->GetBinding<OvrinNet::AccountInformation>()->AccountId();
}

DateTime SocialServiceMediator::GetCurrentNetworkDateTime() const {
    return _root->GetBinding<OvrinNet::TirroTime>()->GetCurrentOrDefault();
}

bool SocialServiceMediator::IsServiceDisabled(std::string_view service) const {
    return _root->GetBinding<OvrinNet::DisabledServices>()->IsDisabled(service);
}

std::string SocialServiceMediator::GetGameServicesName() const {
    const auto method = _root->TryGetBinding<OvrinNet::Google>();
    const auto kit = _root->TryGetBinding<OvrinNet::IGameServicesKit>();
    // Null is ruled out before the state is read: without the login method or the kit the name is
    // empty, as it is while the credentials aren't connected.
    const bool isSignedIn =
        method && kit && method->CredentialState() == OvrinNet::CredentialState::Connected;
    return isSignedIn ? kit->UserName() : "";
}

}  // namespace Havrel
