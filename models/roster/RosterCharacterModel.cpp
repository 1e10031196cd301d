/*
 * Combines a character's design data with its changeable state and answers what the rest of the
 * game asks about it: stats, power, experience, gear and abilities. Stats and power are computed
 * on demand and cached by level, so whatever changes the state through this class also clears
 * those caches. Gear tiers count from 1 while gear sets are indexed from 0, and the top tier is a
 * special case with nothing left to equip. Questions that depend on what the player holds take the
 * `ResourceModel` as an argument instead of keeping it.
 */
#include "models/roster/RosterCharacterModel.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "data/AbilityData.h"
#include "data/AbilityLevelData.h"
#include "data/CharacterConfig.h"
#include "data/CostCurveType.h"
#include "data/GearItemResource.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/IntCurve.h"
#include "data/XpResource.h"
#include "data/abilities/AbilityLevels.h"
#include "data/characters/CharacterLimits.h"
#include "data/characters/CostCurves.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/formulas/Curves.h"
#include "data/logging/HvLogger.h"
#include "data/stats/CharacterStats.h"
#include "models/characters/CharacterStrength.h"
#include "models/resources/ResourceModel.h"
#include "models/resources/XpItems.h"
#include "models/roster/CharacterManagementHelper.h"
#include "support/collections/ElementAt.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

/// None for a set that the design doesn't have.
GearSlots SlotsOfGearSet(const ICharacterDataWrapper& character, int setIndex) {
    const auto& sets = character.GearSets();
    if (setIndex < 0 || setIndex >= std::ssize(sets)) return {};
    return sets[setIndex]->GearSlots;
}

// One flag for each slot of the set, so a missing set gives an empty list.
std::vector<bool> FlagsForGearSet(const ICharacterDataWrapper& character, int setIndex, bool isEquipped) {
    return std::vector<bool>(SlotsOfGearSet(character, setIndex).size(), isEquipped);
}

// Counts as wearing the whole first gear set, with the passive ability at level 1. Everything else
// keeps the defaults of `CharacterState`.
std::shared_ptr<CharacterState> UnrecruitedState(const ICharacterDataWrapper& character) {
    auto state = std::make_shared<CharacterState>();
    state->GearItemsEquipped = FlagsForGearSet(character, 0, true);
    state->PassiveAbilityLevel = 1;
    return state;
}

std::shared_ptr<CharacterState> RecruitedState(const ICharacterDataWrapper& character,
                                               const CharacterStrength& strength, int synergyLevel) {
    auto state = std::make_shared<CharacterState>();
    state->Recruited = true;
    state->Level = strength.Level;
    state->GearTier = strength.GearTier;
    state->GearItemsEquipped = FlagsForGearSet(character, strength.GearTier, false);
    state->PowerMoveAbilityLevel = strength.PowerMoveAbilityLevel;
    state->PassiveAbilityLevel = strength.PassiveAbilityLevel;
    // With level 0 no partner gets an entry at all.
    if (synergyLevel != 0) {
        for (const auto& [partner, ability] : character.CharacterSynergyAbilities())
            state->CharacterSynergyAbilityLevels.Set(partner, synergyLevel);
    }
    return state;
}

// Signed, and 0 without an ability, so callers can compare it with levels or subtract from it
// without wrapping around.
int CountLevels(const std::shared_ptr<const AbilityData>& ability) {
    return ability ? static_cast<int>(ability->LevelDatas.size()) : 0;
}

/// Records stay with the database, so what is in them outlives the pointer.
const AbilityLevelData* LevelData(const std::shared_ptr<const AbilityData>& ability, int level) {
    return ability ? GetAbilityLevelData(*ability, level) : nullptr;
}

const AbilityLevelData* NextLevelData(const std::shared_ptr<const AbilityData>& ability, int level) {
    return level < CountLevels(ability) ? LevelData(ability, level + 1) : nullptr;
}

}  // namespace

// `data` is copied and not moved because the same call reads it to build the state. The test for
// null only avoids reading through it here; the constructor delegated to then throws.
RosterCharacterModel::RosterCharacterModel(std::shared_ptr<const ICharacterDataWrapper> data,
                                           Ref<const IDatabaseService> database, StatMultipliers multipliers)
    : RosterCharacterModel(data, data ? UnrecruitedState(*data) : nullptr, std::move(database), multipliers) {
}

