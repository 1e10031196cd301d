#pragma once

#include <optional>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Handler.h"
#include "engine/cameras/Camera.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "game/features/campaign/map/camera/CameraRig.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/input/PointerHandler.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/LivingWorldEvents.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class CanvasManager;
class EventBus;
class LivingWorldLocationModel;
class LivingWorldModel;
class LivingWorldSector;
class MapNode;

enum class CameraTransitionType { Default, Pan, FocusOut, PanToRevealSector };

/// Turns touches on the map into moves of its camera and into presses, and blends between the free camera and
/// those of the sectors. Each change of the view is published as a `CameraUpdatedEvent`.
class CameraService final : public PointerHandler, public IInjectableComponent {
public:
    static CameraService* Make(Prop root);

    void Inject(IServiceProvider& services) override;
    void PostInjection() override;
    /// Goes to where the player has left the location, and remembers where he leaves the one before.
    void Initialize(LivingWorldLocationModel& location);
    /// Has the screens drawn over the map.
    void AssignContextToCamera() const;
    /// While a screen hides the map, it isn't drawn.
    void ToggleCameras(bool enable) const;
    /// Remembers where it is, and hears no more.
    void Dispose();

    Camera& MainCamera() const { return *_cameraBrain->OutputCamera(); }
    bool IsBlending() const { return _cameraBrain->IsBlending(); }
    bool IsPanning() const noexcept { return _rig.IsPanning(); }
    bool IsZoomedInOnSector() const { return _mapCamera->Priority != ActiveCameraPriority; }
    static float GetBlendTime(CameraTransitionType type) noexcept;
    /// In pixels.
    Vector2 GetMapObjectScreenSpacePosition(const Component& mapObject) const;

    // A node that is missing is reported. The callback runs all the same.
    void FocusInstantOnNode(const MapNode* node) {
        FocusOnNode(node, false, CameraTransitionType::Default, {});
    }
    void FocusOnNode(const MapNode* node, bool pan, CameraTransitionType type, Handler<> focusDoneCallback);

    // The callback runs when the blend has ended, or has turned out not to come; never for an instant move.
    void ZoomInToSector(const LivingWorldSector& sector, bool instant, Handler<> completedCallback);
    void ZoomOutToSector(const LivingWorldSector& sector, bool instant, CameraTransitionType type,
                         Handler<> completedCallback);

    void OnUpdate() override;

private:
    static constexpr int ActiveCameraPriority = 11;
    static constexpr int InactiveCameraPriority = 10;

    void OnPinchStart(Vector2 center) override;
    void OnPinch(float deltaMagDiff) override;
    void OnPinchEnd() override;
    void OnWheel(Vector2 position, float notches) override;
    void OnPointerClick(Vector2 position) override;
    void OnBeginDrag(Vector3 position) override;
    void OnDrag(Vector3 position) override;
    void OnPointerStay() override;
    void OnEndDrag() override;
    bool TakesDrags() const {
        return !Pinching && !_rig.IsGliding() && !IsBlending() && !IsZoomedInOnSector();
    }

    void FocusCameraOnSector(const LivingWorldSector& sector, bool instant, bool zoomedOut,
                             CameraTransitionType type, Handler<> completedCallback);
    void OnCameraUpdated(CameraBrain& brain);
    CameraTransform Describe(const CameraBrain& brain) const;
    void RememberPosition() const;
    void MoveTo(Vector3 position);

    Wired<CameraBrain> _cameraBrain;
    Wired<VirtualCamera> _mapCamera;
    Wired<Camera> _uiCamera;
    Ref<EventBus> _eventBus;
    Ref<CanvasManager> _canvases;
    Ref<LivingWorldModel> _world;

    Ref<LivingWorldLocationModel> _location;
    CameraRig _rig;
    std::optional<CameraTransform> _lastCameraTransform;
    NotCloned<Handler<>> _transitionCompletedCallback;
    NotCloned<Handler<>> _panCompletedCallback;
};

}  // namespace Havrel
