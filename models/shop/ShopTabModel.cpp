/*
 * Builds the sections of a tab and works out what a manual refresh costs. The sections are made
 * once, from the shop's state, while the refresh time and count come later through ApplyStateData.
 * Until then the timer runs from the start in its data, and the price is that of a first refresh.
 */
#include "models/shop/ShopTabModel.h"

#include <algorithm>

#include "data/CurrencyRessource.h"
#include "data/ResourceData.h"
#include "data/ShopState.h"
#include "data/ShopTabState.h"
#include "data/database/IDatabaseService.h"
#include "models/resources/ResourceModel.h"
#include "support/text/Numbers.h"

namespace Havrel {

// The members are set in the order of their declaration, so _timer and the body can read _data and
// _resources, whose parameters are moved from by then.
ShopTabModel::ShopTabModel(std::shared_ptr<const ShopTabData> data, Ref<const ResourceModel> resources,
                           const ShopState& state, const IDatabaseService& database)
    : Requirements(data->Requirements.begin(), data->Requirements.end()),
      _data(std::move(data)),
      _resources(std::move(resources)),
      _timer(_data->ShopRefreshTimer) {
    for (const auto& section : _data->Sections)
        _sections.TryAdd(section->Id,
                         std::make_shared<ShopSectionModel>(section, _resources, state, database));
}

// Availability is worked out anew on each call. The result is a copy of the dictionary, but it
// shares the section models with this tab.
ShopTabModel::Sections ShopTabModel::GetAvailableSections() const {
    Sections available = _sections;
    available.RemoveWhere([](const auto& entry) { return !entry.second->IsAvailable(); });
    return available;
}

void ShopTabModel::ApplyStateData(const ShopTabState& state) {
    _lastRefreshTimestamp = state.LastRefreshUtcTimestampMillis;
    _refreshPurchaseCount = state.TimesManuallyRefreshed;
    if (_timer) _timer->RefreshTimestamps(_lastRefreshTimestamp);
}

// With a cost of 100 and 2 refreshes bought, the multiplier is 3 and the price 300; a cap of 2
// makes it 200. A cap below 1 still gives 1, so the price never falls below the base cost.
std::pair<std::shared_ptr<const ResourceData>, int> ShopTabModel::GetRefreshCost() const {
    const auto& refresh = _data->ShopRefreshTimer;
    const auto* cost = refresh ? refresh->Cost.GetPrioritizedCost(*_resources->ResourceState()) : nullptr;
    if (!cost) return {};
    const double multiplier =
        std::max(1.0, std::min<double>(_refreshPurchaseCount + 1.0, refresh->PriceMultiplierCap));
    return {cost->CurrencyRessource, SaturatingCast<int>(cost->Cost * multiplier)};
}

}  // namespace Havrel
