/*
 * Trains the shown character, either by one level per tap or up to a level chosen in the train
 * menu. Both ways run the service's Train and meet in OnTrained, which redraws the screen and
 * starts the effects. Two quick taps set a flag that makes OnTrained open the menu. Once the level
 * effect calls back, the stat effects start, and the tutorial may be prepared for the first gear
 * slot.
 */
#include "game/features/characters/CharacterManagementController.h"

#include "data/constants/StaticDataUids.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/characters/CharacterService.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterNotificationHelper.h"
#include "models/tutorial/ITutorial.h"

namespace Havrel {

namespace {

// The limit itself still counts: taps 1000 ms apart are a double tap, taps 1001 ms apart are not.
constexpr std::int64_t DoubleTapMs = 1000;

}  // namespace

int CharacterManagementController::GetMaxLevelTraining() const {
    return RosterNotificationHelper::GetMaxCharacterLevel(*_models.PlayerModel, _model->Config());
}

int CharacterManagementController::GetMaxLevelForCurrentResources() const {
    return GetAffordableLevel(*_models.ResourceModel, *_model, GetMaxLevelTraining());
}

void CharacterManagementController::QuickTrainCharacter() {
    const int cap = GetMaxLevelTraining();
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    const auto previous = std::exchange(_lastTrainTimestamp, now);
    // The level is the one before this training. With a cap of 20, level 17 passes since 19 < 20,
    // and level 18 does not. So at least two levels are left to choose from after this one.
    if (_model->Level() + 2 < cap && previous && now - *previous <= DoubleTapMs) _shouldOpenTrainPopup = true;
    // At the cap this asks for the cap itself, not for a level above it.
    Run(_characters->Train(*_model, std::min(cap, _model->Level() + 1)),
        &CharacterManagementController::OnTrained);
}

void CharacterManagementController::CharacterTrainCharacter(int level) {
    Run(_characters->Train(*_model, level), &CharacterManagementController::OnTrainedFromMenu);
}

void CharacterManagementController::OnTrainMenuHeldButton() const {
    _view->ShowTrainMenu(GetMaxLevelForCurrentResources());
}

void CharacterManagementController::ChangeLevelToTrainTo(int level) const {
    _view->CharacterTrainMenuPanel->UpdateLevel(level);
    _view->UpdatePowerScore();
}

void CharacterManagementController::OnTrainedFromMenu(const CharacterChange& change) {
    // Must come before OnTrained, as the power score shows a preview while this panel is open.
    _view->CharacterTrainMenuPanel->SetActive(false);
    OnTrained(change);
}

void CharacterManagementController::OnTrained(const CharacterChange& change) {
    PlaySound(Sound::CharacterTrain);
    Refresh();
    UpdateGear();
    // The change is captured by value, because the callback runs later, when the reference may
    // have ended.
    _scene->PlayLevelUpMfx({this, [this, change] {
                                _view->PlayStatUpMfx(change.Before, change.After, true);
                                TutorialAnimationDone();
                                PrepareFtueGearSlotPress();
                            }});
    // It comes up under the finger that taps on: no more than the next level may be chosen there.
    if (!_view->CharacterTrainMenuPanel->IsOpen() && std::exchange(_shouldOpenTrainPopup, false))
        _view->ShowTrainMenu(std::min(_model->Level() + 1, GetMaxLevelForCurrentResources()));
}

void CharacterManagementController::PrepareFtueGearSlotPress() {
    const auto tutorial = _context->TryGetBinding<ITutorial>();
    // The tutorial may have no binding, so the pointer is tested before the step. The forced
    // action opens the panel of slot 0.
    if (tutorial && IsAtTutorialStep(StaticDataUids::Tutorial::FtueMainOpenGearPanel))
        tutorial->SetForcedFlowAction(Handler<>{this, [this] { OpenGearSlotInfoPanel(0); }});
}

}  // namespace Havrel
