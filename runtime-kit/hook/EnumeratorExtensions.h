#pragma once

#include <memory>
#include <vector>

#include "core/routines/Routine.h"

namespace Brannoc {

/// Makes one routine of a tree of them: the routines it yields run inline, depth first, and asynchronous
/// operations are waited for, so that whoever steps it sees nothing of either.
Routine ToRecursive(Routine routine);

/// Takes the first step at once.
Routine Prime(Routine routine);

/// Runs routines side by side and keeps waiting until all have ended. Each takes one step a frame, whatever
/// it yields.
class WaitForAllInstruction final : public WaitObject {
public:
    explicit WaitForAllInstruction(const std::vector<Routine>& routines);

    bool KeepWaiting() override;

private:
    std::vector<Routine> _routines;
};

/// `co_yield WaitForAll(routines)`
std::shared_ptr<WaitForAllInstruction> WaitForAll(const std::vector<Routine>& routines);

/// Runs a routine to its end before returning. Unless it recurses, the routines it yields don't run.
void ExecuteInline(Routine routine, bool recurse);

/// Blocks until the operation is done. Only for operations that end without the frame loop.
void ExecuteInline(const AsyncOperation& operation);

}  // namespace Brannoc
