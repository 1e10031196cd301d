#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/events/Handler.h"
#include "data/ResourceData.h"
#include "data/rewards/PotentialRewards.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

struct RewardResourceAmount {
    std::shared_ptr<const Havrel::ResourceData> ResourceData;
    std::int64_t Amount = 0;
};

/// A row that scrolls through what a mission or a milestone may bring. Its owner calls `InitVirtualCanvas`,
/// `UpdateRewards` and `SetData`, in that order.
class MissionRewardPreview final : public VirtualCanvasPanel<RewardResourceAmount, RewardComponent> {
public:
    static void Build(Builder<MissionRewardPreview>& ui);

    void UpdateRewards(const PotentialRewards& rewards, bool claimed);
    void SetData() { SetEntriesFromDatas(_allRewards); }
    /// Marks only the tiles that are in view.
    void SetClaimed();
    /// Hears of each reward that gets a tile. Only the first action is kept.
    void SetOnIndexVisibleAction(Handler<const RewardResourceAmount&, RewardComponent&> action);

private:
    void InitializeEntry(const RewardResourceAmount& data, RewardComponent& entry, int index) override;

    NotCloned<Handler<const RewardResourceAmount&, RewardComponent&>> _onIndexVisible;
    std::vector<RewardResourceAmount> _allRewards;
    bool _claimed = false;
};

}  // namespace Havrel
