/*
 * Connects pointer input, the movement rules of CameraRig and the scene's cameras. In OnUpdate the
 * input changes the rig, the rig advances, and its position is copied to the map's virtual camera.
 * Sectors have virtual cameras of their own, and priorities decide which one the brain shows or
 * blends to. After the brain's update, OnCameraUpdated runs the callback of a finished transition
 * and publishes the view if it has changed. Services have to be injected before PostInjection
 * subscribes, and nothing moves or is published until Initialize has set a location.
 */
#include "game/features/campaign/map/camera/CameraService.h"

#include <fmt/format.h>
#include <utility>

#include "data/logging/HvLogger.h"
#include "engine/application/Screen.h"
#include "engine/loop/Time.h"
#include "engine/math/Color.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/LayerMask.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collider.h"
#include "game/features/campaign/RunOnce.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/features/campaign/map/camera/PublishPress.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "game/features/campaign/map/sectors/LivingWorldSector.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMapAsset.h"
#include "models/campaign/LivingWorldModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// How far beyond the outermost sectors the view may be dragged.
constexpr Vector3 Leeway{3, 0, 4};

}  // namespace

CameraService* CameraService::Make(Prop root) {
    const Vector3 pitch{MapScene::CameraPitch, 0, 0};
    const Prop main = root.Child("MainCamera").Turned(pitch);
    static_cast<GameObject*>(main)->SetTag("MainCamera");
    Camera& camera = *main.Get<Camera>();
    camera.Lens.FieldOfView = MapScene::FieldOfView;
    camera.CullingMask = LayerMask::Of(Layer::Default);
    camera.Background = Color::Black();
    camera.SetDepth(-1);

    auto* const service = root.Get<CameraService>();
    service->_cameraBrain = main.Get<CameraBrain>();
    service->_mapCamera = root.Child("MapCamera").Turned(pitch).Get<VirtualCamera>();
    service->_mapCamera->Priority = ActiveCameraPriority;
    // Too far away to see anything of the map.
    service->_uiCamera = root.Child("UiCamera", {0, -1500, 0}).Get<Camera>();
    // Stays off until it is needed: AssignContextToCamera and Dispose read its enabled state to
    // tell whether the canvases use it.
    service->_uiCamera->SetEnabled(false);
    return service;
}

void CameraService::Inject(IServiceProvider& services) { Fill(services, _eventBus, _canvases, _world); }

void CameraService::PostInjection() { _cameraBrain->Updated += Bind<&CameraService::OnCameraUpdated>(this); }

void CameraService::Initialize(LivingWorldLocationModel& location) {
    // Has to come before _location changes, or the old location would lose its position and the
    // new one would get it.
    RememberPosition();
    _location = &location;
    const LivingWorldMapAsset& map = *location.MapData;
    // Set before the loop below, because GetPositionToLookAtPoint uses it for the height of each
    // sector's view.
    _rig.DefaultHeight = map.CameraStartPosition.Y;
    // Starts as a single point and grows to hold the camera position over each sector.
    _rig.Limits = {map.CameraStartPosition, {}};
    for (const LivingWorldMapSectorData& sector : map.Sectors)
        _rig.Limits.Encapsulate(_rig.GetPositionToLookAtPoint(sector.Position));
    // Doubled because Size spans both sides: 3 units more to the left and right, 4 more to the
    // front and back.
    _rig.Limits.Size += Leeway * 2;

    const Vector3 last = location.CameraModel.LastPostion;
    // A stored position of zero counts as none, and the camera begins at the map's start.
    MoveTo(last == Vector3::Zero() ? map.CameraStartPosition : last);
    // Makes the next brain update publish, even if the view equals the last one of the previous
    // location.
    _lastCameraTransform.reset();
}

void CameraService::AssignContextToCamera() const {
    if (IsEnabled() && !_uiCamera->IsEnabled()) _canvases->SetMainCamera(_uiCamera);
}

void CameraService::Dispose() {
    RememberPosition();
    SetEnabled(false);
    _cameraBrain->SetEnabled(false);
    // The canvases may be null here if nothing was injected, so they are checked before they are
    // given back their default camera.
    if (_canvases && _uiCamera->IsEnabled()) _canvases->ResetToDefault();
}

