/*
 * Builds waits as routines that the runtime hook runs, each seen from outside as a task.
 */
#include "runtime-kit/tasks/Delay.h"

#include "engine/loop/Time.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/EnumeratorToTask.h"

namespace Brannoc {
namespace {

// Yields before the first check, so even an end that has already come costs one frame. Delay(0)
// relies on this.
Routine WaitUntilRealTime(double end) {
    do {
        co_yield NextFrame;
    } while (!Time::HasCome(end, Time::RealNow()));
}

}  // namespace

Task<> RunRoutine(Routine routine) {
    return EnumeratorToTask::Start(RuntimeHook::StartCoroutine, std::move(routine));
}

Task<> Delay(double seconds) { return RunRoutine(WaitUntilRealTime(Time::RealNow() + seconds)); }

Task<> DelayOneFrame() { return Delay(0); }

}  // namespace Brannoc
