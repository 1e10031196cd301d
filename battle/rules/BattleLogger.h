#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "battle/rules/listening/IBattleListener.h"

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
/// what it is part of.
class BattleLogger final : public IBattleListener {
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

private:
    struct Level {
        BattleLoggerContext Context = BattleLoggerContext::PlayersTurn;
        BattleLoggerLogType Type = BattleLoggerLogType::Text;
        std::size_t Indent = 0;
    };

    bool Write(BattleLoggerLogType type, std::string_view line);

    std::vector<Level> _levels{{}};
    std::string _text;
};

}  // namespace Havrel
