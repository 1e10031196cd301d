/*
 * Opens the popup handler that fits the content type: character upgrades have their own, and every
 * other type gets the basic one. Home and Model must both be set.
 */
#include "game/shell/home/interstitials/ShowInterstitialPopup.h"

#include "game/shell/home/interstitials/BasicInterstitialPopupHandler.h"
#include "game/shell/home/interstitials/CharacterUpgradeInterstitialHandler.h"
#include "game/ui/navigation/NavigationManager.h"

namespace Havrel {

std::shared_ptr<NavigationPromise> ShowInterstitialPopup(InterstitialShowing showing) {
    // Copied out first, because the showing is moved into the handler by the same call that takes
    // the home as an argument.
    const Ref<AHomeContext> home = showing.Home;
    const auto navigation = home->GetBinding<NavigationManager>();
    if (showing.Model->Content().InterstitialType == InterstitialType::CharacterUpgrade)
        return navigation->ShowPopup<CharacterUpgradeInterstitialHandler>(home, std::move(showing)).Shown;
    return navigation->ShowPopup<BasicInterstitialPopupHandler>(home, std::move(showing)).Shown;
}

}  // namespace Havrel
