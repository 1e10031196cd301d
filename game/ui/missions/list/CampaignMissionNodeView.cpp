/*
 * Adds a row of stars to the general mission entry and shows how many were earned at the given
 * difficulty. Initialize sets up the base entry, then the stars, then the reward multiplier, and
 * ResetView clears the stars along with the base.
 */
#include "game/ui/missions/list/CampaignMissionNodeView.h"

#include "data/LivingWorldConfig.h"
#include "data/LivingWorldNodeType.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldMissionModel.h"

namespace Havrel {

void CampaignMissionNodeView::Build(Builder<CampaignMissionNodeView>& ui) {
    ui.BuildBase<MissionNodeView>();
    const auto stars = ui.Add<CampaignStars>();
    CampaignStars::Resize(stars, IconSize::Small);
    ui->_stars = stars;
}

void CampaignMissionNodeView::Initialize(const IDatabaseService& database, const LivingWorldConfig& config,
                                         Ref<LivingWorldMissionModel> mission, MissionDifficulty difficulty,
                                         bool isLastNode, bool isActiveNode, int missionIndex) {
    SetUp(database, config, mission, difficulty, isLastNode, isActiveNode, missionIndex);
    const int earned = mission->GetStarsForDifficulty(difficulty);
    // Gets the seen count before the next line raises it. With 3 earned and 1 seen, this showing
    // receives 3 and 1, and the next one 3 and 3.
    _stars->Show(earned, mission->GetStarsSeenByDifficulty(difficulty));
    if (earned > 0) mission->SetStarSeenForDifficulty(difficulty, earned);
    SetUpRewardMultiplierIndicator(database, LivingWorldNodeType::Campaign);
}

void CampaignMissionNodeView::ResetView() {
    _stars->ResetView();
    // The base knows nothing of the stars, so both resets are needed.
    MissionNodeView::ResetView();
}

}  // namespace Havrel
