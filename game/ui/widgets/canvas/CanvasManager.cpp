/*
 * Points registered canvases at the current camera and fits them to the screen. Registering a
 * canvas sets its mode, scale, sorting, camera and safe area; changing the main camera later only
 * swaps the camera on them. The manager remembers one camera back, which ResetToPrevious uses up.
 */
#include "game/ui/widgets/canvas/CanvasManager.h"

#include <algorithm>
#include <fmt/core.h>

#include "data/logging/HvLogger.h"
#include "engine/application/Screen.h"
#include "engine/ui/CanvasScaler.h"
#include "game/ui/widgets/canvas/SafeCanvas.h"

namespace Havrel {

CanvasManager::CanvasManager(Ref<Camera> defaultCamera)
    : _defaultCamera(defaultCamera), _currentCamera(defaultCamera) {}

void CanvasManager::RegisterCanvas(SafeCanvas& canvas) {
    // A second registration adds no entry, but the canvas is still set up again below.
    if (std::ranges::count(_registeredCanvases, Ref(&canvas)) == 0) _registeredCanvases.emplace_back(&canvas);
    SetCameraOnCanvas(canvas);
}

void CanvasManager::UnRegisterCanvas(const SafeCanvas& canvas) {
    if (std::erase(_registeredCanvases, &canvas) == 0)
        HvLogger::LogWarning(fmt::format("Canvas on object {} has not been registered.", canvas.Name()));
}

void CanvasManager::SetCameraOnCanvas(const SafeCanvas& safeCanvas) const {
    Canvas* const canvas = safeCanvas.GetCanvas();
    if (!canvas)
        return HvLogger::LogError(
            fmt::format("SafeCanvas '{}' does not have a Canvas to manage", safeCanvas.Name()));
    if (canvas->Mode() == RenderMode::World) return;

    // On 1080x2400 the ratio of 2.22 is above the limit, so the width is matched; on 1536x2048 it
    // is 1.33, so the height is.
    if (auto* const scaler = canvas->GetGameObject()->GetComponent<CanvasScaler>())
        scaler->MatchWidthOrHeight = Screen::Size().Y / Screen::Size().X > ThinnestRatio ? 0 : 1;
    if (!safeCanvas.KeepSortingLayer()) canvas->Sorting = UILayer;
    if (!safeCanvas.KeepPlaneDistance()) canvas->SetPlaneDistance(10);
    canvas->SetMode(RenderMode::Camera);
    canvas->SetCamera(_currentCamera.Get());
    ApplySafeArea(safeCanvas);
}

void CanvasManager::ApplySafeArea(const SafeCanvas& canvas) {
    if (!canvas.SafeArea()) return;
    // Turns pixels into anchors from 0 to 1: an edge at 100 of 2000 becomes 0.05.
    const Vector2 perPixel{1 / Screen::Size().X, 1 / Screen::Size().Y};
    canvas.SafeArea()->SetAnchors(Scale(Screen::SafeArea().Min(), perPixel),
                                  Scale(Screen::SafeArea().Max(), perPixel));
}

void CanvasManager::SetMainCamera(const Ref<Camera>& camera) {
    _previousCamera = std::exchange(_currentCamera, camera);
    if (_previousCamera && _previousCamera != camera) _previousCamera->SetEnabled(false);
    std::erase_if(_registeredCanvases, [](const Ref<SafeCanvas>& canvas) {
        if (!canvas) HvLogger::LogWarning("Trying to set camera on null canvas, unregistering canvas.");
        return !canvas;
    });
    // Walks over a copy, so that a change to the list meanwhile can't break the loop.
    for (const Ref<SafeCanvas>& canvas : std::vector(_registeredCanvases)) {
        if (canvas && canvas->GetCanvas()) canvas->GetCanvas()->SetCamera(camera.Get());
    }
    if (_defaultCamera) _defaultCamera->SetEnabled(_defaultCamera == camera);
    if (camera) camera->SetEnabled(true);
}

void CanvasManager::ResetToPrevious(const Ref<Camera>& camera) {
    if (!_previousCamera || _previousCamera == camera) return;
    // Passes a copy, because SetMainCamera takes a reference and overwrites _previousCamera while
    // it still needs the argument.
    SetMainCamera(Ref(_previousCamera));
    _previousCamera = nullptr;
}

}  // namespace Havrel
