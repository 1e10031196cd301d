/*
 * Opens the screen of one stronghold on a stage it has been lent, and cleans up when the context
 * goes. Loading runs in a fixed order: the scene, then the view, then the controller, which is
 * given the stronghold last. Disposal resets what the controller has changed outside this context.
 */
#include "game/features/strongholds/StrongholdManagementContext.h"

#include "game/features/strongholds/StrongholdManagementController.h"
#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/puppets/LoadedShowroom.h"
#include "models/strongholds/StrongholdRosterModel.h"

namespace Havrel {

StrongholdManagementContext::StrongholdManagementContext(Context& roster, Ref<LoadedShowroom> scene,
                                                         std::string strongholdUid)
    : Context(roster), _scene(std::move(scene)), _strongholdUid(std::move(strongholdUid)) {}

Routine StrongholdManagementContext::LoadContext() {
    constexpr std::string_view Loading = "stronghold_management";
    GetBinding<PerformanceTrackingController>()->RecordLoading(Loading);
    co_yield _scene->Load("StrongholdManagementScene", "views/strongholdmanagement");
    co_yield GoToAndRegisterView<StrongholdManagementView>(this);
    // The controller takes the scene out of the showroom and subscribes to it as it is
    // constructed, so both loads above must have finished.
    CreateAndBind<StrongholdManagementController>(this, GetBinding<StrongholdManagementView>(), _scene)
        ->SetStronghold(_strongholdUid, false);
    GetBinding<PerformanceTrackingController>()->MarkAsLoaded(Loading);
}

void StrongholdManagementContext::OnContextDispose() {
    if (const auto roster = TryGetBinding<StrongholdRosterModel>())
        roster->CurrentlyManagedStronghold = nullptr;
    // A switch of context may come in the middle of a sequence that has hidden it.
    if (const auto bar = TryGetBinding<IBottomBar>()) bar->ShowBar();
    if (!_scene) return;
    // The effects are stopped while the showroom can still hand out the scene, so before it exits.
    if (const auto scene = _scene->As<StrongholdScene>()) scene->StopMfx();
    _scene->Exit();
}

}  // namespace Havrel
