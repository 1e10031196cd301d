/*
 * Decides from the battle's details or the server's response, together with the models in
 * RootServices, whether a won battle can be repeated. Where a model or its entry can't be found,
 * the answer is yes, so a missing lookup alone never rules a repeat out.
 */
#include "game/features/battle-view/results/CanBeWonAgain.h"

#include "data/ChallengeEventState.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/LivingWorldConfig.h"
#include "data/MissionEventBattleEndResponse.h"
#include "data/database/IDatabaseService.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventsModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

bool CanBeWonAgain(const LivingWorldBattleDetails& battle) {
    // A choice is offered once. It can only be tried again after a defeat.
    if (!battle.IsReplayable || battle.NodeType == LivingWorldNodeType::Choice) return false;
    // Only campaign nodes have their remaining wins counted.
    if (battle.NodeType != LivingWorldNodeType::Campaign) return true;
    const auto world = RootServices::TryGet<LivingWorldModel>();
    const auto* const node = world ? world->GetNode(battle.NodeUid) : nullptr;
    const auto* const mission = node ? node->GetMission(battle.MissionUid) : nullptr;
    // Any gap in the chain of lookups leaves the mission null and gives true. With the mission
    // found, one win left gives true and none gives false.
    return !mission || mission->GetWinsRemainingForDifficulty(
                           battle.Difficulty,
                           *RootServices::TryGet<IDatabaseService>()->GetConfig<LivingWorldConfig>()) > 0;
}

bool CanBeWonAgain(const MissionEventBattleEndResponse& response) {
    // A challenge state in the response settles the matter, even with no wins left; the event
    // models are then not asked.
    if (const auto& challenge = response.NewChallengeEventState) return challenge->WinsRemaining > 0;
    const auto events = RootServices::TryGet<EventsModel>();
    const auto story = events ? events->GetCharacterEvent(response.EventUid) : nullptr;
    return !story || story->Data().IsReplayable;
}

}  // namespace Havrel
