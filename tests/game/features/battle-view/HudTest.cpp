/*
 * Checks what the battle HUD draws and which events it raises. The widget tests put one widget on
 * a bare Stage and read it back by node name through the stage's Player, while the Hud fixture
 * puts a whole battle on screen and works it with taps and waits. Events land in local variables
 * through handlers, so a test subscribes first, acts next and compares last. Animations need the
 * Player to step or wait between an action and its check. Tests that skip Settle look at the HUD
 * before the battle has come to rest.
 */
#include <gmock/gmock.h>
#include <set>

#include "data/AbilityData.h"
#include "data/BattleSpeechBubble.h"
#include "data/InflictEffect.h"
#include "data/StatusEffectConfig.h"
#include "data/constants/AbilityTags.h"
#include "engine/loop/Time.h"
#include "engine/objects/FindObjects.h"
#include "game/features/battle-view/hud/BattleViewTemplates.h"
#include "models/battle/BattleModel.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/abilities/StatusEffect.h"
#include "models/battle/teams/SynergyGroupModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/game/features/battle-view/kit/BattleOnScreen.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

TEST(BattleViewTemplates, AreSound) { ShowInGallery(BattleViewTemplates()); }

// Each row sets a hit against the number, text and label it must give. Rows with several flags set
// pin down which one wins: a critical hit that is also blocked still reads as critical, but
// immunity to critical hits changes the label while the number stays critical.
TEST(DamageIndicators, AreChosenByTheFirstRuleThatApplies) {
    using enum MultiplierType;
    // An empty optional means that no indicator of that sort is shown.
    const struct {
        DamageInfo Hit;
        bool IsGain;
        std::optional<NumberKind> Number;
        const char* Text;
        std::optional<LabelKind> Label;
    } cases[] = {
        {{.MultiplierAttackType = Normal, .Damage = 7}, false, NumberKind::Normal, "7", {}},
        {{.MultiplierAttackType = Strong, .Damage = 7}, false, NumberKind::Strong, "7", LabelKind::Strong},
        {{.Damage = 7, .IsAttackCritical = true, .HasDamageBlocked = true},
         false,
         NumberKind::Critical,
         "7",
         LabelKind::Critical},
        {{.Damage = 7, .IsAttackCritical = true, .TargetIsImmuneToCriticalAttack = true},
         false,
         NumberKind::Critical,
         "7",
         LabelKind::ImmuneCritical},
        {{.MultiplierAttackType = Invalid, .Damage = -9}, true, NumberKind::Heal, "9", LabelKind::Heal},
        {{.MultiplierAttackType = Invalid, .Damage = -9}, false, NumberKind::Heal, "9", {}},
        {{.MultiplierAttackType = Invalid, .Damage = 9}, false, {}, "", {}},
    };
    for (const auto& [hit, isGain, number, text, label] : cases) {
        SCOPED_TRACE(text);
        // With the Invalid multiplier the sign decides: -9 is a heal, while +9 gives neither a
        // number nor a label.
        EXPECT_EQ(GetNumberDamageIndicator(hit), number);
        // The text drops the sign, so a heal of -9 reads "9", and it is empty where there is no
        // number.
        EXPECT_EQ(GetNumberDamageText(hit), text);
        // The gain flag matters for the label alone. The same -9 is labelled as a heal when it is
        // set and goes unlabelled when it isn't, with the number shown either way.
        EXPECT_EQ(GetLabelDamageIndicator(hit, isGain), label);
    }
}

// A new target given in the middle of a glide has to be approached from the present fill, without
// a jump or a restart.
TEST(Bar, GlidesOnFromWhereItIsAndTellsOnceThatItIsEmpty) {
    Stage stage;
    auto& bar = stage.Show<HealthBar>();
    int emptied = 0;
    bar.Init(100, 1, 1, {&stage, [&] { ++emptied; }});
    bar.SetNextTargetValue(0.5f);
    // Six steps leave the first glide unfinished, so the fill lies strictly between the start at 1
    // and the target at 0.5. The second half of the test needs that.
    stage.Player.Step(6);
    const float midway = bar.FilledRatio();
    EXPECT_THAT(midway, testing::AllOf(testing::Lt(1), testing::Gt(0.5f)));

    // The target lies below zero on purpose: the text must stop at "0" and the callback must still
    // come just once.
    bar.SetNextTargetValue(-0.3f);
    stage.Player.Step();
    // One step may lower the fill by less than 0.1. Starting again from 1 would break the upper
    // bound, and jumping to the end would break the lower one.
    EXPECT_THAT(bar.FilledRatio(), testing::AllOf(testing::Lt(midway), testing::Gt(midway - 0.1f)));
    stage.Player.Wait(2);
    EXPECT_EQ(stage.Player.TextOf("Points"), "0");
    EXPECT_EQ(emptied, 1);
}

