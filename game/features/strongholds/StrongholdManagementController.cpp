/*
 * Links the stronghold screen's view and stage to the services that change a stronghold. The
 * constructor binds the events, and SetStronghold chooses the `_model` that the handlers work on,
 * so it has to come before any of them. A paid action starts a service task through Run; once its
 * receipt is done, Await plays an outcome method, which brings sound, effects and a refresh of the
 * view. Menus, the beauty shot and the end of the recruitment push their own back action on
 * `_menuState`, and CloseMenus takes it off again.
 */
#include "game/features/strongholds/StrongholdManagementController.h"

#include <algorithm>

#include "data/StrongholdShardResource.h"
#include "data/TechItemResource.h"
#include "data/database/IDatabaseService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/strongholds/StrongholdService.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "game/ui/puppets/LoadedShowroom.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "models/tutorial/ITutorial.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

// The showroom must hold its scene by now, because SetViewActions subscribes to it straight away.
// No stronghold is chosen yet: the caller follows up with SetStronghold.
StrongholdManagementController::StrongholdManagementController(Ref<Context> context,
                                                               Ref<StrongholdManagementView> view,
                                                               Ref<LoadedShowroom> room)
    : _context(std::move(context)),
      _view(std::move(view)),
      _room(std::move(room)),
      _scene(_room->As<StrongholdScene>()),
      _strongholds(_context->GetBinding<StrongholdService>()),
      _spending(_context->GetBinding<Spending>()),
      _bottomBar(_context->GetBinding<IBottomBar>()),
      _models{_context->GetBinding<StrongholdRosterModel>(), _context->GetBinding<ResourceModel>(),
              _context->GetBinding<IDatabaseService>(), _context->GetBinding<PlayerInfoModel>()},
      _menuState(_bottomBar, ButtonLayout::SimpleCloseLayout) {
    _view->SetRosterViewModel(_models);
    SetViewActions();
    // Both buttons leave through the view. The context is unloaded later, in the handlers of the
    // view's two exit events.
    _bottomBar->SetBottomBarState(
        {.Layout = ButtonLayout::SimpleCloseLayout,
         .BackAction = Bind<&StrongholdManagementView::LeaveView>(_view.Get()),
         .HomeAction = Bind<&StrongholdManagementView::LeaveToLivingWorld>(_view.Get())});
    _room->Enter();
}

void StrongholdManagementController::SetViewActions() {
    using Self = StrongholdManagementController;
    StrongholdManagementView& view = *_view;
    view.OnArrowPressedAction += Bind<&Self::ChangeStronghold>(this);
    view.BeautyShotPressed += Bind<&Self::ShowBeautyShot>(this);
    view.ViewGainedFocus += Bind<&Self::OnViewGainedFocus>(this);
    // The back key goes to the bar and not straight to LeaveView, so that it takes the same way as
    // a tap on the bar's own button, also while a menu has pushed its state.
    view.BackPressed += Bind<&IBottomBar::OnBackTapped>(_bottomBar.Get());
    view.BackOutExitAction += Bind<&Self::BackOutExitAction>(this);
    view.HomeButtonExitAction += Bind<&Self::HomeButtonExitAction>(this);
    view.RecruitSequenceButtonPressedAction += Bind<&Self::RecruitmentSequenceEnd>(this);
    _scene->RecruitSequenceDoneAction += Bind<&Self::ShowBottomBarRecruitmentSequence>(this);

    view.OnLevelUpMenuButtonPressedAction += Bind<&Self::GoToLevelUpMenu>(this);
    TrainPanel& training = *view.TrainMenuPanel;
    training.SliderChanged += Bind<&Self::ChangeLevelToLevelUpTo>(this);
    training.PlusPressed += Bind<&Self::IncrementLevelToLevelUpTo>(this);
    training.MinusPressed += Bind<&Self::DecrementLevelToLevelUpTo>(this);
    training.ClosePressed += Bind<&Self::CloseMenus>(this);
    // `_model` is read at the press, not at the binding, so the handler needs no new binding after
    // a change of stronghold.
    training.OnTrainButtonPressedAction +=
        {this,
         [this](int level) { Run(_strongholds->LevelUp(*_model, level), &Self::PlayPostLevelUpSequence); }};

    view.OnEvolveFindButtonPressedAction += Bind<&Self::StarRankUpOrFind>(this);
    view.OnGoUpTechTierButtonPressedAction += Bind<&Self::OnMiddleButtonPressed>(this);
    view.TechSlots->SlotPressed += Bind<&Self::GoToTechMenu>(this);
    view.TechMenuPanel->OnCraftEquipButtonPressedAction += Bind<&Self::CraftEquipItem>(this);
    view.TechMenuPanel->OnFindButtonPressedAction +=
        {this, [this](const TechPanel::Item&, const TechPanel::Item& selected) { Find(selected); }};
    view.TechMenuPanel->Opened += Bind<&Self::TutorialAnimationDone>(this);
    view.TechMenuPanel->TechNeededSection->StrongholdPressedAction += Bind<&Self::GoToStronghold>(this);
}

