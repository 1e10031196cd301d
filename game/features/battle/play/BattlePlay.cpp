/*
 * Runs a battle on the screen by passing control between the rules, playback, the view and the
 * tutorial. The constructor wires them together, Start hooks Update into the frame loop, and
 * Update then drives the clock, playback, autoplay and hints in that order. Playback calls back
 * through the On... methods, which feed speech bubbles, buttons and tutorial steps. Stop clears
 * _isRunning, which Update checks, and gives the time scale and application options back; the
 * outcome, conceding and destruction all lead to it.
 */
#include "game/features/battle/play/BattlePlay.h"

#include "battle/rules/BattleController.h"
#include "battle/rules/BattleDesign.h"
#include "data/BattleConfig.h"
#include "data/RaidBossBattleDetails.h"
#include "data/constants/StaticDataUids.h"
#include "engine/application/Application.h"
#include "engine/application/PlayerSettings.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle/play/BattleModeKeys.h"
#include "game/features/battle/play/BattleTutorial.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/narrative/NarrativeSequenceContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

// The order in which the members are declared matters here. Model comes before _speed and
// _speechBubbles, which read it, and _screen before _facade and _provider, which are built on it
// and then handed to _playback.
BattlePlay::BattlePlay(Context& context, BattleController& battle, BattleView& view, BattleScene& scene,
                       std::vector<BattleItemBattleViewPayload> items)
    : Battle(battle),
      Model(*battle.Model()),
      View(view),
      _context(&context),
      _tutorial(context.TryGetBinding<ITutorial>()),
      _tutorialModel(context.GetBinding<TutorialModel>()),
      _speed(*battle.Design().Config, *Model.Data,
             BattleSpeedController::IsPlayerHasAccessToBattleSpeed(context)),
      _speechBubbles(Model),
      _screen(battle, view, scene),
      _playback(battle, _facade, _provider, *this, scene.GetGridView().Settings.Delays),
      _hints(battle, scene.GetGridView()) {
    // Goes through SetAutoPlayEnabled and not ToggleAutoplay, so that a tutorial which keeps
    // autoplay off leaves the player's stored choice alone. It comes before Initialize, which is
    // given Model.AutoPlayEnabled.
    SetAutoPlayEnabled(!_tutorialModel->IsInTutorial() &&
                       PlayerSettings::GetInt(GetAutoPlayKey(*Model.Data)) > 0);
    View.Initialize({.Battle = battle,
                     .Scene = scene,
                     .Gate = this,
                     .Speed = &_speed,
                     .Tutorial = _tutorialModel,
                     .BattleItems = std::move(items),
                     .AutoPlayEnabled = Model.AutoPlayEnabled});
    _screen.Services = _context;
    _screen.SpeechTriggered += Bind<&BattlePlay::QueueSpeechBubbles>(this);
    _screen.PlayNarrativeSequence = std::bind_front(&BattlePlay::PlayNarrativeSequence, this);
    WatchGate();
    if (_tutorial) WatchTutorial();
}

// Covers a battle that is torn down midway. After an earlier Stop it changes nothing in the time
// scale, since Finish acts only once.
BattlePlay::~BattlePlay() { Stop(); }

void BattlePlay::WatchGate() {
    PlayerMovesInteractionModel& gate = _playback.Gate().Model;
    // The chosen speed applies only while the gate allows it; BattleSpeedController remembers the
    // level in the meantime.
    gate.CanApplyBattleSpeedChanged += Bind<&BattleSpeedController::EnableBattleSpeed>(&_speed);
    gate.PlayerBoardInteractionAvailibilityChanged +=
        {this, [this](bool) { View.UpdateBlockInputOverlay(); }};
    gate.PlayerPortraitInteractionAvailibilityChanged +=
        {this, [this](bool canActivate) {
             // Once the battle has ended the overlay is given true whatever the gate says, the
             // same as when portraits can be used.
             View.PlayerTeam().TogglePortraitsDarkOverlay(canActivate || Model.HasBattleEnded());
         }};
}

