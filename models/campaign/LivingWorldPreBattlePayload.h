#pragma once

#include <string>

#include "core/life/Ref.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionDifficulty.h"
#include "data/battles/PreBattlePayload.h"

namespace Havrel {

class LivingWorldNodeModel;

/// A mission of the map on its way to the screen before the battle.
struct LivingWorldPreBattlePayload : PreBattlePayload {
    std::string LivingWorldLocationUid;
    std::string LocationUid;
    Ref<LivingWorldNodeModel> Node;
    std::string MissionUid;
    std::string BattleUid;
    std::string FactionUid;
    int MissionIndex = 0;
    MissionDifficulty Difficulty{};
};

struct LivingWorldBattleDetails;

/// The details of the battle that the payload offers.
LivingWorldBattleDetails MakeBattleDetails(const LivingWorldPreBattlePayload& payload, bool isReplayable);

}  // namespace Havrel
