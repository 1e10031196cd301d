/*
 * Turns currencies, resources, gems and prices into rich-text strings. An icon is a style or
 * sprite tag; for a resource the style name comes from a fixed table or is registered on first
 * use. Costs take one of two paths: real money goes by the store's prices, anything else by an
 * icon followed by the amount. What cannot be resolved is logged and replaced by an empty name or
 * a zero price, so a caller still gets a string to show.
 */
#include "game/ui/widgets/texts/FontUtil.h"

#include <cmath>
#include <fmt/core.h>

#include "client-kit/assets/BundledReference.h"
#include "core/errors/EnumName.h"
#include "data/CurrencyRessource.h"
#include "data/EnergyResource.h"
#include "data/SpriteDataRef.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/resources/ResourceAmounts.h"
#include "engine/text/TextStyles.h"
#include "models/shop/catalog/ShopPriceData.h"
#include "models/shop/catalog/ShopSaleData.h"
#include "support/collections/Empty.h"

namespace Havrel {

namespace {

using PseudoEnums::CurrencyType;

// A currency that is missing here has no fixed style: GetStyleStringForCurrencyType then warns and
// returns an empty name, while StyleOf goes on to try the resource's own sprite.
constexpr std::pair<CurrencyType, std::string_view> CurrencyStyles[] = {
    {CurrencyType::GachaCapsulePiece_Basic, "gachaPieceBasic"},
    {CurrencyType::GachaCapsulePiece_Hero, "gachaPieceHeroes"},
    {CurrencyType::GachaCapsulePiece_Premium, "gachaPiecePremium"},
    {CurrencyType::GachaCapsulePiece_Villain, "gachaPieceVillains"},
    {CurrencyType::GuildEnergy, "guild_energy"},
    {CurrencyType::HC_Gems, "diamond"},
    {CurrencyType::SC_BasicToken, "characterCredit"},
    {CurrencyType::SC_Credits, "coin"},
    {CurrencyType::SC_EliteToken, "characterCreditSuperior"},
    {CurrencyType::SC_Guild, "guild_credit"},
    {CurrencyType::SC_PvP, "pvpSC"}};

// The tag pair encloses nothing, so whatever is shown must come from the style itself.
std::string IconOf(std::string_view style) { return fmt::format("<style={}></style>", style); }

std::string NoStyleFor(std::string_view name) {
    HvLogger::LogWarning(fmt::format("No style implemented for '{}'", name));
    return {};
}

template <class Enum>
std::string NameOf(Enum member) {
    return member == Enum::Invalid ? "Invalid" : EnumName(member);
}

std::string_view FindStyle(CurrencyType currency) {
    for (const auto& [known, style] : CurrencyStyles) {
        if (known == currency) return style;
    }
    return {};
}

std::string_view FindStyle(const ResourceData& resource) {
    using PseudoEnums::Energy;
    // A currency is settled here, found or not; the energy check below is only for other
    // resources.
    if (const auto* const currency = RecordCast<CurrencyRessource>(&resource))
        return FindStyle(PseudoEnumConverter::ToPseudoEnum<CurrencyType>(currency));
    const auto* const energy = RecordCast<EnergyResource>(&resource);
    const Energy kind = energy ? PseudoEnumConverter::ToPseudoEnum<Energy>(energy) : Energy::Invalid;
    // Whatever is neither of these energies gives an empty name, which StyleOf takes as a sign to
    // look further.
    return kind == Energy::Energy_Campaign ? "energy" : kind == Energy::Energy_PvP ? "pvpEnergy" : "";
}

/// Texts learn the icon of a resource that has no style when they first name it.
std::string StyleOf(const ResourceData* resource) {
    if (!resource) return NoStyleFor("");
    // The order goes from cheap to costly: the fixed names, then a style registered earlier, and
    // only then a blocking load of the sprite.
    if (const std::string_view known = FindStyle(*resource); !known.empty()) return std::string(known);
    // The Uid makes the name unique to the resource: a Uid of "abc" gives "resource-abc", under
    // which later calls find the icon again.
    const std::string style = "resource-" + OrEmpty(resource->Uid);
    if (TextStyles::Find(style)) return style;
    auto icon = SpriteBundledRef(resource->IconSprite).LoadSync();
    // A failed load is not remembered, so the next call tries the sprite again and logs again.
    if (!icon) return NoStyleFor(OrEmpty(resource->FriendlyName));
    TextStyles::AddIcon(style, std::move(icon));
    return style;
}

float BeforeDiscount(float price, const DiscountData& discount) {
    // A price of 80 after 20 percent off was 80 / 0.8 = 100. From 100 percent on the divisor would
    // be zero or negative, so the price is returned as it is.
    return discount.DiscountPercentage >= 100
               ? price
               : price / (1 - static_cast<float>(discount.DiscountPercentage) / 100);
}

std::string Dollars(float amount) {
    std::string digits = fmt::format("{:.2f}", std::nearbyint(static_cast<double>(amount) * 100) / 100);
    // The 6 stands for the cents, the point and the last three whole digits. "1234567.50" has 10
    // characters, so commas go in at 4 and then at 1, giving "1,234,567.50"; "999.99" starts at 0
    // and gets none. Working from the right keeps the remaining places valid.
    for (auto place = std::ssize(digits) - 6; place > 0; place -= 3)
        digits.insert(static_cast<std::size_t>(place), ",");
    return "$" + digits;
}

}  // namespace

// Gives the bare style name, whereas GetStyleStringForResource gives a finished tag. Callers have
// to wrap this one themselves, as GetButtonCostString does.
std::string FontUtil::GetStyleStringForCurrencyType(CurrencyType currency) {
    const std::string_view style = FindStyle(currency);
    return style.empty() ? NoStyleFor(NameOf(currency)) : std::string(style);
}

std::string FontUtil::GetStyleStringForResource(const ResourceData* resource) {
    return IconOf(StyleOf(resource));
}

std::string FontUtil::GetFontIconString(FontIcon icon) {
    // The enumerator's number goes into the tag, so renumbering FontIcon changes which sprite is
    // asked for.
    return fmt::format("<sprite={}>", static_cast<int>(icon));
}

FontIcon FontUtil::GetFontIconFromColorType(ColorType color) noexcept {
    switch (color) {
        case ColorType::Green:
            return FontIcon::GreenGem;
        case ColorType::Purple:
            return FontIcon::PurpleGem;
        case ColorType::Red:
            return FontIcon::RedGem;
        case ColorType::Yellow:
            return FontIcon::YellowGem;
        // Blue comes here too, along with every value that has no gem of its own.
        default:
            return FontIcon::BlueGem;
    }
}

std::string FontUtil::GetFontIconStringFromColorType(ColorType color) {
    return GetFontIconString(GetFontIconFromColorType(color));
}

std::string FontUtil::GetFontIconStringFromOverride(std::string_view style) {
    // The style is left open, unlike in IconOf, so it also covers the text that follows until a
    // closing tag.
    return fmt::format("<style={}>", style);
}

std::string FontUtil::GetColorTypeString(ColorType color) { return EnumName(color); }

std::string FontUtil::GetTileTypeString(TileType tile) {
    switch (tile) {
        case TileType::Base:
            // A plain tile adds nothing, so its style is just "gem" and the colour.
            return "";
        case TileType::Horizontal:
            return "Row";
        case TileType::Vertical:
            return "Column";
        case TileType::Square:
            return "Bomb";
        default:
            return EnumName(tile);
    }
}

std::string FontUtil::GetGemFontIconString(ColorType color, TileType tile) {
    // The parts must add up to an existing style name: a red Square tile asks for "gemRedBomb", a
    // red Horizontal one for "gemRedRow".
    return IconOf("gem" + GetColorTypeString(color) + GetTileTypeString(tile));
}

std::string FontUtil::GetGemFontIconString(TileType tile) { return IconOf("gem" + GetTileTypeString(tile)); }

std::string FontUtil::GetChallengeTokenFontStyle() { return IconOf("challengeToken"); }

std::string FontUtil::GetCostString(const ResourceData* currency, std::int64_t amount) {
    return fmt::format("{} {}", GetStyleStringForResource(currency), amount);
}

std::string FontUtil::GetCostString(const ShopCostData& cost, const IStorePrices* prices) {
    // Both conditions are needed for a store price. Without prices even a real-money cost is
    // written with its resource and Cost.
    return prices && cost.IsRealMoney() ? GetProductCostString(cost.ProductKey, *prices)
                                        : GetCostString(cost.CurrencyRessource.get(), cost.Cost);
}

std::string FontUtil::GetCostString(const ShopCostObject& cost, const IDatabaseService& database,
                                    const IStorePrices* prices) {
    return GetCostString(ShopCostData(cost, database), prices);
}

std::string FontUtil::GetProductCostString(std::string_view productKey, const IStorePrices& prices) {
    // The store's own text is passed on unchanged, so its currency sign and format are kept.
    if (const auto price = prices.FindPrice(productKey)) return price->Text;
    HvLogger::LogError(
        fmt::format("GetProductCostString: Cannot get cost for {}. Returning $0.00", productKey));
    return "$0.00";
}

float FontUtil::GetProductCost(std::string_view productKey, const IStorePrices& prices) {
    if (const auto price = prices.FindPrice(productKey)) return price->Amount;
    HvLogger::LogError(fmt::format("GetProductCost: Cannot get price for {}", productKey));
    // Through GetCostBeforeDiscountString this zero ends up as "$0.00", the same text
    // GetProductCostString falls back to.
    return 0;
}

std::string FontUtil::GetCostBeforeDiscountString(const ShopCostData& cost, const DiscountData& discount,
                                                  const IStorePrices* prices) {
    if (prices && cost.IsRealMoney())
        return Dollars(BeforeDiscount(GetProductCost(cost.ProductKey, *prices), discount));
    // Rounded to whole units: 75 after 30 percent off gives 107.14 and is shown as 107. Unlike in
    // GetCostString, no space follows the icon.
    return fmt::format("{}{:.0f}", GetStyleStringForResource(cost.CurrencyRessource.get()),
                       BeforeDiscount(static_cast<float>(cost.Cost), discount));
}

std::string FontUtil::GetButtonCostString(std::int64_t cost, CurrencyType currency,
                                          const ResourceState& resources) {
    const std::string icon = IconOf(GetStyleStringForCurrencyType(currency));
    // Only the number changes its look when the player has too little; the icon stays outside the
    // penalty style.
    if (HasEnoughResource(resources, PseudoEnumConverter::GetUid(currency), cost))
        return icon + std::to_string(cost);
    return fmt::format("{}<style=\"textPenalty\">{}</style>", icon, cost);
}

std::string FontUtil::GetFormattedButtonCostString(std::string_view key, std::int64_t cost,
                                                   CurrencyType currency, const ResourceState& resources) {
    // The key is not translated here but written into the text behind "loc:". Icon and cost follow
    // outside the title style, so they keep their own look.
    return fmt::format("<style=btn_title>loc:{}</style>{}", key,
                       GetButtonCostString(cost, currency, resources));
}

}  // namespace Havrel
