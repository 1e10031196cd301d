#pragma once

#include "engine/ui/controls/ControlEvent.h"
#include "engine/ui/input/InputHandlers.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class LongPressFeedback;

/// Tells a tap, a double tap and a long press apart. What it listens for is decided by the calls that the
/// template has bound: listeners that are added later are told, but don't count.
class InteractiveButton : public Component, public IPointerHandler {
public:
    /// Makes its rectangle catch touches.
    static void Build(Builder<InteractiveButton>& ui);

    /// For the whole game. It begins off.
    static void ToggleLongPressEnabled(bool enabled);
    static void SetLongPressFeedbackInstance(LongPressFeedback* feedback);

    bool Interactable = true;
    /// Whether the feedback is shown.
    bool AllowLongPress = true;
    float DoubleTapInterval = 0.2f;

    ControlEvent<> ClickEvent;
    ControlEvent<> DoubleTapEvent;
    /// Also raised by a tap, where nothing is bound to that.
    ControlEvent<> LongPressEvent;

    bool IsHeldLongEnoughForFeedback() const;
    bool IsHeldLongEnoughForAction() const;

    void OnUpdate() override;
    void OnDisabled() override { ResetInteraction(); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { ResetInteraction(); }
    void OnPointerClick(const PointerEvent& event) override;

private:
    enum class InteractiveState { Idle, Pressed, Held };

    bool IsHeldLongerThan(int LongPressFeedback::*milliseconds) const;
    void ResetInteraction();
    void RaiseTap() const;
    Routine CountTaps();

    InteractiveState _currentState = InteractiveState::Idle;
    double _lastTimePress = 0;
    Vector2 _pressPosition;
    int _nbTaps = 0;
};

}  // namespace Havrel
