#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "data/ColorType.h"
#include "data/TileType.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/ui/widgets/texts/IStorePrices.h"

namespace Havrel {

class IDatabaseService;
struct DiscountData;
struct ResourceData;
struct ResourceState;
struct ShopCostData;
struct ShopCostObject;

/// The icons that a text may name by their numbers.
enum class FontIcon { None = -1, Energy, Coins, Diamond, BlueGem, RedGem, GreenGem, YellowGem, PurpleGem };

/// The markup of prices, and of icons within texts.
namespace FontUtil {

// What has no style is warned of, and gets an empty one. A resource without one is shown by its own icon.
std::string GetStyleStringForCurrencyType(PseudoEnums::CurrencyType currency);
std::string GetStyleStringForResource(const ResourceData* resource);

std::string GetFontIconString(FontIcon icon);
FontIcon GetFontIconFromColorType(ColorType color) noexcept;
std::string GetFontIconStringFromColorType(ColorType color);
/// Only the opening tag.
std::string GetFontIconStringFromOverride(std::string_view style);
std::string GetColorTypeString(ColorType color);
std::string GetTileTypeString(TileType tile);
std::string GetGemFontIconString(ColorType color, TileType tile);
std::string GetGemFontIconString(TileType tile);
std::string GetChallengeTokenFontStyle();

std::string GetCostString(const ResourceData* currency, std::int64_t amount);
// In real money if it names a product, and there are prices
std::string GetCostString(const ShopCostData& cost, const IStorePrices* prices);
std::string GetCostString(const ShopCostObject& cost, const IDatabaseService& database,
                          const IStorePrices* prices);

// A product that the store doesn't have is logged, and costs nothing.
std::string GetProductCostString(std::string_view productKey, const IStorePrices& prices);
float GetProductCost(std::string_view productKey, const IStorePrices& prices);

/// Likewise, and real money always in dollars. A discount of all of the price tells nothing of it: this then
/// gives the price itself.
std::string GetCostBeforeDiscountString(const ShopCostData& cost, const DiscountData& discount,
                                        const IStorePrices* prices);

/// The amount stands out when the player can't afford it.
std::string GetButtonCostString(std::int64_t cost, PseudoEnums::CurrencyType currency,
                                const ResourceState& resources);
/// With a title before it, for `SetLocalizedText`.
std::string GetFormattedButtonCostString(std::string_view key, std::int64_t cost,
                                         PseudoEnums::CurrencyType currency, const ResourceState& resources);

}  // namespace FontUtil

}  // namespace Havrel