TEST(ObjectiveHeader, CountsUsedTurnsAndGoesWithItsLastCounter) {
    using enum InBattleObjectiveHeader::Counter;
    Stage stage;
    auto& header = stage.Show<InBattleObjectiveHeader>();
    for (const auto counter : {Enemies, TurnsLeft, TimeLeft})
        header.Toggle(counter, true);
    // No enemy count was set before, so taking one away would give -1. The counter stops at 0.
    header.ModifyEnemiesCount(-1);
    header.SetTurnAmount(10);
    // The argument is the number of turns left, but the text counts those used: 10 - 7 = 3, hence
    // "3/10". The total has to be set first for this to work out.
    header.UpdateTurnCounter(7);
    // Time comes in milliseconds, so 9500 reads as 9.5 seconds, padded to "09.50".
    header.UpdateTimeLeft(9500, true);
    EXPECT_EQ(stage.Player.TextOf("Enemies"), "0");
    EXPECT_EQ(stage.Player.TextOf("Turns"), "3/10");
    EXPECT_EQ(stage.Player.TextOf("Time"), "09.50");
    EXPECT_TRUE(stage.Player.Sees("Separator"));

    // The separator goes with the enemy counter even though the turn and time counters are both
    // still on.
    header.Toggle(Enemies, false);
    EXPECT_FALSE(stage.Player.Sees("Separator"));
    header.Toggle(TurnsLeft, false);
    header.Toggle(TimeLeft, false);
    // Switching off the last counter switches off the whole header, with no separate call to hide
    // it.
    EXPECT_FALSE(header.IsActive());
}

// The strip has to remember effects beyond its limit, show them when the limit grows, and forget
// those that ended while hidden.
TEST(StatusEffectsContainer, BringsBackWhatDidNotFitUnlessItHasEnded) {
    Stage stage;
    const IDatabaseService& design = SampleContent().Design();
    std::vector<StatusEffectsContainer::Effect> effects;
    for (const auto& ability : design.GetAll<AbilityData>()) {
        const auto inflict = std::make_shared<InflictEffect>();
        const auto cast = std::make_shared<CastAbility>(ability, nullptr, nullptr, AbilityType::None);
        const auto effect = std::make_shared<StatusEffect>(cast, inflict, std::nullopt, ability);
        // Takes the first four abilities whose effect carries the negative tag, whatever they are
        // called, so the test doesn't depend on particular content.
        if (effect->HasTag(AbilityTags::NegativeHash) && effects.size() < 4) effects.push_back(effect);
    }
    // Stops the test here if the content has too few, because the code below indexes up to
    // effects[3].
    ASSERT_EQ(effects.size(), 4u);

    auto& strip = stage.Show<StatusEffectsContainer>();
    strip.Init(design.GetConfig<StatusEffectConfig>(), 2);
    // The loop below adds this effect a second time. It must not be counted twice, or the last
    // count would be off.
    strip.AddStatusEffect(effects[0]);
    for (const auto& effect : effects)
        strip.AddStatusEffect(effect);
    EXPECT_EQ(strip.GetStatusEffectCount(), 2);
    // Four distinct effects with room for two leave two hidden, which this marker stands for.
    EXPECT_TRUE(stage.Player.Sees("More"));

    // This effect was among the hidden ones. Four minus this one leaves three, and with room for
    // seven all three show and the marker goes.
    strip.RemoveStatusEffect(*effects[3]);
    strip.SetMostShown(7);
    EXPECT_EQ(strip.GetStatusEffectCount(), 3);
    EXPECT_FALSE(stage.Player.Sees("More"));
}

