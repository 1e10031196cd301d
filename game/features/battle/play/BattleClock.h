#pragma once

#include "core/Namespaces.h"

namespace Havrel {

class BattleController;
class BattleView;

/// Tells the rules how long the battle has lasted, and counts its time limit down on the screen.
class BattleClock {
public:
    static constexpr float RunningOutSeconds = 30;

    BattleClock(BattleController& battle, BattleView& view) noexcept : _battle(battle), _view(view) {}

    void Start();
    /// Once a frame. A pause stops the limit, unless the opponent is another player: the server's runs on.
    void Update();

private:
    BattleController& _battle;
    BattleView& _view;
    bool _canPlayTimeRunningOutSfx = true;
};

}  // namespace Havrel
