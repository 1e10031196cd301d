/*
 * Runs the sample battles as a whole, mostly by autoplay, and checks what has to hold in each of
 * them: they end, can be won, leave no matches lying and repeat exactly for the same seed. Other
 * tests cast a single ability in a started battle and follow its effect on turns or targets. The
 * sample design is put in place with UseSampleDesign before the first battle is built, and a
 * battle must be started before anything is cast or played. The seed given to the setup is what
 * tells one run of a battle from another.
 */
#include <gmock/gmock.h>
#include <thread>

#include "battle/rules/BattleLogger.h"
#include "battle/rules/BattleState.h"
#include "data/BattleData.h"
#include "data/BattleEnemyData.h"
#include "data/BattleResults.h"
#include "data/PhaseData.h"
#include "data/RaidBossBattleDetails.h"
#include "data/constants/AbilityTags.h"
#include "data/constants/GameConstants.h"
#include "models/battle/BattleModel.h"
#include "serialization/records/RecordCast.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

using namespace testing;

std::string Play(std::string_view uid, int seed) {
    BattleController battle(SampleBattleDesign(), SampleBattleSetup(uid, seed));
    battle.Start();
    AutoplayToTheEnd(battle);
    return StateOf(battle);
}

TEST(SampleBattles, AllComeToAnEndWithoutAComplaint) {
    constexpr int Seeds = 12;
    // Homing tiles and the later casts of a synergy, once the last enemy of a wave has fallen
    const auto findsNobodyLeft =
        AnyOf(HasSubstr("No available enemy"), HasSubstr("initial inputs do not correspond"),
              Eq("Cannot resolve type for processed targets: "));
    UseSampleDesign();
    RecordedReports reports;
    for (const std::string& uid : SampleBattleUids()) {
        // Losing is allowed for some seeds, but a battle lost with all twelve fails, as it may not
        // be winnable at all.
        int wins = 0;
        for (int seed = 0; seed < Seeds; ++seed) {
            BattleController battle(SampleBattleDesign(), SampleBattleSetup(uid, seed));
            ASSERT_TRUE(battle.Start());
            AutoplayToTheEnd(battle);
            const auto results = battle.Model()->BattleResults;
            ASSERT_TRUE(results) << uid << ", seed " << seed << "\n" << StateOf(battle);
            // A raid takes a guild: there it is enough that the first boss falls.
            const bool isRaid =
                RecordCast<RaidBossBattleDetails>(battle.Model()->BattleDetails.get()) != nullptr;
            // A raid counts as won once the phase index has passed 0, whatever its result says.
            wins += isRaid ? battle.Model()->CurrentPhaseIndex() > 0 : results->BattleWon;
        }
        EXPECT_GT(wins, 0) << uid;

        auto lines = reports.Take();
        // Only the expected lines are dropped; a single other one fails the battle whose uid is
        // printed. Taking the lines once per battle keeps them from being blamed on the next.
        std::erase_if(lines, Matches(AnyOf(StartsWith("player_team="), findsNobodyLeft)));
        EXPECT_THAT(lines, IsEmpty()) << uid;
    }
}

TEST(SampleBattles, UseTheirHomingTilesPassivesAndBosses) {
    UseSampleDesign();
    RecordedReports reports;
    // One logger gathers the text of all battles and seeds, so each phrase below has to turn up
    // only once somewhere. It is added before Start so that what happens on starting is logged
    // too.
    BattleLogger logger;
    for (const std::string& uid : SampleBattleUids()) {
        for (int seed = 0; seed < 6; ++seed) {
            BattleController battle(SampleBattleDesign(), SampleBattleSetup(uid, seed));
            battle.AddListener(logger);
            battle.Start();
            AutoplayToTheEnd(battle);
        }
    }
    for (const char* const line :
         {"homes in", "casts raid-stun", "casts raid-revive", "casts watch-volley", "casts trick-juggle",
          "casts trick-conduct", "casts trick-shuffle", "casts trick-encore", "casts trick-hush",
          "casts trick-heckle", "casts trick-grudge", "casts trick-confetti", "StatUpEffect", "ExpireEffect"})
        EXPECT_NE(logger.Text().find(line), std::string::npos) << line;
}