// Two effects of the same ability share one icon, which may go only when the second of them has
// ended.
TEST(StatusEffectsContainer, AnIconThatStoodForTwoStaysForTheOtherOne) {
    Stage stage;
    const IDatabaseService& design = SampleContent().Design();
    // The ability is looked up once and kept in the capture, while each call builds its own cast
    // and effect. The two are therefore different objects with the same ability.
    const auto inflicted = [ability = design.Get<AbilityData>("stun")] {
        const auto cast = std::make_shared<CastAbility>(ability, nullptr, nullptr, AbilityType::None, true);
        return std::make_shared<StatusEffect>(cast, std::make_shared<InflictEffect>(), std::nullopt, ability);
    };
    const auto first = inflicted(), second = inflicted();
    auto& strip = stage.Show<StatusEffectsContainer>();
    strip.Init(design.GetConfig<StatusEffectConfig>());
    strip.AddStatusEffect(first);
    strip.AddStatusEffect(second);
    EXPECT_EQ(strip.GetStatusEffectCount(), 1);
    strip.RemoveStatusEffect(*first);
    EXPECT_EQ(strip.GetStatusEffectCount(), 1);
    strip.RemoveStatusEffect(*second);
    EXPECT_EQ(strip.GetStatusEffectCount(), 0);
}

// Holds a running battle with its HUD, plus shortcuts to the parts that the tests touch most.
class Hud : public testing::Test {
protected:
    // Queues a sequence of one bubble under the Spawn trigger. Nothing shows until StartDialogue
    // is called for that trigger.
    void Queue(IBattleCharacterModel* speaker, bool blocks) {
        const auto line = std::make_shared<BattleSpeechBubble>();
        line->LocalizationId = "IDS_BATTLE_WIN_TIP_2_DESC";
        line->ShowDuration = 5;
        line->BlockInput = blocks;
        Bubbles.QueueSpeechBubbleSequence(SpeechBubbleTrigger::Spawn, {.SpeechBubbles = {{speaker, line}}});
    }

    // Has to stay the first member, since the two references below are bound to parts of it while
    // the fixture is being built.
    BattleOnScreen Game{"battle-carnival"};
    Driver& Player = Game.Player;
    SpeechBubbleView& Bubbles = Game.View.SpeechBubbles();
};

TEST_F(Hud, BackClosesWhatIsOpenAndOpensThePauseMenuOnlyWhileItsButtonIsThere) {
    // The battle hasn't settled and the pause button isn't there yet, so going back must do
    // nothing.
    Game.View.OnBackOut();
    EXPECT_FALSE(Game.View.Menu().IsActive());

    Game.Settle();
    Player.Tap("ColorWheel");
    Player.Wait(0.4);
    EXPECT_EQ(Player.TextOf("ColorWheelMenu/Weak"), "Weak: 50% damage");
    Player.SavePicture("battle-hud/color-wheel");
    // Going back closes one thing at a time: the colour wheel goes, and the pause menu stays shut
    // until the next call.
    Game.View.OnBackOut();
    EXPECT_FALSE(Player.Sees("ColorWheelMenu"));
    EXPECT_FALSE(Player.Sees("PauseMenu"));

    int fled = 0;
    Game.View.Flee += {&Game, [&] { ++fled; }};
    std::vector<bool> music;
    Game.View.Menu().MusicToggled += {&Game, [&](bool isOn) { music.push_back(isOn); }};
    // Game time stands still from here on, so the menu has to open, take taps and close without
    // it.
    Time::SetScale(0);
    Game.View.OnBackOut();
    Player.Tap("PauseMenu/Music");
    Player.SavePicture("battle-hud/pause");
    EXPECT_EQ(music, std::vector{true});
    Player.Tap("Fight");
    EXPECT_FALSE(Player.Sees("PauseMenu"));
    // Fight has closed the menu, so it is opened again by its button this time to reach Flee.
    Player.Tap("Pause");
    Player.Tap("Flee");
    EXPECT_EQ(fled, 1);
}

