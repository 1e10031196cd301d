#pragma once

#include <functional>

#include "core/routines/Routine.h"
#include "runtime-kit/boot/BootStep.h"

namespace Brannoc {

/// Runs a routine with the frames. The numbers that the routine yields are the step's progress.
class EnumeratorBootStep final : public BootStep, public RoutineObject {
public:
    EnumeratorBootStep(std::string name, float progressWeight, std::function<Routine()> function)
        : BootStep(std::move(name), progressWeight), _function(std::move(function)) {}

    float Progress() const override { return HasCompleted() ? 1 : _progress; }

    bool MoveNext() override;

private:
    void ExecuteInternal() override;

    const std::function<Routine()> _function;
    Routine _internalJob;
    float _progress = 0;
};

}  // namespace Brannoc
