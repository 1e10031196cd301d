#include "engine/ui/layout/LayoutComponent.h"

#include "engine/ui/layout/Layout.h"

namespace Ostrel {

void LayoutComponent::MarkDirty() const {
    if (RectTransform* const rect = GetRectTransform()) Layout::MarkDirty(*rect);
}

}  // namespace Ostrel
