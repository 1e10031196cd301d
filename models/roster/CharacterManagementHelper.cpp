/*
 * Answers two separate questions about training: which held items would be spent, left to
 * `ChooseXpItems`, and what price to show, worked out from all item kinds without looking at the
 * amounts held.
 */
#include "models/roster/CharacterManagementHelper.h"

#include <algorithm>

#include "data/XpResource.h"
#include "models/resources/ResourceModel.h"
#include "models/resources/XpItems.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

ResourceAmounts<XpResource> CharacterManagementHelper::GetOwnedResourcesNeededForLevel(
    const ResourceModel& resources, const RosterCharacterModel& character, int levelToTrainTo) {
    return ChooseXpItems(resources.GetAllResourceAmounts<XpResource>(),
                         character.GetXpNeededForLevelFromCurrentXp(levelToTrainTo));
}

std::int64_t CharacterManagementHelper::GetCreditCostForLevel(const ResourceModel& resources,
                                                              const RosterCharacterModel& character,
                                                              int levelToTrainTo) {
    auto items = resources.GetAllResourceAmounts<XpResource>();
    // Guards the divisions by `Points` below.
    std::erase_if(items, [](const auto& item) { return item.first->Points <= 0; });
    if (items.empty()) return 0;

    // Has to be read before the sort, as it is the price of the last item in design order. With
    // items of 200 and 50, a need of 270 takes one of each, and the remaining 20 adds this price
    // once.
    const int priceOfRest = items.back().first->SoftCashCost;
    std::ranges::stable_sort(items, std::greater(), [](const auto& item) { return item.first->Points; });
    int xp = character.GetXpNeededForLevelFromCurrentXp(levelToTrainTo);
    std::int64_t cost = 0;
    for (const auto& [item, owned] : items) {
        cost += std::int64_t{xp / item->Points} * item->SoftCashCost;
        xp %= item->Points;
    }
    return xp > 0 ? cost + priceOfRest : cost;
}

}  // namespace Havrel
