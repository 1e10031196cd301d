#pragma once

#include <memory>

#include "engine/graphics/Graphic.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Linked.h"
#include "engine/ui/input/InputHandlers.h"

namespace Ostrel {

class Sprite;

enum class SelectionState { Normal, Highlighted, Pressed, Selected, Disabled };

enum class Transition { None, ColorTint };

/// What a control's graphic is multiplied by in each state.
struct ColorBlock {
    Color Normal = Color::White();
    Color Highlighted = Color::White();
    Color Pressed{0.78f, 0.78f, 0.78f};
    Color Selected = Color::White();
    Color Disabled{0.6f, 0.6f, 0.6f, 0.6f};
    float Multiplier = 1;
    float FadeDuration = 0.08f;
};

/// Base of the controls: shows whether it is pressed and whether it can be used.
class Selectable : public Component, public IPointerHandler, public ISelectHandler {
public:
    Ostrel::Transition Transition = Transition::ColorTint;
    Linked<Graphic> TargetGraphic;
    ColorBlock Colors;
    /// Takes the place of the target image's sprite while the control is disabled.
    std::shared_ptr<const Sprite> DisabledSprite;
    /// How much its object shrinks while it is pressed.
    float PressedScale = 1;

    /// Its own switch. One that is off still catches touches.
    bool IsInteractable() const noexcept { return _isInteractable; }
    void SetInteractable(bool isInteractable);
    /// Whether it is active, enabled and interactable, and no canvas group forbids its use.
    bool CanBeUsed() const;

    void Select();

    void OnEnabled() override { ShowState(true); }
    void OnDisabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnKeptPressed(bool isKept) override;
    void OnSelect() override;
    void OnDeselect() override;

protected:
    virtual void DoStateTransition(SelectionState state, bool isInstant);

private:
    SelectionState State() const noexcept;
    void ShowState(bool isInstant = false);
    void Shrink(bool isShrunk);

    bool _isInteractable = true;
    bool _isPressed = false;
    bool _isSelected = false;
    bool _isKeptPressed = false;
    bool _isShrunk = false;
};

}  // namespace Ostrel
