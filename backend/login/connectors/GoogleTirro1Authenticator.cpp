#include "backend/login/connectors/GoogleTirro1Authenticator.h"

#include "backend/core/information/BuildInformation.h"
#include "backend/login/kits/Callbacks.h"
#include "backend/login/kits/LoginState.h"
#include "engine/application/AndroidUtilities.h"
#include "engine/application/PlatformObject.h"
#include "runtime-kit/tasks/WaitTaskOrCancel.h"

namespace OvrinNet {
namespace {

/// The kit remembers that the player has once declined, and would never ask again.
void DisableCancelCheck() {
    using Object = std::shared_ptr<PlatformObject>;
    const std::string key = "TokenFragment.userDeclined";
    const Object activity = AndroidUtilities::GetActivity();
    const Object preferences =
        activity ? activity->CallFor<Object>("getPreferences", {std::int64_t{0}}) : nullptr;
    if (!preferences || !preferences->CallFor<bool>("getBoolean", {key, false})) return;
    if (const Object editor = preferences->CallFor<Object>("edit")) {
        editor->Call("putBoolean", {key, false});
        editor->Call("apply", {});
    }
}

}  // namespace

GoogleTirro1Authenticator::GoogleTirro1Authenticator(Ref<BuildInformation> build, Ref<IGameServicesKit> kit)
    : _isDevelopment(build->IsDevelopment), _kit(std::move(kit)) {}

Task<> GoogleTirro1Authenticator::InitializeAsync() {
    // The kit's log shows tokens.
    if (_kit && !std::exchange(_isInitialized, true)) _kit->Activate({.IsDebugLogEnabled = _isDevelopment});
    return CompletedTask();
}

auto GoogleTirro1Authenticator::AuthenticateAsync() -> Task<Outcome> {
    if (!_kit) co_return Failure(Reason::Authentication, PlatformNotSupported);
    if (IsConnected()) {
        if (co_await FromCallback<bool>([this](auto done) { _kit->GetToken(done); })) co_return std::nullopt;
        _kit->SignOut();
        co_return Failure(Reason::Token, "GooglePlayGames's GetToken failed.");
    }

    DisableCancelCheck();
    const auto [isSignedIn, error] = co_await FromCallback<std::pair<bool, std::string>>([this](auto done) {
        _kit->Authenticate([done](bool success, const std::string& text) { done(std::pair(success, text)); });
    });
    if (isSignedIn) co_return std::nullopt;
    _kit->SignOut();
    co_return _kit->IsCancelled() ? Canceled() : Failure(Reason::Authentication, error);
}

void GoogleTirro1Authenticator::Logout() {
    if (IsConnected()) _kit->SignOut();
}

std::optional<std::string> GoogleTirro1Authenticator::UserId() const {
    return _kit ? std::optional(_kit->UserId()) : std::nullopt;
}

Task<GoogleAuthenticationInformation> GoogleTirro1Authenticator::GetAuthenticationInformationAsync(
    CancellationToken token) {
    if (!_kit) throw NotSupportedException(PlatformNotSupported);
    const std::string userId = _kit->UserId();
    if (!std::exchange(_hasUsedFirstCode, true))
        co_return GoogleAuthenticationInformation{userId, _kit->GetServerAuthCode()};

    const auto askForAnother = [&] {
        const TaskCompletionSource<std::string> code;
        _kit->GetAnotherServerAuthCode([code](const std::string& text) { code.TrySetResult(text); });
        return WaitTaskOrCancel::WaitAsync(code, token);
    };
    std::string code = co_await askForAnother();
    co_return GoogleAuthenticationInformation{userId, std::move(code)};
}

}  // namespace OvrinNet
