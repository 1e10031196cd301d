/*
 * Holds what all fighters share: setting up the gauges from the stats, and answering what the
 * character can do at the moment. Stats come from the derived class through virtual calls, while
 * stuns, lockdowns and changed resistances are asked of the status effects each time. Initialize
 * has to run before the rest is of use, since the build and the gauges are empty until then.
 */
#include "models/battle/characters/IBattleCharacterModel.h"

#include <algorithm>
#include <utility>

#include "core/errors/TypeName.h"
#include "data/BlockChargeEffect.h"
#include "data/CharacterSharedIdentityData.h"
#include "data/LockdownEffect.h"
#include "data/RaidBossStunEffect.h"
#include "data/StunEffect.h"
#include "data/stats/CharacterStats.h"
#include "support/collections/Empty.h"

namespace Havrel {

IBattleCharacterModel::~IBattleCharacterModel() = default;

// The build is stored first because Data() reads from it. The gauges call the virtual
// GetUnmodifiedStat, which is why the constructor of this base can't do this work itself.
void IBattleCharacterModel::Initialize(int modelRuntimeId, BattleCharacterBuild build, bool isOnPlayerTeam) {
    _modelRuntimeId = modelRuntimeId;
    _isOnPlayerTeam = isOnPlayerTeam;
    _build = std::move(build);
    _unlockedSynergies = Data()->GetUnlockedCharacterSynergyAbilities(_build.CharacterSynergyAbilityLevels);
    _health = StatModel(GetUnmodifiedStat(CharacterStatType::Health));
    _armor = StatModel(GetUnmodifiedStat(CharacterStatType::Armor));
    _special = DoubleStatModel(GetUnmodifiedStat(CharacterStatType::Speed));
}

std::string IBattleCharacterModel::ToString() const {
    return ShortTypeName(typeid(*this)) + " : " + FriendlyName();
}

std::string IBattleCharacterModel::SharedIdentityUid() const {
    const auto identity = Data()->SharedIdentity();
    return identity ? OrEmpty(identity->Uid) : std::string();
}

// The levels are written into the build, so a character made anew from Build() has them too.
// Levels below 0 become 0.
void IBattleCharacterModel::SetAbilitiesLevel(int powerMoveLevel, int passiveLevel) noexcept {
    _build.Strength.PowerMoveAbilityLevel = std::max(powerMoveLevel, 0);
    _build.Strength.PassiveAbilityLevel = std::max(passiveLevel, 0);
}

int IBattleCharacterModel::GetPowerRating() const {
    // A copy, so that setting the multipliers to 1 leaves the character's own strength as it is.
    CharacterStrength strength = _build.Strength;
    strength.HpMultiplier = strength.AttackMultiplier = strength.DefenseMultiplier = 1;
    return Data()->GetPowerRating(strength, EquippedGears());
}

int IBattleCharacterModel::GetAttackStat(ColorType color, Random* random) const {
    const auto stat = TryGetAttackStat(color);
    return stat ? GetStat(*stat, random) : 0;
}

CharacterStatType IBattleCharacterModel::MainAttackStat() const {
    return TryGetAttackStat(Color()).value_or(CharacterStatType::BlueAttack);
}

std::optional<double> IBattleCharacterModel::GetModifiedColorResistanceMultiplier(ColorType color,
                                                                                  Random* random) const {
    const auto up = _statusEffects.GetColorResistanceUp(color, random);
    const auto down = _statusEffects.GetColorResistanceDown(color, random);
    // Nothing here means that no effect has concerned the colour, which differs from a multiplier
    // of 1.
    if (!up && !down) return std::nullopt;

    const double* const resistance = ColorResistances().Find(color);
    // A colour without an entry starts from 1. With 0.3 up and 0.1 down that gives 0.8; with 1.5
    // up and nothing down it would be -0.5, and becomes 0.
    return std::max((resistance ? *resistance : 1) - up.value_or(0) + down.value_or(0), 0.0);
}

bool IBattleCharacterModel::IsStunned() const noexcept {
    return _statusEffects.HasEffect<StunEffect>() || _statusEffects.HasEffect<RaidBossStunEffect>();
}

bool IBattleCharacterModel::IsLockdown() const noexcept { return _statusEffects.HasEffect<LockdownEffect>(); }

bool IBattleCharacterModel::CanUseAbility() const noexcept {
    // A gauge without a maximum is never full, so a character with no charge to gather can't pass
    // this test.
    return _special.IsFull() && !_health.IsEmpty() && !IsTransformed && !IsTransforming && !IsLockdown() &&
           !IsStunned();
}

double IBattleCharacterModel::TryGainSpecial(double toGain) {
    // The gauge itself knows nothing of these states, so charge given directly through Special()
    // passes them by.
    if (_health.IsEmpty() || IsStunned() || _statusEffects.HasEffect<BlockChargeEffect>()) return 0;
    return _special.Gain(toGain);
}

}  // namespace Havrel
