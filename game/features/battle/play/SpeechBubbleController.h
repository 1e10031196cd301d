#pragma once

#include <span>

#include "models/battle/BattleSpeechBubbleModel.h"

namespace Havrel {

class BattleModel;
class RaidBossModel;

/// Knows who says which of a battle's lines, and at what moment.
class SpeechBubbleController {
public:
    using Sequence = BattleSpeechBubbleModel::SpeechBubbleSequencePayload;

    /// The heroes are in the model, which outlasts this.
    explicit SpeechBubbleController(const BattleModel& model);

    /// The enemies of the current phase have been made. A raid boss speaks for them all.
    void ResolveEnemyCharacters(std::span<IBattleCharacterModel* const> enemies, RaidBossModel* boss);
    /// Those of the current phase that the moment calls for. They count as said.
    std::vector<const Sequence*> TakeSequencesForTrigger(SpeechBubbleTrigger trigger,
                                                         const IBattleCharacterModel* triggeringCharacter);

private:
    /// Beyond the team, its last.
    IBattleCharacterModel* HeroAt(int index) const;

    const BattleModel& _model;
    BattleSpeechBubbleModel _speechBubbleModel;
};

}  // namespace Havrel
