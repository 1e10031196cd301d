#pragma once

#include "client-kit/components/UIComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A gauge whose first stretch is blocked, with a notch.
class NotchedNumericProgressBarComponent : public UIComponent {
public:
    static void Build(Builder<NotchedNumericProgressBarComponent>& ui);

    /// The text tells what lies above the blocked stretch.
    void SetProgress(float blocked, float fill, float notchRatio, float max) const;
    void ResetState() override {}

private:
    Wired<Label> _progressText;
    Wired<Image> _blockedFillImage;
    Wired<Image> _fillImage;
    Wired<RectTransform> _notchRect;
};

}  // namespace Havrel
