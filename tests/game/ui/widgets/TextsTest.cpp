/*
 * Checks how texts reach the screen: what a player wrote, localization keys with variables, prices
 * and loading tips. Tests that need keys first load a small localization of their own in place of
 * the sample texts, then read what the component or the helper makes of it. The fixture also plays
 * the store, so price helpers get `this` as their source of store prices.
 */
#include <gmock/gmock.h>
#include <set>

#include "client-kit/localization/LocalizationManager.h"
#include "data/CurrencyRessource.h"
#include "data/ResourceState.h"
#include "data/live-events/shop/ShopSaleObject.h"
#include "data/localization/PlayerText.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/resources/ResourceAmounts.h"
#include "engine/text/RichText.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/texts/BootstrapUtil.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/shop/catalog/ShopPriceData.h"
#include "models/shop/catalog/ShopSaleData.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using PseudoEnums::CurrencyType;
using testing::ElementsAre;
using testing::HasSubstr;

class Texts : public testing::Test, public Stage, public IStorePrices {
protected:
    // Knows a single product, "pack"; any other key has no price.
    std::optional<StorePrice> FindPrice(std::string_view key) const override {
        return key == "pack" ? std::optional(StorePrice{"9,99 €", 9.99f}) : std::nullopt;
    }

    static DiscountData Off(int percent) {
        DiscountData discount{ShopDiscountObject()};
        discount.DiscountPercentage = percent;
        return discount;
    }
};

TEST_F(Texts, WhatAPlayerHasWrittenIsShownAsItStands) {
    LocalizationManager::GetInstance()->Load(
        Localization::Parse(R"({"SAYS": "<b>${Who}</b>!", "OK": "Fine"})"));
    auto& text = Show<TextComponent>();
    // Sets the variable before the key that uses it, then parses the shown markup back to plain
    // characters. What comes out must be what was written, plus the "!" of the text.
    const auto shownFor = [&](std::string written) {
        text.SetVariable("Who", PlayerText(std::move(written)).Markup());
        text.SetLocalizationKey("SAYS");
        return RichText::Parse(Player.TextOf("TextComponent"), 40).Text;
    };
    for (const std::string written : {"<size=900>loc:OK ${Who} {0}", "</b><br><char=60>", "<<b", "Zoë"})
        EXPECT_EQ(shownFor(written), written + "!");
    // A byte that isn't valid UTF-8 becomes the replacement character.
    EXPECT_EQ(shownFor("a\xFF<"), "a\uFFFD<!");
    // The line break and the right-to-left override become a space each, hence two spaces.
    EXPECT_EQ(shownFor("Ann\n\u202EBob"), "Ann  Bob!");
    // Cut to `MaxLength` characters before the ellipsis.
    EXPECT_EQ(shownFor(std::string(100'000, '\n')), std::string(PlayerText::MaxLength, ' ') + "…!");
}

TEST_F(Texts, KeysAndVariablesExpandUntilTheyWouldRepeat) {
    // "PING" gives "a" and PONG, that gives "b" and PING, that gives "a" again, and there the next
    // PONG stays unexpanded. Without such an end the two would call each other forever. An unset
    // variable stays as written, and an unknown key is shown in brackets.
    LocalizationManager::GetInstance()->Load(Localization::Parse(
        R"({"HELLO": "Hi ${Who}, ${Unset}", "ANN": "Ann", "PING": "a loc:PONG", "PONG": "b loc:PING"})"));
    auto& text = Show<TextComponent>();
    text.SetVariable("Who", "loc:ANN");
    for (const auto& [key, shown] :
         {std::pair("HELLO", "Hi Ann, ${Unset}"), {"PING", "a b a loc:PONG"}, {"NONE", "[NONE]"}}) {
        text.Hide();
        text.SetLocalizationKey(key);
        EXPECT_EQ(Player.TextOf("TextComponent"), shown);
    }
    text.SetText(-1234567);
    Step();
    EXPECT_EQ(Player.TextOf("TextComponent"), "-1234567");
}

TEST_F(Texts, APriceStandsOutWhileItIsTooHigh) {
    ResourceState owned;
    // One credit short of 500, so that price is marked; 499 is covered exactly and stays plain.
    ChangeResourceCount(owned, PseudoEnumConverter::GetUid(CurrencyType::SC_Credits), 499);
    EXPECT_EQ(FontUtil::GetButtonCostString(500, CurrencyType::SC_Credits, owned),
              R"(<style=coin></style><style="textPenalty">500</style>)");
    EXPECT_EQ(FontUtil::GetFormattedButtonCostString("BUY", 499, CurrencyType::SC_Credits, owned),
              "<style=btn_title>loc:BUY</style><style=coin></style>499");
}

TEST_F(Texts, ThePriceBeforeADiscountIsWorkedBack) {
    ShopCostData gems(PseudoEnumConverter::GetData(CurrencyType::HC_Gems, SampleContent().Design()), 300);
    // 300 is what remains after 40% off: 300 / 0.6 = 500.
    EXPECT_EQ(FontUtil::GetCostBeforeDiscountString(gems, Off(40), this), "<style=diamond></style>500");
    gems.Cost = 80;
    // At 100% off the division would be by zero, so the cost is given unchanged.
    EXPECT_EQ(FontUtil::GetCostBeforeDiscountString(gems, Off(100), this), "<style=diamond></style>80");
    const auto product = [](const char* key) {
        ShopCostData cost(nullptr, 0);
        cost.ProductKey = key;
        return cost;
    };
    EXPECT_EQ(FontUtil::GetCostString(product("pack"), this), "9,99 €");
    // Worked back from the number, not from the store's text: 9.99 / 0.5 = 19.98.
    EXPECT_EQ(FontUtil::GetCostBeforeDiscountString(product("pack"), Off(50), this), "$19.98");
    EXPECT_EQ(FontUtil::GetCostBeforeDiscountString(product("other"), Off(50), this), "$0.00");
    // The unknown product logs an error, which has to be taken here or the stage fails the test.
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Cannot get price for other")));
}

TEST_F(Texts, EveryTipComesUpAndNoOther) {
    // The gap at 003 ends the row of tips, so 004 must never come up.
    LocalizationManager::GetInstance()->Load(
        Localization::Parse(R"({"IDS_TIP_001": "a", "IDS_TIP_002": "b", "IDS_TIP_004": "d"})"));
    // The set drops repeats and sorts, so 200 draws can be compared with a fixed list.
    std::set<std::string> tips;
    for (int i = 0; i < 200; ++i)
        tips.insert(BootstrapUtil::GenerateTip());
    EXPECT_THAT(tips, ElementsAre("IDS_TIP_001", "IDS_TIP_002"));
}

}  // namespace
}  // namespace Havrel
