/*
 * Plays purchases, refreshes, summons and quests through the client's services against a scripted
 * server that keeps its own accounts. Each test gives the new account a balance, sends commands,
 * and checks the receipt, what the screens were told and whether client and server agree on the
 * amounts. Many tests hold or refuse an answer, because the services must neither charge twice,
 * nor let an older answer overwrite a newer one, nor stay blocked after a failure. StartWith has
 * to run first, since it puts the recording screens in place and fetches the shop.
 */
#include <gmock/gmock.h>

#include "data/CharacterData.h"
#include "data/CharacterUpgradeOfferState.h"
#include "data/GachaState.h"
#include "data/GearSet.h"
#include "data/ObjectiveState.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/QuestsChangesPayload.h"
#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "data/ShopBuyOfferRequest.h"
#include "data/ShopBuyOfferResponse.h"
#include "data/ShopState.h"
#include "data/UpsellConversion.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/economy/IEconomyScreens.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "game/services/economy/shop/CharacterUpgradeOffers.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/economy/summons/SummonService.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/shop/ConfirmPurchasePopupInfo.h"
#include "models/shop/ShopTabModel.h"
#include "models/shop/UpsellModel.h"
#include "models/shop/UpsellsModel.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using enum Receipt::Outcome;

constexpr std::string_view Gems = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems);
constexpr std::string_view Energy = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign);

// Stands in for the real screens and writes what they are asked to show into one list, so a test
// can check the order across different kinds of popup.
struct RecordedScreens : Trackable, IEconomyScreens {
    void GoToItemShop() override { Shown.emplace_back("item shop"); }
    void GoToOfferShop() override { Shown.emplace_back("offer shop"); }
    void ShowUpsellPopup(std::shared_ptr<UpsellModel> upsell, bool, ClientContext, std::string) override {
        Shown.push_back(upsell->UpsellDataUid());
    }
    void ShowInsufficientResourcesPopup(std::shared_ptr<const ResourceData>, std::int64_t missing) override {
        Shown.push_back(std::to_string(missing) + " missing");
    }
    void ShowPriceQuestion(ConfirmPurchasePopupInfo question) override {
        Shown.push_back(question.TitleLocKey);
    }
    // Replaces the rewards of an earlier popup, so the list belongs to the latest one.
    void ShowRewardPopup(std::string_view, std::string_view, std::vector<Reward> rewards) override {
        Rewards = std::move(rewards);
    }
    void ShowRecruits(std::vector<std::string> characterUids, Handler<> seen) override {
        std::ranges::move(characterUids, std::back_inserter(Shown));
        // Reports the recruits as seen at once, so that whoever waits for the player to look at
        // them can go on.
        seen();
    }
    void ShowFloatingNotification(std::string text) override { Shown.push_back(std::move(text)); }

    std::vector<std::string> Shown;
    std::vector<Reward> Rewards;
};

struct Economy : testing::Test {
    /// With a state that the server has been given before the client asks for it.
    void StartWith(
        std::int64_t gems, const std::function<void(StandIn::Call&)>& more = [](StandIn::Call&) {}) {
        // The hook must be in place before the start, because the first login creates the account.
        // It keeps its own copies of the amount and the callback, as it stays with the server
        // after this method has returned.
        Game.Server.Run(0, [&](StandIn::Call& world) {
            world.World.Commands.OnNewAccount.emplace_back([gems, more](StandIn::Call& call) {
                call.Own<ResourceState>().Resources.Set(Gems, gems);
                more(call);
            });
        });
        Game.Start();
        // The start has bound the game's own screens, so they can be replaced only after it. The
        // binding is removed first and then made anew.
        AppContext::Binder()->UnregisterBinding<IEconomyScreens>();
        AppContext::Binder()->RegisterBinding<IEconomyScreens>(&Screens);
        Shop = Game.Get<ShopService>();
    }
    // Lets the game run until the command has ended and returns its receipt. Tests that need two
    // commands under way call the service first and await later.
    Receipt Await(Task<Receipt> command) { return Game.Ended(std::move(command)).Result(); }
    std::int64_t Amount(std::string_view uid) { return Game.Get<ResourceModel>()->GetResourceAmount(uid); }
    ShopModel& ItemShop() { return *Game.Get<ShopModels>()->ItemShopModel; }
    BaseSaleModel& Offer(std::string_view id) { return *ItemShop().AvailableOffers[id]; }
    // Goes through each resource the server holds for the player. The client works out its amounts
    // from the answers, so a change applied twice, or not at all, shows up here.
    void ExpectTheServersAmounts() {
        for (const auto& [uid, amount] : Game.Server.Run(
                 Game.AccountId(), [](StandIn::Call& call) { return call.Own<ResourceState>().Resources; })) {
            EXPECT_EQ(Amount(uid), amount) << uid;
        }
    }

