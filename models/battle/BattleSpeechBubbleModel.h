#pragma once

#include <memory>
#include <vector>

#include "data/SpeechBubbleTrigger.h"

namespace Havrel {

class IBattleCharacterModel;
struct BattleSpeechBubble;

/// What the characters of a battle say, and when.
struct BattleSpeechBubbleModel {
    struct SpeechBubblePayload {
        IBattleCharacterModel* Character = nullptr;
        std::shared_ptr<const BattleSpeechBubble> Data;
    };

    /// Plays in its phase, once something happens to one of the characters.
    struct SpeechBubbleSequencePayload {
        int PhaseIndex = 0;
        int CharacterForTriggerIndex = 0;
        bool TriggerCharacterOnPlayerTeam = false;
        bool OnlyTriggerOnce = false;
        SpeechBubbleTrigger Trigger{};
        IBattleCharacterModel* CharacterForTrigger = nullptr;
        std::vector<SpeechBubblePayload> SpeechBubbles;
        bool Triggered = false;
    };

    std::vector<SpeechBubbleSequencePayload> Sequences;
};

}  // namespace Havrel
