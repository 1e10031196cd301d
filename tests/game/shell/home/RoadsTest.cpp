// Ways that lead through several screens, of which some come twice.

#include <gmock/gmock.h>

#include "engine/application/Application.h"
#include "engine/objects/FindObjects.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/INavigationCommandController.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

using enum CommandTarget;

/// As the "Go" of a quest.
using Commands = std::vector<ControllerCommand>;

/// What the player does, and where he stands then.
struct Step {
    /// An element to tap, or what follows "hold", "map" for what stands there, or "link". The arrow, or the
    /// tab of the town where there is none, is "back".
    std::variant<std::string, Commands> Does;
    // The name that Views() has to end with after the step. A step may keep the view of the one
    // before it, as the first two of ToLocator do.
    const char* View;
    // Compared as a whole with the text that Bars() builds, so that a missing, an additional or a
    // misplaced name fails alike.
    const char* Bars;
};

using Steps = std::vector<Step>;

// Bars() goes through these rows from top to bottom, so their order is that of the counters in
// each expected text: "tabs, medals, gems" holds, "tabs, gems, medals" would fail.
constexpr std::pair<TopBarResourceEnum, const char*> CounterNames[] = {
    {TopBarResourceEnum::CampaignEnergy, "energy"},
    {TopBarResourceEnum::PvpEnergy, "tickets"},
    {TopBarResourceEnum::ChallengeToken, "tokens"},
    {TopBarResourceEnum::Coins, "coins"},
    {TopBarResourceEnum::PvpCredit, "medals"},
    {TopBarResourceEnum::GuildCredit, "guild coins"},
    {TopBarResourceEnum::Gems, "gems"}};

// The name becomes a part of the test's name and of its pictures' paths. It has to be unique and
// to keep to letters, digits and underscores, as GoogleTest demands of parameter names.
struct Road {
    const char* Name;
    Steps Way;
};

// These texts have to follow the order of Bars(): first the tabs, the arrow and the house, then
// the counters as CounterNames lists them.
constexpr auto Tabs = "tabs, energy, coins, gems";
constexpr auto Arrow = "arrow";
constexpr auto ArrowAndCounters = "arrow, energy, coins, gems";
constexpr auto ArrowAndHouse = "arrow, house";
constexpr auto ArrowAndTickets = "arrow, tickets";
constexpr auto ArrowHouseAndEnergy = "arrow, house, energy";

// The steps from here on are built at run time, in the order in which they stand. What a road or
// another list of steps uses has to be defined above it.
const Step ToMap{"BottomNavigationBarView/LivingWorld", "LivingWorldView", Tabs};
// Goes to a place on the map by two commands that run one after the other. The place is a single
// argument, with the map before the comma and the node after it. The chapter stays closed; a step
// such as "map node-docks" has to open it.
Step ToNode(const char* node) {
    return {Commands{{HomeContext, "GoToLivingWorld"}, {LivingWorldController, "GoToSpecificNode", node}},
            "LivingWorldView", Tabs};
}

const Step ToRoster{"BottomNavigationBarView/Roster", "RostersView", "tabs"};
// Fits only where "back" leads straight to the town, as from the map or the roster. From deeper
// screens a road has to list the steps between.
const Step ToTown{"back", "MainHubView", Tabs};
// From the town to the choice of a team in five steps, each of which needs the view that the one
// before has opened.
const Steps ToTeam{ToMap,
                   ToNode("map-verrowick,node-docks"),
                   {"map node-docks", "CampaignView", Arrow},
                   {"map mission-docks-1", "CampaignDetailedMissionNodePopupView", "arrow, energy, gems"},
                   {"CampaignDetailedMissionNodePopupView/Start", "PreBattleView", Arrow}};
// Has to start in CharacterManagementView, however the road came there: by a held slot of a team
// or by a card of the roster.
const Steps ToLocator{{"CharacterManagementView/Slot2", "CharacterManagementView", Arrow},
                      {"SlotInfo/Action", "CharacterManagementView", Arrow},
                      {"GearMenu/Action", "LocatorView", ArrowAndCounters}};

