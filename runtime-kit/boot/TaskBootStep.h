#pragma once

#include <functional>

#include "runtime-kit/boot/BootStep.h"

namespace Brannoc {

/// Where the function of a task step is called.
enum class StartOn { Pool, MainThread };

/// Waits for a task.
class TaskBootStep final : public BootStep {
public:
    TaskBootStep(std::string name, float progressWeight, std::function<Task<>()> function, StartOn startOn)
        : BootStep(std::move(name), progressWeight), _function(std::move(function)), _startOn(startOn) {}

    float Progress() const override { return HasCompleted() ? 1 : 0; }

private:
    void ExecuteInternal() override;
    static Task<> Work(std::shared_ptr<TaskBootStep> self);

    const std::function<Task<>()> _function;
    const StartOn _startOn;
};

}  // namespace Brannoc
