/*
 * Follows one finger from press to release and makes of it a tap or a swap of two neighbouring
 * cells. A press opens `_gesture`, a drag gives it a start and then a slide, and `OnUpdate` moves
 * the two tiles until they arrive and `SwapExecuted` goes out. A release before any drag raises
 * `TileTapped` instead. While `_gesture` is set no second touch is taken, and a release can't end
 * one that slides.
 */
#include "game/features/battle-view/board/GridInput.h"

#include <cmath>

#include "data/ForcedBattleActionDirection.h"
#include "data/ForcedBattleActionTileInfo.h"
#include "data/ForcedBattleActionTileType.h"
#include "data/ForcedBattleActionTutorialStep.h"
#include "engine/loop/Time.h"
#include "engine/math/AnimationCurve.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "game/features/battle-view/board/GridSettings.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/board/TileView.h"
#include "models/battle/BattleModel.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {

namespace {

/// So long after a move has locked the input, a refused touch shows no marker.
constexpr double BlockedNoticeDelay = 0.2;
constexpr float ArrivalDistance = 0.05f;

// Rows count downwards, so a step down is {0, 1}.
Vector2Int StepOf(ForcedBattleActionDirection direction) {
    constexpr Vector2Int downLeftUpRight[] = {{0, 1}, {-1, 0}, {0, -1}, {1, 0}};
    return downLeftUpRight[static_cast<std::size_t>(direction) % 4];
}

}  // namespace

void GridInput::Initialize(Ref<IBoardInputGate> gate, Ref<GridView> gridView, Ref<BattleModel> model) {
    _gate = std::move(gate);
    _gridView = std::move(gridView);
    _model = std::move(model);
    // Comes last, so that the touch flag is lowered on the new model.
    ClearInputs();
}

// No model counts as locked, so callers may use `_model` once this is false.
bool GridInput::InputLocked() const { return !_model || _model->InputLocked(); }

bool GridInput::CanTouchGrid() const {
    if (InputLocked() || _model->HasBattleEnded() || _model->AutoPlayEnabled ||
        !_model->IsFeedbackPlayerTurn())
        return false;
    return _gate && !_gate->IsThereBlockingActionIncoming() && _gate->CanPlayerInteractWithBoard() &&
           !_gesture;
}

Vector3 GridInput::GetWorldPositionFromPointerData(Vector2 screenPoint) const {
    return _gridView->GetCamera()->ScreenToWorldPoint(ToVector3(screenPoint, GridZOffset));
}

void GridInput::OnPointerDown(const PointerEvent& event) {
    if (!_model || !_gridView) return;
    const Vector3 point = GetWorldPositionFromPointerData(event.Position);
    if (!CanTouchGrid()) {
        // Every refusal comes here, a second finger's too, not just that of a locked board.
        if (_gate && Time::RealNow() - _model->InputLockTime() >= BlockedNoticeDelay)
            _gate->ShowInputBlockedAtPosition(point);
        return;
    }
    Gesture gesture{_gridView->GetCoordinatesForPosition(point), event.Finger};
    // The tutorial check also fills in `Target`, so it has to run before the gesture is stored.
    if (!GridView::CoordinateIsValid(gesture.Focused) || !IsAllowedByTutorial(gesture)) return;
    _gesture = gesture;
    _model->IsTouchingBoard = true;
}

bool GridInput::IsAllowedByTutorial(Gesture& gesture) const {
    const auto step = _tutorialModel ? std::dynamic_pointer_cast<const ForcedBattleActionTutorialStep>(
                                           _tutorialModel->GetCurrentTutorialStep())
                                     : nullptr;
    if (!step) return true;
    for (const auto& tile : step->AvailableTiles) {
        if (tile->TileType != ForcedBattleActionTileType::ToMove) continue;
        const Vector2Int cell{tile->Coordinates.Y, tile->Coordinates.X};  // the design names the row first
        const Vector2Int neighbour = cell + StepOf(step->Direction);
        // The move may start from either end. With the cell (2, 3) and a step of {1, 0}, a press
        // on (3, 3) gets the target (2, 3).
        gesture.Target = gesture.Focused == cell ? neighbour : cell;
        return gesture.Focused == cell || gesture.Focused == neighbour;
    }
    return false;
}

