/*
 * Drives the team pages, the list of group bonuses, the enemy waves and the enemy card with heroes
 * built from the database, without a roster. Taps, drags and direct calls go in, and the tests
 * compare the events that come out with the texts and buttons on the stage. One further test puts
 * the team templates into a gallery.
 */
#include <gtest/gtest.h>

#include "data/Mission.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/teams/TeamsTemplates.h"
#include "game/ui/teams/enemies/EnemyCardUi.h"
#include "game/ui/teams/enemies/EnemyWaves.h"
#include "game/ui/teams/group-bonuses/GroupBonusesList.h"
#include "game/ui/teams/pages/PlayerTeamsUi.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterCharacterUtil.h"
#include "runtime-kit/injection/RootServices.h"
#include "tests/game/ui/widgets/kit/Gallery.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using namespace StaticDataUids::Tutorial;

// Database is set by its own initializer before the constructor body uses it. It is dereferenced
// there without a check, so the service has to be registered by then.
struct Teams : testing::Test, Stage {
    Teams() { CharacterDataWrapper::SetConfig(*Database); }

    CharacterPortrait::Character Hero(std::string_view uid) const {
        return std::make_shared<RosterCharacterModel>(
            CharacterDataWrapper::CreateBattleCharacterDataWrapper(*Database, uid), CharacterStrength{}, 1,
            Database);
    }

    const Ref<IDatabaseService> Database = RootServices::TryGet<IDatabaseService>();
};

TEST(TeamsGallery, ShowsAllTemplates) { ShowInGallery(TeamsTemplates()); }

TEST_F(Teams, OnlyThePlayersTurnOfAPageIsReported) {
    auto& teams = Show<PlayerTeamsUi>();
    std::vector<int> turns;
    std::vector<std::string> taps;
    teams.OnTeamIndexChanged += {this, [&](int team) { turns.push_back(team); }};
    const TeamSlotActions actions{.Tapped = {this, [&](const std::string& uid) { taps.push_back(uid); }},
                                  .IsEditable = true};
    teams.ShowPages(3);
    teams.Page(1).SetupTeam({{Hero(KorvashUid)}}, actions);
    // The page is set up twice, first empty and then with a restricted team, and the later setup
    // has to replace the earlier one. In that team the hero is a guest and nullptr leaves a slot
    // empty.
    teams.Page(2).SetupTeam({}, actions);
    teams.Page(2).SetupRestrictedTeam({{Hero(FeskelUid), nullptr}}, actions);

    // Selecting a page from code is not reported. Only the drag that follows, from page 1 to page
    // 2, ends up in turns.
    teams.SetSelectedTeamIndex(1);
    Player.Tap("Team1/Slot0");
    EXPECT_EQ(Player.Count("Team1/Plus"), 4);
    Player.Drag("Team1/Slot2", {-200, 0});
    Player.Wait(0.3);
    Player.Tap("Team2/Slot0");
    Player.Tap("Team2/Slot1");
    // With scrolling off, the drag back towards page 1 must neither turn the page nor be reported.
    teams.SetScrollEnabled(false);
    Player.Drag("Team2/Slot2", {200, 0});

    EXPECT_EQ(turns, std::vector{2});
    // The hero on page 1 reports its uid and the empty slot on page 2 an empty string. The guest
    // between them reports nothing, so two entries remain of three taps.
    EXPECT_EQ(taps, (std::vector<std::string>{std::string(KorvashUid), ""})) << "A guest can't be tapped";
    EXPECT_FALSE(Player.Sees("Dots"));
}

TEST_F(Teams, AGroupNeedsTwoMembersForAButton) {
    auto& list = Show<GroupBonusesList>();
    int pressed = 0;
    // The count passed along is the number of members in the group. The team below has four places
    // but one is nullptr, so 3 is expected.
    list.ClickAction += {this, [&](const auto&, int count) { pressed = count; }};
    list.Initialize(
        CalculateTeamGroupBonuses({Hero(KorvashUid), nullptr, Hero(FeskelUid), Hero(SkarvelUid)}));
    Player.Tap("GroupBonusButton");
    EXPECT_EQ(pressed, 3);

    // Filling the list again replaces its content: a single hero doesn't make a group, and the
    // earlier button must be gone.
    list.Initialize(CalculateTeamGroupBonuses({Hero(KorvashUid)}));
    EXPECT_FALSE(Player.Sees("GroupBonusButton"));
}

TEST_F(Teams, TheArrowsGoThroughTheWavesAndNoFurther) {
    const BattleDataWrapper battle(Database->Get<BattleData>("battle-foreman"), *Database,
                                   BattleType::Campaign);
    auto& waves = Show<EnemyWaves>();
    waves.Show(battle, "1234", [&](const BattleEnemyData& enemy) {
        return RosterCharacterUtil::CreateRosterCharacter(enemy, *Database, Mission());
    });
    const auto shown = [&] {
        return std::tuple(Player.TextOf("Wave"), Player.Count("Enemy"), Player.Sees("PreviousWave"),
                          Player.Sees("NextWave"));
    };
    // The arrow is hidden at this end, so the step is asked for directly. The waves must stay at
    // the first instead of going below it.
    waves.OnChangeWave(-1);
    EXPECT_EQ(shown(), std::tuple("Wave 1", 2, false, true));
    Player.Tap("NextWave");
    EXPECT_EQ(shown(), std::tuple("Wave 2", 3, true, true));
    Player.Wait(0.3);
    Player.SavePicture("teams/waves");
    Player.Tap("NextWave");
    // The tap before has reached the third and last wave, and this further step must leave it
    // there.
    waves.OnChangeWave(1);
    EXPECT_EQ(shown(), std::tuple("Wave 3", 1, true, false));
    EXPECT_EQ(Player.TextOf("EnemyWaves/Power"), "Enemy power 1234");
}

TEST_F(Teams, AnEnemyCardIsEmptyOnceDisabled) {
    const auto& card = Show<EnemyCardUi>();
    card.Initialize(*Hero(KorvashUid)->Data());
    EXPECT_EQ(Player.TextOf("EnemyCardUi"), "H_korvash");
    card.Disable();
    Player.Wait(0.3);
    EXPECT_EQ(Player.TextOf("EnemyCardUi"), "");
    // An empty text is not enough: the card must also have let go of its picture.
    EXPECT_EQ(card.GetGameObject()->GetComponentInChildren<PortraitImage>()->Shown(), nullptr);
}

}  // namespace
}  // namespace Havrel
