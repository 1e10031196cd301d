#pragma once

#include "data/DataReference.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class RosterCharacterModel;
struct BattleStartResponse;
struct HvNetworkError;
struct MatchedOpponentModel;
struct PvpBattleDetails;

/// The road from a chosen opponent into the battle.
class PvpPreBattleService final : public Trackable {
public:
    explicit PvpPreBattleService(Context& context);

    void GoToPvPPreBattle(const MatchedOpponentModel& opponent);
    /// For the tutorial: with the strongest team, and without a screen.
    void StartBattleImmediate(const MatchedOpponentModel& opponent);
    /// The answer goes to whoever listens for it.
    void StartPvpBattle(const PvpBattleDetails& details, std::vector<DataReference> team,
                        Handler<HvNetworkError> onError) const;

private:
    void OnBattleStarted(const BattleStartResponse& response);

    const Ref<Context> _context;
    /// Null unless such a battle is being started.
    std::shared_ptr<const PvpBattleDetails> _currentFtueBattleDetails;
    std::vector<std::shared_ptr<RosterCharacterModel>> _currentFtueTeam;
};

}  // namespace Havrel
