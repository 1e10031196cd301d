#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace Ostrel {

/// Lays its children one over the other, and is as large as the largest.
class StackLayout : public LayoutGroup {
public:
    LayoutSizes Measure(Axis axis) override { return MeasureLargest(axis); }
    void Arrange(Axis axis) override { ArrangeEachAlone(axis); }
};

}  // namespace Ostrel
