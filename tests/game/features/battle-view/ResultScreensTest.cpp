/*
 * Ends battles by hand and checks the screens that follow: victory, defeat, duels and raids. A
 * test fills in a response, passes it to the battle view, lets the screen play in with Watch and
 * then reads it or taps its buttons. The fixture writes each button event into Heard as a word, so
 * one comparison covers both which events came and in what order. Checks made before Watch look at
 * the screen while it is still coming in.
 */
#include <gmock/gmock.h>

#include "data/BattleResults.h"
#include "data/BattleSessionState.h"
#include "data/BuyGachaDefeatSuggestionData.h"
#include "data/ChallengeEventState.h"
#include "data/FtueBattleEndResponse.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionEventBattleEndResponse.h"
#include "data/MissionState.h"
#include "data/PhaseData.h"
#include "data/PvpBattleEndResponse.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle-view/results/CanBeWonAgain.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/pvp/PvpModel.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/data/kit/Make.h"
#include "tests/game/features/battle-view/kit/BattleOnScreen.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Brings a battle to rest and listens to the result screens before the test reports an outcome.
class Results : public testing::Test {
protected:
    // The battle can be chosen so that a derived fixture can reuse the listeners with another one.
    explicit Results(std::string_view battle = "battle-carnival") : Game(battle) {
        Game.Settle();
        BattleResultScreens& screens = Game.View.Results();
        screens.VictoryScreenContinueButtonPressed += {&Game, [this] { Heard.emplace_back("continue"); }};
        screens.VictoryScreenReplayButtonPressed += {&Game, [this] { Heard.emplace_back("replay"); }};
        screens.DefeatScreenExitButtonPressed += {&Game, [this] { Heard.emplace_back("exit"); }};
        // This event carries the name of the feature to open, which is written down as it comes,
        // for instance "Roster".
        screens.DefeatScreenContextualButtonPressed +=
            {&Game, [this](const std::string& next) { Heard.push_back(next); }};
    }

    // The wait lets the screen finish playing in, so the picture and all checks after it see the
    // final state.
    void Watch(const std::string& name) {
        Player.Wait(4);
        Player.SavePicture("battle-hud/" + name);
    }

    // Declared first because Player is bound to a part of it.
    BattleOnScreen Game;
    Driver& Player = Game.Player;
    std::vector<std::string> Heard;
};

TEST_F(Results, AVictoryShowsFirstRewardsApartAndOffersNoReplayThatIsNotAllowed) {
    const std::string currency(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_PvP));
    FtueBattleEndResponse response;
    // The 50 here are part of the 80 in the next line. They get a tile of their own, and the
    // second tile shows the rest: 80 - 50 = 30.
    response.FirstTimeRewardResources.emplace().Set(currency, 50);
    response.DeltaResources.emplace().Set(currency, 80);
    // A resource that can't be resolved must leave an error in the log and get no tile, without
    // spoiling the other rewards.
    response.DeltaResources->Set("unknown", 3);
    EXPECT_FALSE(Game.View.OnMatchVictory(&response, nullptr));
    EXPECT_THAT(Game.TakeErrors(), ElementsAre(HasSubstr("unknown")));
    // The button is there but can't be pressed until the screen has played in.
    EXPECT_FALSE(Player.Get("Continue").GetComponent<Button>()->IsInteractable());

    Watch("victory");
    EXPECT_EQ(Player.Count("Stars/Star"), 3);
    const auto tiles = Player.Get("Rewards/Tiles").GetComponentsInChildren<RewardComponent>();
    // Stops the test before tiles[1] is read.
    ASSERT_EQ(tiles.size(), 2u);
    const auto labels = tiles[1]->GetGameObject()->GetComponentsInChildren<Label>();
    EXPECT_TRUE(
        std::ranges::any_of(labels, [](const Label* label) { return label->Text().ends_with("30"); }));

    EXPECT_FALSE(Player.Sees("Replay"));
    Player.Tap("Continue");
    EXPECT_THAT(Heard, ElementsAre("continue"));
}

TEST_F(Results, AChallengeIsOnlyRepeatedWhileWinsAreLeft) {
    // The case without wins comes first, so the button has to appear in the second round, and its
    // text can still be read after the loop.
    for (const int winsLeft : {0, 1}) {
        MissionEventBattleEndResponse response;
        response.EventType = MissionEventType::ChallengeEvent;
        response.NewChallengeEventState =
            Make<ChallengeEventState>([&](auto& state) { state.WinsRemaining = winsLeft; });
        Game.View.OnMatchVictory(&response, nullptr);
        Player.Wait(4);
        EXPECT_EQ(Player.Sees("Replay"), winsLeft > 0) << winsLeft;
    }
    EXPECT_THAT(Player.TextOf("Replay"), HasSubstr("challengeToken"));
}

