#include "game/shell/home/hub/MainHubContext.h"

#include "game/shell/home/hub/MainHubController.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/ui/navigation/GoToAndRegisterView.h"

namespace Havrel {

Routine MainHubContext::LoadContext() {
    co_yield GoToAndRegisterView<MainHubView>(this);
    CreateAndBind<MainHubController>(Ref<Context>(this), GetBinding<MainHubView>());
    OnEnteringMainHub();
    co_yield Context::LoadContext();
}

void MainHubContext::OnEnteringMainHub() {
    if (const auto controller = TryGetBinding<MainHubController>()) controller->OnEnteringMainHub();
}

}  // namespace Havrel
