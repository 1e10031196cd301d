/*
 * Flattens nested routines into one, and runs routines to their end, either side by side over many
 * steps or blocking within one call. RecursiveRoutine hands each step to a RoutineStack;
 * WaitForAllInstruction and the recursing ExecuteInline rely on it to run what their routines
 * yield.
 */
#include "runtime-kit/hook/EnumeratorExtensions.h"

#include <thread>

#include "core/routines/RoutineStack.h"

namespace Brannoc {

namespace {

class RecursiveRoutine final : public RoutineObject {
public:
    explicit RecursiveRoutine(Routine root) : _stack(std::move(root)) {}

    bool MoveNext() override { return _stack.MoveNext(); }
    const Yielded& Current() const noexcept override { return _stack.Current(); }
    bool IsCanceled() const noexcept override { return _stack.IsCanceled(); }

private:
    RoutineStack _stack;
};

}  // namespace

Routine ToRecursive(Routine routine) {
    // One that is flattened already comes back as it is, so repeated calls add no layers.
    if (!routine || routine.As<RecursiveRoutine>()) return routine;
    return std::make_shared<RecursiveRoutine>(std::move(routine));
}

Routine Prime(Routine routine) {
    if (routine) routine.MoveNext();
    return routine;
}

WaitForAllInstruction::WaitForAllInstruction(const std::vector<Routine>& routines) {
    _routines.reserve(routines.size());
    for (const Routine& routine : routines) {
        if (routine) _routines.push_back(ToRecursive(routine));
    }
}

bool WaitForAllInstruction::KeepWaiting() {
    // Goes backwards so that erasing shifts only routines already stepped; forwards, the next
    // would slip into the gap and miss its step. The index is signed, as it ends at -1.
    for (auto i = std::ssize(_routines) - 1; i >= 0; --i) {
        if (!_routines[i].MoveNext()) _routines.erase(_routines.begin() + i);
    }
    return !_routines.empty();
}

std::shared_ptr<WaitForAllInstruction> WaitForAll(const std::vector<Routine>& routines) {
    return std::make_shared<WaitForAllInstruction>(routines);
}

void ExecuteInline(Routine routine, bool recurse) {
    if (recurse) routine = ToRecursive(std::move(routine));
    // Steps without a pause: on the frame loop's thread, a routine waiting for a later frame would
    // never end.
    while (routine.MoveNext()) {
    }
}

void ExecuteInline(const AsyncOperation& operation) {
    while (!operation.IsDone())
        std::this_thread::yield();
}

}  // namespace Brannoc
