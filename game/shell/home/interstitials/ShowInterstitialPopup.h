#pragma once

#include "client-kit/navigation/NavigationPromise.h"
#include "game/shell/home/interstitials/InterstitialShowing.h"

namespace Havrel {

/// The popup that suits its type. Counts no impression.
std::shared_ptr<NavigationPromise> ShowInterstitialPopup(InterstitialShowing showing);

}  // namespace Havrel
