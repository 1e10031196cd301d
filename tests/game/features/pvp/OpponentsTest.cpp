/*
 * Follows a casual duel from both ends: the list of opponents, the screen before the battle, the
 * defense team, and the log in which the defender reads of the attack. The tests drive the game's
 * own views while they alter state in one of two places. OnServer changes what the server will
 * answer, whereas List gives the client's copy, which is edited in place to imitate stale or odd
 * data. Two players can meet because SwapDevice exchanges the files of the device while both use
 * the same server. The last tests reach the battle services, the ranked screen and the difficulty
 * rule directly.
 */
#include <gmock/gmock.h>

#include "data/BattleEnemyData.h"
#include "data/CharacterBattleEndHealthLeft.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/MatchmakingState.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpConfig.h"
#include "data/PvpDefenseLogPayload.h"
#include "data/PvpDefenseLogsState.h"
#include "data/PvpDefenseResourceWonPayload.h"
#include "data/PvpDefenseResourceWonState.h"
#include "data/PvpDefenseState.h"
#include "data/PvpPlayerProfile.h"
#include "data/RosterState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "game/features/pvp/matchmaking/PvpDifficultyIndicator.h"
#include "game/features/pvp/pre-battle/PvpBattleData.h"
#include "game/features/pvp/pre-battle/PvpPreBattleContexts.h"
#include "game/features/pvp/pre-battle/PvpPreBattleService.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/pvp/PvpPreferences.h"
#include "game/ui/portraits/CharacterPortrait.h"
#include "models/characters/CleanCharacterName.h"
#include "models/pvp/MatchedOpponentModel.h"
#include "models/pvp/PvpModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterCharacterUtil.h"
#include "models/state/PlayerStateService.h"
#include "models/teams/PvPPreBattleModel.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "stand-in/accounts/Account.h"
#include "stand-in/game/PlayerStates.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/game/features/pvp/kit/Duellist.h"

namespace Havrel {
namespace {

using Names = std::vector<std::string>;

const std::string StartBattle = "hv.battle.battle.start";
const std::string Energy(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_PvP));

struct PvpOpponents : Duellist {
    /// Of the cards "Slot0", "Slot1" and so on; empty for one that shows nobody.
    Names Team(std::string_view cards) {
        // Stops at the first card that isn't on the screen, at the latest after five. An empty
        // slot keeps its place in the result as an empty name, so tests can tell a gap from a
        // shorter team.
        Names names;
        for (int slot = 0; slot < 5 && Play().Sees(fmt::format("{}{}", cards, slot)); ++slot) {
            const auto& member =
                Play().Get(fmt::format("{}{}", cards, slot)).GetComponent<CharacterPortrait>()->Model();
            names.push_back(member ? CleanCharacterName(member->Data()->FriendlyName()) : "");
        }
        return names;
    }

    void OpenDefense() {
        // Waits for a character to be on offer, as the taps that follow would otherwise find
        // nobody to pick.
        Play().Tap("DefenseTeam");
        Play().WaitFor("Available/korvash");
    }

    void OpenLog() {
        // The button can't be pressed before the log has been fetched, so a tap without this wait
        // could be lost.
        Play().WaitUntil("the log has come",
                         [&] { return Play().Get("BattleLog").GetComponent<Button>()->IsInteractable(); });
        Play().Tap("BattleLog");
    }

    // The client's live state, not a copy: what a test changes through it is what the list is
    // built from when it opens next.
    std::shared_ptr<MatchmakingState> List() {
        return Game.Get<PlayerStateService>()->Get<MatchmakingState>();
    }
    // The 90 is the player's trophy count, so a test that uses this has to start with 90.
    MatchedOpponentModel FirstOpponent() {
        return {List()->OpponentProfiles.front(), 90, Game.Get<IDatabaseService>()};
    }

