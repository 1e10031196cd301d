/*
 * Fills one chest's column with its pull count, a check mark once claimed and up to two rewards.
 * Build creates the widgets, and Initialize can be called again with another goal, since it sets
 * or hides each of them.
 */
#include "game/features/summons/banners/GachaStretchGoalSlotInfo.h"

#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void GachaStretchGoalSlotInfo::Build(Builder<GachaStretchGoalSlotInfo>& ui) {
    const auto head = ui.AsColumn().Gap(Space::Small).Row("Head").Gap(Space::Tiny).Centered();
    ui->_stretchGoalAmount = head.Number().Named("Amount");
    ui->_progressBarStepCompletedIcon =
        head.Icon("check", IconSize::Tiny).Named("Claimed").Tint(Theme::Good).Hidden();
    // The two places are fixed here; further rewards of a goal are not shown.
    for (const char* const name : {"First", "Second"})
        ui->_rewards.emplace_back() = ui.Add<RewardComponent>(name).Size(140).AlignX(Align::Center);
}

void GachaStretchGoalSlotInfo::Initialize(const GachaStretchGoalModel& goal, bool isClaimed) const {
    _stretchGoalAmount->SetText(goal.AmountRequired);
    _progressBarStepCompletedIcon->SetActive(isClaimed);
    for (std::size_t i = 0; i < _rewards.size(); ++i) {
        Activate(_rewards[i], i < goal.Rewards.size());
        // A goal with one reward hides the second place, and there is no entry to read for it.
        if (i >= goal.Rewards.size()) continue;
        RewardUtil::SetupRewardComponent(*_rewards[i], goal.Rewards[i].Resource, goal.Rewards[i].Amount,
                                         *RootServices::TryGet<IDatabaseService>(), {.Claimed = isClaimed});
    }
}

}  // namespace Havrel
