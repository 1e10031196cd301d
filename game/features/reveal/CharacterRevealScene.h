#pragma once

#include "game/ui/puppets/Showroom.h"

namespace Havrel {

struct CharacterData;

/// Where a character appears, after a build-up that grows with their rarity.
class CharacterRevealScene final : public Showroom {
public:
    static void Build(Builder<CharacterRevealScene>& ui);

    Event<> RarityRevealDone;

    void SetUp(const CharacterData& character);
    void SkipRarityReveal() const { _animator->SetTrigger("skipRarityReveal"); }

    // Called by clips
    void PlayRevealBarsSound();

private:
    Wired<Animator> _animator;
    int _characterRarity = 3;
};

}  // namespace Havrel
