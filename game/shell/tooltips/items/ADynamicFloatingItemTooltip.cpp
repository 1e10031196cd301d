/*
 * Places a box and an arrow beside a source rectangle, on the side given by a direction. A derived
 * panel builds its content into the box from BuildBox, fills it, then calls ShowBeside, which
 * measures the box and keeps it within its parent area.
 */
#include "game/shell/tooltips/items/ADynamicFloatingItemTooltip.h"

#include "engine/ui/layout/Layout.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

namespace {

constexpr float ArrowSize = 44;
/// From the source to the box, in the order of `TooltipDirection`.
constexpr Vector2 Away[] = {Vector2::Right(), Vector2::Left(), Vector2::Down(), Vector2::Up()};

}  // namespace

Node::Box ADynamicFloatingItemTooltip::BuildBox(const Node::Box& ui) {
    // The component must already be on the scene object, as the result is dereferenced at once.
    auto& panel = *ui.SceneObject().GetComponent<ADynamicFloatingItemTooltip>();
    const auto area = ui.Cover().Area("Area").Cover();
    const auto box = area.Panel("Box").Pad(32).Pin(Align::Center, Align::Center);
    panel._offset = box;
    panel._poitingArrow = area.Icon("shape triangle turn=90 fill=#8394E0", ArrowSize).Named("Arrow");
    return box;
}

void ADynamicFloatingItemTooltip::ShowBeside(const RectTransform& source, TooltipDirection direction) {
    const Vector2 away = ElementAt(Away, static_cast<int>(direction));
    Show();
    // The layout must be up to date before the sizes are read below, or the box would be placed by
    // its size before it was filled.
    Layout::UpdateCanvases();

    // By way of the screen: the source may stand before another camera.
    const RectTransform& area = *_offset->ParentRect();
    // The middle of the side facing the box: for a source 100 wide and direction Right, 50 to the
    // right of its centre.
    const Vector2 edge = source.LocalRect().Center() + Scale(source.Size() / 2, away);
    const Vector2 tip = area.ScreenToLocal(source.LocalToScreen(edge)).value_or(Vector2{});
    _poitingArrow->SetLocalPosition(ToVector3(tip + away * (ArrowSize / 3)));
    // The arrow faces against `away`, back to the source: with `away` pointing down, the angle is
    // 90 degrees.
    _poitingArrow->SetLocalEulerAngles({0, 0, ToDegrees(std::atan2(-away.Y, -away.X))});

    const Vector2 half = _offset->Size() / 2;
    const Vector2 center = tip + away * (ArrowSize / 2) + Scale(half, away);
    // Min is applied before Max, so a box larger than the area lines up with the area's minimum
    // edges and overflows at the others. The arrow isn't clamped and stays at the source.
    _offset->SetLocalPosition(
        ToVector3(Max(Min(center, area.LocalRect().Max() - half), area.LocalRect().Min() + half)));
}

}  // namespace Havrel
