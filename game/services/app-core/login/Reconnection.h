#pragma once

#include <cstdint>
#include <exception>
#include <optional>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace Havrel {

class Context;
class NetworkPopupController;
class ServerDispatcher;

/// Decides what follows when a session ends: nothing, a restart, or another login, with or without telling
/// the player first. Commands that are sent meanwhile wait for it.
class Reconnection final : public Trackable {
public:
    /// After a pause of this length the server has forgotten the session.
    static constexpr std::int64_t TirroDisconnectDelayMilliseconds = 540'000;
    /// A connection that is lost this soon after a pause, or before the server has answered after it, was
    /// lost during it, which is no news.
    static constexpr std::int64_t QuietMilliseconds = 1'999;

    Reconnection(Ref<Context> root, Ref<ServerDispatcher> dispatcher, Ref<NetworkPopupController> popups);

    bool IsUnderWay() const { return _reconnectionTask && !_reconnectionTask.IsCompleted(); }
    /// It is not to wait for itself: what it sends has to fail when its own connection is lost.
    bool IsLoggingIn() const noexcept { return _isLoggingIn; }

private:
    void OnApplicationPaused(bool paused);
    void Disconnected(const std::exception_ptr& reason);
    std::int64_t SinceResumed() const;
    /// Tells the player of the failure, if there is one, and logs in; and so on until there is a session.
    Task<> ShowPopupAndReconnect(std::exception_ptr failure);
    /// Tries again without a word when the device has slept meanwhile, and once when the line was cut. Gives
    /// what the player has to be told.
    Task<std::exception_ptr> Reconnect();
    Task<std::exception_ptr> LogIn();

    const Ref<Context> _root;
    const Ref<ServerDispatcher> _dispatcher;
    const Ref<NetworkPopupController> _popups;
    /// None passes while the device sleeps.
    std::int64_t _latestFrame;
    std::optional<std::int64_t> _timestampOnResumed;
    /// What the server is asked after a pause, to find out whether the connection has outlived it.
    Task<> _signOfLife;
    Task<> _reconnectionTask;
    bool _isLoggingIn = false;
};

}  // namespace Havrel
