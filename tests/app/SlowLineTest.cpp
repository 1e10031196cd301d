// Each answer takes a second or more, and nothing is lost by it.

#include <gmock/gmock.h>

#include "data/CharacterState.h"
#include "data/RosterState.h"
#include "engine/ui/controls/Button.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "stand-in/world/Call.h"
#include "tests/app/Tourist.h"
#include "tests/app/kit/PlayMap.h"

namespace Havrel {
namespace {

using namespace std::chrono_literals;
using testing::Contains;

// The fixture is a Tourist itself, so a test calls Tap, Play and Server directly, on an account
// that is already prepared.
struct SlowLine : testing::Test, Tourist {
    SlowLine() {
        Prepare({{"gems", 20'000}, {"credits", 100'000}, {"scrap", 50}, {"wire", 50}, {"tonic-small", 500}},
                25, [](StandIn::Call& call) {
                    WinMissionsBefore(call, "mission-docks-2");
                    // The training test counts on this level: the list reads "Lv 20" before the
                    // first training and "Lv 21" after it.
                    call.Own<RosterState>().CharacterStates["9i4x4g3u"]->Level = 20;
                });
        // Popups of the preparation mustn't count in a test that looks for "long call".
        Popups.Shown.clear();
    }
};

TEST_F(SlowLine, OnlyWhatThePlayerWaitsForCoversTheScreen) {
    // The first visit has the shop's tabs renewed, and he sees nothing of them until then.
    WalkAround();
    Server.Faults.Delay(3s);
    WalkAround();
    EXPECT_THAT(Popups.Shown, testing::Not(Contains("long call")));
    OpenTab("Shop");
    Tap("small-tonics/Buy");
    // Half a second short of the delay, so the purchase is still unanswered when the popup is
    // looked for.
    Play().Wait(2.5);
    EXPECT_THAT(Popups.Shown, Contains("long call"));
}

TEST_F(SlowLine, WhatIsPaidForMeanwhileArrivesToo) {
    OpenTab("Shop");
    Play().WaitFor("small-tonics/Buy");
    const std::int64_t scrap = Amount("scrap");
    const std::int64_t tonics = Amount("tonic-small");
    Server.Faults.Delay(1s);
    Tap("small-tonics/Buy");
    // The second tap must fall within the first one's delay of a second, or the two purchases
    // wouldn't overlap.
    Play().Wait(0.6);
    Tap("ItemShopView/scrap/Buy");
    Play().WaitUntil("both have arrived",
                     [&] { return Amount("tonic-small") > tonics && Amount("scrap") > scrap; });
}

TEST_F(SlowLine, AnOfferStaysPressedBelowItsQuestionUntilItIsPaid) {
    constexpr auto Buy = "OfferShopView/gems-20/Buy";
    const auto canBeUsed = [&] { return Play().Get(Buy).GetComponent<Button>()->CanBeUsed(); };
    Get<ShopService>()->OpenGemsShop();
    Tap(Buy);
    Play().WaitFor("ConfirmPurchasePopupView");
    Play().Back();
    // Going back must free the button again; the second tap needs it.
    Play().WaitUntil("he has thought better of it", canBeUsed);

    Tap(Buy);
    Server.Faults.Delay(1s);
    Tap("ConfirmPurchasePopupView/Confirm");
    Play().WaitUntilGone("ConfirmPurchasePopupView");
    // The question has gone but the answer hasn't come, so the button mustn't take a further tap.
    EXPECT_FALSE(canBeUsed());
    Play().WaitUntil("it is paid", canBeUsed);
    EXPECT_EQ(Server.Journal.Count("hv.shop.buyoffer"), 1u);
}

TEST_F(SlowLine, AHeroIsTrainedAndDressedAtOnce) {
    AHomeContext::TryGet<IHomeNavigationController>()->GoToCharacterManagement("9i4x4g3u");
    Play().WaitFor("EquipAll");
    Server.Faults.Delay(1s);
    Tap("QuickTrain");
    Tap("EquipAll");
    // Client and server are compared after the answers, as before that they could still differ.
    WaitForAnswers();
    EXPECT_EQ(Server.Journal.Count("hv.characters.train"), 1u);
    EXPECT_EQ(Server.Journal.Count("hv.characters.equipAll"), 1u);
    EXPECT_EQ(OnClient(), OnServer());
}

TEST_F(SlowLine, WhatAnAnswerChangesIsShownWhereHeHasGoneMeanwhile) {
    constexpr auto Level = "Cards/korvash/Level/Number";
    OpenTab("Roster");
    Tap("Cards/korvash");
    Play().WaitFor("QuickTrain");
    Server.Faults.Delay(2s);
    Tap("QuickTrain");
    Play().Back();
    // He is back in the list within the two seconds of delay, so the old level still stands there.
    EXPECT_EQ(Read(Level), "Lv 20");
    Play().WaitUntil("the list shows the new level", [&] { return Read(Level) == "Lv 21"; });

    Tap("Cards/korvash");
    Tap("QuickTrain");
    Play().Back();
    // His screen is opened anew while the training is under way, so the answer must reach a screen
    // that didn't send the command.
    Tap("Cards/korvash");
    EXPECT_EQ(Read("Level/Progress"), "21/25");
    Play().WaitUntil("his screen does", [&] { return Read("Level/Progress") == "22/25"; });
}

TEST_F(SlowLine, WhatTheFirstSlotTakesIsMissingForTheSecond) {
    // Both slots take the cuirass, and just one is in stock.
    constexpr int Cuirasses[] = {1, 4};
    Prepare({{"credits", 100'000}, {"cuirass", 1}}, 25, [](StandIn::Call& call) {
        CharacterState& hero = *call.Own<RosterState>().CharacterStates["9i4x4g3u"];
        hero.Level = 20;
        hero.GearTier = 2;
    });
    AHomeContext::TryGet<IHomeNavigationController>()->GoToCharacterManagement("9i4x4g3u");
    Play().WaitFor("Slot0");
    Server.Faults.Delay(2s);
    for (const int slot : Cuirasses) {
        Tap(fmt::format("Slot{}", slot));
        EXPECT_THAT(Read("SlotInfo/Action"), testing::StartsWith("Equip"));
        Tap("SlotInfo/Action");
    }
    // Longer than two answers of two seconds in a row, so that a second command sent after the
    // first answer would be counted as well.
    Play().Wait(5);
    WaitForAnswers();
    EXPECT_EQ(Server.Journal.Count("hv.characters.equip"), 1u);
    EXPECT_EQ(OnClient(), OnServer());
}

TEST_F(SlowLine, WhoDressesAHeroDoesntWaitForEachItem) {
    AHomeContext::TryGet<IHomeNavigationController>()->GoToCharacterManagement("9i4x4g3u");
    Play().WaitFor("Slot0");
    Server.Faults.Delay(2s);
    std::size_t pressed = 0;
    for (int slot = 0; slot < 6 && pressed < 2; ++slot) {
        Tap(fmt::format("Slot{}", slot));
        const bool isOwned = Read("SlotInfo/Action").starts_with("Equip");
        Tap(isOwned ? "SlotInfo/Action" : "SlotInfo/Close");
        // Adds 1 for an item he owns and 0 otherwise, so the loop ends with the second press or
        // after six slots.
        pressed += isOwned;
    }
    // If fewer than two slots offered an item, the count can't reach 2 and this wait fails.
    Play().WaitUntil("both are equipped", [&] {
        return Server.Journal.Count("hv.characters.equip") == 2 && OnClient() == OnServer();
    });
}

}  // namespace
}  // namespace Havrel
