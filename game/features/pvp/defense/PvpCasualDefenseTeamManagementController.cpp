/*
 * Runs the screen on which the player edits the defence team. Init sets up the bottom bar, the
 * available characters and the team through the shared selection base, then notes the team's name.
 * Save sends the team to the server and, once that is done, reports the change from the noted name
 * to the present one and unloads the context.
 */
#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementController.h"

#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementView.h"
#include "game/features/pvp/matchmaking/OpponentTeamRow.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/teams/PvpCasualDefenseTeamModel.h"

namespace Havrel {

PvpCasualDefenseTeamManagementController::PvpCasualDefenseTeamManagementController(
    Context& context, PvpCasualDefenseTeamManagementView& view, PvpCasualDefenseTeamModel& model)
    : AbstractTeamSelectionController(context, view, model, {}), _view(&view), _defenseTeamModel(&model) {}

void PvpCasualDefenseTeamManagementController::Init() {
    // Backing out unloads the context directly, without a call to Save.
    _bottomBar->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&Context::UnloadSelf>(_context.Get())});
    InitializeCharacterSelectionEvents();
    _view->PlayerTeams().SetScrollEnabled(false);
    UpdateAvailableCharacters();
    SetPlayerTeams();
    UpdateCharacterSelection(true);
    _view->PlayIntro();
    // Noted after the team is set and before the player can edit it, as Save reports it as the old
    // team.
    _currentTeamSelected = GetTeamFriendlyName();
}

void PvpCasualDefenseTeamManagementController::OnCharacterInspected(const Character& character) {
    if (!character) return;
    // A recruited character is inspected from here. For one who isn't, the home navigation takes
    // the player to character management instead.
    if (character->IsRecruited()) return InspectCharacter(character);
    _context->GetBinding<IHomeNavigationController>()->GoToCharacterManagement(character->Uid());
}

Task<> PvpCasualDefenseTeamManagementController::Save() {
    const Receipt receipt = co_await _context->GetBinding<PvPService>()->SaveDefenseTeam(
        _defenseTeamModel->GetTeamCharacterStates());
    // A save that isn't done leaves the editor open with the team as edited.
    if (!receipt.IsDone()) co_return;
    _bottomBar->PopBottomBarState(true);
    _context->GetBinding<GameInteractionDi2Analytics>()->SendChangeCasualDefenseTeam(_currentTeamSelected,
                                                                                     GetTeamFriendlyName());
    // Comes last, since the steps above still use the context's bindings.
    _context->UnloadSelf();
}

std::string PvpCasualDefenseTeamManagementController::GetTeamFriendlyName() const {
    std::string name;
    for (const Character& member : TeamMembers()) {
        // Empty slots are skipped and the separator goes between names only: a, an empty slot and
        // b give "a_b". A team without members gives an empty string.
        if (member) name += (name.empty() ? "" : "_") + member->Data()->FriendlyName();
    }
    return name;
}

}  // namespace Havrel
