/*
 * Sets up the battle screen and keeps its menus, buttons, input overlay and result screens in step
 * with the battle. Initialize stores the model, scene and services first, because the board, team
 * and HUD steps after it read them. From then on, grid input and menu presses reach the outside as
 * events, while changes of the model's input lock and feedback turn come in through subscriptions.
 * EnableInteractableButtons later shows the buttons that tutorial settings and unlocks allow. At
 * the end, the victory, defeat and raid methods hide the colour wheel and the player team first,
 * and OnLeaveView drops listeners.
 */
#include "game/features/battle-view/hud/BattleView.h"

#include "battle/rules/BattleController.h"
#include "data/BattleConfig.h"
#include "data/MatchTilesWinCondition.h"
#include "data/PhaseData.h"
#include "data/PvpBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/TutorialBattleSettings.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "engine/cameras/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

namespace {

constexpr float PlaneDistance = 20;
constexpr float ObjectivePopupAutoDismissDelay = 3;

bool HasRaidBoss(const std::shared_ptr<const PhaseData>& phase) {
    return phase->RaidBoss && !phase->RaidBoss->Uid.empty();
}

// Looks at the first phase alone. One part that needs more than 0 strong tiles is enough: parts
// with 0 and 3 give true. A boss or part that the database does not return counts as having no
// stun.
bool HasStunMechanic(const BattleModel& model) {
    const auto& phases = model.Data->PhasesData();
    if (phases.empty() || !HasRaidBoss(phases.front())) return false;
    const auto boss = model.DatabaseService->Get<RaidBossData>(phases.front()->RaidBoss->Uid);
    return boss && std::ranges::any_of(boss->Parts, [&](const DataReference& reference) {
               const auto part = model.DatabaseService->Get<RaidBossPartData>(reference.Uid);
               return part && part->NbOfStrongTilesToMatchForStun > 0;
           });
}

}  // namespace

void BattleView::Initialize(Setup setup) {
    _model = setup.Battle.Model();
    _scene = &setup.Scene;
    _speed = setup.Speed;
    _tutorial = setup.Tutorial;
    _autoPlayUnlocked = setup.AutoPlayUnlocked;
    _autoPlayEnabled = setup.AutoPlayEnabled;

    Canvas& canvas = *GetCanvas();
    canvas.SetMode(RenderMode::Camera);
    canvas.SetCamera(&_scene->SceneCamera());
    canvas.SetPlaneDistance(PlaneDistance);

    // Subscribed and also called once directly, so that the first layout does not wait for the
    // next fit.
    _scene->FittedToScreen += Bind<&BattleView::CoverStage>(this);
    CoverStage();
    InitBoard(setup);
    InitTeams(setup);
    InitHUD();
    // The items are moved out last, since the earlier steps still read `setup`.
    if (RecordCast<RaidBossBattleDetails>(_model->BattleDetails.get()))
        InitializeBattleItems(std::move(setup.BattleItems));
}

void BattleView::CoverStage() const {
    const GridView& board = _scene->GetGridView();
    board.Cover(*_gridInput->GetRectTransform());
    board.Cover(*_blockGameBoard->GetRectTransform());
    _scene->InitializeZOffset(*_gridInput);
    // Extents of 0.1 and 0.9 anchor the enemy team to the middle 80% of its parent's width and to
    // its full height.
    const auto [left, right] = board.ViewportExtents();
    _enemyTeamView->GetRectTransform()->SetAnchors({left, 0}, {right, 1});
}

void BattleView::InitBoard(const Setup& setup) {
    GridView& board = _scene->GetGridView();
    board.Initialize(setup.Battle.Grid());

    _gridInput->Initialize(setup.Gate, &board, _model.get());
    if (_tutorial && _tutorial->IsInTutorial(StaticDataUids::Tutorial::FtueMain))
        _gridInput->SetTutorialModel(_tutorial);
    _gridInput->TileTapped += {this, [this](Vector2Int cell) { OnTileTapped(cell); }};
    _gridInput->SwapExecuted += {this, [this](Vector2Int from, Vector2Int to) { OnSwapExecuted(from, to); }};
    _model->InputLockValueChanged += Bind<&BattleView::UpdateBlockInputOverlay>(this);
    _model->FeedbackPlayerTurnChanged += Bind<&BattleView::UpdateBlockInputOverlay>(this);
}

void BattleView::InitTeams(const Setup& setup) {
    _playerTeamView->SetModels(setup.Battle.PortraitOrder(), _model->StatusEffectConfig);

    EnemyTeamView::RowHeights rows;
    // Projects the ground position of each row, counted from 0, into the camera's view, so the
    // panel heights match the camera as it stands now.
    for (int row = 0; float& height : rows) {
        const Vector3 feet = _scene->GetTransform()->TransformPoint(_scene->GetPosition({.Row = row++}));
        height = _scene->SceneCamera().WorldToViewportPoint(feet).Y;
    }
    _enemyTeamView->Setup(rows, _model->StatusEffectConfig);
    _speechBubbleView->Initialize([this](IBattleCharacterModel& speaker) { return LocateSpeaker(speaker); });
}

