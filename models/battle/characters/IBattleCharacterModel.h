#pragma once

#include <memory>
#include <optional>
#include <string>

#include "data/CharacterStatType.h"
#include "data/ColorType.h"
#include "models/battle/abilities/StatusEffectsModel.h"
#include "models/battle/characters/BattleCharacterBuild.h"
#include "models/battle/characters/DoubleStatModel.h"
#include "models/battle/characters/StatModel.h"
#include "models/characters/ICharacterDataWrapper.h"

namespace Havrel {

class IEnemyModel;

/// Whoever fights: a character of the player, an enemy, its equipment, a part of a raid boss. It lives as
/// long as its battle.
class IBattleCharacterModel {
public:
    using Abilities = ICharacterDataWrapper::Abilities;

    IBattleCharacterModel(const IBattleCharacterModel&) = delete;
    IBattleCharacterModel& operator=(const IBattleCharacterModel&) = delete;
    virtual ~IBattleCharacterModel();

    /// Tells it apart from all others of the battle.
    int ModelRuntimeId() const noexcept { return _modelRuntimeId; }
    friend bool operator==(const IBattleCharacterModel& left, const IBattleCharacterModel& right) noexcept {
        return left._modelRuntimeId == right._modelRuntimeId;
    }
    /// As logs show it.
    std::string ToString() const;

    bool IsOnPlayerTeam() const noexcept { return _isOnPlayerTeam; }
    /// This character as an enemy; null when it is none.
    virtual IEnemyModel* AsEnemy() noexcept { return nullptr; }

    // Who it is

    /// What it takes to make this character anew, without what the battle did to it.
    const BattleCharacterBuild& Build() const noexcept { return _build; }
    const std::shared_ptr<const ICharacterDataWrapper>& Data() const noexcept { return _build.Data; }
    const std::string& Uid() const { return Data()->Uid(); }
    virtual const std::string& FriendlyName() const { return Data()->FriendlyName(); }
    std::string SharedIdentityUid() const;
    virtual ColorType Color() const { return Data()->Color(); }
    virtual std::shared_ptr<const CharacterRoleData> Role() const { return Data()->Role(); }
    std::shared_ptr<const GroupBonusData> GroupBonus() const { return Data()->GroupBonus(); }
    bool HasGroupBonus() const { return GroupBonus() != nullptr; }
    bool IsNemesisOf(const DataReference& character) const { return Data()->IsNemesisOf(character); }

    std::shared_ptr<const GameObjectDataRef> BattlePuppet() const { return Data()->BattlePuppet(); }
    std::shared_ptr<const GameObjectDataRef> RosterPortrait() const { return Data()->RosterPortrait(); }
    virtual std::shared_ptr<const SpriteDataRef> CharacterSprite() const { return Data()->CharacterSprite(); }
    std::shared_ptr<const ScriptableObjectDataRef> PowerMoveVoiceOver() const {
        return Data()->PowerMoveVoiceOver();
    }

    // How far it has come

    int CharacterLevel() const noexcept { return _build.Strength.Level; }
    void SetCharacterLevel(int level) noexcept { _build.Strength.Level = level; }
    int GearTier() const noexcept { return _build.Strength.GearTier; }
    const std::vector<bool>& EquippedGears() const noexcept { return _build.EquippedGears; }
    int PowerMoveAbilityLevel() const noexcept { return _build.Strength.PowerMoveAbilityLevel; }
    int PassiveAbilityLevel() const noexcept { return _build.Strength.PassiveAbilityLevel; }
    void SetAbilitiesLevel(int powerMoveLevel, int passiveLevel) noexcept;
    /// Without what the battle does to its stats.
    int GetPowerRating() const;

    // Its values in the battle

