/*
 * Declares the campaign's variant of a mission entry, which adds stars to what the base class
 * shows.
 */
#pragma once

#include "data/MissionDifficulty.h"
#include "game/ui/missions/list/MissionNodeView.h"
#include "game/ui/missions/stars/CampaignStars.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldMissionModel;
struct LivingWorldConfig;

/// The entry of a chapter's mission, with its stars.
class CampaignMissionNodeView final : public MissionNodeView {
public:
    static void Build(Builder<CampaignMissionNodeView>& ui);

    // Not only a display call: it also records the earned stars on the mission as seen, so a
    // repeated call passes different numbers to the stars.
    void Initialize(const IDatabaseService& database, const LivingWorldConfig& config,
                    Ref<LivingWorldMissionModel> mission, MissionDifficulty difficulty, bool isLastNode,
                    bool isActiveNode, int missionIndex);
    void ResetView() override;

private:
    Wired<CampaignStars> _stars;
};

}  // namespace Havrel
