#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace Havrel {

/// A row of pages, each as large as the viewport that the row lies in.
class PageLayout : public LayoutGroup {
public:
    int PageCount() { return static_cast<int>(Members().size()); }

    LayoutSizes Measure(Axis axis) override {
        if (axis == Axis::Vertical) return MeasureLargest(axis);
        return LayoutSizes::Fixed(PageWidth() * static_cast<float>(PageCount()));
    }

    void Arrange(Axis axis) override {
        if (axis == Axis::Vertical) return ArrangeEachAlone(axis);
        const float margin = GetPadding().Along(axis);
        for (float offset = 0; RectTransform* const page : Members())
            Put(*page, axis, std::exchange(offset, offset + PageWidth()), PageWidth() - margin);
    }

private:
    float PageWidth() const { return GetRectTransform()->ParentRect()->Size().X; }
};

}  // namespace Havrel
