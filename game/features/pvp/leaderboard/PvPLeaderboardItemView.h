#pragma once

#include "game/features/pvp/leaderboard/LeaderboardEntries.h"
#include "game/ui/players/profile/PlayerPortraitView.h"

namespace Havrel {

class Context;
class PlayerInfo;

/// One player on the board: the player, somebody else, or nobody real. It follows his record, whose parts may
/// come later.
class PvPLeaderboardItemView final : public Component {
public:
    static void Build(Builder<PvPLeaderboardItemView>& ui);

    void Populate(const PvPLeaderboardItem& item, Context& context);

private:
    void Refresh();
    /// Each may be missing.
    void ShowProfile(const PlayerProfilePortraitData* portrait, std::string_view titleKey, int level) const;
    void ShowTopPercent(std::optional<int> topPercent, const IDatabaseService& database) const;

    Wired<GameObject> _ownMark;
    Wired<TextComponent> _rankText;
    Wired<PlayerPortraitView> _playerPortrait;
    Wired<Label> _playerNameText;
    Wired<TextComponent> _playerTitleText;
    Wired<TextComponent> _topPercentText;
    Wired<TextComponent> _playerTrophiesText;
    NotCloned<PvPLeaderboardItem> _item;
    Ref<Context> _context;
    /// Empty for nobody real.
    Ref<PlayerInfo> _player;
};

}  // namespace Havrel
