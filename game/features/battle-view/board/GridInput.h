#pragma once

#include <optional>

#include "client-kit/graphics/NonDrawingGraphic.h"
#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/ui/input/InputHandlers.h"
#include "game/features/battle-view/board/IBoardInputGate.h"
#include "match3/board/Vector2Int.h"

namespace Havrel {

class BattleModel;
class GridView;
class TutorialModel;

/// Turns touches on the board into taps and swaps, and slides the two tiles of a swipe. It doesn't judge the
/// move. It lies over the board: see `GridView::Cover`.
class GridInput final : public NonDrawingGraphic, public IPointerHandler, public IDragHandler {
public:
    Event<Vector2Int> TileTapped;
    Event<Vector2Int, Vector2Int> SwapExecuted;
    /// How far the board is from the camera.
    float GridZOffset = 0;

    void Initialize(Ref<IBoardInputGate> gate, Ref<GridView> gridView, Ref<BattleModel> model);
    /// From here on, a step of the tutorial that forces a move lets only that move begin.
    void SetTutorialModel(Ref<TutorialModel> tutorialModel) { _tutorialModel = std::move(tutorialModel); }

    bool InputLocked() const;
    bool CanTouchGrid() const;
    Vector3 GetWorldPositionFromPointerData(Vector2 screenPoint) const;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnUpdate() override;
    void OnApplicationFocus(bool hasFocus) override;

private:
    struct Slide {
        Vector2Int Target;
        float Elapsed = 0;
    };
    struct Gesture {
        Vector2Int Focused;
        int Finger;
        /// Known beforehand in a forced move: it could else go the other way, and the script on without it.
        std::optional<Vector2Int> Target{};
        std::optional<Vector3> DragStart{};
        std::optional<Slide> Sliding{};
    };

    bool IsAllowedByTutorial(Gesture& gesture) const;
    bool Follows(const PointerEvent& event) const noexcept {
        return _gesture && _gesture->Finger == event.Finger;
    }
    void ReleaseInput(bool checkTap);
    void ClearInputs();

    Ref<IBoardInputGate> _gate;
    Ref<GridView> _gridView;
    Ref<BattleModel> _model;
    Ref<TutorialModel> _tutorialModel;
    std::optional<Gesture> _gesture;
};

}  // namespace Havrel
