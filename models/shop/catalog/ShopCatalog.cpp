/*
 * Turns live events into the tabs of a shop and chooses the default tab. The tab events go first,
 * because an override looks for its tab among those already made and changes its data in place.
 * Both kinds of event compete for the default tab through one function.
 */
#include "models/shop/catalog/ShopCatalog.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/ShopState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "data/logging/HvLogger.h"
#include "models/events/EventModel.h"
#include "models/shop/catalog/ShopTabData.h"

namespace Havrel {

ShopCatalog CreateTabDataFromFimbrel(std::span<const std::shared_ptr<const BaseShopTabEvent>> tabEvents,
                                     std::span<const std::shared_ptr<const ShopOverrideTabEvent>> overrides,
                                     const ShopState* state, const IDatabaseService& database) {
    ShopCatalog catalog;
    // Points into events that the caller's spans keep alive, so it holds for the length of this
    // call.
    const BaseShopTabEvent* defaultTab = nullptr;
    const auto compete = [&](const BaseShopTabEvent& event) {
        // The comparison is strict, so the earlier event wins a tie: priorities 5, 3, 3 choose the
        // second.
        if (event.IsDefaultTab && (!defaultTab || event.Priority < defaultTab->Priority)) defaultTab = &event;
    };

    for (const auto& event : tabEvents) {
        if (!EventModel::HasIds(*event)) continue;
        catalog.Tabs.push_back({event, std::make_shared<ShopTabData>(*event, state, database)});
        compete(*event);
    }
    for (const auto& event : overrides) {
        const auto tab = std::ranges::find_if(
            catalog.Tabs, [&](const auto& each) { return each.Data->Id == IdOf(event->Token); });
        if (tab == catalog.Tabs.end()) {
            HvLogger::LogHvWarning(
                fmt::format("Id[{}] not found within existing Shop Tabs to override.", IdOf(event->Token)));
        } else if (EventModel::HasIds(*event) && tab->Data->ModifyData(*event, state, database)) {
            // An override competes only once it has changed its tab. It carries that tab's id, so
            // DefaultTabId still names a tab of the catalog. One that doesn't ask to be the
            // default leaves an earlier claim standing.
            compete(*event);
        }
    }

    if (defaultTab) catalog.DefaultTabId = IdOf(defaultTab->Token);
    return catalog;
}

}  // namespace Havrel