TEST_F(Hud, NumbersAndWordsOfSeveralHitsCanAllBeRead) {
    Game.Settle();
    const auto anchors =
        Game.View.GetDamageIndicatorAndLabelAnchorPoints(Game.Model().EnemyTeam.ActiveEnemies().front());
    DamageInfo hit;
    hit.Damage = 223;
    hit.MultiplierAttackType = MultiplierType::Strong;
    // Four rounds of one number and one word each make the eight indicators expected below.
    for (int i = 0; i < 4; ++i) {
        Game.View.Indicators().PlayNumberDamageAnimation(hit, *anchors);
        Game.View.Indicators().PlayLabelDamageAnimation(hit, *anchors, false);
    }
    Player.Wait(0.2);

    const auto shown = FindComponents<DamageIndicatorHandler>();
    EXPECT_EQ(shown.size(), 8u);
    // Places are kept as a set, so indicators at exactly the same spot count once: four numbers
    // apart plus one spot shared by the four words gives five.
    std::set<std::pair<float, float>> places;
    for (const auto* const one : shown) {
        const Vector3 place = one->GetTransform()->LocalPosition();
        places.emplace(place.X, place.Y);
        for (const auto* const other : shown) {
            const Vector3 apart = other->GetTransform()->LocalPosition() - place;
            // Half the sum of both sizes is the least distance between centres at which two boxes
            // don't overlap. Two boxes 40 wide, for example, need 40 between them.
            const Vector2 room = (one->ContentSize() + other->ContentSize()) / 2;
            // Being clear on one axis is enough, with one unit of slack in height. A distance of
            // zero passes because it covers an indicator compared with itself and equal words on
            // one spot.
            EXPECT_TRUE(apart == Vector3{} || std::abs(apart.X) >= room.X || std::abs(apart.Y) >= room.Y - 1);
        }
    }
    EXPECT_EQ(places.size(), 5u) << "the same word goes where it already is";
}

// The label is asked for once per active member, yet only one may appear for each team.
TEST_F(Hud, AGroupBonusIsToldOnceForEachTeamThatHasIt) {
    Game.Settle();
    for (const bool isPlayer : {true, false}) {
        // The routines are started without waiting for one another, so the repeats arrive while
        // the first label is still up.
        for (const IBattleCharacterModel* const member : Game.Model().GetTeam(isPlayer).Active())
            RuntimeHook::StartCoroutine(Game.View.Indicators().PlayPassiveAbilityLabelAnimation(
                Game.View.GetDamageIndicatorAndLabelAnchorPoints(member).value(), "IDS_BATTLE_WIN_TIP_1_DESC",
                {}, true));
    }
    Player.Wait(0.3);
    Player.SavePicture("battle-hud/group-bonus");
    EXPECT_EQ(FindComponents<DamageIndicatorHandler>().size(), 2u);
}

TEST_F(Hud, AutoplayShowsItsBannerAndEnemiesCanBeSingledOut) {
    Game.Settle();
    IEnemyModel* pressed = nullptr;
    Game.View.EnemyTeam().EnemyFocusPressed += {&Game, [&](IEnemyModel* enemy) { pressed = enemy; }};
    IEnemyModel* const enemy = Game.Model().EnemyTeam.ActiveEnemies().front();
    // Taps the enemy at the point where its damage numbers would appear.
    Player.TapAt(Game.View.GetDamageIndicatorAndLabelAnchorPoints(enemy)->NumberPosition);
    Player.Wait(0.5);
    EXPECT_EQ(pressed, enemy);

    std::vector<bool> switched;
    Game.View.AutoPlayToggle += {&Game, [&](bool isOn) { switched.push_back(isOn); }};
    Player.Tap("AutoPlay");
    EXPECT_TRUE(Player.Sees("AutoPlayBanner"));
    // Disabling the buttons hides the banner but must not raise the toggle event, so the list
    // still holds just the one entry from the tap.
    Game.View.DisableInteractableButtons();
    EXPECT_FALSE(Player.Sees("AutoPlayBanner"));
    EXPECT_EQ(switched, std::vector{true});
}

// A fourth touch adds no fourth marker. The second round shows that markers can be used again once
// they have gone.
TEST_F(Hud, ShowsThreeBlockedTouchesAtOnce) {
    for (int round = 0; round < 2; ++round) {
        for (int i = 0; i < 4; ++i)
            Game.View.ShowInputBlockedAtPosition({});
        EXPECT_EQ(Player.Count("Blocked"), 3);
        Player.WaitUntilGone("Blocked");
    }
}

TEST_F(Hud, ABlockingBubbleHoldsUntilItIsTappedAndItsTriggerPlaysOnce) {
    Game.Settle();
    Queue(Game.Model().EnemyTeam.Active().front(), true);
    // This second bubble doesn't block, so it may still be waiting to show when the routine below
    // has already ended.
    Queue(Game.Battle.PortraitOrder().back(), false);
    Routine wait = Bubbles.StartDialogue(SpeechBubbleTrigger::Spawn);
    Player.Wait(1);
    Player.SavePicture("battle-hud/bubble");
    // The routine is what a caller waits on: true means that the battle is still being held.
    EXPECT_TRUE(wait.MoveNext());
    Player.Tap("SkipBubble");
    Player.Step();
    EXPECT_FALSE(wait.MoveNext());

    Player.WaitFor("Bubble");
    EXPECT_FALSE(Player.Sees("SkipBubble"));
    Player.WaitUntilGone("Bubble");
    Queue(Game.Battle.PortraitOrder().back(), true);
    // The trigger has been played, so even a freshly queued blocking bubble gives back an empty
    // routine.
    EXPECT_FALSE(Bubbles.StartDialogue(SpeechBubbleTrigger::Spawn));
}

