#pragma once

#include "battle/playback/BattlePlayback.h"
#include "battle/rules/BattleController.h"
#include "game/features/battle-view/board/IBoardInputGate.h"
#include "game/features/battle-view/feedback/BattleActionProvider.h"
#include "game/features/battle-view/feedback/BattleScreen.h"
#include "game/features/battle-view/feedback/FeedbackFacade.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {

/// A sample battle with its stage, board and HUD, run without a server. It has started, and takes the
/// player's swaps and power moves.
class BattleOnScreen : public Stage, public IPlaybackHost, public IBoardInputGate {
public:
    explicit BattleOnScreen(std::string_view uid, int seed = 1,
                            std::vector<BattleItemBattleViewPayload> items = {});
    explicit BattleOnScreen(BattleSetup setup, std::vector<BattleItemBattleViewPayload> items = {});

    BattleModel& Model() const { return *Battle.Model(); }
    void PlayUntil(const std::function<bool()>& condition);
    /// Until all has been shown and the bars stand still.
    void Settle() {
        PlayUntil([this] { return IsAtRest(); });
    }
    /// Where the screen differs from the battle.
    std::vector<std::string> Differences() const;
    Vector2 PixelOf(Vector2Int cell) const;

    double FrameSeconds = Driver::FrameSeconds;
    /// Sees each frame of those two.
    std::function<void()> EachFrame;
    std::optional<bool> Outcome;

    BattleController Battle;
    BattleScene& Scene;
    BattleView& View;
    BattleScreen Screen;
    FeedbackFacade Facade{Screen};
    BattleActionProvider Provider{Screen};
    BattlePlayback Playback;

private:
    bool IsAtRest() const;

    void OnPlayerTurn() override { View.EnableInteractableButtons(); }
    void OnBattleOutcome(bool isWon) override { Outcome = isWon; }
    bool IsThereBlockingActionIncoming() const override { return false; }
    bool CanPlayerInteractWithBoard() const override { return Playback.CanPlayerMoveOnBoard(); }
    void ShowInputBlockedAtPosition(Vector3 point) override { View.ShowInputBlockedAtPosition(point); }
};

}  // namespace Havrel
