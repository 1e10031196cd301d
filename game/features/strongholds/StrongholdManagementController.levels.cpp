/*
 * Moves the level chosen in the training panel and plays the sequence after a level-up. Slider,
 * plus and minus share two steps, one up and one down. Each step asks Reach where the training
 * would really end, and SelectLevel then shows that level in the panel and in the power score.
 */
#include "game/features/strongholds/StrongholdManagementController.h"

#include <algorithm>
#include <string>

#include "data/localization/LocalizationUtil.h"
#include "data/strongholds/StrongholdProgress.h"
#include "models/profile/PlayerInfoModel.h"

namespace Havrel {

int StrongholdManagementController::GetMaxLevelLevelUp() const {
    return GetTrainingCap(*_models.PlayerModel, MaxLevel(_model->Config()));
}

int StrongholdManagementController::GetMaxLevelForCurrentResources() const {
    return GetAffordableLevel(*_models.ResourceModel, *_model, GetMaxLevelLevelUp());
}

int StrongholdManagementController::Reach(int level) const {
    return GetLevelReached(*_models.ResourceModel, *_model, level, GetMaxLevelLevelUp());
}

// False if the plan for `level` uses up no XP at all, which is how the callers notice that there
// is nothing to train with.
bool StrongholdManagementController::SpendsAnything(int level) const {
    return PlanTraining(*_models.ResourceModel, *_model, level).XpSpent > 0;
}

void StrongholdManagementController::GoToLevelUpMenu() {
    _view->TrainMenuPanel->SetActive(true);
    ApplyStateDataToView();
    _menuState.Push(Bind<&StrongholdManagementController::CloseMenus>(this),
                    Bind<&StrongholdManagementView::LeaveToLivingWorld>(_view.Get()));
}

void StrongholdManagementController::SelectLevel(int level) const {
    _view->TrainMenuPanel->UpdateLevel(level);
    _view->UpdatePowerScore(level);
}

// Hands over to a single step at most. With level 10 selected and the handle at 14, it first goes
// back to 10; if training for 14 spends something and reaches 13, one increment follows, as 10 <
// 13.
void StrongholdManagementController::ChangeLevelToLevelUpTo() const {
    const int wanted = _view->TrainMenuPanel->GetLevelSliderValue();
    const int selected = _view->TrainMenuPanel->LevelToTrainTo();
    // Puts the handle back, for where no step follows.
    SelectLevel(selected);
    if (selected < wanted && !SpendsAnything(wanted)) return;
    const int reached = Reach(wanted);
    if (selected < reached) IncrementLevelToLevelUpTo();
    if (reached < selected) DecrementLevelToLevelUpTo();
}

// The stronghold's own maximum is checked before the player's cap, so its message wins where both
// are equal. With a cap of 40 below a maximum of 50, a selection of 40 gives the second message,
// with 41 as the level.
void StrongholdManagementController::IncrementLevelToLevelUpTo() const {
    const int selected = _view->TrainMenuPanel->LevelToTrainTo();
    if (selected >= MaxLevel(_model->Config()))
        return ShowFloatingNotification(LocalizationUtil::Localize("IDS_PVP_SH_MAXCLVL_FEED"));
    if (selected >= GetMaxLevelLevelUp())
        return ShowFloatingNotification(LocalizationUtil::SetLocalizationVariable(
            LocalizationUtil::Localize("IDS_PVP_SH_LVLCAP_FEED"), "Level", std::to_string(selected + 1)));
    const int next = _view->TrainMenuPanel->IncrementLevelToTrainTo(_model->Level());
    if (const int reached = Reach(next); reached >= next) return SelectLevel(reached);
    if (selected < next && !SpendsAnything(next))
        ShowFloatingNotification(LocalizationUtil::Localize("IDS_MGMT_LevelUp_METATOPES_REQ_FEED"));
}

// Training for a level can overshoot it, so this walks down until the result is no higher than
// `highest`. If 12 would end at 13 and 11 ends at 11, then 11 is selected. The search stops at the
// present level.
void StrongholdManagementController::DecrementLevelToLevelUpTo() const {
    const int highest = _view->TrainMenuPanel->DecrementLevelToTrainTo(_model->Level());
    for (int level = highest; level >= _model->Level(); --level) {
        if (const int reached = Reach(level); reached <= highest) return SelectLevel(reached);
    }
}

// Calls the scene's beauty shot directly, so nothing is pushed on `_menuState`. The page and the
// bar are off until the effect's callback brings them back, and the back key is off with the page.
void StrongholdManagementController::PlayPostLevelUpSequence() {
    ApplyStateDataToView();
    _view->SetAnimatorActive(false);
    _bottomBar->HideBar();
    _scene->ShowBeautyShot(true);
    _scene->PlayLevelUpMfx({this, [this] {
                                _view->SetAnimatorActive(true);
                                _scene->ShowBeautyShot(false);
                                _bottomBar->ShowBar();
                                TutorialAnimationDone();
                                ApplyStateDataToView();
                            }});
}

}  // namespace Havrel
