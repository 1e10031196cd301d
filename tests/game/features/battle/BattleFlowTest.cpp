#include <gmock/gmock.h>

#include "battle/rules/BattleController.h"
#include "client-kit/assets/AssetManager.h"
#include "client-kit/assets/BundledReference.h"
#include "data/BattleReportPayload.h"
#include "data/CharacterData.h"
#include "data/CinematicData.h"
#include "data/DefaultStateConfig.h"
#include "data/LivingWorldState.h"
#include "data/MissionData.h"
#include "data/PhaseData.h"
#include "data/ResourceState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/application/Application.h"
#include "engine/application/PlayerSettings.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/cameras/Camera.h"
#include "engine/loop/Time.h"
#include "engine/objects/FindObjects.h"
#include "engine/ui/Canvas.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/board/TileView.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/features/battle/entry/BattleOffer.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/shell/home/HomeContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "models/battle-definitions/TakeMissionDefaults.h"
#include "models/battle/BattleModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldPreBattlePayload.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/resources/ResourceModel.h"
#include "stand-in/campaign/Progress.h"
#include "tests/app/kit/PlayBattle.h"

namespace Havrel {
namespace {

using testing::HasSubstr;

const std::string Energy(PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign));
// Names of server calls, by which the tests set faults and count calls in the server's journal.
const std::string End = "hv.battle.end";
const std::string Restart = "hv.battle.restart";
// The energy that a battle or a replay takes. It has to agree with the mission's data, as the
// balances below are checked against it.
constexpr int Cost = 6;
constexpr auto Normal = MissionDifficulty::Normal;

/// A new player at the hub, for whom the map's first sector is open.
class BattleFlow : public testing::Test {
protected:
    // The game starts first, because the account id and the node come from the running game. The
    // sector is set in the server's state, not in the client's model.
    void SetUp() override {
        Game.Start();
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
            StandIn::LocationStateOf(call, Node().Location()->Uid())->CurrentSectorIndex = 0;
        });
    }

    LivingWorldNodeModel& Node() { return *Game.Get<LivingWorldModel>()->GetNode("node-docks"); }
    LivingWorldMissionModel& FirstMission() { return *Node().Missions().front(); }
    // Looked up at each call and only to be used at the hub, as the home context goes away when a
    // battle opens.
    Ref<PreBattleService> Service() {
        return AppContext::Binder()->FindChildContext<HomeContext>()->GetBinding<PreBattleService>();
    }
    const std::vector<DataReference>& Team() {
        return Game.Get<IDatabaseService>()->GetConfig<DefaultStateConfig>()->TeamCharacters;
    }

    /// The first mission, or another battle in its name.
    BattlePlay& Open(std::string battleUid = {}) { return Open(std::move(battleUid), Team()); }
    // Skips the screens before a battle. Whatever battle is named, the payload keeps the first
    // mission, so that a win counts for that mission. It needs the hub, so a second battle can be
    // opened only after the player is back home.
    BattlePlay& Open(std::string battleUid, const std::vector<DataReference>& team) {
        LivingWorldPreBattlePayload payload;
        // Comes first, so that the fields set below win over anything it fills in.
        TakeMissionDefaults(payload, *FirstMission().GetContentForDifficulty(Normal));
        payload.LivingWorldLocationUid = payload.LocationUid = Node().Location()->Uid();
        payload.Node = &Node();
        payload.MissionUid = *FirstMission().MissionData()->Uid;
        payload.BattleUid =
            battleUid.empty() ? FirstMission().GetContentForDifficulty(Normal)->BattleId.Uid : battleUid;
        payload.FactionUid = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero);
        const auto offer = MakeBattleOffer(payload, *Game.Get<IDatabaseService>());
        Service()->StartBattleImmediate(offer->Details, team, offer->Type);
        return WaitForBattle(Game);
    }

    // What the client believes it has. OnServer gives the server's own figure, and comparing the
    // two shows a payment that only one side has made.
    std::int64_t Held(std::string_view uid) { return Game.Get<ResourceModel>()->GetResourceAmount(uid); }
    // The lambda writes to a local variable, so this relies on Run being done when it returns. A
    // resource that the account lacks counts as 0.
    std::int64_t OnServer(std::string_view uid) {
        std::int64_t amount = 0;
        Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
            amount = call.Own<ResourceState>().Resources.TryGet(uid).value_or(0);
        });
        return amount;
    }
    auto EpisodesTracked() {
        return std::ranges::count(Game.TakeTrackedEvents(), "UpiGameplayEpisode",
                                  &StandIn::CollectedEvent::Name);
    }
    bool IsHome() { return AppContext::Binder()->ContainChildContext<HomeContext>(); }
    // Compares only the beginning of the clip's name, so that a clip with something after the name
    // counts too. The clip is looked at only while its source plays.
    void WaitUntilHeard(std::string_view sound) {
        Game.Play().WaitUntil("it sounds", [&] {
            return std::ranges::any_of(FindComponents<AudioSource>(), [&](const AudioSource* source) {
                return source->IsPlaying() && source->Clip->Name().starts_with(sound);
            });
        });
    }

    TestGame Game;
    const std::string Gems{PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems)};
};

