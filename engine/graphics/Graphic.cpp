/*
 * Keeps a graphic's colours and puts its triangles together on request. BuildMesh lets the virtual
 * FillVertices fill an empty list, then passes it through the enabled mesh modifiers of the
 * object. A fade is only stored, and worked out from the clock whenever the tint is read, so
 * nothing has to advance it.
 */
#include "engine/graphics/Graphic.h"

#include "engine/graphics/IMeshModifier.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace Ostrel {

Color Graphic::Tint() const {
    // No duration means the target holds at once, and it keeps the division below from dividing by
    // zero.
    if (!(_fade.Seconds > 0)) return _fade.To;
    return Lerp(_fade.From, _fade.To, static_cast<float>(Time::RealNow() - _fade.Start) / _fade.Seconds);
}

void Graphic::CrossFadeColor(Color target, float seconds) {
    // Starts from the tint of this moment, so a fade that interrupts another doesn't jump.
    _fade = {Tint(), target, Time::RealNow(), IsActiveAndEnabled() ? seconds : 0};
}

void Graphic::BuildMesh(VertexList& mesh) {
    mesh.Clear();
    FillVertices(mesh);
    for (const auto& component : GetGameObject()->Components()) {
        auto* const modifier = dynamic_cast<IMeshModifier*>(component.get());
        if (modifier && component->IsEnabled()) modifier->ModifyMesh(mesh);
    }
}

bool Graphic::IsHit(Vector2 point) const { return IsHitTarget && LocalRect().Contains(point); }

void Graphic::FillVertices(VertexList& mesh) {
    if (!LocalRect().IsEmpty()) mesh.AddQuad(LocalRect(), _color);
}

Rect Graphic::LocalRect() const noexcept {
    const RectTransform* const rect = GetRectTransform();
    return rect ? rect->LocalRect() : Rect{};
}

void Graphic::MarkLayoutDirty() {
    if (RectTransform* const rect = GetRectTransform()) Layout::MarkDirty(*rect);
}

}  // namespace Ostrel
