#pragma once

#include "data/PlayerLevelConfig.h"
#include "data/PublicPlayerState.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "stand-in/world/Call.h"

namespace Havrel {

/// On the server, as if each level up to it had been claimed.
inline void SetPlayerLevel(StandIn::Call& call, int level) {
    call.Own<ResourceState>().Resources.Set(
        PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player),
        GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), level));
    call.Own<PublicPlayerState>().LastClaimedLevelIndex = level - 1;
}

}  // namespace Havrel
