#pragma once

#include <memory>
#include <string>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "data/Mission.h"
#include "data/MissionDifficulty.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/campaign/LivingWorldPreBattlePayload.h"

namespace Havrel {

class LivingWorldNodeModel;
struct LivingWorldMission;

/// A mission of the map that the player is about to play.
struct MissionStart {
    Ref<LivingWorldNodeModel> Node;
    std::shared_ptr<const LivingWorldMission> Mission;
    std::string FactionUid;
    int Index = 0;
    MissionDifficulty Difficulty = MissionDifficulty::Normal;
    BattleType Type = BattleType::Campaign;
    Handler<> BackoutOfPrebattleAction{};
    /// It is fought with the team of the tutorial's step. Not for choices.
    bool SkipPrebattle = false;
    bool SkipNarrativeSequence = false;
    bool SkipCinematic = false;
    bool IsFromLocator = false;
};

/// The enemies of a choice follow the player's strength: by one multiplier that the server keeps, or else by
/// the average of his characters.
LivingWorldPreBattlePayload MakePreBattlePayload(const MissionStart& start, const Mission& content,
                                                 bool usesDifficultyMultiplier);

}  // namespace Havrel
