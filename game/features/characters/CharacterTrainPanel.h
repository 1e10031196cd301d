/*
 * Adapts the general training panel to a character: the base asks its two overrides for a plan and
 * a reached level, and both pass on the stored model. Initialize must come first, as they
 * dereference it unchecked.
 */
#pragma once

#include <memory>

#include "game/ui/upgrades/TrainPanel.h"

namespace Havrel {

class CharacterTrainPanel final : public TrainPanel {
public:
    void Initialize(int maxLevelUpLevel, int maxLevelForResources,
                    std::shared_ptr<const RosterCharacterModel> character,
                    Ref<const ResourceModel> resources);

private:
    TrainingPlan PlanFor(const ResourceModel& resources, int level) const override {
        return PlanTraining(resources, *_characterModel, level);
    }
    int ReachedFor(const ResourceModel& resources, int level, int cap) const override {
        return GetLevelReached(resources, *_characterModel, level, cap);
    }

    std::shared_ptr<const RosterCharacterModel> _characterModel;
};

}  // namespace Havrel
