/*
 * A step around a plain function, whose return or exception decides how the step ends.
 */
#pragma once

#include <functional>

#include "runtime-kit/boot/BootStep.h"

namespace Brannoc {

/// Calls a function on the main thread.
class DelegateBootStep final : public BootStep {
public:
    DelegateBootStep(std::string name, float progressWeight, std::function<void()> action)
        : BootStep(std::move(name), progressWeight), _action(std::move(action)) {}

    // The function can't tell how far it is, so this jumps from 0 to 1 on completion.
    float Progress() const override { return HasCompleted() ? 1 : 0; }

private:
    void ExecuteInternal() override;

    const std::function<void()> _action;
};

}  // namespace Brannoc
