#pragma once

#include "runtime-kit/boot/MultiStep.h"

namespace Brannoc {

/// Runs its steps side by side. When one fails the others run on, but the group doesn't complete any more.
class ParallelStep final : public MultiStep {
public:
    using MultiStep::MultiStep;

    Task<> WhenEnded() override;

private:
    void ExecuteInternal() override;

    void ChildCompleted(BootStep& child);
    void ChildFaulted(BootStep& child, const std::exception_ptr& exception);

    std::size_t _uncompletedSteps = 0;
};

}  // namespace Brannoc
