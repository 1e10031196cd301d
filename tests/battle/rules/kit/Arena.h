#pragma once

#include <optional>

#include "battle/rules/BattleState.h"
#include "content/reader/GameContent.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {

/// A small battle on the records of `arena.json`, and those that a test adds in the same form.
class Arena {
public:
    using Character = IBattleCharacterModel;

    explicit Arena(std::string_view records = "{}");

    /// Of a battle or a raid.
    BattleSetup Setup(std::string_view battle, const std::vector<std::string>& heroes = {"hero"},
                      int raidHealthLeft = 0);
    /// In place of any battle before.
    BattleController& Prepare(BattleSetup setup);
    BattleController& Start(std::string_view battle, const std::vector<std::string>& heroes = {"hero"});

    BattleController& Battle() { return *_battle; }
    Rules::BattleState& State() { return _battle->State(); }
    BattleModel& Model() { return State().Model; }
    Character& Hero(std::size_t index = 0) { return *Model().PlayerTeam.All().at(index); }
    IEnemyModel& Enemy(std::size_t index = 0) { return *Model().EnemyTeam.All().at(index)->AsEnemy(); }
    const IDatabaseService& Database() const { return _content.Design(); }

    /// As a command of its own.
    void Cast(Character& caster, std::string_view ability);
    /// The player makes no match, and the enemies take their turn.
    void PassTurn();

    /// None while it runs.
    std::optional<bool> IsWon();
    /// Warnings and errors since the last call.
    std::vector<std::string> Complaints();

private:
    RecordedReports _reports;
    GameContent _content;
    std::shared_ptr<BattleDesign> _design;
    std::optional<BattleController> _battle;
};

}  // namespace Havrel
