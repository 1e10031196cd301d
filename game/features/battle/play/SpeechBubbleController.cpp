/*
 * Matches a battle's speech bubble sequences with the characters who trigger and speak them. The
 * constructor copies the sequences of all phases and fills in the heroes, who are known already.
 * ResolveEnemyCharacters has to run as each phase begins, before triggers are taken, to fill in
 * its enemies. TakeSequencesForTrigger then picks what is due in the current phase.
 */
#include "game/features/battle/play/SpeechBubbleController.h"

#include "data/BattleSpeechBubble.h"
#include "data/BattleSpeechBubbleSequence.h"
#include "data/PhaseData.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/battle/raid-boss/RaidBossModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

SpeechBubbleController::SpeechBubbleController(const BattleModel& model) : _model(model) {
    for (int phaseIndex = 0; const auto& phase : model.Data->PhasesData()) {
        for (const auto& data : OrEmpty(phase->SpeechBubbleSequences)) {
            // An index of -1 stands for no particular character. CharacterForTrigger then stays
            // null, and the sequence answers to its trigger whoever sets it off.
            Sequence sequence{
                .PhaseIndex = phaseIndex,
                .CharacterForTriggerIndex = data->CharacterIndexForTrigger.value_or(-1),
                .TriggerCharacterOnPlayerTeam = data->TriggerCharacterOnPlayerTeam.value_or(false),
                .OnlyTriggerOnce = data->ShouldTriggerOnlyOnce,
                .Trigger = data->Trigger,
                .SpeechBubbles = {}};
            if (sequence.TriggerCharacterOnPlayerTeam)
                sequence.CharacterForTrigger = HeroAt(sequence.CharacterForTriggerIndex);
            // A bubble of the enemy team has no speaker until ResolveEnemyCharacters reaches its
            // phase.
            for (const auto& bubble : data->Sequence)
                sequence.SpeechBubbles.push_back(
                    {bubble->IsPlayerTeam ? HeroAt(bubble->CharacterIndex) : nullptr, bubble});
            _speechBubbleModel.Sequences.push_back(std::move(sequence));
        }
        // Counts phases without sequences too, since the index is compared with the model's
        // CurrentPhaseIndex.
        ++phaseIndex;
    }
}

IBattleCharacterModel* SpeechBubbleController::HeroAt(int index) const {
    const auto& heroes = _model.PlayerTeam.All();
    if (index < 0 || heroes.empty()) return nullptr;
    // In a team of three, index 5 gives the third hero.
    return heroes[std::min(static_cast<std::size_t>(index), heroes.size() - 1)];
}

void SpeechBubbleController::ResolveEnemyCharacters(std::span<IBattleCharacterModel* const> enemies,
                                                    RaidBossModel* boss) {
    const auto enemyAt = [&](int index) -> IBattleCharacterModel* {
        // With a boss the index isn't looked at; its main part stands in for every enemy.
        if (boss) return &boss->MainPart();
        return index >= 0 && index < std::ssize(enemies) ? enemies[static_cast<std::size_t>(index)] : nullptr;
    };
    for (Sequence& sequence : _speechBubbleModel.Sequences) {
        // The enemies passed in belong to the current phase, so sequences of other phases are left
        // as they are.
        if (sequence.PhaseIndex != _model.CurrentPhaseIndex()) continue;
        if (!sequence.TriggerCharacterOnPlayerTeam && sequence.CharacterForTriggerIndex >= 0)
            sequence.CharacterForTrigger = enemyAt(sequence.CharacterForTriggerIndex);
        for (auto& bubble : sequence.SpeechBubbles) {
            if (!bubble.Data->IsPlayerTeam) bubble.Character = enemyAt(bubble.Data->CharacterIndex);
        }
    }
}

std::vector<const SpeechBubbleController::Sequence*> SpeechBubbleController::TakeSequencesForTrigger(
    SpeechBubbleTrigger trigger, const IBattleCharacterModel* triggeringCharacter) {
    std::vector<const Sequence*> due;
    for (Sequence& sequence : _speechBubbleModel.Sequences) {
        const bool isItsMoment =
            sequence.PhaseIndex == _model.CurrentPhaseIndex() && sequence.Trigger == trigger &&
            (!sequence.CharacterForTrigger || sequence.CharacterForTrigger == triggeringCharacter);
        // Triggered holds back only those sequences that may play once; the others come up at each
        // matching trigger.
        if (!isItsMoment || (sequence.Triggered && sequence.OnlyTriggerOnce)) continue;
        sequence.Triggered = true;
        // The pointers lead into this object's own list. They stay valid while it lives, because
        // the list grows only in the constructor.
        due.push_back(&sequence);
    }
    return due;
}

}  // namespace Havrel