    /// Puts the files of the present player away, and brings out those of the other, if there are any.
    void SwapDevice(const std::string& present, const std::string& other) {
        // The game has to quit before its folder is renamed, and may start only when the other
        // folder is in place. If the other player has no files yet, the game starts on an empty
        // device, as a new player under that alias. The server isn't touched, so it still knows
        // the first one.
        Game.Quit();
        const auto drawer = Game.Device().parent_path();
        std::filesystem::rename(Game.Device(), drawer / present);
        if (std::filesystem::exists(drawer / other)) std::filesystem::rename(drawer / other, Game.Device());
        Alias = other;
        Game.Start();
    }
};

TEST_F(PvpOpponents, TwoPlayersMeetAndTheDefenderLearnsOfIt) {
    // The tag in the name must be shown as plain text wherever other players see it; the list
    // below is checked for the literal characters.
    Alias = "<b>Bea";
    StartWithTrophies(90);
    OpenPvp();
    OpenDefense();
    for (const char* member : {"wyssandra", "korvash", "feskel"})
        Play().Tap(std::string("Available/") + member);
    Picture("pvp/defense");
    Play().Tap("PvpCasualDefenseTeamManagementView/Main");
    Play().WaitUntilGone("PvpCasualDefenseTeamManagementView");
    EXPECT_THAT(TakeTracked(),
                testing::Contains(testing::HasSubstr("H_wyssandra_H_korvash_H_feskel")).Times(1));
    const auto states = Game.Get<PlayerStateService>();
    // Compares pointers, not values: the defense team has to hold states of its own. If it shared
    // those of the roster, training a character would also change the defender who was saved.
    for (const auto& [uid, defender] : *states->Get<PvpDefenseState>()->DefenseTeam)
        EXPECT_NE(defender, states->Get<RosterState>()->CharacterStates[uid]) << "who is trained later isn't";

    SwapDevice("Bea", "Ann");
    OpenPvp();
    OpenList();
    // The names of opponents come after their cards, so the test waits for the text and not just
    // for the card.
    Play().WaitUntil("Bea is offered", [&] { return Shown("Opponent0/Name").starts_with("<b>Bea"); });
    WaitUntilSent("hv.matchmaking.updateCache");
    Play().Tap("Opponent0/Header");
    EXPECT_EQ(Team("Opponent0/Enemy"), (Names{"wyssandra", "korvash", "feskel"}));
    Picture("pvp/opponents");
    // Read before the challenge, to show at the end that the whole duel has cost one unit.
    const std::int64_t energy = Amount(Energy);
    Challenge();
    Play().WaitFor("PvpCasualPreBattleView");
    Play().Tap("ObjectivesTab");
    EXPECT_THAT(Shown("BattleObjectivesSection/Lines"), testing::HasSubstr("300"));
    // The picture is loaded separately from the view; without the wait the screenshot could be
    // taken before it is there.
    Play().WaitUntil("the backdrop has come", [&] {
        return Play().Get("Stage/Background").GetComponent<ImageComponent>()->HasImage();
    });
    Picture("pvp/pre-battle");
    Play().Tap("PvpCasualPreBattleView/Main");
    WinBattle(Game);
    LeaveResults(Game);
    EXPECT_EQ(Amount(Energy), energy - 1);
    // The battle was fought with the first team, so index 0 is what the next visit will open on.
    EXPECT_EQ(PvpPreferences::GetSavedAttackTeamSavedSlot(6), 0);

    SwapDevice("Ann", "Bea");
    OpenPvp();
    // The mark on the button tells Bea of the attack before she has opened the log.
    Play().WaitFor("BattleLog/Blip");
    OpenLog();
    EXPECT_THAT(Shown("BattleLogItemView/Name"), testing::StartsWith("Ann"));
    EXPECT_EQ(Play().Count("BattleLogItemView"), 1);
    EXPECT_TRUE(Play().Sees("BattleLogItemView/Defeat"));
    EXPECT_EQ(Team("Defenders/Slot"), (Names{"wyssandra", "korvash", "feskel"}));
    // Ann has won, so her first character has health left and isn't shown as fallen.
    EXPECT_NE(Shown("Attackers/Slot0/Health"), "0");
    Picture("pvp/log");
    Play().Hold("Attackers/Slot0", 1);
    Play().WaitFor("CharacterTooltipView");
    Picture("pvp/log-character");
    // The back key closes the tooltip alone; the log below it stays open.
    Play().Back();
    Play().WaitUntilGone("CharacterTooltipView");
    EXPECT_TRUE(Play().Sees("BattleLogItemView"));
    EXPECT_FALSE(Play().Sees("BattleLog/Blip"));
    WaitUntilSent("hv.pvp.setDefenseLogsSeen");
}

TEST_F(PvpOpponents, WhoIsLeftInTheListLooksAsStrongAfterAWin) {
    // Reads trophies and list at each call, so the second check is made with the count after the
    // win.
    const auto strengths = [&] {
        std::vector<OpponentDifficulty> all;
        const int trophies = Game.Get<PvpModel>()->PvpPlayerProfile()->TrophyNumber;
        for (const auto& opponent : List()->OpponentProfiles)
            all.push_back(MatchedOpponentModel::GetOpponentDifficulty(
                trophies, opponent->TrophyNumber, *Game.Get<IDatabaseService>()->GetConfig<PvpConfig>()));
        return all;
    };
    using enum OpponentDifficulty;
    StartWithTrophies(16);
    OpenPvp();
    OpenList();
    EXPECT_EQ(strengths(), (std::vector{Easy, Easy, Medium, Hard, Hard}));
    Challenge();
    Play().Tap("PvpCasualPreBattleView/Main");
    WinBattle(Game);
    LeaveResults(Game);
    WaitForPvp();
    // The beaten opponent, an easy one, has gone from the front. The other four keep their levels
    // although the player's own trophies have changed.
    EXPECT_EQ(strengths(), (std::vector{Easy, Medium, Hard, Hard}));
}

TEST_F(PvpOpponents, TheLogHasWhatHasHappenedWhileThePlayerIsThere) {
    StartWithTrophies(90);
    OpenPvp();
    Play().Wait(1);
    OnServer([](StandIn::Call& call) {
        const auto attack = std::make_shared<PvpDefenseLogPayload>();
        // The player's own profile serves as the attacker's, since the test needs a valid one and
        // doesn't look at whose it is.
        attack->AttackerProfile = StandIn::PvpProfileOf(call, call.AccountId);
        attack->AttackTime = call.Now;
        attack->PvpCreditsUid = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_PvP);
        call.Own<PvpDefenseLogsState>().DefenseLogs.push_back(attack);
        StandIn::StandingOf(call, call.AccountId).WasAttacked = true;
    });
    // Holds the answer so that the popup can be closed while it is still waiting. The two taps
    // fall on the same spot, and one press of the back key has to be enough for both.
    Game.Server.Faults.Hold("hv.pvp.getDefenseLogs");
    const Vector2 log = Play().CenterOf("BattleLog");
    for (int tap = 0; tap < 2; ++tap)
        Play().TapAt(log);
    Play().WaitFor("PvpCasualBattleLogPopupView/Spinner");
    Play().Back();
    Game.Server.Faults.ReleaseAll();
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("PvpCasualBattleLogPopupView")) << "it doesn't come late";
    OpenLog();
    Play().WaitFor("BattleLogItemView");
    // Nobody tells him of what he has read.
    Game.WaitForAnswers();
    Game.Get<PvPService>()->RefreshBadges();
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("BattleLog/Blip"));
}

