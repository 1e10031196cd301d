#pragma once

#include "battle/playback/BattlePlayback.h"
#include "game/features/battle-view/board/IBoardInputGate.h"
#include "game/features/battle-view/feedback/BattleActionProvider.h"
#include "game/features/battle-view/feedback/BattleScreen.h"
#include "game/features/battle-view/feedback/FeedbackFacade.h"
#include "game/features/battle/play/BattleClock.h"
#include "game/features/battle/play/BattleSpeedController.h"
#include "game/features/battle/play/BoardHints.h"
#include "game/features/battle/play/SpeechBubbleController.h"

namespace Havrel {

class Context;
class ITutorial;

/// A battle while it is on the screen. It joins the rules, playback and the view, and does what is due each
/// frame: the clock, playback, autoplay and hints. Battle, view and scene outlast it.
class BattlePlay final : public Trackable, public IPlaybackHost, public IBoardInputGate {
public:
    /// The scene has been initialised, and the view is by this.
    BattlePlay(Context& context, BattleController& battle, BattleView& view, BattleScene& scene,
               std::vector<BattleItemBattleViewPayload> items);
    ~BattlePlay() override;

    /// Playback has got to the outcome, or the player has conceded. The model has the results.
    Event<> Ended;

    BattleController& Battle;
    BattleModel& Model;
    BattleView& View;

    /// The effects that all battles have, and those of the heroes and the items.
    Routine PreloadAllVfxNeeded(std::vector<BattleItemBattleViewPayload> items);
    void Start();
    /// Nothing goes on from here, and time runs as usual.
    void Stop();
    /// Loses it at once. False when it has been decided already.
    bool Concede();

    /// The opening has been shown.
    bool HasPlayStarted() const noexcept { return _hasPlayStarted; }
    const BattlePlayback& Playback() const noexcept { return _playback; }
    /// Remembered for the next battle of this kind.
    void ToggleAutoplay(bool isOn);
    /// Has the tutorial told once the power move that was just cast has been shown.
    void ReportPowerMoveWhenShown() noexcept { _isShowingPowerMove = true; }

    void ShowInputBlockedAtPosition(Vector3 point) override { View.ShowInputBlockedAtPosition(point); }

private:
    void WatchGate();
    void WatchTutorial();
    void SetAutoPlayEnabled(bool isOn);
    void Update();
    bool IsPlayerIdle() const;
    void OnPlayerIsFree();
    Routine PlayNarrativeSequence(DataReference sequence);

    void OnPhaseBegan(std::span<IBattleCharacterModel* const> enemies, RaidBossModel* boss) override;
    void QueueSpeechBubbles(SpeechBubbleTrigger trigger, IBattleCharacterModel* character) override;
    Routine StartSpeechBubbles(SpeechBubbleTrigger trigger) override;
    void OnBoardSpawned() override { _speed.OnBoardSpawned(); }
    void OnPlayStarted() override;
    void OnPlayerTurn() override;
    void OnSynergyAnimFinished() override;
    void OnBattleOutcome(bool isWon) override;

    bool IsThereBlockingActionIncoming() const override { return _playback.IsThereBlockingActionIncoming(); }
    bool CanPlayerInteractWithBoard() const override { return _playback.CanPlayerMoveOnBoard(); }

    const Ref<Context> _context;
    const Ref<ITutorial> _tutorial;  // may be none
    const Ref<TutorialModel> _tutorialModel;
    BattleSpeedController _speed;
    SpeechBubbleController _speechBubbles;
    BattleScreen _screen;
    FeedbackFacade _facade{_screen};
    BattleActionProvider _provider{_screen};
    BattlePlayback _playback;
    BattleClock _clock{Battle, View};
    BoardHints _hints;
    int _raidTiersBegun = 0;
    bool _isRunning = false;
    bool _hasPlayStarted = false;
    /// Else the tutorial brings them, also when its first move is made before play has started.
    bool _hasButtonsFromStart = false;
    bool _isShowingPowerMove = false;
};

}  // namespace Havrel
