#pragma once

#include "engine/objects/GameObject.h"
#include "engine/ui/controls/ControlEvent.h"
#include "engine/ui/controls/Selectable.h"

namespace Ostrel {

/// Is on or off, and changes with each click.
class Toggle : public Selectable {
public:
    /// Active while it is on.
    Linked<GameObject> CheckMark;
    /// Raised only by a change.
    ControlEvent<bool> ValueChanged;

    bool IsOn() const noexcept { return _isOn; }
    void SetOn(bool isOn);
    void SetOnWithoutNotice(bool isOn);

    void OnEnabled() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    bool _isOn = false;
};

}  // namespace Ostrel
