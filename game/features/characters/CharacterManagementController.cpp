/*
 * Runs the character screen: it binds the events of the view to actions, keeps the current
 * character and sends what the player orders to the services. SetCharacter is the one place where
 * the character changes, and it fills both view and scene. Commands pass through Await, which
 * counts those under way and decides whether their outcome is still worth playing. Menus and the
 * beauty shot push their own back action onto the bottom bar and pop it when they close. When they
 * do, the view is refreshed and the tutorial is told.
 */
#include "game/features/characters/CharacterManagementController.h"

#include "data/GroupBonusData.h"
#include "data/RosterState.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/characters/CharacterService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/puppets/LoadedShowroom.h"
#include "game/ui/teams/group-bonuses/GroupBonusPopupHandler.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/GroupMembers.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

// From _context and _room on, the initializers read the members, because the parameters have been
// moved from. Both must therefore stay declared ahead of the members that are made from them.
CharacterManagementController::CharacterManagementController(Ref<Context> context,
                                                             Ref<CharacterManagementView> view,
                                                             Ref<LoadedShowroom> room)
    : _context(std::move(context)),
      _view(std::move(view)),
      _room(std::move(room)),
      _scene(_room->As<CharacterScene>()),
      _characters(_context->GetBinding<CharacterService>()),
      _spending(_context->GetBinding<Spending>()),
      _bottomBar(_context->GetBinding<IBottomBar>()),
      _models{_context->GetBinding<RosterModel>(), _context->GetBinding<ResourceModel>(),
              _context->GetBinding<IDatabaseService>(), _context->GetBinding<PlayerInfoModel>()},
      _menuState(_bottomBar, ButtonLayout::CloseButton),
      _beautyShotState(_bottomBar, ButtonLayout::CloseButton) {
    _view->SetRosterViewModel(_models);
    SetViewActions();
    _context->GetBinding<ITopBar>()->HideBar();
    _bottomBar->SetBottomBarState({.Layout = ButtonLayout::CloseButton,
                                   .BackAction = Bind<&CharacterManagementView::LeaveView>(_view.Get())});
    _bottomBar->ShowBar();
    _room->Enter();
    // What an earlier visit has asked for may arrive only now. What this one does is shown as it plays.
    _context->GetBinding<PlayerStateService>()->RegisterUpdateListener<RosterState>(
        {this, [this](const auto&) {
             // There is no character until the first SetCharacter, which comes after this
             // constructor. During a command a refresh would show the new state ahead of the
             // outcome that Await is about to play.
             if (_model && _commands == 0 && _view && _view->IsActive()) Refresh();
         }});
}

void CharacterManagementController::SetViewActions() {
    using Self = CharacterManagementController;
    CharacterManagementView& view = *_view;
    view.OnArrowPressedAction += Bind<&Self::ChangeCharacter>(this);
    view.Header->BannerPressed += Bind<&Self::OnBannerPressed>(this);
    view.ColorWheelPressed += Bind<&Self::OnColorWheelPressed>(this);
    view.BeautyShotPressed += Bind<&Self::ShowBeautyShot>(this);
    view.GoToGachaAction += Bind<&Self::GoToGacha>(this);
    view.ViewGainedFocus += Bind<&Self::OnViewGainedFocus>(this);
    // The view doesn't act on a back press itself but hands it to the bar, where menus and the
    // beauty shot put their own back actions.
    view.BackPressed += Bind<&IBottomBar::OnBackTapped>(_bottomBar.Get());
    view.BackOutExitAction += Bind<&Self::BackOutExitAction>(this);

    view.OnQuickTrainPressedAction += Bind<&Self::QuickTrainCharacter>(this);
    view.TrainMenuButtonHeldAction += Bind<&Self::OnTrainMenuHeldButton>(this);
    TrainPanel& training = *view.CharacterTrainMenuPanel;
    training.OnTrainButtonPressedAction += Bind<&Self::CharacterTrainCharacter>(this);
    training.ClosePressed += Bind<&Self::CloseMenus>(this);
    training.SliderChanged +=
        {this, [this, &training] { ChangeLevelToTrainTo(training.GetLevelSliderValue()); }};
    // The level is read from _model at the moment of the press, so these handlers follow a change
    // of character without being bound again.
    training.PlusPressed += {
        this, [this, &training] { ChangeLevelToTrainTo(training.IncrementLevelToTrainTo(_model->Level())); }};
    training.MinusPressed += {
        this, [this, &training] { ChangeLevelToTrainTo(training.DecrementLevelToTrainTo(_model->Level())); }};

    view.GearSlots->SlotPressed += Bind<&Self::OpenGearSlotInfoPanel>(this);
    view.GearSlotInfoPanel->ButtonClickedAction += Bind<&Self::OnGearSlotButtonPressed>(this);
    view.GearSlotInfoPanel->LabelClickedAction += Bind<&Self::GoToGearMenu>(this);
    view.GearMenuPanel->GearPanelHideAction += Bind<&Self::HideGearMenu>(this);
    view.GearMenuPanel->Opened += Bind<&Self::TutorialAnimationDone>(this);
    view.GearMenuPanel->OnFindButtonPressedAction += Bind<&Self::Find>(this);
    view.GearMenuPanel->OnCraftEquipButtonPressedAction +=
        {this, [this](const std::string& itemUid) {
             // Crafting, equipping and going up a tier take their turn through Spending, whereas
             // ability upgrades call the character service directly.
             Run(_spending->InTurn(_characters, &CharacterService::Craft, _model, itemUid), &Self::OnCrafted);
         }};
    view.OnEquipAllPressedAction +=
        {this, [this] {
             Run(_spending->InTurn(_characters, &CharacterService::EquipAll, _model), &Self::OnEquipped);
         }};
    view.OnGearTierUpPressedAction +=
        {this, [this] {
             Run(_spending->InTurn(_characters, &CharacterService::GoUpGearTier, _model), &Self::OnTierUp);
         }};

    view.OnSpecialMovesButtonPressedAction += Bind<&Self::GoToSpecialMovesMenu>(this);
    // A tab inside the panel takes the same way as the button that opens it, so the check for a
    // missing group holds there too.
    view.SpecialMovesPanel->TabPressed += Bind<&Self::GoToSpecialMovesMenu>(this);
    view.SpecialMovesPanel->UpgradeAction += Bind<&Self::UpgradeAbility>(this);
    view.SpecialMovesPanel->CharacterSynergyUpgradeAction +=
        Bind<&Self::UpgradeCharacterSynergyAbility>(this);
    view.SpecialMovesPanel->SynergyGroupCharacterPressed += Bind<&Self::GoToCharacter>(this);
    view.SpecialMovesPanel->CharacterFindAction += Bind<&Self::GoToGacha>(this);
    view.SpecialMovesPanel->UpgradeAnimationEnded += Bind<&Self::Refresh>(this);
}