TEST_F(BattleFlow, AMissionIsFoughtWonAndPaid) {
    // Both balances are read before the battle opens, so that the energy it takes and the gems it
    // pays fall between the two readings.
    const auto gems = Held(Gems);
    const auto energy = Held(Energy);
    Open();
    EXPECT_FALSE(IsHome());
    Game.Play().SavePicture("battle/start");

    ASSERT_TRUE(AutoplayBattle(Game));
    // Gives the victory screen time to bring up its stars before they are counted.
    Game.Play().Wait(4);
    Game.Play().SavePicture("battle/victory");
    EXPECT_EQ(Game.Play().Count("VictoryScreen/Star"), 3);
    // Once the battle is decided, the screen may go dark again and the game may be closed without
    // a question, even though the results are still up.
    EXPECT_FALSE(Application::Options().KeepsScreenAwake);
    EXPECT_FALSE(Application::Options().AsksBeforeClosing);

    LeaveResults(Game);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Held(Gems), gems + 20);
    EXPECT_EQ(Held(Energy), energy - Cost);
    EXPECT_EQ(FirstMission().GetStarsForDifficulty(Normal), 3);
    EXPECT_EQ(Game.Get<LivingWorldModel>()->LastPlayedNode.Get(), &Node());
    EXPECT_EQ(EpisodesTracked(), 1);
}

TEST_F(BattleFlow, ArtThatNobodyShowsIsReleasedOnTheWay) {
    // Nothing keeps the returned reference, yet the next line finds the icon still loaded. So it
    // must be the opening of the battle that releases it.
    EXPECT_TRUE(SpriteBundledRef("ability-poison", "icons").LoadSync());
    EXPECT_TRUE(AssetManager::IsLoaded("ability-poison", "icons"));
    Open();
    EXPECT_FALSE(AssetManager::IsLoaded("ability-poison", "icons"));
}

TEST_F(BattleFlow, TakesSwipesPowerMovesAndPressesOnEnemies) {
    BattlePlay& battle = Open("battle-heavy");
    const BattleScene& scene = *FindComponent<BattleScene>();
    const auto pixelOf = [&](Vector2Int cell) {
        const Vector3 point =
            scene.SceneCamera().WorldToScreenPoint(scene.GetGridView().GetPositionForCoordinates(cell));
        return Vector2{point.X, point.Y};
    };
    // A hint is a swap that the rules themselves propose, so the drag is sure to be a legal move.
    // If there is no hint, value() throws and the test fails here.
    const TileSwap move = battle.Battle.FindHint().value();
    // The second argument is the way to go, not the target, hence the difference of the two
    // pixels.
    Game.Play().DragFrom(pixelOf(move.FromCoord), pixelOf(move.ToCoord) - pixelOf(move.FromCoord));
    Game.Play().WaitUntil("the move is taken", [&] { return battle.Model.IsFirstInputMade; });
    WaitForBattle(Game);

    IEnemyModel* const enemy = battle.Model.EnemyTeam.ActiveEnemies().front();
    const Vector3 panel = battle.View.GetCharacterUi(enemy)->GetTransform()->Position();
    const Vector2 onEnemy = battle.View.GetCanvas()->WorldToScreenPoint(panel) + Vector2{0, 40};
    // The same spot is tapped twice: the first tap puts the focus on the enemy, the second takes
    // it off, which leaves null. Model and scene have to agree both times.
    for (IEnemyModel* const focused : {enemy, static_cast<IEnemyModel*>(nullptr)}) {
        Game.Play().TapAt(onEnemy);
        Game.Play().Wait(0.6);
        EXPECT_EQ(battle.Model.FocusedEnemy, focused);
        EXPECT_EQ(scene.FocusedEnemy(), focused);
    }

    const Ref<PlayerCharacterUi> portrait = battle.View.PlayerTeam().Portraits().front();
    // Filled straight in the model, so that the power move is ready without matches having to
    // charge it. The tap then has to spend the charge, while the long press after it opens the
    // tooltip.
    portrait->Model()->Special().Fill();
    Game.Play().Tap(portrait->Name());
    Game.Play().WaitUntil("the charge is spent", [&] { return !portrait->Model()->Special().IsFull(); });
    WaitForBattle(Game);
    Game.Play().Hold(portrait->Name(), 1);
    Game.Play().WaitFor("CharacterTooltipView");
}

