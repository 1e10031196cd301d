#pragma once

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/pvp/MatchedOpponentModel.h"

namespace Havrel {

class PvpCasualMatchmakingView;
struct MatchmakingResponse;
struct MatchmakingState;

/// Shows the opponents whom the server has picked, buys new ones, and hands the chosen one on. Lists may come
/// while there is no view.
class PvpCasualMatchmakingController final : public Trackable {
public:
    explicit PvpCasualMatchmakingController(Context& context);

    Routine OpenMatchmakingView();

private:
    std::shared_ptr<const MatchmakingState> State() const;
    bool IsInTutorial() const;
    void AwaitOpponents();
    // These two tell whether there is anybody to be shown.
    Task<bool> FillList();
    Task<bool> BuyList();
    void OnMatched(const MatchmakingResponse& reply);
    void OnGainFocus() const;
    /// At once, and again when the names have come.
    Task<> UpdateOpponentsAndGetGamerIds();
    void UpdateOpponents();
    void DrawOpponents() const;

    int RefreshCost() const;
    void UpdateRefreshInfo() const;
    void Refresh();
    void GoToPvPPreBattle(int index) const;

    const Ref<Context> _context;
    const Ref<IDatabaseService> _database;
    const std::shared_ptr<const PvpConfig> _pvpConfig;
    Ref<PvpCasualMatchmakingView> _view;
    std::vector<MatchedOpponentModel> _opponentModels;
    /// The latest.
    Task<> _purchase = CompletedTask();
};

}  // namespace Havrel
