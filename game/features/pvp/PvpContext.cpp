/*
 * Runs one visit to PvP: loads the hub view, binds what the visit needs, sets up the bars and
 * shows a forfeit notice if one is due. The order in LoadContext matters, as later steps fetch
 * from this context what earlier ones bound. The defence team starts from the stored state and, at
 * one tutorial step, is replaced when the server replies.
 */
#include "game/features/pvp/PvpContext.h"

#include "data/InitPvpDefenseTeamRequest.h"
#include "data/InitPvpDefenseTeamResponse.h"
#include "data/PvpDefenseState.h"
#include "data/constants/StaticDataUids.h"
#include "data/localization/LocalizationUtil.h"
#include "game/features/pvp/defense/PvpCasualBattleLogPopup.h"
#include "game/features/pvp/defense/PvpCasualDefenseTeamManagementView.h"
#include "game/features/pvp/hub/PvpCasualMainView.h"
#include "game/features/pvp/hub/PvpCasualViewController.h"
#include "game/features/pvp/matchmaking/PvpCasualMatchmakingController.h"
#include "game/features/pvp/matchmaking/PvpCasualMatchmakingView.h"
#include "game/features/pvp/pre-battle/PvpCasualPreBattleView.h"
#include "game/features/pvp/pre-battle/PvpPreBattleService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/pvp/PvpPreferences.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/teams/PvpCasualDefenseTeamModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {

// Static, so the views can be preloaded before there is a visit.
void PvpContext::Preload(NavigationManager& navigation) {
    navigation.PreloadView<PvpCasualMainView>();
    navigation.PreloadView<PvpCasualMatchmakingView>();
    navigation.PreloadView<PvpCasualBattleLogPopupView>();
    navigation.PreloadView<PvpCasualDefenseTeamManagementView>();
    navigation.PreloadView<PvpCasualPreBattleView>();
}

Routine PvpContext::LoadContext() {
    // The view has to come first, because the hub controller below is given it through GetBinding.
    co_yield GoToAndRegisterView<PvpCasualMainView>(this);
    BindDefenseTeam();
    CreateAndBind<PvpPreBattleService>(*this);
    CreateAndBind<PvpCasualMatchmakingController>(*this);
    const auto hub = CreateAndBind<PvpCasualViewController>(*this, *GetBinding<PvpCasualMainView>());
    SetUpBars();
    // The tutorial is optional; without one bound, loading simply goes on.
    if (const auto tutorial = TryGetBinding<ITutorial>()) tutorial->OnEnterView(TutorialViewEnum::PvpView);

    co_yield hub->Init();
    // The notice can come in two ways: from a flag kept in the preferences, checked here once the
    // hub is ready, or from the event below while the visit lasts.
    if (PvpPreferences::IsForceLoseNeedToBeShown()) ShowForceLosePopup();
    const auto service = GetBinding<PvPService>();
    // Subscribed before the check, so a forfeit raised during it is heard.
    service->BattleForfeited += Bind<&PvpContext::ShowForceLosePopup>(this);
    service->CheckLastPvpBattleFinishedState();
    co_yield Context::LoadContext();
}

void PvpContext::OnLoadingViewFinished() {
    // The hub controller is bound partway through LoadContext, so it may not be there yet. In that
    // case there is nothing to animate.
    if (const auto hub = TryGetBinding<PvpCasualViewController>()) hub->PlayAnimations();
}

void PvpContext::BindDefenseTeam() {
    const auto states = GetBinding<PlayerStateService>();
    // The model is bound at once for every player, so code that asks for it need not wait for the
    // server. The stored PvpDefenseState must already exist, as it is dereferenced unchecked.
    const auto model =
        CreateAndBind<PvpCasualDefenseTeamModel>(OrEmpty(states->Get<PvpDefenseState>()->DefenseTeam),
                                                 GetBinding<RosterModel>(), GetBinding<ArmoryModel>());
    using namespace StaticDataUids::Tutorial;
    // Players at any other step keep the stored team, and no request is sent.
    if (!GetBinding<TutorialModel>()->IsAtStep(FtuePvp, FtuePvpClaimTier)) return;

    const auto dispatcher = GetBinding<ServerDispatcher>();
    // The listener is added before the request is posted, so the reply cannot arrive unheard. It
    // captures copies of model and states, since the local variables are gone by the time it runs.
    dispatcher->OnResponse<InitPvpDefenseTeamResponse>() +=
        {this, [model, states](const InitPvpDefenseTeamResponse& reply) {
             model->UpdateTeamState(reply.PvpDefenseTeam);
             // For the next visit.
             states->Get<PvpDefenseState>()->DefenseTeam = reply.PvpDefenseTeam;
         }};
    dispatcher->Post(InitPvpDefenseTeamRequest());
}

void PvpContext::SetUpBars() {
    const auto topBar = GetBinding<ITopBar>();
    topBar->ShowBar();
    topBar->SetTopBarResources(TopBarResourceEnum::None, TopBarResourceEnum::None,
                               TopBarResourceEnum::PvpEnergy);
    topBar->TogglePortrait(false);
    GetBinding<IBottomBar>()->SetBottomBarState({.Layout = ButtonLayout::CloseButton,
                                                 .BackAction = Bind<&PvpContext::GoBackToMainHub>(this),
                                                 .ForcedTab = ContextId::PvpCasual});
}

void PvpContext::GoBackToMainHub() {
    GetBinding<IHomeNavigationController>()->SwitchContext(ContextId::MainHub);
}

void PvpContext::ShowForceLosePopup() {
    ShowConfirmModal(*GetBinding<NavigationManager>(),
                     {.Title = LocalizationUtil::Localize("IDS_PVP_SH_RESULT_POP_HV_TITLE"),
                      .Description = LocalizationUtil::Localize("IDS_PVP_SH_RESULT_POP_HV_DESC"),
                      .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN")});
    // Cleared right after the popup is requested, with nothing tied to its button. The notice is
    // therefore not repeated on the next visit, even if the player leaves without pressing OK.
    PvpPreferences::SetForceLosePvpBattleToBeViewed(false);
}

}  // namespace Havrel
