/*
 * Moves the content by drag, by scroll notches, and by Coast, which OnLateUpdate runs in frames
 * without a drag. Each corrects its move by WayBack, which measures in the viewport's space how
 * far the content would stray from its ends. During a drag with inertia OnLateUpdate measures the
 * speed, and Coast carries on with it after the release. The private movers need Content to be
 * set, which their callers check.
 */
#include "engine/ui/controls/ScrollView.h"

#include "engine/loop/Time.h"
#include "engine/ui/layout/Layout.h"

namespace Ostrel {

namespace {

constexpr float SpringSeconds = 0.1f;
constexpr float UnitsPerNotch = 140;

/// How far the content follows a finger that pulls it beyond its end: ever less, and never out of view.
float Yield(float pull, float viewSize) {
    // A view without size would mean a division by zero. A pull as long as the view moves the
    // content by 1 - 1 / 1.55, about 35 % of that length; ten times the pull, by about 85 %.
    if (viewSize <= 0) return 0;
    return std::copysign((1 - 1 / (std::abs(pull) * 0.55f / viewSize + 1)) * viewSize, pull);
}

}  // namespace

Rect ScrollView::BoundsInView(const RectTransform& element) const {
    const RectTransform& view = View();
    const auto toView = [&](Vector2 corner) {
        // Not through the world where it can be helped: a canvas before a camera is tiny there.
        Vector3 point = ToVector3(corner);
        const Transform* at = &element;
        // Stops at the view if the element lies within it. Otherwise the point ends up in world
        // space, and the view converts it from there.
        for (; at && at != &view; at = at->Parent())
            point = at->LocalPosition() + at->LocalRotation() * Scale(point, at->LocalScale());
        return (at ? point : view.InverseTransformPoint(point)).XY();
    };
    const Vector2 a = toView(element.LocalRect().Min());
    const Vector2 b = toView(element.LocalRect().Max());
    return Rect::Between(Min(a, b), Max(a, b));
}

Rect ScrollView::ContentBounds() const {
    if (!Content) return View().LocalRect();
    const Rect bounds = BoundsInView(*Content);
    const Vector2 missing = Max(View().Size() - bounds.Size(), {});
    // The pivot decides where the added room goes: content 60 high in a view of 100 gets 40 more,
    // all below it with a pivot of 1, all above with 0.
    return Rect::At(bounds.Min() - Scale(missing, Content->Pivot()), bounds.Size() + missing);
}

float ScrollView::PositionAlong(int axis) const {
    const Rect bounds = ContentBounds();
    const float hidden = bounds.Size()[axis] - View().Size()[axis];
    const float before = View().LocalRect().Min()[axis] - bounds.Min()[axis];
    // With nearly nothing hidden there is nothing to divide by. Otherwise, of 300 units in a view
    // of 100, 200 are hidden, and 50 of them before the view's start give 0.25.
    if (hidden < 0.01f) return before > 0.01f ? 1 : 0;
    return before / hidden;
}

void ScrollView::SetPositionAlong(int axis, float position) {
    if (!Content) return;
    // The content has often just been filled.
    Layout::UpdateCanvases();
    const Rect bounds = ContentBounds();
    const float hidden = bounds.Size()[axis] - View().Size()[axis];
    Vector2 moved = Content->AnchoredPosition();
    moved[axis] += View().LocalRect().Min()[axis] - position * hidden - bounds.Min()[axis];
    Content->SetAnchoredPosition(moved);
    Velocity[axis] = 0;
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    SetHorizontalPosition(position.X);
    SetVerticalPosition(position.Y);
}

Vector2 ScrollView::WayBack(Vector2 move) const {
    if (Movement == ScrollMovement::Unrestricted) return {};
    const Rect bounds = ContentBounds();
    const Rect& view = View().LocalRect();
    Vector2 way;
    for (const int axis : {0, 1}) {
        const float gapBefore = bounds.Min()[axis] + move[axis] - view.Min()[axis];
        const float gapAfter = view.Max()[axis] - bounds.Max()[axis] - move[axis];
        // The bounds are never smaller than the view, so at most one gap is positive. In a view
        // from 0 to 100, content from -20 to 280 that moves by 30 leaves a gap of 10, and the way
        // back is -10.
        if (Scrolls(axis)) way[axis] = gapBefore > 0.01f ? -gapBefore : gapAfter > 0.01f ? gapAfter : 0;
    }
    return way;
}

void ScrollView::MoveContentTo(Vector2 position) {
    const Vector2 current = Content->AnchoredPosition();
    Content->SetAnchoredPosition({Horizontal ? position.X : current.X, Vertical ? position.Y : current.Y});
}

void ScrollView::ShiftContent(Vector2 shift) {
    Content->SetAnchoredPosition(Content->AnchoredPosition() + shift);
    // A drag counts from this start, and the speed from the last position. Without both shifts the
    // next drag event would undo the move, and the next frame would take it for speed.
    _contentStart += shift;
    _lastPosition += shift;
}

bool ScrollView::WantsDrag(const PointerEvent& event) const {
    const Vector2 way = event.Position - event.PressPosition;
    return std::abs(way.X) > std::abs(way.Y) ? Horizontal : Vertical;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!Content) return;
    // Taken from the press, so that the content catches up on what the pointer moved before the
    // drag began.
    _pointerStart = View().ScreenToLocal(event.PressPosition).value_or(Vector2{});
    _contentStart = Content->AnchoredPosition();
    _isDragging = true;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    const auto pointer = View().ScreenToLocal(event.Position);
    if (!_isDragging || !pointer || !Content) return;
    Vector2 position = _contentStart + *pointer - _pointerStart;
    const Vector2 back = WayBack(position - Content->AnchoredPosition());
    position += back;
    // The content now stands at its end, and an elastic one is let out again by the yielded part:
    // 100 beyond a view of 100 becomes about 35.
    if (Movement == ScrollMovement::Elastic)
        position -= {Yield(back.X, View().Size().X), Yield(back.Y, View().Size().Y)};
    MoveContentTo(position);
}