TEST_F(PvpOpponents, WhoComesWhileThePlayerIsThereIsInHisNextListAndTheLastRowOpensInSight) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    std::int64_t newcomer = 0;
    OnServer([&](StandIn::Call& call) {
        newcomer = StandIn::CreateAccount(call).Id;
        StandIn::SetAlias(call, newcomer, "Newcomer");
    });
    // Runs as the newcomer, not as the player: he needs a defense team before he can be offered.
    // His first recruited character is enough, and the return ends the search there.
    Game.Server.Run(newcomer, [](StandIn::Call& call) {
        for (const auto& [uid, state] : call.Own<RosterState>().CharacterStates) {
            if (state->Recruited) return StandIn::SetDefenseTeam(call, {uid});
        }
    });
    Play().Tap("Opponent0/Header");
    // Keeps the new list on its way, so the test can look at the time in between: the old
    // opponents can't be challenged, and after closing and opening the view they aren't shown
    // again.
    Game.Server.Faults.Hold("hv.matchmaking.refreshCasual");
    Play().Tap("Refresh");
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("Challenge")) << "the server has another list by now";
    Picture("pvp/new-list");
    Play().Back();
    Play().WaitUntilGone("PvpCasualMatchmakingView");
    Play().Tap("FindOpponent");
    Play().WaitFor("PvpCasualMatchmakingView");
    Play().Wait(0.5);
    EXPECT_FALSE(Play().Sees("Opponent0"));
    // The names are held before the list is released. In the other order they could arrive
    // together with it, and the placeholder might never be seen.
    Game.Server.Faults.Hold("cachedAccountGamerIds");
    Game.Server.Faults.Release("hv.matchmaking.refreshCasual");
    WaitForText("Opponent0/Name", "…");
    Game.Server.Faults.ReleaseAll();
    Play().WaitUntil("he is offered", [&] { return Shown("Opponent0/Name").starts_with("Newcomer"); });

    Play().Tap("Opponent4/Header");
    Play().Wait(0.5);
    Picture("pvp/last-opponent");
    // Taps at the place of the button without scrolling, so it works only if opening the last row
    // has brought the button into sight.
    Play().TapAt(Play().CenterOf("Opponent4/Challenge"));
    Play().WaitFor("PvpCasualPreBattleView");
}