// Takes the first list by value, so that shared ones such as ToTeam stay as they are when a road
// appends to them.
Steps operator+(Steps first, const Steps& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

// Where a view comes twice, "back" depends on the way there. In FromATeamToAnother the
// PreBattleView that the locator opens replaces the earlier one, so "back" leads to CampaignView.
// In FromAHeroToHisTeamMate there was no team before, so "back" leads to LocatorView and from
// there to RostersView.
const Road AllRoads[] = {
    {"FromATeamToAnother", ToTeam + Steps{{"hold Team0/Slot0", "CharacterManagementView", Arrow}} +
                               ToLocator +
                               Steps{{"LocatorView/Play", "PreBattleView", Arrow},
                                     {"back", "CampaignView", Arrow},
                                     {"back", "LivingWorldView", Tabs},
                                     ToTown}},
    {"FromAHeroToHisTeamMate",
     Steps{ToRoster, {"Cards/korvash/korvash-portrait", "CharacterManagementView", Arrow}} + ToLocator +
         Steps{{"LocatorView/Play", "PreBattleView", Arrow},
               {"hold Team0/Slot1", "CharacterManagementView", Arrow},
               {"back", "PreBattleView", Arrow},
               {"back", "LocatorView", ArrowAndCounters},
               {"back", "RostersView", "tabs"},
               ToTown}},
    {"FromATeamToTheMap",
     ToTeam + Steps{{"hold Team0/Slot0", "CharacterManagementView", Arrow}} + ToLocator +
         Steps{ToNode("map-verrowick,node-docks"), {"map node-docks", "CampaignView", Arrow}}},
    {"FromTheMapToAnEvent",
     {ToMap,
      {Commands{{HomeContext, "GoToThematicEvents"}}, "ThematicEventView", Arrow},
      {"ThematicEventView/korvash-story", "ThematicEventView", ArrowAndHouse},
      {"Carousel/korvash-story", "ThematicEventView", ArrowHouseAndEnergy},
      {"Mission1/Node", "EventMissionPopupView", ArrowHouseAndEnergy},
      {"EventMissionPopupView/Start", "NarrativeSequenceView", ArrowAndHouse},
      {"key", "PreBattleView", Arrow},
      {"back", "ThematicEventView", ArrowHouseAndEnergy},
      {"back", "ThematicEventView", ArrowAndHouse},
      {"back", "ThematicEventView", Arrow},
      {"back", "LivingWorldView", Tabs},
      ToNode("map-verrowick,node-docks"),
      {"map node-docks", "CampaignView", Arrow}}},
    {"ToAnotherLocation", {ToMap, ToNode("mewq7uvs,node-dunes"), ToNode("map-verrowick,node-docks"), ToTown}},
    {"FromTheRosterToAHero",
     {ToRoster,
      {Commands{{HomeContext, "GoToRoster"}, {CharacterRosterController, "GoToCharacter", "9i4x4g3u"}},
       "CharacterManagementView", Arrow},
      {"back", "RostersView", "tabs"},
      ToTown}},
    {"FromAnEventOverAHeroByTheHouse",
     {ToRoster,
      {"Cards/korvash/korvash-portrait", "CharacterManagementView", Arrow},
      {Commands{{HomeContext, "GoToEventHub"}}, "EventHubView", "arrow, house, energy, coins, gems"},
      {"BottomNavigationBarView/Home", "MainHubView", Tabs}}},
    {"FromAChapterByALink",
     {ToMap,
      ToNode("map-verrowick,node-docks"),
      {"map node-docks", "CampaignView", Arrow},
      {"link Quests", "QuestsView", Arrow},
      {"back", "LivingWorldView", Tabs}}},
    {"FromTheArenaToItsShop",
     {{Commands{{HomeContext, "GoToPvp"}}, "PvpCasualMainView", ArrowAndTickets},
      {"PvpCasualMainView/Shop", "ItemShopView", "tabs, medals, gems"},
      {"key", "PvpCasualMainView", ArrowAndTickets},
      ToTown}},
    {"FromTheArenasDefendersToTheArena",
     {{Commands{{HomeContext, "GoToPvp"}}, "PvpCasualMainView", ArrowAndTickets},
      {"PvpCasualMainView/DefenseTeam", "PvpCasualDefenseTeamManagementView", ArrowAndTickets},
      {Commands{{HomeContext, "GoToPvp"}}, "PvpCasualMainView", ArrowAndTickets},
      ToTown}},
    {"FromTheGuildToItsShop",
     {{Commands{{HomeContext, "GoToGuild"}}, "GuildView", Arrow},
      {Commands{{HomeContext, "GoToItemShop", "guild"}}, "ItemShopView", "tabs, guild coins, gems"},
      {"key", "GuildView", Arrow},
      ToTown}},
};

struct Roads : Resident, testing::WithParamInterface<Road> {
    // The controller takes no arguments but finds its commands in the model, so they have to be
    // set first.
    void Do(const Commands& commands) {
        Game.Get<ControllerCommandsModel>()->SetCommands(commands);
        AtHome<INavigationCommandController>()->ExecuteControllerCommands();
    }
    void Do(const std::string& touch) {
        // Cuts off the word that says what to do, with its space: "hold Team0/Slot0" without the
        // five characters of "hold " leaves "Team0/Slot0".
        const auto rest = [&](std::string_view kind) { return touch.substr(kind.size()); };
        if (touch == "back") {
            Play().Tap(Play().Sees("BottomNavigationBarView/Close") ? "BottomNavigationBarView/Close"
                                                                    : "BottomNavigationBarView/MainHub");
        } else if (touch == "key") {
            // The back key differs from "back" in a shop with tabs: "back" would tap the tab of
            // the town there, while the key returns to the arena or the guild.
            Play().Back();
        } else if (touch.starts_with("hold ")) {
            Play().Hold(rest("hold "), 0.8);
        } else if (touch.starts_with("map ")) {
            TapOnMap(Game, rest("map "));
        } else if (touch.starts_with("link ")) {
            Application::DeepLinkActivated()("mirovantis://" + rest("link "));
        } else {
            Play().Tap(touch);
        }
    }
    // Describes the bars by what can be seen of them. With nothing in sight the text is empty.
    std::string Bars() {
        const std::pair<const char*, const char*> signs[] = {{"BottomNavigationBarView/Roster", "tabs"},
                                                             {"BottomNavigationBarView/Close", "arrow"},
                                                             {"BottomNavigationBarView/Home", "house"}};
        std::vector<std::string_view> shown;
        for (const auto& [path, name] : signs) {
            if (Play().Sees(path)) shown.push_back(name);
        }
        for (const auto& [resource, name] : CounterNames) {
            // A counter counts only while the bar itself is in sight, whatever the bar says of its
            // resource.
            if (Play().Sees("TopBarView/Bar") && AtHome<ITopBar>()->IsShowing(resource))
                shown.push_back(name);
        }
        return fmt::format("{}", fmt::join(shown, ", "));
    }
};

TEST_P(Roads, LeadWhereTheySayAndBack) {
    StartAtLevel(20, [](StandIn::Call& call) {
        WinMissionsBefore(call, "mission-dunes-2");
        call.Own<ResourceState>().Resources.Set(UidOf(call.Design(), "scrap"), 0);
    });
    // The number goes up only where the picture is saved, so the trace, the wait and the picture
    // of a step share it. The first step is 0.
    for (int number = 0; const auto& [does, view, bars] : GetParam().Way) {
        SCOPED_TRACE(fmt::format("Step {} to {}", number, view));
        std::visit([this](const auto& action) { Do(action); }, does);
        // Ways() is asked for first, since it may be null, and the view counts only once loading
        // is over.
        Play().WaitUntil(fmt::format("step {} leads to {}", number, view),
                         [&] { return Ways() && !Ways()->IsLoading() && Views().back() == view; });
        // A step that keeps its view can pass the wait above at once. The bars and the camera are
        // therefore looked at only after this rest.
        Settle();
        Play().Wait(1);
        Play().SavePicture(fmt::format("roads/{}-{}", GetParam().Name, number++));
        EXPECT_EQ(Bars(), bars);
        // Where there is a map, its camera has to be on exactly while LivingWorldView is in sight.
        // With the map covered, isCovered is true and the camera must be off; with no
        // CameraService there is nothing to check.
        if (const auto* const map = FindComponent<CameraService>()) {
            const bool isCovered = !Play().Sees("LivingWorldView");
            EXPECT_NE(map->MainCamera().IsActiveAndEnabled(), isCovered);
        }
    }
    // Asked once at the end, so an error from any step of the road fails it.
    EXPECT_THAT(Game.TakeErrors(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, Roads, testing::ValuesIn(AllRoads),
                         [](const auto& row) { return row.param.Name; });

}  // namespace
}  // namespace Havrel
