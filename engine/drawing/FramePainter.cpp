/*
 * Gathers what each enabled camera sees and hands it to the pen in drawing order, then adds the
 * canvases that belong to no camera. For a camera, renderers, sorting groups and canvases first
 * become turns, which are sorted and then drawn. `_turns` works as a stack: a group's members are
 * put behind the turns being drawn, sorted among themselves, drawn and removed before the next
 * turn. The pen has to look through a camera before its turns are gathered, since their distances
 * are measured with it.
 */
#include "engine/drawing/FramePainter.h"

#include <tuple>

#include "engine/application/Screen.h"
#include "engine/graphics/Graphic.h"
#include "engine/graphics/Mask.h"
#include "engine/loop/LoopLocal.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/Transform.h"
#include "engine/pipeline/RenderPipeline.h"
#include "engine/rendering/Renderer.h"
#include "engine/rendering/SortingGroup.h"
#include "engine/rendering/SpriteMask.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Ostrel {

namespace {

// Shows where neither a camera's background nor anything else is painted over it.
constexpr Color Nothing = Color::Hex(0x0B0D1E);

struct Statistics {
    int DrawCalls = 0;
};

// Null for a component that is missing as well as for one that is switched off.
template <class T>
T* Enabled(const GameObject& object) {
    T* const component = object.GetComponent<T>();
    return component && component->IsEnabled() ? component : nullptr;
}

// `PaintElement` passes over such a child and all beneath it.
bool IsSortedAlone(const GameObject& element) {
    const auto* const canvas = element.GetComponent<Canvas>();
    return canvas && canvas->OverridesSorting;
}

// Starts at the parent, because `PaintElement` multiplies by the object's own group. Two groups of
// 0.5 above give 0.25.
float AlphaAbove(const Transform& transform) {
    float alpha = 1;
    for (const Transform* above = transform.Parent(); above; above = above->Parent()) {
        if (const auto* const group = Enabled<CanvasGroup>(*above->GetGameObject())) alpha *= group->Alpha;
    }
    return alpha;
}

}  // namespace

const DrawList& FramePainter::Paint(float scale) {
    // At least one pixel, however small the scale: a side of 3 at a scale of 0.1 rounds to 0 and
    // becomes 1.
    const auto pixels = [scale](float side) {
        return std::max(static_cast<int>(std::round(side * scale)), 1);
    };
    _list.Reset(pixels(Screen::Size().X), pixels(Screen::Size().Y), Nothing);
    _canvases = Canvas::InDrawOrder();

    _cameras.clear();
    // Each goes behind those of the same depth, so equals keep the order in which they are listed,
    // and a greater depth is painted later, on top.
    for (const Camera* const camera : Camera::AllEnabled())
        _cameras.insert(std::ranges::upper_bound(_cameras, camera->Depth(), {}, &Camera::Depth), camera);
    for (const Camera* const camera : _cameras)
        PaintCamera(*camera, scale);

    // Without a camera no turns are gathered, so `PaintElement` then draws the renderers of
    // sorting groups in place.
    _camera = nullptr;
    _pen.LookThrough(Projection::OfScreen(Screen::Size()), scale);
    for (const Canvas* const canvas : _canvases) {
        if (!canvas->GetCamera() && canvas->Mode() != RenderMode::World) PaintCanvas(*canvas);
    }
    // Asking for the batches also makes the pictures that are still unpainted.
    LoopLocal<Statistics>().DrawCalls = static_cast<int>(_list.Batches().size());
    return _list;
}

int FramePainter::LastDrawCalls() { return LoopLocal<Statistics>().DrawCalls; }

void FramePainter::PaintCamera(const Camera& camera, float scale) {
    _camera = &camera;
    _pen.LookThrough(camera.GetProjection(), scale);
    (camera.Pipeline ? *camera.Pipeline : RenderPipeline::Default()).Run(camera);
    // Covers what cameras before this one have painted; without a background, that stays visible
    // beneath.
    if (camera.Background) _pen.Cover(*camera.Background);

    for (const GameObject* const root : RootObjects())
        Collect(*root, {});
    for (const Canvas* const canvas : _canvases) {
        if (canvas->GetCamera() != &camera) continue;
        const bool isInWorld = canvas->Mode() == RenderMode::World;
        if (isInWorld && !camera.CullingMask.Contains(canvas->GetGameObject()->GetLayer())) continue;
        // Canvases that fill the view keep the order in which touches find them.
        const Canvas& placed = canvas->Root();
        Add({.Layer = canvas->Sorting, .Order = canvas->SortingOrder, .Interface = canvas}, placed);
        // `Add` has just put it at the end. At distance 0 it comes after whatever has the same
        // layer and order but lies in front of the camera.
        if (canvas->Mode() == RenderMode::Camera) _turns.back().Distance = 0;
    }
    TakeTurns(0);
}

