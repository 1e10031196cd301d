/*
 * Keeps four flags about a control and turns them into one look. The input handlers change a flag
 * and call ShowState, which lets State pick the state that wins and hands it to DoStateTransition
 * for tint and size. A derived control that overrides a handler has to call the one here, or its
 * flag and its look go stale.
 */
#include "engine/ui/controls/Selectable.h"

#include "engine/graphics/Image.h"
#include "engine/objects/Transform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/input/Input.h"

namespace Ostrel {

void Selectable::SetInteractable(bool isInteractable) {
    if (std::exchange(_isInteractable, isInteractable) != isInteractable) ShowState();
}

bool Selectable::CanBeUsed() const {
    return _isInteractable && !_isKeptPressed && IsActiveAndEnabled() &&
           CanvasGroup::AllowInteraction(*GetTransform());
}

void Selectable::Select() { Input::Select(GetGameObject()); }

void Selectable::OnDisabled() {
    _isPressed = _isKeptPressed = false;
    if (Input::Selected() == GetGameObject()) Input::Select(nullptr);
    _isSelected = false;
    // Called directly, since ShowState does nothing for a control that isn't active and enabled.
    // With the flags cleared first, this undoes the shrinking and sets the tint without a fade.
    DoStateTransition(State(), true);
}

void Selectable::OnPointerDown(const PointerEvent&) {
    _isPressed = CanBeUsed();
    ShowState();
}

void Selectable::OnPointerUp(const PointerEvent&) {
    _isPressed = false;
    ShowState();
}

void Selectable::OnKeptPressed(bool isKept) {
    _isKeptPressed = isKept;
    ShowState();
}

void Selectable::OnSelect() {
    _isSelected = true;
    ShowState();
}

void Selectable::OnDeselect() {
    _isSelected = false;
    ShowState();
}

SelectionState Selectable::State() const noexcept {
    using enum SelectionState;
    // The order is the precedence: a control that is both selected and pressed looks pressed, and
    // one that is switched off looks disabled whatever else holds.
    return !_isInteractable || _isKeptPressed ? Disabled
           : _isPressed                       ? Pressed
           : _isSelected                      ? Selected
                                              : Normal;
}

void Selectable::ShowState(bool isInstant) {
    if (IsActiveAndEnabled()) DoStateTransition(State(), isInstant);
}

void Selectable::DoStateTransition(SelectionState state, bool isInstant) {
    const bool shows = Transition == Transition::ColorTint;
    Shrink(shows && state == SelectionState::Pressed);
    if (!shows || !TargetGraphic) return;

    // In the order of SelectionState, whose value is the index.
    const Color tints[] = {Colors.Normal, Colors.Highlighted, Colors.Pressed, Colors.Selected,
                           Colors.Disabled};
    Color tint = tints[static_cast<int>(state)];
    if (const auto image = TargetGraphic.As<Image>(); image && DisabledSprite) {
        image->SetOverrideSprite(state == SelectionState::Disabled ? DisabledSprite : nullptr);
        if (state == SelectionState::Disabled) tint = Colors.Normal;
    }
    TargetGraphic->CrossFadeColor(tint * Colors.Multiplier, isInstant ? 0 : Colors.FadeDuration);
}

void Selectable::Shrink(bool isShrunk) {
    // The flag keeps a repeated press from shrinking twice. The current scale is multiplied and
    // later divided, so 2 becomes 1.8 and 2 again at 0.9; PressedScale has to stay the same in
    // between.
    if (PressedScale == 1 || std::exchange(_isShrunk, isShrunk) == isShrunk) return;
    const Vector3 scale = GetTransform()->LocalScale();
    GetTransform()->SetLocalScale(isShrunk ? scale * PressedScale : scale / PressedScale);
}

}  // namespace Ostrel
