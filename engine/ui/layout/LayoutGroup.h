#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/objects/NotCloned.h"
#include "engine/ui/layout/Align.h"
#include "engine/ui/layout/ILayoutElement.h"
#include "engine/ui/layout/LayoutComponent.h"
#include "engine/ui/layout/Padding.h"

namespace Ostrel {

/// Sizes and places the active children of its object, and asks for the room that they need.
class LayoutGroup : public LayoutComponent, public ILayoutElement {
public:
    const Padding& GetPadding() const noexcept { return _padding; }
    void SetPadding(Padding padding) { Change(_padding, padding); }

    Align Alignment(Axis axis) const noexcept { return _alignment[IndexOf(axis)]; }
    void SetAlignment(Axis axis, Align align) { Change(_alignment[IndexOf(axis)], align); }

    /// Called by `Layout` once the object has its own size along the axis.
    virtual void Arrange(Axis axis) = 0;

    int LayoutPriority() const override { return 1; }
    void OnChildrenChanged() override { MarkDirty(); }

protected:
    /// The children that take room. Valid until the next call.
    std::span<RectTransform* const> Members();

    /// The size within the padding.
    float Room(Axis axis) const;

    /// The offset counts from the padding on the left or at the top.
    void Put(RectTransform& child, Axis axis, float offset, float size) const;

    /// For an axis along which each child has all the room to itself.
    LayoutSizes MeasureLargest(Axis axis);
    void ArrangeEachAlone(Axis axis);

private:
    Padding _padding;
    std::array<Align, 2> _alignment{};
    NotCloned<std::vector<RectTransform*>> _members;
};

}  // namespace Ostrel