void CharacterManagementController::SetCharacter(std::string_view uid) {
    // An unknown uid is ignored, and the current character stays.
    if (auto model = _models.RosterModel->GetCharacter(uid)) SetCharacter(std::move(model));
}

void CharacterManagementController::SetCharacter(std::shared_ptr<RosterCharacterModel> model) {
    // The model must not be null, as it is dereferenced below. Roster and controller are set
    // together, and before the view is filled, since ApplyStateDataToView reads _model.
    _models.RosterModel->CurrentlyManagedCharacter = _model = std::move(model);
    // The state of training belongs to the character before and must not carry over to this one.
    _shouldOpenTrainPopup = false;
    _lastTrainTimestamp.reset();
    _menuState.Pop();
    ApplyStateDataToView(true);
    _scene->ApplyStateData(*_model->Data());
}

void CharacterManagementController::ApplyStateDataToView(bool isNewCharacter) const {
    // Somebody who is recruited already doesn't count as summonable, even if a gacha event for
    // that character is found.
    const bool canBeSummoned =
        !_model->IsRecruited() && GachaUtil::GetGachaEventByCharacterId(*_context, _model->Uid());
    _view->ApplyStateData(_model, GetMaxLevelTraining(), canBeSummoned, GetMaxLevelForCurrentResources(),
                          isNewCharacter);
}

Task<> CharacterManagementController::Await(Task<CharacterChange> command, Outcome play) {
    // Remembered because the arrows work during the wait. If the player crafts for one character
    // and has moved on to another when the reply comes, the two differ and the outcome is not
    // played on the wrong one.
    const auto character = _model;
    ++_commands;
    const CharacterChange change = co_await std::move(command);
    // Lowered before any of the exits below, so failed commands don't hold back later refreshes.
    // With two commands under way the count goes from 2 to 1, and the roster listener still waits
    // for the other.
    --_commands;
    // The reason is shown wherever the player is by now, even if this view is closed.
    if (!change.Reason.empty()) ShowFloatingNotification(change.Reason);
    // Below another screen, which has the bar now, there is nothing to play. The view refreshes when it is
    // back.
    if (!change.IsDone() || !_view || !_view->IsActive() || _view->IsLeaving()) co_return;
    // For somebody else, only what the player can afford has changed.
    character == _model ? (this->*play)(change) : Refresh();
}

void CharacterManagementController::ChangeCharacter(int direction) {
    // With the train menu open the arrows pass over locked characters. A direction of 1 goes
    // forward, and any other value goes back.
    const bool skipLocked = _view->CharacterTrainMenuPanel->IsOpen();
    const RosterModel& roster = *_models.RosterModel;
    SetCharacter(direction == 1 ? roster.GetNextCharacter(_model, skipLocked)
                                : roster.GetPreviousCharacter(_model, skipLocked));
}

