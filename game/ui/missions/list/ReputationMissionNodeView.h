/*
 * Declares a mission entry that adds a needed amount and a gauge to the common one. Build wires
 * the members below once, and Initialize must follow before the entry shows a mission.
 */
#pragma once

#include <cstdint>

#include "data/MissionDifficulty.h"
#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"
#include "game/ui/missions/list/MissionNodeView.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldMissionModel;
struct LivingWorldConfig;

/// The entry of a mission that reputation opens, with the amount needed and a gauge towards the next.
class ReputationMissionNodeView final : public MissionNodeView {
public:
    static void Build(Builder<ReputationMissionNodeView>& ui);

    // The ratio goes unchanged to the gauge as its fill amount, so 0.5 fills half of the link.
    void Initialize(const IDatabaseService& database, const LivingWorldConfig& config,
                    Ref<LivingWorldMissionModel> mission, MissionDifficulty difficulty, bool isLastNode,
                    bool isActiveNode, float segmentRatio, int missionIndex);
    void SetUpImage(const IDatabaseService& database, const LivingWorldConfig& config) override;

private:
    std::int64_t ReputationRequired() const;

    // Sits inside the base's Segment and is shown or hidden with it.
    Wired<Image> _fillColor;
    Wired<TextComponent> _reputationRequired;
    Wired<GameObject> _checkmarkIcon;
};

}  // namespace Havrel
