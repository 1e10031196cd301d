/*
 * Steps a gate for player input through one scripted battle and checks which of its three switches
 * report a change at each step. Blocking conditions are plain counters, and events go out from
 * Update, so each step changes one counter, calls Update and compares the events gathered in a
 * string. State carries over from step to step, so the order of the table matters.
 */
#include <gmock/gmock.h>
#include <string>

#include "models/battle/PlayerMovesInteractionModel.h"

namespace Havrel {
namespace {

TEST(PlayerMovesInteractionModel, OpensAndClosesWithWhatIsShown) {
    PlayerMovesInteractionModel gate;
    std::string changes;
    gate.PlayerPortraitInteractionAvailibilityChanged += [&](bool open) { changes += open ? "+p" : "-p"; };
    gate.PlayerBoardInteractionAvailibilityChanged += [&](bool open) { changes += open ? "+b" : "-b"; };
    gate.CanApplyBattleSpeedChanged += [&](bool open) { changes += open ? "+s" : "-s"; };

    using Gate = PlayerMovesInteractionModel;
    const struct {
        int Gate::*Counter;
        int Step;
        const char* Changes;
    } steps[] = {
        {&Gate::EnemiesReviving, 0, "+s"},       {&Gate::EnemiesOnField, 1, "+p+b"},
        {&Gate::EnemiesMovement, 1, "-b"},       {&Gate::EnemiesMovement, -1, "+b"},
        {&Gate::NarrativeSequence, 1, "-p-b-s"}, {&Gate::NarrativeSequence, -1, "+p+b+s"},
        {&Gate::CameraMovement, 1, "-p-b"},      {&Gate::CameraMovement, -1, "+p+b"},
        {&Gate::EnemiesReviving, 1, "-p-b"},     {&Gate::EnemiesReviving, -1, "+p+b"},
        {&Gate::ForcedAttacks, 1, "-p-b"},       {&Gate::ForcedAttacks, -1, "+p+b"},
        {&Gate::TilesMovements, 1, "-p-b"},      {&Gate::TilesMovements, -2, ""},  // once too often
        {&Gate::TilesMovements, 1, "+p+b"},      {&Gate::EnemiesOnField, -1, "-p-b"},
    };
    for (const auto& [counter, step, expected] : steps) {
        changes.clear();
        gate.*counter += step;
        gate.Update();
        EXPECT_EQ(changes, expected);
    }
}

}  // namespace
}  // namespace Havrel
