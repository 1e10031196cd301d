#include "game/shell/home/HomeContext.h"

#include "game/features/battle/entry/PreBattleService.h"
#include "game/shell/home/GoToAndRegisterView.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/shell/home/bars/BottomNavigationBarController.h"
#include "game/shell/home/bars/TopBarController.h"

namespace Havrel {

HomeContext::HomeContext(Context& root, ContextId goToNextContextIdUponLoading)
    : Context(root), _goToNextContextIdUponLoading(goToNextContextIdUponLoading) {
    InstantiateInjectAndBind(
        {ServiceOf<BottomNavigationBarController, Context>(), ServiceOf<TopBarController, Context>(),
         ServiceOf<HomeNavigationController, Context>(), ServiceOf<PreBattleService, Context>()});
}

Routine HomeContext::LoadContext() {
    co_yield GoToAndRegisterView<BottomNavigationBarView>(this);
    co_yield GoToAndRegisterView<TopBarView>(this);
    GetBinding<BottomNavigationBarController>()->SetView(GetBinding<BottomNavigationBarView>());
    GetBinding<TopBarController>()->SetView(GetBinding<TopBarView>());

    const auto navigation = GetBinding<HomeNavigationController>();
    co_yield navigation->StartSwitchContext(_goToNextContextIdUponLoading);
    if (!navigation->CurrentContext()) co_yield navigation->StartSwitchContext(ContextId::MainHub);
    co_yield Context::LoadContext();
}

}  // namespace Havrel
