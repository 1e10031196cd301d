#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/SortingLayer.h"

namespace Ostrel {

/// The renderers on and below its object are sorted among themselves, and as one against all others.
class SortingGroup final : public Component {
public:
    SortingLayer Sorting = SortingLayer::Default;
    int SortingOrder = 0;
};

}  // namespace Ostrel
