#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Brannoc {
class Bootstrapper;
}

namespace Havrel::BootSteps {

/// What a step makes available to those that wait for it.
enum class Dependencies {
    LanguageAvailable,
    SystemLocalizationAvailable,
    GlobalLocalizationAvailable,
    SocialAvailable,
    ViewNavigationAvailable,
    TirroLogin,
    DatabasesOverrideSent,
    SessionInitialized,
    CdnTargetSet,
    HomeContextLoaded,
    DatabasesAvailable,
    FimbrelEventsAvailable,
    PlayerStateAvailable,
    ModelsAvailable,
    InitializeCheaterStatus,
    Di2AnalyticsInitialized,
    PlayerMigrated,
    TrySendOmbrickPromoCodeByMail
};

/// From the boot scene to the home screen. Every step runs on the main thread.
std::shared_ptr<Bootstrapper> BuildStartUp();

/// Only login, name, guild and session, after the connection was lost.
std::shared_ptr<Bootstrapper> BuildRelogin();

}  // namespace Havrel::BootSteps
