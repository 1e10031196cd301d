#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// What may shake in a battle, also several at once.
enum class BattleShakeable : unsigned {
    None = 0,
    BackgroundDolly = 1,
    GridAnchor = 2,
    PortraitView = 4,
    EnemyView = 8,
    Everything = 15
};

constexpr BattleShakeable operator|(BattleShakeable left, BattleShakeable right) noexcept {
    return static_cast<BattleShakeable>(static_cast<unsigned>(left) | static_cast<unsigned>(right));
}
constexpr bool Includes(BattleShakeable all, BattleShakeable one) noexcept { return (all | one) == all; }

}  // namespace Havrel
