#include "game/shell/home/HomeNavigationController.h"

#include "data/localization/LocalizationUtil.h"
#include "game/shell/home/bars/BottomNavigationBarController.h"
#include "game/shell/home/hub/MainHubContext.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void HomeNavigationController::SwitchContext(ContextId id) {
    RuntimeHook::StartCoroutine(StartSwitchContext(id));
}

Routine HomeNavigationController::StartSwitchContext(ContextId id) {
    if (IsContextActive(id) || _isLoading) co_return;
    const auto create = FactoryOf(id);
    if (!create) {
        ShowComingSoon();
        co_return;
    }
    if (_current) _current->UnloadSelf();
    _current = create(*_home);
    _currentId = id;

    // The bar has to answer again however the load ends.
    struct Loading {
        Ref<HomeNavigationController> Owner;
        ~Loading() {
            if (Owner) Owner->SetLoading(false);
        }
    } const loading{this};
    SetLoading(true);
    co_yield _current->LoadContext();
}

void HomeNavigationController::GoTo(HomeScreen screen) {
    const auto open = _home->GetBinding<HomeDestinations>()->Find(screen);
    if (!open) return ShowComingSoon();
    RuntimeHook::StartCoroutine(open(*_home));
}

void HomeNavigationController::ShowComingSoon() const {
    _home->GetBinding<FloatingNotificationController>()->OnAddNotification(
        {.Text = LocalizationUtil::Localize("IDS_HOME_COMINGSOON_TITLE")});
}

HomeDestinations::ContextFactory HomeNavigationController::FactoryOf(ContextId id) const {
    if (id == ContextId::MainHub)
        return [](Context& home) -> Ref<Context> { return home.AddChildContext<MainHubContext>(); };
    return _home->GetBinding<HomeDestinations>()->Find(id);
}

void HomeNavigationController::SetLoading(bool isLoading) {
    _isLoading = isLoading;
    if (const auto bar = _home ? _home->TryGetBinding<BottomNavigationBarController>() : nullptr)
        bar->SetBottomBarInteractable(!isLoading);
}

}  // namespace Havrel