    StatModel& Health() noexcept { return _health; }
    const StatModel& Health() const noexcept { return _health; }
    StatModel& Armor() noexcept { return _armor; }
    const StatModel& Armor() const noexcept { return _armor; }
    /// The charge of its power move.
    DoubleStatModel& Special() noexcept { return _special; }
    const DoubleStatModel& Special() const noexcept { return _special; }
    Havrel::StatusEffectsModel& StatusEffectsModel() noexcept { return _statusEffects; }
    const Havrel::StatusEffectsModel& StatusEffectsModel() const noexcept { return _statusEffects; }

    /// With its status effects. Only the rules hand over a generator for their formulas.
    int GetStat(CharacterStatType stat, Random* random = nullptr) const {
        return GetModifiedStat(stat, random);
    }
    /// Without them.
    virtual int GetUnmodifiedStat(CharacterStatType stat) const = 0;
    /// 0 for what is no gem's colour.
    int GetAttackStat(ColorType color, Random* random = nullptr) const;
    /// The attack stat of its own colour, and the blue one where it has none.
    CharacterStatType MainAttackStat() const;
    /// By what hits of the colour are multiplied, once status effects have concerned it.
    std::optional<double> GetModifiedColorResistanceMultiplier(ColorType color,
                                                               Random* random = nullptr) const;

    // What it can do

    bool HasAbility() const { return Data()->HasAbility(); }
    std::shared_ptr<const AbilityData> PowermoveAbility() const { return Data()->PowerMoveAbility(); }
    std::shared_ptr<const AbilityData> PassiveAbility() const { return Data()->PassiveAbility(); }
    /// By the uid of the character whose nemesis it is.
    Abilities NemesesAbilities() const { return Data()->NemesesAbilities(); }
    /// By the uid of the partner.
    const Abilities& UnlockedCharacterSynergyAbilities() const noexcept { return _unlockedSynergies; }

    bool IsStunned() const noexcept;
    bool IsLockdown() const noexcept;
    virtual bool CanPerformAttack() const noexcept { return !IsStunned(); }
    /// It can cast its power move now.
    bool CanUseAbility() const noexcept;
    virtual bool CanRevive() const noexcept { return true; }
    /// Returns how much charge it gained.
    virtual double TryGainSpecial(double toGain);

    /// The player has taken it out of synergies.
    bool IsUnlinked() const noexcept { return _isUnlinked; }
    virtual void SetIsUnlinked(bool isUnlinked) { _isUnlinked = isUnlinked; }
    bool IsInSynergyGroup() const noexcept { return _isInSynergyGroup; }
    virtual void SetIsInSynergyGroup(bool isInSynergyGroup) { _isInSynergyGroup = isInSynergyGroup; }
    virtual bool IsAvailableToSynergize() const noexcept { return CanUseAbility(); }

    // What the rules note on it. They are ahead of the screen: views keep their own account of who is on the
    // stage, moving or dying there.

    bool IsSpawned = false;  // it can be hit
    bool IsTryingToCast = false;
    bool IsDying = false;
    bool IsTransformed = false;
    bool IsTransforming = false;
    IBattleCharacterModel* TransformationTarget = nullptr;
    IBattleCharacterModel* TransformedFrom = nullptr;
    int LastWave = 0;  // the phase in which it fell

protected:
    IBattleCharacterModel() : _statusEffects(*this) {}

    /// Each concrete class does so in its constructor, once it knows its stats: the gauges start from them.
    void Initialize(int modelRuntimeId, BattleCharacterBuild build, bool isOnPlayerTeam);

    virtual const OrderedDictionary<ColorType, double>& ColorResistances() const {
        return Data()->ColorResistances();
    }

private:
    virtual int GetModifiedStat(CharacterStatType stat, Random* random) const = 0;

    int _modelRuntimeId = 0;
    bool _isOnPlayerTeam = false;
    bool _isUnlinked = false;
    bool _isInSynergyGroup = false;
    BattleCharacterBuild _build;
    Abilities _unlockedSynergies;
    StatModel _health;
    StatModel _armor;
    DoubleStatModel _special;
    Havrel::StatusEffectsModel _statusEffects;
};

}  // namespace Havrel