void ScrollView::OnScroll(float notches) {
    if (!Content) return;
    const Vector2 move =
        Vertical ? Vector2{0, -notches * UnitsPerNotch} : Vector2{notches * UnitsPerNotch, 0};
    StopMovement();
    MoveContentTo(Content->AnchoredPosition() + move + WayBack(move));
}

void ScrollView::Coast(float seconds) {
    const Vector2 start = Content->AnchoredPosition();
    const Vector2 back = WayBack({});
    if (back == Vector2::Zero() && Velocity == Vector2::Zero()) return;
    Vector2 position = start;
    for (const int axis : {0, 1}) {
        if (Movement == ScrollMovement::Elastic && back[axis] != 0) {
            const float end = start[axis] + back[axis];
            position[axis] = SmoothDamp(start[axis], end, Velocity[axis], SpringSeconds, seconds);
            if (std::abs(end - position[axis]) < 0.5f) position[axis] = end;
        } else {
            // The power makes the loss independent of the frame rate: at 0.135, a speed of 1000 is
            // about 367 after half a second, in however many frames.
            Velocity[axis] *= Inertia && Scrolls(axis) ? std::pow(DecelerationRate, seconds) : 0;
            position[axis] += Velocity[axis] * seconds;
        }
        if (std::abs(Velocity[axis]) < 1 || position[axis] == start[axis] + back[axis]) Velocity[axis] = 0;
    }
    if (Movement == ScrollMovement::Clamped) position += WayBack(position - start);
    MoveContentTo(position);
}

void ScrollView::OnLateUpdate() {
    if (!Content) return;
    if (const float seconds = Time::RealFrameTime(); seconds > 0) {
        if (!_isDragging) {
            Coast(seconds);
        } else if (Inertia) {
            // Blended, so that a single jerky frame doesn't decide the speed at release: one of
            // 0.02 seconds has a weight of 0.2.
            Velocity = Lerp(Velocity, (Content->AnchoredPosition() - _lastPosition) / seconds, seconds * 10);
        }
    }
    _lastPosition = Content->AnchoredPosition();
    const Rect bounds = ContentBounds();
    if (std::exchange(_lastBounds, bounds) != bounds) ValueChanged(NormalizedPosition());
}

void ScrollView::OnDisabled() {
    _isDragging = false;
    StopMovement();
}

}  // namespace Ostrel
