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
#include "data/time/TimeUtil.h"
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
#include "stand-in/platform/Mail.h"
#include "tests/game/services/hub-events/kit/Veteran.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;

constexpr auto Completion = "hv.battlepass.completetrial";

// Given to Start, this makes the account begin in the season, where the tiers of "high-tide"
// apply, and not in the trial.
void SkipTrial(StandIn::Call& call) { call.Own<EventsState>().HasCompletedTrialBattlePass = true; }

// Edits the passes in the server's schedule. It keeps references to the call and its schedule, so
// it must not outlive the call.
struct PassSchedule {
    explicit PassSchedule(StandIn::Call& call) : Call(call), Events(StandIn::ScheduleOf(call)) {}

    // The id must be in the schedule, as the result of the search is used unchecked. The reference
    // is into the entries, so it must not be used after Set has removed that one.
    const ScheduledEvent& Find(std::string_view id) const {
        return std::ranges::find(Events.Entries, id, [](const auto& entry) { return entry.Scheduled.Name; })
            ->Scheduled;
    }
    // Removes the old entry first, so that an id stays unique and Find can't come upon outdated
    // figures.
    void Set(const std::string& id, std::int64_t start, std::int64_t end, LooseMap data) const {
        Events.Remove(id);
        Events.Add(LooseMap{{"event", "BattlePassEvent"},
                            {"id", id},
                            {"start", start},
                            {"end", end},
                            {"data", std::move(data)}});
    }

    // Makes the season a running one that ends an hour from now, at the very moment when the next
    // begins. So no time lies between them without a pass.
    void EndSeasonInAnHour() const {
        // A copy, because Set removes the entry it comes from. Both seasons get it, so the next
        // one has the same prices and tiers under another id.
        LooseMap data = *Find("high-tide").Data.If<LooseMap>();
        const std::int64_t change = Call.Now + TimeUtil::HoursToMsLong;
        Set("high-tide", Call.Now - 1, change, data);
        data.Set("battlepassid", "low-tide");
        Set("low-tide", change, change + TimeUtil::WeeksToMsLong, std::move(data));
    }

    LooseValue Gems(int cost) const {
        return LooseMap{{"currency", Customer::UidOf(Call.Design(), "gems")}, {"cost", cost}};
    }
    // Every tier takes 100 points, so the tests can read tiers off the hundreds: 250 points are
    // two full tiers and 50 of the third.
    LooseValue Tier(std::string_view resource, int amount, bool isFree) const {
        return LooseMap{
            {"reward", LooseMap{{"resource", Customer::UidOf(Call.Design(), resource)}, {"amount", amount}}},
            {"isfree", isFree},
            {"reputationrequired", 100}};
    }
    /// Figures of these tests' own, so that nobody has to keep to them.
    void SetFigures() const {
        // Keeps the times of the pass and all data that the figures don't name. A key is replaced
        // as a whole: a new "herobattlepass" leaves nothing of the old map inside it.
        const auto change = [this](const std::string& id, const LooseMap& figures) {
            const ScheduledEvent pass = Find(id);
            LooseMap data = *pass.Data.If<LooseMap>();
            for (const auto& [key, value] : figures)
                data.Set(key, value);
            Set(id, pass.Start, pass.End, std::move(data));
        };
        const LooseValue free = Tier("credits", 1500, true), paid = Tier("credits", 1500, false);
        // Three free tiers, so 300 points fill the trial and all of it can be claimed without a
        // purchase.
        change("first-watch",
               {{"herobattlepass", LooseMap{{"cost", Gems(1)}, {"tierlist", LooseList{free, free, free}}}}});
        // Tests count on these places: tier 2 is paid, tier 5 gives 25 gems for free, and tier 8
        // gives shards to those who have the pass. Whoever moves a tier must change their sums as
        // well.
        change("high-tide",
               {{"premiumpasscost", Gems(1200)},
                {"skiptiercostlist", LooseList{Gems(50)}},
                {"herobattlepass",
                 LooseMap{{"cost", Gems(500)},
                          {"basicpassrewards", LooseList{Tier("energy", 50, false)["reward"]}},
                          {"tierlist", LooseList{free, paid, free, paid, Tier("gems", 25, true), paid, free,
                                                 Tier("nimmet-shard", 30, false), free, paid}},
                          {"endlesstierlist", LooseList{paid}}}}});
    }

