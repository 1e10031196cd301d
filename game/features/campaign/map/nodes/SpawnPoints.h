#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Havrel {

/// A place on a sector where a node may stand.
class NodeSpawnPoint : public Component {
public:
    std::string Uid;
};

class LivingWorldSpawnPoint : public NodeSpawnPoint {
public:
    std::string FriendlyName;
};

class CampaignSpawnPoint final : public LivingWorldSpawnPoint {};
class LandmarkSpawnPoint final : public LivingWorldSpawnPoint {};

class MissionSpawnPoint final : public NodeSpawnPoint {
public:
    /// What its node says.
    int MissionNumber = 0;
};

}  // namespace Havrel
