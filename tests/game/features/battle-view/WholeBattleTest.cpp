/*
 * Plays sample battles through the rules and the screen together and checks that what is drawn
 * agrees with the model. A command given to the battle changes the model at once, while the
 * display catches up over many frames; so a test issues commands, calls Settle, and only then
 * expects Differences to be empty. Tests that drive the rules directly open a command scope in a
 * block of its own, so that it closes before Settle or PlayUntil runs. What can be seen only
 * midway is sampled through the EachFrame hook, usually into a counter or a set that is checked
 * afterwards.
 */
#include <gmock/gmock.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/abilities/StatusEffects.h"
#include "battle/rules/turns/EnemyTurn.h"
#include "data/AddChargeEffect.h"
#include "data/BattleData.h"
#include "data/BattleReportPayload.h"
#include "data/GameObjectDataRef.h"
#include "data/LockdownEffect.h"
#include "data/PhaseData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/SpriteDataRef.h"
#include "data/TileManipulationMechanic.h"
#include "data/TileSettings.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/objects/FindObjects.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/board/TileView.h"
#include "game/features/battle-view/stage/MorvokhPhase3IntroEventReceiver.h"
#include "game/features/battle-view/stage/WaveTransitionView.h"
#include "game/services/graphics/scene/LayerOrderingByZPositionComponent.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/theme/Theme.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/battle/raid-boss/RaidBossModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "models/battle/teams/SynergyGroupModel.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/game/features/battle-view/kit/BattleOnScreen.h"

