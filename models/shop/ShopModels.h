#pragma once

#include <memory>

#include "core/life/Trackable.h"
#include "models/shop/ShopModel.h"

namespace Havrel {

struct ShopState;

/// The two shops. They are filled anew whenever the live events change.
struct ShopModels : Trackable {
    using EntryDetails = ShopEntryDetails;

    // Never null
    std::shared_ptr<ShopModel> ItemShopModel = std::make_shared<ShopModel>();
    std::shared_ptr<ShopModel> OfferShopModel = std::make_shared<ShopModel>();  // has the upgrade offers

    void ApplyStateData(const ShopState& state) {
        ItemShopModel->ApplyStateData(state);
        OfferShopModel->ApplyStateData(state);
    }
};

}  // namespace Havrel
