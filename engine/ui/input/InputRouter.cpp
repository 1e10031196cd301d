/*
 * Leads touches from the hit test to the handlers on the hit object or above it, and remembers
 * from frame to frame what each finger has pressed or may drag. BeginFrame has to come before the
 * touches of a frame, as it drops the pointers that ended in the last one. Press fills a pointer,
 * Move may turn it into a drag, and Release closes it and decides whether it was a click. The ends
 * of recent touches serve to recognise double clicks and stray presses.
 */
#include "engine/ui/input/InputRouter.h"

#include <algorithm>
#include <utility>

#include "engine/loop/Guarded.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/input/HitTest.h"

namespace Ostrel {

namespace {

// The handler interfaces don't derive from Component, so the cast goes across the component's real
// class and gives null where that doesn't implement the handler.
template <class Handler>
Handler* AsHandler(Component& component) {
    return component.IsActiveAndEnabled() ? dynamic_cast<Handler*>(&component) : nullptr;
}

/// The nearest object on or above this one that has such a handler.
template <class Handler, class Accepts>
GameObject* Nearest(GameObject* object, Accepts accepts) {
    for (const Transform* at = object ? object->GetTransform() : nullptr; at; at = at->Parent()) {
        for (const auto& component : at->GetGameObject()->Components()) {
            const Handler* const handler = AsHandler<Handler>(*component);
            if (handler && accepts(*handler)) return at->GetGameObject();
        }
    }
    return nullptr;
}

template <class Handler>
GameObject* Nearest(GameObject* object) {
    return Nearest<Handler>(object, [](const Handler&) { return true; });
}

// The Ref is taken by value because PassClickTo may change Pointer::Pressed during a call, and the
// loop has to stay with the object it began with.
template <class Handler, class Call>
void TellEach(Ref<GameObject> object, Call call) {
    // By index, and asking anew: a handler may add components, destroy the object or pass the click on.
    for (std::size_t i = 0; object && i < object->Components().size(); ++i) {
        if (Handler* const handler = AsHandler<Handler>(*object->Components()[i]))
            Guarded([&] { call(*handler); });
    }
}

template <class Handler, class... Parameters, class... Arguments>
void Tell(const Ref<GameObject>& object, void (Handler::*function)(Parameters...),
          const Arguments&... arguments) {
    TellEach<Handler>(object, [&](Handler& handler) { (handler.*function)(arguments...); });
}

std::int64_t ScreenOf(const GameObject* hit) {
    const Canvas* const canvas = hit ? Canvas::Of(*hit->GetTransform()) : nullptr;
    return canvas ? canvas->Showing() : 0;
}

}  // namespace

void InputRouter::BeginFrame() {
    // Ended pointers are kept until now so that Has can still answer for a finger in the frame in
    // which it was lifted.
    std::erase_if(_pointers, [](const Pointer& pointer) { return pointer.HasEnded; });
    LetGoOfEnded();
}

void InputRouter::Route(const Touch& touch) {
    if (touch.Phase == TouchPhase::Began)
        return Press(_pointers.emplace_back(Pointer{{touch.Finger, touch.Position, {}, touch.Position}}));
    const auto pointer =
        std::ranges::find(_pointers, touch.Finger, [](const auto& it) { return it.Event.Finger; });
    if (pointer == _pointers.end()) return;
    pointer->Event.Position = touch.Position;
    pointer->Event.Delta = touch.Delta;
    // The move comes before the end, so a finger that goes 20 pixels and is lifted in the same
    // frame still drags, if there is something to drag, and doesn't click.
    if (touch.Delta != Vector2::Zero()) Move(*pointer);
    if (touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Canceled)
        Release(*pointer, touch.Phase == TouchPhase::Ended);
}

void InputRouter::Press(Pointer& pointer) {
    const Vector2 place = pointer.Event.Position;
    GameObject* const hit = HitTest(place);
    pointer.Screen = ScreenOf(hit);
    pointer.BeganOverInterface = hit != nullptr;
    // The press is stray if a recent touch ended near here and its place now shows another screen
    // than the one it came down on. It then has no Pressed and can't click, but may still drag and
    // select.
    pointer.IsStray =
        FollowsAny(place, [](const End& end) { return ScreenOf(HitTest(end.Place)) != end.Screen; });
    if (!pointer.IsStray) pointer.Pressed = Nearest<IPointerHandler>(hit);
    pointer.Dragged = Nearest<IDragHandler>(hit);
    Select(Nearest<ISelectHandler>(hit));
    Tell(pointer.Pressed, &IPointerHandler::OnPointerDown, pointer.Event);
    Tell(pointer.Dragged, &IDragHandler::OnPotentialDrag, pointer.Event);
}

void InputRouter::Move(Pointer& pointer) {
    const PointerEvent& event = pointer.Event;
    if (!pointer.IsDragging) {
        // The distance counts from the press and not from the last frame, so slow moves add up: 6
        // across and 8 up are 10 pixels and no drag yet, 9 and 12 are 15 and begin one.
        if (!pointer.Dragged || Distance(event.Position, event.PressPosition) < DragThreshold) return;
        const auto wants = [&](const IDragHandler& handler) { return handler.WantsDrag(event); };
        // If no handler wants the drag, it stays with the nearest one found by Press.
        if (GameObject* const willing = Nearest<IDragHandler>(pointer.Dragged.Get(), wants))
            pointer.Dragged = willing;
        pointer.IsDragging = true;
        // Another object's press ends here, and without Pressed there will be no click. An object
        // that is both pressed and dragged stays pressed until Release.
        if (pointer.Pressed != pointer.Dragged)
            Tell(std::exchange(pointer.Pressed, nullptr), &IPointerHandler::OnPointerUp, event);
        Tell(pointer.Dragged, &IDragHandler::OnBeginDrag, event);
    }
    Tell(pointer.Dragged, &IDragHandler::OnDrag, event);
}

void InputRouter::Release(Pointer& pointer, bool mayClick) {
    pointer.HasEnded = true;
    const Vector2 place = pointer.Event.Position;
    // The nearest handlers are compared and not the objects hit, so a finger may slide from a
    // button's label to its icon and still click.
    const bool isClick = mayClick && !pointer.IsDragging && pointer.Pressed &&
                         pointer.Pressed == Nearest<IPointerHandler>(HitTest(place));
    // Asked before this end joins the list, or the touch would follow itself.
    const bool followsAnother = FollowsAny(place, [](const End&) { return true; });
    std::erase_if(_recentEnds,
                  [place](const End& end) { return end.IsOver() || (end.HasLasted && !end.IsNear(place)); });
    // Added right after the clearing, so the list is never empty once a touch has ended.
    // LetGoOfEnded relies on that when it takes the last entry.
    _recentEnds.push_back({place, pointer.Screen, Time::RealNow()});
    Tell(pointer.Pressed, &IPointerHandler::OnPointerUp, pointer.Event);
    if (isClick) {
        _isDoubleClick = followsAnother;
        // Set only while the click handlers run: PassClickTo and KeepPressed act on this pointer
        // and do nothing at other times.
        _clicking = &pointer;
        Tell(pointer.Pressed, &IPointerHandler::OnPointerClick, pointer.Event);
        _clicking = nullptr;
        _isDoubleClick = false;
    }
    if (pointer.IsDragging) Tell(pointer.Dragged, &IDragHandler::OnEndDrag, pointer.Event);
}

template <class Condition>
bool InputRouter::FollowsAny(Vector2 place, Condition isMeant) const {
    return std::ranges::any_of(
        _recentEnds, [&](const End& end) { return !end.IsOver() && end.IsNear(place) && isMeant(end); });
}

// Changes which control a later KeepPressed holds. The call that is running goes on with the
// handlers of the first object.
void InputRouter::PassClickTo(GameObject& control) {
    if (_clicking) _clicking->Pressed = &control;
}

void InputRouter::KeepPressed(Task<> work) {
    // Work that is already done makes no entry, so the control isn't told that it is kept.
    if (!_clicking || work.IsCompleted()) return;
    _kept.push_back({_clicking->Pressed, std::move(work), _clicking->Event.Position});
    Tell(_clicking->Pressed, &IPointerHandler::OnKeptPressed, true);
}

void InputRouter::LetGoOfEnded() {
    // The ended clicks leave _kept before any handler is told, so the count below finds only work
    // that still goes on.
    const auto firstEnded =
        std::ranges::stable_partition(_kept, [](const Kept& kept) { return !kept.Work.IsCompleted(); });
    const std::vector<Kept> ended(firstEnded.begin(), firstEnded.end());
    _kept.erase(firstEnded.begin(), firstEnded.end());
    for (const Kept& kept : ended) {
        // What this changes below the finger comes as soon as after a touch, unless he has gone on elsewhere.
        if (End& latest = _recentEnds.back(); latest.IsNear(kept.Place)) {
            // A click at second 3 whose work ends at second 10 now counts as ended at 10, so
            // another near it at 10.3 is a double click.
            latest.Moment = Time::RealNow();
            latest.HasLasted = true;
        }
        // A control with several works is let go only when none of them is left.
        if (std::ranges::count(_kept, kept.Pressed, &Kept::Pressed) == 0)
            Tell(kept.Pressed, &IPointerHandler::OnKeptPressed, false);
    }
}

bool InputRouter::Scroll(Vector2 position, float notches) {
    GameObject* const hit = HitTest(position);
    // A list that runs down the screen comes before the sideways strips in it.
    const auto runsDown = [](const IScrollHandler& handler) { return handler.ScrollsVertically(); };
    GameObject* const list = Nearest<IScrollHandler>(hit, runsDown);
    Tell(list ? list : Nearest<IScrollHandler>(hit), &IScrollHandler::OnScroll, notches);
    // True even if nothing there scrolls, so that turning the wheel over a plain panel doesn't
    // reach the game.
    return hit != nullptr;
}

bool InputRouter::PressKey(Key key) {
    bool isTaken = false;
    for (Ref<GameObject> object = _selected; object && !isTaken;) {
        // All handlers of one object get the key, even after one has taken it; only the climb to
        // the parent stops.
        TellEach<ISelectHandler>(object, [&](ISelectHandler& handler) { isTaken |= handler.OnKey(key); });
        const Transform* const parent = object ? object->GetTransform()->Parent() : nullptr;
        object = parent ? parent->GetGameObject() : nullptr;
    }
    return isTaken;
}

void InputRouter::Type(std::string_view text) { Tell(Selected(), &ISelectHandler::OnTyped, text); }

bool InputRouter::Has(int finger, bool Pointer::*property) const {
    const auto pointer = std::ranges::find(_pointers, finger, [](const auto& it) { return it.Event.Finger; });
    return pointer != _pointers.end() && (*pointer).*property;
}

GameObject* InputRouter::Selected() const noexcept { return _selected.Get(); }

void InputRouter::Select(GameObject* object) {
    if (_selected == object) return;
    const Ref<GameObject> next = object;
    // The selection changes before OnDeselect runs, so a handler may select something else in it.
    // That choice then stands, and this object isn't told that it is selected.
    Tell(std::exchange(_selected, next), &ISelectHandler::OnDeselect);
    if (_selected == next) Tell(next, &ISelectHandler::OnSelect);
}

}  // namespace Ostrel
