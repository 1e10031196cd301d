/*
 * Sets up the root for floating notifications and loads the home context as a child of the app
 * context.
 */
#include "app/start-up/steps/Home.h"

#include "game/services/app-core/contexts/AppContext.h"
#include "game/shell/home/HomeContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::BootSteps {

void InitNotificationRoot() {
    // The next line dereferences this root, so the step has to wait for ViewNavigationAvailable.
    const auto root = RootServices::Get<NavigationManager>()->Model().ContextRoot;
    RootServices::Get<FloatingNotificationController>()->InitNotificationRoot(*root);
}

Routine LoadHomeContext() { co_yield AppContext::Binder()->AddChildContext<HomeContext>()->LoadContext(); }

}  // namespace Havrel::BootSteps
