/*
 * Adapts the shared train panel to strongholds: Initialize takes the model and the level range,
 * and the two overrides work out the training plan and the reachable level from that model.
 */
#pragma once

#include "data/SpriteDataRef.h"
#include "data/StrongholdXpResource.h"
#include "game/ui/upgrades/TrainPanel.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

class StrongholdTrainPanel final : public TrainPanel {
public:
    StrongholdTrainPanel() { _marksShortage = false; }

    void Initialize(int maxLevelUpLevel, int selectedLevel, const StrongholdModel& stronghold,
                    Ref<const ResourceModel> resources) {
        // Set before the base's Initialize, because PlanFor and ReachedFor dereference it and the
        // base may call them from there. The resources, too, are read before they are moved away.
        _strongholdModel = &stronghold;
        if (const auto items = resources->GetStrongholdXpResources(); !items.empty())
            _experienceIcon->ShowWithImage(SpriteBundledRef(items.front().first->IconSprite));
        TrainPanel::Initialize(stronghold.Level(), maxLevelUpLevel, std::move(resources), selectedLevel);
    }

private:
    TrainingPlan PlanFor(const ResourceModel& resources, int level) const override {
        return PlanTraining(resources, *_strongholdModel, level);
    }
    int ReachedFor(const ResourceModel& resources, int level, int cap) const override {
        return GetLevelReached(resources, *_strongholdModel, level, cap);
    }

    Ref<const StrongholdModel> _strongholdModel;
};

}  // namespace Havrel