// `uid` has to be in the roster, since the element found is dereferenced at once. The model is set
// before the refresh, which reads it, and a star effect still running for the former stronghold is
// stopped before the view shows the new one. The recruitment comes last, over a screen that is
// already filled.
void StrongholdManagementController::SetStronghold(std::string_view uid, bool showRecruitment) {
    _models.RosterModel->CurrentlyManagedStronghold = _model = _models.RosterModel->GetElement(uid);
    _view->StopMfx();
    ApplyStateDataToView();
    _scene->ApplyStateData(*_model);
    if (showRecruitment) ShowRecruitmentSequence();
}

// The affordable level is worked out anew each time, because spending changes it. With the
// training panel open, the slider is then settled on a level that the training can reach.
void StrongholdManagementController::ApplyStateDataToView() {
    _view->ApplyStateData(*_model, GetMaxLevelForCurrentResources());
    _view->TechMenuPanel->UpdateTechTree();
    if (_view->TrainMenuPanel->IsOpen()) ChangeLevelToLevelUpTo();
}

// Returns at once; the wait for the receipt goes on in the task that Await gives back.
void StrongholdManagementController::Run(Task<Receipt> command, Outcome play) {
    KeepPressed(Await(std::move(command), play));
}

// Remembers which stronghold the command was for, as the player may move on while it runs. If a
// level-up of A is done when B is already shown, `_model` differs from `stronghold`: A's sequence
// is not played, and B's view is refreshed because the resources have changed.
Task<> StrongholdManagementController::Await(Task<Receipt> command, Outcome play) {
    const Ref<StrongholdModel> stronghold = _model;
    const Receipt receipt = co_await std::move(command);
    // Below another screen, which has the bar now, there is nothing to play. The view refreshes when it is
    // back.
    if (!receipt.IsDone() || !_view || !_view->IsActive() || _view->IsLeaving()) co_return;
    // For another one, only what the player can afford has changed.
    stronghold == _model ? (this->*play)() : ApplyStateDataToView();
}

// A direction of 1 goes to the next stronghold, any other value to the previous one. Locked ones
// are skipped while the training panel is open.
void StrongholdManagementController::ChangeStronghold(int direction) {
    const bool skipLocked = _view->TrainMenuPanel->IsOpen();
    const StrongholdRosterModel& roster = *_models.RosterModel;
    SetStronghold(direction == 1 ? roster.GetNextStronghold(_model->Uid(), skipLocked)
                                 : roster.GetPreviousStronghold(_model->Uid(), skipLocked),
                  false);
}

void StrongholdManagementController::GoToStronghold(const std::string& uid) {
    CloseMenus();
    SetStronghold(uid, false);
}

void StrongholdManagementController::OnViewGainedFocus() {
    _room->Enter();
    // The bar comes back as it was when the other screen came: that may have cut off a show that hides it.
    RuntimeHook::ExecuteNextFrame({this, [this] { _bottomBar->ShowBar(); }});
    // Catches up with what happened below the other screen, including commands whose outcome Await
    // has dropped because the view was not active.
    ApplyStateDataToView();
    // A restart takes the stage away first.
    if (_scene) _scene->ShowStars(_model->StarRating());
}

