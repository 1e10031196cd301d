#pragma once

#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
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

    bool IsOverInterface(int finger) const;
    bool IsDoubleClick() const noexcept { return _isDoubleClick; }
    bool IsClick() const noexcept { return _clicked != nullptr; }
    void KeepPressed(Task<> work);

    GameObject* Selected() const noexcept;
    void Select(GameObject* object);

private:
    struct Pointer {
        PointerEvent Event;
        Ref<GameObject> Pressed;
        Ref<GameObject> Dragged;
        bool BeganOverInterface = false;
        bool IsDragging = false;
        bool HasEnded = false;
    };
    struct End {
        Vector2 Place;
        double Time = 0;
    };
    /// A click whose work goes on.
    struct Kept {
        Ref<GameObject> Pressed;
        Task<> Work;
        /// How many touches had ended by then.
        int Touch = 0;
    };

    void Press(Pointer& pointer);
    static void Move(Pointer& pointer);
    void Release(Pointer& pointer, bool mayClick);
    /// Notes the touch's end, and tells whether another has ended there just before.
    bool FollowsAnother(Vector2 place);
    bool IsKeptPressed(const Ref<GameObject>& object) const;
    void LetGoOfEnded();

    std::vector<Pointer> _pointers;
    Ref<GameObject> _selected;
    /// Of all fingers: one that drums elsewhere mustn't hide another's double click.
    std::vector<End> _recentEnds;
    int _touches = 0;
    bool _isDoubleClick = false;
    /// While its click is being handled.
    Ref<GameObject> _clicked;
    std::vector<Kept> _kept;
};

}  // namespace Ostrel