RosterCharacterModel::RosterCharacterModel(std::shared_ptr<const ICharacterDataWrapper> data,
                                           const CharacterStrength& strength, int characterSynergyLevel,
                                           Ref<const IDatabaseService> database)
    : RosterCharacterModel(data, data ? RecruitedState(*data, strength, characterSynergyLevel) : nullptr,
                           std::move(database),
                           {strength.HpMultiplier, strength.AttackMultiplier, strength.DefenseMultiplier}) {}

// The config is fetched through the member, since the parameter has been moved from by then.
// `_database` therefore has to be declared before `_config`.
RosterCharacterModel::RosterCharacterModel(std::shared_ptr<const ICharacterDataWrapper> data,
                                           std::shared_ptr<CharacterState> state,
                                           Ref<const IDatabaseService> database, StatMultipliers multipliers)
    : _data(std::move(data)),
      _state(std::move(state)),
      _database(std::move(database)),
      _config(_database->GetConfig<CharacterConfig>()),
      _multipliers(multipliers) {
    ThrowIfNull(_data, "dataWrapper");
    ThrowIfNull(_state, "characterState");
}

void RosterCharacterModel::ApplyStateData(std::shared_ptr<CharacterState> state) {
    ThrowIfNull(state, "input");
    _state = std::move(state);
    // Cached values depend on the gear and ability levels of the old state.
    ClearCachedComputedValues();
}

void RosterCharacterModel::ClearCachedComputedValues() {
    _statsByLevel.clear();
    _powerByLevel.clear();
}

int RosterCharacterModel::GetComputedStat(CharacterStatType stat, int level) const {
    // Resolved before the lookup, so asking for the current level and asking for its number share
    // one entry.
    if (level == CurrentLevel) level = Level();
    // The key holds neither gear tier nor equipped gear, so a change to those needs
    // `ClearCachedComputedValues`.
    auto& stats = _statsByLevel.GetOrAdd(level);
    if (const int* known = stats.Find(stat)) return *known;
    const int plain = _data->GetComputedStat(stat, level, GearTier(), _state->GearItemsEquipped);
    // The multiplier goes on top of the design's value: 1000 with a multiplier of 1.5 is cached as
    // 1500. A product too large for an int is held at the limit.
    return stats.Add(stat, SaturatingCast<int>(plain * MultiplierOf(stat)));
}

double RosterCharacterModel::MultiplierOf(CharacterStatType stat) const {
    if (IsAttackStat(stat)) return _multipliers.Attack;
    if (stat == CharacterStatType::Defense) return _multipliers.Defense;
    return stat == CharacterStatType::Health ? _multipliers.Hp : 1;
}

// Percentage stats are stored in hundredths, so 250 gives 2.5. Any other stat is logged and gives
// 0.
float RosterCharacterModel::GetPercentageComputedStat(CharacterStatType stat, int level) const {
    if (IsPercentageStat(stat)) return static_cast<float>(GetComputedStat(stat, level)) / 100;
    HvLogger::LogError(fmt::format("Stat type {} is not a percentage", ToString(stat)));
    return 0;
}

int RosterCharacterModel::GetPowerRating(int level) const {
    if (level == CurrentLevel) level = Level();
    if (const int* known = _powerByLevel.Find(level)) return *known;
    // This model's stat multipliers aren't passed on, so they don't show in the power rating.
    const CharacterStrength strength{.Level = level,
                                     .PowerMoveAbilityLevel = _state->PowerMoveAbilityLevel,
                                     .PassiveAbilityLevel = _state->PassiveAbilityLevel,
                                     .GearTier = GearTier()};
    return _powerByLevel.Add(level, std::max(0, _data->GetPowerRating(strength, _state->GearItemsEquipped)));
}

std::vector<std::pair<CharacterStatType, int>> RosterCharacterModel::SortedAttackPowers() const {
    using enum CharacterStatType;
    std::vector<std::pair<CharacterStatType, int>> powers;
    for (const auto stat : {BlueAttack, RedAttack, YellowAttack, GreenAttack, PurpleAttack})
        powers.emplace_back(stat, GetComputedStat(stat));
    // Stable, so equal attacks keep the order of the list above, blue before red.
    std::ranges::stable_sort(powers, std::greater(), [](const auto& power) { return power.second; });
    return powers;
}

