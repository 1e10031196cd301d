#pragma once

#include <string>

#include "core/life/Ref.h"

namespace Havrel {

class ChoiceNodeModel;

enum class LandmarkStatus { Locked, Unreleased, Unlocked };

/// A spot of a sector at which choice nodes appear.
struct LandmarkModel : Trackable {
    explicit LandmarkModel(std::string spawnPointUid) : SpawnPointUid(std::move(spawnPointUid)) {}

    const std::string SpawnPointUid;
    LandmarkStatus Status = LandmarkStatus::Locked;
    /// The one that the map shows here.
    Ref<ChoiceNodeModel> ActiveNodeModel;
};

}  // namespace Havrel
