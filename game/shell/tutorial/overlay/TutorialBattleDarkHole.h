#pragma once

#include <vector>

#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/shell/tutorial/overlay/TutorialTileType.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class GridView;
struct ForcedBattleActionTutorialStep;

/// The hand on the tile that is to be moved.
class TutorialDarkHoleHand final : public Component {
public:
    static void Build(Builder<TutorialDarkHoleHand>& ui);

    /// A `ForcedBattleActionDirection`, or -1 for a tap.
    void RotateForMatch(int direction) const;

private:
    Linked<RectTransform> _tileArrow;
};

/// Darkens the board but for the tiles of a forced move.
class TutorialBattleDarkHole final : public Component {
public:
    static void Build(Builder<TutorialBattleDarkHole>& ui);

    void Show(const ForcedBattleActionTutorialStep& step, const GridView& board);
    void ResetDarkHole();

private:
    /// The board moves when the window changes its shape.
    void OnLateUpdate() override;
    void AddOuterRims(int cell);

    /// By `TutorialTileType`.
    std::vector<Wired<GameObject>> _tileTypePrefabs;
    /// Of a hole at the board's edge, where no dark piece has one.
    std::vector<Wired<GameObject>> _outerRims;
    std::vector<Wired<RectTransform>> _anchors;
    std::vector<Ref<GameObject>> _pieces;
    Ref<const GridView> _board;
};

}  // namespace Havrel
