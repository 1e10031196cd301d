#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/features/battle-view/hud/bars/Bar.h"

namespace Havrel {

/// The charge of a power move. It gleams and sparkles for as long as it is full.
class SpecialBar final : public Bar {
public:
    static void Build(Builder<SpecialBar>& ui);

    void PlayAbilityReady() const;
    void PlaySynergyReady() const { _gleam->Play("Synergy"); }
    /// Spreads the sparks over a panel as wide as so many columns of the board.
    void SetParticleSystem(int columns) const;

private:
    void SetPercentage(float ratio) override;
    float GetCorrectLerpTime(bool falls) const override;
    void CheckAfterFillAnimation() override;

    Wired<ParticleSystem> _particleSystem;
};

}  // namespace Havrel