TEST_F(PvpOpponents, TheLogMarksAndCountsTheAttackersWhoFellAndTheirCreditsArePaid) {
    const std::string credits(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_PvP));
    StartWithTrophies(90);
    const std::int64_t owned = Amount(credits);
    OnServer([&](StandIn::Call& call) {
        const auto log = std::make_shared<PvpDefenseLogPayload>();
        log->AttackerProfile = StandIn::PvpProfileOf(call, call.AccountId);
        log->AttackTime = call.Now;
        log->Victory = true;
        log->PvpCreditsUid = credits;
        // The first of the two characters gets -40 and leaves 120 for the second. Health below
        // zero must count as fallen and be shown as 0, which makes one defeated out of two.
        int health = -40;
        for (const auto& [uid, state] : call.Own<RosterState>().CharacterStates | std::views::take(2)) {
            const auto left = std::make_shared<CharacterBattleEndHealthLeft>();
            left->CurrentHealth = std::exchange(health, 120);
            left->MaxHealth = 900;
            log->AttackerCharacters.Set(uid, state);
            log->AttackerHpLeft.Set(uid, left);
        }
        call.Own<PvpDefenseLogsState>().DefenseLogs.push_back(log);
        // The credits are kept apart from the log entry, and are paid when the hub opens, before
        // the log has been looked at.
        const auto won = std::make_shared<PvpDefenseResourceWonPayload>();
        won->Uid = "attack";
        won->ResourceTypeUid = credits;
        won->Amount = 70;
        call.Own<PvpDefenseResourceWonState>().WonResources.push_back(won);
    });
    OpenPvp();
    WaitForAmount(credits, owned + 70);
    OpenLog();
    EXPECT_EQ(Shown("BattleLogItemView/Fallen"), "Enemies defeated: 1");
    EXPECT_TRUE(Play().Sees("BattleLogItemView/Victory"));
    EXPECT_EQ(Shown("Attackers/Slot0/Health"), "0");
    EXPECT_TRUE(Play().Sees("Attackers/Slot0/Defeated"));
    EXPECT_FALSE(Play().Sees("Attackers/Slot1/Defeated"));
    Picture("pvp/log-victory");
}

TEST_F(PvpOpponents, UnsavedDefendersKeepTheirSlots) {
    StartWithTrophies(90);
    OpenPvp();
    OpenDefense();
    // The second tap on Wyssandra takes her out again. The other two stay in slots 1 and 2 instead
    // of moving up.
    for (const char* member : {"wyssandra", "korvash", "feskel", "wyssandra"})
        Play().Tap(std::string("Available/") + member);
    Play().Back();
    Play().WaitUntilGone("PvpCasualDefenseTeamManagementView");
    // Leaving without saving sends nothing to the server, yet the unfinished team is still there
    // when the view is opened again.
    EXPECT_EQ(Game.Server.Journal.Count("hv.pvp.savePvpDefenseTeam"), 0);

    OpenDefense();
    EXPECT_EQ(Team("Team0/Slot"), (Names{"", "korvash", "feskel", "", ""}));
    Play().Tap("Team0/Slot1");
    EXPECT_EQ(Team("Team0/Slot"), (Names{"", "", "feskel", "", ""}));

    Play().Tap("Recommend");
    EXPECT_THAT(Team("Team0/Slot"), testing::Not(testing::Contains(""))) << "Feskel has moved to the front.";
}