void BattleView::InitHUD() {
    const IDatabaseService& database = *_model->DatabaseService;
    _popupObjectives->Init(*_model->Data, database);
    _pauseMenu->Objectives().Init(*_model->Data, database);
    _pauseMenu->Objectives().GetGameObject()->SetActive(_pauseMenu->Objectives().HasContent());
    _colorWheelMenu->InitializeView(*database.GetConfig<BattleConfig>());

    const auto tutorial = TutorialSettings();
    const bool isRaid = std::ranges::any_of(_model->Data->PhasesData(), HasRaidBoss);
    // Tutorial settings, when there are any, decide both on their own. Without them the colour
    // wheel button hides if the first phase's boss can be stunned, and the enemy counter hides if
    // any phase has a raid boss.
    _colorWheelButton->SetActive(tutorial ? !tutorial->ColorWheelDisabled : !HasStunMechanic(*_model));
    Header().Toggle(InBattleObjectiveHeader::Counter::Enemies,
                    tutorial ? !tutorial->BattleObjectiveDisabled : !isRaid);

    _pauseMenu->ClosePressed += Bind<&BattleView::OnMenuPressed>(this);
    _pauseMenu->FleePressed += {this, [this] { Flee(); }};
    _colorWheelMenu->ClosePressed += Bind<&BattleView::OnColorWheelMenuPressed>(this);
    _autoPlayToggle->Toggled += Bind<&BattleView::OnAutoPlayToggle>(this);
}

std::shared_ptr<const TutorialBattleSettings> BattleView::TutorialSettings() const {
    return _tutorial && _tutorial->IsInTutorial() ? _model->Data->TutorialBattleSettings() : nullptr;
}

// The flag lives in the model and is set by the first call, so later calls return before touching
// a button. DisableInteractableButtons leaves it set, so calling this afterwards does not by
// itself bring the buttons back.
void BattleView::EnableInteractableButtons() {
    if (std::exchange(_model->IsInteractableButtonsEnabled, true)) return;
    const auto tutorial = TutorialSettings();
    _pauseButton->SetActive(!tutorial || !tutorial->PauseMenuDisabled);
    if (!tutorial || !tutorial->AutoPlayDisabled) {
        Activate(_autoPlayToggle);
        // The saved choice counts only once auto play is unlocked: enabled but locked starts off.
        _autoPlayToggle->SetState(_autoPlayUnlocked && _autoPlayEnabled, false);
        _autoPlayBanner->SetActive(_autoPlayToggle->CurrentState());
        if (!_autoPlayUnlocked)
            _autoPlayToggle->OverrideToggleAction(
                {this, [] { HvLogger::LogWarning("Player has not unlocked Auto Play yet"); }});
    }
    if (!tutorial && _speed && _speed->IsFeatureEnabled()) {
        Activate(_battleSpeedUi);
        _battleSpeedUi->Initialize(_speed);
    }
}

void BattleView::DisableInteractableButtons() {
    _autoPlayToggle->SetState(false, false);
    Activate(_autoPlayToggle, false);
    Activate(_autoPlayBanner, false);
    Activate(_pauseButton, false);
    Activate(_battleSpeedUi, false);
}

void BattleView::UpdateBlockInputOverlay() const {
    if (_model->HasBattleEnded() || !_model->IsFirstInputMade)
        return _blockGameBoard->DeactivateBlockGameBoard();
    const bool canTouch = _gridInput->CanTouchGrid();
    // Auto play or a turn that is not the player's covers the board whatever the grid says. If the
    // grid cannot be touched on the player's turn while a cascade runs, neither branch applies and
    // the overlay stays as it was.
    if (_model->AutoPlayEnabled || !_model->IsFeedbackPlayerTurn() ||
        (!canTouch && !_model->IsCascadeActive())) {
        _blockGameBoard->ActivateBlockGameBoard();
    } else if (canTouch) {
        _blockGameBoard->DeactivateBlockGameBoard();
    }
}

void BattleView::ShowInputBlockedAtPosition(Vector3 worldPosition) const {
    _inputBlockMarkers->ShowInputBlockedAtPosition(GetCanvas()->WorldToScreenPoint(worldPosition));
}

void BattleView::TryShowObjectivePopup() {
    if (const auto* const goal = RecordCast<MatchTilesWinCondition>(_model->Data->WinCondition().get()))
        Header().SetMatchTilesGroups(goal->Groups);
    _battleObjectivePopup->SetActive(_popupObjectives->HasContent());
    StartCoroutine(DismissObjectivePopupLater());
}

