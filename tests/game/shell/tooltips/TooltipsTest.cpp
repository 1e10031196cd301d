/*
 * Opens tooltips on a stage without the rest of the game and checks what they show, where they
 * stand and what closes them. The Tooltips fixture wires real resource, armory and roster models
 * to the sample content and provides them together with a TooltipController. Navigator stands in
 * for the loading of views by building them from the tooltip templates after a delay. A test
 * starts one of the controller's routines through Open, which waits and saves a picture, and then
 * taps and reads the stage through Player.
 */
#include <gmock/gmock.h>

#include "client-kit/navigation/NavigationManager.h"
#include "data/BattleItemResource.h"
#include "data/CharacterData.h"
#include "data/CharacterTeamState.h"
#include "data/CurrencyRessource.h"
#include "data/GroupBonusData.h"
#include "data/RaidBossData.h"
#include "data/ResourceState.h"
#include "data/TeamState.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/shell/tooltips/TooltipAssets.h"
#include "game/shell/tooltips/TooltipController.h"
#include "game/shell/tooltips/items/ItemTooltipView.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/battle/characters/BattleCharacterModel.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/game/ui/widgets/kit/Gallery.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using PseudoEnums::CurrencyType;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// Preloading takes half a second here, so that a tooltip has to wait for its view as it would for
// a real load. The view is then built from the template row whose AssetName equals the name of the
// view type; without such a row nothing is stored.
class Navigator : public Brannoc::NavigationManager {
    Routine DoPreloadView(ViewType viewType) override {
        co_yield 0.5f;
        for (const TemplateRow& row : TooltipTemplates()) {
            if (row.AssetName == viewType.Name()) StorePreloaded(viewType, viewType.FindOn(*row.Build()));
        }
    }
};

class Tooltips : public testing::Test, public Stage {
protected:
    // The navigation manager only moves on when its Update is called, so it is hooked to the
    // runtime's update before any test opens a view. The services are provided before Page() sets
    // up the stage.
    Tooltips() {
        Navigation.InitializeManager();
        RuntimeHook::OnUpdate += Bind<&Brannoc::NavigationManager::Update>(&Navigation);
        Provide<Brannoc::NavigationManager>(&Navigation);
        Provide<ITooltipService>(&Service);
        Provide(&Resources);
        Provide(&Armory);
        Provide(&Roster);
        Roster.SetConfigs();
        Page();
    }

    // The wait of 0.7 seconds outlasts the 0.5 that Navigator takes to preload, so the view is
    // there for the picture. Tests pass nullptr when the tooltip is already open and only the wait
    // and the picture are wanted.
    void Open(Routine tooltip, const char* picture) {
        RuntimeHook::StartCoroutine(std::move(tooltip));
        Player.Wait(0.7);
        Player.SavePicture(std::string("tooltips/") + picture);
    }

    RewardObject RewardOf(CurrencyType currency, int amount) const {
        return {ResourceDataReference(PseudoEnumConverter::GetUid(currency)), amount};
    }

    // Filters a local list down to characters that a player can own and that have a group bonus,
    // so a test may take any of them and follow GroupBonus() without a check. The tests pick them
    // by index, which needs at least three in the sample content.
    std::vector<std::shared_ptr<const CharacterData>> Heroes() const {
        auto heroes = Database.GetAll<CharacterData>();
        std::erase_if(heroes, [](const auto& hero) { return !hero->IsPlayerOwnable || !hero->GroupBonus; });
        return heroes;
    }

    // Declared first because the models and the controller below take its address while they are
    // being constructed.
    const IDatabaseService& Database = SampleContent().Design();
    Navigator Navigation;
    ResourceModel Resources{&Database};
    ArmoryModel Armory{&Database};
    RosterModel Roster{&Database};
    TooltipController Service{&Database};
};

TEST(TooltipTemplates, AreWhole) { ShowInGallery(TooltipTemplates()); }

TEST_F(Tooltips, ACoinTellsItsNameAndAmountUntilATapBesideIt) {
    const auto coins = PseudoEnumConverter::GetData(CurrencyType::SC_Credits, Database);
    // The player owns 1250 while the reward below is worth 5, so the text "Owned: 1250" can't have
    // come from the reward's amount.
    Resources.ChangeResourceCount(UidOf(*coins), 1250);
    RewardUtil::SetupRewardComponent(Show<RewardComponent>(), coins, 5, Database);
    Player.Hold("RewardComponent", 0.1);
    Player.WaitFor("ItemTooltipView/Item");
    Open(nullptr, "item");
    EXPECT_EQ(Player.TextOf("Item/Name"), *SampleContent().Texts().Find(*coins->LocalizationKey));
    EXPECT_EQ(Player.TextOf("Item/Owned"), "Owned: 1250");
    // A point near the edge of the screen, outside the tooltip, where a tap closes it.
    Player.TapAt({540, 100});
    Player.WaitUntilGone("ItemTooltipView");

    Open(Service.ShowItemTooltip(Database.GetAll<BattleItemResource>().at(0)), "battle-item");
    EXPECT_EQ(Player.TextOf("BattleItem/Owned"), "0");
    // The battle item has a section of its own; the one for ordinary items has to stay hidden.
    EXPECT_FALSE(Player.Sees("Item"));
}