TEST_F(PvpOpponents, AListIsFreeOnceAndThenCostsUntilThePeriodIsOver) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    EXPECT_EQ(Shown("Refresh/Cost"), "Free");
    EXPECT_FALSE(Play().Sees("PvpCasualMatchmakingView/Timer"));
    const std::int64_t credits = Amount("credits");
    Play().Tap("Refresh");
    // The cost stands as what is owned over what is asked. The first new list was free and took
    // nothing; the second takes 100, and the next would cost 200.
    WaitForText("Refresh/Cost", fmt::format("{}/100", credits));
    Play().Tap("Refresh");
    WaitForText("Refresh/Cost", fmt::format("{}/200", credits - 100));

    // Moves the first refresh back by a day less 2.5 seconds, in milliseconds. The period thus
    // ends shortly after, about when the player is on the screen before the battle, and the list
    // he returns to must have noticed.
    List()->FirstRefreshTimestamp -= 24 * 3'600'000 - 2500;
    Challenge();
    Play().WaitFor("PvpCasualPreBattleView");
    Settle();
    Play().Back();
    WaitForText("Refresh/Cost", "Free");
    EXPECT_FALSE(Play().Sees("PvpCasualMatchmakingView/Timer"));
}

TEST_F(PvpOpponents, ThoseWhoAreLeftAreOfferedWhenNoMoreCome) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    Play().Back();
    Play().WaitUntilGone("PvpCasualMatchmakingView");
    // Done while the view is closed, so that it is built from two opponents when it opens and has
    // to ask for more. The request is refused, which leaves an error but must not empty the list.
    List()->OpponentProfiles.resize(2);
    Game.Server.Faults.Refuse("hv.matchmaking.match");
    OpenList();
    EXPECT_TRUE(Play().Sees("Opponent1"));
    EXPECT_FALSE(Play().Sees("Opponent2"));
    EXPECT_FALSE(Game.TakeErrors().empty());
}

TEST_F(PvpOpponents, OnlyThoseWhoCanBeFoughtAreOfferedWhateverElseIsUnknownOfThem) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    Play().Back();
    Play().WaitUntilGone("PvpCasualMatchmakingView");
    // Puts a copy of the profile into the list and returns a reference to it. The list owns the
    // copy, so the reference holds as long as the entry isn't replaced.
    const auto change = [&](int index) -> PvpPlayerProfile& {
        const auto copy = std::make_shared<PvpPlayerProfile>(*List()->OpponentProfiles[index]);
        List()->OpponentProfiles[index] = copy;
        return *copy;
    };
    PvpPlayerProfile& odd = change(0);
    // An unknown title, portrait or league costs the first opponent no more than his badge.
    // Without characters, or with one that the design doesn't know, a battle can't be built, so
    // the next two are left out.
    odd.PlayerTitle = odd.PlayerPortrait = odd.League = DataReference("of a newer design");
    change(1).Characters.clear();
    const auto stranger = std::make_shared<BattleEnemyData>();
    stranger->EnemyCharacterRef = DataReference("of a newer design");
    change(2).Characters.back() = stranger;

    OpenList();
    // Five less two leaves three, shown as 0 to 2.
    EXPECT_TRUE(Play().Sees("Opponent2"));
    EXPECT_FALSE(Play().Sees("Opponent3"));
    EXPECT_FALSE(Play().Sees("Opponent0/Badge"));
    // The unknown title goes into the battle's details as it came, instead of being cleared or
    // replaced.
    EXPECT_EQ(
        MakeBattleDetails(FirstOpponent(), *Game.Get<IDatabaseService>())->OpponentProfile->PlayerTitle.Uid,
        "of a newer design");
    Game.TakeErrors();
}

