#pragma once

#include "engine/objects/GameObject.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/widgets/animation/AnimationStateView.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/campaign/ScannerModel.h"

namespace Havrel {

/// The scanner's button: a radar whose beam turns while it is ready, and races while it searches.
class ScannerUIElement final : public AnimationStateView<ScannerModel, ScannerState> {
public:
    static void Build(Builder<ScannerUIElement>& ui);

    void SetInteractible(bool isInteractible) const { _button->SetInteractable(isInteractible); }
    void SetNotificationEnable(bool isEnabled) const { Activate(_redDotNotificationElement, isEnabled); }

private:
    ScannerState GetIdleState() const override { return Model->State(); }

    Wired<Button> _button;
    Wired<GameObject> _redDotNotificationElement;
};

}  // namespace Havrel
