#pragma once

#include "sdk/futures/CommonAppBehavior.h"

namespace Talvera {

struct AppState {
    bool Paused = false;
};

/// Pause and resume as one event. New code listens to the `CommonAppBehavior` itself.
class AppStateMonitor final : public Trackable {
public:
    explicit AppStateMonitor(CommonAppBehavior& app) {
        app.OnPause += {this, [this] { AppStateHandler(_state = {.Paused = true}); }};
        app.OnResume += {this, [this] { AppStateHandler(_state = {.Paused = false}); }};
    }

    AppState State() const noexcept { return _state; }

    Event<AppState> AppStateHandler;

private:
    AppState _state;
};

}  // namespace Talvera
