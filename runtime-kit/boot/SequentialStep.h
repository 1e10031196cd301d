#pragma once

#include "runtime-kit/boot/MultiStep.h"

namespace Brannoc {

/// Runs its steps one after the other. One that fails ends the sequence, and the group fails with it.
class SequentialStep final : public MultiStep {
public:
    using MultiStep::MultiStep;

private:
    void ExecuteInternal() override { StartNextChild(); }

    void StartNextChild();
    void ChildCompleted(BootStep& child);
    void ChildFaulted(BootStep& child, const std::exception_ptr& exception);

    std::size_t _nextIndex = 0;
};

}  // namespace Brannoc
