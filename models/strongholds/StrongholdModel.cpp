/*
 * Combines design data, the config and the player's state to answer what a stronghold can do and
 * what it costs. Reads go through Current(), which falls back to _locked while _state is null. The
 * Apply methods change _state first and then run ComputeTierBenefits, which depends on the tech
 * tier stored there. Levels and tech tiers count from 1 but the lists they look up count from 0,
 * hence the "- 1" in the lookups.
 */
#include "models/strongholds/StrongholdModel.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "core/errors/Errors.h"
#include "data/CharacterFactionData.h"
#include "data/CurrencyRessource.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/IntCurve.h"
#include "data/PvpConfig.h"
#include "data/StrongholdResourceGenerationTierInfo.h"
#include "data/StrongholdTierUpBenefitsData.h"
#include "data/StrongholdXpResource.h"
#include "data/TechItemResource.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/formulas/Curves.h"
#include "data/strongholds/StrongholdProgress.h"
#include "data/strongholds/TierBenefits.h"
#include "data/time/TimeUtil.h"
#include "models/resources/ResourceModel.h"
#include "models/resources/XpItems.h"
#include "models/strongholds/StrongholdManagementHelper.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

// Members are initialised in the order in which the header declares them. _database has to come
// before _config, _faction and _currency, which are looked up through it, and _faction before
// _currency.
StrongholdModel::StrongholdModel(std::shared_ptr<const StrongholdData> data,
                                 Ref<const IDatabaseService> database)
    : _database(std::move(database)),
      _data(std::move(data)),
      _config(_database->GetConfig<PvpConfig>()),
      _faction(GetData<CharacterFactionData>(_data->Faction, *_database)),
      _currency(_faction ? GetData<CurrencyRessource>(_faction->Currency, *_database) : nullptr),
      _benefits(StartingBenefits()) {
    _locked.TechSlotsEquipped.resize(GameConstants::GearSlotsNumber);
    // The percentage becomes a fraction, so 25 gives 0.25, which StrongholdProduction can compare
    // with its elapsed ratio. Without tiers the ratio keeps its default.
    if (const auto& tiers = OrEmpty(_config->StrongholdResourceGenerationInfos); !tiers.empty())
        _locked.NextCollectRatio = static_cast<float>(tiers.front()->PartialCollectPercentage) / 100;
}

// Keeps the caller's object, not a copy, so later Apply calls write into that same state. It stays
// stored even if computing the benefits throws.
void StrongholdModel::ApplyStateData(std::shared_ptr<StrongholdState> state) {
    _state = std::move(state);
    ComputeTierBenefits();
}

void StrongholdModel::ApplyLevelUp(int newLevel, int newXpForNextLevel) {
    if (EnsureState()) {
        _state->Level = newLevel;
        _state->XpForNextLevel = newXpForNextLevel;
    }
    ComputeTierBenefits();
}

void StrongholdModel::ApplyStarRankUp(int newRank) {
    if (EnsureState()) _state->StarRating = newRank;
    // Runs on both paths, as EnsureState leaves _state non-null. A state that existed but was
    // locked becomes unlocked here; one just made keeps its Rarity stars, and newRank goes unused.
    _state->Unlocked = true;
    ComputeTierBenefits();
}

void StrongholdModel::ApplyTechTierUp(int newTier) {
    if (EnsureState()) {
        const bool isWorking = _state->ResourceGenerationEndTimestamp > TimeUtil::GetUtcUnixTimestampMs();
        // Has to be read before TechTier changes, since ProductionTier looks up the current tier.
        // Going from 60 to 120 minutes with 20 left moves the end by 60: 80 are then left, and 40
        // have elapsed both before and after.
        const int durationBefore = isWorking ? ProductionTier().ProductionDuration : 0;
        _state->TechTier = newTier;
        // It has worked as long as before. With the former end, a longer run would be half done at once.
        if (isWorking)
            _state->ResourceGenerationEndTimestamp +=
                (ProductionTier().ProductionDuration - durationBefore) * TimeUtil::MinutesToMsLong;
    }
    ComputeTierBenefits();
}

bool StrongholdModel::EnsureState() {
    if (_state) return true;
    _state = CreateNewState();
    return false;
}

