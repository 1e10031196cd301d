#pragma once

#include "runtime-kit/boot/BootStep.h"

namespace Brannoc {

/// A group of steps that counts as one. Its progress is the mean of theirs.
class MultiStep : public BootStep {
public:
    void Add(std::shared_ptr<BootStep> step);

    float Progress() const override;
    void FillReport(std::string& report, bool hierarchical, std::string_view parentName = {}) const override;

protected:
    using BootStep::BootStep;

    const std::vector<std::shared_ptr<BootStep>>& Children() const noexcept { return _children; }

private:
    std::vector<std::shared_ptr<BootStep>> _children;
};

}  // namespace Brannoc
