/*
 * Restores a lost connection by running the login steps again. A disconnection ends in one of
 * three ways: it is ignored, restarts the client, or starts a single reconnection task that the
 * dispatcher is told of. That task alternates between error popup and new tries until one
 * succeeds. Losses soon after the app was resumed are handled quietly, which rests on the time of
 * the last frame, the time of resuming and a heartbeat sent then.
 */
#include "game/services/app-core/login/Reconnection.h"

#include <fmt/format.h>

#include "backend/game-server/IGameServer.h"
#include "backend/login/flow/Bootstrap.h"
#include "backend/login/methods/CredentialManager.h"
#include "data/HeartbeatRequest.h"
#include "data/HeartbeatResponse.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/login/ConnectionExceptions.h"
#include "game/services/app-core/popups/NetworkPopupController.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace Havrel {

using namespace OvrinNet;

namespace {

constexpr double SecondsBetweenTries = 0.3;

/// As far as the player would be told.
bool IsCutOff(const std::exception_ptr& failure) {
    const NetworkError error = NetworkErrorOf(failure);
    return error == NetworkError::Disconnect || error == NetworkError::BadConnect;
}

}  // namespace

Reconnection::Reconnection(Ref<Context> root, Ref<ServerDispatcher> dispatcher,
                           Ref<NetworkPopupController> popups)
    : _root(std::move(root)),
      _dispatcher(std::move(dispatcher)),
      _popups(std::move(popups)),
      _latestFrame(TimeUtil::GetUtcUnixTimestampMs()) {
    _root->GetBinding<Bootstrap>()->Disconnected += Bind<&Reconnection::Disconnected>(this);
    // No frames run while the app is suspended, so on resuming this still tells when it was last
    // active.
    RuntimeHook::OnUpdate += {this, [this] { _latestFrame = TimeUtil::GetUtcUnixTimestampMs(); }};
    RuntimeHook::OnApplicationPaused += Bind<&Reconnection::OnApplicationPaused>(this);
}

void Reconnection::OnApplicationPaused(bool paused) {
    HvLogger::LogHvInfo(fmt::format("OnApplicationPaused: {}", paused ? "True" : "False"));
    if (paused) return;
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    // Set before the disconnection below, so that `Disconnected` finds a fresh resume and
    // reconnects without an error popup.
    _timestampOnResumed = now;
    if (now - _latestFrame < TirroDisconnectDelayMilliseconds) {
        // After a short pause the connection may look open and yet be dead. The request is kept so
        // that `Disconnected` can see whether it was answered.
        if (_dispatcher->IsConnected() && !IsUnderWay()) _signOfLife = _dispatcher->Send(HeartbeatRequest());
        return;
    }
    HvLogger::LogHvInfo("Manually disconnecting due to inactivity.");
    _root->GetBinding<IGameServer>()->Disconnect(std::make_exception_ptr(DisconnectionException()));
}

void Reconnection::Disconnected(const std::exception_ptr& cause) {
    const std::exception_ptr reason = cause ? cause : std::make_exception_ptr(DisconnectionException());
    HvLogger::LogHvInfo(fmt::format("Received disconnection with reason {}", TypeNameOf(reason)));
    if (IsAnyOf<DisconnectionInternalAccountSwitchException>(reason)) return;
    if (IsAnyOf<DisconnectionManualException, AllCredentialRemovedException,
                DisconnectionManualAccountSwitchException, GameOutOfSyncException>(reason)) {
        return _root->GetBinding<IStartUp>()->ReBootstrap();
    }
    // The one under way notices by itself.
    if (IsUnderWay()) return;

    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    const std::int64_t sinceResumed = SinceResumed();
    HvLogger::LogHvInfo(
        fmt::format("Timestamp on disconnect: {}, Timestamp since last resumed: {}", now, sinceResumed));
    // Taken out of the member, so that one heartbeat bears on one disconnection only.
    const Task<> signOfLife = std::exchange(_signOfLife, {});
    // Still running, failed and cancelled all count as unheard: the connection had most likely
    // gone while the app was paused.
    const bool isUnheard = signOfLife && signOfLife.Status() != TaskStatus::RanToCompletion;
    const bool isQuiet = isUnheard || (_timestampOnResumed && sinceResumed <= QuietMilliseconds);
    HvLogger::LogHvInfo(
        isQuiet ? fmt::format("Disconnected at {}, which is {}ms since last resume, auto-reconnecting.", now,
                              sinceResumed)
                : fmt::format("Disconnected at {}, showing the disconnection popup.", now));
    // A null reason skips the first error popup and goes straight to a try. Should that fail, the
    // player is told before the next.
    _reconnectionTask = ShowPopupAndReconnect(isQuiet ? nullptr : reason);
    _dispatcher->SetPendingReconnection(_reconnectionTask);
    Forget(_reconnectionTask);
}

