#include "game/shell/home/hub/MainHubContext.h"

#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/shell/home/GoToAndRegisterView.h"
#include "game/shell/home/hub/MainHubController.h"
#include "game/shell/home/hub/MainHubView.h"

namespace Havrel {

Routine MainHubContext::LoadContext() {
    const auto performance = GetBinding<PerformanceTrackingController>();
    performance->RecordLoading("MainHub");
    co_yield GoToAndRegisterView<MainHubView>(this);
    CreateAndBind<MainHubController>(Ref<Context>(this), GetBinding<MainHubView>());
    OnEnteringMainHub();
    performance->MarkAsLoaded("MainHub");
    co_yield Context::LoadContext();
}

void MainHubContext::OnEnteringMainHub() {
    if (const auto controller = TryGetBinding<MainHubController>()) controller->OnEnteringMainHub();
}

void MainHubContext::OnContextDispose() {
    const auto navigation = TryGetBinding<NavigationManager>();
    if (navigation && navigation->Model().IsViewLoaded<MainHubView>()) navigation->RemoveView<MainHubView>();
}

}  // namespace Havrel
