/*
 * Enlarges a camera's view on tall screens, starting at each enabling from the lens saved at the
 * first, so that the widening doesn't pile up.
 */
#include "game/services/graphics/scene/AdjustedCamera.h"

#include "engine/application/Screen.h"
#include "engine/objects/GameObject.h"

namespace Havrel {

void AdjustCameraRatio(Camera& camera, float ratio) {
    // For 1080 by 2400 this is 2.2222 / 1.7777778 = 1.25; wider screens stay at 1.
    const float widening = std::max(Screen::Size().Y / Screen::Size().X / ratio, 1.f);
    camera.Lens.FieldOfView *= widening;
    camera.Lens.OrthographicSize *= widening;
}

void AdjustedCamera::OnEnabled() {
    Camera* const camera = GetGameObject()->GetComponent<Camera>();
    if (!camera) return;
    if (!_initialLens) _initialLens = camera->Lens;
    camera->Lens.FieldOfView = _initialLens->FieldOfView;
    camera->Lens.OrthographicSize = _initialLens->OrthographicSize;
    AdjustCameraRatio(*camera, 1.7777778f);
}

}  // namespace Havrel