TEST_F(Tooltips, AFloatingBoxStaysOnTheScreenAndBelowWhatItOpens) {
    // The button stands at the left edge, so a box centred on it would reach past the screen.
    Show([](const Node::Box& ui) { ui.Hud().IconButton("Chest", "item chest").AlignX(Align::Start); });
    const RewardObject unknown;
    Open(Service.ShowMultipleRewardTooltip(
             {RewardOf(CurrencyType::SC_Credits, 500), unknown, RewardOf(CurrencyType::HC_Gems, 5)},
             Player.Get("Chest").GetRectTransform(), TooltipDirection::PointingUp),
         "rewards");
    // Three rewards go in and two come out: the default-constructed one refers to no resource and
    // is left out.
    EXPECT_EQ(Player.Count("Box/RewardComponent"), 2);
    // The box is pushed back until its left edge is at 0, while the arrow stays centred on the
    // chest. The two are placed separately.
    EXPECT_NEAR(Player.Get("Box").GetRectTransform()->WorldCorners()[0].X, 0, 0.1);
    EXPECT_NEAR(Player.CenterOf("Arrow").X, Player.CenterOf("Chest").X, 0.1);

    Player.Tap("Box/RewardComponent[1]");
    Player.WaitFor("Item");
    // The first tap outside closes only the item on top and the second one the box, so the
    // tooltips close in the reverse order of their opening.
    Player.TapAt({540, 100});
    Player.Step(5);
    EXPECT_TRUE(Player.Sees("Box") && !Player.Sees("Item"));
    Player.TapAt({540, 100});
    Player.WaitUntilGone("ItemTooltipView");

    // With nothing to show it would only swallow the next tap.
    RuntimeHook::StartCoroutine(Service.ShowMultipleRewardTooltip(
        {unknown}, Player.Get("Chest").GetRectTransform(), TooltipDirection::PointingUp));
    Player.Step(5);
    EXPECT_FALSE(Player.Sees("ItemTooltipView"));
}

TEST_F(Tooltips, ATierOfThePassIsSkippedToOnce) {
    Show([](const Node::Box& ui) { ui.Hud().IconButton("Tier", "item chest").AlignX(Align::End); });
    std::vector<int> skips;
    // Tier 6 is what the callback gets back. The 60 and 40 come out in reverse order as "40/60",
    // with the 40 in the penalty style because it falls short of the 60.
    const ItemTooltipBattlePassInfo info{
        6, 60, 40, "IDS_BP_UNLOCK_TITLE", false, false, [&](int tier) { skips.push_back(tier); }};
    Open(Service.ShowBattlePassReward(RewardOf(CurrencyType::HC_Gems, 50),
                                      Player.Get("Tier").GetRectTransform(), info,
                                      TooltipDirection::PointingRight),
         "pass");
    EXPECT_EQ(Player.TextOf("Value"), R"(<style="textPenalty">40</style>/60)");
    Player.Tap("Skip");
    // The second tap must not reach the callback: skips holds a single 6, not two.
    Player.Tap("Skip");
    EXPECT_THAT(skips, ElementsAre(6));
}

TEST_F(Tooltips, ArrowsGoRoundTheTeamAndStatsShowWhatTheBattleDid) {
    // Owns the models that team points to. Each model sits behind its own unique_ptr, so its
    // address stays the same when this vector grows.
    std::vector<std::unique_ptr<BattleCharacterModel>> fighters;
    std::vector<ITooltipService::Fighter> team;
    for (int i = 0; i < 3; ++i) {
        const BattleCharacterBuild build{
            std::make_shared<CharacterDataWrapper>(Heroes().at(static_cast<std::size_t>(i)), Database)};
        team.push_back(fighters.emplace_back(std::make_unique<BattleCharacterModel>(i, build, true)).get());
    }
    // Only the last fighter is hurt, so the -20 below also proves that the stats belong to the
    // fighter the arrow led to.
    fighters[2]->Health().Remove(20);
    Open(Service.ShowCharacterTooltip(team[0], team), "fighter");
    // Going left from index 0 wraps round to index 2, the last of the three.
    Player.Tap("CharacterTooltipView/Left");
    Player.Step(10);
    EXPECT_EQ(Player.TextOf("Name"), team[2]->Data()->LocalizedName());

    Player.Tap("Stats");
    Player.Tap("SecondaryStatsView/Dodge");
    Open(nullptr, "stats");
    EXPECT_EQ(Player.TextOf("SecondaryStatsView/Health/Value"),
              std::to_string(team[2]->Health().Max()) + R"( <style="textPenalty">-20</style>)");
    EXPECT_TRUE(Player.Sees("Dodge/Note"));
    Service.CloseCharacterTooltip();
    Player.WaitUntilGone("CharacterTooltipView");
}

