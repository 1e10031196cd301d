#pragma once

#include <span>

#include "core/routines/Routine.h"
#include "data/SpeechBubbleTrigger.h"

namespace Havrel {

class IBattleCharacterModel;
class RaidBossModel;

/// Who runs the battle on the screen, as far as it has a part in playback.
class IPlaybackHost {
public:
    virtual ~IPlaybackHost() = default;

    // While a command is recorded. None of these may give another.

    /// Before any bubble of the phase is queued. The boss is null without one.
    virtual void OnPhaseBegan(std::span<IBattleCharacterModel* const> /*enemies*/, RaidBossModel*) {}
    virtual void QueueSpeechBubbles(SpeechBubbleTrigger, IBattleCharacterModel* /*triggeringCharacter*/) {}

    // When playback gets there

    /// Playback waits for the routine, which is empty unless a bubble blocks input.
    virtual Routine StartSpeechBubbles(SpeechBubbleTrigger) { return {}; }
    /// The opening is over, and the battle's speed may apply.
    virtual void OnBoardSpawned() {}
    /// The first abilities have been shown, too.
    virtual void OnPlayStarted() {}
    /// The first one as well.
    virtual void OnPlayerTurn() {}
    /// The tutorial's synergy has formed. It is told in each later turn, too.
    virtual void OnSynergyAnimFinished() {}
    /// Once, after all else. Playback must outlast the call.
    virtual void OnBattleOutcome(bool /*isWon*/) {}
};

}  // namespace Havrel