// Called only when there is a tutorial, which is why the handlers use _tutorial without asking.
// Handlers that don't need it belong in the constructor or in WatchGate.
void BattlePlay::WatchTutorial() {
    _tutorial->PlayerIsFreeAction += Bind<&BattlePlay::OnPlayerIsFree>(this);
    View.SpeechBubbles().SpeechBubbleQueuesEmptied +=
        {this, [this] { _tutorial->OnSpeechBubblesFinished(); }};
    View.PlayerTeam().FtueSynergyDoneAction += {this, [this] { _tutorial->OnAnimationDone(); }};
    View.PopUpColorWheelClose += {this, [this] { _tutorial->TriggerUniqueStep("colorWheelClose"); }};
    // Input is blocked from the moment the victory screen appears until its animation is done.
    // Only then is the tutorial told that the view has been entered, so the two handlers have to
    // stay a pair.
    View.Results().VictoryScreenEnabled += {this, [this] {
                                                _tutorial->SetTutorialViewId(TutorialViewEnum::VictoryScreen);
                                                _tutorial->BlockInput(true);
                                            }};
    View.Results().VictoryScreenAnimationDone += {this, [this] {
                                                      _tutorial->OnEnterView(TutorialViewEnum::VictoryScreen);
                                                      _tutorial->BlockInput(false);
                                                  }};
}

// Collects one load per effect and returns them joined by Together, so the caller has a single
// routine to wait for. The tables come from the battle's config; abilities come from the player's
// heroes and from those items that have a model.
Routine BattlePlay::PreloadAllVfxNeeded(std::vector<BattleItemBattleViewPayload> items) {
    std::vector<Routine> loads;
    const auto addAll = [&](const auto& table) {
        for (const auto& [key, effect] : table)
            loads.push_back(_screen.Effects.PreloadVfxAction(effect));
    };
    const BattleConfig& config = *Battle.Design().Config;
    addAll(config.BasicAttackVfxData);
    addAll(config.CharacterVfxData);
    addAll(config.EnemyVfxData);
    for (const IBattleCharacterModel* const hero : Model.PlayerTeam.All()) {
        loads.push_back(_provider.PreloadAbilityVfx(hero->PowermoveAbility()));
        loads.push_back(_provider.PreloadAbilityVfx(hero->PassiveAbility()));
    }
    for (const BattleItemBattleViewPayload& item : items) {
        if (item.BattleItemModel)
            loads.push_back(_provider.PreloadAbilityVfx(item.BattleItemModel->Ability()));
    }
    return Together(std::move(loads));
}

// Subscribes Update last, when the clock and the rules have been started and _isRunning is set.
void BattlePlay::Start() {
    _clock.Start();
    Battle.Start();
    // Remembered now and not asked again in OnPlayStarted, because the tutorial may have left its
    // opening step by then. In that case it brings the buttons itself, through OnPlayerIsFree.
    _hasButtonsFromStart = CanStartBoardHintCountdown(*_tutorialModel);
    _isRunning = true;
    RuntimeHook::OnUpdate += Bind<&BattlePlay::Update>(this);
}

// Update stays subscribed and returns early from here on. Calling this more than once is expected:
// OnBattleOutcome or Concede may come first, and the destructor follows.
void BattlePlay::Stop() {
    _isRunning = false;
    _speed.Finish();
    Application::Options().KeepsScreenAwake = false;
    Application::Options().AsksBeforeClosing = false;
}

// When Flee refuses, nothing has been touched and the battle goes on as before.
bool BattlePlay::Concede() {
    if (!Battle.Flee()) return false;
    View.HidePauseMenu();
    View.DisableInteractableButtons();
    Stop();
    return true;
}

void BattlePlay::ToggleAutoplay(bool isOn) {
    // Stored as 1 or 0, which the constructor reads back as on when above 0.
    PlayerSettings::SetInt(GetAutoPlayKey(*Model.Data), isOn);
    SetAutoPlayEnabled(isOn);
}

// Changes the running battle without storing anything. The screen is kept awake because autoplay
// goes on without any touch; Stop lifts that again.
void BattlePlay::SetAutoPlayEnabled(bool isOn) {
    Application::Options().KeepsScreenAwake = isOn;
    Battle.SetAutoPlayEnabled(isOn);
}

void BattlePlay::Update() {
    if (!_isRunning) return;
    // The back key opens the pause menu, unless a popup is in its way.
    Application::Options().AsksBeforeClosing =
        !Model.BattlePaused && !_tutorialModel->IsInTutorial() &&
        !_context->GetBinding<NavigationManager>()->Model().CurrentPopup();
    _clock.Update();
    _playback.Update();
    // Playback may have reached the outcome just now, and OnBattleOutcome has then stopped the
    // battle. Without this second check autoplay could still make a move in it.
    if (!_isRunning) return;

    // Asked after playback's update, so that idleness is that of this frame. The flag is cleared
    // first, which gives the tutorial one message for each time it finds the power move shown.
    if (_isShowingPowerMove && _playback.IsIdle()) {
        _isShowingPowerMove = false;
        if (_tutorial) _tutorial->TriggerUniqueStep("PowerMovesFinished");
    }
    // AutoplayStep has to stay last in the condition, since it acts on the battle and may only run
    // when all the others hold.
    if (_hasPlayStarted && Model.AutoPlayEnabled && _playback.CanAutoplay() && Battle.AutoplayStep())
        Model.IsFirstInputMade = true;
    // Called in each running frame, also when the player isn't idle, because that is how
    // BoardHints drops a hint and restarts its wait.
    _hints.Update(IsPlayerIdle());
}

