/*
 * Turns the facts and scopes of a battle into indented lines of text. Each goes through an
 * overload of Describe, which gives a line and its type, and then through Write, which keeps it
 * only if its type and the current context are among the wanted flags. A stack of levels holds
 * context, type and indent of the open scopes: Begin pushes one, End pops it, and what is told in
 * between takes from the innermost level whatever it doesn't say itself. Begin and End must
 * therefore come in pairs.
 */
#include "battle/rules/BattleLogger.h"

#include <fmt/format.h>
#include <ranges>

#include "battle/rules/damage/DamageInfo.h"
#include "data/AbilityData.h"
#include "data/AbilityEffect.h"
#include "data/ICondition.h"
#include "match3/tiles/BaseTile.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/enemies/IEnemyModel.h"
#include "serialization/records/RecordType.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

using Context = BattleLoggerContext;
using Type = BattleLoggerLogType;

/// Without a type it is about the same as what it is part of.
struct Line {
    std::string Text{};
    Type Of = Type::None;
};

// Holds when the two share a bit, so None is never found, not even in All. Write therefore puts
// the level's type in place of None before it asks.
template <class Flags>
bool Has(Flags flags, Flags flag) noexcept {
    return (static_cast<std::uint32_t>(flags) & static_cast<std::uint32_t>(flag)) != 0;
}

std::string NameOf(const IBattleCharacterModel* character) {
    return character ? fmt::format("{}#{}", character->Uid(), character->ModelRuntimeId()) : "an item";
}

// Takes the facts and scopes that have no overload of their own. Write drops the empty line, but a
// scope still opens a level, so that End has one to pop.
Line Describe(const auto&) { return {}; }
Line Describe(const Scopes::Cascade& cascade) {
    return {fmt::format("cascade {}", cascade.Number), Type::Cascade};
}
Line Describe(const Scopes::Tile& tile) {
    return {tile.Fired->ToString() + (tile.IsHoming ? " homes in" : " flies")};
}
Line Describe(const Scopes::EnemyAction&) { return {.Of = Type::EnemyBasicAttack}; }
Line Describe(const Scopes::Defeat& defeat) { return {NameOf(&defeat.Character) + " falls"}; }
Line Describe(const Scopes::Effect& effect) {
    return {std::string(effect.Record.GetRecordType().FullName), Type::Ability};
}
Line Describe(const Facts::AbilityTriggered& fact) {
    return {
        fmt::format("{} answers {} at level {}: {}", OrEmpty(fact.Cast.AbilityData()->Uid),
                    ToString(fact.Trigger), fact.AbilityLevel, Rules::Describe(fact.Trigger, fact.Payload)),
        Type::Ability};
}
Line Describe(const Facts::ConditionTested& fact) {
    return {fmt::format("{}: {}", fact.Condition.GetRecordType().FullName, fact.Holds), Type::Ability};
}
Line Describe(const Facts::EffectApplied& fact) {
    std::string targets;
    for (const IBattleCharacterModel* const each : fact.CharacterTargets)
        targets += " " + NameOf(each);
    for (const TilePtr& tile : fact.TileTargets)
        targets += " " + tile->ToString();
    // Each name brings its own leading space, as in: reaches A#1 B#2. Without targets the text
    // stays empty, and nothing is written.
    return {targets.empty() ? "" : (fact.IsReflected ? "reflected by" : "reaches") + targets, Type::Ability};
}
Line Describe(const Scopes::Cast& cast) {
    return {fmt::format("{} casts {}", NameOf(cast.Caster), OrEmpty(cast.Ability.Uid)), Type::Ability};
}

Line Describe(const DamageInfo& attack) {
    // A miss goes before a dodge, and either stands in place of the damage. The marks for critical
    // and blocked are added independently of that, as in: A#1 hits B#2: 120, critical.
    const std::string outcome = attack.HasAttackMissed   ? "missed"
                                : attack.HasAttackDodged ? "dodged"
                                                         : std::to_string(attack.Damage);
    return {fmt::format("{} hits {}: {}{}{}", NameOf(attack.Attacker), NameOf(&attack.GetTarget()), outcome,
                        attack.IsAttackCritical ? ", critical" : "",
                        attack.HasDamageBlocked ? ", blocked" : "")};
}
Line Describe(const Scopes::Hit& hit) { return Describe(hit.Attack); }
Line Describe(const Scopes::GemShot& shot) { return Describe(shot.Attack); }

Line Describe(const Facts::TileCharged& fact) {
    return {fmt::format("{} gains {:g} charge", NameOf(&fact.Character), fact.Amount)};
}
Line Describe(const Facts::Healed& fact) {
    return {fmt::format("{} heals by {}", NameOf(&fact.Target), fact.Amount)};
}
// Gives the charge that the target has when the fact is told, not by how much it changed.
Line Describe(const Facts::ChargeChanged& fact) {
    return {fmt::format("{} has {:g} charge", NameOf(&fact.Target), fact.Target.Special().Current())};
}
Line Describe(const Facts::PhaseBegan& fact) {
    return {fmt::format("a phase of {} enemies", fact.Enemies.size()), Type::PhaseStart};
}
Line Describe(const Facts::TurnPassed& fact) {
    return {fact.IsPlayerTurn ? "the player's turn" : "the enemies' turn", Type::Text};
}
Line Describe(const Facts::BattleDecided& fact) { return {fact.IsWon ? "won" : "lost", Type::Text}; }

