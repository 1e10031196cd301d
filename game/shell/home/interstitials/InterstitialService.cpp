/*
 * Picks the interstitial to show and tells the server when one has been seen. Between the report
 * and the answer its tracking id is held in _uncounted, which keeps it from being picked again
 * before the new state has come.
 */
#include "game/shell/home/interstitials/InterstitialService.h"

#include "data/InterstitialSeenRequest.h"
#include "data/InterstitialSeenResponse.h"
#include "data/InterstitialsState.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "models/requirements/RequirementService.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

InterstitialService::Interstitial InterstitialService::GetInterstitialToShow() const {
    const auto model = _root->GetBinding<InterstitialsModel>();
    const auto requirements = _root->GetBinding<RequirementService>();
    // The flags are refreshed on every call, just before the model chooses by them.
    for (const Interstitial& each : model->InterstitialModels()) {
        each->AreRequirementsMet = !_uncounted.contains(each->Data().TrackingId) &&
                                   requirements->AreRequirementsMet(each->Data().Requirements);
    }
    return model->GetInterstitialToShow(_root->GetBinding<NavigationTrackingService>()->NavigationTriggers());
}

void InterstitialService::ReportSeen(Interstitial interstitial) {
    // Must precede the sending, or the same one could be picked while the request is under way.
    _uncounted.insert(interstitial->Data().TrackingId);
    Forget(SendSeen(interstitial->Data().TrackingId));
}

Task<> InterstitialService::SendSeen(std::string trackingId) {
    InterstitialSeenRequest request;
    request.InterstitialUid = trackingId;
    const auto answer = co_await _root->GetBinding<ServerDispatcher>()->Send(request);
    // On an error the id stays in _uncounted, so this service won't pick that interstitial again.
    if (answer.HasError()) co_return;
    // The new state goes in before the id is released, so the requirements are next checked
    // against the updated counts.
    _root->GetBinding<PlayerStateService>()->Set(answer.Data->InterstitialsState);
    _uncounted.erase(trackingId);
    Seen();
}

}  // namespace Havrel
