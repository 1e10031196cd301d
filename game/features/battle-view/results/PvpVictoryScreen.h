#pragma once

#include <optional>

#include "engine/animation/ClipPlayer.h"
#include "game/features/battle-view/results/PvpResultScreen.h"

namespace Havrel {

class PvpModel;

/// A won battle between players. The badge changes when it has earned a new league.
class PvpVictoryScreen final : public PvpResultScreen {
public:
    static void Build(Builder<PvpVictoryScreen>& ui);

    Event<> AnimationDoneAction;

    /// Without a profile from before the battle there is no promotion.
    void Init(const IDatabaseService& database, const PvpModel* pvp, const PvpBattleEndResponse& response);

private:
    Routine PlayLeagueAnimation(std::shared_ptr<const PvpLeagueData> newLeague, std::optional<Color> light);

    Wired<GameObject> _rankGain;
    Wired<Image> _leagueMfx;
    Wired<TextComponent> _trophyGainText;
    Wired<TextComponent> _victoryResourceText;
    Wired<TextComponent> _totalResourceText;
    Wired<ClipPlayer> _leagueFadeOutIn;
};

}  // namespace Havrel
