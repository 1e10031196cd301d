/*
 * Turns the current touches into virtual calls, once per update. Two touches make a pinch; any
 * other number ends it, and a single touch off the interface is followed through its phases as a
 * press, a drag or a click. Pinching and Dragging carry the gesture from one update to the next.
 */
#include "game/ui/widgets/input/PointerHandler.h"

#include <algorithm>
#include <ranges>

#include "engine/ui/input/Input.h"

namespace Havrel {

void PointerHandler::OnUpdate() {
    const auto touches = Input::Touches();
    const auto& [position, notches] = Input::TurnedWheel();
    if (notches != 0 && touches.empty()) OnWheel(position, notches);
    if (touches.size() == 2) return Pinch(touches[0], touches[1]);
    EndPinch();
    if (touches.empty()) Dragging = false;
    if (touches.size() == 1 && !IsPointerOverUI()) Follow(touches[0]);
}

bool PointerHandler::IsPointerOverUI() const {
    return std::ranges::any_of(Input::Touches() | std::views::take(2), Input::IsOverInterface,
                               &Touch::Finger);
}

void PointerHandler::Follow(const Touch& touch) {
    // When a touch begins, this still measures from the previous press; that case doesn't use it.
    const float way = Distance(touch.Position, _pointerDownPosition);
    switch (touch.Phase) {
        case TouchPhase::Began:
            OnPointerDown(touch.Position);
            _pointerDownPosition = touch.Position;
            break;
        case TouchPhase::Moved:
            // Measured from the press, not from the last move: a drag that comes back to within
            // the threshold gets no OnDrag there.
            if (way < PointerDragThreshold) break;
            Dragging ? OnDrag(ToVector3(touch.Position)) : OnBeginDrag(ToVector3(touch.Position));
            Dragging = true;
            break;
        case TouchPhase::Stationary:
            if (Dragging) OnPointerStay();
            break;
        case TouchPhase::Ended:
            // The end point decides, so a finger that went 40 away and came back to 10 both clicks
            // and ends its drag. The click comes before OnPointerUp.
            if (way <= PointerClickThreshold && !Input::IsStray(touch.Finger)) OnPointerClick(touch.Position);
            OnPointerUp();
            if (Dragging) OnEndDrag();
            Dragging = false;
            break;
        case TouchPhase::Canceled:
            break;
    }
}

void PointerHandler::Pinch(const Touch& first, const Touch& second) {
    // A pinch that moves onto the interface pauses here, and Pinching stays set.
    if (IsPointerOverUI()) return;
    const float before = Distance(first.Position - first.Delta, second.Position - second.Delta);
    if (!Pinching) OnPinchStart((first.Position + second.Position) / 2);
    Pinching = true;
    OnPinch(before - Distance(first.Position, second.Position));
}

void PointerHandler::EndPinch() {
    if (Pinching) OnPinchEnd();
    Pinching = false;
}

}  // namespace Havrel