TEST_F(PvpOpponents, AbsurdNumbersOfAnOpponentDoNoHarm) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    Play().Back();
    Play().WaitUntilGone("PvpCasualMatchmakingView");
    // The index lives through the whole loop: opponent 0 gets the largest number and opponent 1
    // the smallest.
    for (int index = 0;
         const int number : {std::numeric_limits<int>::max(), std::numeric_limits<int>::min()}) {
        const auto odd = std::make_shared<PvpPlayerProfile>(*List()->OpponentProfiles[index]);
        List()->OpponentProfiles[index++] = odd;
        odd->TrophyNumber = odd->Level = odd->Rank = number;
        for (auto& member : odd->Characters) {
            // The copied profile still points to the same characters, so each of them is copied as
            // well before its numbers are changed.
            const auto copy = std::make_shared<BattleEnemyData>(*member);
            copy->Level = copy->GearTier = copy->PowerMoveAbilityLevel = copy->PassiveAbilityLevel = number;
            member = copy;
        }
    }
    OpenList();
    Challenge(1);
    Play().WaitFor("PvpCasualPreBattleView");
    Settle();
    Play().Back();
    Play().WaitUntilGone("PvpCasualPreBattleView");
    Challenge(0);
    Play().Tap("PvpCasualPreBattleView/Main");
    // Against the overwhelming opponent a press on the main button brings up a question first;
    // this choice goes on to the battle.
    Play().Tap("ModalTwoChoicesTwoTextsPopupView/Secondary");
    WaitForBattle(Game);
    Game.TakeErrors();
}

TEST_F(PvpOpponents, ARefusedStartCanBeTriedAgainAndLeavingDropsTheScreen) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    Challenge();
    Game.Server.Faults.Refuse(StartBattle, "UnsupportedFailure", 2);
    Play().WaitFor("PvpCasualPreBattleView/Main");
    const auto mayStart = [&] {
        return Play().Get("PvpCasualPreBattleView/Main").GetComponent<Button>()->IsInteractable();
    };
    Play().WaitUntil("it may be started", mayStart);
    for (const std::size_t times : {1, 2}) {
        Play().Tap("PvpCasualPreBattleView/Main");
        // The count is of all requests so far, hence 1 and then 2. Waiting for it first matters:
        // right after the tap the button might still be enabled, and the next wait would pass
        // before the refusal had come.
        WaitUntilSent(StartBattle, times);
        Play().WaitUntil("it is refused", mayStart);
    }
    Play().Back();
    Play().WaitUntilGone("PvpCasualPreBattleView");
    EXPECT_FALSE(Pvp()->ContainChildContext<PvpCasualPreBattleContext>());
    // A team is remembered for an attack that took place; after two refusals there is nothing to
    // remember.
    EXPECT_EQ(PvpPreferences::GetSavedAttackTeamSavedSlot(6), std::nullopt);
    Play().WaitFor("Opponent0");
    Game.TakeErrors();
}

TEST_F(PvpOpponents, TheScreenOpensOnTheTeamOfTheLastAttack) {
    StartWithTrophies(90);
    PvpPreferences::SaveAttackTeamSlotIndex(3);
    OpenPvp();
    OpenList();
    Challenge();
    Play().WaitFor("PvpCasualPreBattleView");
    Settle();
    EXPECT_EQ(Pvp()
                  ->FindChildContext<PvpCasualPreBattleContext>()
                  ->GetBinding<PvPPreBattleModel>()
                  ->CurrentTeamIndex(),
              3);
}

TEST_F(PvpOpponents, TheTutorialsBattleStartsWithoutAScreenAndOnlyOnce) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    const std::int64_t energy = Amount(Energy);
    // The second call comes before the first can have been answered. One request and one unit of
    // energy show that it was ignored.
    for (int tap = 0; tap < 2; ++tap)
        Pvp()->GetBinding<PvpPreBattleService>()->StartBattleImmediate(FirstOpponent());
    WaitForBattle(Game);
    EXPECT_EQ(Game.Server.Journal.Count(StartBattle), 1);
    EXPECT_EQ(Amount(Energy), energy - 1);
}