// Both battles are marked as replayable, so the type of node alone makes the difference.
TEST(CanBeWonAgain, AChoiceIsOverOnceItIsWon) {
    LivingWorldBattleDetails battle;
    battle.IsReplayable = true;
    for (const auto type : {LivingWorldNodeType::Choice, LivingWorldNodeType::Event}) {
        battle.NodeType = type;
        EXPECT_EQ(CanBeWonAgain(battle), type == LivingWorldNodeType::Event);
    }
}

TEST_F(Results, AVictoryShowsStarsOnlyWhereSomeCanBeWon) {
    const auto win = [&](MissionEventType type) {
        MissionEventBattleEndResponse response;
        response.EventType = type;
        // The state holds a mission for both types, so only the event type can decide whether
        // stars are shown.
        response.NewChallengeEventState = Make<ChallengeEventState>(
            [](auto& state) { state.MissionStates.push_back(std::make_shared<MissionState>()); });
        Game.View.OnMatchVictory(&response, nullptr);
        return Player.Sees("Stars");
    };
    EXPECT_TRUE(win(MissionEventType::ChallengeEvent));
    EXPECT_FALSE(win(MissionEventType::CharacterEvent));
    // The picture shows the last outcome played, the one without stars.
    Watch("victory-without-stars");
}

TEST_F(Results, ADefeatShowsTwoSuggestionsThatLeadToTheirFeatures) {
    const auto suggestion = std::make_shared<BuyGachaDefeatSuggestionData>();
    suggestion->LocalizationKey = "IDS_BATTLE_WIN_TIP_2_DESC";
    suggestion->RedirectButtonFeatureUid.Uid = PseudoEnumConverter::GetUid(PseudoEnums::Feature::BattlePass);
    const auto session = std::make_shared<BattleSessionState>();
    // Three suggestions are handed over and the screen has room for two, so the third is dropped.
    session->DefeatSuggestions.assign(3, suggestion);
    FtueBattleEndResponse response;
    response.BattleSession = session;
    response.DeltaResources.emplace().Set(
        std::string(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_PvP)), 60);
    Game.View.OnMatchDefeat(response);

    Watch("defeat");
    EXPECT_EQ(Player.Count("Suggestion"), 2);
    EXPECT_THAT(Player.TextOf("DefeatScreen/Rewards/Amount"), HasSubstr("60"));
    Player.TapAt(Player.CenterOf("Suggestion/Go"));
    // Going back on this screen counts as pressing its exit button.
    Game.View.OnBackOut();
    EXPECT_THAT(Heard, ElementsAre("BattlePass", "exit"));
}

TEST_F(Results, AWonDuelAddsUpItsEarningsAndCelebratesANewLeague) {
    const auto leagues = Game.Model().DatabaseService->GetAll<PvpLeagueData>();
    const auto profile = std::make_shared<PvpPlayerProfile>();
    // The profile holds the league before the duel and the response the one after it. The
    // difference between the two is what makes it a promotion.
    profile->League.Uid = *leagues.at(0)->Uid;
    PvpModel pvp;
    pvp.SetPlayerProfile(profile);
    PvpBattleEndResponse response;
    response.PlayerLeague.Uid = *leagues.at(1)->Uid;
    response.PlayerTrophy = 412;
    response.PlayerTrophyChange = 24;
    response.NbDefeatedEnemies = 5;
    response.DefeatedEnemyResources = 120;
    // Added to the 120 for defeated enemies, this gives the total of 200 checked below.
    response.VictoryResources = 80;
    Game.View.OnMatchVictory(&response, &pvp);
    // The promotion is celebrated only later in the sequence, so it must not be visible straight
    // away.
    EXPECT_FALSE(Player.Sees("Promotion"));

    Watch("pvp-victory");
    // A duel has a screen of its own in place of the ordinary one.
    EXPECT_FALSE(Player.Sees("VictoryScreen"));
    EXPECT_TRUE(Player.Sees("Promotion"));
    EXPECT_THAT(Player.TextOf("Total/Amount"), HasSubstr("200"));
    Player.Tap("Continue");
    EXPECT_THAT(Heard, ElementsAre("continue"));
}

TEST_F(Results, ALostDuelInAnUnknownLeagueStillLeadsOut) {
    // The response is left at its defaults, so it names no league. The screen must still come up
    // with working buttons.
    Game.View.OnMatchDefeat(PvpBattleEndResponse());
    Watch("pvp-defeat");
    Player.Tap("Roster");
    // Roster only raises its event and leaves the screen open, so Continue can still be tapped
    // after it.
    Player.Tap("Continue");
    EXPECT_THAT(Heard, ElementsAre("Roster", "exit"));
}

