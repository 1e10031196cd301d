/*
 * Fills an in-memory database with the configs that character and battle models work from, and
 * adds heroes to it on demand. The constructor stores formulas as records of their own, leaves
 * references to them in the configs, and at the end hands the database to CharacterDataWrapper.
 * Heroes added later point by uid to the faction and type records made there, so they depend on
 * the constructor's work.
 */
#include "tests/models/kit/SmallDesign.h"

#include "core/errors/EnumName.h"
#include "data/BattleConfig.h"
#include "data/CharacterConfig.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterLevelStatMultiplierConfig.h"
#include "data/CharacterStatComplex.h"
#include "data/CharacterStatSimple.h"
#include "data/CharacterTypeData.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/DoubleCurve.h"
#include "data/FormulaData.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/stats/CharacterStats.h"
#include "models/characters/CharacterDataWrapper.h"

namespace Havrel {
namespace {

using Bonuses = OrderedDictionary<CharacterStatType, int>;

// The curve is filled while it is still mutable and leaves as a pointer to const; stats and gear
// sets below are made the same way.
std::shared_ptr<const DoubleCurve> MakeCurve(std::vector<double> values) {
    const auto curve = std::make_shared<DoubleCurve>();
    curve->Curve = std::move(values);
    return curve;
}

std::shared_ptr<const BaseCharacterStat> MakeStat(CharacterStatType type, double base, double modifier) {
    std::shared_ptr<BaseCharacterStat> stat;
    // The class has to match the kind of stat, since complex stats are multiplied by level and
    // gear tier while simple ones just add up their bonuses.
    if (IsComplexStat(type)) {
        stat = std::make_shared<CharacterStatComplex>();
    } else {
        stat = std::make_shared<CharacterStatSimple>();
    }
    stat->Base = base;
    stat->Modifier = modifier;
    return stat;
}

std::shared_ptr<const GearSet> MakeGearSet(std::initializer_list<Bonuses> slots) {
    const auto set = std::make_shared<GearSet>();
    for (const Bonuses& bonuses : slots) {
        const auto slot = std::make_shared<GearSlot>();
        // Elements of an initializer list are const, so the bonuses are copied rather than moved.
        slot->GearSlotBonuses = bonuses;
        set->GearSlots.push_back(slot);
    }
    return set;
}

}  // namespace

SmallDesign::SmallDesign() {
    using enum CharacterStatType;
    // Returns a reference to the record it has just added, so that storing a formula and assigning
    // it to a config is one expression.
    const auto addFormula = [this](const char* uid, std::string text) {
        Database.Add<FormulaData>(uid).EquationString = std::move(text);
        return DataReference(uid);
    };
    // This reference stays in use while addFormula puts more records into the same database, so
    // adding a record must not move earlier ones.
    auto& config = Database.Add<CharacterConfig>("characters");
    config.ComplexStatFormula = addFormula(
        "complex", "SumGearSlotBonuses+BaseStat*CumulativeLevelMultiplier*CumulativeGearTierBonus*TierBonus");
    config.SimpleStatFormula = addFormula("simple", "BaseStat+SumGearSlotBonuses+TierBonus");
    config.CharacterDefensiveBaseFormula = addFormula("defensive", "Health+Defense*10");
    config.CharacterDefensiveMultFormula = addFormula("block", "1+Block/100");
    config.CharacterDodgeMultFormula = addFormula("dodge", "1+Dodge/100");
    config.CharacterOffensiveBaseFormula = addFormula("offensive", "Attack*4");
    config.CharacterOffensiveMultFormula = addFormula("critical", "1+CriticalChance/100");
    config.CharacterAbilitiesMultFormula = addFormula("abilities", "1+AbilityUps*0.05");
    // With Health 900, Defense 80, Block 12, Dodge 5, Attack 100, CriticalChance 10.5 and no
    // AbilityUps, the formulas above give 1700*1.12*1.05 + 400*1.105 = 2441.2.
    config.CharacterPowerRatingFormula = addFormula(
        "power", "(DefensiveBase*DefensiveMult*DodgeMult+OffensiveBase*OffensiveMult)*AbilitiesMult");
    config.GearTierMultiplier = MakeCurve({1, 1.15, 1.3});

    // The seven stats grow alike, but each gets a vector of its own. A base of 100 at the
    // multiplier 1.44 becomes 144 when the other factors are 1 and there are no gear bonuses.
    auto& levels = Database.Add<CharacterLevelStatMultiplierConfig>("levels");
    for (const auto stat : {BlueAttack, RedAttack, GreenAttack, YellowAttack, PurpleAttack, Defense, Health})
        levels.LevelStatMultipliers.Set(
            stat, std::make_shared<std::vector<double>>(std::vector<double>{1, 1, 1.2, 1.44}));

    auto& colors = Database.Add<ColorConfig>("colors");
    for (const auto color : {ColorType::Blue, ColorType::Green, ColorType::Purple, ColorType::Red,
                             ColorType::Yellow, ColorType::NoColor}) {
        const auto info = std::make_shared<ColorInfo>();
        info->LocalizationKey = "IDS_" + std::string(ToString(color));
        // A colour that has no attack stat falls back to Speed, so that its info is still
        // complete.
        info->AttackStat = TryGetAttackStat(color).value_or(Speed);
        colors.ColorInfos.Set(color, info);
    }

    auto& battles = Database.Add<BattleConfig>("battles");
    battles.EnemyTeamPowerScoreFormula =
        addFormula("team", "TotalEnemyPowerScore*NbrEnemiesMult*MaxEnemiesMult");
    // For a total score of 100 and the multipliers 1.1 and 1.5, the team formula gives 165.
    battles.EnemyTeamPowerNbrEnemiesMultiplier = MakeCurve({1, 1.1, 1.2});
    battles.EnemyTeamPowerMaxEnemiesMultiplier = MakeCurve({1, 1.5});

    // AddHero gets its faction uid from the same converter, which is what makes a hero's reference
    // match one of these records.
    for (const auto faction : {PseudoEnums::Faction::Hero, PseudoEnums::Faction::Villain}) {
        auto& data = Database.Add<CharacterFactionData>(std::string(PseudoEnumConverter::GetUid(faction)));
        data.FriendlyName = EnumName(faction);
        data.LocalizationKey = "IDS_" + EnumName(faction);
    }
    Database.Add<CharacterTypeData>("human").LocalizationKey = "IDS_HUMAN";

    // Comes last, when the configs are in the database. The call is static, so what it sets is not
    // tied to this one design.
    CharacterDataWrapper::SetConfig(Database);
}

CharacterData& SmallDesign::AddHero(std::string uid) {
    using enum CharacterStatType;
    auto& hero = Database.Add<CharacterData>(std::move(uid));
    // The parameter has been moved from, so the uid is read back from the record.
    hero.FriendlyName = hero.Uid;
    hero.NameKey = "IDS_NAME";
    hero.Color = ColorType::Red;
    hero.Rarity = 3;
    hero.Faction = DataReference(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero)));
    hero.CharacterType = DataReference("human");
    hero.StatsTiers = MakeCurve({1, 1.1, 1.25, 1.4, 1.6});

    // A row that leaves out the modifier gets 1; RedAttack is the one stat with another value.
    const struct {
        CharacterStatType Type;
        double Base;
        double Modifier = 1;
    } stats[] = {{RedAttack, 100, 1.05},
                 {BlueAttack, 20},
                 {GreenAttack, 20},
                 {YellowAttack, 20},
                 {PurpleAttack, 20},
                 {Defense, 80},
                 {Health, 900},
                 {Armor, 0},
                 {Speed, 10},
                 {Critical, 10.5},
                 {Accuracy, 100},
                 {Dodge, 5},
                 {Block, 12},
                 {BlockAmount, 50},
                 {CriticalDamage, 150}};
    for (const auto& [type, base, modifier] : stats)
        hero.Stats.Set(type, MakeStat(type, base, modifier));

    // The outer braces list slots and the inner ones the bonuses of a slot. Both slots of the
    // first set together give 5 RedAttack, 40 Health and 1 Critical.
    hero.GearSets = {MakeGearSet({{{RedAttack, 5}, {Health, 40}}, {{Critical, 1}}}),
                     MakeGearSet({{{RedAttack, 7}}, {{Health, 60}}})};
    return hero;
}

}  // namespace Havrel
