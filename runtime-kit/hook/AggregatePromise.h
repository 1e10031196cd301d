#pragma once

#include <vector>

#include "runtime-kit/hook/Promise.h"

namespace Brannoc {

/// Fulfilled once all of a set of promises are; fails with the first that doesn't come to that. Its progress
/// is the mean of theirs.
class AggregatePromise final : public Promise<> {
public:
    /// With `canFail`, promises that failed count as fulfilled; cancelled ones don't.
    static std::shared_ptr<AggregatePromise> Start(std::vector<std::shared_ptr<PromiseBase>> promises,
                                                   bool canFail = false);

private:
    AggregatePromise(std::vector<std::shared_ptr<PromiseBase>> promises, bool canFail);

    void Poll() override;
    void FinalizeProcessing() override;

    std::vector<std::shared_ptr<PromiseBase>> _promises;
    const bool _canFail;
};

}  // namespace Brannoc
