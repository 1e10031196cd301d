#pragma once

#include <string>

#include "core/events/Event.h"
#include "core/life/Trackable.h"

namespace Talvera {

/// Tells the SDK of frames, of the app's pauses and of messages from the platform. By itself it knows of
/// nothing but calls of `Pause` and `Resume`.
class CommonAppBehavior : public Trackable {
public:
    bool IsPaused() const noexcept { return _isPaused; }

    void Pause() {
        if (!std::exchange(_isPaused, true)) OnPause();
    }
    void Resume() {
        if (std::exchange(_isPaused, false)) OnResume();
    }

    Event<> OnUpdate;
    Event<> OnLateUpdate;
    Event<> OnFixedUpdate;
    Event<> OnPause;
    Event<> OnResume;
    Event<std::string> OnNativeMessage;

private:
    bool _isPaused = false;
};

}  // namespace Talvera
