/*
 * Declares the controller that handles one stronghold at a time on a view and a stage that are
 * already loaded. After construction the owner calls SetStronghold, and from then on the private
 * handlers react to the view's events. Those that cost something pass a service task and an
 * Outcome, the member function to play on success, to Run. The handlers for levels work on the
 * training panel's selection and are defined in a source file of their own.
 */
#pragma once

#include <string_view>

#include "client-kit/sound/HvSoundController.h"
#include "core/tasks/Task.h"
#include "game/features/strongholds/StrongholdManagementView.h"
#include "game/features/strongholds/StrongholdScene.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/ui/navigation/bars/MenuBarState.h"

namespace Havrel {

class Context;
class LoadedShowroom;
class Spending;
class StrongholdService;
struct ResourceData;

/// The stronghold screen's logic. It has the service carry out what the player asks for, and plays the
/// outcome if that stronghold is still shown.
class StrongholdManagementController final : public Trackable {
public:
    /// It unloads the context when the player leaves.
    StrongholdManagementController(Ref<Context> context, Ref<StrongholdManagementView> view,
                                   Ref<LoadedShowroom> room);

    /// Runs when the player has gone back, and not home.
    Handler<> BackoutAction;

    // Also used for switching while the screen is open. `showRecruitment` plays the recruitment
    // once the screen has been filled.
    void SetStronghold(std::string_view uid, bool showRecruitment);

private:
    using Outcome = void (StrongholdManagementController::*)();

    void SetViewActions();
    void ApplyStateDataToView();
    void Run(Task<Receipt> command, Outcome play);
    // `play` is called if the receipt is done, the view is in front and the same stronghold is
    // still shown.
    Task<> Await(Task<Receipt> command, Outcome play);

    void ChangeStronghold(int direction);
    void GoToStronghold(const std::string& uid);
    void OnViewGainedFocus();
    void CloseMenus();
    void ShowBeautyShot(bool isActive);
    void BackOutExitAction() const;
    void HomeButtonExitAction() const;
    void ShowFloatingNotification(std::string text) const;
    void PlaySound(Sound sound, SoundType type = SoundType::SoundEffect) const;
    void TutorialAnimationDone() const;

    // Levels
    int GetMaxLevelLevelUp() const;
    int GetMaxLevelForCurrentResources() const;
    // The level at which training towards `level` ends, which may lie below or above it.
    int Reach(int level) const;
    bool SpendsAnything(int level) const;
    void GoToLevelUpMenu();
    void SelectLevel(int level) const;
    void ChangeLevelToLevelUpTo() const;
    void IncrementLevelToLevelUpTo() const;
    void DecrementLevelToLevelUpTo() const;
    void PlayPostLevelUpSequence();

    // Stars and tech
    void StarRankUpOrFind();
    void Find(std::shared_ptr<const ResourceData> item) const;
    void OnStarRankUp();
    void GoToTechMenu(int slotIndex);
    void CraftEquipItem(int slotIndex, const TechPanel::Item& item);
    void OnMiddleButtonPressed();
    void OnCrafted();
    void OnEquipped();
    void OnTierUp();

    // Recruitment
    void ShowRecruitmentSequence() const;
    void ShowBottomBarRecruitmentSequence();
    void RecruitmentSequenceEnd();

    // Members are initialised in this order, not in that of the constructor's list: `_scene` is
    // taken from `_room`, the services from `_context`, and `_menuState` gets `_bottomBar`. Keep
    // each source above what reads it.
    const Ref<Context> _context;
    const Ref<StrongholdManagementView> _view;
    const Ref<LoadedShowroom> _room;
    const Ref<StrongholdScene> _scene;
    const Ref<StrongholdService> _strongholds;
    const Ref<Spending> _spending;
    const Ref<IBottomBar> _bottomBar;
    const StrongholdRosterViewModels _models;
    // ShowBeautyShot also asks it whether a menu is open.
    MenuBarState _menuState;
    // Null until the first SetStronghold.
    Ref<StrongholdModel> _model;
};

}  // namespace Havrel
