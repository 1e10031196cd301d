#pragma once

#include "game/shell/tooltips/characters/CharacterTooltipView.h"

namespace Havrel {

/// The card of a raid boss, which tells the boss's tier in place of a level.
class RaidBossTooltipView : public CharacterTooltipView {
public:
    /// After `Show`. The index counts from 0.
    void ShowTier(int tierIndex) const { _characterLevel->SetText(std::to_string(tierIndex + 1)); }
};

}  // namespace Havrel
