/*
 * Works out a rectangle from its parent's area, its anchors, pivot and size delta. The setters
 * store checked values and end in Place(), directly or through FollowParent(), which sets the
 * local position and the rectangle around the pivot. When that rectangle changes, Place() passes
 * the change on to the child rectangles, the layout and the object's components. Points are taken
 * to and from the screen by way of the nearest canvas.
 */
#include "engine/ui/RectTransform.h"

#include "core/errors/Errors.h"
#include "engine/math/Plane.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"

namespace Ostrel {

namespace {

Vector2 Finite(Vector2 value, const char* name) {
    if (!value.IsFinite()) throw ArgumentOutOfRangeException(name, "A rectangle needs finite values.");
    return value;
}

}  // namespace

std::unique_ptr<Transform> RectTransform::Clone() const {
    std::unique_ptr<RectTransform> clone(new RectTransform(*this));
    // The measurements and the queued mark belong to the original; the copy starts without them.
    clone->_layout = {};
    return clone;
}

void RectTransform::OnEnabled() { Layout::MarkDirty(*this); }

void RectTransform::OnDisabled() {
    if (RectTransform* const parent = ParentRect(); parent && parent->IsActive()) Layout::MarkDirty(*this);
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    // Checked before anything is written, so a refused `max` leaves both anchors as they were.
    Finite(max, "max");
    _anchorMin = Finite(min, "min");
    _anchorMax = max;
    FollowParent();
}

void RectTransform::SetPivot(Vector2 pivot) {
    _pivot = Finite(pivot, "pivot");
    FollowParent();
}

Vector2 RectTransform::AnchoredPosition() const noexcept {
    const Vector2 local = LocalPosition().XY();
    // As long as the local position is where Place() put it, the stored value comes back exactly;
    // after a move from elsewhere it is worked out from the new position.
    return local == _anchorPoint + _anchoredPosition ? _anchoredPosition : local - _anchorPoint;
}

void RectTransform::SetAnchoredPosition(Vector2 position) { Place(Finite(position, "position")); }

void RectTransform::SetSizeDelta(Vector2 size) {
    _sizeDelta = Finite(size, "size");
    FollowParent();
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    _sizeDelta = Finite(max, "max") - Finite(min, "min");
    // Offsets of 10 and -10 with a pivot of 0.5 give a size delta of -20 and an anchored position
    // of 0.
    Place(min + Scale(_sizeDelta, _pivot));
}

void RectTransform::SetSizeAlong(Axis axis, float size) {
    const int i = IndexOf(axis);
    Vector2 delta = _sizeDelta;
    // In a parent 400 wide with anchors at 0 and 1, a size of 300 needs a delta of -100.
    delta[i] = size - ParentArea().Size()[i] * (_anchorMax[i] - _anchorMin[i]);
    SetSizeDelta(delta);
}

void RectTransform::SetInsetAndSize(Edge edge, float inset, float size) {
    Finite({inset, size}, "size");
    const int i = edge == Edge::Left || edge == Edge::Right ? 0 : 1;
    const bool isFarEdge = edge == Edge::Right || edge == Edge::Top;
    Vector2 position = AnchoredPosition();
    // At the right edge, an inset of 10, a size of 100 and a pivot of 0.5 give a position of -60.
    position[i] = isFarEdge ? -inset - size * (1 - _pivot[i]) : inset + size * _pivot[i];
    _anchorMin[i] = _anchorMax[i] = isFarEdge ? 1 : 0;
    _sizeDelta[i] = size;
    Place(position);
}

void RectTransform::FillParent() {
    _anchorMin = Vector2::Zero();
    _anchorMax = Vector2::One();
    SetOffsets({}, {});
}

std::array<Vector3, 4> RectTransform::WorldCorners() const noexcept {
    std::array<Vector3, 4> corners;
    std::ranges::transform(_rect.Corners(), corners.begin(),
                           [this](Vector2 corner) { return TransformPoint(ToVector3(corner)); });
    return corners;
}

std::optional<Vector2> RectTransform::ScreenToLocal(Vector2 point) const {
    const Canvas* const canvas = Canvas::Of(*this);
    if (!canvas) return InverseTransformPoint(ToVector3(point)).XY();
    const Ray ray = canvas->ScreenPointToRay(point);
    const auto distance = Plane(Forward(), Position()).Raycast(ray);
    if (!distance) return std::nullopt;
    return InverseTransformPoint(ray.PointAt(*distance)).XY();
}

Vector2 RectTransform::LocalToScreen(Vector2 point) const {
    const Canvas* const canvas = Canvas::Of(*this);
    const Vector3 world = TransformPoint(ToVector3(point));
    return canvas ? canvas->WorldToScreenPoint(world) : world.XY();
}

Rect RectTransform::ParentArea() const noexcept {
    const RectTransform* const parent = ParentRect();
    return parent ? parent->_rect : Rect{};
}

void RectTransform::Place(Vector2 anchoredPosition) {
    const Rect area = ParentArea();
    const Rect anchors = Rect::Between(area.PointAt(_anchorMin), area.PointAt(_anchorMax));
    _anchorPoint = anchors.PointAt(_pivot);
    _anchoredPosition = anchoredPosition;
    SetLocalPosition(ToVector3(_anchorPoint + _anchoredPosition, LocalPosition().Z));

    const Vector2 size = Scale(area.Size(), _anchorMax - _anchorMin) + _sizeDelta;
    // Stored before the children are told, because their FollowParent() reads it through
    // ParentArea().
    const Rect former = std::exchange(_rect, Rect::At(-Scale(size, _pivot), size));
    // A mere move ends here: the children are placed in this one's local space and need no new
    // place.
    if (former == _rect) return;
    for (const auto& child : Children()) {
        if (RectTransform* const rect = child->GetRectTransform()) rect->FollowParent();
    }
    for (const Axis axis : BothAxes) {
        // A new pivot changes the rectangle but not its size, and then the layout isn't told.
        if (former.Size()[IndexOf(axis)] != SizeAlong(axis)) Layout::Resized(*this, axis);
    }
    GetGameObject()->TellComponents(&Component::OnRectChanged);
}

}  // namespace Ostrel
