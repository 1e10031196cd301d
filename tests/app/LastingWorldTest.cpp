// What a player finds who stays for weeks.

#include <gmock/gmock.h>

#include "data/CampaignNodeData.h"
#include "data/EventsState.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldMission.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/social/Guild.h"
#include "tests/app/Tourist.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"

namespace Havrel {
namespace {

constexpr int LevelThatOpensAllChapters = 16;

/// What may stand between a mission and its battle, or come after it.
void PassBy(Tourist& you, std::span<const std::string_view> buttons) {
    // One look at each button, in the order given, without waiting for it: what isn't shown is
    // passed over. That lets a wait condition call this again and again until the way is free.
    for (const std::string_view button : buttons) {
        if (you.Play().Sees(button)) you.Play().TapAt(you.Play().CenterOf(button));
    }
}

// Expects the map to show the mission and leaves it on the map again, so that one call can follow
// another.
void WinOnMap(Tourist& you, const std::string& mission) {
    constexpr std::string_view Before[] = {"ModalTwoChoicesTwoTextsPopupView/Secondary",
                                           "CinematicView/Skip"};
    constexpr std::string_view After[] = {"CinematicView/Skip", "NarrativeSequenceView/Skip",
                                          "RateAppPopupView/NotNow"};
    SCOPED_TRACE(mission);
    TapOnMap(you, mission);
    you.Tap("CampaignDetailedMissionNodePopupView/Start");
    you.Tap("PreBattleView/Main");
    // The condition does work of its own: each time it is asked, it first taps away what stands in
    // between, and only then looks for the context of a battle. Without that the wait would stop
    // at the first popup or cinematic.
    you.Play().WaitUntil("the battle begins", [&] {
        PassBy(you, Before);
        return AppContext::Binder()->ContainChildContext<RuntimeBattleContext>();
    });
    WinBattle(you);
    // Exit is taken wherever it is offered, and Continue only where it isn't.
    PressOnResults(you, you.Play().Sees("Results/Exit") ? "Exit" : "Continue");
    // Both must hold, no current popup and a visible map, since the map alone could already be
    // seen while something still lies open over it.
    you.Play().WaitUntil("the map is back", [&] {
        PassBy(you, After);
        return !you.Get<NavigationManager>()->Model().CurrentPopup() && you.Play().Sees("LivingWorldView");
    });
    WaitForMap(you);
    you.Play().Wait(1);
    // Looked for only after the map has stood for a second, and closed by Back instead of by a
    // button, which is why it isn't in the list above. Left open, it would be in the way of the
    // next mission.
    if (you.Play().Sees("FriendInvitePopupView")) you.Play().Back();
}

// Locations, chapters and missions come from the game's own data, so new content is played without
// a change here. Side missions are fought too, as nothing filters them. There is no expectation at
// the end: the test holds when each mission could be found, won and left.
TEST(LastingWorld, TheWholeCampaignIsWonThroughTheMap) {
    Tourist you;
    you.Prepare({{"energy", 1'000}}, LevelThatOpensAllChapters);
    OpenMap(you);
    const auto database = you.Get<IDatabaseService>();
    for (const DataReference& reference :
         database->GetConfig<LivingWorldConfig>()->OrderedCampaignLocations) {
        // The selector is opened only for a change of place, so the location the player already
        // stands in is played without it.
        if (you.Get<LivingWorldModel>()->CurrentLocation->Uid() != reference.Uid) {
            you.Tap("LivingWorldView/Locations");
            you.Play().Wait(2);
            you.Tap("LocationSelectorView/Dot-" + reference.Uid);
            you.Tap("CinematicView/Skip");
            you.Play().WaitUntilGone("LocationSelectorView");
        }
        for (const auto& chapter : *database->Get<LivingWorldLocationData>(reference.Uid)->CampaignNodes) {
            you.Play().Wait(6);  // while the island appears, taps go astray
            OpenChapter(you, *chapter->Uid);
            for (const auto& mission : chapter->Missions)
                WinOnMap(you, mission->Data.Uid);
        }
    }
}

/// Each begins in the town.
constexpr std::pair<const char*, void (*)(Tourist&)> Uses[] = {
    {"a summon",
     [](Tourist& you) {
         you.OpenTab("Recruit");
         you.Look("summons", "GachaView/Summon1");
         you.Tap("GachaView/Summon1");
         you.Tap("GachaOpeningSequenceView/Tap");
         you.Play().WaitFor("CharacterRevealView");
         you.Play().Wait(2);
         you.Tap("BottomNavigationBarView/Close");
     }},
    {"a purchase",
     [](Tourist& you) {
         const std::int64_t tonics = you.Amount("tonic-small");
         you.OpenTab("Shop");
         you.Look("shop", "ItemShopView/small-tonics");
         you.Tap("ItemShopView/small-tonics/Buy");
         you.Tap("ModalConfirmPopupView/Confirm");
         EXPECT_GT(you.Amount("tonic-small"), tonics);
     }},
    {"a quest",
     [](Tourist& you) {
         // All uses share one player and one day, and this one stands after the purchase, so the
         // state it finds includes what was bought there. Keep that in mind when reordering the
         // table.
         you.Enter("Quests");
         you.Tap("QuestsView/Tabs/Basic");
         you.Look("quests", "daily-shopping/Claim");
         you.Tap("daily-shopping/Claim");
         you.TakeRewards();
     }},
    {"a challenge",
     [](Tourist& you) {
         you.Enter("Challenges");
         you.Look("challenges", "ChallengeEventView/drill-yard-2-run-2");
         you.Tap("drill-yard-2-run-2");
         you.Tap("Mission1/Node");
         you.Tap("EventMissionPopupView/Start");
         you.Tap("PreBattleView/Main");
         WinBattle(you);
         LeaveResults(you);
     }},
    {"a story",
     [](Tourist& you) {
         you.Enter("Events");
         you.Look("events", "ThematicEventView/tessmor-wreck-run-2");
     }},
    {"the battle pass",
     [](Tourist& you) {
         you.Enter("BattlePass");
         you.Look("pass", "Tier1/Claim");
         you.Tap("Tier1/Claim");
         you.TakeRewards();
     }},
    {"a raid",
     [](Tourist& you) {
         you.Enter("Guild");
         you.Look("guild", "Raid/Fight");
         you.Tap("Raid/Fight");
         you.Tap("PreBattleView/Main");
         // The battle is only reached and not fought out. That suits the last row, since nothing
         // here leads back to the town for another one.
         WaitForBattle(you);
     }},
};

// Name, guild and the finished trial pass are set up first, then forty days go by, and only then
// does the session with its popups begin.
TEST(LastingWorld, HasSomethingOfAllKindsToUseOnDayForty) {
    Tourist you;
    you.BeginAlbum("day-40");
    you.Prepare({{"energy", 100}, {"credits", 10'000}}, 10, [](StandIn::Call& call) {
        StandIn::SetAlias(call, call.AccountId, "Robin");
        StandIn::FoundGuild(call, call.AccountId, {.Alias = "Larks"});
        call.Own<EventsState>().HasCompletedTrialBattlePass = true;
    });
    you.PassTime(std::chrono::days(40));
    you.ShowsShellPopups = true;
    you.ScriptsPopups = false;
    you.Start();
    // Added on the server while the client runs, on top of what is already held; the start after
    // it lets the client load the new sum.
    you.Server.Run(you.AccountId(), [](StandIn::Call& call) {
        call.Own<ResourceState>().Resources.GetOrAdd(BattlePassUtil::PointsUid) += 350;
    });
    you.Start();
    you.Look("daily-login", "DailyLoginPopupView/Claim");
    you.Tap("DailyLoginPopupView/Claim");
    you.Play().WaitUntilGone("DailyLoginPopupView");
    for (const auto& [name, use] : Uses) {
        SCOPED_TRACE(name);
        you.GoHome();
        use(you);
    }
}

}  // namespace
}  // namespace Havrel
