#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/ui/input/Touch.h"

namespace Havrel {

/// Tells taps, drags, pinches and turns of the wheel apart, for the cameras of scenes. What happens on the
/// interface doesn't count.
class PointerHandler : public Component {
public:
    static constexpr float PointerClickThreshold = 15;

    void OnUpdate() override;

protected:
    virtual bool IsPointerOverUI() const;

    /// Above 0 when the fingers come closer.
    virtual void OnPinch(float /*deltaMagDiff*/) {}
    virtual void OnPinchStart(Vector2 /*center*/) {}
    virtual void OnPinchEnd() {}
    /// Above 0 to come nearer.
    virtual void OnWheel(Vector2 /*position*/, float /*notches*/) {}
    virtual void OnPointerDown(Vector2 /*position*/) {}
    virtual void OnPointerClick(Vector2 /*position*/) {}
    virtual void OnPointerUp() {}
    virtual void OnPointerStay() {}
    virtual void OnBeginDrag(Vector3 /*position*/) {}
    virtual void OnDrag(Vector3 /*position*/) {}
    virtual void OnEndDrag() {}

    float PointerDragThreshold = 15;
    bool Pinching = false;
    bool Dragging = false;

private:
    void Follow(const Touch& touch);
    void Pinch(const Touch& first, const Touch& second);
    void EndPinch();

    Vector2 _pointerDownPosition;
};

}  // namespace Havrel
