#pragma once

#include "engine/ui/Axis.h"
#include "engine/ui/layout/LayoutSizes.h"

namespace Ostrel {

/// A component that has a say in the size of its object. It calls `Layout::MarkDirty` when it would answer
/// otherwise, and when it is enabled or disabled.
class ILayoutElement {
public:
    /// The width is settled before the height is asked for.
    virtual LayoutSizes Measure(Axis axis) = 0;

    /// Of the components of an object, the one with the highest decides: graphics have 0, groups 1 and a
    /// `LayoutElement` 2.
    virtual int LayoutPriority() const { return 0; }

protected:
    ~ILayoutElement() = default;
};

}  // namespace Ostrel