TEST_F(BattleFlow, ASpecialTileIsHeard) {
    Open();
    const GridView& board = FindComponent<BattleScene>()->GetGridView();
    // Asked of the board directly, which spares the test from having to make such a tile by
    // matching.
    board.PlaySound(Sound::CrossTileActivated);
    WaitUntilHeard("CrossTileActivated");
}

TEST_F(BattleFlow, ThePauseMenuSwitchesTheSettings) {
    Open();
    const GameSettings::Values& settings = Game.Get<GameSettings>()->Settings;
    const auto switches = [&] {
        // The order has to be that of the names in the loop below, since the loop uses one index
        // for both. The settings are held by reference, so each call reads them as they are now.
        return std::array{settings.MusicEnabled, settings.SfxEnabled, settings.PowerSaverEnabled};
    };
    auto expected = switches();

    Game.Play().Tap("BattleView/Pause");
    for (std::size_t i = 0; const std::string name : {"Music", "Sfx", "PowerSaver"}) {
        Game.Play().Tap("PauseMenu/" + name);
        // The expectation is carried along: after "Music" only the first entry has changed, after
        // "Sfx" the first two. A button that moved a neighbour's setting would fail here.
        expected[i] = !expected[i];
        EXPECT_EQ(switches(), expected) << name;
        ++i;
    }
    Game.Play().SavePicture("battle/pause");
    Game.Play().Tap("PauseMenu/Fight");
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(BattleFlow, FleeingAsksInThePausedBattleAndMayBeThoughtBetterOf) {
    const BattlePlay& battle = Open();
    // A reference, so the checks below see the option as it changes: on in the running battle, off
    // while the pause menu or the last popup is open.
    const bool& closingAsksToo = Application::Options().AsksBeforeClosing;
    EXPECT_TRUE(closingAsksToo);
    Game.Play().Tap("BattleView/Pause");
    EXPECT_FALSE(closingAsksToo);
    Game.Play().Tap("PauseMenu/Flee");
    // Lets the dialog finish opening, as its scale is then expected to be exactly one.
    Game.Play().Wait(0.5);
    Game.Play().SavePicture("battle/flee");
    EXPECT_EQ(Game.Play().Get("ModalTwoChoicesPopupView/Dialog").GetTransform()->LocalScale(),
              Vector3::One());
    // The primary choice is to stay. It leads back to the pause menu and not into the fight, so
    // the battle is still paused until "Fight" is pressed.
    Game.Play().Tap("ModalTwoChoicesPopupView/Primary");
    EXPECT_TRUE(battle.Model.BattlePaused);
    Game.Play().Tap("PauseMenu/Fight");
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_TRUE(closingAsksToo);
    // Who is cut off can't open the menu, but leave.
    ShowConfirmModal(*Game.Get<NavigationManager>(), {.CanBackOut = false});
    Game.Play().WaitFor("ModalConfirmPopupView");
    EXPECT_FALSE(closingAsksToo);
    Game.Play().Tap("ModalConfirmPopupView/Confirm");
    WaitForBattle(Game);
}

TEST_F(BattleFlow, ADoubleTapTakesAHeroOutOfItsSynergyAndBackIn) {
    const auto all = Game.Get<IDatabaseService>()->GetAll<CharacterData>();
    // Takes whichever hero with a synergy comes first, so the test isn't tied to a name. The data
    // has to contain one, as the result is used unchecked.
    const auto first =
        *std::ranges::find_if(all, [](const auto& hero) { return !hero->CharacterSynergyAbilities.empty(); });
    // The key of a synergy is the uid of the partner, so these two stand linked from the start.
    BattlePlay& battle =
        Open("battle-heavy",
             {DataReference(*first->Uid), DataReference(first->CharacterSynergyAbilities.begin()->first)});
    battle.Battle.FillCharges(true);
    WaitUntilHeard("PowerMoveReady");
    WaitForBattle(Game);
    const IBattleCharacterModel& hero = *battle.Model.PlayerTeam.All().front();
    ASSERT_TRUE(hero.IsInSynergyGroup());

    // The first round parts the pair and the second joins it again, so the order of the two values
    // matters.
    for (const bool isLinked : {false, true}) {
        const Vector2 portrait = Game.Play().CenterOf("PlayerPortrait0");
        // Two taps with no wait between them make the double tap. A single tap on a charged
        // portrait uses the power move, so the full charge checked below shows that the taps
        // weren't taken for that.
        Game.Play().TapAt(portrait);
        Game.Play().TapAt(portrait);
        Game.Play().Wait(1);
        WaitForBattle(Game);
        Game.Play().SavePicture(isLinked ? "battle/linked" : "battle/unlinked");
        EXPECT_EQ(hero.IsInSynergyGroup(), isLinked);
        // Not equal, because the sign has to be there exactly when the hero isn't linked.
        EXPECT_NE(Game.Play().Sees("Unlinked"), isLinked);
        EXPECT_TRUE(hero.Special().IsFull());
    }
}

TEST_F(BattleFlow, APlayerWhoHesitatesIsShownAMove) {
    Open();
    const auto isATileStirring = [] {
        return std::ranges::any_of(
            FindComponent<GridView>()->GetGameObject()->GetComponentsInChildren<TileView>(),
            [](const TileView* tile) { return tile->Player->IsPlaying(); });
    };
    // The hint may not come at once: after 1.5 seconds the tiles still have to be calm, and only
    // then is the stirring awaited.
    Game.Play().Wait(1.5);
    EXPECT_FALSE(isATileStirring());
    Game.Play().WaitUntil("a hint shows", isATileStirring);
}

TEST_F(BattleFlow, APauseStopsTheTimeLimitAndItsEndLosesTheBattle) {
    BattlePlay& battle = Open("battle-tessmor");
    // The pause of 3 seconds is longer than the 2 that are left, so a clock that ran on would have
    // ended the battle by the check below.
    battle.Model.TimeRemainingInSeconds = 2;
    Game.Play().Tap("BattleView/Pause");
    Game.Play().Wait(3);
    EXPECT_FALSE(battle.Model.HasBattleEnded());
    Game.Play().Tap("PauseMenu/Fight");
    WaitForResults(Game);
    EXPECT_TRUE(Game.Play().Sees("DefeatScreen"));
}

TEST_F(BattleFlow, ALineThatBlocksHoldsTheBattleUntilItIsTappedAwayAndTheNextWaitsBehindAStory) {
    const auto data = Game.Get<IDatabaseService>()->Get<BattleData>("da3ttkdt");
    // Alters the database's own data, so it has to happen before the battle is opened. The story
    // then stands before the last phase.
    const_cast<PhaseData&>(*data->PhasesData.back()).NarrativeSequencePrePhase =
        DataReference("story-embers");
    BattlePlay& battle = Open("da3ttkdt");
    Game.Play().Tap("AutoPlay");
    // At most 5000 frames of 0.1 seconds, that is 500 seconds of play. If the line never comes,
    // the loop still ends and the check after it fails.
    for (int frame = 0; frame < 5000 && !Game.Play().Sees("SkipBubble"); ++frame)
        Game.Frames().Step(0.1);
    EXPECT_EQ(Game.Play().TextOf("Bubble/Line"), "There he is! Stay together.");
    // The line holds up the playback, which goes on only when the bubble is tapped away.
    EXPECT_FALSE(battle.Playback().IsIdle());
    Game.Play().Tap("SkipBubble");
    // "SkipBubble" closes a spoken line, "Skip" a story. The story is left open for a while before
    // it is skipped, and only afterwards is the boss's answer awaited.
    Game.Play().WaitFor("Skip");
    Game.Play().Wait(3);
    Game.Play().Tap("Skip");
    Game.Play().WaitUntil("the boss answers", [&] {
        // The bubble may not be there yet, so its text is read only once it is seen.
        return Game.Play().Sees("Bubble/Line") &&
               Game.Play().TextOf("Bubble/Line") == "This harbour is mine now.";
    });
}

TEST_F(BattleFlow, StoriesPlayBeforeAWaveAndAfterTheWin) {
    const DataReference story("story-embers");
    const auto data = Game.Get<IDatabaseService>()->Get<BattleData>("battle-lookouts");
    // Three things are set before the battle opens: a story before the last phase, one after the
    // mission is won, and a closing cinematic.
    const_cast<PhaseData&>(*data->PhasesData.back()).NarrativeSequencePrePhase = story;
    auto& mission = const_cast<LivingWorldMission&>(*FirstMission().Mission());
    mission.NarrativeSequenceMissionCompleted = story;
    mission.CinematicEnd = Game.Get<IDatabaseService>()->Get<CinematicData>("cinematic-harbour");

    BattlePlay& battle = Open("battle-lookouts");
    Game.Play().Tap("Speed");
    Game.Play().Tap("AutoPlay");
    for (int frame = 0; frame < 5000 && !Game.Play().Sees("Skip"); ++frame)
        Game.Frames().Step(0.1);
    Game.Play().Wait(2);
    Game.Play().SavePicture("battle/story");
    // The battle was sped up, but the story runs at normal speed and the board takes no moves.
    // After the skip the higher speed has to return without another tap.
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_FALSE(battle.Playback().CanPlayerMoveOnBoard());
    Game.Play().Tap("Skip");
    Game.Play().WaitUntil("the battle is fast again", [] { return Time::Scale() > 1; });

    WinBattle(Game);
    // After the results come the story, then the cinematic, and the hub only after both. The
    // results have to be gone by the time the cinematic shows.
    PressOnResults(Game, "Continue");
    Game.Play().WaitFor("Skip");
    Game.Play().Wait(2);
    EXPECT_FALSE(IsHome());
    Game.Play().Tap("Skip");
    Game.Play().WaitFor("CinematicView");
    EXPECT_FALSE(Game.Play().Sees("VictoryScreen"));
    WaitUntilBattleIsLeft(Game);
    EXPECT_TRUE(IsHome());
}

TEST_F(BattleFlow, AWonMissionEndsOnItsCinematicTheFirstTime) {
    const_cast<LivingWorldMission&>(*FirstMission().Mission()).CinematicEnd =
        Game.Get<IDatabaseService>()->Get<CinematicData>("cinematic-harbour");
    Open();
    WinBattle(Game);
    PressOnResults(Game, "Continue");
    Game.Play().WaitFor("CinematicView/Skip");
    Game.Play().Wait(2);
    Game.Play().SavePicture("battle/cinematic");
    EXPECT_FALSE(IsHome());
    WaitUntilBattleIsLeft(Game);
    EXPECT_TRUE(IsHome());

    // The same mission won once more: now the results lead to the hub, with no cinematic on the
    // screen.
    Open();
    WinBattle(Game);
    PressOnResults(Game, "Continue");
    Game.Play().WaitUntil("the hub is back", [&] { return IsHome(); });
    EXPECT_FALSE(Game.Play().Sees("CinematicView"));
}

TEST_F(BattleFlow, AReplayIsPaidForAndBeginsAfresh) {
    // Copies health and main attack of each hero as plain numbers, so that they can be compared
    // after the first battle is gone. Health lost in that battle must not carry over into the
    // replay.
    const auto statsOf = [](const BattlePlay& battle) {
        std::vector<int> stats;
        for (const IBattleCharacterModel* const hero : battle.Model.PlayerTeam.All())
            stats.insert(stats.end(), {hero->Health().Current(), hero->GetStat(hero->MainAttackStat())});
        return stats;
    };
    const auto stats = statsOf(Open("battle-foreman"));
    ASSERT_TRUE(AutoplayBattle(Game));
    // Read from the server after the first battle has been paid for. Later the client's figure has
    // to be this less one price, so the replay's cost must have reached the client.
    const auto energy = OnServer(Energy);
    const auto gems = Held(Gems);

    PressOnResults(Game, "Replay");
    Game.Play().WaitUntilGone("VictoryScreen");
    // The autoplay choice is stored under this key and outlasts a battle. It is removed before the
    // second battle is awaited, so that this one doesn't begin to play itself and change the stats
    // compared next.
    PlayerSettings::DeleteKey("CampaignAutoPlayEnabled");
    const BattlePlay& second = WaitForBattle(Game);
    EXPECT_EQ(statsOf(second), stats);
    EXPECT_TRUE(second.Model.HasPreviouslyWonBattle);
    EXPECT_EQ(Held(Energy), energy - Cost);

    WinBattle(Game);
    EXPECT_EQ(Held(Gems), gems) << "only the first win gives gems";
    const auto& spending = Game.Get<QuestsModel>()->AllQuestModelsById()["daily-energy"]->Progress();
    // Both payments count towards the quest, the start and the replay: 2 times 6 is 12.
    EXPECT_EQ(spending.GetPoints(), 2 * Cost);
}

TEST_F(BattleFlow, WhatAWinHasBroughtComesAlsoAfterAReplayThatIsGivenUp) {
    const_cast<LivingWorldMission&>(*FirstMission().Mission()).CinematicEnd =
        Game.Get<IDatabaseService>()->Get<CinematicData>("cinematic-harbour");
    Open();
    WinBattle(Game);
    // The cinematic that the win has earned doesn't play when a replay is chosen. It has to be
    // kept until the player leaves, even if that is by fleeing from the replay.
    PressOnResults(Game, "Replay");
    Game.Play().WaitUntilGone("VictoryScreen");
    WaitForBattle(Game);
    FleeBattle(Game);
    Game.Play().WaitFor("CinematicView/Skip");
    WaitUntilBattleIsLeft(Game);
}

TEST_F(BattleFlow, NobodyLeavesWhileAReplayIsPaidForAndARefusalIsTold) {
    Open();
    WinBattle(Game);
    // Read before both attempts, so that the single price checked at the end also shows that the
    // refused one cost nothing.
    const auto energy = Held(Energy);
    Game.Server.Faults.Refuse(Restart);
    PressOnResults(Game, "Replay");
    Game.Play().WaitUntil("it is told", [&] { return Game.Popups.Modals.size() == 1; });
    EXPECT_FALSE(Game.TakeErrors().empty());

    // While the answer is held back, neither "Continue" nor the back key may lead home. After the
    // release, the replay has to begin as if they had never been pressed.
    Game.Server.Faults.Hold(Restart);
    PressOnResults(Game, "Replay");
    PressOnResults(Game, "Continue");
    Game.Play().Back();
    Game.Server.Faults.ReleaseAll();
    Game.Play().WaitUntilGone("VictoryScreen");
    WaitForBattle(Game);
    EXPECT_EQ(Held(Energy), energy - Cost);
}

TEST_F(BattleFlow, EnergyForAReplayIsPaidOnceWhenItsAnswerIsLost) {
    constexpr const char* Purchase = "hv.upsells.resource";
    // Leaves the account just enough for one battle. The game is started anew so that the client
    // learns of it; opening the battle then brings the energy to 0, and a replay has to offer a
    // purchase.
    Game.Server.Run(Game.AccountId(),
                    [](StandIn::Call& call) { call.Own<ResourceState>().Resources.Set(Energy, Cost); });
    Game.Start();
    Open();
    WinBattle(Game);
    PressOnResults(Game, "Replay");
    Game.Server.Faults.Hold(Purchase);
    Game.Play().Tap("UpsellPopupView/Buy");
    // The fault holds the answer and not the purchase itself. When the connection is then cut, the
    // server has sold the energy but the client hasn't heard of it.
    Game.Play().WaitUntil("it is carried out", [&] { return Game.Server.Faults.IsHolding(); });
    Game.Server.HangUp();
    Game.Play().WaitUntil("it is told", [&] { return !Game.Popups.Modals.empty(); });
    Game.Server.Faults.ReleaseAll();
    Game.Popups.Confirm();

    PressOnResults(Game, "Replay");
    // Pressing again doesn't buy a second time. It makes the game start over, which is the second
    // bootstrap, and so the client takes up the server's figure.
    Game.Play().WaitUntil("it begins anew", [&] { return Game.StartUp().BootstrapAttemptNb() == 2; });
    Game.WaitUntilStarted();
    EXPECT_EQ(Game.Server.Journal.Count(Purchase), 1u);
    EXPECT_EQ(Held(Energy), OnServer(Energy));
    Game.TakeErrors();
}

TEST_F(BattleFlow, ADefeatEarnsNoStarsButAnotherTryAndSuggestsWhereToGo) {
    Open();
    LoseBattle(Game);
    // Read after the defeat, so that the difference is the price of the second try alone.
    const auto energy = Held(Energy);
    PressOnResults(Game, "Replay");
    Game.Play().WaitUntilGone("DefeatScreen");
    WaitForBattle(Game);
    EXPECT_EQ(Held(Energy), energy - Cost);

    LoseBattle(Game);
    Game.Play().Wait(1);
    Game.Play().SavePicture("battle/defeat");
    EXPECT_FALSE(Game.Play().Sees("Proposals"));
    // The suggestion on the defeat screen is a way out too, and it has to lead to the hub without
    // the mission counting as completed.
    Game.Play().Tap("DefeatScreen/Suggestion/Go");
    WaitUntilBattleIsLeft(Game);
    EXPECT_TRUE(IsHome());
    EXPECT_FALSE(FirstMission().IsCompleted(Normal));
}

TEST_F(BattleFlow, AnEndThatIsCutOffGoesAgainAndPaysOnce) {
    const auto gems = Held(Gems);
    BattlePlay& battle = Open();
    Game.Server.Faults.HangUpAt(End);
    battle.Battle.Decide(true);
    // The condition also acts: it confirms any popup about the lost connection, as nobody else
    // would and the results might never show.
    Game.Play().WaitUntil("the results show", [&] {
        if (!Game.Popups.Modals.empty()) Game.Popups.Confirm();
        return battle.View.Results().IsShowing();
    });
    // The end has reached the server twice, but the 20 gems are there once, both on the client and
    // on the server.
    EXPECT_EQ(Game.Server.Journal.Count(End), 2u);
    EXPECT_EQ(Held(Gems), gems + 20);
    EXPECT_EQ(OnServer(Gems), gems + 20);
    Game.TakeErrors();
}

TEST_F(BattleFlow, AWinThatTheServerCouldNotSaveCanBeSentAgain) {
    const auto gems = Held(Gems);
    // Nothing lifts the refusal before the win is sent again, so the test counts on it striking a
    // single call.
    Game.Server.Faults.Refuse(End);
    Open().Battle.Decide(true);
    Game.Play().WaitFor("ModalTwoChoicesPopupView/Primary");
    Game.Play().SavePicture("battle/unsaved");
    Game.Play().Tap("ModalTwoChoicesPopupView/Primary");
    WaitForResults(Game);
    EXPECT_EQ(Held(Gems), gems + 20);
    EXPECT_FALSE(Game.TakeErrors().empty());
}

// The server has counted the win, but then says that something went wrong.
TEST_F(BattleFlow, AWinThatWasSavedWithoutAnAnswerPaysOnce) {
    // Makes a change to an answer that writes an error into it. The name is captured by value,
    // since the returned function outlives this call.
    const auto failWith = [](std::string error) {
        return [error](LooseMap& answer) { answer.Set("err", LooseMap{{"error_type", error}}); };
    };
    const auto gems = Held(Gems);
    Game.Server.Faults.Alter(End, failWith("UnsupportedFailure"));
    Open().Battle.Decide(true);
    // With this error the player may send the win again. The server already has it, so the gems
    // must not be paid a second time.
    Game.Play().Tap("ModalTwoChoicesPopupView/Primary");
    WaitForResults(Game);
    EXPECT_EQ(std::pair(Held(Gems), OnServer(Gems)), std::pair(gems + 20, gems + 20));
    LeaveResults(Game);

    const auto energy = OnServer(Energy);
    // With this error there is nothing to send again. The player is told that the win has been
    // counted, and the game starts anew to fetch the true state.
    Game.Server.Faults.Alter(End, failWith("FailedToFindState"));
    Open().Battle.Decide(true);
    Game.Play().WaitUntil("it is told", [&] { return Game.Popups.Modals.size() == 1; });
    EXPECT_THAT(Game.Popups.Modals.front().Description, HasSubstr("has been counted"));
    Game.Popups.Confirm();
    Game.WaitUntilStarted();
    EXPECT_EQ(std::pair(Held(Energy), OnServer(Energy)), std::pair(energy - Cost, energy - Cost));
    EXPECT_TRUE(IsHome());
    Game.TakeErrors();
}

TEST_F(BattleFlow, ARefusedEndShowsTheErrorAndLeadsHomeWithNothing) {
    const auto gems = Held(Gems);
    Game.Server.Faults.Refuse(End, "CantEndBattle");
    Open().Battle.Decide(true);
    // The secondary choice gives the win up: the player gets home without gems, and the server's
    // error is found among the logged ones.
    Game.Play().Tap("ModalTwoChoicesPopupView/Secondary");
    WaitUntilBattleIsLeft(Game);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Held(Gems), gems);
    EXPECT_THAT(Game.TakeErrors(), testing::Contains(HasSubstr("CantEndBattle")));
}

