#pragma once

#include "game/features/pre-battle/selection/AbstractTeamSelectionView.h"

namespace Havrel {

/// The editor of the one team that other players fight against. Its panel is always open.
class PvpCasualDefenseTeamManagementView final : public AbstractTeamSelectionView {
public:
    static void Build(Builder<PvpCasualDefenseTeamManagementView>& ui);

private:
    void OnBottomButtonPressed() override { SaveTeamEvent(); }
};

}  // namespace Havrel
