#include "app/start-up/steps/Home.h"

#include "game/services/app-core/contexts/AppContext.h"
#include "game/shell/home/HomeContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"

namespace Havrel::BootSteps {

void InitNotificationRoot() {
    const auto root = AppContext::Get<NavigationManager>()->Model().ContextRoot;
    AppContext::Get<FloatingNotificationController>()->InitNotificationRoot(*root);
}

Routine LoadHomeContext() { co_yield AppContext::Binder()->AddChildContext<HomeContext>()->LoadContext(); }

}  // namespace Havrel::BootSteps
