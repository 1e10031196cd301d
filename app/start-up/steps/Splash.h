#pragma once

// The boot steps that tell the splash what has become known. They do nothing once it has gone.

namespace Havrel::BootSteps {

void ShowSplashScreenPreLoginInfo();
void ShowSplashScreenPostLoginInfo();
void ShowSplashScreenPostInitInfo();

}  // namespace Havrel::BootSteps
