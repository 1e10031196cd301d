#pragma once

#include <vector>

#include "engine/objects/Wired.h"
#include "engine/ui/RectTransform.h"
#include "game/shell/tutorial/overlay/TutorialTileType.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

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

/// Darkens the board but for the tiles of a forced move. Its rectangle has to cover the board.
class TutorialBattleDarkHole final : public Component {
public:
    static void Build(Builder<TutorialBattleDarkHole>& ui);

    void Show(const ForcedBattleActionTutorialStep& step);
    void ResetDarkHole();

private:
    void AddOuterRims(int cell);

    /// By `TutorialTileType`.
    std::vector<Wired<GameObject>> _tileTypePrefabs;
    /// Of a hole at the board's edge, where no dark piece has one.
    std::vector<Wired<GameObject>> _outerRims;
    std::vector<Wired<RectTransform>> _anchors;
    std::vector<Ref<GameObject>> _pieces;
};

}  // namespace Havrel
