#pragma once

#include "game/features/battle-view/hud/bars/Bar.h"

namespace Havrel {

/// The charge of a power move. It gleams for as long as it is full.
class SpecialBar final : public Bar {
public:
    static void Build(Builder<SpecialBar>& ui);

    void PlayAbilityReady() const { _gleam->Play("Full"); }

private:
    float GetCorrectLerpTime(bool falls) const override;
    void CheckAfterFillAnimation() override;
};

}  // namespace Havrel
