/*
 * Models what a shop sells: a common base with token, price, stock and display data, extended by
 * an offer of one item and an offer of several. Fields in the derived types visits their own
 * members and then calls the base's, so both kinds share one set of keys. Validation follows the
 * same split, each derived IsValid calling the base's by name. Prices and rewards are held by
 * value, so an offer owns all its parts.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/DiscountTagType.h"
#include "data/SaleType.h"
#include "data/StickerType.h"
#include "data/database/FimbrelDataReference.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/RewardObject.h"
#include "data/live-events/payloads/Required.h"
#include "data/live-events/shop/ShopPriceObject.h"

namespace Havrel {

// Large comes first and therefore has the value 0, which makes it the default of the offer's
// Size{}.
enum class OfferSize { Large, Medium, Small };

struct ShopDiscountObject {
    int DiscountPercentage = 0;
    std::string LocalizationKey;
    DiscountTagType TagType{};
    // The type has to be qualified, because the member of the same name hides it inside the
    // struct.
    Havrel::StickerType StickerType{};

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("percentage", self.DiscountPercentage);
        field("localization", self.LocalizationKey);
        field("tag", self.TagType);
        field("stickertype", self.StickerType);
    }
};

/// The bubble on the campaign's map that advertises a bundle.
struct LivingWorldNotificationObject {
    std::string CdnLink;
    int Priority = 0;
    std::int64_t TimeLeft = 0;

    static void Fields(auto& self, auto&& field) {
        field("icon", self.CdnLink);
        field("priority", self.Priority);
        field("timeLeft", self.TimeLeft);
    }
};

/// What all offers have. A stock of -1 never runs out.
struct BaseShopSaleObject {
    std::optional<SaleObjectToken> Token;
    SaleType OfferType{};
    std::optional<ShopDiscountObject> Discount;
    // May be empty in the object, but IsValid fails then. Code that handles an offer before that
    // check has to test it before use.
    std::optional<ShopPriceObject> Pricing;
    int Stock = 0;
    std::vector<RequirementObject> Requirements;
    std::vector<SaleObjectToken> SaleDependencies;
    std::string TitleLocKey;
    std::string SubtitleLocKey;
    std::string SpecialLocKey;
    int Position = 0;
    OfferSize Size{};
    std::string CdnLink;
    bool HideInShop = false;

    // No discount counts as 0. The value is returned as it stands, since the range from 0 to 100
    // is checked only in ShopDiscountObject::IsValid.
    int GetDiscountPercentage() const noexcept { return Discount ? Discount->DiscountPercentage : 0; }
    // Not virtual: called through a pointer or reference to the base, it runs only the shared
    // checks and skips the item or items. Call it on the concrete type for the full check.
    bool IsValid(std::string& error) const;

    // A key added here reaches sales and bundles alike, so it must not clash with the keys that
    // they add, such as "item" or "items".
    static void Fields(auto& self, auto&& field) {
        field("token", self.Token, Required{"Token"});
        field("type", self.OfferType);
        field("discountobject", self.Discount);
        field("price", self.Pricing, Required{"Pricing"});
        field("stock", self.Stock);
        field("requirements", self.Requirements);
        field("saledependencies", self.SaleDependencies);
        field("titleloc", self.TitleLocKey);
        field("subtitleloc", self.SubtitleLocKey);
        field("specialloc", self.SpecialLocKey);
        field("position", self.Position);
        field("size", self.Size);
        field("cdn", self.CdnLink);
        field("hide", self.HideInShop);
    }
};

/// An offer of one item.
struct ShopSaleObject : BaseShopSaleObject {
    std::optional<RewardObject> Item;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("item", self.Item);
        BaseShopSaleObject::Fields(self, field);
    }
};

/// An offer of several.
struct ShopBundleObject : BaseShopSaleObject {
    std::vector<RewardObject> Items;
    int NumIcons = 0;
    GearItemRarityDataReference Rarity;
    // Qualified for the same reason as StickerType above.
    std::optional<Havrel::LivingWorldNotificationObject> LivingWorldNotificationObject;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("items", self.Items);
        field("iconcount", self.NumIcons);
        field("rarity", self.Rarity);
        field("lwnotification", self.LivingWorldNotificationObject);
        BaseShopSaleObject::Fields(self, field);
    }
};

}  // namespace Havrel
