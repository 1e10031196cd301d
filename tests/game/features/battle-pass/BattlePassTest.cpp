#include <cstdint>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <string>

#include "data/BaseResponse.h"
#include "data/BattlePassCompleteTrialResponse.h"
#include "data/BattlePassState.h"
#include "data/EventsState.h"
#include "data/analytics/ClientContext.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/graphics/Image.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/features/battle-pass/BattlePassTemplates.h"
#include "game/features/battle-pass/popups/BattlePassUpsellPopup.h"
#include "game/features/battle-pass/tiers/BattlePassTier.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/economy/spending/Spending.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/battle-pass/BattlePassStanding.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "stand-in/game/Wallet.h"
#include "tests/game/services/hub-events/kit/Veteran.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

constexpr auto Completion = "hv.battlepass.completetrial";

void SkipTrial(StandIn::Call& call) { call.Own<EventsState>().HasCompletedTrialBattlePass = true; }

struct BattlePass : Veteran {
    /// Points that are there when a season begins don't count for it.
    void Earn(std::int64_t points) {
        BaseResponse& reply = Reply;
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
            StandIn::Wallet(call, reply).Grant(BattlePassUtil::PointsUid, points);
        });
        Game.Get<Spending>()->ApplyReply(reply, ClientContext::BattlePass);
    }

    BattlePassStanding Standing() { return Game.Get<BattlePassService>()->Standing().value(); }
    void OpenPass() { Open({HomeScreen::BattlePass}); }

    void Claim(int tier) {
        Play().Tap(fmt::format("Tier{}/Claim", tier));
        CloseRewards();
    }

    BattlePassCompleteTrialResponse Reply;
};

TEST_F(BattlePass, ClaimingTheLastTierOfTheTrialBeginsTheSeason) {
    Start();
    Earn(300);
    Play().Tap("MainHubView/BattlePass");
    Play().WaitFor("Tier3/Claim");
    Picture("battle-pass/trial");
    EXPECT_FALSE(Play().Sees("GetPass"));
    Claim(1);
    Claim(2);
    EXPECT_EQ(Sent(Completion), 0u);

    Play().Tap("Tier3/Claim");
    Play().WaitFor("RewardPopupView/Confirm");
    Settle();
    Play().Back();
    const auto* const picture =
        Play().WaitFor("BattlePassSeasonEndPopupView").GetComponentInChildren<CdnImage>();
    Play().WaitUntil("the next season's picture has come",
                     [&] { return picture->GetGameObject()->GetComponent<Image>()->GetSprite() != nullptr; });
    Picture("battle-pass/trial-end");
    Play().Tap("BattlePassSeasonEndPopupView/Continue");
    Play().WaitFor("GetPass");
    EXPECT_EQ(Sent(Completion), 1u);
    EXPECT_EQ(Play().TextOf("Header/Title"), "High Tide");
    EXPECT_EQ(Play().TextOf("Indicator/Points"), "0/100");
    ExpectTheServersAmounts();
}

TEST_F(BattlePass, ATierThatIsPaidOnceThePassHasBeenLeftNoLongerCounts) {
    constexpr auto Claim = "hv.battlepass.claimreward";
    constexpr auto Badge = "MainHubView/BattlePass/Badge";
    Start();
    Earn(200);
    Play().WaitFor(Badge);
    EXPECT_EQ(Play().TextOf(Badge), "2");
    OpenPass();
    Game.Server.Faults.Hold(Claim);
    Play().Tap("Tier1/Claim");
    WaitUntilSent(Claim);
    Play().Back();
    Play().WaitFor(Badge);
    Release(Claim);
    Play().WaitUntil("the badge says so", [&] { return Play().TextOf(Badge) == "1"; });
}

TEST_F(BattlePass, ATrialWhoseCompletionFailsStaysATrialUntilTheNextVisit) {
    Start();
    Earn(300);
    for (int tier = 0; tier < 3; ++tier)
        static_cast<void>(
            Game.Ended(Game.Get<BattlePassService>()->ClaimTier(tier, PseudoEnums::Faction::Hero)));
    Game.Server.Faults.Refuse(Completion);
    OpenPass();
    WaitUntilSent(Completion);
    Release(Completion);
    Game.TakeErrors();
    EXPECT_TRUE(Standing().Season->isTrial);

    Ways()->Leave(HomeScreen::BattlePass);
    OpenPass();
    Play().WaitFor("BattlePassSeasonEndPopupView");
    EXPECT_FALSE(Standing().Season->isTrial);
}

TEST_F(BattlePass, NewPointsComeInTierByTierAndOnlyTheRowsInViewExist) {
    Start({}, SkipTrial);
    OpenPass();
    Ways()->Leave(HomeScreen::BattlePass);
    Earn(250);
    OpenPass();
    EXPECT_FALSE(Play().Sees("Tier1/Claim"));
    Play().WaitFor("Tier1/Claim");
    Play().WaitUntil("all points are in", [&] {
        return Play().Sees("Tier2/Lit") && Play().TextOf("Indicator/Points") == "50/100";
    });
    Picture("battle-pass/season");
    EXPECT_FALSE(Play().Sees("Tier2/Claim")) << "it needs the pass";

    ScrollView& list = *Play().Get("BattlePassView/Tiers/List").GetComponent<ScrollView>();
    for (float position = 1; position > 0; position -= 0.02f) {
        list.SetVerticalPosition(position);
        Play().Step(2);
    }
    EXPECT_GT(Standing().TierCount(), 200);
    EXPECT_LE(list.GetGameObject()->GetComponentsInChildren<BattlePassTier>(true).size(), 16u);
}

