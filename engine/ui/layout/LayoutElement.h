#pragma once

#include <array>
#include <optional>

#include "engine/ui/layout/Align.h"
#include "engine/ui/layout/ILayoutElement.h"
#include "engine/ui/layout/LayoutComponent.h"

namespace Ostrel {

/// Overrules what the other components of its object ask for, or takes the object out of its group.
class LayoutElement : public LayoutComponent, public ILayoutElement {
public:
    const LayoutSizes& Sizes(Axis axis) const noexcept { return _sizes[IndexOf(axis)]; }
    void SetSizes(Axis axis, LayoutSizes sizes) { Change(_sizes[IndexOf(axis)], sizes); }
    void SetMin(Axis axis, float size) { Change(_sizes[IndexOf(axis)].Min, size); }
    void SetMax(Axis axis, float size) { Change(_sizes[IndexOf(axis)].Max, size); }

    /// In place of the group's alignment, except along a row or column.
    std::optional<Align> Alignment(Axis axis) const noexcept { return _alignment[IndexOf(axis)]; }
    void SetAlignment(Axis axis, std::optional<Align> align) { Change(_alignment[IndexOf(axis)], align); }

    /// The group neither moves the object nor leaves room for it.
    bool IgnoresLayout() const noexcept { return _ignoresLayout; }
    void SetIgnoreLayout(bool ignores) { Change(_ignoresLayout, ignores); }

    LayoutSizes Measure(Axis axis) override { return Sizes(axis); }
    int LayoutPriority() const override { return 2; }

private:
    std::array<LayoutSizes, 2> _sizes;
    std::array<std::optional<Align>, 2> _alignment;
    bool _ignoresLayout = false;
};

}  // namespace Ostrel
