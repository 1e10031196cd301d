#pragma once

#include <memory>

#include "engine/application/Platform.h"

namespace Ostrel {

struct Engine;

/// Runs the game frame by frame, each when the program or a test asks for it. There is one at a time. It owns
/// the scenes, and the engine's time, settings and so on begin anew with it.
class FrameLoop {
public:
    explicit FrameLoop(Platform platform = {});
    ~FrameLoop();

    /// Runs one frame that lasts that long in real time. A `SimulatedDate` moves on with it.
    void Step(double seconds);

    /// Tells the components what happened to the application.
    void SetFocus(bool hasFocus);
    void SetPaused(bool isPaused);
    void ActivateDeepLink(const std::string& url);
    void WarnOfLowMemory();

    /// False once the game has quit.
    bool IsRunning() const noexcept;

private:
    const std::unique_ptr<Engine> _engine;
};

}  // namespace Ostrel
