#include "client-kit/graphics/RectSizeFitter.h"

#include <utility>

#include "engine/application/Screen.h"
#include "engine/ui/layout/Layout.h"

namespace Brannoc {

LayoutSizes RectSizeFitter::Measure(Axis axis) {
    const bool isAffected = axis == Axis::Horizontal ? AffectWidth : AffectHeight;
    const float size = (isAffected ? ScreenSize() : GetRectTransform()->SizeDelta())[IndexOf(axis)];
    return {.Min = size, .Preferred = size, .Flexible = 0};
}

void RectSizeFitter::OnUpdate() {
    // The layout remembers what it has measured.
    if (std::exchange(_screenSize, ScreenSize()) != ScreenSize()) MarkDirty();
}

Vector2 RectSizeFitter::ScreenSize() const { return ScalerRef ? ScalerRef->SizeDelta() : Screen::Size(); }

void RectSizeFitter::MarkDirty() const {
    if (RectTransform* const rect = GetRectTransform()) Layout::MarkDirty(*rect);
}

}  // namespace Brannoc