// A blocking line from someone who has fallen or isn't on stage must not hold up the battle, as
// there would be no bubble to tap.
TEST_F(Hud, NobodyWaitsForABubbleThatNeverShows) {
    IBattleCharacterModel* const fallen = Game.Battle.PortraitOrder().front();
    fallen->Health().Empty();
    // The enemy hasn't come on stage yet.
    for (IBattleCharacterModel* const speaker : {fallen, Game.Model().EnemyTeam.Active().front()}) {
        // Both rounds begin with nothing queued, so the speaker alone decides the outcome.
        Bubbles.StopDialogueAndClear();
        Queue(speaker, true);
        EXPECT_FALSE(Bubbles.StartDialogue(SpeechBubbleTrigger::Spawn).MoveNext());
        EXPECT_FALSE(Player.Sees("SkipBubble"));
    }
}

TEST_F(Hud, ASynergyMovesTogetherAndAHeroWhoLeavesComesOutOfIt) {
    Game.Settle();
    PlayerTeamView& team = Game.View.PlayerTeam();
    // Starts the routine and steps one frame, so that its movement has begun when the helper
    // returns.
    const auto show = [&](Routine routine) {
        RuntimeHook::StartCoroutine(std::move(routine));
        Player.Step();
    };
    const auto heroes = Game.Battle.PortraitOrder();
    std::vector<IBattleCharacterModel*> order(heroes.begin(), heroes.end());
    IBattleCharacterModel* const joiner = order[2];
    SynergyGroupModel group(7, {order[0], joiner, order[3]});
    // The two swaps turn 0 1 2 3 4 into 0 2 3 1 4. The three members then stand side by side, with
    // the joiner in slot 1.
    std::swap(order[1], order[2]);
    std::swap(order[2], order[3]);
    // The view gets its own copy, so taking the member out of the local group later doesn't change
    // what was handed over here.
    show(team.TweenSynergyGroup(std::make_shared<SynergyGroupModel>(group), order));
    Player.Wait(0.5);
    EXPECT_EQ(team.GetIndex(joiner), 1);
    EXPECT_EQ(team.GetUiForModel(joiner)->State(), PortraitState::SynergyReady);

    group.RemoveMember(*joiner);
    // The order becomes 0 4 3 1 2, which sends the joiner to slot 4.
    std::swap(order[1], order[4]);
    show(team.RemoveCharacterFromSynergy(joiner, std::make_shared<SynergyGroupModel>(group), true, order));
    const Transform& place = *team.GetUiForModel(joiner)->GetTransform();
    // One frame in, the portrait is drawn left of slot 1, where it stood. Half a second later it
    // must rest exactly on slot 4.
    EXPECT_LT(place.LocalPosition().X, PlayerTeamView::SlotPosition(1).X);
    Player.Wait(0.5);
    EXPECT_EQ(place.LocalPosition(), PlayerTeamView::SlotPosition(4));
}

TEST_F(Hud, FindsAHeroWhoStillStands) {
    const auto heroes = Game.Battle.PortraitOrder();
    const PlayerTeamView& team = Game.View.PlayerTeam();
    // An index past the end falls back to the last hero.
    EXPECT_EQ(team.GetCharacterInfoAtIndexOrDefault(9)->Model(), heroes.back());
    heroes[0]->Health().Empty();
    heroes[2]->Health().Empty();
    // Slot 2 has fallen. The search goes down to slot 1 and not up to slot 3, although a hero
    // still stands there.
    EXPECT_EQ(team.GetCharacterInfoAtIndexOrDefault(2)->Model(), heroes[1]);
    for (IBattleCharacterModel* const hero : heroes)
        hero->Health().Empty();
    EXPECT_EQ(team.GetCharacterInfoAtIndexOrDefault(2), nullptr);
}

}  // namespace
}  // namespace Havrel
