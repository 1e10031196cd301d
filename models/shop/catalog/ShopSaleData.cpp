/*
 * Copies the offers of live events into records that the shop models read, and looks up the
 * resources and characters they name. The base constructor takes what sales and bundles share and
 * sets IsValid by the price. The derived constructors then add their items and can only turn
 * IsValid off. A broken offer is thus still built in full, and whoever fills the sections has to
 * leave it out.
 */
#include "models/shop/catalog/ShopSaleData.h"

#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/GearItemRarityData.h"
#include "data/ShopOfferState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/RewardObject.h"
#include "data/logging/HvLogger.h"
#include "data/requirements/RequirementObjectExtensions.h"
#include "models/requirements/LiveRequirements.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"

namespace Havrel {

// Without Pricing an empty price stands in, so that construction can go on.
BaseSaleData::BaseSaleData(const BaseShopSaleObject& object, const OfferOrigin& origin,
                           const IDatabaseService& database)
    : Id(IdOf(object.Token)),
      DirectoryInfo(origin.Directory),
      StartTimestamp(origin.StartTimestamp),
      EndTimestamp(origin.EndTimestamp),
      IsValid(object.Pricing.has_value()),
      OfferType(object.OfferType),
      Price(OrEmpty(object.Pricing), database),
      Discount(object.Discount),
      Stock(object.Stock),
      Requirements(ToRequirements(object.Requirements, RequirementOwner{})),
      Position(object.Position),
      Size(object.Size),
      HideInShop(object.HideInShop),
      TitleLocKey(object.TitleLocKey),
      SubtitleLocKey(object.SubtitleLocKey),
      SpecialLocKey(object.SpecialLocKey),
      CdnLink(object.CdnLink) {
    if (!IsValid) HvLogger::LogHvError("Missing Price Info from Fimbrel; skipping offer.\nOffer: " + Id);
    for (const auto& token : object.SaleDependencies) {
        // Blank ids are left out, since they name no offer that could be bought first.
        if (!token.TokenId.empty()) SaleDependencies.push_back(token.TokenId);
    }
}

// No event stands behind it, so it counts as valid from the start and both its timestamps stay 0.
BaseSaleData::BaseSaleData(std::string id, std::string titleLocKey, ShopPriceData price, SaleType offerType)
    : Id(std::move(id)), OfferType(offerType), Price(std::move(price)), TitleLocKey(std::move(titleLocKey)) {}

ShopSaleData::ShopSaleData(const ShopSaleObject& object, const OfferOrigin& origin,
                           const ShopOfferState* state, const IDatabaseService& database)
    : BaseSaleData(object, origin, database), Item(OrEmpty(object.Item), state, database) {
    // Uses &= so that a good item can't hide a missing price.
    IsValid &= Item.IsValid();
    CacheResourceData(database);
}

// The draw can change the resource, so Character has to be worked out again after it.
void ShopSaleData::UpdatePoolResource(std::string_view poolResourceUid, const IDatabaseService& database) {
    Item.SetResourceFromPool(poolResourceUid, database);
    CacheResourceData(database);
}

void ShopSaleData::CacheResourceData(const IDatabaseService& database) {
    const auto* shard = RecordCast<CharacterShardResource>(Item.Resource.get());
    // Set to null for other resources, so that no character is left over from an earlier draw.
    Character = shard ? GetData<CharacterData>(shard->Character, database) : nullptr;
}

ShopBundleData::ShopBundleData(const ShopBundleObject& object, const OfferOrigin& origin,
                               const ShopOfferState* state, const IDatabaseService& database)
    : BaseSaleData(object, origin, database),
      NumIcon(object.NumIcons),
      Rarity(object.Rarity.GetData(database)),
      LivingWorldNotificationObject(object.LivingWorldNotificationObject) {
    for (const RewardObject& reward : object.Items) {
        // Invalid rewards are dropped one by one: of three with one broken, two remain and the
        // bundle can still be sold.
        if (ShopItemData item(reward, state, database); item.IsValid()) Items.push_back(std::move(item));
    }
    // Judged after the loop, as a bundle fails only when no item is left or its price is missing.
    IsValid &= !Items.empty();
}

}  // namespace Havrel