TEST_F(Results, ACasualVictoryMayBeLeftOnceItHasBeenShown) {
    // Set before the outcome is reported, which is when the view picks what to show.
    Game.View.Results().IsPvpCasual = true;
    PvpBattleEndResponse response;
    response.PlayerTrophyChange = 12;
    response.PlayingResourceAmount = 20;
    response.DeltaResources.emplace().Set(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_PvP), 90);
    // A casual duel can be shown without a PvpModel.
    Game.View.OnMatchVictory(&response, nullptr);
    EXPECT_FALSE(Player.Get("Continue").GetComponent<Button>()->IsInteractable());

    Watch("pvp-casual");
    EXPECT_EQ(Player.TextOf("TrophyChange"), "12");
    EXPECT_THAT(Player.TextOf("RewardComponent/Amount"), HasSubstr("90"));
    // A casual victory has no way to the roster, unlike the casual defeat tested below.
    EXPECT_FALSE(Player.Sees("Roster"));
    Player.Tap("Continue");
    EXPECT_THAT(Heard, ElementsAre("continue"));
}

TEST_F(Results, ACasualDefeatLeadsToTheHeroesToo) {
    Game.View.Results().IsPvpCasual = true;
    PvpBattleEndResponse response;
    response.PlayerTrophyChange = -8;
    Game.View.OnMatchDefeat(response);
    Watch("pvp-casual-defeat");
    // A loss keeps its minus sign, while the gain in the test above is shown without a plus.
    EXPECT_EQ(Player.TextOf("TrophyChange"), "-8");
    Player.Tap("Roster");
    Player.Tap("Continue");
    EXPECT_THAT(Heard, ElementsAre("Roster", "exit"));
}

// Runs the same fixture on the last of the sample battles, which the raid tests below rely on
// having raid tiers.
class RaidResults : public Results {
protected:
    RaidResults() : Results(SampleBattleUids().back()) { Player.SavePicture("battle-hud/raid"); }
};

TEST_F(RaidResults, HaveACardForEachTierAndBackLeavesThem) {
    Game.Model().DamagePerRaidBossTier.Set(0, 1234);
    // Tiers count from 0. The second one was damaged but not beaten, so two cards appear while the
    // subtitle speaks of one tier.
    Game.Model().DamagePerRaidBossTier.Set(1, 5);
    Game.View.OnGuildRaidBossEnded();
    // The cards come in one after the other: one is there at once, and the second follows during
    // Watch.
    EXPECT_EQ(Player.Count("TierNumber"), 1);

    Watch("raid-result");
    EXPECT_EQ(Player.Count("TierNumber"), 2);
    EXPECT_THAT(Player.TextOf("SubTitle"), HasSubstr("Tier 1"));
    Game.View.OnBackOut();
    EXPECT_THAT(Heard, ElementsAre("continue"));
    // Going back leaves the result as Continue does and must not open the pause menu as well.
    EXPECT_FALSE(Game.View.Menu().IsActive());
}

TEST_F(RaidResults, MeasureAnExtendedTierByItsOwnHealth) {
    using Stats = OrderedDictionary<CharacterStatType, double>;
    // The battle holds its data as const, and the cast lets the test change the health of this
    // phase in place.
    auto& phase = const_cast<PhaseData&>(*Game.Model().Data->PhasesData().at(0));
    // The plain override has to go, so that the health in the extended tier's own stats is the one
    // measured against.
    phase.RaidBossHealthOverride.reset();
    phase.StatsOverrideForExtendedTier = {
        std::make_shared<Stats>(Stats{{CharacterStatType::Health, 24'000}})};
    Game.Model().DamagePerRaidBossTier.Set(0, 6000);
    Game.View.OnGuildRaidBossEnded();
    Watch("raid-extended-tier");
    // 6000 of 24,000 health is a quarter.
    EXPECT_THAT(Player.TextOf("Tiers/Damage"), HasSubstr("6000 (25%)"));
}

// Without a victory the last damaged tier doesn't count as beaten. Here the battle is won, so the
// only tier counts and the subtitle reads 1, not 0.
TEST_F(RaidResults, CountTheLastTierWhenItIsBeatenToo) {
    const auto results = std::make_shared<BattleResults>();
    results->BattleWon = true;
    Game.Model().BattleResults = results;
    Game.Model().DamagePerRaidBossTier.Set(0, 6000);
    Game.View.OnGuildRaidBossEnded();
    EXPECT_THAT(Player.TextOf("SubTitle"), HasSubstr("Tier 1"));
}

}  // namespace
}  // namespace Havrel
