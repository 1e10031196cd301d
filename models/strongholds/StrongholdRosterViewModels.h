#pragma once

#include "core/life/Ref.h"

namespace Havrel {

class IDatabaseService;
class PlayerInfoModel;
class ResourceModel;
class StrongholdRosterModel;

/// What the screens of strongholds read.
struct StrongholdRosterViewModels {
    Ref<StrongholdRosterModel> RosterModel;
    Ref<Havrel::ResourceModel> ResourceModel;
    Ref<const IDatabaseService> DbService;
    Ref<PlayerInfoModel> PlayerModel;
};

}  // namespace Havrel