namespace Havrel {
namespace {

using testing::IsEmpty;

/// Checks the screen after each command. Raids go on for longer than a test should.
void Autoplay(BattleOnScreen& game, int mostSteps) {
    // The opening of the battle has to be shown in full before the first comparison, or the screen
    // would still lag behind the model.
    game.Settle();
    for (int step = 0; step < mostSteps && !game.Model().HasBattleEnded(); ++step) {
        // A failed assertion leaves only this function, so a caller that loops over battles still
        // goes on to its next one.
        ASSERT_THAT(game.Differences(), IsEmpty()) << "before step " << step;
        ASSERT_TRUE(game.Battle.AutoplayStep());
        game.Settle();
    }
    // Holds for both ways out of the loop: an outcome must be there if the battle has ended, and
    // must be absent if the step limit came first.
    EXPECT_EQ(game.Outcome.has_value(), game.Model().HasBattleEnded());
}

// The parameter is the index of the first battle to play; each test then strides through the list
// by Shares, so one instance covers several battles.
class EverySampleBattle : public testing::TestWithParam<int> {
public:
    // Serves both as the stride of the loops and as the number of instances. The two must stay
    // equal, or battles would be skipped or played twice.
    static constexpr int Shares = 4;
};

TEST_P(EverySampleBattle, ShowsWhatTheRulesHaveDecidedAndNeverHangs) {
    const auto uids = SampleBattleUids();
    // With four shares, share 1 plays battles 1, 5, 9 and so on. A share that starts beyond the
    // end of the list plays nothing and passes.
    for (auto i = static_cast<std::size_t>(GetParam()); i < uids.size(); i += Shares) {
        SCOPED_TRACE(uids[i]);
        // The index is also the seed. The two tests below add 100 and 200 to it, so the same
        // battle runs there with another seed.
        BattleOnScreen game(uids[i], static_cast<int>(i));
        // Ten frames to the second leave far fewer frames to step through, which makes 40 steps
        // for each battle affordable.
        game.FrameSeconds = 0.1;
        Autoplay(game, 40);
    }
}

TEST_P(EverySampleBattle, DoesSoAtSixtyFramesASecond) {
    const auto uids = SampleBattleUids();
    for (auto i = static_cast<std::size_t>(GetParam()); i < uids.size(); i += Shares) {
        SCOPED_TRACE(uids[i]);
        BattleOnScreen game(uids[i], 100 + static_cast<int>(i));
        // Keeps the default frame length, so each step takes many more frames than above; hence 10
        // steps in place of 40.
        Autoplay(game, 10);
    }
}

/// With the next command as soon as the board takes one, whatever is still being shown.
TEST_P(EverySampleBattle, PlayedInHasteItIsRightInTheEnd) {
    // Comes first because the setup and the heroes' builds are made from the sample design before
    // there is a BattleOnScreen.
    UseSampleDesign();
    const auto uids = SampleBattleUids();
    for (auto i = static_cast<std::size_t>(GetParam()); i < uids.size(); i += Shares) {
        SCOPED_TRACE(uids[i]);
        BattleSetup setup = SampleBattleSetup(uids[i], 200 + static_cast<int>(i));
        // Short statuses, and gems that change
        setup.Heroes[0] = BuildOf(*SampleBattleDesign(), "tumbrik", 20);
        setup.Heroes[1] = BuildOf(*SampleBattleDesign(), "poltrane", 20);
        BattleOnScreen game(std::move(setup));
        game.FrameSeconds = 0.05;
        game.Settle();
        for (int command = 1; command <= 60 && !game.Model().HasBattleEnded(); ++command) {
            // Waits only until the board accepts a move, not until the playback is idle, so
            // commands pile up behind what is being shown.
            game.PlayUntil([&] { return game.Playback.CanPlayerMoveOnBoard(); });
            ASSERT_TRUE(game.Battle.AutoplayStep());
            // Compares after commands 4, 8, 12 and so on. In between, the screen may rightly lag
            // behind the model, so a comparison would mean nothing there.
            if (command % 4 != 0) continue;
            game.Settle();
            ASSERT_THAT(game.Differences(), IsEmpty()) << "after command " << command;
        }
    }
}

// The upper bound is left out of the range, so the instances get 0, 1, 2 and 3.
INSTANTIATE_TEST_SUITE_P(InShares, EverySampleBattle, testing::Range(0, EverySampleBattle::Shares));

TEST(WholeBattle, KeepsAnEnemyThatSticksOutOverItsColumns) {
    const BattleOnScreen game("battle-thugs");
    // A figure three columns wide that starts at column 5 must stand where one of two columns
    // would: the part that sticks out may not shift it.
    EXPECT_EQ(game.Scene.GetPosition({.Row = 0, .Column = 5, .Span = 3}).X,
              game.Scene.GetPosition({.Row = 0, .Column = 5, .Span = 2}).X);
}

TEST(WholeBattle, GoesOnWhenNoEffectCanBeLoaded) {
    for (const char* const uid : {"battle-carnival", "cx4iu534"}) {
        SCOPED_TRACE(uid);
        BattleOnScreen game(uid);
        // Every effect is given a loader that returns an empty asset. This happens before Autoplay
        // first settles, so the opening too is played without them.
        for (const std::string& name : AssetCatalog::NamesIn("effects"))
            AssetCatalog::Add("effects", name, [](const AssetRecipe&) { return Asset(); });
        game.FrameSeconds = 0.1;
        Autoplay(game, 40);
    }
}

TEST(WholeBattle, GoesOnWhenNoEffectTellsThatItIsFarEnough) {
    for (const char* const uid : {"battle-carnival", "cx4iu534"}) {
        SCOPED_TRACE(uid);
        BattleOnScreen game(uid);
        // Holds on to the timelines for the whole run, so that the very objects stripped below
        // stay alive while the battle plays.
        std::vector<std::shared_ptr<const TimelineAsset>> bare;
        for (const std::string& name : AssetCatalog::NamesIn("effects")) {
            if (const auto timeline = TimelineAssetBundledRef(name, "effects").LoadSync())
                bare.push_back(timeline);
        }
        // Without this the test would pass even if no timeline had been found and nothing had been
        // stripped.
        ASSERT_FALSE(bare.empty());
        // Loaded timelines are handed out as const, hence the cast. With its markers gone, an
        // effect plays but gives no signal along the way, and the battle must go on regardless.
        for (const auto& timeline : bare)
            const_cast<TimelineAsset&>(*timeline).Markers.clear();
        game.FrameSeconds = 0.1;
        Autoplay(game, 40);
    }
}

TEST(WholeBattle, ShowsTheClonesOfABossOnlyAfterItsIntroduction) {
    BattleOnScreen game("cx4iu534");
    int framesAlone = 0;
    game.EachFrame = [&] {
        const auto* const intro =
            game.Scene.GetGameObject()->GetComponentInChildren<MorvokhPhase3IntroEventReceiver>();
        // Only frames in which the introduction exists and is still running count; before and
        // after it the number of enemies is not checked here.
        if (!intro || intro->IsIntroductionDone()) return;
        // The picture is taken once, on the 40th such frame, while the boss must still stand
        // alone.
        if (++framesAlone == 40) game.Player.SavePicture("battle-hud/gathering");
        EXPECT_EQ(game.Scene.GetEnemyElementModels().size(), 1u);
    };
    game.Settle();
    // Proves that the introduction really ran, and for long enough to reach the picture; otherwise
    // the check within the hook might never have been made.
    EXPECT_GT(framesAlone, 40);
    EXPECT_EQ(game.Scene.GetEnemyElementModels().size(), 3u);
    game.Player.SavePicture("battle-hud/clones");
}

TEST(WholeBattle, GemsCatchTheLightOfThoseThatBurnAndNoneStaysLit) {
    BattleOnScreen game("battle-thugs", 3);
    game.Settle();
    const GridView& board = game.Scene.GetGridView();
    // From the left, the right, above and below
    const auto litSides = [&](Vector2Int cell) {
        std::string sides;
        for (const auto& side : board[cell]->Relief)
            sides += side->IsActive() ? 'x' : '-';
        return sides;
    };
    GameObject* const lamp = GameObject::Create("Lamp");
    lamp->AddComponent<SpriteRenderer>();
    lamp->AddComponent<CustomLight2D>();
    // The lamp stands in cell {3, 2}, and the four expectations below follow from that. Cell {3,
    // 1} is lit from below and {3, 3} from above, so rows count downwards. Cell {4, 3} lies
    // diagonally off and is lit from the left and from above. Cell {0, 2}, three columns away, is
    // out of reach.
    lamp->GetTransform()->SetPosition(board.GetPositionForCoordinates({3, 2}));
    // The reliefs need a frame to take notice of the new light.
    game.Player.Step();
    EXPECT_EQ(litSides({3, 1}), "---x");
    EXPECT_EQ(litSides({3, 3}), "--x-");
    EXPECT_EQ(litSides({4, 3}), "x-x-");
    EXPECT_EQ(litSides({0, 2}), "----");
    // Must go before the battle is played: it would count among the burning lights and keep the
    // gems around it lit.
    Destroy(lamp);

    std::size_t mostLights = 0;
    // Lights burn out before a step has settled, so their greatest number has to be caught frame
    // by frame.
    game.EachFrame = [&] { mostLights = std::max(mostLights, CustomLight2D::Burning().size()); };
    for (int step = 0; step < 5 && game.Battle.AutoplayStep(); ++step) {
        game.Settle();
        // Leaves time after the playback for the last lights to go out before the board is
        // expected to be dark.
        game.Player.Wait(0.5);
        EXPECT_TRUE(CustomLight2D::Burning().empty());
        // Turns a running index into a cell: the remainder is the column and the quotient the row,
        // so index Columns + 2 is cell {2, 1}.
        for (int i = 0; i < GridView::Columns * GridView::Rows; ++i)
            EXPECT_EQ(litSides({i % GridView::Columns, i / GridView::Columns}), "----") << i;
    }
    // Shows that there were lights at all; a board that never lit up would pass the checks in the
    // loop.
    EXPECT_GE(mostLights, 3u);
}

TEST(WholeBattle, ACloneThatIsBeatenLiesDazedUntilItIsBack) {
    BattleOnScreen game("cx4iu534");
    game.Settle();
    RaidBossPartModel* const clone = game.Model().EnemyTeam.RaidBossModel->Parts()[1];
    // Dazed first, then back: the count of lingering effects must go to 1 and return to 0, so the
    // effect has to be both made and removed.
    for (const bool isStunned : {true, false}) {
        RuntimeHook::StartCoroutine(Together({game.Provider.SetCloneStunned(clone, isStunned)}));
        game.Player.Wait(0.5);
        game.Player.SavePicture(isStunned ? "battle-hud/clone-dazed" : "battle-hud/clone-back");
        EXPECT_EQ(FindComponents<LingeringVfxLayerOrderingComponent>().size(), isStunned ? 1u : 0u);
    }
}

TEST(WholeBattle, AHeroWhoseChargeIsTakenNoLongerLooksReady) {
    BattleOnScreen game("battle-thugs");
    game.Settle();
    // True fills the charges of the heroes; false, as used in a later test, those of the enemies.
    game.Battle.FillCharges(true);
    game.Settle();
    EXPECT_THAT(game.Differences(), IsEmpty());
    {
        // The block closes the effect first and then the command, both before Settle is called.
        const Rules::BattleState& battle = game.Battle.State();
        const AddChargeEffect record;
        const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
        const auto effect = battle.Open(Scopes::Effect{record});
        for (IBattleCharacterModel* const hero : game.Model().PlayerTeam.Active()) {
            // Heroes linked in a synergy keep their charge, so this covers only those who stand
            // alone.
            if (hero->IsInSynergyGroup()) continue;
            hero->Special().SetCurrent(1);
            // The charge was set by hand rather than by a rule, so the change has to be reported
            // by hand as well.
            battle.Tell(Facts::ChargeChanged{*hero});
        }
    }
    game.Settle();
    EXPECT_THAT(game.Differences(), IsEmpty());
}

TEST(WholeBattle, AnEnemysAttackShowsWhatItTakes) {
    BattleOnScreen game("battle-thugs");
    game.Settle();
    IBattleCharacterModel& hero = *game.Model().PlayerTeam.Active().front();
    const int health = hero.Health().Current();
    std::set<std::string> seen;
    game.EachFrame = [&] {
        // The numbers are on screen only for a while, so every text shown in any frame is
        // collected.
        for (const auto* const label :
             game.View.Indicators().GetGameObject()->GetComponentsInChildren<Label>())
            seen.insert(label->Text());
    };
    // An attack may take nothing, so attacks are repeated until one does. Stopping at the first
    // loss keeps the difference in health equal to what that single attack took.
    while (hero.Health().Current() == health) {
        {
            const auto command = game.Battle.State().Open(Scopes::Command{Scopes::Command::Kind::Link});
            Rules::ExecuteEnemyBasicAttack(game.Battle.State(),
                                           *game.Model().EnemyTeam.ActiveEnemies().front(), hero);
        }
        game.Settle();
    }
    // If health fell from 100 to 88, for instance, the text "12" must have appeared in some frame.
    EXPECT_THAT(seen, testing::Contains(std::to_string(health - hero.Health().Current())));
}

TEST(WholeBattle, ShowsAWeakSpotForAsLongAsItIsOpen) {
    BattleOnScreen game("mx6bin8p");
    game.Settle();
    RaidBossPartModel& boss = *game.Model().EnemyTeam.RaidBossMainPart();
    const auto shownAfterACommand = [&] {
        // Clearing the focus serves as a harmless command: the weak spot is changed directly in
        // the model, and the display gets an occasion to catch up with it.
        game.Battle.Focus(nullptr);
        game.Settle();
        return game.View.GetGameObject()->GetComponentsInChildren<RaidBossWeakSpotUi>().size();
    };

    boss.WeakSpot.emplace(3, 2, 1);
    EXPECT_EQ(shownAfterACommand(), 1u);
    game.Player.SavePicture("battle-hud/weak-spot");
    boss.WeakSpot.reset();
    EXPECT_EQ(shownAfterACommand(), 0u);
}

TEST(WholeBattle, LetsABeatenBossFadeWithHisPanels) {
    BattleOnScreen game("mx6bin8p");
    game.Settle();
    RaidBossPartModel* const boss = game.Model().EnemyTeam.RaidBossMainPart();
    // With one point of health left, the next hit that does damage beats him.
    boss->Health().Set(1);
    // Turns empty once the figure is destroyed, which is what ends the loop below.
    const Ref<EnemyInstance> figure = game.Scene.GetEnemyInstance(boss);
    int framesFading = 0;
    game.EachFrame = [&] {
        // Counts the frames in which the panel has already gone while the figure is still there.
        if (figure && !game.View.EnemyTeam().GetUiForModel(boss)) ++framesFading;
    };
    while (figure && game.Battle.AutoplayStep())
        game.Settle();
    EXPECT_GT(framesFading, 15);
}

TEST(WholeBattle, MarksNobodyWhomTheHeroesHaveChosenInAutoplay) {
    BattleOnScreen game("battle-siege");
    game.Settle();
    game.Battle.SetAutoPlayEnabled(true);
    game.Battle.FillCharges(true);
    game.Battle.AutoplayStep();
    game.Settle();
    // The check at the end means something only if the model does have a focused enemy that the
    // scene refrains from marking.
    ASSERT_TRUE(game.Model().FocusedEnemy);

    Rules::BattleState& battle = game.Battle.State();
    {
        const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
        battle.Abilities.CastAbility({battle.Design.GetAbility(DataReference("feskel-power")),
                                      game.Model().EnemyTeam.Active().front()});
    }
    game.Settle();
    EXPECT_FALSE(game.Scene.FocusedEnemy());
}

TEST(WholeBattle, MarksAHiddenEnemyInGreyUntilHeIsTheLast) {
    // The comma operator runs UseSampleDesign before the setup is built, within a single
    // initialiser.
    BattleSetup setup = (UseSampleDesign(), SampleBattleSetup("battle-carnival", 1));
    // A single hero makes the front of the portrait order the one who acts below.
    setup.Heroes = {BuildOf(*SampleBattleDesign(), "poltrane", 60)};
    BattleOnScreen game(setup);
    game.Settle();
    IEnemyModel& hidden = *game.Model().EnemyTeam.ActiveEnemies()[0];
    IEnemyModel& other = *game.Model().EnemyTeam.ActiveEnemies()[1];
    Rules::BattleState& battle = game.Battle.State();
    game.Battle.Focus(&hidden);
    {
        const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
        battle.Abilities.CastAbility({battle.Design.GetAbility(DataReference("nimmet-power")), &hidden});
    }
    game.Settle();
    // Refers to the live renderer, so the colour read after the second Settle is the current one
    // and not a copy from here.
    const auto& sprite = *game.Scene.Objects.FocusTarget->SpriteRenderers.front();
    EXPECT_EQ(sprite.Renderer->GetColor(), sprite.DisabledColor);

    IBattleCharacterModel& hero = *game.Battle.PortraitOrder().front();
    hero.Special().SetCurrent(hero.Special().Max());
    // The power move is to fell the other enemy and leave the hidden one alone, which is asserted
    // before the colour is looked at again.
    other.Health().Set(1);
    ASSERT_TRUE(game.Battle.UsePowerMove(hero));
    game.Settle();
    ASSERT_EQ(game.Model().EnemyTeam.ActiveEnemies().size(), 1u);
    EXPECT_NE(sprite.Renderer->GetColor(), sprite.DisabledColor);
}

TEST(WholeBattle, OutlinesTheColumnsOfEnemiesWhoAreReady) {
    BattleOnScreen game("battle-heavy");
    game.Settle();
    game.Battle.FillCharges(false);
    game.Settle();
    game.Player.Wait(0.5);
    game.Player.SavePicture("battle-hud/enemies-ready");

    std::map<int, int> readyBySpan;
    // The flag adds 1 or 0, so two ready enemies and one unready enemy of the same width make 2.
    for (IEnemyModel* const enemy : game.Model().EnemyTeam.ActiveEnemies())
        readyBySpan[enemy->Position.Span] += enemy->CanUseAbility();
    // Reading a width that no enemy has inserts a zero, and the sum makes sure that at least one
    // enemy is ready.
    EXPECT_GT(readyBySpan[1] + readyBySpan[2] + readyBySpan[3], 0);
    for (const int span : {1, 2, 3})
        EXPECT_EQ(game.Player.Count("Contour" + std::to_string(span)), readyBySpan[span]) << span;

    const auto countPulsing = [&] {
        const auto clips = game.View.EnemyTeam().GetGameObject()->GetComponentsInChildren<ClipPlayer>();
        return std::ranges::count_if(clips, [](const ClipPlayer* clip) { return clip->IsPlaying("In"); });
    };
    const auto pulsing = countPulsing();
    EXPECT_GT(pulsing, 0);
    // Hiding and showing the panels must not stop the pulse: as many clips have to be playing
    // afterwards as before.
    for (const bool isShown : {false, true}) {
        for (const auto& panel : game.View.EnemyTeam().GetAllUis())
            panel->SetActive(isShown);
    }
    EXPECT_EQ(countPulsing(), pulsing);
}

TEST(WholeBattle, AnEnemyLooksAboutToAttackForAsLongAsItsCounterSaysSo) {
    BattleOnScreen game("mx6bin8p");
    game.Settle();
    std::set<std::string> seen;
    game.EachFrame = [&] {
        const EnemyUi& panel = *game.View.EnemyTeam().GetAllUis().front();
        const auto labels = panel.GetGameObject()->GetComponentsInChildren<Label>(true);
        // The label must exist: the result of the search is dereferenced without a check.
        const Label& turns = **std::ranges::find(labels, "Turns", &Label::Name);
        // Joins the counter and the look of the panel into one text, so the set holds each pairing
        // that was ever on screen.
        seen.insert(turns.Text() + (panel.AttackState() == AttackType::Basic ? " and swords" : ""));
    };
    for (int turn = 0; turn < 3; ++turn) {
        ASSERT_TRUE(game.Battle.AutoplayStep());
        game.Settle();
    }
    // The set is sorted and the match is exact. A bare "1" or a "3 and swords" in even one frame
    // would fail, so the swords go with a counter of 1 and with nothing else.
    EXPECT_THAT(seen, testing::ElementsAre("1 and swords", "2", "3"));
}

TEST(WholeBattle, BannersForAsManyCastersComeFromEitherSideInTurn) {
    BattleOnScreen game("battle-thugs");
    game.Settle();
    const auto heroes = game.Battle.PortraitOrder();
    const auto comesFromTheLeft = [&](std::ptrdiff_t casters) {
        RuntimeHook::StartCoroutine(
            game.Scene.ShowPowerMovesBanner({heroes.begin(), heroes.begin() + casters}, nullptr, {}));
        // Also waits for the number of strips to match, so that the positions are read from a
        // banner for this many casters.
        game.Player.WaitUntil(
            "it moves", [&] { return game.Player.Sees("Casters") && game.Player.Count("Strip") == casters; });
        game.Player.Wait(0.08);
        // The position is read twice, 0.4 seconds apart; a greater X the second time means that
        // the banner came in from the left.
        const float early = game.Player.CenterOf("Casters").X;
        game.Player.Wait(0.4);
        game.Player.SavePicture("battle-hud/banner-" + std::to_string(casters));
        const bool movesRight = game.Player.CenterOf("Casters").X > early;
        // The next banner may start only when this one has gone, or the two would be mixed up in
        // the measurements.
        game.Player.WaitUntilGone("Casters");
        return movesRight;
    };
    // Braces guarantee evaluation from left to right, which matters because each call changes the
    // side of later ones. The second banner for two comes from the right and the third from the
    // left again, while the one for three starts from the left: each number of casters keeps its
    // own turn.
    EXPECT_THAT(
        (std::array{comesFromTheLeft(2), comesFromTheLeft(3), comesFromTheLeft(2), comesFromTheLeft(2)}),
        testing::ElementsAre(true, true, false, true));
}

TEST(WholeBattle, ReportsTheBackgroundOfTheNextWaveWhenItIsMissing) {
    UseSampleDesign();
    BattleSetup setup = SampleBattleSetup("battle-carnival", 1);
    const IDatabaseService& design = SampleBattleDesign()->Database;
    // The copy is shallow, so the phase and its background are copied as well before they are
    // changed; otherwise the shared sample design would be altered for other tests.
    const auto data = std::make_shared<BattleData>(*design.Get<BattleData>("battle-carnival"));
    const auto missing = std::make_shared<SpriteDataRef>(*data->Background);
    missing->Guid = "backdrops:nowhere";
    missing->AssetName = "nowhere";
    const auto phase = std::make_shared<PhaseData>(*data->PhasesData.at(1));
    phase->Background = missing;
    data->PhasesData[1] = phase;
    setup.Data = std::make_shared<BattleDataWrapper>(data, design, BattleType::Campaign);

    BattleOnScreen game(std::move(setup));
    // No command is played: the error must already have been reported while the first wave is on
    // screen.
    game.Settle();
    EXPECT_THAT(
        game.TakeErrors(),
        testing::Contains(testing::HasSubstr("Unable to load the background nowhere from backdrops")));
}

// Makes a reference of any kind to an entry in the "festival" bundle. The name serves as both Guid
// and AssetName and must match one that the test adds to the catalogue.
template <class DataRef>
std::shared_ptr<const DataRef> FestivalAsset(const std::string& name) {
    const auto reference = std::make_shared<DataRef>();
    reference->BundleName = "festival";
    reference->Guid = reference->AssetName = name;
    return reference;
}

TEST(WholeBattle, AWaveMayBringGemsAndATransitionOfItsOwn) {
    UseSampleDesign();
    const auto mechanic = std::make_shared<TileManipulationMechanic>();
    // All four colours get the same weight, but only red has a look of its own, so hearts on the
    // board can be told apart from the other gems.
    for (const ColorType color : {ColorType::Red, ColorType::Green, ColorType::Blue, ColorType::Yellow}) {
        const auto settings = std::make_shared<TileSettings>();
        settings->Weight = 1;
        if (color == ColorType::Red)
            settings->VisualOverride = FestivalAsset<ScriptableObjectDataRef>("hearts");
        const auto kinds = std::make_shared<OrderedDictionary<int, std::shared_ptr<const TileSettings>>>();
        kinds->Add(static_cast<int>(TileType::Base), settings);
        mechanic->TileSettingsDict.Add(color, kinds);
    }

    const IDatabaseService& design = SampleBattleDesign()->Database;
    const auto data = std::make_shared<BattleData>(*design.Get<BattleData>("battle-lookouts"));
    const auto first = std::make_shared<PhaseData>(*data->PhasesData.at(0));
    const auto second = std::make_shared<PhaseData>(*data->PhasesData.at(1));
    // The gems belong to the first wave only and the transition to the second, so both the arrival
    // of the hearts and their removal can be checked.
    first->BattleMechanicList = {mechanic};
    second->OverrideTransition = FestivalAsset<GameObjectDataRef>("curtain");
    data->PhasesData = {first, second};
    BattleSetup setup = SampleBattleSetup("battle-lookouts", 1);
    setup.Data = std::make_shared<BattleDataWrapper>(data, design, BattleType::Campaign);

    BattleOnScreen game(std::move(setup));
    const auto heart = Theme::IconSprite("heart");
    // These entries are added once the game exists but before the first Settle shows the board.
    // The loader keeps the same sprite that heartsShown compares with.
    AssetCatalog::Add("festival", "hearts", [heart](const AssetRecipe&) -> Asset {
        const auto gem = std::make_shared<TileVisualsObject>();
        gem->Visuals.TileSprite = heart;
        return gem;
    });
    AssetCatalog::Add("festival", "curtain", [](const AssetRecipe&) -> Asset {
        const auto curtain = Instantiate(TemplateOf<WaveTransitionView>());
        curtain->GetGameObject()->SetName("Curtain");
        return curtain;
    });
    const auto heartsShown = [&] {
        return std::ranges::count_if(
            game.Scene.GetGridView().GetGameObject()->GetComponentsInChildren<TileView>(),
            [&](const TileView* gem) { return gem->Tile() && gem->GemRenderer->GetSprite() == heart; });
    };
    game.FrameSeconds = 0.1;
    game.Settle();
    EXPECT_GT(heartsShown(), 0);
    // Not just some but exactly as many hearts as there are red tiles in the model.
    EXPECT_EQ(heartsShown(), std::ranges::count_if(game.Battle.Grid().Tiles(), [](const TilePtr& tile) {
                  return tile->TypeIndex() == ColorType::Red;
              }));

    std::set<std::string> transitions;
    game.EachFrame = [&] {
        for (const WaveTransitionView* const each :
             game.Scene.GetGameObject()->GetComponentsInChildren<WaveTransitionView>()) {
            if (each->IsPlaying()) transitions.insert(each->Name());
        }
    };
    // Stops as soon as the second wave begins, or when autoplay can do no more.
    while (game.Model().CurrentPhaseIndex() == 0 && game.Battle.AutoplayStep())
        game.Settle();
    // Exactly one name may be there, so no other transition may have played beside the curtain.
    EXPECT_THAT(transitions, testing::ElementsAre(testing::StartsWith("Curtain")));
    // The second wave has no mechanic of its own, so red gems must have lost the hearts again.
    EXPECT_EQ(heartsShown(), 0);
    EXPECT_THAT(game.Differences(), IsEmpty());
}

TEST(WholeBattle, AHeroWhomAWaveHasChargedLooksReady) {
    BattleOnScreen game("battle-lookouts", 10);
    game.Settle();
    const auto find = [&](std::string_view name) -> IBattleCharacterModel& {
        // The hero must be in the active team, as the result of the search is dereferenced
        // unchecked.
        return **std::ranges::find(game.Model().GetTeam(true).Active(), name,
                                   &IBattleCharacterModel::FriendlyName);
    };
    IBattleCharacterModel& striker = find("H_brumhald");
    IBattleCharacterModel& waiting = find("H_quillet");
    // With one point of health each, the enemies can all fall to a single power move, which brings
    // on the next wave.
    for (IBattleCharacterModel* const enemy : game.Model().GetTeam(false).Active())
        enemy->Health().Set(1);
    striker.Special().SetCurrent(striker.Special().Max());
    // One short of full, so he becomes ready only through charge gained in the course of the move
    // and the change of wave.
    waiting.Special().SetCurrent(waiting.Special().Max() - 1);
    ASSERT_TRUE(game.Battle.UsePowerMove(striker));
    game.Settle();
    ASSERT_EQ(game.Model().CurrentPhaseIndex(), 1);
    EXPECT_TRUE(waiting.CanUseAbility());
    EXPECT_THAT(game.Differences(), IsEmpty());
}

TEST(WholeBattle, AForcedShuffleTakesNoTurnAndIsShown) {
    BattleOnScreen game("battle-siege");
    game.Settle();
    const int turns = game.Model().TurnsRemaining;
    ASSERT_TRUE(game.Battle.SolveGrid(true));
    game.Settle();
    EXPECT_EQ(game.Model().BattleReportPayload->NbShuffleExecuted, 1);
    EXPECT_EQ(game.Model().TurnsRemaining, turns);
    EXPECT_THAT(game.Differences(), IsEmpty());
}

TEST(WholeBattle, IsPlayedToItsEndWithSwipesAndTaps) {
    BattleOnScreen game("battle-carnival", 3);
    game.Settle();
    game.Player.SavePicture("battle-hud/wave");

    std::set<std::string> pictured;
    int frame = 0;
    std::map<std::string, int> since;
    game.EachFrame = [&] {
        ++frame;
        const std::pair<const char*, const char*> moments[] = {{"hits", "Numbers/Body"},
                                                               {"combo", "BattleComboHandler/Body"}};
        for (const auto& [name, path] : moments) {
            if (pictured.contains(name) || !game.Player.Sees(path)) continue;
            // The first sighting of a moment is remembered, and its picture is taken 18 frames
            // later at the earliest: seen first in frame 100, it is pictured in frame 118 if it is
            // visible then.
            if (frame - since.try_emplace(name, frame).first->second < 18) continue;
            game.Player.SavePicture(std::string("battle-hud/") + name);
            pictured.insert(name);
        }
    };

    int casts = 0;
    // The limit keeps a battle that does not end from running forever; the outcome checked below
    // then fails instead.
    for (int turn = 0; turn < 200 && !game.Model().HasBattleEnded(); ++turn) {
        const auto& portraits = game.View.PlayerTeam().Portraits();
        const auto ready = std::ranges::find_if(
            portraits, [](const auto& portrait) { return portrait->Model()->CanUseAbility(); });
        if (ready != portraits.end()) {
            const Ref<PlayerCharacterUi> portrait = *ready;
            EXPECT_NE(portrait->State(), PortraitState::Normal);
            if (casts == 0) game.Player.SavePicture("battle-hud/ready");
            game.Player.Tap(portrait->Name());
            // Input need not take effect in the same frame. Without this wait, Settle could find
            // the playback still idle and return before the cast has begun.
            game.Player.WaitUntil("the cast", [&] { return !game.Playback.IsIdle(); });
            game.Player.Wait(0.6);
            if (casts++ == 0) game.Player.SavePicture("battle-hud/power-move");
        } else {
            // Throws if there is no hint, so a board without a move fails the test here.
            const TileSwap move = game.Battle.FindHint().value();
            const Vector2 from = game.PixelOf(move.FromCoord);
            // A hint whose two coordinates are equal stands for a tap on that cell; any other is a
            // swipe from one to the other.
            move.FromCoord == move.ToCoord ? game.Player.TapAt(from)
                                           : game.Player.DragFrom(from, game.PixelOf(move.ToCoord) - from);
            game.Player.WaitUntil("the move", [&] { return !game.Playback.IsIdle(); });
        }
        game.Settle();
        // Once the battle has ended the screen is no longer compared; the checks after the loop
        // take over.
        if (!game.Model().HasBattleEnded())
            ASSERT_THAT(game.Differences(), IsEmpty()) << "after turn " << turn;
    }
    EXPECT_GT(casts, 0);
    EXPECT_TRUE(pictured.contains("hits"));
    EXPECT_TRUE(game.Outcome.has_value());
    EXPECT_FALSE(game.Player.Sees("Pause"));
}

TEST(WholeBattle, IntroducesItsBossWithoutThePanels) {
    BattleOnScreen game("battle-foreman");
    int framesShown = 0;
    game.EachFrame = [&] {
        // The count goes up only while the introduction is active, because the second half is
        // skipped otherwise. The checks therefore run once, in its 70th frame.
        if (!game.View.BossIntro().IsActive() || ++framesShown != 70) return;
        game.Player.SavePicture("battle-hud/boss-intro");
        EXPECT_FALSE(game.Player.Sees("Enemies/Plate"));
        EXPECT_TRUE(game.Model().InputLocked());
    };
    game.Settle();
    // The boss need not come in the first wave, so the battle is played on until the introduction
    // has shown.
    while (framesShown == 0 && game.Battle.AutoplayStep())
        game.Settle();
    // Confirms that the 70th frame was reached and thus that the checks in the hook were made.
    EXPECT_GE(framesShown, 70);
    EXPECT_TRUE(game.Player.Sees("Enemies/Plate"));
}

TEST(WholeBattle, DrawsAStrokeAroundEachSynergyUntilItBreaksUp) {
    const auto formSynergy = [](BattleOnScreen& game) {
        // The heroes hold back, so that several are ready at once.
        for (game.Settle(); game.Model().PlayerTeam.SynergyGroups().empty(); game.Settle()) {
            const auto move = game.Battle.FindHint();
            // Gives up on this seed when no move is left or the battle is over; the caller then
            // tries the next one.
            if (!move || game.Model().HasBattleEnded()) return false;
            move->FromCoord == move->ToCoord ? game.Battle.Tap(move->FromCoord) : game.Battle.Swap(*move);
        }
        return true;
    };
    const auto countStrokes = [](const BattleOnScreen& game) {
        return game.View.GetGameObject()->GetComponentsInChildren<SynergyStrokeVfx>().size();
    };
    int synergies = 0;
    // Not every seed brings a synergy about, so up to 12 are tried until two have been seen.
    for (int seed = 0; seed < 12 && synergies < 2; ++seed) {
        BattleOnScreen game("battle-tessmor", seed);
        game.FrameSeconds = 0.05;
        if (!formSynergy(game)) continue;
        ++synergies;
        EXPECT_EQ(countStrokes(game), game.Model().PlayerTeam.SynergyGroups().size());
        game.Player.SavePicture("battle-hud/synergy");

        IBattleCharacterModel& hero = *game.Model().PlayerTeam.SynergyGroups()[0]->Members()[0];
        game.Battle.UnlinkFromSynergy(hero);
        game.Settle();
        // Gives the stroke time to disappear after the playback has settled.
        game.Player.Wait(1);
        game.Player.SavePicture("battle-hud/synergy-broken-up");
        EXPECT_EQ(countStrokes(game), game.Model().PlayerTeam.SynergyGroups().size());
        EXPECT_THAT(game.Differences(), IsEmpty());

        EXPECT_TRUE(game.Player.Sees("Unlinked"));
        // The mark of being unlinked lasts until the hero casts, so it must be there before this
        // move and gone after it.
        ASSERT_TRUE(game.Battle.UsePowerMove(hero));
        game.Settle();
        EXPECT_FALSE(game.Player.Sees("Unlinked"));
    }
    EXPECT_EQ(synergies, 2);
}

TEST(WholeBattle, ALinkedHeroStaysReadyWhenMadeToCastAndLinkedUntilHeHasFallen) {
    BattleSetup setup = (UseSampleDesign(), SampleBattleSetup("battle-thugs", 1));
    setup.Heroes = {BuildOf(*SampleBattleDesign(), "9i4x4g3u"), BuildOf(*SampleBattleDesign(), "h9yooh31")};
    BattleOnScreen game(setup);
    game.Settle();
    game.Battle.FillCharges(true);
    game.Settle();
    Rules::BattleState& battle = game.Battle.State();
    IBattleCharacterModel& hero = *game.Battle.PortraitOrder().front();
    // The rest relies on these two heroes being linked as soon as both are fully charged.
    ASSERT_TRUE(hero.IsInSynergyGroup());
    {
        const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
        // Cast through the rules with the hero as caster, not as a power move of the player's, so
        // he must still look ready as the model has it.
        battle.Abilities.ForceCastAbility({battle.Design.GetAbility(hero.PowermoveAbility()), &hero});
    }
    game.Settle();
    EXPECT_THAT(game.Differences(), IsEmpty());

    hero.Health().Set(1);
    {
        const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
        Rules::ExecuteEnemyBasicAttack(battle, *game.Model().EnemyTeam.Active().front()->AsEnemy(), hero);
    }
    // Stops at the first frame without strokes instead of settling, so the hero must already be
    // shown as fallen when the stroke goes.
    game.PlayUntil(
        [&] { return game.View.GetGameObject()->GetComponentsInChildren<SynergyStrokeVfx>().empty(); });
    EXPECT_TRUE(game.Player.Sees("Fallen"));
}

TEST(WholeBattle, AHeroWhoIsHeldDoesNotLookReadyAndIsLockedUntilTheLastLockIsOff) {
    BattleSetup setup = (UseSampleDesign(), SampleBattleSetup("battle-carnival", 1));
    setup.Heroes = {BuildOf(*SampleBattleDesign(), "poltrane", 60)};
    BattleOnScreen game(setup);
    game.Settle();
    Rules::BattleState& battle = game.Battle.State();
    IBattleCharacterModel& hero = *game.Battle.PortraitOrder().front();
    IBattleCharacterModel& enemy = *game.Model().EnemyTeam.Active().front();
    const auto infoOf = [&](const char* ability) {
        return Rules::AbilityCastInfo{battle.Design.GetAbility(DataReference(ability)), &enemy};
    };
    // Runs a change within a command of its own. The inner block closes that command before the
    // screen is settled and compared.
    const auto see = [&](auto change) {
        {
            const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
            change();
        }
        game.Settle();
        EXPECT_THAT(game.Differences(), IsEmpty());
    };
    // Plays at most three turns while the condition holds and then expects it to be over, so an
    // effect that lasted longer would fail here rather than loop on.
    const auto passTurnsWhile = [&](auto holds) {
        for (int turn = 0; turn < 3 && holds(); ++turn) {
            game.Battle.Swap(game.Battle.FindHint().value());
            game.Settle();
            EXPECT_THAT(game.Differences(), IsEmpty());
        }
        EXPECT_FALSE(holds());
    };

    game.Battle.FillCharges(true);
    game.Settle();
    see([&] { battle.Abilities.CastAbility(infoOf("tumbrik-power")); });
    EXPECT_TRUE(hero.IsStunned());
    passTurnsWhile([&] { return hero.IsStunned(); });

    // This lock gets a cast of its own, by which it can be found and taken off by hand later.
    const auto lasting = std::make_shared<Rules::ActiveCast>(infoOf("trick-juggle"), AbilityOrigin::Direct);
    see([&] {
        battle.Abilities.CastAbility(infoOf("trick-juggle"));
        Rules::ApplyStatusEffectDirect(battle, {.Record = std::make_shared<LockdownEffect>()}, lasting,
                                       &enemy, hero);
    });
    // Waits for the effects of the ability to run out. The lock applied directly outlasts them, so
    // the label must still be there.
    passTurnsWhile([&] { return !hero.StatusEffectsModel().TryGetAllInflictEffects().empty(); });
    EXPECT_TRUE(game.Player.Sees("Lockdown"));
    // Removes the last lock, and only now may the label go.
    see([&] { Rules::UnregisterEffectOnTarget(battle, hero, *lasting); });
    EXPECT_FALSE(game.Player.Sees("Lockdown"));
}

TEST(WholeBattle, EnemiesMayFallAndComeBackWhileEarlierCommandsAreStillShown) {
    BattleSetup setup = (UseSampleDesign(), SampleBattleSetup("battle-carnival", 1));
    setup.Heroes = {BuildOf(*SampleBattleDesign(), "poltrane", 60)};
    BattleOnScreen game(setup);
    game.Settle();
    Rules::BattleState& battle = game.Battle.State();
    // A reference to the live list, so its size shows the state of the model right after each
    // command.
    const auto& enemies = game.Model().EnemyTeam.Active();
    // Fells an enemy without settling, so successive calls leave their commands queued in the
    // playback while the model has already moved on.
    const auto fell = [&](IBattleCharacterModel& enemy) {
        IBattleCharacterModel& hero = *game.Battle.PortraitOrder().front();
        hero.Special().SetCurrent(hero.Special().Max());
        enemy.Health().Set(1);
        game.Battle.Focus(enemy.AsEnemy());
        ASSERT_TRUE(game.Battle.UsePowerMove(hero));
        ASSERT_EQ(enemies.size(), 1u);
    };

    fell(*enemies.front());
    {
        // The other brings him back, and takes another body.
        const auto command = battle.Open(Scopes::Command{Scopes::Command::Kind::Link});
        battle.Abilities.CastAbility(
            {battle.Design.GetAbility(DataReference("trick-encore")), enemies.front()});
    }
    ASSERT_EQ(enemies.size(), 2u);
    // The enemy who came back is the one left standing; the one named "heavy" falls while his
    // return may still be waiting to be shown.
    fell(**std::ranges::find(enemies, "heavy", &IBattleCharacterModel::FriendlyName));
    // The only Settle since the opening: the whole queue is played here, and the result must match
    // the model.
    game.Settle();
    EXPECT_THAT(game.Differences(), IsEmpty());
}

TEST(WholeBattle, MayBeLeftAtAnyMoment) {
    for (const int frames : {1, 20, 45, 70}) {
        BattleOnScreen game("battle-carnival");
        game.Settle();
        game.Battle.AutoplayStep();
        // The game is destroyed after this many frames, at the end of each pass, wherever the
        // playback happens to be.
        game.Player.Step(frames);
        // One frame after the command the playback must still be busy, which proves that the first
        // pass does leave in the middle of something.
        EXPECT_FALSE(frames == 1 && game.Playback.IsIdle());
    }
}

}  // namespace
}  // namespace Havrel
