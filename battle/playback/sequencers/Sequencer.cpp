/*
 * Joins a hit with its reactions, or a defeat with what it set off, into one sequence; the hit
 * stays in this scope's own list, while the defeat goes to the parent.
 */
#include "battle/playback/sequencers/Sequencer.h"

namespace Havrel::Playback {

void Sequencer::AddHit(const DamageInfo& attack, ActionPtr reactions) {
    Add(Sequential({attack.IsAbility ? nullptr : _make.PlayBasicAttack(attack), _make.ReceiveHit(attack),
                    std::move(reactions)}));
}

void DefeatSequencer::Finish() {
    _parent->AddDefeat(_defeated,
                       Sequential({_make.DefeatCharacter(_defeated), Sequential(std::move(_actions))}));
}

}  // namespace Havrel::Playback