TEST(SampleBattles, PlaceNoEnemyBeyondTheBoardOrInAnother) {
    for (const auto& battle : SampleContent().Design().GetAll<BattleData>()) {
        for (const auto& phase : battle->PhasesData) {
            // Kept per phase, since enemies of different phases may use the same places.
            std::set<std::pair<int, int>> taken;
            for (const auto& enemy : phase->Enemies) {
                // An enemy takes fewer columns the further its row is from 0, but at least one.
                // Were MaxEnemySpan 3, row 0 would take three columns, row 1 two, and row 2 or 4
                // one. A place is refused if it lies past the last column or if emplace finds it
                // taken in that row.
                const int span = std::max(GameConstants::MaxEnemySpan - enemy->Row, 1);
                for (int column = enemy->Column; column < enemy->Column + span; ++column)
                    EXPECT_TRUE(column < GameConstants::NumEnemyColumns &&
                                taken.emplace(enemy->Row, column).second)
                        << *battle->Uid << ", row " << enemy->Row << ", column " << column;
            }
        }
    }
}

TEST(SampleBattles, LeaveNoMatchOnTheBoardWhoeverHasChangedIt) {
    UseSampleDesign();
    RecordedReports reports;
    for (const char* const uid : {"battle-thugs", "battle-carnival", "battle-masquerade"}) {
        for (int seed = 0; seed < 12; ++seed) {
            BattleSetup setup = SampleBattleSetup(uid, seed);
            setup.Heroes.front() = BuildOf(*SampleBattleDesign(), "poltrane", 10);
            BattleController battle(SampleBattleDesign(), setup);
            battle.Start();
            // The step comes first and the end is asked afterwards, so the board left by the final
            // step is not examined. The groups are new each time, so a match found can only stem
            // from the current board.
            while (battle.AutoplayStep() && !battle.Model()->HasBattleEnded()) {
                TileGroups matches;
                battle.State().Board.Modules.Resolver->ResolveGrid(battle.Grid(), matches);
                ASSERT_EQ(matches.size(), 0u) << uid << ", seed " << seed;
            }
        }
    }
}

TEST(SampleBattles, AStatusLastsTheTurnsItShowsAlsoWhenItsCasterHasFallen) {
    using namespace AbilityTags;
    const struct {
        const char* PowerMove;
        std::int32_t Status;
        bool IsOnEnemy;
        int Turns;
    } cases[] = {{"feskel-power", TauntHash, false, 2},
                 {"nimmet-power", StealthHash, false, 2},
                 {"brumhald-power", DefenseHash, false, 3},
                 {"tessmor-power", AttackMainColorHash, false, 3},
                 {"olvessa-power", DamageOverTimeHash, true, 3},
                 {"korvash-power", DefenseHash, true, 3},
                 {"tumbrik-power", StunHash, true, 1}};
    UseSampleDesign();
    for (const auto& each : cases) {
        SCOPED_TRACE(each.PowerMove);
        BattleSetup setup = SampleBattleSetup("battle-siege", 0);
        // Two heroes are needed because the caster is emptied in some cases and the other has to
        // carry on the battle.
        setup.Heroes = {BuildOf(*SampleBattleDesign(), "poltrane"),
                        BuildOf(*SampleBattleDesign(), "quillet")};
        BattleController battle(SampleBattleDesign(), setup);
        battle.Start();
        for (const bool ofPlayer : {true, false}) {
            // Health this high keeps fighters from falling during the counted turns, which would
            // cut a status short. The maximum is raised first so that the new health never exceeds
            // it.
            for (IBattleCharacterModel* const fighter : battle.Model()->GetTeam(ofPlayer).Active()) {
                fighter->Health().SetMax(1'000'000);
                fighter->Health().Set(1'000'000);
            }
        }
        IBattleCharacterModel& hero = *battle.Model()->PlayerTeam.Active().front();
        battle.State().Abilities.CastAbility(
            {SampleBattleDesign()->GetAbility(DataReference(each.PowerMove)), &hero});

        // Held in a variable because the iterator found next points into it and is used until the
        // end of the loop.
        const auto bearers = battle.Model()->GetTeam(!each.IsOnEnemy).Active();
        const auto bearer = std::ranges::find_if(bearers, [&](const auto* fighter) {
            return fighter->StatusEffectsModel().AllTags().Contains(each.Status);
        });
        ASSERT_NE(bearer, bearers.end());
        // A status on an enemy has to outlast its caster, so the hero falls before the first turn
        // is counted.
        if (each.IsOnEnemy) hero.Health().Empty();
        int turns = 0;
        // The status is looked for before each swap: a taunt of 2 is there before the first and
        // the second swap and gone before a third, which gives 2. The limit of 9 ends the loop for
        // a status that never expires, and the comparison below then fails.
        for (; (*bearer)->StatusEffectsModel().AllTags().Contains(each.Status) && turns < 9; ++turns)
            ASSERT_TRUE(battle.Swap(battle.FindHint().value()));
        EXPECT_EQ(turns, each.Turns);
    }
}

