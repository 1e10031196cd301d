#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/life/Ref.h"
#include "models/requirements/RequirementModel.h"
#include "models/shop/ShopSectionModel.h"
#include "models/shop/TimerModel.h"
#include "models/shop/catalog/ShopTabData.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class ResourceModel;
struct ResourceData;
struct ShopState;
struct ShopTabState;

/// A tab of a shop, and when the player has refreshed it.
class ShopTabModel {
public:
    using Sections = OrderedDictionary<std::string, std::shared_ptr<ShopSectionModel>>;

    ShopTabModel(std::shared_ptr<const ShopTabData> data, Ref<const ResourceModel> resources,
                 const ShopState& state, const IDatabaseService& database);

    const ShopTabData& Data() const noexcept { return *_data; }
    /// By id; of several with one id it has the first.
    const Sections& UnfilteredSections() const noexcept { return _sections; }
    Sections GetAvailableSections() const;

    void ApplyStateData(const ShopTabState& state);
    /// None unless it is refreshable.
    const std::optional<Havrel::TimerModel>& TimerModel() const noexcept { return _timer; }
    std::int64_t LastRefreshTimestamp() const noexcept { return _lastRefreshTimestamp; }
    int RefreshPurchaseCount() const noexcept { return _refreshPurchaseCount; }
    /// The n-th costs n times as much as the first, up to a cap. Null and 0 when it has no price.
    std::pair<std::shared_ptr<const ResourceData>, int> GetRefreshCost() const;

    std::vector<RequirementModel> Requirements;

private:
    std::shared_ptr<const ShopTabData> _data;
    Ref<const ResourceModel> _resources;
    Sections _sections;
    std::optional<Havrel::TimerModel> _timer;
    std::int64_t _lastRefreshTimestamp = 0;
    int _refreshPurchaseCount = 0;
};

}  // namespace Havrel
