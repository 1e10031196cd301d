/*
 * Lays out a fixed row of reward slots once and refills those same slots for each new list of
 * rewards. The row never grows: rewards beyond the last slot are only hinted at by the sign at its
 * end.
 */
#include "game/features/locator/panels/LocatorRewardPanel.h"

#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

constexpr int Slots = 4;

}  // namespace

void LocatorRewardPanel::Build(Builder<LocatorRewardPanel>& ui) {
    ui.AsRow().Gap(Space::Tiny);
    for (int slot = 0; slot < Slots; ++slot)
        ui->_rewardList.emplace_back() = ui.Add<RewardComponent>().Size(124);
    ui->_andMoreObject = ui.Icon("dots-horizontal", IconSize::Small).Named("AndMore").Tint(Theme::FaintText);
}

void LocatorRewardPanel::SetRewards(std::span<const MultipliedReward> rewards) const {
    const auto database = RootServices::TryGet<IDatabaseService>();
    for (std::size_t slot = 0; slot < _rewardList.size(); ++slot) {
        // Slots past the end of the list are switched off and not merely skipped, as an earlier
        // call may have filled them. With 2 rewards, slots 0 and 1 show and slots 2 and 3 go away.
        Activate(_rewardList[slot], slot < rewards.size());
        if (slot >= rewards.size()) continue;
        const MultipliedReward& reward = rewards[slot];
        RewardUtil::SetupRewardComponent(*_rewardList[slot], reward.Resource, reward.Amount, *database,
                                         {.Multiplier = reward.Multiplier, .FirstTime = reward.IsFirstTime});
    }
    // Exactly 4 rewards fit without the sign; a fifth turns it on.
    _andMoreObject->SetActive(rewards.size() > _rewardList.size());
}

}  // namespace Havrel