    // Declared before Game and therefore destroyed after it, as the binding keeps a bare pointer
    // to it.
    RecordedScreens Screens;
    TestGame Game;
    Ref<ShopService> Shop;
};

TEST_F(Economy, AnUpsellClimbsInPriceIsBoughtOnceAndLeadsToTheGems) {
    StartWith(35);
    const auto upsells = Game.Get<UpsellService>();
    const auto energy = Game.Get<UpsellsModel>()->TryGetUpsellByResourceUid(Energy);
    // Having exactly the amount asked for is enough.
    EXPECT_TRUE(upsells->CheckHasEnough(Energy, Amount(Energy), ClientContext::Battle));
    // Energy is one short and gems are far short, yet a single popup appears. The exchange below
    // also empties the list for what follows.
    EXPECT_FALSE(upsells->CheckHasEnough({{std::string(Energy), Amount(Energy) + 1}, {std::string(Gems), 99}},
                                         ClientContext::Battle));
    EXPECT_THAT(std::exchange(Screens.Shown, {}), ElementsAre("upsell-energy"));

    // Not awaited yet, so the next call meets a purchase under way and is turned down as Busy.
    const auto first = upsells->BuyUpsell(*energy, ClientContext::Battle);
    EXPECT_EQ(Await(upsells->BuyUpsell(*energy, ClientContext::Battle)).Result, Busy);
    EXPECT_TRUE(Await(first).IsDone());
    // The price goes from 10 to 20 to 40: 35 gems become 25 and then 5, and the third purchase is
    // refused for want of 35. A day later the price is back at 10.
    EXPECT_EQ(Amount(Gems), 25);
    EXPECT_TRUE(Await(upsells->BuyUpsell(*energy, ClientContext::Battle)).IsDone());
    EXPECT_EQ(Amount(Gems), 5);
    EXPECT_EQ(Await(upsells->BuyUpsell(*energy, ClientContext::Battle)).Result, Refused);
    EXPECT_THAT(Screens.Shown, ElementsAre("Energy refilled!", "Energy refilled!", "35 missing"));
    ExpectTheServersAmounts();

    Shop->OpenGemsShop();
    EXPECT_EQ(Game.Get<ShopModels>()->OfferShopModel->EntryInfo.TabId, "gems");
    Game.PassTime(24h);
    EXPECT_EQ(energy->GetCurrentConversion().HardCurrencyCost, 10);
}

TEST_F(Economy, AChildIsNotSentToBuyGems) {
    // Set before the start, which is when the age is asked. A child who lacks gems is told so and
    // is not led to the gems, and no command reaches the server.
    Game.Popups.IsOfAge = false;
    StartWith(0);
    EXPECT_EQ(Await(Shop->BuyOffer(Offer("coin-purse"))).Result, Refused);
    EXPECT_THAT(Screens.Shown, ElementsAre("Not enough Gems"));
    EXPECT_EQ(Game.Server.Journal.Count("hv.shop.buyoffer"), 0u);
}

TEST_F(Economy, OnlyWhatThePlayerHasUnlockedIsForSale) {
    StartWith(0);
    EXPECT_TRUE(ItemShop().AvailableTabs.Contains("supplies"));
    EXPECT_FALSE(ItemShop().AvailableTabs.Contains("arena"));
    // Asks for a tab that the item shop does not have, so it opens at one that is available.
    Shop->OpenItemShop("test", PseudoEnums::ShopTab::Gems);
    EXPECT_EQ(ItemShop().EntryInfo.TabId, "supplies");
}