const IntCurve& RosterCharacterModel::XpCurve() const { return *_config->CostCurves[CostCurveType::TrainXp]; }

bool RosterCharacterModel::AtMaxLevel() const { return Level() >= MaxLevel(*_config); }

// The curve starts with level 1 at index 0.
int RosterCharacterModel::GetXpForLevel(int level) const { return ElementAt(XpCurve().Curve, level - 1); }

int RosterCharacterModel::GetXpForNextLevel() const { return AtMaxLevel() ? 0 : GetXpForLevel(Level()); }

int RosterCharacterModel::GetTotalXpForLevel(int level) const { return Sum(XpCurve(), Level() - 1, level); }

int RosterCharacterModel::GetXpNeededForLevelFromCurrentXp(int level) const {
    // Experience already counted in the state is deducted: a total of 500 with 120 in
    // `XpForNextLevel` leaves 380. At the highest level nothing is needed, whatever level is asked
    // for.
    return AtMaxLevel() ? 0 : GetTotalXpForLevel(level - 1) - _state->XpForNextLevel;
}

// Prices the held items that would really be spent, unlike `GetCreditCostForLevel`, so it is 0
// when none are held.
std::int64_t RosterCharacterModel::GetCreditCostForNextTraining(const ResourceModel& resources) const {
    return GetCreditCost(
        CharacterManagementHelper::GetOwnedResourcesNeededForLevel(resources, *this, Level() + 1));
}

bool RosterCharacterModel::AtMaxGearTier() const { return GearTier() >= MaxGearTier(*_config); }

// Throws for a tier or slot without data, where `GetGearSlots` gives an empty result. The tier has
// to be checked before the slot, because it selects the set whose size limits the slot.
const GearSlot& RosterCharacterModel::GetGearSlot(int slotIndex) const {
    const ICharacterDataWrapper& character = *_data;
    // `typeid` on this reference gives the class of the actual object. The name is put together
    // only when an error is thrown.
    const auto who = [&] { return TypeName(typeid(character)); };
    const auto& sets = character.GearSets();
    if (GearTier() < 1)
        throw IndexOutOfRangeException(fmt::format(
            "Gear tier was set to a negative number when {} CharacterState was first created", who()));
    if (GearTier() > std::ssize(sets))
        throw IndexOutOfRangeException(
            fmt::format("Gear tier was incremented beyond GearSet data when {} went up a gear tier.", who()));
    if (slotIndex < 0)
        throw IndexOutOfRangeException(
            "Slot index is negative. The view probably has a negative number of slot icons.");

    const auto& slots = sets[GearTier() - 1]->GearSlots;
    if (slotIndex >= std::ssize(slots))
        throw IndexOutOfRangeException(
            fmt::format("Missing data for gear slot {} for {}. Or the view has more than six slots.",
                        slotIndex + 1, who()));
    return *slots[slotIndex];
}

GearSlots RosterCharacterModel::GetGearSlots() const {
    // Static, so that it outlives the call if the result merely refers to it. Its entries are
    // null, and callers at the highest tier have to expect that.
    static const std::array<std::shared_ptr<const GearSlot>, GameConstants::GearSlotsNumber> none;
    if (AtMaxGearTier()) return none;
    return SlotsOfGearSet(*_data, GearTier() - 1);
}

std::shared_ptr<const GearItemResource> RosterCharacterModel::GetGearSlotItem(int slotIndex) const {
    // Comes first because `GetGearSlot` may throw when the highest tier has no set.
    if (AtMaxGearTier()) return nullptr;
    return GetData<GearItemResource>(GetGearSlot(slotIndex).GearItem, *_database);
}

// An index out of range counts as not equipped, so this can be asked about any slot.
bool RosterCharacterModel::IsGearEquipped(int slotIndex) const {
    const auto& flags = _state->GearItemsEquipped;
    return slotIndex >= 0 && slotIndex < std::ssize(flags) && flags[slotIndex];
}

