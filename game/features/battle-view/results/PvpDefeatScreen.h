#pragma once

#include "game/features/battle-view/results/PvpResultScreen.h"

namespace Havrel {

/// A lost battle between players still pays for each enemy that has fallen.
class PvpDefeatScreen final : public PvpResultScreen {
public:
    static void Build(Builder<PvpDefeatScreen>& ui);

    /// With the name of the feature to go to.
    Event<std::string> ContextualButtonPressed;

    void Init(const IDatabaseService& database, const PvpBattleEndResponse& response);

private:
    void OnRosterPressed() { ContextualButtonPressed("Roster"); }
};

}  // namespace Havrel