TEST_F(Economy, AnOfferSellsOutAndARefreshBringsItBackAtAClimbingPrice) {
    StartWith(1000);
    // The stock is 3, so the fourth purchase is refused. No modal is confirmed in between, which
    // is why the first message is at the front of the list and the refusal at the back.
    for (int bought = 0; bought < 3; ++bought)
        EXPECT_TRUE(Await(Shop->BuyOffer(Offer("coin-purse"))).IsDone());
    EXPECT_TRUE(Offer("coin-purse").IsSoldOut());
    EXPECT_EQ(Await(Shop->BuyOffer(Offer("coin-purse"))).Result, Refused);
    EXPECT_EQ(Game.Popups.Modals.front().Title, "Purchased!");
    EXPECT_EQ(Game.Popups.Modals.back().Title, "Sold out");

    const ShopTabModel& tab = *ItemShop().AvailableTabs["supplies"];
    // The refresh costs 20, 40 and 60, and then stays at 60. The receipt shows the price as a
    // negative change.
    for (const int price : {20, 40, 60, 60}) {
        EXPECT_EQ(tab.GetRefreshCost().second, price);
        EXPECT_EQ(Await(Shop->BuyTabRefresh(tab, true)).Deltas[Gems], -price);
    }
    EXPECT_EQ(Offer("coin-purse").RemainingStock(), 3);
    ExpectTheServersAmounts();
}

TEST_F(Economy, ARefreshDuringAPurchaseDisturbsNeitherAndAFailureBlocksNothing) {
    StartWith(1000);
    // Refuses one purchase. It must cost nothing, and the later ones must not find the shop still
    // busy.
    Game.Server.Faults.Refuse("hv.shop.buyoffer");
    EXPECT_EQ(Await(Shop->BuyOffer(Offer("coin-purse"))).Result, Failed);
    EXPECT_EQ(Game.Popups.Modals.front().Description, "That didn't work. Please try again.");
    EXPECT_EQ(Amount(Gems), 1000);
    EXPECT_EQ(Game.TakeErrors().size(), 1u);

    // Both commands are under way together, and neither may be turned down because of the other.
    const auto refresh = Shop->BuyTabRefresh(*ItemShop().AvailableTabs["supplies"], false);
    const auto purchase = Shop->BuyOffer(Offer("salvage"));
    EXPECT_TRUE(Await(purchase).IsDone());
    EXPECT_TRUE(Await(refresh).IsDone());
    EXPECT_GT(purchase.Result().Deltas[*Offer("salvage").GetPotentialRewards().front().Resource->Uid], 0);
    ExpectTheServersAmounts();
}

TEST_F(Economy, NoPurchaseWaitsForATabThatRenewsItself) {
    StartWith(1000);
    // The renewal hangs until the purchase has been completed. It was asked for first, so the
    // purchase comes out of the new stock, and its late answer must leave 2 and not 3.
    Game.Server.Faults.Hold("hv.shop.refreshtab");
    const auto renewal = Shop->BuyTabRefresh(*ItemShop().AvailableTabs["supplies"], false);
    Game.Play().Wait(1);
    EXPECT_TRUE(Await(Shop->BuyOffer(Offer("coin-purse"))).IsDone());
    Game.Server.Faults.ReleaseAll();
    EXPECT_TRUE(Await(renewal).IsDone());
    EXPECT_EQ(Offer("coin-purse").RemainingStock(), 2);
    ExpectTheServersAmounts();
}

TEST_F(Economy, AnAnswerThatOvertakesAnotherLeavesTheNewerAmounts) {
    StartWith(1000);
    // The reverse case: the purchase is made first but answered last. The refresh has filled the
    // stock since, so 3 must remain, and the older amounts in the purchase's answer must not
    // replace the newer ones.
    Game.Server.Faults.Hold("hv.shop.buyoffer");
    const auto purchase = Shop->BuyOffer(Offer("coin-purse"));
    const auto refresh = Shop->BuyTabRefresh(*ItemShop().AvailableTabs["supplies"], true);
    Game.Play().WaitUntil("both are paid",
                          [&] { return Game.Server.Journal.Count("hv.shop.refreshtab") == 1; });
    Game.Play().Wait(1);
    Game.Server.Faults.ReleaseAll();
    EXPECT_TRUE(Await(purchase).IsDone());
    EXPECT_TRUE(Await(refresh).IsDone());
    EXPECT_EQ(Offer("coin-purse").RemainingStock(), 3);
    ExpectTheServersAmounts();
}

