/*
 * Moves shop models from waiting to available once their requirements are met. Offers are judged
 * first, and then the tabs, which also need a section with something to purchase. What fails goes
 * back to the shop's waiting lists, so the next call tries it again; what has become available
 * isn't judged again.
 */
#include "game/services/economy/shop/ShopEvaluation.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "models/requirements/RequirementService.h"
#include "models/shop/ShopModel.h"
#include "models/shop/ShopTabModel.h"
#include "models/shop/catalog/ShopTabData.h"

namespace Havrel {
namespace {

/// All of them, since screens show a tick beside each.
bool Evaluate(std::span<RequirementModel> models, const RequirementService& requirements) {
    for (RequirementModel& model : models)
        model.IsMet = requirements.IsRequirementMet(model.Requirement.get());
    return AreAllMet(models);
}

void EvaluateOffers(ShopModel& shop, const RequirementService& requirements) {
    // Both waiting lists are emptied before the loop below fills LockedOffers again. Otherwise an
    // offer whose requirements are now met would stand among the locked and the available ones.
    std::vector<ShopModel::Offer> undecided;
    for (const auto& [id, offer] : std::exchange(shop.LockedOffers, {}))
        undecided.push_back(offer);
    std::ranges::move(std::exchange(shop.UnfilteredOffers, {}), std::back_inserter(undecided));
    for (const ShopModel::Offer& offer : undecided) {
        offer->Verified = Evaluate(offer->Requirements, requirements);
        (offer->Verified ? shop.AvailableOffers : shop.LockedOffers).Set(offer->Id(), offer);
    }
}

bool TryMakeAvailable(ShopModel& shop, const std::shared_ptr<ShopTabModel>& tab,
                      const RequirementService& requirements) {
    if (!Evaluate(tab->Requirements, requirements)) return false;
    bool hasOffers = false;
    for (const auto& [id, section] : tab->UnfilteredSections()) {
        // Called for the flags that it sets on the section's requirements; its result doesn't
        // decide about the tab.
        Evaluate(section->Requirements, requirements);
        hasOffers |= section->HasOffersToPurchase();
    }
    if (!hasOffers) return false;
    const ShopTabData& data = tab->Data();
    // The first tab to take an id keeps it, and a second one stays unfiltered.
    if (shop.AvailableTabs.TryAdd(data.Id, tab)) return true;
    HvLogger::LogHvWarning(fmt::format(
        "Tab:[{}] from EventTrackingId:[{}] already exists in Model data; skipping Tab.\nThe existing Tab "
        "hails from EventTrackingId:[{}].",
        data.Id, data.LastEventTrackingId, shop.AvailableTabs[data.Id]->Data().LastEventTrackingId));
    return false;
}

}  // namespace

void EvaluateShopModels(ShopModel& shop, const RequirementService& requirements) {
    EvaluateOffers(shop, requirements);
    // Swapped out first, since the loop appends to this same list.
    for (auto& tab : std::exchange(shop.UnfilteredTabs, {})) {
        if (!TryMakeAvailable(shop, tab, requirements)) shop.UnfilteredTabs.push_back(std::move(tab));
    }
}

}  // namespace Havrel