void CameraService::RememberPosition() const {
    if (_location) _location->CameraModel.LastPostion = _rig.Position;
}

void CameraService::ToggleCameras(bool enable) const {
    MainCamera().SetEnabled(enable);
    if (enable) AssignContextToCamera();
}

float CameraService::GetBlendTime(CameraTransitionType type) noexcept {
    return type == CameraTransitionType::PanToRevealSector ? 1.75f : 0.75f;
}

Vector2 CameraService::GetMapObjectScreenSpacePosition(const Component& mapObject) const {
    // At the middle of what takes its taps, which stands above its foot.
    const auto* const target = mapObject.GetGameObject()->GetComponent<Collider>();
    // Without a collider, it is the object's own origin that is projected.
    const Vector3 point = mapObject.GetTransform()->TransformPoint(target ? target->Center : Vector3::Zero());
    return MainCamera().WorldToScreenPoint(point).XY();
}

void CameraService::MoveTo(Vector3 position) {
    // Ends a fling or pan first, since the next Advance would otherwise carry the camera away from
    // the new position.
    _rig.Stop();
    _rig.Position = position;
    _mapCamera->GetTransform()->SetPosition(position);
}

void CameraService::FocusOnNode(const MapNode* node, bool pan, CameraTransitionType type,
                                Handler<> focusDoneCallback) {
    if (!node) {
        HvLogger::LogHvError("Failed to focus node in Location " +
                             OrEmpty(_world->CurrentLocation->Data()->FriendlyName));
        return focusDoneCallback();
    }
    const Vector3 target = _rig.GetPositionToLookAtPoint(node->GetPosition());
    // Even for a pan this is needed: moving to where it already is ends a running fling or pan.
    // After an instant move, the callback of a pan cut short is left to the next OnUpdate.
    MoveTo(pan ? _rig.Position : target);
    if (!pan) return focusDoneCallback();

    // The pan being replaced still reports its end, before its callback is overwritten.
    RunOnce(_panCompletedCallback);
    _rig.PanTo(target, GetBlendTime(type));
    _panCompletedCallback = std::move(focusDoneCallback);
}

void CameraService::ZoomInToSector(const LivingWorldSector& sector, bool instant,
                                   Handler<> completedCallback) {
    FocusCameraOnSector(sector, instant, false, CameraTransitionType::Default, std::move(completedCallback));
}

void CameraService::ZoomOutToSector(const LivingWorldSector& sector, bool instant, CameraTransitionType type,
                                    Handler<> completedCallback) {
    FocusCameraOnSector(sector, instant, true, type, std::move(completedCallback));
}

void CameraService::FocusCameraOnSector(const LivingWorldSector& sector, bool instant, bool zoomedOut,
                                        CameraTransitionType type, Handler<> completedCallback) {
    // Stored before the check for a camera, so a sector without one doesn't leave the caller
    // waiting: the next brain update that finds no blend runs it. A callback still waiting from an
    // earlier transition is replaced.
    _transitionCompletedCallback = instant ? Handler<>() : std::move(completedCallback);
    if (!sector.SectorCamera)
        return HvLogger::LogHvError(fmt::format("No virtual camera setup in the sector {} ", sector.Name()));

    // The two priorities are swapped together, 11 against 10, so one of the two cameras outranks
    // the other. IsZoomedInOnSector reads the map camera's priority, so it changes at once, before
    // the blend has ended.
    sector.SectorCamera->Priority = zoomedOut ? InactiveCameraPriority : ActiveCameraPriority;
    _mapCamera->Priority = zoomedOut ? ActiveCameraPriority : InactiveCameraPriority;
    _cameraBrain->DefaultBlendTime = GetBlendTime(type);
    _cameraBrain->DefaultBlendStyle = instant ? BlendStyle::Cut : BlendStyle::EaseInOut;
}

