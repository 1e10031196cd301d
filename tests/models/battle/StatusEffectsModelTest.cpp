/*
 * Checks how a character's status effects are stored, searched, counted and removed. The fixture
 * lets one hero cast on another; each effect belongs to the cast that made it, and that cast is
 * the key for removing it, while tags and the effect's class serve for lookups. Removal returns
 * the effects it took out, and repeating it returns nothing. Further tests cover moving an effect
 * to another character and keeping random stats repeatable.
 */
#include <gmock/gmock.h>

#include "data/AbilityData.h"
#include "data/AfflictionImmunityEffect.h"
#include "data/InflictEffect.h"
#include "data/StatUpEffect.h"
#include "data/StunEffect.h"
#include "data/TauntEffect.h"
#include "data/constants/AbilityTags.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallBattle.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using namespace AbilityTags;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsNull;

using Tags = std::vector<std::int32_t>;

class StatusEffectsModelTest : public testing::Test {
protected:
    // Taunt merely carries the tags here. Each call makes a cast of its own, so removing the
    // effects of one cast leaves those of another.
    std::shared_ptr<StatusEffect> Tag(Tags tags, AbilityType type = AbilityType::PowerMove) {
        return Battle.Affect(Battle.Cast(Caster, Hero, type),
                             SmallBattle::WithTags<TauntEffect>(std::move(tags)));
    }
    // The first tags go to the effect and the last to the inflicted ability. Lookups can depend on
    // either, so they are kept apart. Afflictions made in one test need different uids, as each
    // adds a record.
    std::shared_ptr<StatusEffect> Afflict(Tags tags, std::string uid = "affliction", Tags abilityTags = {}) {
        auto& ability = Battle.Design.Database.Add<AbilityData>(uid);
        ability.Tags = std::move(abilityTags);
        auto inflict = SmallBattle::WithTags<InflictEffect>(std::move(tags));
        inflict.Ability = DataReference(uid);
        return Battle.Affect(Battle.Cast(Caster, Hero), std::move(inflict));
    }

    SmallBattle Battle;
    BattleCharacterModel& Hero = Battle.AddHero("hero");
    BattleCharacterModel& Caster = Battle.AddHero("caster");
    StatusEffectsModel& Effects = Hero.StatusEffectsModel();
};

TEST_F(StatusEffectsModelTest, KnowsTheTagsOfWhatIsThere) {
    const auto first = Tag({PositiveHash, SpeedHash});
    const auto second = Tag({PositiveHash, TauntHash});
    EXPECT_TRUE(Effects.HasTags(Tags{SpeedHash, TauntHash}, true));
    Effects.UnregisterEffects(*first->Owner());
    // A tag that several effects share is listed once, and it stays as long as one of them does:
    // the positive tag outlives the first effect.
    EXPECT_THAT(Effects.AllTags(), ElementsAre(PositiveHash, TauntHash));
    EXPECT_FALSE(Effects.HasTags(Tags{SpeedHash, TauntHash}, true));
    // The flag chooses between all of the tags and at least one of them. For an empty list that
    // means true with the flag and false without it.
    EXPECT_TRUE(Effects.HasTags(Tags{SpeedHash, TauntHash}, false));
    EXPECT_TRUE(Effects.HasTags({}, true));
    EXPECT_FALSE(Effects.HasTags({}, false));

    Effects.Clear();
    EXPECT_THAT(Effects.AllTags(), IsEmpty());
    EXPECT_THAT(Effects.UnregisterEffects(*second->Owner()), IsEmpty());
}

TEST_F(StatusEffectsModelTest, TellsEffectsByTheirClass) {
    // A taunt stands beside the stun, so a lookup by class has something to pass over.
    Tag({});
    const auto stun = Battle.Affect(Hero, StunEffect());
    EXPECT_FALSE(Effects.HasEffect<StatUpEffect>());
    EXPECT_EQ(Effects.TryGetEffect<StunEffect>(), stun);
    EXPECT_THAT(Effects.GetEffects<StunEffect>(), ElementsAre(stun));
    EXPECT_TRUE(Hero.IsStunned());
}

