/*
 * Turns a set of potential rewards into rows for a scrolling panel, which has its tiles filled by
 * `InitializeEntry`. The rewards and the claimed mark are stored first and read when a tile is set
 * up.
 */
#include "game/ui/missions/rewards/MissionRewardPreview.h"

#include "client-kit/assets/BundledReference.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void MissionRewardPreview::Build(Builder<MissionRewardPreview>& ui) {
    ui->Scroll = ui.AsColumn().ScrollRow(Theme::TileSize + 2 * Space::Small);
}

// Changes nothing on screen by itself: the new list reaches the panel with `SetData`.
void MissionRewardPreview::UpdateRewards(const PotentialRewards& rewards, bool claimed) {
    _claimed = claimed;
    _allRewards.clear();
    for (const auto& [resource, amount] : rewards)
        _allRewards.push_back({resource, amount});
}

void MissionRewardPreview::SetClaimed() {
    for (const Row& row : Entries) {
        // A row may have no tile at the moment.
        if (row.Entry) row.Entry->SetClaimed(true);
    }
}

void MissionRewardPreview::SetOnIndexVisibleAction(
    Handler<const RewardResourceAmount&, RewardComponent&> action) {
    if (!_onIndexVisible) _onIndexVisible = std::move(action);
}

void MissionRewardPreview::InitializeEntry(const RewardResourceAmount& data, RewardComponent& entry, int) {
    entry.ResetState();
    entry.SetReward(SpriteBundledRef(data.ResourceData->IconSprite), data.Amount, {.Claimed = _claimed});
    entry.SetInspectableResource(data.ResourceData);
    // Comes last, so the action finds the tile complete and may change it.
    _onIndexVisible(data, entry);
}

}  // namespace Havrel
