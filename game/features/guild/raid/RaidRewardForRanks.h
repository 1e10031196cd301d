#pragma once

#include <string>

#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

/// What one bracket of ranks gets for a tier.
class RaidRewardForRanks final : public Component {
public:
    struct Data {
        GuildRaidRewardObject Reward;
        /// The last rank of the bracket before; 0 for the first.
        int PreviousMinimumRank = 0;
    };

    static void Build(Builder<RaidRewardForRanks>& ui);
    static std::string GetRankRange(int minimumRank, int previousMinimumRank);

    void Initialize(const Data& data);

private:
    Wired<TextComponent> _ranksTitle;
    Wired<TextComponent> _guildPointsText;
    ChildPool<RewardComponent> _tiles;
};

}  // namespace Havrel
