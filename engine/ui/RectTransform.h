#pragma once

#include <array>
#include <optional>

#include "engine/math/Rect.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Axis.h"
#include "engine/ui/layout/LayoutSizes.h"

namespace Ostrel {

enum class Edge { Left, Right, Top, Bottom };

/// The place of an element of an interface: a rectangle that hangs in its parent's by two anchors, which are
/// shares of the parent's size. Y points up. Values that aren't finite are refused.
class RectTransform final : public Transform {
public:
    Vector2 AnchorMin() const noexcept { return _anchorMin; }
    Vector2 AnchorMax() const noexcept { return _anchorMax; }
    void SetAnchorMax(Vector2 anchor) { SetAnchors(_anchorMin, anchor); }
    void SetAnchors(Vector2 min, Vector2 max);

    /// Where its own origin lies, as a share of its size.
    Vector2 Pivot() const noexcept { return _pivot; }
    void SetPivot(Vector2 pivot);

    /// From the anchors to the pivot. It is the local position told in another way: either follows the other.
    Vector2 AnchoredPosition() const noexcept;
    void SetAnchoredPosition(Vector2 position);

    /// How much larger it is than the space between the anchors.
    Vector2 SizeDelta() const noexcept { return _sizeDelta; }
    void SetSizeDelta(Vector2 size);

    /// From each anchor to its corner.
    Vector2 OffsetMin() const noexcept { return AnchoredPosition() - Scale(_sizeDelta, _pivot); }
    Vector2 OffsetMax() const noexcept { return OffsetMin() + _sizeDelta; }
    void SetOffsetMin(Vector2 offset) { SetOffsets(offset, OffsetMax()); }
    void SetOffsetMax(Vector2 offset) { SetOffsets(OffsetMin(), offset); }
    void SetOffsets(Vector2 min, Vector2 max);

    /// Around the pivot.
    const Rect& LocalRect() const noexcept { return _rect; }
    Vector2 Size() const noexcept { return _rect.Size(); }
    float SizeAlong(Axis axis) const noexcept { return Size()[IndexOf(axis)]; }

    /// Keeps the anchors.
    void SetSizeAlong(Axis axis, float size);
    /// Anchors it to that edge of the parent.
    void SetInsetAndSize(Edge edge, float inset, float size);
    /// Covers the parent from now on.
    void FillParent();

    /// Lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const noexcept;

    /// Through the camera of its canvas. None for a point of the screen that doesn't look onto its plane.
    std::optional<Vector2> ScreenToLocal(Vector2 point) const;
    Vector2 LocalToScreen(Vector2 point) const;

    /// None unless the parent is a rectangle, too.
    RectTransform* ParentRect() const noexcept { return Parent() ? Parent()->AsRect() : nullptr; }
    RectTransform* AsRect() noexcept override { return this; }

private:
    friend class GameObject;
    friend class Layout;

    /// By axis, what `Layout` needn't do again.
    struct LayoutState {
        std::array<std::optional<LayoutSizes>, 2> Measured;
        std::array<bool, 2> IsArranged{};
        bool IsQueued = false;
    };

    RectTransform() = default;
    RectTransform(const RectTransform&) = default;

    std::unique_ptr<Transform> Clone() const override;
    void FollowParent() override { Place(AnchoredPosition()); }
    void OnEnabled() override;
    void OnDisabled() override;

    Rect ParentArea() const noexcept;
    void Place(Vector2 anchoredPosition);

    Vector2 _anchorMin{0.5f, 0.5f};
    Vector2 _anchorMax{0.5f, 0.5f};
    Vector2 _pivot{0.5f, 0.5f};
    Vector2 _sizeDelta;
    Vector2 _anchoredPosition;  // as it was last set: to work it out again would round it
    Vector2 _anchorPoint;       // in the parent's space
    Rect _rect;
    LayoutState _layout;
};

}  // namespace Ostrel
