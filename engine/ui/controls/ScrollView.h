#pragma once

#include "engine/math/Rect.h"
#include "engine/objects/Linked.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/ControlEvent.h"
#include "engine/ui/input/InputHandlers.h"

namespace Ostrel {

enum class ScrollMovement {
    Unrestricted,
    /// Can be pulled beyond its ends, and springs back.
    Elastic,
    Clamped
};

/// Moves its content behind its viewport as the player drags it. The content is the viewport's child.
class ScrollView : public Component, public IDragHandler, public IScrollHandler {
public:
    Linked<RectTransform> Content;
    /// Its own rectangle when there is none.
    Linked<RectTransform> Viewport;
    bool Horizontal = false;
    bool Vertical = true;
    ScrollMovement Movement = ScrollMovement::Elastic;
    /// Whether it goes on moving after a drag.
    bool Inertia = true;
    /// The share of its speed that is left after a second.
    float DecelerationRate = 0.135f;
    /// Of the content, in units a second.
    Vector2 Velocity;

    /// With the normalised position, late in each frame in which the content has moved or changed its size.
    ControlEvent<Vector2> ValueChanged;

    /// From 0 at the left and at the bottom to 1 at the right and at the top.
    Vector2 NormalizedPosition() const { return {HorizontalPosition(), VerticalPosition()}; }
    float HorizontalPosition() const { return PositionAlong(0); }
    float VerticalPosition() const { return PositionAlong(1); }
    void SetNormalizedPosition(Vector2 position);
    void SetHorizontalPosition(float position) { SetPositionAlong(0, position); }
    void SetVerticalPosition(float position) { SetPositionAlong(1, position); }

    void StopMovement() noexcept { Velocity = {}; }
    bool IsDragging() const noexcept { return _isDragging; }

    RectTransform& View() const { return Viewport ? *Viewport : *GetRectTransform(); }
    /// In the viewport's space. Content that is smaller than the viewport counts as large as that.
    Rect ContentBounds() const;
    Rect BoundsInView(const RectTransform& element) const;

    void OnPotentialDrag(const PointerEvent&) override { StopMovement(); }
    bool WantsDrag(const PointerEvent& event) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override { _isDragging = false; }
    void OnScroll(float notches) override;
    bool ScrollsVertically() const override { return Vertical; }

    void OnLateUpdate() override;
    void OnDisabled() override;

protected:
    /// Moves the content without that counting as speed, also in the middle of a drag.
    void ShiftContent(Vector2 shift);

private:
    float PositionAlong(int axis) const;
    void SetPositionAlong(int axis, float position);
    bool Scrolls(int axis) const noexcept { return axis == 0 ? Horizontal : Vertical; }
    /// What would bring the content back within its ends after it has moved that far.
    Vector2 WayBack(Vector2 move) const;
    void MoveContentTo(Vector2 position);
    void Coast(float seconds);

    Vector2 _pointerStart;  // in the viewport's space
    Vector2 _contentStart;
    Vector2 _lastPosition;
    Rect _lastBounds;
    bool _isDragging = false;
};

}  // namespace Ostrel