TEST_F(BattlePass, ASkipPaysForEachTierAndShowsWhatTheyBringWithoutThePrice) {
    Start({{"gems", 200}}, SkipTrial);
    Earn(350);
    OpenPass();
    Play().Tap("Tier5/RewardComponent");
    Play().WaitFor("Skip");
    Picture("battle-pass/skip");
    EXPECT_THAT(Play().TextOf("ItemTooltipView/Value"), testing::EndsWith("/100"));
    Play().Tap("Skip");
    Play().WaitFor("RewardPopupView/RewardComponent");
    EXPECT_EQ(Amount("gems"), 125);
    EXPECT_THAT(Play().TextOf("RewardPopupView/RewardComponent/Amount"), testing::EndsWith("25"));
    CloseRewards();
    EXPECT_EQ(Standing().Progress(), (TierProgress{5, 0, 100}));
}

TEST_F(BattlePass, APassShowsItsPriceIsBoughtOnceAndOpensItsTiers) {
    Start({{"gems", 600}}, SkipTrial);
    Earn(200);
    OpenPass();
    Play().Tap("GetPass");
    Play().WaitFor("BuyBasic");
    Picture("battle-pass/offer");
    EXPECT_THAT(Play().TextOf("BuyBasic"), testing::EndsWith("500"));

    Play().Tap("BuyPremium");
    Play().WaitUntil("the missing gems are offered",
                     [&] { return Game.Get<NavigationManager>()->Model().CurrentPopup() != nullptr; });
    Settle();
    Play().Back();
    EXPECT_EQ(Sent("hv.battlepass.buybattlepass"), 0u);

    Play().Tap("BuyBasic");
    Play().WaitFor("RewardPopupView/RewardComponent");
    Play().Wait(0.3);
    EXPECT_EQ(Play().Count("RewardPopupView/RewardComponent"), 1) << "the price is no reward";
    CloseRewards();
    Play().WaitUntilGone("BuyBasic");
    Claim(2);
    EXPECT_EQ(Amount("gems"), 100);
    EXPECT_EQ(Game.Ended(Game.Get<BattlePassService>()->BuyBattlePass(false)).Result().Result,
              Receipt::Outcome::Refused);
    EXPECT_EQ(Sent("hv.battlepass.buybattlepass"), 1u);
    EXPECT_THAT(TakeTracked(), testing::AllOf(Tells("CrmActionStart", "high-tide"),
                                              Tells("CrmActionComplete", "high-tide", "click"),
                                              Tells("ItemAction", "BP_high-tide_2", "premium")));

    Play().Back();
    Play().WaitUntilGone("BattlePassView");
}

TEST_F(BattlePass, ShardsOfANewCharacterAreRevealedInPlaceOfAPopup) {
    Start({{"gems", 500}}, SkipTrial);
    Earn(800);
    static_cast<void>(Game.Ended(Game.Get<BattlePassService>()->BuyBattlePass(false)));
    OpenPass();
    Play().Tap("Tier8/Claim");
    Play().WaitUntil("the reveal opens",
                     [&] { return Ways()->FindScreen(HomeScreen::CharacterReveal) != nullptr; });
    Settle();
    Ways()->Leave(HomeScreen::CharacterReveal);
    Play().WaitFor("BattlePassView/Tier8");
    Settle();
    EXPECT_FALSE(Play().Sees("RewardPopupView"));
    EXPECT_FALSE(Play().Sees("Spotlight/Unlock"));
}

TEST_F(BattlePass, ThePopupsThatTellOfItOpenAndClose) {
    Start({}, SkipTrial);
    OpenPass();
    Play().Tap("Header/Info");
    Play().WaitFor("BattlePassInfoPopupView");
    Picture("battle-pass/info");
    Play().Back();
    Play().WaitUntilGone("BattlePassInfoPopupView");
    Play().Tap("Header/Info");
    Play().Tap("BattlePassInfoPopupView/Close");

    std::string pressed;
    Game.Get<NavigationManager>()->ShowPopup<BattlePassUpsellPopupHandler>(
        nullptr, BattlePassUpsellPayload{.Pass = UpsellPass::Hero,
                                         .TimeLeft = {86'400'000, 604'800'000},
                                         .PassCostString = "500",
                                         .BuyPremiumPassAction = [&] { pressed += "premium"; },
                                         .ShopInfoPopupAction = [&] { pressed += "info "; }});
    Play().Tap("BattlePassUpsellPopupView/Info");
    Picture("battle-pass/upsell");
    Play().Tap("BattlePassUpsellPopupView/BuyPremium");
    Play().WaitUntilGone("BattlePassUpsellPopupView");
    EXPECT_EQ(pressed, "info premium");
}

TEST(BattlePassTemplates, AreShownInTheGallery) { ShowInGallery(BattlePassTemplates()); }

}  // namespace

}  // namespace Havrel
