#pragma once

#include "game/features/pvp/leaderboard/PvPLeaderboardHeaderView.h"
#include "game/features/pvp/leaderboard/PvPLeaderboardItemView.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"

namespace Havrel {

/// A line of the board, which is either of the two.
struct PvPLeaderboardLine final : Component {
    static constexpr float Height = 130;

    static void Build(Builder<PvPLeaderboardLine>& ui);

    Wired<PvPLeaderboardHeaderView> Header;
    Wired<PvPLeaderboardItemView> Item;
};

/// The board. The header of the section that is on top sticks there, and the player's own row sticks to the
/// bottom while it is out of sight.
class PvPLeaderboardList final : public VirtualCanvasPanel<LeaderboardEntry, PvPLeaderboardLine> {
public:
    static void Build(Builder<PvPLeaderboardList>& ui);

    void SetEntries(const std::vector<LeaderboardEntry>& entries, Context& context);

    void OnLateUpdate() override;

private:
    void InitializeEntry(const LeaderboardEntry& entry, PvPLeaderboardLine& line, int index) override;
    void Populate(PvPLeaderboardHeaderView& view, const PvPLeaderboardHeader& header);
    /// The names and profiles of those in view.
    Task<> FetchPlayers();
    /// For all headers at once.
    void OnRewardsToggle();
    void UpdateStickyHeader();
    void OnClickFooter();
    void ScrollTo(int target);
    Routine PlayScrollSequence(int target);
    Routine Ramp(int from, int to);

    Wired<PvPLeaderboardHeaderView> _stickyHeader;
    Wired<PvPLeaderboardItemView> _stickyFooter;
    Wired<ClipPlayer> _footerFeedback;
    Wired<GameObject> _blur;
    Ref<Context> _context;
    bool _showsDaily = true;
    /// Of the entries; -1 for none.
    int _ownIndex = -1;
    int _lastTopIndex = -1;
    NotCloned<std::shared_ptr<Coroutine>> _scrolling;
    bool _hasNewRows = false;
    NotCloned<Task<>> _fetch;
};

}  // namespace Havrel