// The common way back from both menus, the beauty shot and the recruitment. It does not ask what
// is open, and also runs with nothing pushed, as when GoToTechMenu calls it from the bare screen.
// It ends in a refresh, so callers need none of their own.
void StrongholdManagementController::CloseMenus() {
    _menuState.Pop();
    _view->TrainMenuPanel->SetActive(false);
    _view->TechMenuPanel->Hide();
    ApplyStateDataToView();
}

// Opening pushes a back action that calls this again with false. That second call passes the check
// for menus, since `isActive` is false, turns off view and scene, and has CloseMenus pop the
// state.
void StrongholdManagementController::ShowBeautyShot(bool isActive) {
    // A tap beside a menu only closes that.
    if (isActive && _menuState.IsPushed()) return CloseMenus();
    _view->ShowBeautyShot(isActive);
    _scene->ShowBeautyShot(isActive);
    isActive ? _menuState.Push({this, [this] { ShowBeautyShot(false); }}) : CloseMenus();
}

// The handler is copied first, because unloading the context may take this controller with it.
// After UnloadSelf no member may be touched.
void StrongholdManagementController::BackOutExitAction() const {
    const Handler<> then = BackoutAction;
    _context->UnloadSelf();
    then();
}

// As in BackOutExitAction, the bar is held in a local so that it can be used after the unloading.
// The top bar is looked up through the context, so it has to be shown before.
void StrongholdManagementController::HomeButtonExitAction() const {
    const Ref<IBottomBar> bar = _bottomBar;
    _context->GetBinding<ITopBar>()->ShowBar();
    _context->UnloadSelf();
    bar->GoToLivingWorld();
}

void StrongholdManagementController::ShowFloatingNotification(std::string text) const {
    _context->GetBinding<FloatingNotificationController>()->OnAddNotification({.Text = std::move(text)});
}

void StrongholdManagementController::PlaySound(Sound sound, SoundType type) const {
    _context->GetBinding<HvSoundController>()->Play(sound, false, type);
}

// The tutorial is optional: without a binding for it there is nobody to tell.
void StrongholdManagementController::TutorialAnimationDone() const {
    if (const auto tutorial = _context->TryGetBinding<ITutorial>()) tutorial->OnAnimationDone();
}

// ---- Stars and tech

void StrongholdManagementController::StarRankUpOrFind() {
    // The same condition chooses the button's text in SetupShardButton; change both together, or
    // the label no longer tells what a press does.
    if (_model->CanStarRankUp() || _model->IsUnlockable())
        return Run(_strongholds->StarRankUp(*_model), &StrongholdManagementController::OnStarRankUp);
    // Otherwise the button looks for shards: the locator opens for the shard that belongs to this
    // stronghold. If the data has none, the press does nothing.
    const auto shards = _models.DbService->GetAll<StrongholdShardResource>();
    const auto own = std::ranges::find_if(
        shards, [this](const auto& shard) { return shard->Stronghold.Uid == _model->Uid(); });
    if (own != shards.end()) Find(*own);
}

void StrongholdManagementController::Find(std::shared_ptr<const ResourceData> item) const {
    _context->GetBinding<IHomeNavigationController>()->OpenLocator(
        {.Resource = std::move(item), .CharacterScene = _scene, .Source = LocatorSource::GearMenu});
}

// The model already has its new rating here, while the view counts stars from 0: with a new rating
// of 4 the view gets index 3 and the scene gets 4. The refresh is left to the end callback, so
// that it does not overtake the animation.
void StrongholdManagementController::OnStarRankUp() {
    PlaySound(Sound::StarIncreased);
    _view->PlayStarRankUpMfx(_model->StarRating() - 1,
                             Bind<&StrongholdManagementController::ApplyStateDataToView>(this));
    _scene->PlayStarRankUpMfx(_model->StarRating());
}