TEST_F(BattleFlow, FleeingInMidCascadeSendsNoEndAndLetsTimeRunAsUsual) {
    BattlePlay& battle = Open();
    // Taken now, because the model is still read after the battle has been left.
    const auto model = battle.Battle.Model();
    Game.Play().Tap("Speed");
    Game.Play().Tap("AutoPlay");
    // Fleeing has to come in the middle of a cascade, while there is still something going on that
    // could finish the battle or keep its speed.
    Game.Play().WaitUntil("gems fly", [&] { return model->IsCascadeActive(); });
    EXPECT_EQ(Time::Scale(), 2);

    FleeBattle(Game);
    WaitUntilBattleIsLeft(Game);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_TRUE(model->BattleReportPayload->HasQuit);
    EXPECT_EQ(Game.Server.Journal.Count(End), 0u);
    EXPECT_EQ(EpisodesTracked(), 1);
    // The choices outlast the battle, although its speed doesn't: index 1 is the double speed that
    // was seen above, while the time scale has gone back to 1.
    EXPECT_EQ(PlayerSettings::GetInt("CampaignAutoPlayEnabled"), 1);
    EXPECT_EQ(PlayerSettings::GetInt("CampaignBattleSpeedIndex"), 1);
}

TEST_F(BattleFlow, AutoplayWaitsForTheGemThatThePlayerStillSlides) {
    BattlePlay& battle = Open();
    const GridView& board = *FindComponent<GridView>();
    const auto pixelOf = [&](Vector2Int cell) {
        return board.GetCamera()->WorldToScreenPoint(board.GetPositionForCoordinates(cell)).XY();
    };
    // Far from where autoplay makes its move
    const Vector2Int cell{battle.Battle.FindHint()->FromCoord.X < 3 ? 5 : 0, 0};
    // The short drag leaves the gem still sliding when autoplay is switched on. A single frame is
    // enough for autoplay to make its move if it doesn't wait for the slide.
    Game.Play().DragFrom(pixelOf(cell), pixelOf(cell + Vector2Int{1, 0}) - pixelOf(cell), 0.05);
    battle.ToggleAutoplay(true);
    Game.Play().Step();
    battle.ToggleAutoplay(false);
    WaitForBattle(Game);
    // Compares exact places: a tile view that was caught halfway by another move would stay beside
    // its cell.
    for (const TilePtr& tile : battle.Battle.Grid().Tiles()) {
        const Vector2Int place = tile->Coordinates();
        EXPECT_EQ(board[place]->GetTransform()->LocalPosition(), GridView::RestingPlace(place))
            << tile->ToString();
    }
}

