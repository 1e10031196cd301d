#pragma once

#include <memory>

#include "core/routines/Routine.h"
#include "runtime-kit/hook/HookEvent.h"

namespace Ostrel {
class Coroutine;
}

namespace Brannoc {

/// Where the engine's frame and the life of the application reach the game. What works every frame registers
/// here instead of having an engine component of its own. Main thread only.
class RuntimeHook {
public:
    static HookEvent<bool> OnApplicationFocused;
    static HookEvent<bool> OnApplicationPaused;
    static HookEvent<> OnApplicationQuits;
    static HookEvent<> OnUpdate;
    static HookEvent<> OnLateUpdate;
    static HookEvent<> OnFixedUpdate;

    /// From here on the events are raised. Does nothing while the hook is there.
    static void Initialize();

    /// Drops all handlers, actions and routines. The routines end with the frame.
    static void Deinitialize();

    /// While disabled no event is raised and no action runs; routines go on.
    static void Enable();
    static void Disable();

    /// Runs the action once, in the next frame, after the handlers of `OnUpdate`.
    static void ExecuteNextFrame(Handler<> action);

    /// Runs the routine with the frames, the first step at once. The handle is empty for an empty routine and
    /// without the hook.
    static std::shared_ptr<Coroutine> StartCoroutine(Routine routine);
    static void StopCoroutine(const std::shared_ptr<Coroutine>& coroutine);

    /// Logs what is registered and running.
    static void PrintAllRegisteredCallBacks();
    static void PrintActiveCoroutines();
};

}  // namespace Brannoc
