/*
 * Combines promises into one by polling them in order. Start polls once before it returns, so a
 * set that is already settled, or empty, needs no further polling. Each poll either fails at the
 * first unacceptable promise or updates the progress, and fulfils once all are done.
 */
#include "runtime-kit/hook/AggregatePromise.h"

#include <algorithm>

namespace Brannoc {

AggregatePromise::AggregatePromise(std::vector<std::shared_ptr<PromiseBase>> promises, bool canFail)
    : _promises(std::move(promises)), _canFail(canFail) {
    // Poll dereferences every entry and divides by their number, so nulls must go first.
    std::erase(_promises, nullptr);
}

std::shared_ptr<AggregatePromise> AggregatePromise::Start(std::vector<std::shared_ptr<PromiseBase>> promises,
                                                          bool canFail) {
    // The constructor is private and thus out of reach of make_shared.
    const std::shared_ptr<AggregatePromise> aggregate(new AggregatePromise(std::move(promises), canFail));
    aggregate->Poll();
    if (!aggregate->IsDone()) aggregate->StartPolling();
    return aggregate;
}

void AggregatePromise::Poll() {
    float sum = 0;
    bool allDone = true;
    for (const auto& promise : _promises) {
        if (!promise->IsDone()) {
            allDone = false;
        } else if (promise->CurrentState() == State::Running) {
            // Returning at once also keeps the loop off the list, which FinalizeProcessing
            // empties.
            return Fail("One of the aggregated promises is in an unknown state");
        } else if (promise->CurrentState() == State::Cancelled) {
            return Fail("One of the aggregated promises was cancelled");
        } else if (promise->CurrentState() == State::Failed && !_canFail) {
            return Fail("One of the aggregated promises failed", promise->FailStack());
        }
        // Clamped so that no promise outweighs the others: 1, 0.5 and 0 give a mean of 0.5. A
        // failure let through by _canFail adds the progress it reports.
        sum += std::clamp(promise->Progress(), 0.0f, 1.0f);
    }
    if (!_promises.empty()) SetProgress(sum / static_cast<float>(_promises.size()));
    if (allDone) Fulfill();
}

void AggregatePromise::FinalizeProcessing() {
    _promises.clear();
    Promise::FinalizeProcessing();
}

}  // namespace Brannoc
