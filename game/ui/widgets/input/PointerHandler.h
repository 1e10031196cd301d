#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/ui/input/Touch.h"

namespace Havrel {

/// Tells taps, drags and pinches apart, for the cameras of scenes. Touches on the interface don't count.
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