TEST(SampleBattles, OrdinaryAttacksGoToWhoTauntsAndPassByWhoHides) {
    UseSampleDesign();
    for (const auto& [powerMove, isHit] : {std::pair("feskel-power", true), {"nimmet-power", false}}) {
        BattleController battle(SampleBattleDesign(), SampleBattleSetup("battle-siege", 0));
        battle.Start();
        IBattleCharacterModel& hero = *battle.PortraitOrder()[0];
        battle.State().Abilities.CastAbility(
            {SampleBattleDesign()->GetAbility(DataReference(powerMove)), &hero});
        IBattleCharacterModel& enemy = *battle.Model()->EnemyTeam.Active().front();
        // Ten choices at each difficulty let the draws vary, since a single one could agree by
        // chance. The hero must be chosen each time when taunting and not once when hidden.
        for (const AiDifficulty difficulty : {AiDifficulty::None, AiDifficulty::Easy, AiDifficulty::Hard}) {
            Rules::CharactersAiController ai(difficulty, Random(1));
            for (int attack = 0; attack < 10; ++attack)
                EXPECT_EQ(ai.GetBasicAttackTarget(battle.State(), enemy) == &hero, isHit) << powerMove;
        }
    }
}

TEST(SampleBattles, WhatHitsAllEnemiesDoesSoAlsoWhenOneTaunts) {
    UseSampleDesign();
    for (const char* const powerMove : {"skarvel-power", "olvessa-power", "brumhald-power"}) {
        BattleController battle(SampleBattleDesign(), SampleBattleSetup("battle-siege", 0));
        battle.Start();
        const auto enemies = battle.Model()->EnemyTeam.Active();
        // With a single enemy, hitting all and hitting the one that taunts would look the same.
        ASSERT_GT(enemies.size(), 1u);
        const auto cast = [&](const char* ability, IBattleCharacterModel* caster) {
            battle.State().Abilities.CastAbility(
                {SampleBattleDesign()->GetAbility(DataReference(ability)), caster});
        };
        cast("feskel-power", enemies.front());
        ASSERT_TRUE(enemies.front()->StatusEffectsModel().HasTags(std::array{AbilityTags::TauntHash}, true));
        // Some may miss.
        std::set<const IBattleCharacterModel*> hit;
        for (int casts = 0; casts < 5; ++casts) {
            // Armor is emptied and health refilled before each cast, so that any damage shows as
            // health below the full million. The set collects those hit over five casts, and an
            // enemy missed once can still be counted later.
            for (IBattleCharacterModel* const enemy : enemies) {
                enemy->Armor().Empty();
                enemy->Health().SetMax(1'000'000);
                enemy->Health().Set(1'000'000);
            }
            cast(powerMove, battle.PortraitOrder()[0]);
            std::ranges::copy_if(enemies, std::inserter(hit, hit.end()),
                                 [](const auto* enemy) { return enemy->Health().Current() < 1'000'000; });
        }
        EXPECT_EQ(hit.size(), enemies.size()) << powerMove;
    }
}

TEST(SampleBattles, ComeOutAlikeOnAnyThreadAndInAnyOrder) {
    constexpr std::size_t Threads = 8;
    UseSampleDesign();
    RecordedReports reports;
    const auto uids = SampleBattleUids();
    // The index sets both battle and seed: with 10 battles, index 13 plays the fourth with seed
    // 13.
    const auto play = [&](std::size_t index) {
        return Play(uids[index % uids.size()], static_cast<int>(index));
    };

    std::vector<std::string> alone(3 * uids.size()), together(alone.size());
    for (std::size_t index = 0; index < alone.size(); ++index)
        alone[index] = play(index);
    {
        // Each thread plays the indexes that leave its own number as remainder, from the last to
        // the first, so no two write to the same element and no lock is needed. The block ends
        // before the comparison because the destructor of jthread joins, which makes sure that all
        // results are there.
        std::vector<std::jthread> threads;
        for (std::size_t thread = 0; thread < Threads; ++thread) {
            threads.emplace_back([&, thread] {
                for (std::size_t index = alone.size(); index-- > 0;) {
                    if (index % Threads == thread) together[index] = play(index);
                }
            });
        }
    }
    EXPECT_EQ(together, alone);
    // The same battle with two seeds has to differ; otherwise the equality above would prove
    // nothing.
    EXPECT_NE(alone[0], alone[uids.size()]);
}

}  // namespace
}  // namespace Havrel
