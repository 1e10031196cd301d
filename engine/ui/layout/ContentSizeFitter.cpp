/*
 * Sets an object's size along one axis to its measured minimum or preferred size, and leaves an
 * unconstrained axis as it is.
 */
#include "engine/ui/layout/ContentSizeFitter.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace Ostrel {

void ContentSizeFitter::Fit(Axis axis) {
    if (Mode(axis) == FitMode::Unconstrained) return;
    RectTransform& rect = *GetRectTransform();
    const LayoutSizes sizes = Layout::Measure(rect, axis);
    rect.SetSizeAlong(axis, Mode(axis) == FitMode::MinSize ? sizes.Min : sizes.Preferred);
}

}  // namespace Ostrel
