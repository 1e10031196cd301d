#pragma once

#include "core/tasks/Task.h"
#include "engine/math/DrawGenerator.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/pvp/PvpLadder.h"
#include "models/pvp/PvpModel.h"

namespace Havrel {

class PvPLeaderboardView;

/// Browses the leagues. Only the player's own has rows, which are fetched once and kept in the `PvpModel`.
class PvPLeaderboardController final : public Trackable {
public:
    PvPLeaderboardController(Context& context, PvPLeaderboardView& view);

private:
    const PvpLeagueData* LeagueAt(int index) const;
    void Browse(int step);
    void RebuildUIForLeagueChange();
    void SetupLeagueData() const;
    /// Tells whether the rows could be had.
    Task<bool> SetupItems();
    /// The board stays empty when that fails.
    Task<> FetchBoard();
    FakeAccountData MakeUpAccount();
    LeaderboardLeagueCache& BoardAt(int index) const;

    const Ref<Context> _context;
    const Ref<PvPLeaderboardView> _pvpLeaderboardView;
    const Ref<PvpModel> _pvpModel;
    const Ref<IDatabaseService> _dbService;
    const PvpLadder _ladder;
    Random _random = DrawGenerator();
    /// -1 without a profile.
    int _ownLeagueIndex = -1;
    int _leagueIndex = 0;
    std::optional<Task<>> _fetching;
};

/// One visit of the leaderboard, over the hub.
class PvPLeaderboardContext final : public Context {
public:
    explicit PvPLeaderboardContext(Context& pvp) : Context(pvp) {}

    Routine LoadContext() override;
};

}  // namespace Havrel
