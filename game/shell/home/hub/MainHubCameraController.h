#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "game/ui/widgets/input/PointerHandler.h"

namespace Havrel {

class NavigationManager;

/// Pans the camera of its object sideways with the finger, and lets it glide on when that lifts.
class MainHubCameraController final : public PointerHandler, public IInjectableComponent {
public:
    // Of the town, in the world
    float MinX = 0;
    float MaxX = 0;

    bool IsDragging() const noexcept { return Dragging && !_isDragLocked; }
    void LockDrag(bool isLocked) noexcept { _isDragLocked = isLocked; }
    /// Until then it stands at the left edge, and heeds no touch.
    void InitializeCamera();
    void SetCameraToLeftEdge() { FocusCameraHorizontallyOnPosition(MinX); }
    /// As near as the town's edges allow. Tells whether it has come to one.
    bool FocusCameraHorizontallyOnPosition(float x);
    void EndFling() noexcept { _dragVelocity = _flingVelocity = 0; }

    void Inject(IServiceProvider& services) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    bool IsPointerOverUI() const override;
    void OnBeginDrag(Vector3 position) override;
    void OnDrag(Vector3 position) override;
    void OnPointerStay() override { _dragVelocity = 0; }
    void OnEndDrag() override;
    void Glide();

    float X() const { return GetTransform()->LocalPosition().X; }
    float ViewWidth() const;

    Ref<NavigationManager> _navigation;
    bool _isDeactivated = true;
    bool _isDragLocked = false;
    float _fittedWidth = 0;       // of the view, in units
    float _touchAtDragStart = 0;  // in pixels
    float _cameraAtDragStart = 0;
    // In units a second
    float _dragVelocity = 0;
    float _flingVelocity = 0;
};

}  // namespace Havrel