TEST_F(PvpOpponents, TheTutorialTellsThePowerOfTheTeamThatFights) {
    StartWithTrophies(90);
    const auto teams = Game.Get<PlayerStateService>()->Get<TeamsState>();
    // Empties the first neutral team in the client's state, so the score is 0 as long as that team
    // is the one counted.
    for (const auto& slot : teams->FactionsTeams[PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral)]
                                ->Teams.front()
                                ->CharacterTeamStates)
        slot->Character.reset();
    const auto service = Game.Get<PvPService>();
    EXPECT_EQ(service->GetPlayerTeamPowerScore(), 0);
    int power = 0;
    for (const auto& member : RosterCharacterUtil::GetStrongestCharacterTeam(*Game.Get<RosterModel>()))
        power += member->GetPowerRating();
    std::shared_ptr<TutorialState> tutorials;
    OnServer([&](StandIn::Call& call) {
        // Here the snapshot is changed and not the server's own state, as only the client has to
        // believe that the tutorial is running.
        tutorials = StandIn::Snapshot<TutorialState>(call);
        for (const auto& section : tutorials->SectionStates) {
            if (section->TutorialUid.Uid == StaticDataUids::Tutorial::FtuePvp)
                section->Status = TutorialActiveStatus::Started;
        }
    });
    Game.Get<TutorialModel>()->ApplyStateData(tutorials);
    Game.Get<TutorialModel>()->Begin(StaticDataUids::Tutorial::FtuePvp);
    // With the tutorial running, the score is that of the strongest characters in the roster,
    // although the saved team is still empty.
    EXPECT_EQ(service->GetPlayerTeamPowerScore(), power);
}

TEST_F(PvpOpponents, TheRankedScreenHoldsATeamToItsFaction) {
    StartWithTrophies(90);
    OpenPvp();
    OpenList();
    const auto details = MakeBattleDetails(FirstOpponent(), *Game.Get<IDatabaseService>());
    // The opponent fights for the villains, which holds the player to heroes, as the check of the
    // current faction shows.
    details->FactionUid =
        DataReference(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain)));
    bool hasStarted = false;
    // The context is added and loaded by hand, with a handler that notes the start, so the test
    // doesn't depend on a button that leads to this screen.
    const auto ranked = Pvp()->AddChildContext<PvpPreBattleContext>(
        details, Handler<>(Pvp().Get(), [&] { hasStarted = true; }));
    RuntimeHook::StartCoroutine(ranked->LoadContext());
    Play().WaitFor("PvpPreBattleView");
    Settle();
    EXPECT_EQ(Shown("PvpPreBattleView/Energy"), fmt::format("{}/8", Amount(Energy)));
    const auto model = ranked->GetBinding<PvPPreBattleModel>();
    EXPECT_EQ(model->CurrentFaction(), PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero));
    EXPECT_EQ(model->RequirementModels.size(), 1);
    Picture("pvp/ranked");

    Play().Tap("PvpPreBattleView/Requirements");
    Play().WaitFor("RequirementDetailView");
    Play().Back();
    Play().WaitUntilGone("RequirementDetailView");
    Play().Tap("PvpPreBattleView/Main");
    Play().WaitUntil("it has started", [&] { return hasStarted; });
    WaitForBattle(Game);
    // The ranked screen leaves the slot that is remembered for casual attacks alone.
    EXPECT_EQ(PvpPreferences::GetSavedAttackTeamSavedSlot(6), std::nullopt);
}

TEST(PvpDifficulty, BothRatiosCountForTheHarderSide) {
    using enum OpponentDifficulty;
    // The bounds themselves count as the harder level: against 100, an opponent of 75 is already
    // medium and one of 125 already hard, while 74 and 124 stay below. A player with 0 has no
    // ratio to go by: any opponent above that is hard, and 0 against 0 is easy.
    for (const auto& [player, opponent, level] : {std::tuple{100, 74, Easy},
                                                  {100, 75, Medium},
                                                  {100, 124, Medium},
                                                  {100, 125, Hard},
                                                  {0, 1, Hard},
                                                  {0, 0, Easy}})
        EXPECT_EQ(PvpDifficultyIndicator::LevelOf(player, opponent, PvpConfig()), level)
            << player << " against " << opponent;
}

}  // namespace
}  // namespace Havrel
