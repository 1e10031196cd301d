/*
 * Loads the defence team's editor. The view is brought up and registered first, because the
 * controller is created from its binding, and the base's own loading follows once the controller's
 * Init has run.
 */
#include "game/features/pvp/defense/PvpDefenseTeamContext.h"

#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementController.h"
#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementView.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "models/teams/PvpCasualDefenseTeamModel.h"

namespace Havrel {

Routine PvpDefenseTeamContext::LoadContext() {
    co_yield GoToAndRegisterView<PvpCasualDefenseTeamManagementView>(this);
    CreateAndBind<PvpCasualDefenseTeamManagementController>(
        *this, *GetBinding<PvpCasualDefenseTeamManagementView>(), *GetBinding<PvpCasualDefenseTeamModel>())
        ->Init();
    co_yield Context::LoadContext();
}

}  // namespace Havrel
