#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "battle/rules/listening/IBattleListener.h"
#include "models/battle/AbstractFormulaLogger.h"

namespace Havrel {

/// When in a battle something happens. Flags.
enum class BattleLoggerContext : std::uint32_t {
    None = 0,
    BeforeBattleStarts = 1,
    PlayersTurn = 2,
    PlayersTurnEnd = 4,
    EnemiesTurn = 8,
    EnemiesTurnEnd = 16,
    PhaseStart = 32,
    All = 63,
};

/// What it is about. Flags.
enum class BattleLoggerLogType : std::uint32_t {
    None = 0,
    Text = 1,
    Cascade = 2,
    Spawning = 4,
    Ability = 8,
    PhaseStart = 16,
    EnemyBasicAttack = 32,
    All = 63,
};

/// Writes down a battle for those who balance the game: a line for each thing that happens, indented under
/// what it is part of. As the `FormulaLogger` of the battle's set-up, it also writes what is computed.
class BattleLogger final : public IBattleListener, public AbstractFormulaLogger {
public:
    // What is written
    BattleLoggerContext Contexts = BattleLoggerContext::All;
    BattleLoggerLogType LogTypes = BattleLoggerLogType::All;

    const std::string& Text() const noexcept { return _text; }
    void Reset() noexcept { _text.clear(); }
    void SendString(std::string_view text) { Write(BattleLoggerLogType::Text, text); }

    void On(const BattleFact& fact) override;
    void Begin(const BattleScope& scope) override;
    void End() override;

    void LogFormula(std::string_view expression, const FormulaVariables& variables,
                    const OrderedDictionary<int, double>& functions, Result result) override;
    void LogCalculation(std::string_view expression, Result result) override;
    void BeginCharacterSpawnedContext(const IBattleCharacterModel& model) override;
    void LogComputedStat(CharacterStatType statType, int result) override;
    void LogCharacterCharge(const DoubleStatModel& specialModel) override;
    void LogTurnCountdown(int turnCountdown) override;
    void EndCharacterSpawnedContext() override { End(); }

private:
    struct Level {
        BattleLoggerContext Context = BattleLoggerContext::PlayersTurn;
        BattleLoggerLogType Type = BattleLoggerLogType::Text;
        std::size_t Indent = 0;
    };

    bool Write(BattleLoggerLogType type, std::string_view line);
    /// What follows stands below the line, until `End`.
    void Open(BattleLoggerContext context, BattleLoggerLogType type, std::string_view line);

    std::vector<Level> _levels{{}};
    std::string _text;
};

}  // namespace Havrel
