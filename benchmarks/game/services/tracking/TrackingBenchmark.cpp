/*
 * Times one tracked quest click in a game whose player has 200 characters and a long finished
 * campaign. The content is enlarged before the game is built from it, and the campaign is filled
 * in after the start, straight in the state that the running game holds.
 */
#include <benchmark/benchmark.h>

#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldState.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionState.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "tests/app/kit/EnlargeRoster.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

constexpr std::size_t Characters = 200;
constexpr std::size_t Missions = 1000;

/// Only for who reads the state afresh.
void FinishCampaign(LivingWorldState& world) {
    const auto won = std::make_shared<MissionState>();
    won->MissionUid = "mission-docks-1";
    won->IsCompleted = true;
    const auto mission = std::make_shared<MissionByDifficultyState>();
    // Both difficulties share one state. With 1,000 entries for the same mission below, a reader
    // that follows them all meets 2,000 completed states, though only one exists.
    mission->StateByDifficulty = {{MissionDifficulty::Normal, won}, {MissionDifficulty::Hard, won}};
    const auto node = std::make_shared<LivingWorldNodeState>();
    node->MissionStates.assign(Missions, mission);
    // It replaces the nodes of the first location, so the world must have at least one.
    world.LocationStates.front()->CampaignNodesStates = {node};
}

/// Every tracked tap describes the whole player.
void TrackATap(benchmark::State& state) {
    GameContent content(SampleContent().Folder());
    EnlargeRoster(content, Characters);
    TestGame game(content);
    game.Start();
    FinishCampaign(*game.Get<PlayerStateService>()->Get<LivingWorldState>());
    // A smaller roster would give a time that looks good and means nothing, so the run ends with
    // an error.
    if (game.Get<RosterModel>()->CharacterModels().size() < Characters)
        return state.SkipWithError("The roster is too small.");
    const auto interactions = game.Get<GameInteractionDi2Analytics>();
    for (auto _ : state)
        interactions->SendQuestClickedEvent();
}
BENCHMARK(TrackATap)->Unit(benchmark::kMicrosecond)->Iterations(2000);

}  // namespace
}  // namespace Havrel
