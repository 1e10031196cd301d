/*
 * Links children to their group, averages their progress and writes their report lines below the
 * group's own.
 */
#include "runtime-kit/boot/MultiStep.h"

#include <algorithm>

namespace Brannoc {

void MultiStep::Add(std::shared_ptr<BootStep> step) {
    step->_parent = this;
    _children.push_back(std::move(step));
}

float MultiStep::Progress() const {
    if (_children.empty()) return 0;
    float sum = 0;
    for (const auto& child : _children)
        sum += child->Progress();
    // The children's weights don't count: one done and one halfway give 0.75.
    return sum / static_cast<float>(_children.size());
}

void MultiStep::FillReport(std::string& report, bool hierarchical, std::string_view parentName) const {
    BootStep::FillReport(report, hierarchical, parentName);
    if (!hierarchical) return;
    // Sorted in a copy, as the groups run their children in the order of _children.
    auto children = _children;
    std::ranges::stable_sort(
        children, {}, [](const auto& child) -> auto& { return child->Name(); });
    for (const auto& child : children)
        child->FillReport(report, hierarchical, Name());
}

}  // namespace Brannoc
