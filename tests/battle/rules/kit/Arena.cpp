/*
 * Makes battles on records written for a test and moves them on by calling the rules directly,
 * without a move on the board. The constructor loads the content and the design, Setup and Prepare
 * turn them into a controller, and Cast and PassTurn then work on its state.
 */
#include "tests/battle/rules/kit/Arena.h"

#include <fstream>

#include "battle/rules/turns/EnemyTurn.h"
#include "battle/rules/turns/PowerMoves.h"
#include "data/BattleResults.h"
#include "models/characters/CharacterDataWrapper.h"
#include "tests/kit/ProjectFolder.h"
#include "tests/kit/TemporaryFolder.h"

namespace Havrel {
namespace {

GameContent Read(std::string_view records) {
    const TemporaryFolder folder;
    const auto design = folder.Path() / "design";
    std::filesystem::create_directory(design);
    std::filesystem::copy(ProjectFolder() / "tests/battle/rules/kit/arena.json", design);
    // Lies beside arena.json, so both are read as one design. The stream is a temporary and closes
    // at the end of this line, before the content is read.
    std::ofstream(design / "test.json") << records;
    return GameContent(folder.Path());
}

template <class Work>
void RunAsCommand(Rules::BattleState& battle, Work work) {
    // Stays open until the function returns, so the follow-ups still belong to the command.
    const auto scope = battle.Open(Scopes::Command{Scopes::Command::Kind::PowerMove});
    work();
    Rules::RunFollowUps(battle);
}

}  // namespace

Arena::Arena(std::string_view records) : _content(Read(records)) {
    // A mistake in a test's records ends it here with the first problem.
    if (!_content.Problems().empty()) throw InvalidDataException(_content.Problems().front());
    // Set on the class and not on an object, so the arena made last decides.
    CharacterDataWrapper::SetConfig(Database());
    _design = std::make_shared<BattleDesign>(Database());
}

BattleSetup Arena::Setup(std::string_view battle, const std::vector<std::string>& heroes,
                         int raidHealthLeft) {
    BattleSetup setup = SetupOf(_content.Design(), battle, raidHealthLeft);
    for (const std::string& hero : heroes)
        setup.Heroes.push_back(BuildOf(*_design, hero));
    return setup;
}

// Destroys the battle before, and with it whatever references a test still holds to its
// controller, state or characters.
BattleController& Arena::Prepare(BattleSetup setup) { return _battle.emplace(_design, std::move(setup)); }

BattleController& Arena::Start(std::string_view battle, const std::vector<std::string>& heroes) {
    Prepare(Setup(battle, heroes)).Start();
    return *_battle;
}

void Arena::Cast(Character& caster, std::string_view ability) {
    RunAsCommand(State(), [&] {
        // Goes past UsePowerMove, so the caster needs neither a charge nor the ability as its own.
        State().Abilities.CastAbility({_design->GetAbility(DataReference(std::string(ability))), &caster});
        Rules::PostSpecial(State());
    });
}

void Arena::PassTurn() {
    RunAsCommand(State(), [&] { Rules::PostBoardActions(State(), true); });
}

std::optional<bool> Arena::IsWon() {
    const auto& results = Model().BattleResults;
    return results ? std::optional(results->BattleWon) : std::nullopt;
}

std::vector<std::string> Arena::Complaints() {
    auto lines = _reports.Take();
    std::erase_if(lines, [](const std::string& line) { return line.starts_with("player_team="); });
    return lines;
}

}  // namespace Havrel
