/*
 * Declares a showroom whose methods are const because they act on widgets wired once by Build.
 * ShowBeautyShot sends the animator one of two triggers, so the zoom built there must answer to
 * both "in" and "out".
 */
#pragma once

#include "game/ui/puppets/Showroom.h"
#include "game/ui/puppets/effects/BaseMfx.h"

namespace Havrel {

class ICharacterDataWrapper;

/// The stage behind the character screen.
class CharacterScene final : public Showroom {
public:
    static void Build(Builder<CharacterScene>& ui);

    void ApplyStateData(const ICharacterDataWrapper& character) const;
    void ShowBeautyShot(bool isActive) const { _animator->SetTrigger(isActive ? "in" : "out"); }

    void PlayLevelUpMfx(Handler<> endCallback) const;
    void PlayTierUpMfx() const { _tierUpMfx->Play(); }
    void StopMfx() const;

private:
    Wired<Animator> _animator;
    Wired<BaseMfx> _levelUpMfx;
    Wired<BaseMfx> _tierUpMfx;
    Wired<ParticleSystem> _trainParticleSystem;
};

}  // namespace Havrel