TEST_F(Economy, NoCommandIsSentTwiceAndOneThatFailsCostsNothingAndCanBeRepeated) {
    StartWith(5000, [](StandIn::Call& call) { call.Own<GachaState>().NbTotalGachaOpened = 99; });
    const auto energy = Game.Get<UpsellsModel>()->TryGetUpsellByResourceUid(Energy);
    const auto banner = GachaUtil::GetGachaEventById(*AppContext::Binder(), "premium");
    // Wraps the summon so that it fits the table's type.
    const auto summon = [&]() -> Task<Receipt> {
        co_return co_await Game.Get<SummonService>()->Summon(*banner, 10, false);
    };
    const std::pair<const char*, std::function<Task<Receipt>()>> commands[] = {
        {"hv.shop.buyoffer", [&] { return Shop->BuyOffer(Offer("coin-purse")); }},
        {"hv.shop.refreshtab",
         [&] { return Shop->BuyTabRefresh(*ItemShop().AvailableTabs["supplies"], true); }},
        {"hv.upsells.resource",
         [&] { return Game.Get<UpsellService>()->BuyUpsell(*energy, ClientContext::Battle); }},
        {"hv.gacha.summon", summon},
        {"hv.gacha.chest", [&] { return Game.Get<SummonService>()->OpenGachaChest(); }}};
    for (const auto& [name, send] : commands) {
        SCOPED_TRACE(name);
        // Read anew in each round, since the successful commands before have spent some.
        const std::int64_t gems = Amount(Gems);
        Game.Server.Faults.Refuse(name);
        // The second call comes before the first has ended and is Busy without being sent. The
        // server therefore sees two commands of each name: the refused one and its repetition.
        const auto first = send();
        EXPECT_EQ(Await(send()).Result, Busy);
        EXPECT_EQ(Await(first).Result, Failed);
        EXPECT_EQ(Amount(Gems), gems);
        Game.TakeErrors();

        EXPECT_TRUE(Await(send()).IsDone());
        EXPECT_EQ(Game.Server.Journal.Count(name), 2u);
        ExpectTheServersAmounts();
    }
}

TEST_F(Economy, AnUpgradeOfferGivesGearOnceAndShowsOnlyTheGains) {
    const auto characters = SampleContent().Design().GetAll<CharacterData>();
    // Takes a character that can have the offer from the sample data, so the test depends on no
    // particular one.
    const auto hero = *std::ranges::find_if(
        characters, [](const auto& each) { return each->IsPlayerOwnable && !each->GearSets.empty(); });
    StartWith(5000, [&](StandIn::Call& call) {
        const auto state = std::make_shared<CharacterUpgradeOfferState>();
        // The offer starts at the server's present time, so it is open when the client asks for
        // it.
        state->TriggerTimestamp = call.Now;
        call.Own<ShopState>().UpgradeOfferStatesByCharacter.emplace().Set(*hero->Uid, state);
    });
    const auto offers = Game.Get<CharacterUpgradeOffers>();
    const ShopModel& shop = *Game.Get<ShopModels>()->OfferShopModel;
    ASSERT_EQ(shop.GetPurchasableUpgradeOffers().size(), 1u);

    EXPECT_TRUE(Await(offers->PrepareCharacterUpgrade(*hero->Uid)).IsDone());
    const Receipt receipt = Await(offers->BuyCharacterUpgrade(*hero->Uid));
    EXPECT_LT(receipt.Deltas[Gems], 0);
    EXPECT_GT(Screens.Rewards.size(), 1u);
    // The receipt lists the gems spent along with the gear, and the popup must leave the gems out,
    // hence one less.
    EXPECT_EQ(Screens.Rewards.size(), receipt.Deltas.size() - 1);
    EXPECT_TRUE(shop.GetPurchasableUpgradeOffers().empty());
    EXPECT_EQ(Await(offers->BuyCharacterUpgrade(*hero->Uid)).Result, Refused);
    ExpectTheServersAmounts();
}

