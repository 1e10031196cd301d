/*
 * Keeps a model for each live interstitial event that has content and picks the one to show after
 * the player's visits. Initialize builds the models anew and without states, so ApplyStateData has
 * to follow it each time; otherwise impressions and cooldowns start from nothing.
 */
#include "models/shop/interstitials/InterstitialsModel.h"

#include <fmt/format.h>

#include "data/InterstitialActionType.h"
#include "data/InterstitialType.h"
#include "data/InterstitialsState.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

void InterstitialsModel::Initialize(std::span<const std::shared_ptr<const InterstitialEvent>> events) {
    _interstitials.clear();
    for (const auto& event : events) {
        // The model's constructor throws when the content is missing, so that is sorted out first.
        if (!event->Content) {
            HvLogger::LogError(fmt::format("The interstitial '{}' has no content.", event->TrackingId));
        } else if (event->Content->InterstitialType == InterstitialType::CharacterUpgrade) {
            _interstitials.push_back(std::make_shared<CharacterUpgradeInterstitialModel>(event, _shops));
        } else {
            _interstitials.push_back(std::make_shared<InterstitialModel>(event, _shops));
        }
    }
}

void InterstitialsModel::ApplyStateData(const InterstitialsState& state) {
    for (const auto& interstitial : _interstitials) {
        // An interstitial without an entry keeps the state it has.
        if (const auto* own = state.InterstitialStates.Find(interstitial->Data().TrackingId))
            interstitial->ApplyStateData(*own);
    }
}

// This reads AreRequirementsMet as it stands, so the requirements have to be evaluated before the
// call.
InterstitialsModel::Interstitial InterstitialsModel::GetInterstitialToShow(
    std::span<const BaseNavigationTrigger> visits) const {
    Interstitial best;
    for (const auto& interstitial : _interstitials) {
        // The strict comparison lets the first of equals win: with 5, 9, 9, all triggered, it is
        // the second. Comparing first also saves the trigger check for those that can't win.
        const bool isBetter = !best || interstitial->Data().Priority > best->Data().Priority;
        if (isBetter && interstitial->IsTriggered(visits)) best = interstitial;
    }
    return best;
}

// Triggers, cooldowns, impressions and requirements play no part here. A purchase interstitial
// without sale tokens is included, as the base model calls it available.
std::vector<InterstitialsModel::Interstitial> InterstitialsModel::GetPurchasableInterstitials() const {
    std::vector<Interstitial> purchasable;
    for (const auto& interstitial : _interstitials) {
        if (interstitial->Content().ActionType == InterstitialActionType::Purchase &&
            interstitial->IsAnyProductAvailableForPurchase())
            purchasable.push_back(interstitial);
    }
    return purchasable;
}

}  // namespace Havrel
