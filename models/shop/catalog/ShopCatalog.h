#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct BaseShopTabEvent;
struct ShopOverrideTabEvent;
struct ShopState;
struct ShopTabData;

/// All that one of the two shops has for sale.
struct ShopCatalog {
    struct Tab {
        std::shared_ptr<const BaseShopTabEvent> Event;
        std::shared_ptr<ShopTabData> Data;
    };

    std::vector<Tab> Tabs;
    /// Of the tabs that want to be it, the one with the lowest priority. Empty when none does.
    std::string DefaultTabId;
};

/// Makes a tab of each event, then lets the overrides change them. The state may be null.
ShopCatalog CreateTabDataFromFimbrel(std::span<const std::shared_ptr<const BaseShopTabEvent>> tabEvents,
                                     std::span<const std::shared_ptr<const ShopOverrideTabEvent>> overrides,
                                     const ShopState* state, const IDatabaseService& database);

}  // namespace Havrel
