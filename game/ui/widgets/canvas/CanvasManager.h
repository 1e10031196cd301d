#pragma once

#include <vector>

#include "engine/cameras/Camera.h"
#include "engine/ui/SortingLayer.h"

namespace Havrel {

class SafeCanvas;

/// Shows all canvases of the interface through the camera of the current scene, fitted to the screen.
class CanvasManager : public Trackable {
public:
    static constexpr float ThinnestRatio = 1.7777778f;
    static constexpr SortingLayer UILayer = SortingLayer::Ui;

    explicit CanvasManager(Ref<Camera> defaultCamera);

    void RegisterCanvas(SafeCanvas& canvas);
    void UnRegisterCanvas(const SafeCanvas& canvas);
    void SetCameraOnCanvas(const SafeCanvas& canvas) const;

    const Ref<Camera>& CurrentCamera() const noexcept { return _currentCamera; }
    /// Switches the former camera off.
    void SetMainCamera(const Ref<Camera>& camera);
    void ResetToDefault() { SetMainCamera(Ref(_defaultCamera)); }
    /// Goes back to the camera before the last change, unless that is the given one.
    void ResetToPrevious(const Ref<Camera>& camera);

    static void ApplySafeArea(const SafeCanvas& canvas);

private:
    std::vector<Ref<SafeCanvas>> _registeredCanvases;
    Ref<Camera> _defaultCamera;
    Ref<Camera> _previousCamera;
    Ref<Camera> _currentCamera;
};

}  // namespace Havrel
