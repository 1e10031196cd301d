/*
 * Builds the models for what a section sells, applies the player's state to each as it is made,
 * and sorts them. The constructor does this once, and the methods here then just read the two
 * lists. HasOffersToPurchase is the half of IsAvailable that depends on the offers, and a tab
 * filters its sections by that.
 */
#include "models/shop/ShopSectionModel.h"

#include <algorithm>
#include <string>

#include "data/ShopState.h"
#include "data/database/IDatabaseService.h"
#include "data/shop/ShopOffers.h"
#include "support/collections/OrderedSet.h"

namespace Havrel {

// Requirements is declared before _data, so it reads the parameter before that is moved from. The
// body has to use _data.
ShopSectionModel::ShopSectionModel(std::shared_ptr<const ShopSectionData> data,
                                   const Ref<const ResourceModel>& resources, const ShopState& state,
                                   const IDatabaseService& database)
    : Requirements(data->Requirements.begin(), data->Requirements.end()), _data(std::move(data)) {
    // Both calls of fill share this set and sales go first, so a bundle with the id of a sale is
    // dropped.
    OrderedSet<std::string> ids;
    const auto fill = [&]<class Model>(std::vector<std::shared_ptr<Model>>& models, const auto& offers) {
        for (const auto& offer : offers) {
            if (!ids.Add(offer->Id)) continue;
            const auto& model = models.emplace_back(std::make_shared<Model>(offer, resources));
            model->ApplyStateData(database, GetShopOfferState(state, offer->DirectoryInfo, offer->Id).get());
        }
        // Stable, so equal positions keep the order of the data: 2, 1, 1 gives the second, the
        // third, then the first.
        std::ranges::stable_sort(models, {}, [](const auto& model) { return model->Data().Position; });
    };
    fill(_offers, _data->SaleObjects);
    fill(_bundles, _data->BundleObjects);
}

std::vector<std::shared_ptr<BaseSaleModel>> ShopSectionModel::GetAllSales() const {
    std::vector<std::shared_ptr<BaseSaleModel>> sales(_offers.begin(), _offers.end());
    sales.insert(sales.end(), _bundles.begin(), _bundles.end());
    return sales;
}

bool ShopSectionModel::HasOffersToPurchase() const {
    const auto isListed = [](const auto& offer) { return offer->Verified && !offer->Data().HideInShop; };
    return std::ranges::any_of(_offers, isListed) || std::ranges::any_of(_bundles, isListed);
}

}  // namespace Havrel
