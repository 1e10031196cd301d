/*
 * Offers the current interstitial to the hub's queue of notices and, when its turn comes, shows it
 * and reports it as seen.
 */
#include "game/shell/home/interstitials/InterstitialGameNotice.h"

#include "game/shell/home/interstitials/InterstitialService.h"
#include "game/shell/home/interstitials/ShowInterstitialPopup.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"

namespace Havrel {

bool InterstitialGameNotice::ShouldShow(AHomeContext& home, GameNoticeManager&) {
    return home.GetBinding<InterstitialService>()->GetInterstitialToShow() != nullptr;
}

void InterstitialGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager& manager) {
    const auto service = home.GetBinding<InterstitialService>();
    const auto interstitial = service->GetInterstitialToShow();
    // The choice is made anew here, and may have become null since ShouldShow was asked, so the
    // turn is given up.
    if (!interstitial) return manager.CancelPopup();
    manager.CancelIfFails(*ShowInterstitialPopup({&home, interstitial, manager.RaiseLocation(), true}));
    service->ReportSeen(interstitial);
}

}  // namespace Havrel