Line DescribeNewcomer(const IBattleCharacterModel& each) {
    return {fmt::format("{} enters with {} health, {} armor, {} attack and {} defense", NameOf(&each),
                        each.Health().Current(), each.Armor().Current(), each.GetAttackStat(each.Color()),
                        each.GetStat(CharacterStatType::Defense)),
            Type::Spawning};
}
Line Describe(const Facts::EnemySpawned& fact) { return DescribeNewcomer(fact.Element); }
Line Describe(const Facts::EnemySummoned& fact) { return DescribeNewcomer(fact.Enemy); }

// A number keeps up to six significant digits: 2.50 becomes 2.5, and 1234567 becomes 1.23457e+06.
// A check gives true or false.
std::string TextOf(AbstractFormulaLogger::Result result) {
    const double* const number = std::get_if<double>(&result);
    return number ? fmt::format("{:g}", *number) : fmt::to_string(std::get<bool>(result));
}

// Scopes other than the steps named here keep the context around them. An enemy turn opens as the
// end of the player's turn, and counts as the enemies' turn only within their attacks.
Context ContextOf(const BattleScope& scope, Context around) {
    const auto* const step = std::get_if<Scopes::Step>(&scope);
    if (!step) return around;
    if (*step == Scopes::Step::Opening || *step == Scopes::Step::StartAbilities)
        return Context::BeforeBattleStarts;
    if (*step == Scopes::Step::EnemyTurn) return Context::PlayersTurnEnd;
    if (*step == Scopes::Step::EnemyAttacks) return Context::EnemiesTurn;
    return *step == Scopes::Step::NextWave ? Context::PhaseStart : around;
}

}  // namespace

bool BattleLogger::Write(Type type, std::string_view line) {
    const Level& level = _levels.back();
    if (line.empty() || !Has(Contexts, level.Context) ||
        !Has(LogTypes, type == Type::None ? level.Type : type))
        return false;
    // Text of several lines is indented line by line, so that all of it stands under the same
    // scope. At indent 2 each gets four spaces.
    for (const auto each : std::views::split(line, '\n'))
        _text.append(2 * level.Indent, ' ').append(each.begin(), each.end()) += '\n';
    return true;
}

void BattleLogger::On(const BattleFact& fact) {
    // Changed before the line is written, so that the turn's own line is filtered by the new
    // context. The change lasts until the innermost open level ends.
    if (const auto* const turn = std::get_if<Facts::TurnPassed>(&fact))
        _levels.back().Context = turn->IsPlayerTurn ? Context::PlayersTurn : Context::EnemiesTurn;
    const Line line = std::visit([](const auto& each) { return Describe(each); }, fact);
    Write(line.Of, line.Text);
}

void BattleLogger::Begin(const BattleScope& scope) {
    const Line line = std::visit([](const auto& each) { return Describe(each); }, scope);
    const Context context = ContextOf(scope, _levels.back().Context);
    // The context for the attacks is already worked out, so the level around them can move on. The
    // attacks are written under EnemiesTurn, and what comes after their End under EnemiesTurnEnd.
    if (const auto* const step = std::get_if<Scopes::Step>(&scope);
        step && *step == Scopes::Step::EnemyAttacks)
        _levels.back().Context = Context::EnemiesTurnEnd;  // for what follows the attacks
    Open(context, line.Of, line.Text);
}

// A type is handed down to what has none: a hit inside an effect counts as Ability.
void BattleLogger::Open(Context context, Type type, std::string_view line) {
    const Level around = _levels.back();
    _levels.push_back({context, type == Type::None ? around.Type : type, around.Indent});
    // The line itself stands at the outer indent, and what follows goes deeper. If it was filtered
    // out, the indent stays, so that inner lines don't hang under nothing.
    if (Write(type, line)) ++_levels.back().Indent;
}

// The first level is made with the logger and has to stay, since Write and Open read the innermost
// one without asking whether there is any.
void BattleLogger::End() { _levels.pop_back(); }

// Counts as the type of the level in which it is solved: with LogTypes set to Ability alone, a
// formula solved directly in an Effect scope is still written. The functions are left out.
void BattleLogger::LogFormula(std::string_view expression, const FormulaVariables& variables,
                              const OrderedDictionary<int, double>&, Result result) {
    std::string line = fmt::format("{} gives {} with", expression, TextOf(result));
    for (const auto& [name, value] : variables)
        line += fmt::format(" {}={:g}", name.Text(), value);
    Write(Type::None, line);
}

void BattleLogger::LogCalculation(std::string_view expression, Result result) {
    Write(Type::None, fmt::format("{} gives {}", expression, TextOf(result)));
}

// The stats, charge and countdown that follow have no type, so they take Spawning from this level
// and are filtered like the name.
void BattleLogger::BeginCharacterSpawnedContext(const IBattleCharacterModel& model) {
    Open(_levels.back().Context, Type::Spawning, NameOf(&model) + " is made with");
}

void BattleLogger::LogComputedStat(CharacterStatType statType, int result) {
    Write(Type::None, fmt::format("{} {}", ToString(statType), result));
}

void BattleLogger::LogCharacterCharge(const DoubleStatModel& specialModel) {
    Write(Type::None, fmt::format("charge {:g} of {:g}", specialModel.Current(), specialModel.Max()));
}

void BattleLogger::LogTurnCountdown(int turnCountdown) {
    Write(Type::None, fmt::format("countdown {}", turnCountdown));
}

}  // namespace Havrel