void CharacterManagementController::OnViewGainedFocus() {
    // Another screen may have used the room and the top bar in the meantime, so both are claimed
    // again. Outcomes that Await left out while the view was inactive also become visible through
    // this refresh.
    _room->Enter();
    _context->GetBinding<ITopBar>()->HideBar();
    // The player may have bought or found something meanwhile.
    Refresh();
    UpdateGear();
    _view->SpecialMovesPanel->UpdateSpecialMovesPanel();
}

void CharacterManagementController::OnBannerPressed() {
    GroupBonusPopupInfo info{.GroupBonusData = _model->Data()->GroupBonus(),
                             .CharacterSelected = Bind<&CharacterManagementController::GoToCharacter>(this)};
    // Checked before the members are collected, since that dereferences the group.
    if (!info.GroupBonusData) return;
    info.CharactersRecruited = GetGroupMembers(*_models.RosterModel, *info.GroupBonusData);
    ShowGroupBonusPopup(*_context->GetBinding<NavigationManager>(), std::move(info), _context);
}

void CharacterManagementController::OnColorWheelPressed() const {
    RuntimeHook::StartCoroutine(_context->GetBinding<ITooltipService>()->ShowCharacterStats(_model));
}

void CharacterManagementController::GoToGacha() {
    const auto banner = GachaUtil::GetGachaEventByCharacterId(*_context, _model->Uid());
    if (!banner) return;
    // Fetched before leaving, because the screen and its context may not outlast
    // BackOutExitAction. After that call only locals are used.
    const auto ways = _context->GetBinding<IHomeNavigationController>();
    BackOutExitAction();
    ways->GoToGacha(banner->GachaID);
}

void CharacterManagementController::BackOutExitAction() {
    // For the same reason the bar is held by a reference of its own and the tutorial step is read
    // first. Nothing after Leave touches a member.
    const Ref<IBottomBar> bar = _bottomBar;
    const bool goesToHub = IsAtTutorialStep(StaticDataUids::Tutorial::FtueMainLivingWorldEnter2);
    _context->GetBinding<IHomeNavigationController>()->Leave(HomeScreen::CharacterManagement);
    if (goesToHub) bar->GoToMainHub();
}

// Only puts the menus away. CloseMenus is for when the player closes them, as it also refreshes
// the view and tells the tutorial.
void CharacterManagementController::HideMenus() {
    _menuState.Pop();
    _view->HideMenus();
}

void CharacterManagementController::CloseMenus() {
    HideMenus();
    OnAllShown();
}

// View and scene switch together. With a menu open the first tap closes it and only the next one
// starts the shot.
void CharacterManagementController::ShowBeautyShot(bool isActive) {
    // A tap beside a menu only closes that.
    if (isActive && (_menuState.IsPushed() || _view->GearSlotInfoPanel->IsOpen() ||
                     _view->CharacterTrainMenuPanel->IsOpen()))
        return CloseMenus();
    _view->ShowBeautyShot(isActive);
    _scene->ShowBeautyShot(isActive);
    // The back action of the shot calls this method again with false, which pops that very action.
    // So back and a tap end the shot in the same way.
    isActive ? _beautyShotState.Push({this, [this] { ShowBeautyShot(false); }}) : _beautyShotState.Pop();
    if (!isActive) OnAllShown();
}

void CharacterManagementController::OnAllShown() {
    Refresh();
    // What the tutorial wants to point at may have been hidden when its time came.
    if (_commands == 0) TutorialAnimationDone();
}

void CharacterManagementController::ShowFloatingNotification(std::string text) const {
    _context->GetBinding<FloatingNotificationController>()->OnAddNotification({.Text = std::move(text)});
}

void CharacterManagementController::PlaySound(Sound sound, SoundType type) const {
    _context->GetBinding<HvSoundController>()->Play(sound, false, type);
}

// What it wants to point at may come up only with the animations of this frame. And while the press that has
// opened the page is being handled, the step before is not over yet.
void CharacterManagementController::TutorialAnimationDone() {
    RuntimeHook::ExecuteNextFrame({this, [this] {
                                       // Looked up when the next frame comes rather than now, so a
                                       // tutorial that has gone by then is simply not told.
                                       if (const auto tutorial = _context->TryGetBinding<ITutorial>())
                                           tutorial->OnAnimationDone();
                                   }});
}

bool CharacterManagementController::IsAtTutorialStep(std::string_view step) const {
    return _context->GetBinding<TutorialModel>()->IsAtStep(StaticDataUids::Tutorial::FtueMain, step);
}

// Clears what could lie over or play behind a menu about to open: the role tooltip and the effects
// of both view and scene.
void CharacterManagementController::ClearStage() const {
    _view->Header->HideRoleTooltip();
    _view->StopMfx();
    _scene->StopMfx();
}

}  // namespace Havrel