TEST_F(Economy, AReplyAdvancesAQuestUntilItsDayIsOver) {
    StartWith(1000);
    const auto quests = Game.Get<QuestsModel>();
    const auto& daily = quests->QuestModelsByType()[QuestType::Daily];
    const auto quest = *std::ranges::find_if(
        daily, [](const auto& each) { return each->IsActive && !each->IsMasterQuest(); });
    // Adds to the shop's answer that a quest can be claimed. The ends of day and week are copied
    // now, so they name the period in which the quest was advanced, even after the clock has moved
    // on.
    Game.Server.Answer([&, ends = quests->Timestamps()](StandIn::Call&, const ShopBuyOfferRequest&,
                                                        ShopBuyOfferResponse& response) {
        const auto changes = std::make_shared<ObjectivesChangesPayload>();
        QuestsChangesPayload& changed =
            *(changes->QuestsChangesPayload = std::make_shared<QuestsChangesPayload>());
        changed.ChangedDailyTimestamp = ends.DayEndTimestamp;
        changed.ChangedWeeklyTimestamp = ends.WeekEndTimestamp;
        (changed.ChangedQuestStates.GetOrAdd(quest->Id()) = std::make_shared<ObjectiveState>())
            ->ThresholdStates = {ObjectiveStateType::Claimable};
        response.ObjectivesChangesPayload = changes;
    });
    Await(Shop->BuyOffer(Offer("coin-purse")));
    EXPECT_EQ(quests->GetClaimableQuestCountForQuestType(QuestType::Daily), 1);

    Game.Play().Wait(8);
    EXPECT_EQ(Game.Server.Journal.Count("hv.quests.reset"), 1u);
    Game.PassTime(24h);
    // As if an answer had been lost that told of it.
    Game.Server.Run(Game.AccountId(), [](StandIn::Call& call) {
        for (const auto& bringUpToDate : call.World.Commands.BeforePlayerState)
            bringUpToDate(call);
    });
    // The first request for the new day's quests is refused, so the quest can begin anew only if
    // the client asks again. The single error at the end is this refusal.
    Game.Server.Faults.Refuse("hv.session.questInit");
    Game.Frames().Step(7);
    Game.Play().WaitUntil("the quest begins anew", [&] {
        return quests->AllQuestModelsById().FindObject(quest->Id())->GetStateType() ==
               ObjectiveStateType::InProgress;
    });
    EXPECT_EQ(Game.TakeErrors().size(), 1u);
    EXPECT_GT(quests->Timestamps().DayEndTimestamp, WallClock::NowMs());
}

TEST_F(Economy, AServerThatNeverTellsTheNewDaysQuestsIsAskedInVainOnlyForAWhile) {
    StartWith(1000);
    // The quests can never be loaded. The client may ask repeatedly at first, but it must have
    // given up after a minute, so the second minute adds nothing to the count.
    Game.Server.Faults.Refuse("hv.session.questInit", "UnsupportedFailure", StandIn::Faults::Always);
    Game.PassTime(24h);
    Game.Play().Wait(60);
    const auto countAsked = [&] { return Game.Server.Journal.Count("hv.quests.reset"); };
    const auto asked = countAsked();
    Game.Play().Wait(60);
    EXPECT_EQ(countAsked(), asked);
    const auto mayClaim = Game.Get<ObjectiveService>()->AwaitPresentQuests();
    // Result is read only if the task is complete. Claiming must be possible at once instead of
    // waiting for quests that do not come.
    EXPECT_TRUE(mayClaim.IsCompleted() && mayClaim.Result());
    Game.TakeErrors();
}

TEST_F(Economy, ALateAnswerToTheNewDayTakesNothingBack) {
    StartWith(1000);
    const auto quests = Game.Get<QuestsModel>();
    const auto countClaimable = [&] { return quests->GetClaimableQuestCountForQuestType(QuestType::Daily); };
    // Each round begins a new day and delays one of the two requests that belong to it. The
    // purchase made meanwhile completes a quest of the new day, and the delayed answer, which
    // knows nothing of that, must not undo it.
    for (const char* const late : {"hv.quests.reset", "hv.session.questInit"}) {
        SCOPED_TRACE(late);
        Game.PassTime(24h);
        Game.Server.Faults.Hold(late);
        Game.Play().WaitUntil("it is under way", [&] { return Game.Server.Faults.IsHolding(); });
        Await(Shop->BuyOffer(Offer("coin-purse")));
        EXPECT_EQ(countClaimable(), 1);
        Game.Server.Faults.Release(late);
        Game.WaitForAnswers();
        EXPECT_EQ(countClaimable(), 1);
    }
}

}  // namespace
}  // namespace Havrel
