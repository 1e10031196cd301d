/*
 * Handles the special moves menu: opening it on a tab and upgrading abilities, alone or with a
 * synergy partner. Every upgrade ends in OnAbilityUpgraded by way of the controller's common
 * handling of commands.
 */
#include "game/features/characters/CharacterManagementController.h"

#include "data/localization/LocalizationUtil.h"
#include "game/services/economy/characters/CharacterService.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void CharacterManagementController::GoToSpecialMovesMenu(AbilityType moveType) {
    // Without a group there is no synergy to show, so the player gets a notice and the menu stays
    // as it is.
    if (moveType == AbilityType::Synergy && !_model->HasGroupBonus())
        return ShowFloatingNotification(LocalizationUtil::Localize("IDS_CHAR_SYNERGY_NONE_TITLE"));
    ClearStage();
    _view->SpecialMovesPanel->Show(_model, moveType);
    _menuState.Push(Bind<&CharacterManagementController::CloseMenus>(this));
}

void CharacterManagementController::UpgradeAbility(AbilityType type, const Handler<>& feedback) {
    auto command = _characters->UpgradeAbility(*_model, type);
    // A command that is complete already is played at once. Only one that has to wait blocks the
    // button and gives feedback, until AwaitUpgrade releases it.
    if (command.IsCompleted())
        return Run(std::move(command), &CharacterManagementController::OnAbilityUpgraded);
    _view->SpecialMovesPanel->SetAbilityUpgradeInteractable(false);
    feedback();
    Forget(AwaitUpgrade(std::move(command)));
}

void CharacterManagementController::UpgradeCharacterSynergyAbility(const std::string& partnerUid) {
    Run(_characters->UpgradeAbility(*_model, AbilityType::Synergy, partnerUid),
        &CharacterManagementController::OnAbilityUpgraded);
}

Task<> CharacterManagementController::AwaitUpgrade(Task<CharacterChange> command) {
    co_await Await(std::move(command), &CharacterManagementController::OnAbilityUpgraded);
    // Released after a refused upgrade too, or the player could not try again. The view may have
    // closed during the wait.
    if (_view) _view->SpecialMovesPanel->SetAbilityUpgradeInteractable(true);
}

void CharacterManagementController::OnAbilityUpgraded(const CharacterChange&) {
    PlaySound(Sound::SpecialMoveUpgraded);
    _view->SpecialMovesPanel->UpdateSpecialMovesPanel();
    Refresh();
}

}  // namespace Havrel
