#pragma once

#include "engine/ui/Axis.h"
#include "engine/ui/layout/LayoutSizes.h"

namespace Ostrel {

class RectTransform;

/// Settles the sizes and places of what has changed: all widths first, then all heights. The frame loop does
/// so before and after the late update.
class Layout {
public:
    /// What the element's components ask for together. No value but `Max` is negative.
    static LayoutSizes Measure(RectTransform& element, Axis axis);
    static float PreferredSize(RectTransform& element, Axis axis) { return Measure(element, axis).Preferred; }

    /// The element, and with it the groups around it, will be laid out again.
    static void MarkDirty(RectTransform& element);

    /// Lays out the element with all below it, for those who need the result within this frame.
    static void RebuildNow(RectTransform& element);

    /// Fits the canvases to the screen and lays out all that is dirty.
    static void UpdateCanvases();

private:
    friend class RectTransform;

    static void Resized(RectTransform& element, Axis axis);
    static void Invalidate(RectTransform& element, Axis axis);
    static void InvalidateAllBelow(RectTransform& element);
    static void Enqueue(RectTransform& element);
    static void Arrange(RectTransform& element, Axis axis);
    static void Settle();
};

}  // namespace Ostrel
