#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/DiscountTagType.h"
#include "data/SaleType.h"
#include "data/StickerType.h"
#include "data/live-events/shop/ShopSaleObject.h"
#include "data/shop/ShopOffers.h"
#include "models/shop/catalog/ShopItemData.h"
#include "models/shop/catalog/ShopPriceData.h"

namespace Havrel {

class IDatabaseService;
struct CharacterData;
struct GearItemRarityData;
struct Requirement;
struct ShopOfferState;

struct DiscountData {
    explicit DiscountData(const ShopDiscountObject& object)
        : DiscountLocKey(object.LocalizationKey),
          DiscountPercentage(object.DiscountPercentage),
          DiscountTag(object.TagType),
          StickerType(object.StickerType) {}

    std::string DiscountLocKey;
    int DiscountPercentage;
    DiscountTagType DiscountTag;
    Havrel::StickerType StickerType;
};

/// Where an offer stands, and the time of the event that has put it there.
struct OfferOrigin {
    DirectoryInfo Directory;
    std::int64_t StartTimestamp = 0;
    std::int64_t EndTimestamp = 0;
};

/// An offer of a live event, with the records that it names looked up.
struct BaseSaleData {
    static constexpr int UnlimitedStock = -1;

    BaseSaleData(const BaseShopSaleObject& object, const OfferOrigin& origin,
                 const IDatabaseService& database);
    /// One that the client makes up. It stands nowhere.
    BaseSaleData(std::string id, std::string titleLocKey, ShopPriceData price, SaleType offerType);

    std::string Id;
    Havrel::DirectoryInfo DirectoryInfo;
    std::int64_t StartTimestamp = 0;
    std::int64_t EndTimestamp = 0;
    bool IsValid = true;  // only valid ones are in a section
    bool IsOverride = false;

    SaleType OfferType{};
    ShopPriceData Price;
    std::optional<DiscountData> Discount;
    int Stock = 0;
    std::vector<std::shared_ptr<const Requirement>> Requirements;
    std::vector<std::string> SaleDependencies;  // the ids of the offers to buy first

    int Position = 0;
    OfferSize Size{};
    bool HideInShop = false;
    std::string TitleLocKey;
    std::string SubtitleLocKey;
    std::string SpecialLocKey;
    std::string CdnLink;
};

/// An offer of one item.
struct ShopSaleData : BaseSaleData {
    ShopSaleData(const ShopSaleObject& object, const OfferOrigin& origin, const ShopOfferState* state,
                 const IDatabaseService& database);

    void UpdatePoolResource(std::string_view poolResourceUid, const IDatabaseService& database);

    ShopItemData Item;
    std::shared_ptr<const CharacterData> Character;  // whose shards it is, or null

private:
    void CacheResourceData(const IDatabaseService& database);
};

/// An offer of several.
struct ShopBundleData : BaseSaleData {
    ShopBundleData(const ShopBundleObject& object, const OfferOrigin& origin, const ShopOfferState* state,
                   const IDatabaseService& database);
    using BaseSaleData::BaseSaleData;

    std::vector<ShopItemData> Items;  // the valid ones
    int NumIcon = 0;
    std::shared_ptr<const GearItemRarityData> Rarity;
    std::optional<Havrel::LivingWorldNotificationObject> LivingWorldNotificationObject;
};

}  // namespace Havrel
