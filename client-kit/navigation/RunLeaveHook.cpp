/*
 * Steps a leave hook under guard, passing on what it yields.
 */
#include "client-kit/navigation/RunLeaveHook.h"

#include "engine/loop/Guarded.h"
#include "runtime-kit/hook/EnumeratorExtensions.h"

namespace Brannoc {

Routine RunLeaveHook(std::function<Routine()> hook) {
    Routine running;
    // Even the call that makes the routine may throw. Then `running` stays empty and the loop ends
    // at once.
    Guarded([&] { running = ToRecursive(hook()); });
    const auto goesOn = [&] {
        bool hasMoved = false;
        Guarded([&] { hasMoved = running && running.MoveNext(); });
        return hasMoved;
    };
    while (goesOn())
        co_yield running.Current();
}

}  // namespace Brannoc