TEST_F(BattleFlow, MayBeLeftUnderABannerOrABubble) {
    for (const char* const shown : {"PowerMovesBannerVfx/Band", "Bubble/Line"}) {
        SCOPED_TRACE(shown);
        // Opens from the hub in both rounds, so the end of the loop has to bring the player all
        // the way back.
        BattlePlay& battle = Open("da3ttkdt");
        battle.ToggleAutoplay(true);
        for (int frame = 0; frame < 5000 && !Game.Play().Sees(shown); ++frame)
            Game.Frames().Step(0.1);
        ASSERT_TRUE(Game.Play().Sees(shown));
        // As a restart does it, without waiting for a transition.
        AppContext::Binder()->RemoveChildContext<RuntimeBattleContext>();
        // Time for anything the removed battle has left running to show itself before the hub is
        // called back.
        Game.Play().Wait(3);
        Game.Get<IContextSwitches>()->ReturnFromBattleContext(ContextId::MainHub, nullptr, false);
        Game.Play().WaitUntil("the hub is back", [&] { return IsHome(); });
        WaitUntilBattleIsLeft(Game);
    }
}

TEST_F(BattleFlow, ABattleWithoutPhasesLeadsStraightHome) {
    const_cast<BattleData&>(*Game.Get<IDatabaseService>()->Get<BattleData>("battle-thugs"))
        .PhasesData.clear();
    Service()->StartFtueBattleImmediate(Node().Location()->Uid(), *FirstMission().MissionData(), Team(),
                                        PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero), Normal);
    // Two waits in this order, because the player is at the hub to begin with: waiting only for
    // the hub would be satisfied before the battle was even tried.
    Game.Play().WaitUntil("the battle loads", [&] { return !IsHome(); });
    Game.Play().WaitUntil("the player is home", [&] { return IsHome(); });
    EXPECT_THAT(Game.TakeErrors(), testing::Contains(HasSubstr("no phases")));
}

TEST_F(BattleFlow, TheTutorialsBattleOpensWithoutWaitingForTheServer) {
    Game.Server.Faults.Hold("hv.battle.battle.start");
    Service()->StartFtueBattleImmediate(Node().Location()->Uid(), *FirstMission().MissionData(), Team(),
                                        PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero), Normal);
    // The start call is still unanswered at this point, so having left the hub proves that the
    // battle doesn't wait for it.
    Game.Play().Wait(1.5);
    EXPECT_FALSE(IsHome());
    Game.Server.Faults.Release("hv.battle.battle.start");

    WaitForBattle(Game);
    EXPECT_FALSE(Game.Play().Sees("Speed"));
    WinBattle(Game);
    LeaveResults(Game);
    // Even a win in the tutorial's battle leaves the mission open on the map.
    EXPECT_FALSE(FirstMission().IsCompleted(Normal));
}

}  // namespace
}  // namespace Havrel