// Only builds the state; storing it is left to the caller, as EnsureState does. The resize fills
// the slot flags with false, so it starts with nothing equipped.
std::shared_ptr<StrongholdState> StrongholdModel::CreateNewState() const {
    auto state = std::make_shared<StrongholdState>();
    state->Unlocked = true;
    state->StarRating = Rarity();
    state->TechSlotsEquipped.resize(GameConstants::GearSlotsNumber);
    return state;
}

void StrongholdModel::ComputeTierBenefits() {
    const auto progression =
        GetData<StrongholdTierUpBenefitsData>(_data->TierBenefitsProgression, *_database);
    if (!progression) return;
    const auto& tiers = progression->TierBenefits;
    // Tech tier 3 applies entries 0, 1 and 2, in that order. A null entry is skipped.
    for (int tier = 0; tier < TechTier(); ++tier) {
        // Checked inside the loop, so the entries that do exist have been applied by the time this
        // throws.
        if (tier >= std::ssize(tiers))
            throw IndexOutOfRangeException(
                fmt::format("The benefits of {} end before its tech tier {}.", FriendlyName(), TechTier()));
        if (tiers[tier]) ApplyBenefit(_benefits, *tiers[tier]);
    }
}

const IntCurve& StrongholdModel::CurveOf(CostCurveType type) const {
    return *OrEmpty(_config->CostCurves)[type];
}

// Without a state the answer is false, whatever the maximum.
bool StrongholdModel::AtMaxLevel() const { return _state && Level() >= MaxLevel(*_config); }

int StrongholdModel::GetXpForLevel(int level) const {
    return level < MaxLevel(*_config) ? ElementAt(CurveOf(CostCurveType::TrainXp).Curve, level - 1) : 0;
}

// Capping the upper bound at the last step below the maximum level keeps a higher target from
// reading further. At level 3, asking for level 4 passes the bounds 2 and 4, which cover the steps
// from 3 to 4 and from 4 to 5.
int StrongholdModel::GetTotalXpForLevel(int level) const {
    return Sum(CurveOf(CostCurveType::TrainXp), Level() - 1, std::min(level, MaxLevel(*_config) - 1));
}

// Reaching a level means finishing the one before it, hence "level - 1". XpForNextLevel is
// subtracted, so it counts as experience already gathered: with steps that sum to 500 and a value
// of 120, 380 are needed.
int StrongholdModel::GetXpNeededForLevelFromCurrentXp(int level) const {
    return GetTotalXpForLevel(level - 1) - XpForNextLevel();
}

// Priced by the items chosen from what the player holds, so the cost can change with the stock as
// well as with the level.
std::int64_t StrongholdModel::GetCreditCostForNextTraining(const ResourceModel& resources) const {
    return GetCreditCost(
        StrongholdManagementHelper::GetResourcesNeededForLevel(resources, *this, Level() + 1));
}

bool StrongholdModel::AtMaxStarRating() const { return _state && StarRating() >= MaxStarRating(*_config); }

// Compares with the constant and so needs no model, whereas AtMaxStarRating asks the config.
bool StrongholdModel::HasReachedMaxStarRating(int starRating) noexcept {
    return starRating >= GameConstants::MaxStrongholdStarRanks;
}

int StrongholdModel::GetShardsForStarRating(int oldStarRating, int newStarRating) const {
    return Sum(CurveOf(CostCurveType::EvolveShard), oldStarRating, newStarRating);
}

// Unlocking costs all the stars it starts with: a Rarity of 3 passes the bounds 0 and 3. Once
// unlocked, a stronghold of 3 stars passes 3 and 4.
int StrongholdModel::GetShardsForNextStarRating() const {
    return Unlocked() ? GetShardsForStarRating(StarRating(), StarRating() + 1)
                      : GetShardsForStarRating(0, Rarity());
}

bool StrongholdModel::IsUnlockable() const { return !Unlocked() && GetMissingShardsForNextStar() <= 0; }

// The maximum is tested before the shards, so the curve isn't asked for a step above the highest
// star.
bool StrongholdModel::CanStarRankUp() const {
    return Unlocked() && !AtMaxStarRating() && GetMissingShardsForNextStar() <= 0;
}

