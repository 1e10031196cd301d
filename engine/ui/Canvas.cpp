/*
 * Keeps the enabled canvases in one list, from which InDrawOrder() builds the order from back to
 * front and which FitAll() goes through to fit them again. A canvas below another finds the
 * topmost one through Root() and takes mode, camera and scale from there. Fit() gives a root
 * canvas the screen's size in its own units, then sets it in front of its camera or, without one,
 * onto the screen's pixels.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <limits>
#include <tuple>

#include "engine/application/Screen.h"
#include "engine/loop/LoopLocal.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/RectTransform.h"

namespace Ostrel {

namespace {

// `Sorted` is a buffer that InDrawOrder() refills and hands out by reference. `Showings` only
// grows, so the numbers taken from it don't repeat.
struct Canvases {
    std::vector<Canvas*> Enabled;
    std::vector<Canvas*> Sorted;
    std::int64_t Showings = 0;
};

int DepthOf(const Transform* transform) { return transform ? 1 + DepthOf(transform->Parent()) : 0; }

// Lifts the deeper one to the level of the other; if they meet there, one lies above the other and
// comes first. Otherwise both climb until they share a parent, whose child order decides.
bool ComesFirstInTree(const Transform* a, const Transform* b) {
    const int deeper = DepthOf(a) - DepthOf(b);
    for (int i = 0; i < deeper; ++i)
        a = a->Parent();
    for (int i = 0; i < -deeper; ++i)
        b = b->Parent();
    if (a == b) return deeper < 0;
    while (a->Parent() != b->Parent()) {
        a = a->Parent();
        b = b->Parent();
    }
    // Trees at the top of the scenes stay in the order in which they were enabled.
    return a->Parent() && a->SiblingIndex() < b->SiblingIndex();
}

bool IsBehind(const Canvas* a, const Canvas* b) {
    const auto key = [](const Canvas* canvas) {
        const Camera* const camera = canvas->GetCamera();
        // The largest float puts canvases without a camera in front of those that have one.
        const float depth = camera ? static_cast<float>(camera->Depth()) : std::numeric_limits<float>::max();
        return std::tuple(depth, canvas->Sorting, canvas->SortingOrder);
    };
    return key(a) != key(b) ? key(a) < key(b) : ComesFirstInTree(a->GetTransform(), b->GetTransform());
}

bool IsHiddenFromAbove(const Transform* transform) {
    return transform &&
           (Canvas::IsHidden(*transform->GetGameObject()) || IsHiddenFromAbove(transform->Parent()));
}

}  // namespace

void Canvas::SetMode(RenderMode mode) {
    _mode = mode;
    Fit();
}

Camera* Canvas::GetCamera() const {
    const Canvas& root = Root();
    if (root._mode == RenderMode::Overlay) return nullptr;
    // In camera mode a missing camera stays null, which makes the canvas an overlay; in the world
    // the main camera steps in.
    return root._camera || root._mode == RenderMode::Camera ? root._camera.Get() : Camera::Main();
}

void Canvas::SetCamera(Camera* camera) {
    _camera = camera;
    Fit();
}

void Canvas::SetPlaneDistance(float distance) {
    _planeDistance = distance;
    Fit();
}

float Canvas::ScaleFactor() const {
    const auto* const scaler = Root().GetGameObject()->GetComponent<CanvasScaler>();
    return scaler && scaler->IsEnabled() && Mode() != RenderMode::World ? scaler->ScaleFor(Screen::Size())
                                                                        : 1;
}

Ray Canvas::ScreenPointToRay(Vector2 point) const {
    const Camera* const camera = GetCamera();
    return camera ? camera->ScreenPointToRay(point) : Ray{ToVector3(point, -1000)};
}

Vector2 Canvas::WorldToScreenPoint(Vector3 point) const {
    const Camera* const camera = GetCamera();
    return (camera ? camera->WorldToScreenPoint(point) : point).XY();
}

const Canvas& Canvas::Root() const noexcept {
    // The search starts at the parent, since from its own transform Of() would find this canvas
    // itself.
    const Transform* const parent = GetTransform()->Parent();
    const Canvas* const above = parent ? Of(*parent) : nullptr;
    return above ? above->Root() : *this;
}

Canvas* Canvas::Of(const Transform& transform) noexcept {
    return transform.GetGameObject()->GetComponentInParent<Canvas>();
}

const std::vector<Canvas*>& Canvas::InDrawOrder() {
    auto& [enabled, sorted, showings] = LoopLocal<Canvases>();
    sorted.clear();
    for (Canvas* const canvas : enabled) {
        if (!canvas->IsSortedAlone() || IsHiddenFromAbove(canvas->GetTransform())) continue;
        if (const Camera* const camera = canvas->GetCamera(); camera && !camera->IsActiveAndEnabled())
            continue;
        // By insertion, which keeps equal ones in their order without allocating.
        const auto behind = [canvas](const Canvas* other) { return IsBehind(canvas, other); };
        // Goes in before the first one that it is behind, or else at the end: with equal keys
        // otherwise, order 1 lands between 0 and 2.
        sorted.insert(std::ranges::find_if(sorted, behind), canvas);
    }
    return sorted;
}

bool Canvas::IsHidden(const GameObject& object) {
    if (!object.IsActive() || object.GetLayer() == Layer::HiddenUI) return true;
    const auto* const canvas = object.GetComponent<Canvas>();
    return canvas && !canvas->IsEnabled();
}

void Canvas::OnEnabled() {
    auto& canvases = LoopLocal<Canvases>();
    canvases.Enabled.push_back(this);
    // Counted up before it is taken, so 0 is left for a canvas that was never enabled.
    _showing = ++canvases.Showings;
    Fit();
}

void Canvas::OnDisabled() { std::erase(LoopLocal<Canvases>().Enabled, this); }

void Canvas::FitAll() {
    const auto& enabled = LoopLocal<Canvases>().Enabled;
    // By index: those who hear of a new size may enable others.
    for (std::size_t i = 0; i < enabled.size(); ++i)
        enabled[i]->Fit();
}

void Canvas::Fit() const {
    RectTransform* const rect = GetRectTransform();
    if (!rect || !IsActive() || !IsRoot() || _mode == RenderMode::World) return;
    // A screen of 540 by 1200 at a scale factor of 0.5 gives 1080 by 2400 units.
    const Vector2 size = Screen::Size() / ScaleFactor();
    // The anchors must coincide, or a share of the parent's size would be added to the size delta.
    if (rect->SizeDelta() != size || rect->AnchorMin() != rect->AnchorMax()) {
        rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        rect->SetPivot({0.5f, 0.5f});
        rect->SetSizeDelta(size);
    }

    float scale = ScaleFactor();
    if (const Camera* const camera = GetCamera()) {
        const Transform& eye = *camera->GetTransform();
        rect->SetPosition(eye.Position() + eye.Forward() * _planeDistance);
        rect->SetRotation(eye.Rotation());
        // World units for each canvas unit: a view 12 high at that distance, over 2400 units,
        // gives 0.005.
        scale = camera->ViewSizeAt(_planeDistance).Y / size.Y;
    } else {
        rect->SetPosition(ToVector3(Screen::Size() / 2));
        rect->SetRotation({});
    }
    // The parent's scale is taken out again, so that the canvas comes to `scale` in the world when
    // it hangs below something scaled.
    const Vector3 above = rect->Parent() ? rect->Parent()->WorldScale() : Vector3::One();
    rect->SetLocalScale(Unscale(Vector3::One() * scale, above));
}

}  // namespace Ostrel