std::int64_t Reconnection::SinceResumed() const {
    // Before any resume this counts from 0 and is huge, so decisions check `_timestampOnResumed`
    // as well.
    return TimeUtil::GetElapsedMs(_timestampOnResumed.value_or(0));
}

Task<> Reconnection::ShowPopupAndReconnect(std::exception_ptr failure) {
    // Not from within the event: the backend is still tidying up.
    co_await DelayOneFrame();
    try {
        do {
            if (failure) co_await _popups->ExecuteErrorPopup(failure);
            failure = co_await Reconnect();
        } while (failure);
    } catch (const DoNotReconnectException&) {
        HvLogger::LogHvInfo("Reconnection flow was aborted.");
        // Whoever awaits the task sees a cancellation, not an error to report.
        throw TaskCanceledException();
    }
}

Task<std::exception_ptr> Reconnection::Reconnect() {
    const OpenPopup popup = _popups->ShowReconnectPopup();
    HvLogger::LogHvInfo("Starting the reconnection flow");
    std::exception_ptr failure;
    bool mayFlicker = true;
    while (true) {
        const std::int64_t begun = TimeUtil::GetUtcUnixTimestampMs();
        failure = co_await LogIn();
        if (!failure) break;
        // True if the app was resumed during this try or shortly before its end, as the failure
        // then says little about the network.
        const bool hasSlept =
            _timestampOnResumed && (*_timestampOnResumed >= begun || SinceResumed() <= QuietMilliseconds);
        // The exchange comes first, so the allowance is spent by the first failure of whatever
        // kind. A first `BadConnect` is tried again; a second one without a recent resume goes to
        // the player.
        const bool hasFlickered = std::exchange(mayFlicker, false) && IsCutOff(failure);
        if (!hasSlept && !hasFlickered) break;
        co_await Delay(SecondsBetweenTries);
    }
    // Closed before returning, as the caller may open the error popup next.
    popup.Close();
    co_return failure;
}

Task<std::exception_ptr> Reconnection::LogIn() {
    std::exception_ptr failure;
    // `LoginService` asks for this: while it is set, a failed login is thrown to here instead of
    // being shown there.
    _isLoggingIn = true;
    try {
        co_await _root->GetBinding<IStartUp>()->RunReloginBootstrap();
        // The steps may end without an exception although the connection has dropped again, which
        // must not pass for success.
        if (!_dispatcher->IsConnected()) throw DisconnectionException();
    } catch (const OperationCanceledException&) {
        throw;  // the game ends or starts anew
    } catch (const DoNotReconnectException&) {
        throw;
    } catch (const Exception&) {
        failure = std::current_exception();
        HvLogger::LogHvWarning("The reconnection has failed: " + Describe(failure));
        // A login without a session would refuse the next one.
        _root->GetBinding<IGameServer>()->Disconnect();
    }
    _isLoggingIn = false;
    co_return failure;
}

}  // namespace Havrel
