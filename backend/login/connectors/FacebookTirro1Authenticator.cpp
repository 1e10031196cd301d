#include "backend/login/connectors/FacebookTirro1Authenticator.h"

#include <algorithm>

#include "backend/core/configuration/DisabledServices.h"
#include "backend/login/kits/Callbacks.h"
#include "serialization/loose/LooseJson.h"
#include "support/bytes/Base64.h"
#include "support/text/Text.h"
#include "support/time/WallClock.h"

namespace OvrinNet {
namespace {

constexpr std::string_view RequireAuthenticationDisabledKey = "REQUIREFBAUTHENTICATION";

using KitResult = ISocialNetworkKit::Result;

}  // namespace

FacebookTirro1Authenticator::FacebookTirro1Authenticator(Ref<DisabledServices> disabledServices,
                                                         Ref<ISocialNetworkKit> kit)
    : _disabledServices(std::move(disabledServices)), _kit(std::move(kit)) {}

bool FacebookTirro1Authenticator::IsAuthenticationTokenExpired(std::string_view token) {
    try {
        std::string payload(Split(token, '.').at(1));
        std::ranges::replace(payload, '_', '/');
        std::ranges::replace(payload, '-', '+');
        payload.append((4 - payload.size() % 4) % 4, '=');
        const auto expiry = ParseJson(AsText(FromBase64(payload)))["exp"].ToInteger();
        return !expiry || (WallClock::NowMs() + 999) / 1000 > *expiry;
    } catch (const std::exception&) {
        return true;
    }
}

Task<> FacebookTirro1Authenticator::InitializeAsync() {
    if (!_kit || _kit->IsInitialized()) co_return;
    co_await FromCallback([this](auto done) { _kit->Init(done); });
    _kit->SetAdvertiserTrackingEnabled(true);
    _kit->ActivateApp();
}

auto FacebookTirro1Authenticator::AuthenticateAsync() -> Task<Outcome> {
    if (!_kit || !_kit->IsInitialized())
        co_return Failure(Reason::NotInitialized, "Facebook SDK failed to initialize.");
    _bypassAuthentication = _disabledServices->IsDisabled(RequireAuthenticationDisabledKey);
    if (_bypassAuthentication) co_return std::nullopt;

    if (IsLoggedIn()) {
        if (const auto token = CurrentToken(); token && !token->UserId.empty() && !token->Text.empty())
            co_return std::nullopt;
        Logout();  // the session is one of the other kind of login
    }
    const KitResult result = co_await FromCallback<KitResult>(
        [this](auto done) { _kit->LogInWithReadPermissions(ReadPermissions, done); });
    if (result.IsCancelled) co_return Canceled();
    if (!result.Error.empty()) co_return Failure(Reason::Authentication, result.Error);
    if (!IsConnected())
        co_return Failure(Reason::Unknown, "Facebook SDK is not connected but returned no error.");
    co_return std::nullopt;
}

void FacebookTirro1Authenticator::Logout() {
    if (_kit && IsConnected()) _kit->LogOut();
}

std::optional<std::string> FacebookTirro1Authenticator::UserId() const {
    const auto token = CurrentToken();
    return token ? std::optional(token->UserId) : std::nullopt;
}

FacebookAuthenticationInformation FacebookTirro1Authenticator::GetAuthenticationInformation() const {
    const auto token = CurrentToken();
    if (!token) return {};
    if (IsLimitedLogin()) return {.ProviderId = token->UserId, .AuthenticationToken = token->Text};
    return {.ProviderId = token->UserId, .AccessToken = token->Text};
}

auto FacebookTirro1Authenticator::RevokeAllPermissionsAsync() -> Task<Outcome> {
    if (!IsLoggedIn()) co_return Failure(Reason::Revoke, "Not logged in to Facebook.");
    const KitResult result = co_await FromCallback<KitResult>(
        [this](auto done) { _kit->CallGraph("me/permissions", "DELETE", done); });
    if (!result.Error.empty()) co_return Failure(Reason::Revoke, result.Error);
    Logout();
    co_return std::nullopt;
}

void FacebookTirro1Authenticator::SetAdvertiserTrackingEnabled(bool enabled) {
    if (_kit) _kit->SetAdvertiserTrackingEnabled(enabled);
}

std::optional<ISocialNetworkKit::Token> FacebookTirro1Authenticator::CurrentToken() const {
    if (!_kit) return std::nullopt;
    return IsLimitedLogin() ? _kit->CurrentAuthenticationToken() : _kit->CurrentAccessToken();
}

}  // namespace OvrinNet
