#pragma once

#include "game/ui/players/profile/PlayerPortraitView.h"

namespace Havrel {

struct PvpLeagueData;

/// An opponent's picture, with league and tier on a corner.
class OpponentPlayerPortraitView final : public Component {
public:
    static void Build(Builder<OpponentPlayerPortraitView>& ui);

    /// What is null is left empty.
    void Initialize(const PlayerProfilePortraitData* portrait, const PvpLeagueData* league, int tier,
                    const IDatabaseService& database) const;

private:
    Wired<PlayerPortraitView> _portrait;
    Wired<GameObject> _badge;
    Wired<ImageComponent> _pvpLeagueImg;
    Wired<TextComponent> _pvpRankTxt;
};

}  // namespace Havrel