// Whatever is open is closed first, so its back action is popped before a new one is pushed. If
// the panel has nothing to show for the slot, no state is pushed.
void StrongholdManagementController::GoToTechMenu(int slotIndex) {
    CloseMenus();
    if (_view->TechMenuPanel->Show(*_model, slotIndex))
        _menuState.Push(Bind<&StrongholdManagementController::CloseMenus>(this));
}

// Equips if `item` is the one the slot asks for, the player owns it and the slot is still empty;
// in any other case it crafts. With 2 of the slot's item at hand it is equipped, with 0 it is
// crafted. An ingredient picked in the panel is crafted however many there are, because it is not
// the slot's item.
void StrongholdManagementController::CraftEquipItem(int slotIndex, const TechPanel::Item& item) {
    const bool isAtHand = _model->GetTechSlotItem(slotIndex) == item &&
                          _models.ResourceModel->GetResourceAmount(*item->Uid) > 0;
    if (isAtHand && !_model->AsEquipper().IsEquipped(static_cast<std::size_t>(slotIndex)))
        return Run(_spending->InTurn(_strongholds, &StrongholdService::Equip, _model, slotIndex),
                   &StrongholdManagementController::OnEquipped);
    Run(_spending->InTurn(_strongholds, &StrongholdService::Craft, _model, *item->Uid),
        &StrongholdManagementController::OnCrafted);
}

// Asks in the same order as SetMiddleButton does for the label: the next tier goes before
// equipping all.
void StrongholdManagementController::OnMiddleButtonPressed() {
    _model->IsReadyForNextTechTier()
        ? Run(_spending->InTurn(_strongholds, &StrongholdService::GoUpTechTier, _model),
              &StrongholdManagementController::OnTierUp)
        : Run(_spending->InTurn(_strongholds, &StrongholdService::EquipAll, _model),
              &StrongholdManagementController::OnEquipped);
}

// The tech menu stays open, and the refresh updates its tree, so the player can go on to craft or
// equip.
void StrongholdManagementController::OnCrafted() {
    PlaySound(Sound::GearCrafted);
    ApplyStateDataToView();
}

// CloseMenus refreshes as well, so one of the two is enough.
void StrongholdManagementController::OnEquipped() {
    PlaySound(Sound::GearEquipped);
    _view->TechMenuPanel->IsOpen() ? CloseMenus() : ApplyStateDataToView();
}

void StrongholdManagementController::OnTierUp() {
    PlaySound(Sound::GearTierIncrease);
    PlaySound(Sound::GearTierIncreaseVoiceOver, SoundType::VoiceOver);
    // It would show an item of the former tier.
    if (_view->TechMenuPanel->IsOpen()) CloseMenus();
    // The last refresh waits for the end of the view's effect, which replaces the slots by itself
    // on the way.
    _scene->PlayTierUpMfx();
    _view->PlayTechTierUpMfx(Bind<&StrongholdManagementController::ApplyStateDataToView>(this));
}

// ---- Recruitment

void StrongholdManagementController::ShowRecruitmentSequence() const {
    // The bottom bar stays away until the scene reports the end of its sequence, or the player
    // presses the recruit button.
    _bottomBar->HideBar();
    _context->GetBinding<ITopBar>()->HideBar();
    _view->ShowRecruitAnimation(true);
    _scene->ShowRecruitAnimation();
    PlaySound(Sound::RecruitCharacter);
}

// From here back ends the sequence and stays on the screen, while home unloads the context
// directly, without the view's fade.
void StrongholdManagementController::ShowBottomBarRecruitmentSequence() {
    TutorialAnimationDone();
    _bottomBar->ShowBar();
    _menuState.Push(Bind<&StrongholdManagementController::RecruitmentSequenceEnd>(this),
                    Bind<&StrongholdManagementController::HomeButtonExitAction>(this));
}

// Reached by the back action and by the view's recruit button. The button is there from the start
// of the sequence, when the bar may still be hidden, hence the ShowBar here too. The page is
// switched on again before CloseMenus refreshes it.
void StrongholdManagementController::RecruitmentSequenceEnd() {
    _bottomBar->ShowBar();
    _scene->HideRecruitSequence();
    _view->ShowRecruitAnimation(false);
    CloseMenus();
}

}  // namespace Havrel
