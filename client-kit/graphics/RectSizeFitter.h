#pragma once

#include "engine/objects/Linked.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/ILayoutElement.h"

namespace Brannoc {

/// Asks the layout for the size of the screen along some axes, and for the size that it has along the others.
class RectSizeFitter final : public Component, public ILayoutElement {
public:
    LayoutSizes Measure(Axis axis) override;
    int LayoutPriority() const override { return 1; }

    bool AffectWidth = false;
    bool AffectHeight = false;
    /// Stands for the screen, if it is set.
    Linked<RectTransform> ScalerRef;

private:
    void OnEnabled() override { MarkDirty(); }
    void OnDisabled() override { MarkDirty(); }
    void OnUpdate() override;

    Vector2 ScreenSize() const;
    void MarkDirty() const;

    Vector2 _screenSize;
};

}  // namespace Brannoc
