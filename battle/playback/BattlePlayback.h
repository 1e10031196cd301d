#pragma once

#include <memory>

#include "battle/playback/IBattleActionProvider.h"
#include "battle/playback/IFeedbackFacade.h"
#include "battle/playback/IPlaybackHost.h"
#include "battle/playback/MasterSequencer.h"
#include "battle/playback/PlayerMovesInteractionObserver.h"
#include "battle/playback/ShownBars.h"
#include "battle/playback/payloads/GridDelays.h"

namespace Havrel {

class BattleController;

namespace Playback {
class ActionFactory;
class Recorder;
}  // namespace Playback

/// Shows a battle. It listens to the rules, makes actions of what each command has brought about, and plays
/// them over the following frames. It keeps the model's input locks and its `IsFeedbackPlayerTurn`.
class BattlePlayback {
public:
    /// Before the battle starts. All that it is given outlasts it. Input is locked until the first wave is
    /// in.
    BattlePlayback(BattleController& battle, IFeedbackFacade& facade, IBattleActionProvider& provider,
                   IPlaybackHost& host, GridDelays delays);
    ~BattlePlayback();

    /// Once a frame. Does nothing while the battle is paused.
    void Update();

    MasterSequencer& Sequencer() noexcept { return _sequencer; }
    PlayerMovesInteractionObserver& Gate() noexcept { return _gate; }

    bool CanPlayerMoveOnBoard() const;
    bool CanPlayerActivatePowerMove() const;
    bool IsThereBlockingActionIncoming() const { return _sequencer.WillContainBlockingAction(); }
    /// Autoplay also waits until all that came before has had its effect, and no finger is on the board.
    bool CanAutoplay() const;
    /// All has been shown, and the bars stand where the models do.
    bool IsIdle() const noexcept { return _sequencer.IsIdle(); }

private:
    void SettleBars();

    BattleController& _battle;
    PlayerMovesInteractionObserver _gate;
    ShownBars _bars;
    MasterSequencer _sequencer;
    const std::unique_ptr<Playback::ActionFactory> _actions;
    const std::unique_ptr<Playback::Recorder> _recorder;
};

}  // namespace Havrel
