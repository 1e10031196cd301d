#pragma once

#include "game/features/pvp/leaderboard/LeaderboardEntries.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// A group of ranks with its daily or its monthly rewards.
class PvPLeaderboardHeaderView final : public Component {
public:
    static void Build(Builder<PvPLeaderboardHeaderView>& ui);

    /// The player wants the other rewards.
    NotCloned<Handler<>> OnRewardsToggle;

    void Populate(const PvPLeaderboardHeader& header, bool showsDaily) const;

private:
    Wired<TextComponent> _topText;
    Wired<TextComponent> _periodText;
    Wired<TextComponent> _coinResourceText;
    Wired<TextComponent> _gemResourceText;
};

}  // namespace Havrel
