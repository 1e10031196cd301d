/*
 * Moves the hub camera sideways by drag and glide, within the edges of the town. Each movement
 * ends in FocusCameraHorizontallyOnPosition, which clamps the position and reports whether an edge
 * was reached. A drag measures its speed as it goes, lifting the finger turns that into the fling
 * speed, and OnUpdate then glides until friction or an edge ends it. Touches count after
 * InitializeCamera.
 */
#include "game/shell/home/hub/MainHubCameraController.h"

#include <cmath>

#include "engine/loop/Time.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/ui/navigation/NavigationManager.h"

namespace Havrel {
namespace {

/// What a glide loses of its speed in each frame: much at first, and little as it comes to rest.
float FrictionAt(float slowedBy) { return std::lerp(1.2f, 0.15f, slowedBy); }

}  // namespace

void MainHubCameraController::Inject(IServiceProvider& services) { Fill(services, _navigation); }

void MainHubCameraController::OnCreated() {
    PointerDragThreshold = 5;
    SetCameraToLeftEdge();
}

void MainHubCameraController::InitializeCamera() {
    _isDeactivated = false;
    SetCameraToLeftEdge();
}

float MainHubCameraController::ViewWidth() const {
    return GetGameObject()->GetComponent<Camera>()->ViewSizeAt(-GetTransform()->LocalPosition().Z).X;
}

bool MainHubCameraController::FocusCameraHorizontallyOnPosition(float x) {
    constexpr float Tolerance = 0.01f;
    _fittedWidth = ViewWidth();
    // With a view 10 wide and a town from 0 to 30, the camera's centre can go from 5 to 25. A view
    // wider than the town leaves one position, its middle, and the max below keeps the clamp's
    // bounds in order.
    const float half = std::min(_fittedWidth, MaxX - MinX) / 2;
    const float lowest = MinX + half;
    const float highest = std::max(MaxX - half, lowest);
    Vector3 position = GetTransform()->LocalPosition();
    position.X = std::clamp(x, lowest, highest);
    GetTransform()->SetLocalPosition(position);
    return position.X - lowest < Tolerance || highest - position.X < Tolerance;
}

bool MainHubCameraController::IsPointerOverUI() const {
    return !_navigation || _navigation->Model().CurrentPopup() ||
           !_navigation->Model().CurrentView().As<MainHubView>();
}

void MainHubCameraController::OnUpdate() {
    // A window that changes its width keeps what is at its left.
    if (const float growth = ViewWidth() - _fittedWidth; growth != 0)
        FocusCameraHorizontallyOnPosition(X() + growth / 2);
    if (_isDeactivated) return;
    PointerHandler::OnUpdate();
    // It loses speed by frames, of which some take no time.
    if (_flingVelocity != 0 && Time::FrameTime() > 0) Glide();
}

void MainHubCameraController::OnBeginDrag(Vector3 position) {
    EndFling();
    _touchAtDragStart = position.X;
    _cameraAtDragStart = X();
}

void MainHubCameraController::OnDrag(Vector3 position) {
    if (_isDragLocked) return;
    const float before = X();
    const float screens = Camera::ScreenToViewportPoint({position.X - _touchAtDragStart, 0, 0}).X;
    // Reckoned from where the drag began, so that errors don't add up. The camera goes against the
    // finger: a quarter of the screen to the right, at 12 units wide, moves it 3 units left.
    FocusCameraHorizontallyOnPosition(_cameraAtDragStart - screens * ViewWidth());
    if (Time::FrameTime() > 0) _dragVelocity = (X() - before) / Time::FrameTime();
}

void MainHubCameraController::OnEndDrag() { _flingVelocity = _dragVelocity; }

void MainHubCameraController::Glide() {
    const bool isAtEdge = FocusCameraHorizontallyOnPosition(X() + _flingVelocity * Time::FrameTime());
    // _dragVelocity still holds the speed at release. From 10, the first frame takes 1.2 and
    // leaves 8.8; the next takes about 1.07.
    const float friction = FrictionAt(1 - std::min(std::abs(_flingVelocity / _dragVelocity), 1.0f));
    if (isAtEdge || friction >= std::abs(_flingVelocity)) return EndFling();
    _flingVelocity -= std::copysign(friction, _flingVelocity);
}

}  // namespace Havrel
