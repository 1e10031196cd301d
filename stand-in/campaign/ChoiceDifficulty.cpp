/*
 * Makes the missions of choice nodes harder for a faction after each win on its side. A win is
 * first only noted in the caller's `ChoiceWins`; the multiplier per faction in `LivingWorldState`
 * moves when `TakeChoiceDifficulty` runs for the next node, which then copies the result into that
 * node's mission states. A node that is already open therefore keeps its numbers.
 */
#include "stand-in/campaign/ChoiceDifficulty.h"

#include <algorithm>
#include <cmath>

#include "data/ChoiceMissionDifficultyMultiplierIncrease.h"
#include "data/ChoiceNodeData.h"
#include "data/LivingWorldChoiceNodeConfigData.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldState.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

/// Since a choice last opened: the client hears of the difficulties only with the next.
struct ChoiceWins {
    FieldTable Fields() { return {{"factions", Factions}}; }
    std::vector<std::string> Factions;
};

LivingWorldChoiceNodeConfigData ConfigOf(const Call& call) {
    const auto config = call.Design().GetConfig<LivingWorldConfig>()->ChoiceNodeConfigData;
    return config ? *config : LivingWorldChoiceNodeConfigData();
}

double& DifficultyFor(Call& call, const std::string& factionUid) {
    auto& difficulties = call.Own<LivingWorldState>().ChoiceNodeDifficultyMultiplierByFaction;
    difficulties.TryAdd(factionUid, ConfigOf(call).StartingValueChoiceMissionDifficultyMultiplier);
    return difficulties[factionUid];
}

// Looks up the increase by the present multiplier and falls back to the default one. If a step has
// a previous multiplier of 1.0 and an increase of 0.2, a faction at 1.0 goes to 1.2, and its next
// win looks for a step at 1.2.
void Raise(Call& call, const std::string& factionUid) {
    const LivingWorldChoiceNodeConfigData config = ConfigOf(call);
    double& difficulty = DifficultyFor(call, factionUid);
    const auto& steps = OrEmpty(config.ChoiceMissionDifficultyIncreases);
    const auto step = std::ranges::find_if(steps, [&](const auto& each) {
        return std::abs(each->PreviousDifficultyMultiplier - difficulty) < 1e-6;  // it is a sum of steps
    });
    difficulty +=
        step != steps.end() ? (*step)->Increase : config.DefaultChoiceMissionDifficultyMultiplierIncrease;
}

}  // namespace

void TakeChoiceDifficulty(Call& call, const std::string& locationUid, const ChoiceNodeData& node) {
    // The exchange empties the list, so a win counts once. A faction noted twice is raised twice,
    // the second time from its new value.
    for (const std::string& faction : std::exchange(call.Own<ChoiceWins>().Factions, {}))
        Raise(call, faction);
    for (const auto& [faction, missions] : node.MissionsByFaction) {
        for (const auto& mission : *missions) {
            const MapMission place =
                FindMapMission(call, locationUid, UidOf(node), mission->Data.Uid, MissionDifficulty::Normal);
            MissionStateOf(call, place)->DifficultyMultiplier = DifficultyFor(call, faction);
        }
    }
}

void RaiseChoiceDifficulty(Call& call, const MapMission& won) {
    for (const auto& [faction, missions] : RecordCast<ChoiceNodeData>(won.Node)->MissionsByFaction) {
        // Compares pointers, not uids: `won.Place` was taken from this same node's lists.
        if (std::ranges::count(*missions, won.Place) > 0) call.Own<ChoiceWins>().Factions.push_back(faction);
    }
}

}  // namespace StandIn