    StandIn::Call& Call;
    StandIn::Schedule& Events;
};

struct BattlePass : Veteran {
    BattlePass() {
        // Runs before the body of any test, and so before the game starts and reads the schedule.
        Game.Server.Run(0, [](StandIn::Call& call) { PassSchedule(call).SetFigures(); });
    }

    /// Points that are there when a season begins don't count for it.
    void Earn(std::int64_t points) {
        BaseResponse& reply = Reply;
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
            StandIn::Wallet(call, reply).Grant(BattlePassUtil::PointsUid, points);
        });
        // The wallet has changed on the server and has told the reply. Applying the reply brings
        // the client to the same amounts, as after a real call.
        Game.Get<Spending>()->ApplyReply(reply, ClientContext::BattlePass);
    }

    // Throws when there is no pass at the moment, which fails the test.
    BattlePassStanding Standing() { return Game.Get<BattlePassService>()->Standing().value(); }
    void OpenPass() { Open({HomeScreen::BattlePass}); }

    // Tiers count from 1 on the screen, but from 0 in ClaimTier. This is for rewards that open the
    // usual popup; tests that expect something else tap the button themselves.
    void Claim(int tier) {
        Play().Tap(fmt::format("Tier{}/Claim", tier));
        CloseRewards();
    }

    BattlePassCompleteTrialResponse Reply;
};

TEST_F(BattlePass, ClaimingTheLastTierOfTheTrialBeginsTheSeason) {
    Start();
    // Fills all three tiers of the trial.
    Earn(300);
    Play().Tap("MainHubView/BattlePass");
    Play().WaitFor("Tier3/Claim");
    Picture("battle-pass/trial");
    EXPECT_FALSE(Play().Sees("GetPass"));
    Claim(1);
    Claim(2);
    EXPECT_EQ(Sent(Completion), 0u);

    // Not by Claim, since here the popup is to be left with the back key, which must lead on to
    // the end of the trial just as well.
    Play().Tap("Tier3/Claim");
    Play().WaitFor("RewardPopupView/Confirm");
    Settle();
    Play().Back();
    const auto* const picture =
        Play().WaitFor("BattlePassSeasonEndPopupView").GetComponentInChildren<CdnImage>();
    // The popup can be there before its picture has loaded, so the sprite is waited for.
    Play().WaitUntil("the next season's picture has come",
                     [&] { return picture->GetGameObject()->GetComponent<Image>()->GetSprite() != nullptr; });
    Picture("battle-pass/trial-end");
    Play().Tap("BattlePassSeasonEndPopupView/Continue");
    Play().WaitFor("GetPass");
    EXPECT_EQ(Sent(Completion), 1u);
    EXPECT_EQ(Play().TextOf("Header/Title"), "High Tide");
    // The 300 points of the trial aren't carried over into the season.
    EXPECT_EQ(Play().TextOf("Indicator/Points"), "0/100");
    ExpectTheServersAmounts();
}

TEST_F(BattlePass, ATierThatIsPaidOnceThePassHasBeenLeftNoLongerCounts) {
    // Hides the fixture's method of that name within this test.
    constexpr auto Claim = "hv.battlepass.claimreward";
    constexpr auto Badge = "MainHubView/BattlePass/Badge";
    Start();
    Earn(200);
    Play().WaitFor(Badge);
    EXPECT_EQ(Play().TextOf(Badge), "2");
    OpenPass();
    // The answer is held back before the tap, and the view is left only once the claim has been
    // sent. So the answer surely arrives while the hub is shown, and the badge must follow without
    // the pass being opened again.
    Game.Server.Faults.Hold(Claim);
    Play().Tap("Tier1/Claim");
    WaitUntilSent(Claim);
    Play().Back();
    Play().WaitFor(Badge);
    Release(Claim);
    // Of the two full tiers one is now claimed.
    Play().WaitUntil("the badge says so", [&] { return Play().TextOf(Badge) == "1"; });
}