Routine BattleView::DismissObjectivePopupLater() {
    co_yield WaitForSeconds(ObjectivePopupAutoDismissDelay);
    DismissObjectivePopup();
}

void BattleView::OnMenuPressed() {
    const bool opens = !_pauseMenu->IsActive();
    SetPauseMenuState(opens);
    // Runs on closing too. Without a GameSettings service the menu opens as it is, and listeners
    // hear of the change last.
    if (const auto settings = RootServices::TryGet<GameSettings>())
        _pauseMenu->Initialize(settings->Settings);
    PauseMenuToggle(opens);
}

// Raises no PauseMenuToggle itself, so HidePauseMenu, which ends here, closes the menu without
// that event.
void BattleView::SetPauseMenuState(bool isOpen) const {
    Activate(_pauseMenu, isOpen);
    SetTimeBasedOperationsPauseState(isOpen);
}

void BattleView::SetTimeBasedOperationsPauseState(bool paused) const {
    // PvP battles are not paused here, and without a speed service there is nothing to pause.
    if (_speed && !RecordCast<PvpBattleDetails>(_model->BattleDetails.get())) _speed->PauseBattle(paused);
}

void BattleView::OnColorWheelMenuPressed() {
    const bool opens = !_colorWheelMenu->IsActive();
    Activate(_colorWheelMenu, opens);
    if (!opens) PopUpColorWheelClose();
}

void BattleView::OnAutoPlayToggle(bool isOn) {
    // The event goes out first, because the overlay depends on _model->AutoPlayEnabled, which this
    // method does not set itself.
    AutoPlayToggle(isOn);
    _autoPlayBanner->SetActive(isOn);
    UpdateBlockInputOverlay();
}

// One layer answers per press: results first, then the colour wheel, then the pause menu. With
// neither pause button nor pause menu active the press is ignored, as it is before Initialize.
void BattleView::OnBackOut() {
    if (!_model) return;
    if (_results->IsShowing()) {
        Activate(_pauseMenu, false);
        _results->OnBackOut();
    } else if (_colorWheelMenu->IsActive()) {
        OnColorWheelMenuPressed();
    } else if (_pauseButton->IsActive() || _pauseMenu->IsActive()) {
        OnMenuPressed();
    }
}

// Clearing the grid events also removes the forwarding that InitBoard set up, so touches no longer
// reach OnTileTapped or OnSwapExecuted. The wheel is hidden directly and not through
// OnColorWheelMenuPressed, after its close event has lost its listeners.
Routine BattleView::OnLeaveView() {
    _gridInput->TileTapped.Clear();
    _gridInput->SwapExecuted.Clear();
    _playerTeamView->OnTap.Clear();
    _playerTeamView->OnDoubleTap.Clear();
    _playerTeamView->OnCharacterInspected.Clear();
    _playerTeamView->FtueSynergyDoneAction.Clear();
    _results->DropListeners();
    PopUpColorWheelClose.Clear();
    Activate(_colorWheelMenu, false);
    co_return;
}

bool BattleView::OnMatchVictory(const BattleEndResponse* response, const PvpModel* pvp) {
    using namespace StaticDataUids::Tutorial;
    ClearForResults();
    PlayHudSound(Sound::Victory, SoundType::SoundEffect, true);
    // At this step no result screen appears. The fade starts, OnFtueMainBattleDone follows when it
    // has ended, and true tells the caller.
    if (_tutorial && _tutorial->IsAtStep(FtueMain, FtueIntroNarrativeSequence)) {
        StartCoroutine(PlayOutroFading());
        return true;
    }
    PlayHudSound(Sound::VictoryVoiceOver, SoundType::VoiceOver);
    _results->ShowVictory(*_model, response, _tutorial, pvp);
    return false;
}

void BattleView::OnMatchDefeat(const BattleEndResponse& response, const CharacterList& proposals) const {
    ClearForResults();
    PlayHudSound(Sound::Defeat, SoundType::SoundEffect, true);
    PlayHudSound(Sound::DefeatVoiceOver, SoundType::VoiceOver);
    // The first tutorial has its own way back into a battle that it asks for.
    _results->ShowDefeat(*_model, response, proposals,
                         !_tutorial || !_tutorial->IsInTutorial(StaticDataUids::Tutorial::FtueMain));
}

void BattleView::OnGuildRaidBossEnded() const {
    ClearForResults();
    _results->ShowGuildRaid(_model);
}

void BattleView::OnKeepFighting() const {
    _results->HideDefeat();
    Activate(_playerTeamView);
}

// OnKeepFighting undoes just the hiding of the team; the colour wheel stays closed.
void BattleView::ClearForResults() const {
    Activate(_colorWheelMenu, false);
    Activate(_playerTeamView, false);
}

Routine BattleView::PlayOutroFading() {
    co_yield _blackScreen->PlayOutroFading();
    OnFtueMainBattleDone();
}

}  // namespace Havrel
