#pragma once

#include <array>

#include "data/stats/CharacterStats.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

/// A fighter whose stats come from its level and gear. The player's characters are nothing more; enemies and
/// their equipment add to it.
class BattleCharacterModel : public virtual IBattleCharacterModel {
public:
    BattleCharacterModel(int modelRuntimeId, BattleCharacterBuild build, bool isOnPlayerTeam);

    int GetUnmodifiedStat(CharacterStatType stat) const noexcept final;
    /// A gauge takes its stat as the maximum, and may be filled at once.
    void SetUnmodifiedStat(CharacterStatType stat, int value, bool fillGauge);

    bool CanPerformAttack() const noexcept final { return _hasBasicAttackStat && !IsStunned(); }

private:
    int GetModifiedStat(CharacterStatType stat, Random* random) const final;

    std::array<int, CharacterStatCount> _unmodifiedStats;
    bool _hasBasicAttackStat;
};

}  // namespace Havrel
