/*
 * Adds to the general pre-battle flow what a fight against another player needs.
 * ApplyTeamRequirements limits who may join the team, StartBattle sends the team and the battle
 * details to PvpPreBattleService, and OnBattleStarted takes the server's reply. That reply is
 * written into _battle, which is shared with whoever made the controller, before the base class
 * carries on.
 */
#include "game/features/pvp/pre-battle/AbstractPvpPreBattleController.h"

#include "data/BattleRestriction.h"
#include "data/CharacterTeamState.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpBattleStartResponse.h"
#include "data/PvpConfig.h"
#include "data/TeamState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/pvp/pre-battle/PvpBattleData.h"
#include "game/features/pvp/pre-battle/PvpPreBattleService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/PvPService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/rewards/PvpPromotePopup.h"
#include "models/requirements/SetupRequirementModels.h"
#include "models/teams/PvPPreBattleModel.h"

namespace Havrel {

// The base class gets the same model; _model keeps it under its own type, for the members that are
// used here.
AbstractPvpPreBattleController::AbstractPvpPreBattleController(Context& context, AbstractPreBattleView& view,
                                                               PvPPreBattleModel& model,
                                                               std::shared_ptr<PvpBattleDataWrapper> battle,
                                                               Handler<> battleStartAction)
    : AbstractPreBattleController(context, view, model, std::move(battleStartAction)),
      _model(&model),
      _battle(std::move(battle)) {}

bool AbstractPvpPreBattleController::IsFaction(PseudoEnums::Faction faction) const {
    return _model->CurrentFaction() == PseudoEnumConverter::GetUid(faction);
}

void AbstractPvpPreBattleController::ApplyTeamRequirements() {
    // A neutral team has no restriction to look up.
    if (IsFaction(PseudoEnums::Faction::Neutral)) return;
    // Each is named after the side that is fought.
    const auto config = _database->GetConfig<PvpConfig>();
    // A player on the hero side fights villains and so gets VillainPvpRestriction; the other side
    // gets HeroPvpRestriction.
    const auto restriction = _database->Get<BattleRestriction>(UidOf(
        IsFaction(PseudoEnums::Faction::Hero) ? config->VillainPvpRestriction : config->HeroPvpRestriction));
    if (!restriction) return;
    // Takes the first requirement made from the restriction; when there is none, the model stays
    // as it is.
    if (auto requirements = CharacterRequirementModels(*restriction); !requirements.empty())
        _model->RequirementModels.push_back(std::move(requirements.front()));
}

void AbstractPvpPreBattleController::StartBattle() {
    // Asked at the tap, since the screen may have been open for a while. The failure is reported
    // before the popup is shown, and no request goes out.
    if (!_context->GetBinding<PvPService>()->IsPvpFeatureEnabled()) {
        OnStartBattleFailed();
        return ShowPvpPromotePopup(*_navigation);
    }
    // Empty slots are left out and the order is kept: A, empty, B is sent as A, B.
    std::vector<DataReference> team;
    for (const auto& slot : _model->CurrentTeamState()->CharacterTeamStates) {
        if (slot->Character) team.push_back(*slot->Character);
    }
    // The battle details of this model must be PvpBattleDetails, as the result of the cast is used
    // directly. A network error ends in OnStartBattleFailed, like a feature that is switched off.
    _context->GetBinding<PvpPreBattleService>()->StartPvpBattle(
        *RecordCast<PvpBattleDetails>(_model->Battle().BattleDetails.get()), std::move(team),
        {this, [this](const HvNetworkError&) { OnStartBattleFailed(); }});
}

void AbstractPvpPreBattleController::OnBattleStarted(const BattleStartResponse& response) {
    const auto* const reply = RecordCast<PvpBattleStartResponse>(&response);
    // A reply of another kind is dropped, and the base class doesn't hear of it.
    if (!reply) return;
    OnPvpBattleStarted();
    // Before the base call, so that whatever it sets off finds the battle data filled in.
    SetBattleInformation(*_battle, *reply);
    AbstractPreBattleController::OnBattleStarted(response);
}

}  // namespace Havrel