bool RosterCharacterModel::IsItemRequiredLevelReached(int slotIndex) const {
    return Level() >= GetGearSlot(slotIndex).RequiredLevel;
}

bool RosterCharacterModel::IsReadyForNextGearTier() const {
    // An empty list of flags has no false in it and so counts as ready.
    return !AtMaxGearTier() && std::ranges::count(_state->GearItemsEquipped, false) == 0;
}

bool RosterCharacterModel::CanEquipGear(int slotIndex, const ResourceModel& resources) const {
    return !AtMaxGearTier() &&
           resources.MainEquippableItemModels(EquipmentKind::Gear).CanEquip(GetGearSlot(slotIndex), Level());
}

int RosterCharacterModel::GetEquipSoftCashCost(int slotIndex) const {
    return Havrel::GetEquipSoftCashCost(_config->CostCurves, slotIndex, GearTier());
}

bool RosterCharacterModel::ReadyForEquipAll(const ResourceModel& resources, std::int64_t& cost) const {
    // The model of the gear items plans over all slots at once and asks back for the price of
    // each. `cost` is written even when the result is false.
    const auto plan =
        resources.MainEquippableItemModels(EquipmentKind::Gear).PlanEquipAll(AsEquipper(), [this](int slot) {
            return GetEquipSoftCashCost(slot);
        });
    cost = plan.Cost;
    return plan.SlotCount > 0;
}

// At the highest tier the previous tier's set is shown as fully equipped, so nothing is left to
// plan for. At tier 10 that is index 8, the set of tier 9. `all` is static for the same reason as
// `none` in `GetGearSlots`.
Equipper RosterCharacterModel::AsEquipper() const {
    static const std::vector<bool> all(GameConstants::GearSlotsNumber, true);
    const bool isDone = AtMaxGearTier();
    return {Uid(), _data->FriendlyName(), Level(),
            isDone ? SlotsOfGearSet(*_data, GearTier() - 2) : GetGearSlots(),
            isDone ? all : _state->GearItemsEquipped};
}

const AbilityLevelData* RosterCharacterModel::GetCurrentPowerMoveAbilityData() const {
    return LevelData(_data->PowerMoveAbility(), _state->PowerMoveAbilityLevel);
}

const AbilityLevelData* RosterCharacterModel::GetNextPowerMoveAbilityData() const {
    return NextLevelData(_data->PowerMoveAbility(), _state->PowerMoveAbilityLevel);
}

const AbilityLevelData* RosterCharacterModel::GetCurrentPassiveAbilityData() const {
    // A locked ability has no current level to show. `GetNextPassiveAbilityData` makes no such
    // exception, so it can still give what comes after the locked level.
    if (_state->PassiveAbilityLevel == GameConstants::LockedAbilityLevel) return nullptr;
    return LevelData(_data->PassiveAbility(), _state->PassiveAbilityLevel);
}

const AbilityLevelData* RosterCharacterModel::GetNextPassiveAbilityData() const {
    return NextLevelData(_data->PassiveAbility(), _state->PassiveAbilityLevel);
}

// Raises the level in the state itself and charges nothing. False means that the last level was
// reached and nothing changed.
bool RosterCharacterModel::UpgradePowerMoveAbility() {
    if (_state->PowerMoveAbilityLevel >= CountLevels(_data->PowerMoveAbility())) return false;
    ++_state->PowerMoveAbilityLevel;
    ClearCachedComputedValues();
    return true;
}

bool RosterCharacterModel::UpgradePassiveAbility() {
    if (_state->PassiveAbilityLevel >= CountLevels(_data->PassiveAbility()) - 1) return false;
    ++_state->PassiveAbilityLevel;
    ClearCachedComputedValues();
    return true;
}

bool RosterCharacterModel::HasGroupBonus() const {
    return _data->GroupBonus() || !_data->CharacterSynergyAbilityReferences().empty();
}

// It is enough that one of the two names the other, so the answer is the same from either side.
bool RosterCharacterModel::SynergizesWith(const RosterCharacterModel* other) const {
    return other && (_data->CharacterSynergyAbilityReferences().Contains(other->Uid()) ||
                     other->_data->CharacterSynergyAbilityReferences().Contains(Uid()));
}

}  // namespace Havrel