// Renderers below a canvas are left to `PaintElement`, but a sorting group there still gets its
// own turn. The nearest sprite mask replaces one further up. A group takes the mask along in its
// turn, and its members wait until then.
void FramePainter::Collect(const GameObject& object, Above above) {
    if (Canvas::IsHidden(object)) return;
    if (const auto* const canvas = object.GetComponent<Canvas>()) {
        if (canvas->GetCamera() != _camera) return;
        above.IsCanvas = true;
    }
    if (const auto* const mask = Enabled<SpriteMask>(object)) above.Mask = mask;
    if (const auto* const group = Enabled<SortingGroup>(object))
        return Add(
            {.Layer = group->Sorting, .Order = group->SortingOrder, .Group = &object, .Mask = above.Mask},
            *group);
    CollectWithin(object, above);
}

// Kept apart from `Collect` so that a group's turn can look into the group without finding the
// group itself again, which would go on forever.
void FramePainter::CollectWithin(const GameObject& object, Above above) {
    if (!above.IsCanvas && _camera->CullingMask.Contains(object.GetLayer())) {
        for (const auto& component : object.Components()) {
            const auto* const single = dynamic_cast<const Renderer*>(component.get());
            if (!single || !single->IsEnabled()) continue;
            Add({.Layer = single->Sorting,
                 .Order = single->SortingOrder,
                 .Single = single,
                 .Mask = above.Mask},
                *single);
        }
    }
    for (const auto& child : object.GetTransform()->Children())
        Collect(*child, above);
}

void FramePainter::Add(Turn turn, const Component& placed) {
    // A place that isn't finite counts as 0, as a NaN would leave the sort without a valid order.
    // Depths of 10 and 10.001 both become 2560.
    const float distance = _pen.Eye().WorldToView().MultiplyPoint(placed.GetTransform()->Position()).Z;
    // Coarsely, so that rounding doesn't shuffle what stands in one plane.
    turn.Distance = std::isfinite(distance) ? std::round(distance * 256) : 0;
    turn.Found = _turns.size();
    _turns.push_back(turn);
}

void FramePainter::TakeTurns(std::size_t first) {
    const std::size_t end = _turns.size();
    // The farthest go first within a layer and order. `Found` differs for each turn, so ties keep
    // the order of finding although this sort isn't stable.
    std::ranges::sort(std::span(_turns).subspan(first), {}, [](const Turn& turn) {
        return std::tuple(turn.Layer, turn.Order, -turn.Distance, turn.Found);
    });
    for (std::size_t i = first; i < end; ++i) {
        // A copy, since a group's members are added to the same vector, which may move its
        // contents.
        const Turn turn = _turns[i];
        if (turn.Mask) _pen.PushMask(*turn.Mask);
        if (turn.Single) _pen.Draw(*turn.Single, 1);
        if (turn.Interface) PaintCanvas(*turn.Interface);
        if (turn.Group) {
            CollectWithin(*turn.Group, {});
            // With five turns from 0 on, a group's members start at 5 and are gone again before
            // the next of the five is taken.
            TakeTurns(end);
        }
        if (turn.Mask) _pen.PopMask();
    }
    _turns.resize(first);
}

void FramePainter::PaintCanvas(const Canvas& canvas) {
    const Transform& transform = *canvas.GetTransform();
    PaintElement(*canvas.GetGameObject(), transform.LocalToWorld(), AlphaAbove(transform), false);
}

void FramePainter::PaintElement(const GameObject& object, const Matrix& toWorld, float alpha,
                                bool isGrouped) {
    if (const auto* const group = Enabled<CanvasGroup>(object)) alpha *= group->Alpha;
    if (!(alpha > 0)) return;
    // Passed down to the children, so that renderers anywhere below the group aren't drawn twice.
    isGrouped = isGrouped || (_camera && Enabled<SortingGroup>(object));

    auto* const mask = Enabled<RectMask>(object);
    const auto* const shaped = dynamic_cast<const Mask*>(mask);
    for (const auto& component : object.Components()) {
        if (!component->IsEnabled()) continue;
        if (auto* const graphic = dynamic_cast<Graphic*>(component.get())) {
            if (!shaped || shaped->ShowsGraphic) _pen.Draw(*graphic, toWorld, alpha);
        } else if (const auto* const renderer = dynamic_cast<const Renderer*>(component.get())) {
            if (!isGrouped) _pen.Draw(*renderer, alpha);
        }
    }

    // Only now, so that the mask cuts the children but not the element's own graphic.
    if (mask) _pen.PushMask(*mask, toWorld);
    for (const auto& child : object.GetTransform()->Children()) {
        if (!Canvas::IsHidden(*child) && !IsSortedAlone(*child))
            PaintElement(*child, toWorld * child->GetTransform()->LocalToParent(), alpha, isGrouped);
    }
    if (mask) _pen.PopMask();
}

}  // namespace Ostrel