TEST_F(BattlePass, ATrialWhoseCompletionFailsStaysATrialUntilTheNextVisit) {
    Start();
    Earn(300);
    // Claimed through the service while the pass is closed, so that it is the visit below that
    // asks for the completion.
    for (int tier = 0; tier < 3; ++tier)
        static_cast<void>(
            Game.Ended(Game.Get<BattlePassService>()->ClaimTier(tier, PseudoEnums::Faction::Hero)));
    // Must be set before the pass opens, because opening it sends the request.
    Game.Server.Faults.Refuse(Completion);
    OpenPass();
    WaitUntilSent(Completion);
    Release(Completion);
    // The refusal is expected here. Taken, its error no longer counts against the test.
    Game.TakeErrors();
    EXPECT_TRUE(Standing().Season->isTrial);

    Ways()->Leave(HomeScreen::BattlePass);
    // This visit asks again and is no longer refused, so the season begins.
    OpenPass();
    Play().WaitFor("BattlePassSeasonEndPopupView");
    EXPECT_FALSE(Standing().Season->isTrial);
}

TEST_F(BattlePass, NewPointsComeInTierByTierAndOnlyTheRowsInViewExist) {
    Start({}, SkipTrial);
    // A visit without points comes first, so that the next one has 250 new points to bring in.
    OpenPass();
    Ways()->Leave(HomeScreen::BattlePass);
    Earn(250);
    OpenPass();
    // The points have only begun to come in, so not even the first tier is full yet.
    EXPECT_FALSE(Play().Sees("Tier1/Claim"));
    // Covers the pass while points are still coming in. They must all be there after the return.
    Open({HomeScreen::Inventory});
    Play().Back();
    Play().WaitFor("Tier1/Claim");
    // 250 points fill two tiers and leave 50 for the third.
    Play().WaitUntil("all points are in", [&] {
        return Play().Sees("Tier2/Lit") && Play().TextOf("Indicator/Points") == "50/100";
    });
    Picture("battle-pass/season");
    EXPECT_FALSE(Play().Sees("Tier2/Claim")) << "it needs the pass";

    ScrollView& list = *Play().Get("BattlePassView/Tiers/List").GetComponent<ScrollView>();
    // Goes through the whole list in about fifty places, with two frames at each for the rows to
    // change.
    for (float position = 1; position > 0; position -= 0.02f) {
        list.SetVerticalPosition(position);
        Play().Step(2);
    }
    // The endless tiers follow the ten listed ones, so a row for each tier would make more than
    // 200. The next check counts those that exist after the scrolling.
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
    // 350 points have filled three tiers. Skipping to the fifth costs 2 * 50 gems, and that tier
    // gives 25 back: 200 - 100 + 25 = 125.
    EXPECT_EQ(Amount("gems"), 125);
    EXPECT_THAT(Play().TextOf("RewardPopupView/RewardComponent/Amount"), testing::EndsWith("25"));
    CloseRewards();
    // The 50 points that tier 4 already had neither lower the price nor count for tier 6.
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

    // Premium costs 1200 and there are 600, so a popup must come in place of a purchase, and no
    // call may be sent.
    Play().Tap("BuyPremium");
    Play().WaitUntil("the missing gems are offered",
                     [&] { return Game.Get<NavigationManager>()->Model().CurrentPopup() != nullptr; });
    Settle();
    Play().Back();
    EXPECT_EQ(Sent("hv.battlepass.buybattlepass"), 0u);

    Play().Tap("BuyBasic");
    Play().WaitFor("RewardPopupView/RewardComponent");
    // Gives a wrong second reward the time to appear before they are counted.
    Play().Wait(0.3);
    EXPECT_EQ(Play().Count("RewardPopupView/RewardComponent"), 1) << "the price is no reward";
    CloseRewards();
    Play().WaitUntilGone("BuyBasic");
    // Tier 2 is a paid one, so this works only because the pass has been bought.
    Claim(2);
    // 600 - 500; the claimed tier gives credits, not gems.
    EXPECT_EQ(Amount("gems"), 100);
    // Buying again is refused before it gets to the server, so the number of calls below stays at
    // one.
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
    // Fills tier 8, whose shards need the pass; the 500 gems are exactly its price.
    Earn(800);
    static_cast<void>(Game.Ended(Game.Get<BattlePassService>()->BuyBattlePass(false)));
    OpenPass();
    // Claim would wait to close a reward popup, and none may come here.
    Play().Tap("Tier8/Claim");
    Play().WaitUntil("the reveal opens",
                     [&] { return Ways()->FindScreen(HomeScreen::CharacterReveal) != nullptr; });
    Settle();
    Ways()->Leave(HomeScreen::CharacterReveal);
    Play().WaitFor("BattlePassView/Tier8");
    // A popup that came late would be seen after this.
    Settle();
    EXPECT_FALSE(Play().Sees("RewardPopupView"));
    EXPECT_FALSE(Play().Sees("Spotlight/Unlock"));
}

