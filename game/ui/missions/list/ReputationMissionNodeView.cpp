/*
 * Extends the mission entry with the amount it needs, a checkmark and a gauge on its link.
 * Initialize hands the common work to SetUp, which comes back to SetUpImage here through the
 * virtual call, and then fills in the gauge and the number.
 */
#include "game/ui/missions/list/ReputationMissionNodeView.h"

#include "data/LivingWorldConfig.h"
#include "data/MilestoneRequirement.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"

namespace Havrel {

void ReputationMissionNodeView::Build(Builder<ReputationMissionNodeView>& ui) {
    ui.BuildBase<MissionNodeView>();
    // The gauge lies inside the link of the base entry, so it disappears with it on the last node.
    const auto gauge = ui.Find("Segment").FillBar(Tone::Primary);
    gauge.Parent().Cover();
    ui->_fillColor = gauge;
    const auto needed = ui.Pill().AlignX(Align::Center);
    ui->_checkmarkIcon = needed.Icon("check", IconSize::Tiny).Tint(Theme::Good);
    ui->_reputationRequired = needed.Number();
}

void ReputationMissionNodeView::Initialize(const IDatabaseService& database, const LivingWorldConfig& config,
                                           Ref<LivingWorldMissionModel> mission, MissionDifficulty difficulty,
                                           bool isLastNode, bool isActiveNode, float segmentRatio,
                                           int missionIndex) {
    // This must come first, because ReputationRequired reads the mission that it stores.
    SetUp(database, config, std::move(mission), difficulty, isLastNode, isActiveNode, missionIndex);
    _fillColor->SetFillAmount(segmentRatio);
    _reputationRequired->SetText(ReputationRequired());
}

void ReputationMissionNodeView::SetUpImage(const IDatabaseService& database,
                                           const LivingWorldConfig& config) {
    MissionNodeView::SetUpImage(database, config);
    // The checkmark is set together with the picture, so calling this again after a completion
    // brings both up to date.
    Activate(_checkmarkIcon, MissionModel->IsCompleted(Difficulty));
}

std::int64_t ReputationMissionNodeView::ReputationRequired() const {
    // The first milestone in the list decides, and later ones are ignored. Without one the number
    // shown is 0.
    for (const auto& requirement : OrEmpty(MissionModel->Mission()->Requirements)) {
        if (const auto* const milestone = RecordCast<MilestoneRequirement>(requirement.get()))
            return milestone->Amount;
    }
    return 0;
}

}  // namespace Havrel
