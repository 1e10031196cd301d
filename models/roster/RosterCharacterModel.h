#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/life/Ref.h"
#include "data/CharacterStatType.h"
#include "data/CharacterState.h"
#include "models/characters/AgnosticStatusEffectParameters.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/characters/TeamPower.h"
#include "models/resources/Equipper.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class ResourceModel;
struct AbilityLevelData;
struct CharacterConfig;
struct CharacterShardResource;
struct CharacterStrength;
struct GearItemResource;
struct GearSlot;
struct IntCurve;

/// By what a battle scales a character. Its power rating stays as it is.
struct StatMultipliers {
    double Hp = 1;
    double Attack = 1;
    double Defense = 1;
};

/// A character as its player has trained and equipped it. The roster has one for each; opponents, guests and
/// previews stand alone.
class RosterCharacterModel {
public:
    static constexpr int CurrentLevel = -1;

    /// One that isn't recruited yet, shown with all of its first gear.
    RosterCharacterModel(std::shared_ptr<const ICharacterDataWrapper> data,
                         Ref<const IDatabaseService> database, StatMultipliers multipliers = {});
    /// The state is shared.
    RosterCharacterModel(std::shared_ptr<const ICharacterDataWrapper> data,
                         std::shared_ptr<CharacterState> state, Ref<const IDatabaseService> database,
                         StatMultipliers multipliers = {});
    /// A recruited one without gear. All of its synergies have the level; 0 leaves them out.
    RosterCharacterModel(std::shared_ptr<const ICharacterDataWrapper> data, const CharacterStrength& strength,
                         int characterSynergyLevel, Ref<const IDatabaseService> database);

    const std::shared_ptr<const ICharacterDataWrapper>& Data() const noexcept { return _data; }
    const std::string& Uid() const { return _data->Uid(); }
    const CharacterConfig& Config() const noexcept { return *_config; }

    /// Never null. Whoever changes it calls `ClearCachedComputedValues`.
    const std::shared_ptr<CharacterState>& RemoteCharacterState() const noexcept { return _state; }
    bool IsRecruited() const noexcept { return _state->Recruited; }
    int Level() const noexcept { return _state->Level; }
    int GearTier() const noexcept { return _state->GearTier; }

    void ApplyStateData(std::shared_ptr<CharacterState> state);
    void ClearCachedComputedValues();

    // Stats, each computed once for a level

    int GetComputedStat(CharacterStatType stat, int level = CurrentLevel) const;
    /// 1 for a hundred percent.
    float GetPercentageComputedStat(CharacterStatType stat, int level = CurrentLevel) const;
    /// Never below 0.
    int GetPowerRating(int level = CurrentLevel) const;
    /// The five attack stats with their values, the highest first.
    std::vector<std::pair<CharacterStatType, int>> SortedAttackPowers() const;

    // Training

    bool AtMaxLevel() const;
    /// From that level to the next.
    int GetXpForLevel(int level) const;
    int GetXpForNextLevel() const;
    /// From the start of the current level to the end of that one.
    int GetTotalXpForLevel(int level) const;
    /// What is still to be gathered to reach it.
    int GetXpNeededForLevelFromCurrentXp(int level) const;
    std::int64_t GetCreditCostForNextTraining(const ResourceModel& resources) const;

    // Gear. A slot that the current tier doesn't have is refused.

    bool AtMaxGearTier() const;
    const GearSlot& GetGearSlot(int slotIndex) const;
    /// Six null ones at the highest tier.
    GearSlots GetGearSlots() const;
    std::shared_ptr<const GearItemResource> GetGearSlotItem(int slotIndex) const;
    bool IsGearEquipped(int slotIndex) const;
    bool IsItemRequiredLevelReached(int slotIndex) const;
    bool IsReadyForNextGearTier() const;
    bool CanEquipGear(int slotIndex, const ResourceModel& resources) const;
    int GetEquipSoftCashCost(int slotIndex) const;
    /// Whether any slot can be filled, and the price of filling all that can.
    bool ReadyForEquipAll(const ResourceModel& resources, std::int64_t& cost) const;
    Equipper AsEquipper() const;

    // Abilities. The data is null where there is no such level.

    const AbilityLevelData* GetCurrentPowerMoveAbilityData() const;
    const AbilityLevelData* GetNextPowerMoveAbilityData() const;
    const AbilityLevelData* GetCurrentPassiveAbilityData() const;
    const AbilityLevelData* GetNextPassiveAbilityData() const;
    /// False at the highest level.
    bool UpgradePowerMoveAbility();
    /// Stops one short of the last level.
    bool UpgradePassiveAbility();
    bool HasGroupBonus() const;
    bool SynergizesWith(const RosterCharacterModel* other) const;

    /// Null until the roster has seen the resources, and for a character without shards.
    std::shared_ptr<const Havrel::CharacterShardResource> CharacterShardResource;
    std::int64_t NbCharacterShards = 0;

private:
    const IntCurve& XpCurve() const;
    double MultiplierOf(CharacterStatType stat) const;

    std::shared_ptr<const ICharacterDataWrapper> _data;
    std::shared_ptr<CharacterState> _state;
    Ref<const IDatabaseService> _database;
    std::shared_ptr<const CharacterConfig> _config;
    StatMultipliers _multipliers;
    mutable OrderedDictionary<int, OrderedDictionary<CharacterStatType, int>> _statsByLevel;
    mutable OrderedDictionary<int, int> _powerByLevel;
};

}  // namespace Havrel
