#pragma once

#include "core/life/Ref.h"

namespace Havrel {

class IDatabaseService;
class PlayerInfoModel;
class ResourceModel;
class RosterModel;

/// What the screens of characters read.
struct RosterViewModels {
    Ref<Havrel::RosterModel> RosterModel;
    Ref<Havrel::ResourceModel> ResourceModel;
    Ref<const IDatabaseService> DbService;
    Ref<PlayerInfoModel> PlayerModel;
};

}  // namespace Havrel
