#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementController.h"

#include "data/CharacterState.h"
#include "data/PvpDefenseState.h"
#include "data/SavePvpDefenseTeamRequest.h"
#include "data/SavePvpDefenseTeamResponse.h"
#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementView.h"
#include "game/features/pvp/matchmaking/OpponentTeamRow.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/teams/PvpCasualDefenseTeamModel.h"

namespace Havrel {

using Defense = PvpCasualDefenseTeamManagementController;

PvpCasualDefenseTeamManagementController::PvpCasualDefenseTeamManagementController(
    Context& context, PvpCasualDefenseTeamManagementView& view, PvpCasualDefenseTeamModel& model)
    : AbstractTeamSelectionController(context, view, model, {}), _view(&view), _defenseTeamModel(&model) {
    context.GetBinding<ServerDispatcher>()->OnResponse<SavePvpDefenseTeamResponse>() +=
        Bind<&Defense::OnSaved>(this);
}

void PvpCasualDefenseTeamManagementController::Init() {
    _bottomBar->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&Context::UnloadSelf>(_context.Get())});
    InitializeCharacterSelectionEvents();
    _view->PlayerTeams().SetScrollEnabled(false);
    UpdateAvailableCharacters();
    SetPlayerTeams();
    UpdateCharacterSelection(true);
    _view->PlayIntro();
    _currentTeamSelected = GetTeamFriendlyName();
}

void PvpCasualDefenseTeamManagementController::OnCharacterInspected(const Character& character) {
    if (!character) return;
    if (character->IsRecruited()) return InspectCharacter(character);
    _context->GetBinding<IHomeNavigationController>()->GoToCharacterManagement(character->Uid());
}

void PvpCasualDefenseTeamManagementController::SaveModifications() {
    SavePvpDefenseTeamRequest request;
    request.DefenseTeam = _defenseTeamModel->GetTeamCharacterStates();
    const auto state = std::make_shared<PvpDefenseState>();
    state->DefenseTeam = request.DefenseTeam;
    _context->GetBinding<PlayerStateService>()->Set(state);
    _context->GetBinding<ServerDispatcher>()->Post(
        request, {.OnError = Bind<&Spending::TellOfFailure>(_context->GetBinding<Spending>().Get())});
}

void PvpCasualDefenseTeamManagementController::OnSaved(const SavePvpDefenseTeamResponse&) {
    _bottomBar->PopBottomBarState(true);
    _context->GetBinding<GameInteractionDi2Analytics>()->SendChangeCasualDefenseTeam(_currentTeamSelected,
                                                                                     GetTeamFriendlyName());
    _context->UnloadSelf();
}

std::string PvpCasualDefenseTeamManagementController::GetTeamFriendlyName() const {
    std::string name;
    for (const Character& member : TeamMembers()) {
        if (member) name += (name.empty() ? "" : "_") + member->Data()->FriendlyName();
    }
    return name;
}

}  // namespace Havrel