void CameraService::OnUpdate() {
    // The size is stored before the input is handled, because drags, pinches and the wheel all
    // divide by it or project with it.
    if (!_location) return;
    // What is placed on the screen has to follow the map also when only the window changes.
    if (std::exchange(_rig.ScreenSize, Screen::Size()) != Screen::Size()) _lastCameraTransform.reset();
    PointerHandler::OnUpdate();
    // A press may have closed the map.
    if (!IsEnabled()) return;
    _rig.Advance(Time::FrameTime());
    _mapCamera->GetTransform()->SetPosition(_rig.Position);
    // Runs after the position has been copied, so the callback finds the map camera at the end of
    // its pan.
    if (!_rig.IsPanning()) RunOnce(_panCompletedCallback);
}

void CameraService::OnPinchStart(Vector2 center) {
    if (!IsBlending()) _rig.BeginPinch(center);
}

void CameraService::OnPinch(float deltaMagDiff) {
    if (!IsBlending()) _rig.Pinch(deltaMagDiff);
}

// Also during a blend: the camera would stay as low as it is.
void CameraService::OnPinchEnd() { _rig.EndPinch(); }

void CameraService::OnWheel(Vector2 position, float notches) {
    if (TakesDrags()) _rig.Zoom(position, notches);
}

void CameraService::OnPointerClick(Vector2 position) {
    if (!IsBlending()) PublishPress(MainCamera().ScreenPointToRay(position), *_eventBus);
}

// Whatever the camera is doing: a drag that outlasts that goes on from here.
void CameraService::OnBeginDrag(Vector3 position) { _rig.BeginDrag(position.XY()); }

void CameraService::OnDrag(Vector3 position) {
    // While drags aren't taken, each one restarts the drag here. When a pinch, glide or blend
    // ends, the camera goes on from where it is then and doesn't jump by the distance the finger
    // has covered meanwhile.
    TakesDrags() ? _rig.Drag(position.XY()) : _rig.BeginDrag(position.XY());
}

void CameraService::OnPointerStay() {
    // A finger held still ends a fling and prevents one on release, but leaves a pan alone.
    if (!_rig.IsPanning()) _rig.Stop();
}

void CameraService::OnEndDrag() {
    if (TakesDrags()) _rig.EndDrag();
}

// Gives the view a ratio from 0, at the sector's camera, to 1, at the map's. During a blend it is
// the eye's share of the distance between them: 5 units from the sector's camera with 20 in all
// gives 0.25.
CameraTransform CameraService::Describe(const CameraBrain& brain) const {
    using enum CameraTransform::eState;
    const Transform& eye = *brain.GetTransform();
    const auto& blend = brain.ActiveBlend();
    if (!blend) {
        const bool isOut = brain.LiveCamera() == _mapCamera.Get();
        return {eye.Position(), eye.EulerAngles(), isOut ? ZoomedOut : ZoomedIn, isOut ? 1.f : 0.f};
    }
    // Whichever end of the blend isn't the map camera is the sector's. If it is gone, the distance
    // becomes 0 and so does the ratio, without a division by zero.
    const Ref<VirtualCamera>& other = blend->To.Get() == _mapCamera.Get() ? blend->From : blend->To;
    const Vector3 zoomedIn = other ? other->GetTransform()->Position() : _rig.Position;
    const float whole = Distance(zoomedIn, _rig.Position);
    const float ratio = whole > 0 ? std::min(Distance(zoomedIn, eye.Position()) / whole, 1.f) : 0;
    return {eye.Position(), eye.EulerAngles(), Transitionning, ratio};
}

void CameraService::OnCameraUpdated(CameraBrain& brain) {
    if (!_location) return;
    const CameraTransform current = Describe(brain);
    // Comes before the comparison, so the callback also runs when the view is the same as last
    // time.
    if (!brain.IsBlending()) RunOnce(_transitionCompletedCallback);
    if (current == _lastCameraTransform) return;
    _lastCameraTransform = current;
    // MapCenter projects with this size, which OnUpdate may not have stored yet.
    _rig.ScreenSize = Screen::Size();
    _eventBus->Publish(CameraUpdatedEvent{current, _rig.MapCenter()});
}

}  // namespace Havrel