// CanAutoplay serves here as the sign that playback is ready for a move. With autoplay switched
// off, that move is the player's to make.
bool BattlePlay::IsPlayerIdle() const {
    return _hasPlayStarted && _playback.CanAutoplay() && !Model.AutoPlayEnabled &&
           _tutorialModel->PlayerIsFreeInBattle && CanStartBoardHintCountdown(*_tutorialModel);
}

void BattlePlay::OnPlayerIsFree() {
    if (_isRunning && _tutorialModel->PlayerIsFreeInBattle) View.EnableInteractableButtons();
}

// Takes the sequence by value, because a coroutine's reference parameters could dangle after it is
// suspended.
Routine BattlePlay::PlayNarrativeSequence(DataReference sequence) {
    if (const auto story = _context->AddChildContext<NarrativeSequenceContext>()) {
        story->BattleCamera = &_screen.Scene.SceneCamera();
        RuntimeHook::StartCoroutine(story->GoToNarrativeSequence(
            std::move(sequence),
            {{Model.Data->StageName(), NarrativeSequenceTrackingSceneLocation::InBattle}}, true));
        // Nothing in this method resets the handle, so the wait relies on it turning false from
        // outside, when the story's context is gone.
        while (story)
            co_yield NextFrame;
        // Waits until the battle's view is back before the tutorial hears that the narrative is
        // over. The tutorial hears it too when no child context could be added, so it isn't left
        // waiting.
        for (const auto back = _context->GetBinding<NavigationManager>()->GoToView<BattleView>(_context);
             !back->IsDone();)
            co_yield NextFrame;
    }
    if (_tutorial) _tutorial->OnNarrativeFinished();
}

// The old phase's dialogue is cleared before the new enemies are given their lines.
void BattlePlay::OnPhaseBegan(std::span<IBattleCharacterModel* const> enemies, RaidBossModel* boss) {
    View.SpeechBubbles().StopDialogueAndClear();
    _speechBubbles.ResolveEnemyCharacters(enemies, boss);
    // The counter goes up after use, and only in raid battles: with a TierIndex of 2 the first
    // phase shows tier 2 and the next one tier 3.
    if (const auto raid = RecordCast<RaidBossBattleDetails>(Model.BattleDetails))
        _context->GetBinding<ITooltipService>()->CurrentRaidBossTier = raid->TierIndex + _raidTiersBegun++;
}

// Only queues the lines; StartSpeechBubbles plays them. It serves playback as well as the
// SpeechTriggered event of the screen. TakeSequencesForTrigger marks what it returns as said, so
// each result has to be queued.
void BattlePlay::QueueSpeechBubbles(SpeechBubbleTrigger trigger, IBattleCharacterModel* character) {
    for (const auto* const sequence : _speechBubbles.TakeSequencesForTrigger(trigger, character))
        View.SpeechBubbles().QueueSpeechBubbleSequence(trigger, *sequence);
}

Routine BattlePlay::StartSpeechBubbles(SpeechBubbleTrigger trigger) {
    // Asked before StartDialogue, as the question is about what is still queued. Only synchronous
    // bubbles hand their dialogue back; otherwise the caller gets an empty routine and has nothing
    // to wait for.
    const bool blocksInput = View.SpeechBubbles().AnyQueuedSpeechBubblesSynchronous();
    Routine dialogue = View.SpeechBubbles().StartDialogue(trigger);
    return blocksInput ? dialogue : Routine();
}

// From here on autoplay and hints may act. The buttons stay off if the opening has already decided
// the battle, or if the tutorial is to bring them.
void BattlePlay::OnPlayStarted() {
    _hasPlayStarted = true;
    if (!Model.HasBattleEnded() && _hasButtonsFromStart) View.EnableInteractableButtons();
}

void BattlePlay::OnPlayerTurn() {
    if (_tutorial) _tutorial->OnPlayerTurn();
}

void BattlePlay::OnSynergyAnimFinished() {
    if (_tutorial) _tutorial->TriggerUniqueStep("synergyAnimFinished");
}

// Stops first, so that listeners of Ended find time running at its usual speed and Update at rest.
void BattlePlay::OnBattleOutcome(bool) {
    Stop();
    Ended();
}

}  // namespace Havrel
