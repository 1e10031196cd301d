/*
 * Fills a flow area with pooled reward tiles under an optional header. While active it adds them
 * in a coroutine, otherwise all within the call. New rewards join the tiles already there until
 * `ResetState` returns those to the pool.
 */
#include "game/ui/widgets/rewards/RewardsContentComponent.h"

#include "data/database/IDatabaseService.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void RewardsContentComponent::Build(Builder<RewardsContentComponent>& ui) {
    ui->_headerText = ui.AsColumn().Heading().Centered().Tint(Theme::Accent).Hidden();
    ui->_contentAnchor = ui.Flow("Rewards").MinHeight(Theme::TileSize);
}

void RewardsContentComponent::Initialize(std::string_view headerKey, std::vector<Reward> rewards) {
    if (_headerText) _headerText->SetLocalizationKey(headerKey);
    PopulateRewards(std::move(rewards));
}

void RewardsContentComponent::PopulateRewards(std::vector<Reward> rewards) {
    // Only one fill runs at a time; tiles that the earlier one has added stay.
    StopCoroutine(_rewardsRoutine);
    if (IsActive()) {
        _rewardsRoutine = StartCoroutine(Fill(std::move(rewards)));
        return;
    }
    for (const Reward& reward : rewards)
        AddTile(reward);
}

// Takes the list by value, because the coroutine goes on after its caller has returned.
Routine RewardsContentComponent::Fill(std::vector<Reward> rewards) {
    for (const Reward& reward : rewards) {
        AddTile(reward);
        co_yield NextFrame;
    }
}

void RewardsContentComponent::AddTile(const Reward& reward) {
    if (!_rewardPool) {
        _rewardPool = std::make_unique<RetrievableGenericPool<Ref<RewardComponent>>>(
            [this] { return Ref(Instantiate(TemplateOf<RewardComponent>(), _contentAnchor.Get())); },
            [](const auto& tile) { tile->Show(); }, [](const auto& tile) { tile->Hide(); });
    }
    RewardComponent& tile = *_rewardPool->Get();
    // A reused tile may stand anywhere among its siblings, so it moves to the end to keep the
    // order of the rewards.
    tile.GetTransform()->SetAsLastSibling();
    RewardUtil::SetupRewardComponent(tile, reward.Resource, reward.Amount,
                                     *RootServices::TryGet<IDatabaseService>());
}

void RewardsContentComponent::ResetState() {
    // Stopped first, or the fill would go on adding tiles after the others are taken back.
    StopCoroutine(_rewardsRoutine);
    if (_rewardPool) _rewardPool->RetrieveAll();
}

}  // namespace Havrel
