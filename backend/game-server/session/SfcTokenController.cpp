/*
 * Keeps the token that the server pushes, in memory and in the preferences, and lets callers wait
 * for it. The connection's events drive the wait: connecting starts a new one, and a token, a
 * bump, a disconnection or the timeout ends it. All these endings go through `EndWait()`.
 */
#include "backend/game-server/session/SfcTokenController.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/session/SfcToken.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/storage/Preferences.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

namespace {

constexpr std::string_view TokenKey = "TokenHash";
constexpr std::string_view ExpirationKey = "TokenExpiration";

}  // namespace

SfcTokenController::SfcTokenController(Ref<BackendClock> clock, Ref<NetworkBehaviorInformation> behavior,
                                       Ref<Preferences> preferences, Ref<SfcEndpoint> endpoint,
                                       Ref<SfcToken> token)
    : _clock(std::move(clock)),
      _behavior(std::move(behavior)),
      _preferences(std::move(preferences)),
      _token(std::move(token)) {
    // On a first run nothing is stored, and the token starts empty with expiration 0.
    _token->Set(_preferences->TryGet<std::string>(TokenKey).value_or(""),
                _preferences->TryGet<std::int64_t>(ExpirationKey).value_or(0));
    endpoint->ConnectivityChanged() += Bind<&SfcTokenController::OnConnectivityChanged>(this);
    endpoint->RegisterEventCallback<GameUpdateToken>(Bind<&SfcTokenController::OnToken>(this));
    endpoint->RegisterEventCallback<ThirdPartyBumpResponse>(
        {this, [this](const ThirdPartyBumpResponse&) { EndWait(TokenResult{.ThirdPartyBumped = true}); }});
}

Task<TokenResult> SfcTokenController::WaitForTokenAsync() {
    if (!_completion) {
        return FromException<TokenResult>(std::make_exception_ptr(
            InvalidOperationException("There is no connection whose token could come.")));
    }
    const auto timeout = _behavior->SfcWaitForTokenTimeout();
    // A token may have come before anyone asked; then no deadline is needed and the finished task
    // is returned. A further call during the wait replaces the deadline, so the time counts from
    // the latest call.
    if (timeout && !_completion->Task().IsCompleted())
        _deadline = _clock->After(*timeout, [this] { EndWait(std::nullopt); });
    return _completion->Task();
}

void SfcTokenController::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
    if (change.State == SfcConnectivityState::Connecting) {
        // `EndWait()` acts on whatever completion is current, so an old deadline left running
        // would cancel the wait of the new connection.
        _deadline.reset();
        _completion = TaskCompletionSource<TokenResult>();
    } else if (change.State == SfcConnectivityState::Disconnected &&
               !FailureAs<DisconnectionBumpException>(change.Exception)) {
        // After a bump the wait stays open, so that a `ThirdPartyBumpResponse` can still give the
        // reason.
        EndWait(std::nullopt);
    }
}

void SfcTokenController::OnToken(const GameUpdateToken& pushed) {
    _token->Set(pushed.Token);
    // Read back from `_token`, as the push supplies the text and the expiration comes from there.
    // Both are saved before the waiters go on.
    _preferences->Set(TokenKey, _token->Token());
    _preferences->Set(ExpirationKey, _token->Expiration());
    _preferences->SaveToDisk();
    EndWait(TokenResult{.TokenUpdated = true});
}

// No result means cancellation. A finished wait keeps its first outcome, so a second token on the
// same connection updates the store but not the result.
void SfcTokenController::EndWait(std::optional<TokenResult> result) {
    _deadline.reset();
    // A copy: who waits may connect anew.
    if (const auto completion = _completion)
        result ? completion->TrySetResult(*result) : completion->TrySetCanceled();
}

}  // namespace OvrinNet
