/*
 * Looks for the splash view anew on each call and passes it the support key, the server version or
 * word that localization has loaded.
 */
#include "app/start-up/steps/Splash.h"

#include "backend/core/session/SessionInformation.h"
#include "engine/objects/FindObjects.h"
#include "game/ui/navigation/boot/SplashScreenView.h"
#include "models/profile/AppModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::BootSteps {

void ShowSplashScreenPreLoginInfo() {
    if (const auto* const splash = FindComponent<SplashScreenView>()) splash->LocalizationLoaded();
}

void ShowSplashScreenPostLoginInfo() {
    // The support key is the session's CustomerId, read only if there is a splash to show it.
    if (const auto* const splash = FindComponent<SplashScreenView>())
        splash->SetSupportKey(RootServices::Get<OvrinNet::SessionInformation>()->Current().CustomerId);
}

void ShowSplashScreenPostInitInfo() {
    if (const auto* const splash = FindComponent<SplashScreenView>())
        splash->SetServerVersion(RootServices::Get<AppModel>()->ServerExtensionVersion);
}

}  // namespace Havrel::BootSteps
