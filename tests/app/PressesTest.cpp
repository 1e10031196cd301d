// Every button that takes something, by one table: it pays once for a double click, and what the server
// refuses is told until it has been read.

#include <gmock/gmock.h>
#include <regex>

#include "data/CharacterState.h"
#include "data/PublicPlayerState.h"
#include "data/RosterState.h"
#include "data/StrongholdRosterState.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/input/CalmOffer.h"
#include "models/roster/RosterModel.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/world/Call.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PreparedRoster.h"

namespace Havrel {
namespace {

// One row of the tables below. Name also becomes the name of the test and of its picture. Command
// is the request that Button sends, by which the tests refuse it, hold it back or count it.
// Currency stays null for what is free, and only the tests of Payment read it.
struct Press {
    const char* Name;
    /// From the hub to where the button is.
    void (*Open)(PreparedRoster&);
    const char* Button;
    const char* Command;
    const char* Currency = nullptr;
    /// Where the price stands, as the last number; on the button unless it is named.
    const char* Price = nullptr;

    // Lets a failed test print the row by its name and not as raw bytes.
    friend std::ostream& operator<<(std::ostream& stream, const Press& press) { return stream << press.Name; }
};

Ref<IHomeNavigationController> Ways() { return AHomeContext::TryGet<IHomeNavigationController>(); }

void OpenSummons(PreparedRoster& game) {
    Ways()->GoToGacha("premium");
    game.Play().WaitFor("GachaView/Summon10");
}

// Goes through a whole summon, up to the screen that offers the next one.
void Summon(PreparedRoster& game, const std::string& button) {
    OpenSummons(game);
    game.Play().Tap("GachaView/" + button);
    game.Play().WaitFor("GachaOpeningSequenceView/Open");
    game.Play().Back();
    game.Play().Back();
    game.Play().WaitFor("CharacterRevealView");
    // Goes on as long as there is something to continue, at most 40 times half a second, so a
    // reveal that never ends can't hang the test.
    for (int press = 0; press < 40 && game.Play().Sees("Continue"); ++press) {
        game.Play().Back();
        game.Play().Wait(0.5);
    }
}

void OpenHero(PreparedRoster& game) {
    Ways()->GoToCharacterManagement("9i4x4g3u");
    game.Play().WaitFor("QuickTrain");
}

// SetUp wins the missions that come before mission-market-2, so this one is open and already won.
void OpenMission(PreparedRoster& game) {
    OpenMap(game);
    OpenChapter(game, "node-market");
    TapOnMap(game, "mission-market-1");
}

void PrepareFight(PreparedRoster& game) {
    OpenMission(game);
    game.Play().Tap("CampaignDetailedMissionNodePopupView/Start");
    game.Play().Tap("Recommend");
}

void OpenArena(PreparedRoster& game) {
    Ways()->SwitchContext(ContextId::PvpCasual);
    game.Play().WaitFor("PvpCasualMainView");
}

void OpenStrongholds(PreparedRoster& game) {
    // Has to be set before the switch, which is when the tab is chosen.
    game.Get<RosterModel>()->TabToFocusOnContextSwitch = 1;
    Ways()->SwitchContext(ContextId::Roster);
    game.Play().WaitFor("StrongholdList/lighthouse");
}

// Rows that cost something. Each names its currency, and its price must be readable on the button
// or at the path given last, since a price of 0 fails the test.
const Press Payments[] = {
    {"Summon", OpenSummons, "GachaView/Summon1", "hv.gacha.summon", "gems", "GachaView/Summon1/Cost"},
    {"SummonAgain", [](auto& game) { Summon(game, "Summon1"); }, "Below/Summon", "hv.gacha.summon", "gems",
     "Below/Summon/Cost"},
    {"TenMore", [](auto& game) { Summon(game, "Summon10"); }, "GachaSummaryView/Summon", "hv.gacha.summon",
     "gems", "GachaSummaryView/Summon/Cost"},
    {"Supplies", [](auto& game) { game.Play().Tap("BottomNavigationBarView/Shop"); },
     "ItemShopView/small-tonics/Buy", "hv.shop.buyoffer", "credits"},
    {"Gems",
     [](auto& game) {
         // The lambda takes its game by auto, so the compiler needs the word template to read Get
         // as one.
         game.template Get<ShopService>()->OpenGemsShop();
         game.Play().Tap("OfferShopView/gems-20/Buy");
     },
     "ConfirmPurchasePopupView/Confirm", "hv.shop.buyoffer", "credits"},
    {"Energy", [](auto& game) { game.Play().Tap("TopBarView/Slot1/Plus"); }, "UpsellPopupView/Buy",
     "hv.upsells.resource", "gems"},
    {"Train", OpenHero, "QuickTrain", "hv.characters.train", "credits", "Level/Credits"},
    {"PowerMove",
     [](auto& game) {
         OpenHero(game);
         game.Play().Tap("Footer/PowerMove");
     },
     "SpecialMoves/Upgrade", "hv.characters.ability", "credits", "SpecialMoves/Credits"},
    {"Passive",
     [](auto& game) {
         OpenHero(game);
         game.Play().Tap("Footer/Passive");
     },
     "SpecialMoves/Upgrade", "hv.characters.ability", "korvash-shard", "SpecialMoves/Shards"},
    {"Stars",
     [](auto& game) {
         OpenStrongholds(game);
         game.Play().Tap("StrongholdList/lighthouse/Name");
     },
     "Shards/Evolve", "hv.strongholds.starRankUp", "credits"},
    {"AutoWin",
     [](auto& game) {
         OpenMission(game);
         game.Play().Tap("CampaignDetailedMissionNodePopupView/AutoWin");
     },
     "AutoWinPanel/Confirm", "hv.livingWorld.autoWin", "energy"},
    {"Fight", PrepareFight, "PreBattleView/Main", "hv.battle.battle.start", "energy"},
    {"Replay",
     [](auto& game) {
         // The first fight is paid for on the way here, before price and holdings are read, so
         // only the replay is measured.
         PrepareFight(game);
         game.Play().Tap("PreBattleView/Main");
         WinBattle(game);
         game.Play().Wait(4);
     },
     "Results/Replay", "hv.battle.restart", "energy"},
    {"NewList",
     [](auto& game) {
         OpenArena(game);
         game.Play().Tap("FindOpponent");
         // The first one is free.
         game.Play().Tap("Refresh");
         // Without this the price could be read before the free list has arrived and the next one
         // shows its cost.
         game.WaitForAnswers();
     },
     "Refresh", "hv.matchmaking.refreshCasual", "credits", "Refresh/Cost"}};

// Rows without a currency. They are tested for refusal and for a lost answer, but not for what
// they take.
const Press FreePresses[] = {
    {"Production", OpenStrongholds, "lighthouse/Start", "hv.strongholds.resourceGeneration"},
    {"Scan", [](auto& game) { OpenMap(game); }, "ScannerView/Scan", "hv.livingWorld.activateChoiceNodes"},
    {"Team",
     [](auto& game) {
         // The same button as in Fight. Here the team is changed first, so the press has a team to
         // save, and that request is the one tested.
         PrepareFight(game);
         game.Play().Tap("Team0/Slot0");
         game.Play().Tap("Available/feskel");
     },
     "PreBattleView/Main", "hv.livingWorld.saveBattleTeam"},
    {"Defence",
     [](auto& game) {
         OpenArena(game);
         game.Play().Tap("DefenseTeam");
         game.Play().Tap("Available/feskel");
     },
     "PvpCasualDefenseTeamManagementView/Main", "hv.pvp.savePvpDefenseTeam"}};

/// With enough of everything, and all that costs something within reach.
struct Presses : testing::TestWithParam<Press> {
    // The holdings are ample because a test may pay several times in one run, once for each pause
    // it tries.
    void SetUp() override {
        Game.Prepare({{"gems", 20'000},
                      {"credits", 100'000},
                      {"energy", 300},
                      {"tonic-small", 500},
                      {"korvash-shard", 500},
                      {"lighthouse-shard", 500},
                      {"element-basic", 500},
                      {"element-improved", 500}},
                     25, [](StandIn::Call& call) {
                         WinMissionsBefore(call, "mission-market-2");
                         StandIn::SetAlias(call, call.AccountId, "Tester");
                         call.Own<RosterState>().CharacterStates["9i4x4g3u"]->Level = 20;
                     });
    }

    // Waits out the calm of a new offer, with half a second to spare; otherwise the first tap
    // could fall into it and the test would measure nothing.
    void GoToButton() {
        GetParam().Open(Game);
        Game.Play().WaitFor(GetParam().Button);
        Game.Play().Wait(CalmOffer::SecondsOfCalm + 0.5);
    }
    // The pattern takes the last run of digits, with only other characters behind it: "Level 3:
    // 250 each" gives 250, since after the 3 more digits follow. It knows no separators, so
    // "1,200" would give 200. Text without a digit gives 0, which the caller rejects.
    int Price() {
        const std::string text = Game.Play().TextOf(GetParam().Price ? GetParam().Price : GetParam().Button);
        std::smatch number;
        return std::regex_search(text, number, std::regex(R"((\d+)\D*$)")) ? std::stoi(number[1]) : 0;
    }

    /// When each answer takes so long.
    void ExpectToPayOnceForTwoTaps(std::chrono::milliseconds answer, double pause) {
        // Price and holdings are read before the first tap, as the screen may change with it. The
        // place is kept too, so the second tap falls on the same spot, whatever is there by then.
        // The delay is set only at the button and doesn't slow the way to it.
        GoToButton();
        const int price = Price();
        const std::int64_t held = Game.Amount(GetParam().Currency);
        const Vector2 finger = Game.Play().CenterOf(GetParam().Button);
        Game.Server.Faults.Delay(answer);
        Game.Play().TapAt(finger);
        Game.Play().Wait(pause);
        Game.Play().TapAt(finger);
        Game.Play().Wait(3);
        Game.Server.Faults.ReleaseAll();
        Game.WaitForAnswers();
        EXPECT_GT(price, 0);
        // Exactly the price that stood there may be gone. From 20,000 at a price of 100, one
        // payment leaves 19,900, while a second would leave 19,800.
        EXPECT_EQ(held - Game.Amount(GetParam().Currency), price) << pause << " s apart";
        // Begins anew, so that the next pause is tried from a fresh session and not from whatever
        // the purchase has opened.
        Game.Start();
    }

    PreparedRoster Game;
};
// A suite of its own, so that the tests which need a currency and a price run only for rows that
// have them.
struct Payment : Presses {};

// The answers come without delay here, so the pauses try the second tap at different moments of a
// quick purchase.
TEST_P(Payment, IsMadeOnceForADoubleClickAndTakesWhatStoodThere) {
    for (const double pause : {0.025, 0.2, 0.45})
        ExpectToPayOnceForTwoTaps({}, pause);
}

TEST_P(Payment, IsMadeOnceWhenHeTapsAgainBeforeOrJustAfterTheAnswer) {
    // The answer takes one second: 0.7 falls while it is still awaited, 1.15 shortly after it has
    // come.
    for (const double pause : {0.7, 1.15})
        ExpectToPayOnceForTwoTaps(std::chrono::seconds(1), pause);
}

TEST_P(Payment, CoversTheScreenWhenItTakesLong) {
    GoToButton();
    // Cleared first, so that only a popup from this press can satisfy the check.
    Game.Popups.Shown.clear();
    Game.Server.Faults.Delay(std::chrono::seconds(3));
    Game.Play().Tap(GetParam().Button);
    // Looks after 2.5 seconds of the 3, while the answer is still on its way.
    Game.Play().Wait(2.5);
    EXPECT_THAT(Game.Popups.Shown, testing::Contains("long call"));
}

TEST_P(Presses, TellWhatTheServerRefusesUntilItIsRead) {
    Game.ScriptsPopups = false;
    Game.Start();
    GoToButton();
    Game.Server.Faults.Refuse(GetParam().Command);
    Game.Play().Tap(GetParam().Button);
    Game.Play().WaitFor("ModalConfirmPopupView/Confirm");
    // A message that went away by itself within ten seconds would be missing for the tap that
    // follows.
    Game.Play().Wait(10);
    Game.Play().SavePicture(fmt::format("presses/{}", GetParam().Name));
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    Game.Play().WaitUntilGone("ModalConfirmPopupView");
    EXPECT_THAT(Game.TakeErrors(), testing::Not(testing::IsEmpty()));
}

// The server carries the command out, but the connection breaks before its answer arrives. The
// game then has to start anew and end up with the server's state, without sending the command
// twice.
TEST_P(Presses, AreMadeGoodWhenTheirAnswerIsLost) {
    Game.ScriptsPopups = false;
    Game.Start();
    GoToButton();
    // Noted before the break, since a higher number is how the new start is recognised.
    const int attempt = Game.StartUp().BootstrapAttemptNb();
    const auto before = Game.Server.Journal.Count(GetParam().Command);
    const Vector2 button = Game.Play().CenterOf(GetParam().Button);
    Game.Server.Faults.Hold(GetParam().Command);
    Game.Play().Tap(GetParam().Button);
    // The connection may only be cut once the server holds the answer back. Cut earlier, the
    // command might never have been carried out, and nothing would be lost.
    Game.Play().WaitUntil("it is carried out", [&] { return Game.Server.Faults.IsHolding(); });
    Game.Server.HangUp();
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    // He tries again at once.
    Game.Play().TapAt(button);
    Game.Play().WaitUntil("it begins anew", [&] { return Game.StartUp().BootstrapAttemptNb() > attempt; });
    Game.WaitUntilStarted();
    Game.WaitForAnswers();
    // One more than before, although he has tapped twice: the second tap must not reach the server
    // as another command.
    EXPECT_EQ(Game.Server.Journal.Count(GetParam().Command), before + 1);
    EXPECT_EQ(Game.OnClient(), Game.OnServer());
    // The break is expected to leave errors, so they are taken without being looked at.
    Game.TakeErrors();
}

// The test framework wants names that are unique within a table and made of letters, digits and
// underscores, so a new row needs such a Name.
const auto NameOf = [](const auto& info) { return std::string(info.param.Name); };
INSTANTIATE_TEST_SUITE_P(, Payment, testing::ValuesIn(Payments), NameOf);
// The payments run here a second time, because the tests of Presses aren't part of the suite
// Payment. Two tables for one suite need different prefixes, hence Paid and Free.
INSTANTIATE_TEST_SUITE_P(Paid, Presses, testing::ValuesIn(Payments), NameOf);
INSTANTIATE_TEST_SUITE_P(Free, Presses, testing::ValuesIn(FreePresses), NameOf);

}  // namespace
}  // namespace Havrel
