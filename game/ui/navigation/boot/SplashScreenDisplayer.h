#pragma once

#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "core/tasks/Task.h"

namespace Havrel {

/// Shows the game's name alone for a moment, as a phone does before a game's first scene.
class SplashScreenDisplayer final : public Trackable {
public:
    static constexpr float Seconds = 2;

    Routine Display();
    /// For those who wait for it without running it.
    Task<> WhenFinished() const { return _finished.Task(); }

private:
    const TaskCompletionSource<> _finished;
};

}  // namespace Havrel
