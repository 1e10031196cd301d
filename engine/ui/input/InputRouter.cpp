#include "engine/ui/input/InputRouter.h"

#include <algorithm>
#include <utility>

#include "engine/loop/Guarded.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/input/HitTest.h"

namespace Ostrel {

namespace {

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

template <class Handler, class Call>
void TellEach(const Ref<GameObject>& object, Call call) {
    // By index, and asking anew: a handler may add components or destroy the object.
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

}  // namespace

void InputRouter::BeginFrame() {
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
    if (touch.Delta != Vector2::Zero()) Move(*pointer);
    if (touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Canceled)
        Release(*pointer, touch.Phase == TouchPhase::Ended);
}

void InputRouter::Press(Pointer& pointer) {
    GameObject* const hit = HitTest(pointer.Event.Position);
    pointer.BeganOverInterface = hit != nullptr;
    pointer.Pressed = Nearest<IPointerHandler>(hit);
    pointer.Dragged = Nearest<IDragHandler>(hit);
    Select(Nearest<ISelectHandler>(hit));
    Tell(pointer.Pressed, &IPointerHandler::OnPointerDown, pointer.Event);
    Tell(pointer.Dragged, &IDragHandler::OnPotentialDrag, pointer.Event);
}

void InputRouter::Move(Pointer& pointer) {
    const PointerEvent& event = pointer.Event;
    if (!pointer.IsDragging) {
        if (!pointer.Dragged || Distance(event.Position, event.PressPosition) < DragThreshold) return;
        const auto wants = [&](const IDragHandler& handler) { return handler.WantsDrag(event); };
        if (GameObject* const willing = Nearest<IDragHandler>(pointer.Dragged.Get(), wants))
            pointer.Dragged = willing;
        pointer.IsDragging = true;
        if (pointer.Pressed != pointer.Dragged)
            Tell(std::exchange(pointer.Pressed, nullptr), &IPointerHandler::OnPointerUp, event);
        Tell(pointer.Dragged, &IDragHandler::OnBeginDrag, event);
    }
    Tell(pointer.Dragged, &IDragHandler::OnDrag, event);
}

void InputRouter::Release(Pointer& pointer, bool mayClick) {
    pointer.HasEnded = true;
    const bool isClick = mayClick && !pointer.IsDragging && pointer.Pressed &&
                         pointer.Pressed == Nearest<IPointerHandler>(HitTest(pointer.Event.Position));
    const bool followsAnother = FollowsAnother(pointer.Event.Position);
    Tell(pointer.Pressed, &IPointerHandler::OnPointerUp, pointer.Event);
    _isDoubleClick = followsAnother;
    _clicked = pointer.Pressed;
    if (isClick) Tell(pointer.Pressed, &IPointerHandler::OnPointerClick, pointer.Event);
    _clicked = nullptr;
    _isDoubleClick = false;
    if (pointer.IsDragging) Tell(pointer.Dragged, &IDragHandler::OnEndDrag, pointer.Event);
}

bool InputRouter::FollowsAnother(Vector2 place) {
    const double now = Time::RealNow();
    std::erase_if(_recentEnds,
                  [&](const End& end) { return Time::HasCome(end.Time + DoubleClickPause, now); });
    const bool isNear = std::ranges::any_of(
        _recentEnds, [&](const End& end) { return Distance(end.Place, place) < DoubleClickReach; });
    _recentEnds.push_back({place, now});
    ++_touches;
    return isNear;
}

void InputRouter::KeepPressed(Task<> work) {
    if (!_clicked || work.IsCompleted()) return;
    _kept.push_back({_clicked, std::move(work), _touches});
    Tell(_clicked, &IPointerHandler::OnKeptPressed, true);
}

bool InputRouter::IsKeptPressed(const Ref<GameObject>& object) const {
    return std::ranges::count(_kept, object, &Kept::Pressed) > 0;
}

void InputRouter::LetGoOfEnded() {
    for (Kept& kept : _kept) {
        // What its end changes below the finger comes as soon as after a touch, unless there has been
        // another.
        if (kept.Touch == _touches) _recentEnds.back().Time = Time::RealNow();
    }
    std::vector<Ref<GameObject>> ended;
    std::erase_if(_kept, [&](const Kept& kept) {
        if (kept.Work.IsCompleted()) ended.push_back(kept.Pressed);
        return kept.Work.IsCompleted();
    });
    for (const auto& object : ended) {
        if (!IsKeptPressed(object)) Tell(object, &IPointerHandler::OnKeptPressed, false);
    }
}

bool InputRouter::Scroll(Vector2 position, float notches) {
    GameObject* const hit = HitTest(position);
    // A list that runs down the screen comes before the sideways strips in it.
    const auto runsDown = [](const IScrollHandler& handler) { return handler.ScrollsVertically(); };
    GameObject* const list = Nearest<IScrollHandler>(hit, runsDown);
    Tell(list ? list : Nearest<IScrollHandler>(hit), &IScrollHandler::OnScroll, notches);
    return hit != nullptr;
}

bool InputRouter::PressKey(Key key) {
    bool isTaken = false;
    for (Ref<GameObject> object = _selected; object && !isTaken;) {
        TellEach<ISelectHandler>(object, [&](ISelectHandler& handler) { isTaken |= handler.OnKey(key); });
        const Transform* const parent = object ? object->GetTransform()->Parent() : nullptr;
        object = parent ? parent->GetGameObject() : nullptr;
    }
    return isTaken;
}

void InputRouter::Type(std::string_view text) { Tell(Selected(), &ISelectHandler::OnTyped, text); }

bool InputRouter::IsOverInterface(int finger) const {
    const auto pointer = std::ranges::find(_pointers, finger, [](const auto& it) { return it.Event.Finger; });
    return pointer != _pointers.end() && pointer->BeganOverInterface;
}

GameObject* InputRouter::Selected() const noexcept { return _selected.Get(); }

void InputRouter::Select(GameObject* object) {
    if (_selected == object) return;
    const Ref<GameObject> next = object;
    Tell(std::exchange(_selected, next), &ISelectHandler::OnDeselect);
    if (_selected == next) Tell(next, &ISelectHandler::OnSelect);
}

}  // namespace Ostrel
