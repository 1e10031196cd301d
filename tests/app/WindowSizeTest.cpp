// Each screen has to look the same whether the window had its size before or got it while the screen was
// open.

#include <gmock/gmock.h>

#include "engine/application/Screen.h"
#include "engine/objects/FindObjects.h"
#include "engine/text/Label.h"
#include "game/features/battle-view/board/TileView.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/ui/puppets/Showroom.h"
#include "tests/app/Tourist.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/engine/kit/ElementPath.h"

namespace Havrel {
namespace {

// Has to differ from the size of each stop, or both visits would open that screen in the same
// window and compare nothing.
constexpr Resolution Usual{540, 960};
constexpr Resolution Wide{900, 1000};
constexpr Resolution Tall{540, 1170};

// One screen of the tour. Open starts from the town and Leave has to end there, because the next
// stop sets out from it.
struct Stop {
    const char* Name;
    /// In a tall window, some of the town's buildings are out of reach.
    Resolution Size;
    void (*Open)(Tourist&);
    // Most stops need nothing but the back key. The battle brings its own way out.
    void (*Leave)(Tourist&) = [](Tourist& you) { you.GoHome(); };
};

// The names are the keys of what Visit returns, so no two stops may share one. Lambdas without
// captures turn into plain function pointers, which lets the table be constexpr.
constexpr Stop Stops[] = {
    {"town", Wide, [](Tourist& you) { you.GoHome(); }},
    {"heroes", Tall, [](Tourist& you) { you.OpenTab("Roster"); }},
    {"hero", Tall,
     [](Tourist& you) {
         you.OpenTab("Roster");
         you.Tap("Cards/korvash");
         you.Play().WaitFor("CharacterManagementView/Header");
     }},
    {"shop", Tall, [](Tourist& you) { you.OpenTab("Shop"); }},
    {"summons", Tall, [](Tourist& you) { you.OpenTab("Recruit"); }},
    {"quests", Wide, [](Tourist& you) { you.Enter("Quests"); }},
    {"battle pass", Wide, [](Tourist& you) { you.Enter("BattlePass"); }},
    {"events", Wide, [](Tourist& you) { you.Enter("Events"); }},
    {"arena", Wide, [](Tourist& you) { you.Enter("Pvp"); }},
    {"guild", Wide, [](Tourist& you) { you.Enter("Guild"); }},
    {"mail", Wide,
     [](Tourist& you) {
         you.Enter("Mail");
         you.Play().WaitFor("MailBoxView/Media");  // it takes room once it is here
     }},
    {"inventory", Wide, [](Tourist& you) { you.Enter("Inventory"); }},
    {"map", Tall, [](Tourist& you) { OpenMap(you); }},
    {"chapter", Tall,
     [](Tourist& you) {
         OpenMap(you);
         OpenChapter(you, "node-docks");
     }},
    {"battle", Tall,
     [](Tourist& you) {
         // Visit has won all that comes before mission-docks-2, which makes this the next mission
         // to play.
         OpenMap(you);
         OpenChapter(you, "node-docks");
         TapOnMap(you, "mission-docks-2");
         you.Tap("CampaignDetailedMissionNodePopupView/Start");
         you.Tap("Recommend");
         you.Tap("PreBattleView/Main");
         WaitForBattle(you);
     },
     [](Tourist& you) {
         FleeBattle(you);
         you.GoHome();
     }},
};

using Places = std::multimap<std::string, Vector2>;

// Gives the places of texts, showrooms and the battle's pieces in screen coordinates, by element
// path. Several elements may have the same path, hence the multimap. What lies outside the window
// is left out.
Places FindPlaces() {
    const Rect screen = Rect::At({}, Screen::Size());
    Places places;
    const auto add = [&](const Component& part, Vector2 place) {
        if (screen.Contains(place)) places.emplace(PathOf(*part.GetGameObject()), place);
    };
    for (Label* const label : FindComponents<Label>())
        add(*label, label->GetRectTransform()->LocalToScreen(label->TextRect().Center()));
    // Follows a point beside the room's origin. Were the origin in the middle of the view, it
    // would stay there even if the camera showed the room larger or smaller.
    for (const Showroom* const room : FindComponents<Showroom>())
        add(*room, room->Camera().WorldToScreenPoint(room->GetTransform()->TransformPoint({1, 1, 0})).XY());
    // Tiles and enemies stand in the scene, not in the interface, so its camera has to turn their
    // positions into screen points.
    if (const auto* const scene = FindComponent<BattleScene>()) {
        const auto onStage = [&](const Component& part) {
            add(part, scene->SceneCamera().WorldToScreenPoint(part.GetTransform()->Position()).XY());
        };
        for (const TileView* const tile : FindComponents<TileView>())
            onStage(*tile);
        for (const EnemyInstance* const enemy : FindComponents<EnemyInstance>())
            onStage(*enemy);
    }
    return places;
}

// The wait gives the layout time to follow before anything is measured or touched.
void Resize(Tourist& you, Resolution size) {
    Screen::SetSize(size.Width, size.Height);
    you.Play().Wait(1);
}

/// The window gets the size of each stop before its screen opens, or only then.
std::map<std::string, Places> Visit(bool resizesAtOnce) {
    // Each visit plays a game of its own with the same preparation, so that only the moment of
    // resizing differs.
    Tourist you;
    you.Prepare({}, 5, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-docks-2"); });
    you.GoHome();
    std::map<std::string, Places> seen;
    for (const Stop& stop : Stops) {
        // When resizing at once, the later call sets the same size again. That way both visits
        // wait equally long before the places are taken.
        Resize(you, resizesAtOnce ? stop.Size : Usual);
        stop.Open(you);
        you.Play().Wait(2);
        Resize(you, stop.Size);
        seen[stop.Name] = FindPlaces();
        stop.Leave(you);
    }
    return seen;
}

TEST(WindowSize, IsFollowedByEachScreenWhileItIsOpen) {
    const auto expected = Visit(true);
    for (const auto& [screen, places] : Visit(false)) {
        const Places& right = expected.at(screen);
        for (auto [found, last] = std::pair(places.begin(), places.end()); found != last; ++found) {
            // Every place of the late visit needs a partner with the same path in the early one.
            // Where paths repeat, any of them will do.
            const auto [first, end] = right.equal_range(found->first);
            // Allows for rounding: 2 to the right and 1 down is a distance of about 2.2 and
            // passes, 3 to the right doesn't.
            const auto isThere = [&](const auto& other) { return Distance(other.second, found->second) < 3; };
            // An unknown path leaves first equal to end, and then there is no expected place to
            // print.
            EXPECT_TRUE(std::any_of(first, end, isThere))
                << screen << ": " << found->first << " at " << found->second.X << ", " << found->second.Y
                << (first == end ? "" : fmt::format(", not {}, {}", first->second.X, first->second.Y));
        }
    }
}

}  // namespace
}  // namespace Havrel
