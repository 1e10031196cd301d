#pragma once

#include "data/localization/PlayerText.h"
#include "game/features/pvp/matchmaking/OpponentPlayerPortraitView.h"
#include "game/features/pvp/matchmaking/OpponentTeamRow.h"
#include "game/features/pvp/matchmaking/PvpDifficultyIndicator.h"
#include "game/ui/widgets/switches/CollapsiblePanel.h"
#include "models/pvp/MatchedOpponentModel.h"

namespace Havrel {

/// What all rows of the list compare an opponent with.
struct PvpChallenger {
    int Trophies = 0;
    std::int64_t Energy = 0;
};

/// One opponent of the list. Opened, it shows the team and the button "Challenge".
class PvpMatchmakingPlayerInfoView final : public CollapsiblePanel {
public:
    static void Build(Builder<PvpMatchmakingPlayerInfoView>& ui);

    void UpdatePlayerInfo(const MatchedOpponentModel& opponent, const PlayerText& name, PvpChallenger player,
                          const IDatabaseService& database) const;

private:
    Wired<OpponentPlayerPortraitView> _portraitView;
    Wired<Label> _playerName;
    Wired<TextComponent> _playerTitle;
    Wired<TextComponent> _trophyReward;
    Wired<TextComponent> _playerTeamPowerScore;
    Wired<PvpDifficultyIndicator> _pvpDifficultyIndicator;
    Wired<OpponentTeamRow> _team;
    Wired<Label> _energyText;
};

}  // namespace Havrel