int StrongholdModel::GetStarRankUpSoftcashCost(int oldStarRating, int newStarRating) const {
    return GetStarRankUpSoftCashCost(*_config, oldStarRating, newStarRating);
}

bool StrongholdModel::AtMaxTechTier() const { return TechTier() >= MaxTechTier(*_config); }

GearSlots StrongholdModel::GetTechSlots() const {
    if (TechTier() < 1 || TechTier() > std::ssize(_data->GearSets)) return {};
    return _data->GearSets[TechTier() - 1]->GearSlots;
}

// Throws where GetTechSlots would return an empty list. The tier is tested before the index, so
// the message names the tier when that is the cause. Methods that take a slot index and call this
// throw in the same cases.
const GearSlot& StrongholdModel::GetTechSlot(int slotIndex) const {
    if (TechTier() < 1)
        throw IndexOutOfRangeException(
            fmt::format("Tech tier was set to a negative number when {} CharacterState was first created",
                        FriendlyName()));
    if (TechTier() > std::ssize(_data->GearSets))
        throw IndexOutOfRangeException(fmt::format(
            "Tech tier was incremented beyond TechSet data when {} went up a tech tier.", FriendlyName()));
    if (slotIndex < 0)
        throw IndexOutOfRangeException(
            "Slot index is negative. The view probably has a negative number of slot icons.");

    const auto slots = GetTechSlots();
    if (slotIndex >= std::ssize(slots))
        throw IndexOutOfRangeException(
            fmt::format("Missing data for tech slot {} for {}. Or the view has more than six slots.",
                        slotIndex + 1, FriendlyName()));
    return *slots[slotIndex];
}

std::shared_ptr<const TechItemResource> StrongholdModel::GetTechSlotItem(int slotIndex) const {
    return GetData<TechItemResource>(GetTechSlot(slotIndex).GearItem, *_database);
}

bool StrongholdModel::IsItemRequiredLevelReached(int slotIndex) const {
    return Level() >= GetTechSlot(slotIndex).RequiredLevel;
}

// Looks for a flag that is false, so an empty list of flags passes as well.
bool StrongholdModel::IsReadyForNextTechTier() const {
    return !AtMaxTechTier() && std::ranges::count(TechSlotsEquipped(), false) == 0;
}

bool StrongholdModel::CanEquipTech(int slotIndex, const ResourceModel& resources) const {
    return resources.MainEquippableItemModels(EquipmentKind::Tech).CanEquip(GetTechSlot(slotIndex), Level());
}

// cost is written even when the answer is false: with a single slot to fill it holds the plan's
// cost for that one.
bool StrongholdModel::ReadyForEquipAll(const ResourceModel& resources, std::int64_t& cost) const {
    const auto plan =
        resources.MainEquippableItemModels(EquipmentKind::Tech).PlanEquipAll(AsEquipper(), [this](int slot) {
            return GetEquipSoftCashCost(slot);
        });
    cost = plan.Cost;
    return plan.SlotCount > 1;
}

// The qualifier is needed because this member hides the free function of the same name.
int StrongholdModel::GetEquipSoftCashCost(int slotIndex) const {
    return Havrel::GetEquipSoftCashCost(*_config, slotIndex, TechTier());
}

// At the highest tier and beyond, the index stays at the last one: with a maximum of 10, tiers 10
// and 12 both read index 9.
int StrongholdModel::GetCreditCostForTechTierUp() const {
    return ElementAt(CurveOf(CostCurveType::GearTierResource).Curve,
                     std::min(TechTier(), MaxTechTier(*_config)) - 1);
}

Equipper StrongholdModel::AsEquipper() const {
    return {Uid(), FriendlyName(), Level(), GetTechSlots(), TechSlotsEquipped()};
}

const StrongholdResourceGenerationTierInfo& StrongholdModel::ProductionTier() const {
    return *ElementAt(OrEmpty(_config->StrongholdResourceGenerationInfos), TechTier() - 1);
}

int StrongholdModel::StartGenerationCost() const { return ProductionTier().ProductionStartCost; }

// Reads the clock once, so the figures taken from one result agree with each other. Call it again
// to see time pass.
StrongholdProduction StrongholdModel::Production() const {
    return {ProductionTier(), Current(), TimeUtil::GetUtcUnixTimestampMs()};
}

}  // namespace Havrel