TEST_F(Tooltips, ACardIsClosedOnceHoweverOftenHeTapsWhileItHasToWait) {
    Open(Service.ShowCharacterTooltipMaxStats(UidOf(*Heroes().at(0))), "first-hero");
    // Taken while the card is still open, so both taps can go to the same place without looking
    // for the button again.
    const Vector2 close = Player.CenterOf("CharacterTooltipView/Close");
    // Twenty requests for another view keep the navigation busy, so the closing of the card has to
    // wait and the second tap falls into that wait.
    for (int others = 0; others < 20; ++others)
        Navigation.DiscardView<ItemTooltipView>();
    Player.TapAt(close);
    Player.TapAt(close);
    Player.WaitUntilGone("CharacterTooltipView");
    // A few more frames, in which a second closing would still come through.
    Player.Step(5);
}

TEST_F(Tooltips, AnItemTakesThePlaceOfACharacter) {
    RecordedReports reports;
    Open(Service.ShowCharacterTooltipMaxStats(UidOf(*Heroes().at(1))), "hero");
    EXPECT_THAT(reports.Take(), Contains("current_view=CharacterTooltipView(Clone)"));
    // Shown on its own and not as one of a team, the character has no arrows.
    EXPECT_FALSE(Player.Sees("Left"));
    Open(Service.ShowHardcashItemTooltip(TooltipItem::Gems, nullptr), "gems");
    // The character has to be gone without a tap, and a hard currency item opened this way shows
    // no owned amount.
    EXPECT_TRUE(Player.Sees("Item") && !Player.Sees("Owned") && !Player.Sees("CharacterTooltipView"));
}

TEST_F(Tooltips, ARaidBossTakesThePlaceOfACharacterAndShowsItsTier) {
    Open(Service.ShowCharacterTooltipMaxStats(UidOf(*Heroes().at(0))), "first-hero");
    const auto boss = std::make_shared<RaidBossDataWrapper>(Database.GetAll<RaidBossData>().at(0), Database);
    // Tiers count from zero and the view shows them from one, so 6 appears as level 7.
    Service.CurrentRaidBossTier = 6;
    Open(Service.ShowCharacterTooltip(
             std::make_shared<RosterCharacterModel>(boss, CharacterStrength(), 0, &Database)),
         "boss");
    EXPECT_EQ(Player.TextOf("RaidBossTooltipView/Level"), "7");
    EXPECT_TRUE(Player.Sees("AbilitiesTooltipSectionItem"));
    // A boss has its own view, and the gear tier and stars of a roster character must not show in
    // it.
    EXPECT_FALSE(Player.Sees("CharacterTooltipView") || Player.Sees("GearTier") || Player.Sees("Star"));
}

TEST_F(Tooltips, ArrowsGoThroughTheMembersOfABonus) {
    const auto first = Roster.GetCharacter(UidOf(*Heroes().at(0)));
    const auto second = Roster.GetCharacter(UidOf(*Heroes().at(1)));
    // The number beside each character is what the view shows as Count: it starts at the first
    // with 1, and one step to the right shows the 4 of the second.
    Open(Service.ShowGroupBonusTooltip(first, 1, {{first, 1}, {second, 4}}), "synergies");
    Player.Tap("Right");
    Player.Step(10);
    EXPECT_EQ(Player.TextOf("Count"), "4");
    const auto team = std::make_shared<TeamState>();
    team->CharacterTeamStates.push_back(std::make_shared<CharacterTeamState>());
    team->CharacterTeamStates[0]->Character = DataReference(first->Uid());
    // The same tooltip opened for a bonus and a team instead of a character. With an empty member
    // list there is nothing to page through, so neither the arrow nor the count may show.
    Open(Service.ShowGroupBonusTooltip(first->Data()->GroupBonus(), 3, team, {}), "bonus");
    EXPECT_FALSE(Player.Sees("Count") || Player.Sees("Right"));
    EXPECT_EQ(Player.Count("Tier"), std::ssize(first->Data()->GroupBonus()->Abilities));
    // The team holds only the first character, and one portrait is expected.
    EXPECT_EQ(Player.Count("Members/GroupBonusCharacterPortrait"), 1);
}

}  // namespace
}  // namespace Havrel
