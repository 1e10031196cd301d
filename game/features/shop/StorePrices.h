#pragma once

#include "core/life/Ref.h"
#include "game/ui/widgets/texts/IStorePrices.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// Takes the place of a platform's store: the prices of "Resources/StorePrices.json", in dollars.
class StorePrices final : public Trackable, public IStorePrices {
public:
    StorePrices();

    std::optional<StorePrice> FindPrice(std::string_view productKey) const override {
        return _prices.TryGet(productKey);
    }

private:
    OrderedDictionary<std::string, StorePrice> _prices;
};

}  // namespace Havrel
