#pragma once

#include <string>
#include <vector>

#include "data/ObjectiveStateType.h"
#include "data/live-events/RequirementObject.h"

namespace Havrel {

class LivingWorldModel;
struct ObjectiveThresholdObject;

/// A quest or a milestone event, as lists and toasts show it.
class IObjectiveModel {
public:
    virtual ~IObjectiveModel() = default;

    /// Null without a state.
    virtual const ObjectiveThresholdObject* GetCurrentThreshold() const = 0;
    virtual ObjectiveStateType GetStateType() const = 0;
    bool IsClaimable() const { return GetStateType() == ObjectiveStateType::Claimable; }
    virtual std::string GetLocalizedDescription() const = 0;
    /// Whether the player can get on with it now.
    virtual bool IsCompletable(const LivingWorldModel& world) const = 0;
    virtual const std::vector<RequirementObject>& GetRequirements() const = 0;
};

}  // namespace Havrel
