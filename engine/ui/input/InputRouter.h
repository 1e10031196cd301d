#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "engine/loop/Time.h"
#include "engine/ui/input/InputHandlers.h"
#include "engine/ui/input/Touch.h"

namespace Ostrel {

class GameObject;

/// Brings touches and keys to the components that take them.
class InputRouter {
public:
    /// How far a finger moves, in pixels, before it drags.
    static constexpr float DragThreshold = 12;
    /// How soon, in seconds, and how near a click follows another touch to be a double click.
    static constexpr double DoubleClickPause = 0.5;
    static constexpr float DoubleClickReach = 80;

    void BeginFrame();
    void Route(const Touch& touch);
    /// Whether the wheel was over the interface.
    bool Scroll(Vector2 position, float notches);
    /// Whether the selected object took it, or one that holds it.
    bool PressKey(Key key);
    void Type(std::string_view text);

    bool IsOverInterface(int finger) const { return Has(finger, &Pointer::BeganOverInterface); }
    bool IsStray(int finger) const { return Has(finger, &Pointer::IsStray); }
    bool IsDoubleClick() const noexcept { return _isDoubleClick; }
    bool IsClick() const noexcept { return _clicking != nullptr; }
    void PassClickTo(GameObject& control);
    void KeepPressed(Task<> work);

    GameObject* Selected() const noexcept;
    void Select(GameObject* object);

private:
    struct Pointer {
        PointerEvent Event;
        /// The showing of the canvas that it came down on. 0 for a scene.
        std::int64_t Screen = 0;
        Ref<GameObject> Pressed;
        Ref<GameObject> Dragged;
        bool BeganOverInterface = false;
        bool IsStray = false;
        bool IsDragging = false;
        bool HasEnded = false;
    };
    struct End {
        Vector2 Place;
        std::int64_t Screen = 0;
        double Moment = 0;
        /// It was a click that lasted on, and counts until he touches something else.
        bool HasLasted = false;

        bool IsNear(Vector2 place) const noexcept { return Distance(Place, place) < DoubleClickReach; }
        bool IsOver() const { return Time::HasCome(Moment + DoubleClickPause, Time::RealNow()); }
    };
    /// A click whose work goes on.
    struct Kept {
        Ref<GameObject> Pressed;
        Task<> Work;
        Vector2 Place;
    };

    bool Has(int finger, bool Pointer::*property) const;
    void Press(Pointer& pointer);
    static void Move(Pointer& pointer);
    void Release(Pointer& pointer, bool mayClick);
    /// Of the touches that have just ended there.
    template <class Condition>
    bool FollowsAny(Vector2 place, Condition isMeant) const;
    void LetGoOfEnded();

    std::vector<Pointer> _pointers;
    Ref<GameObject> _selected;
    /// Of all fingers: one that drums elsewhere mustn't hide another's double click. The latest stays.
    std::vector<End> _recentEnds;
    bool _isDoubleClick = false;
    /// While its click is being handled.
    Pointer* _clicking = nullptr;
    std::vector<Kept> _kept;
};

}  // namespace Ostrel