// An effect counts if it brings a tag that none before it had. In the first case the second and
// third effects add nothing new, which gives 1. In the second case the plain one comes first and
// the red tag is new after it, which gives 2. The flag counts effects without the given tags
// instead, and one with no tags at all isn't counted.
TEST_F(StatusEffectsModelTest, CountsWhatHasTagsOfItsOwn) {
    const struct {
        std::vector<Tags> Effects;
        int Buffs;
        int Others;
    } cases[] = {
        {{{PositiveHash, AttackRedHash}, {PositiveHash, AttackRedHash}, {PositiveHash}}, 1, 0},
        {{{PositiveHash}, {PositiveHash, AttackRedHash}}, 2, 0},
        {{{NegativeHash}, {PositiveHash}, {}, {StunHash}}, 1, 2},
    };
    for (const auto& [tags, buffs, others] : cases) {
        Effects.Clear();
        for (const Tags& each : tags)
            Tag(each);
        EXPECT_EQ(Effects.CountEffects(Tags{PositiveHash}), buffs);
        EXPECT_EQ(Effects.CountEffects(Tags{PositiveHash}, true), others);
    }
}

// Passive and synergy effects end with their caster unless the keep tag holds them, and a power
// move's effect stays unless the remove tag binds it. The hero's own passive remains because it
// has another caster.
TEST_F(StatusEffectsModelTest, LosesWhatEndsWithItsCaster) {
    const auto passive = Tag({}, AbilityType::Passive);
    const auto synergy = Tag({}, AbilityType::Synergy);
    const auto lasting = Tag({KeepOnCasterDefeatHash}, AbilityType::Passive);
    const auto powerMove = Tag({});
    const auto bound = Tag({RemoveOnCasterDefeatHash});
    const auto own = Battle.Affect(Battle.Cast(Hero, Hero, AbilityType::Passive), StunEffect());

    EXPECT_THAT(Effects.RemovePassiveEffects(Caster), ElementsAre(passive, synergy, bound));
    EXPECT_THAT(Effects.AllEffects(), ElementsAre(lasting, powerMove, own));
    EXPECT_THAT(Effects.RemovePassiveEffects(Caster), IsEmpty());

    // Their removal can still be shown with the rest of the cast.
    EXPECT_THAT(Effects.UnregisterEffects(*passive->Owner()), ElementsAre(passive));
    // The removed effect is handed out for its cast one time and then forgotten.
    EXPECT_THAT(Effects.UnregisterEffects(*passive->Owner()), IsEmpty());
}

TEST_F(StatusEffectsModelTest, FindsAfflictionsByTheirTags) {
    GameLoop game;
    RecordedReports reports;
    // Negative, but no affliction, so none of the searches below may return it.
    Tag({NegativeHash});
    const auto burn = Afflict({NegativeHash, DamageOverTimeHash}, "burn");
    const auto curse = Afflict({NegativeHash}, "curse", {UntransferableHash});
    const auto haste = Afflict({PositiveHash, SpeedHash}, "haste");

    EXPECT_THAT(Effects.TryGetAllInflictEffects(), ElementsAre(burn, curse, haste));
    // Results follow the order of the tags asked for, then the order of arrival: haste for speed,
    // then burn and curse for negative. Burn also matches the last tag but isn't repeated.
    EXPECT_THAT(Effects.TryGetAfflictionEffectsByTags(Tags{SpeedHash, NegativeHash, DamageOverTimeHash}),
                ElementsAre(haste, burn, curse));
    EXPECT_THAT(Effects.TryGetAfflictionEffectsWithAllTags(Tags{SpeedHash, PositiveHash}),
                ElementsAre(haste));
    // Curse is negative too, but its ability is marked as untransferable, and this search leaves
    // it out.
    EXPECT_THAT(Effects.TryGetAfflictionEffectsOfType(EffectType::Negative), ElementsAre(burn));
    EXPECT_THAT(Effects.TryGetAfflictionEffectsOfType(EffectType::Neutral), IsEmpty());
    EXPECT_THAT(reports.Take(), ElementsAre("A Neutral effect is not supported by Affliction at the moment"));

    auto immunity = AfflictionImmunityEffect();
    immunity.Immunities = {DamageOverTimeHash};
    Battle.Affect(Hero, immunity);
    // One matching tag is enough for immunity: burn has the damage tag, while curse is merely
    // negative.
    EXPECT_TRUE(Effects.HasImmunity(burn->Tags()));
    EXPECT_FALSE(Effects.HasImmunity(curse->Tags()));
}