void GridInput::OnBeginDrag(const PointerEvent& event) {
    // Measured from the press, so the way covered before the drag was noticed counts too.
    if (Follows(event) && !InputLocked() && !_gesture->DragStart)
        _gesture->DragStart = GetWorldPositionFromPointerData(event.PressPosition);
}

void GridInput::OnDrag(const PointerEvent& event) {
    if (!Follows(event) || !_gesture->DragStart || _gesture->Sliding || InputLocked()) return;
    const Vector2 way = (GetWorldPositionFromPointerData(event.Position) - *_gesture->DragStart).XY();
    if (way == Vector2{}) return;
    const auto& forced = _gesture->Target;
    // A forced move sets the axis, so a slanted swipe still counts. Otherwise the longer part wins
    // and a tie is vertical: (0.3, -0.5) leads one row down, as world Y grows upwards.
    const bool isHorizontal = forced ? forced->Y == _gesture->Focused.Y : std::abs(way.X) > std::abs(way.Y);
    const Vector2Int target = _gesture->Focused + (isHorizontal ? Vector2Int{way.X >= 0 ? 1 : -1, 0}
                                                                : Vector2Int{0, way.Y >= 0 ? -1 : 1});
    // The wrong way starts no slide, but the finger may still turn round.
    if (forced && target != *forced) return;
    // A swipe off the board is a swap of the tile with itself.
    _gesture->Sliding = Slide{GridView::CoordinateIsValid(target) ? target : _gesture->Focused};
}

void GridInput::OnPointerUp(const PointerEvent& event) {
    if (Follows(event)) ReleaseInput(!InputLocked());
}

void GridInput::OnEndDrag(const PointerEvent& event) {
    if (Follows(event)) ReleaseInput(false);
}

void GridInput::OnApplicationFocus(bool hasFocus) {
    if (!hasFocus && _gesture) ReleaseInput(true);
}

void GridInput::ReleaseInput(bool checkTap) {
    if (_gesture->Sliding) return;  // its arrival ends the gesture
    // Copied and cleared first, so that a handler of the tap finds no gesture open.
    const Gesture gesture = *_gesture;
    ClearInputs();
    if (checkTap && !gesture.DragStart) TileTapped(gesture.Focused);
}

void GridInput::OnUpdate() {
    if (!_gesture || !_gesture->Sliding || !_gridView) return;
    const Vector2Int from = _gesture->Focused;
    const Vector2Int to = _gesture->Sliding->Target;
    const float elapsed = _gesture->Sliding->Elapsed += Time::FrameTime();

    const GridSettings& settings = _gridView->Settings;
    const AnimationCurve& curve = settings.SwapSpeedInterpolation;
    // A share of the way still left, since each frame starts from where the tile is now. At speed
    // 8 without a curve, 0.05 s gives 0.4 and leaves 0.6 of a cell; at 0.1 s a share of 0.8 leaves
    // 0.12, so the slide goes on.
    const float share = (curve.Keys().empty() ? 1 : curve.Evaluate(elapsed)) * elapsed * settings.SwapSpeed;
    const auto slide = [this](Vector2Int cell, Vector2Int destination, float by) {
        const TileView* const view = (*_gridView)[cell];
        // A cell without a view counts as arrived.
        if (!view) return 0.f;
        Transform& place = *view->GetTransform();
        place.SetLocalPosition(Lerp(place.LocalPosition(), GridView::RestingPlace(destination), by));
        return Distance(place.LocalPosition(), GridView::RestingPlace(destination));
    };
    slide(to, from, share);
    // The pressed tile alone decides the arrival. After a swipe off the board it is already at
    // rest, so this passes in the first frame.
    if (slide(from, to, share) > ArrivalDistance) return;

    // Both are put exactly in place, as up to 0.05 of a cell may be left.
    slide(to, from, 1);
    slide(from, to, 1);
    ClearInputs();
    SwapExecuted(from, to);
}

void GridInput::ClearInputs() {
    _gesture.reset();
    if (_model) _model->IsTouchingBoard = false;
}

}  // namespace Havrel
