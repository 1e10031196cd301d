/*
 * Connects the roster's stronghold tab to the services behind it. The constructor subscribes to
 * the view's events and to changes of the roster state; after that, an event refreshes the view,
 * opens a stronghold's screen or acts on its production. Models and services are fetched from the
 * context when they are needed, not kept in fields.
 */
#include "game/features/strongholds/list/StrongholdRosterController.h"

#include "data/StrongholdRosterState.h"
#include "game/features/strongholds/StrongholdManagementContext.h"
#include "game/services/economy/strongholds/StrongholdService.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/ui/navigation/OpenOver.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

StrongholdRosterController::StrongholdRosterController(Ref<Context> roster, Ref<StrongholdRosterTab> view)
    : _context(std::move(roster)), _view(std::move(view)) {
    _view->ViewEntered += Bind<&StrongholdRosterController::RefreshView>(this);
    _view->ElementSelected += Bind<&StrongholdRosterController::GoToStronghold>(this);
    // Its screen tells the price.
    _view->ElementUnlocked += Bind<&StrongholdRosterController::GoToStronghold>(this);
    _view->ElementButtonPressed += Bind<&StrongholdRosterController::OnElementButtonPressed>(this);
    // An update may arrive after the view is gone, hence the check of _view inside.
    _context->GetBinding<PlayerStateService>()->RegisterUpdateListener<StrongholdRosterState>(
        {this, [this](const auto&) {
             if (_view) _view->UpdateFromNewState();
         }});
    _context->GetBinding<ResourceModel>()->ComputeStrongholdNeeds(
        *_context->GetBinding<StrongholdRosterModel>());
}

void StrongholdRosterController::RefreshView() const {
    const auto model = _context->GetBinding<StrongholdRosterModel>();
    _view->UpdateWithRosterModel(*model, _context->GetBinding<ResourceModel>());
    model->SortStrongholds();
}

void StrongholdRosterController::GoToStronghold(const Ref<StrongholdModel>& stronghold) {
    // The scene is passed by address, so it has to stay a member of the controller, which unloads
    // it in Dispose.
    RuntimeHook::StartCoroutine(OpenOver<StrongholdManagementContext>(_context, &_scene, stronghold->Uid()));
}

void StrongholdRosterController::OnElementButtonPressed(const Ref<StrongholdModel>& stronghold) const {
    // The handler captures the stronghold and the service, so it can still run after this method
    // has returned, once the player has agreed to pay.
    const Handler<> act(stronghold.Get(),
                        [stronghold, strongholds = _context->GetBinding<StrongholdService>()] {
                            Forget(strongholds->ActOnProduction(*stronghold));
                        });
    const StrongholdProduction production = stronghold->Production();
    // An end of 0 means that production hasn't begun. That case and a collectable production are
    // acted on at once; only one that is running with nothing to collect goes on to the price in
    // gems.
    if (stronghold->ResourceGenerationEnd() == 0 || production.IsCollectable()) return act();
    _context->GetBinding<UpsellService>()->AskForGems(
        "IDS_PVP_SH_SPEEDUP_POP_TITLE", production.GetSpeedUpCost(), ClientContext::Roster, act);
}

}  // namespace Havrel
