// The whole game, played once by real touches. It leaves a picture of each screen in build/pictures/tour.

#include <gmock/gmock.h>

#include "data/EventsState.h"
#include "data/MatchmakingState.h"
#include "data/PlayerProfileState.h"
#include "data/PlayerState.h"
#include "data/PlayerStateRequest.h"
#include "data/PlayerStateResponse.h"
#include "data/StrongholdRosterState.h"
#include "data/constants/StaticDataUids.h"
#include "engine/objects/FindObjects.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/tutorial/TutorialModel.h"
#include "stand-in/tutorial/Tutorials.h"
#include "tests/app/Tourist.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PlayTutorial.h"
#include "tests/app/kit/SetPlayerLevel.h"

namespace Havrel {
namespace {

/// The guild hall is the last to open.
constexpr int LevelThatOpensAll = 5;
constexpr auto Alias = "Robin";
// Typed when the guild is founded and looked for after the next start, as is the greeting below.
constexpr auto GuildName = "Early Larks";
constexpr auto Greeting = "Who joins me against the boss?";

// The start can't go on until these three popups are answered, so it is merely launched here and
// its end is awaited after the last of them. They come in a fixed order: age, terms, sign-in.
void PassTheGates(Tourist& you) {
    you.Launch();
    you.Look("age-gate", "AgeGatePopupView");
    you.Tap("AgeGatePopupView/Overage");
    you.Look("terms", "LegalPopupView");
    you.Tap("LegalPopupView/Accept");
    you.Look("sign-in", "MultiLoginPopupView");
    you.Tap("MultiLoginPopupView/Visitor");
    you.WaitUntilStarted();
}

// Follows the tutorial until the model calls the main one completed. That can happen while the
// claim of the quest is still on its way, so the server's journal has the last word.
void LearnTheGame(Tourist& you) {
    const auto isOver = [&] {
        return you.Get<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain);
    };
    FollowTutorial(you, isOver, you.NextPicture("tutorial"));
    // A step also ends where its pointer has found no button.
    you.Play().WaitUntil("the first quest is claimed",
                         [&] { return you.Server.Journal.Count("hv.quests.claim") == 1; });
}

// Skips ahead by changing the account on the server itself: the client knows nothing of it until
// the new start fetches the state.
void RiseInLevel(Tourist& you) {
    you.Server.Run(you.AccountId(), [](StandIn::Call& call) {
        StandIn::CompleteTutorials(call);
        SetPlayerLevel(call, LevelThatOpensAll);
        // The last one is left to be celebrated.
        --call.Own<PublicPlayerState>().LastClaimedLevelIndex;
    });
    you.Start();
    you.Play().WaitFor("PlayerLevelUpPopupView");
    you.Play().Wait(2.5);
    you.Look("level-up", "PlayerLevelUpPopupView");
    you.Tap("PlayerLevelUpPopupView/Ok");
    you.GoHome();
    you.Look("town", "MainHubView");
}

void WinMissions(Tourist& you) {
    OpenMap(you);
    you.Look("map", "LivingWorldView");
    OpenChapter(you, "node-docks");
    you.Look("chapter", "CampaignView");
    TapOnMap(you, "mission-docks-2");
    you.Look("mission", "CampaignDetailedMissionNodePopupView");
    you.Tap("CampaignDetailedMissionNodePopupView/Start");
    you.Tap("Recommend");
    you.Look("team", "PreBattleView");
    EXPECT_TRUE(you.Fight("PreBattleView", "mission"));
}

void TrainAndEquip(Tourist& you) {
    you.OpenTab("Roster");
    you.Look("heroes", "Cards/korvash");
    you.Tap("Cards/korvash");
    you.Look("hero", "CharacterManagementView/Header");
    const int level = you.Hero().Level();
    // A short tap trains at once, while holding the button for 0.8 seconds opens the menu.
    you.Play().Hold("QuickTrain", 0.8);
    you.Look("training", "TrainMenu");
    you.Tap("TrainMenu/Train");
    you.Play().WaitUntil("the hero has risen", [&] { return you.Hero().Level() > level; });

    // Read after the hero has risen, so that the change waited for below comes from the gear.
    const std::string power = you.Read("Gear/Power");
    you.Tap("Slot1");
    you.Look("gear", "SlotInfo");
    you.Tap("SlotInfo/Action");
    you.Play().WaitUntil("the gear tells", [&] { return you.Read("Gear/Power") != power; });
    you.Tap("Footer/PowerMove");
    you.Look("power-move", "SpecialMoves");
}

void Summon(Tourist& you) {
    you.OpenTab("Recruit");
    you.Look("summons", "GachaView/Summon1");
    you.Tap("GachaView/Summon1");
    you.Look("capsule", "GachaOpeningSequenceView/Open");
    you.Tap("GachaOpeningSequenceView/Tap");
    you.Play().WaitFor("CharacterRevealView");
    you.Play().Wait(2);
    you.Look("summoned", "CharacterRevealView");
    you.Tap("BottomNavigationBarView/Close");
}

void BuyTonics(Tourist& you) {
    // Taken before the purchase; the exact gain isn't checked, so the size of the pack can change.
    const std::int64_t tonics = you.Amount("tonic-small");
    you.OpenTab("Shop");
    you.Look("shop", "ItemShopView/small-tonics");
    you.Tap("ItemShopView/small-tonics/Buy");
    you.Tap("ModalConfirmPopupView/Confirm");
    EXPECT_GT(you.Amount("tonic-small"), tonics);
    you.GoHome();
    you.Tap("MainHubView/Inventory");
    you.Look("inventory", "InventoryView");
}

void ClaimQuests(Tourist& you) {
    you.Enter("Quests");
    you.Tap("QuestsView/Tabs/Basic");
    you.Look("quests", "daily-shopping/Claim");
    const std::int64_t gems = you.Amount("gems");
    you.Tap("daily-shopping/Claim");
    you.Look("reward", "RewardPopupView");
    // The reward popup lies over the quests, so it is cleared away before the next tab is touched.
    you.TakeRewards();
    EXPECT_GT(you.Amount("gems"), gems);

    you.Tap("QuestsView/Tabs/BattlePass");
    you.Tap("pass-wins/Claim");
    you.TakeRewards();
}

void ClaimATierOfThePass(Tourist& you) {
    you.Enter("BattlePass");
    you.Look("battle-pass", "Tier1/Claim");
    you.Tap("Tier1/Claim");
    you.TakeRewards();
}

void PlayAnEvent(Tourist& you) {
    you.Enter("Events");
    you.Look("events", "ThematicEventView/tessmor-wreck");
    you.GoHome();
    you.Enter("Challenges");
    you.Look("challenges", "ChallengeEventView/drill-yard");
    you.Tap("drill-yard");
    you.Look("challenge", "Path/Mission1");
    you.Tap("Mission1/Node");
    you.Look("challenge-mission", "EventMissionPopupView/Start");
    you.Tap("EventMissionPopupView/Start");
    EXPECT_TRUE(you.Fight("PreBattleView"));
}

void CollectTheMail(Tourist& you) {
    const std::int64_t gems = you.Amount("gems");
    you.Enter("Mail");
    you.Look("mail", "MailBoxView/Media");
    you.Tap("MailBoxView/ClaimAll");
    you.TakeRewards();
    EXPECT_GT(you.Amount("gems"), gems);
}

void ManTheLighthouse(Tourist& you) {
    you.OpenTab("Roster");
    you.Tap("RostersView/Tabs/Strongholds");
    you.Tap("lighthouse/Start");
    you.Look("strongholds", "lighthouse/SpeedUp");
    you.Tap("StrongholdList/lighthouse/Name");
    you.Look("stronghold", "Level/LevelUp");
}

void FightADuel(Tourist& you) {
    you.Enter("Pvp");
    you.Play().Wait(3);
    you.Look("arena", "PvpCasualMainView");
    you.Tap("FindOpponent");
    you.Fill("ChangeGamerIdPopupView/Alias/Input", Alias);
    you.Look("name", "ChangeGamerIdPopupView");
    you.Tap("ChangeGamerIdPopupView/Confirm");
    you.Look("opponents", "Opponent0");
    // An entry that is folded shows no Challenge button, and a tap on its header opens it. For an
    // open one the tap is left out, since it could fold it again.
    if (!you.Play().Sees("Opponent0/Challenge")) you.Tap("Opponent0/Header");
    you.Tap("Opponent0/Challenge");
    you.Look("duel-team", "PvpCasualPreBattleView");
    // Won or lost, the way leads back to the arena, so the result is left unchecked, unlike that
    // of the mission.
    you.Fight("PvpCasualPreBattleView", "duel");
    you.Play().WaitFor("PvpCasualMainView");
    you.Tap("PvpCasualMainView/Leaderboard");
    you.Look("ranking", "PvPLeaderboardView/Lines/Item");
}

void FoundAGuild(Tourist& you) {
    you.Enter("Guild");
    you.Tap("Main/Find");
    you.Look("guilds", "Browser/Guilds/GuildEntry");
    you.Tap("Browser/Create");
    you.Fill("GuildEditView/Alias/Input", GuildName);
    you.Fill("GuildEditView/Description/Input", "Up before the sun.");
    you.Look("founding", "GuildEditView");
    you.Tap("GuildEditView/Confirm");
    you.Tap("GuildWelcomePopupView/Confirm");

    you.Tap("Main/OpenChat");
    you.Tap("Chat/Agree");
    you.Fill("Chat/Input", Greeting);
    you.Tap("Chat/Send");
    you.Look("chat", "Chat/OwnBubble/Text");
}

void Raid(Tourist& you) {
    you.Enter("Guild");
    you.Look("guild-hall", "Raid/Fight");
    const std::string health = you.Read("Raid/Health");
    you.Tap("Raid/Fight");
    you.Fight("PreBattleView", "raid");
    // The label can be missing while the battle gives way to the guild hall, so Sees is asked
    // first, and TextOf is called just when there is something to read. Any other text counts as
    // hurt, as the label isn't read as a number.
    you.Play().WaitUntil("the boss is hurt", [&] {
        return you.Play().Sees("Raid/Health") && you.Play().TextOf("Raid/Health") != health;
    });
}

void SwitchTheMusicOff(Tourist& you) {
    you.Tap("TopBarView/Portrait");
    you.Look("profile", "PlayerProfileView");
    you.Tap("PlayerProfileView/Tabs/Settings");
    // A single tap flips the switch, so this relies on the music being on; ComeBack expects to
    // find it off after the start.
    you.Tap("PlayerProfileView/Music");
    you.Look("settings", "PlayerProfileView/Music");
}

// Compares the game before and after a new start. WhatIsShown is read first at the very beginning,
// where the stop before has left the player in the town, so he has to go home again before the
// second reading.
void ComeBack(Tourist& you) {
    const std::int64_t account = you.AccountId();
    const std::string shown = you.WhatIsShown();
    const std::string belongings = you.OnClient();
    you.Frames().SetPaused(true);
    you.Start();
    EXPECT_EQ(you.AccountId(), account);
    EXPECT_EQ(you.OnClient(), belongings);
    EXPECT_FALSE(you.Get<GameSettings>()->Settings.MusicEnabled);
    EXPECT_FALSE(you.Get<TutorialModel>()->IsInTutorial());

    you.GoHome();
    you.Look("back-in-town", "MainHubView");
    EXPECT_EQ(you.WhatIsShown(), shown);
    you.Enter("Guild");
    EXPECT_EQ(you.Read("Main/Guilded/Name"), GuildName);
    you.Tap("Main/OpenChat");
    EXPECT_EQ(you.Read("Chat/OwnBubble/Text"), Greeting);
}

// The name goes into the trace of a failed check. Play is a plain function pointer, which lets the
// table below be constexpr.
struct Stop {
    const char* Name;
    void (*Play)(Tourist&);
};

/// Each begins in the town.
constexpr Stop Stops[] = {
    {"a new level", RiseInLevel},
    {"the campaign", WinMissions},
    {"training and gear", TrainAndEquip},
    {"a summon", Summon},
    {"a purchase", BuyTonics},
    {"quests", ClaimQuests},
    {"the battle pass", ClaimATierOfThePass},
    {"an event", PlayAnEvent},
    {"the mail", CollectTheMail},
    {"a stronghold", ManTheLighthouse},
    {"the arena", FightADuel},
    {"a guild", FoundAGuild},
    {"a raid", Raid},
    {"the settings", SwitchTheMusicOff},
    {"the next start", ComeBack},
};

// Plays the stops in one game, each on the account that the former has left. Their order matters:
// Raid needs the guild from FoundAGuild, and ComeBack looks for that guild, its greeting and the
// music switched off.
TEST(Tour, ANewPlayerSeesItAllAndFindsItAgain) {
    Tourist you;
    // Set before the launch, as the very first popups and the tutorial are to be touched by the
    // tour itself and not passed over.
    you.ScriptsPopups = false;
    you.SkipsTutorials = false;
    you.ShowsShellPopups = true;
    you.BeginAlbum("tour");
    PassTheGates(you);
    LearnTheGame(you);
    you.GoHome();
    for (const Stop& stop : Stops) {
        SCOPED_TRACE(stop.Name);
        stop.Play(you);
        you.GoHome();
        // Compared after each stop, so that a difference is reported under the name of the stop
        // that made it.
        EXPECT_EQ(you.OnClient(), you.OnServer());
    }
}

/// How many objects are alive after a look into every tab and building.
std::size_t WalkARound(Tourist& you) {
    you.WalkAround();
    return FindComponents<Transform>(true).size();
}

TEST(Tour, RoundsThroughTheTownLeaveNoObjectsBehind) {
    Tourist you;
    you.Prepare({}, LevelThatOpensAll,
                [](StandIn::Call& call) { WinMissionsBefore(call, "mission-docks-2"); });
    // The first fills the pools.
    WalkARound(you);
    const std::size_t objects = WalkARound(you);
    // Fewer objects are fine, more are not: with 500 after the second round, 501 after the third
    // would fail.
    EXPECT_LE(WalkARound(you), objects);
}

/// Has the server send the player's state without all that a state may lack.
void LeaveOutWhatIsOptional(StandIn::Commands& commands) {
    // The former answer is copied out before AddText puts the new one in its place; looked up
    // later, it would be the new handler, which would call itself without end.
    const auto answer = commands.Find(CommandOf<PlayerStateRequest>::Name)->Answer;
    commands.AddText<PlayerStateRequest>([answer](StandIn::Call& call, std::string_view request) {
        // The former answer wants the shape of a raw command, so the text goes back into a list of
        // chunks under "data", here a single one. Its reply has the same shape and is joined
        // before it is parsed.
        const LooseMap whole = answer(call, {{"data", LooseList{request}}});
        std::string text;
        for (const LooseValue& chunk : *whole.Find("data")->If<LooseList>())
            text += *chunk.If<std::string>();

        auto response = StandIn::FromDocumentText<PlayerStateResponse>(text);
        // The changes below touch a response freshly parsed from text, so the server's own account
        // keeps all its parts.
        const auto state = std::make_shared<PlayerState>(*response.PlayerState);
        state->StrongholdRosterState = nullptr;
        state->MatchmakingState = nullptr;
        state->EventsState->BattlePassEventState = nullptr;
        PlayerProfileState& profile = *state->PlayerProfileState;
        profile.Portraits = profile.Titles = profile.Frames = std::nullopt;
        PublicPlayerState& shown = *state->PublicPlayerState;
        shown.PlayerTitle = shown.PlayerPortrait = shown.PlayerFrame = std::nullopt;
        response.PlayerState = state;
        return StandIn::ToDocumentText(response);
    });
}

TEST(Tour, LeadsEverywhereWithoutThePartsThatAnAccountMayLack) {
    Tourist you;
    // Replaced before Prepare, so that the first state the client receives already lacks the
    // parts.
    LeaveOutWhatIsOptional(you.Server.Commands);
    you.Prepare({}, LevelThatOpensAll, [](StandIn::Call& call) { WinFirstMissions(call, 1); });
    you.WalkAround();
    // A look into the buildings doesn't go as far as the opponents, so the arena is played up to
    // the first of them, on an account sent without its MatchmakingState.
    you.Enter("Pvp");
    you.Tap("FindOpponent");
    you.Fill("ChangeGamerIdPopupView/Alias/Input", Alias);
    you.Tap("ChangeGamerIdPopupView/Confirm");
    you.Play().WaitFor("Opponent0");
}

}  // namespace
}  // namespace Havrel