TEST_F(BattlePass, WhoPlaysWhenASeasonBeginsEarnsInItAndGetsByMailWhatHeHadntClaimed) {
    Game.Server.Run(0, [](StandIn::Call& call) { PassSchedule(call).EndSeasonInAnHour(); });
    Start({}, [](StandIn::Call& call) {
        SkipTrial(call);
        // Leaves the mail of the ended season as the one that can be claimed.
        call.Own<StandIn::Mailbox>().Messages.clear();
    });
    // Fills five tiers. Without the pass, tiers 1, 3 and 5 could be claimed: twice 1500 credits,
    // and 25 gems.
    Earn(550);
    const std::int64_t gems = Amount("gems"), credits = Amount("credits");
    Play().WaitFor("MainHubView/BattlePass/Badge");
    // Just past the hour after which the season changes. The badge then goes, as the new season
    // has no full tier yet.
    Game.PassTime(61min);
    Play().WaitUntilGone("MainHubView/BattlePass/Badge");

    Earn(150);
    OpenPass();
    // Only the 150 points of the new season count: one tier and 50 points. With the old 550 there
    // would be more full tiers, though the same text.
    Play().WaitUntil("all points are in", [&] { return Play().TextOf("Indicator/Points") == "50/100"; });
    Claim(1);
    EXPECT_EQ(Amount("credits"), credits + 1500);
    Ways()->Leave(HomeScreen::BattlePass);

    Play().Tap("MainHubView/Mail");
    Play().WaitFor("MailItemView/Claim");
    Picture("battle-pass/mail");
    Play().Tap("MailItemView/Claim");
    CloseRewards();
    EXPECT_EQ(Amount("gems"), gems + 25);
    // 1500 for tier 1 of the new season, and twice 1500 by mail for tiers 1 and 3 of the old one.
    // Tiers 2 and 4 needed the pass and bring nothing.
    EXPECT_EQ(Amount("credits"), credits + 1500 + 2 * 1500);
    ExpectTheServersAmounts();
}

TEST_F(BattlePass, ASeasonThatBeginsWhileAnotherScreenHidesItStartsWithoutPoints) {
    Game.Server.Run(0, [](StandIn::Call& call) { PassSchedule(call).EndSeasonInAnHour(); });
    Start({}, SkipTrial);
    Earn(550);
    OpenPass();
    // Opens the offer over the pass, so that the season also changes beneath an open offer.
    Play().Tap("GetPass");
    Open({HomeScreen::Inventory});
    Game.PassTime(61min);
    Play().Wait(2);
    Play().Back();
    Play().WaitFor("BattlePassView/Points");
    EXPECT_EQ(Play().TextOf("Indicator/Points"), "0/100");
    // One step back is enough to leave the pass, so the offer must not have stayed open.
    Play().Back();
    Play().WaitUntilGone("BattlePassView");
}

TEST_F(BattlePass, WhoHasBeenAwayForSeasonsFindsTheRewardsOfHisLastOnce) {
    Start({}, SkipTrial);
    Earn(250);
    Game.Quit();
    // Long enough for the season to end while the game is closed. The 250 points have left the
    // free tier 1 unclaimed, so there is something to send.
    Game.Date.Advance(std::chrono::days(80));
    // The second start must find the same single mail, not add another.
    for (int visit = 0; visit < 2; ++visit) {
        Game.Start();
        Game.Server.Run(Game.AccountId(), [](StandIn::Call& call) {
            EXPECT_EQ(std::ranges::count(call.Own<StandIn::Mailbox>().Messages, "IDS_MAIL_PASS_TITLE",
                                         [](const auto& mail) { return mail.Content["title"]; }),
                      1);
        });
    }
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

    // Both actions append to it, so the text shows their order and that each ran once. It must
    // live until the popup is gone, as they hold it by reference.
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