TEST_F(StatusEffectsModelTest, FindsTheEarlierCastOfTheSameAbility) {
    const auto subCast = [&] { return Battle.Cast(Caster, Hero, AbilityType::PowerMove, true); };
    // This stun doesn't come from a sub-cast, and the searches below have to pass it over in favor
    // of the later one.
    Battle.Affect(Hero, StunEffect());
    const auto earlier = Battle.Affect(subCast(), StunEffect());
    // A cast doesn't find its own effect, only that of another cast of the same ability.
    EXPECT_THAT(Effects.GetStatusEffectWitSameAbility(*earlier->Owner()), IsNull());
    EXPECT_EQ(Effects.GetStatusEffectWitSameAbility(*subCast()), earlier);
    EXPECT_EQ(Effects.GetStatusEffectWitSameAbilityTags(Tags{StunHash}), earlier);

    const auto other = std::make_shared<AbilityData>();
    other->Uid = "other";
    // The ability decides: the same caster, target and type with a different uid find nothing.
    EXPECT_THAT(Effects.GetStatusEffectWitSameAbility({other, &Caster, &Hero, AbilityType::PowerMove, true}),
                IsNull());
}

TEST_F(StatusEffectsModelTest, MovesWithItsCastToAnotherCharacter) {
    const auto affliction = Afflict({NegativeHash});
    affliction->Owner()->SetCounter("duration", 2);
    // The effect leaves the old target, then changes its target and is registered with the new
    // one. Moving the effect moves its cast as well, together with the counters.
    Effects.UnregisterEffects(*affliction->Owner());
    affliction->TransferToNewTarget(Caster);
    Caster.StatusEffectsModel().RegisterEffect(affliction);

    EXPECT_THAT(Effects.AllEffects(), IsEmpty());
    EXPECT_EQ(affliction->Owner()->Target(), &Caster);
    // Counters don't stop at zero: 2 less 3 is -1, and 5 more makes 4. A name that was never set
    // reads as 0.
    EXPECT_EQ(affliction->Owner()->DecrementCounter("duration", 3), -1);
    EXPECT_EQ(affliction->Owner()->IncrementCounter("duration", 5), 4);
    EXPECT_EQ(affliction->Owner()->GetCounter("other"), 0);
}

TEST_F(StatusEffectsModelTest, DrawsAlikeFromAFixedSeedWhoeverLooksOn) {
    // The formula rolls anew whenever the stat is read, so each read that is given the generator
    // advances it.
    auto lucky = SmallBattle::WithFormula<StatUpEffect>("randInt(0,1000)");
    lucky.Stat = CharacterStatType::Critical;
    Battle.Affect(Hero, lucky);
    const auto draw = [&](bool isLookedAt) {
        Random random(5);
        const int before = Hero.GetStat(CharacterStatType::Critical, &random);
        // A read without a generator, as a display would make, must not use up a number from the
        // battle's own; otherwise the second value would differ from that of the run nobody
        // watched.
        if (isLookedAt) Hero.GetStat(CharacterStatType::Critical);
        return std::pair(before, Hero.GetStat(CharacterStatType::Critical, &random));
    };
    const auto first = draw(false);
    EXPECT_NE(first.first, first.second);
    EXPECT_EQ(draw(true), first);
}

TEST(StatusEffect, AddsTheTagsThatItsAbilityLacks) {
    SmallBattle battle;
    BattleCharacterModel& hero = battle.AddHero("hero");
    const auto ability = std::make_shared<AbilityData>();
    ability->Tags = {1, 2};
    const auto cast = std::make_shared<CastAbility>(ability, &hero, &hero, AbilityType::PowerMove);
    const auto effect = battle.Affect(cast, SmallBattle::WithTags<TauntEffect>({2, 3}));
    // The ability's tags come first, then those that the effect adds; the shared 2 appears once.
    EXPECT_THAT(effect->Tags(), ElementsAre(1, 2, 3));
}

}  // namespace
}  // namespace Havrel
