#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/CharacterStatType.h"
#include "data/CostCurveType.h"
#include "data/StrongholdData.h"
#include "data/StrongholdState.h"
#include "data/StrongholdTierUpBenefits.h"
#include "models/characters/AgnosticStatusEffectParameters.h"
#include "models/characters/TeamPower.h"
#include "models/resources/Equipper.h"
#include "models/strongholds/StrongholdProduction.h"
#include "support/collections/Empty.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldLocationModel;
class ResourceModel;
struct CharacterFactionData;
struct CurrencyRessource;
struct GearSlot;
struct IntCurve;
struct PvpConfig;
struct StrongholdResourceGenerationTierInfo;
struct TechItemResource;

/// A base that the player unlocks with shards, and raises in level, stars and tech. Until it has a state it
/// reads as a locked one of level 1.
class StrongholdModel : public Trackable {
public:
    static constexpr float NbShards = 0;
    static constexpr int NbOfPvpCurrencyProduction = 15;
    static constexpr std::string_view PvpCurrencyProductionFrequency = "1H";

    StrongholdModel(std::shared_ptr<const StrongholdData> data, Ref<const IDatabaseService> database);

    const std::shared_ptr<const StrongholdData>& Data() const noexcept { return _data; }
    const std::string& Uid() const { return OrEmpty(_data->Uid); }
    const std::string& FriendlyName() const { return OrEmpty(_data->FriendlyName); }
    const std::string& NameKey() const noexcept { return _data->NameKey; }
    /// The stars that it has when it is unlocked.
    int Rarity() const noexcept { return _data->Rarity; }
    const auto& RosterPortrait() const noexcept { return _data->RosterPortraitPrefab; }
    const auto& ShardSprite() const noexcept { return _data->SymbolSprite; }
    const auto& PuppetPrefab() const noexcept { return _data->PuppetPrefab; }
    const PvpConfig& Config() const noexcept { return *_config; }
    const std::shared_ptr<const CharacterFactionData>& FactionData() const noexcept { return _faction; }
    const std::shared_ptr<const CurrencyRessource>& PvpCurrency() const noexcept { return _currency; }

    // All strongholds are equally strong.
    int GetPowerRating(int /*level*/ = 0) const noexcept { return 200; }
    int GetComputedStat(CharacterStatType) const noexcept { return 5; }

    /// Null until the player has it.
    const std::shared_ptr<StrongholdState>& State() const noexcept { return _state; }
    bool Unlocked() const noexcept { return Current().Unlocked; }
    int Level() const noexcept { return Current().Level; }
    int XpForNextLevel() const noexcept { return Current().XpForNextLevel; }
    int StarRating() const noexcept { return Current().StarRating; }
    int TechTier() const noexcept { return Current().TechTier; }
    const std::vector<bool>& TechSlotsEquipped() const noexcept { return Current().TechSlotsEquipped; }
    /// What the tiers up to the current one give.
    const StrongholdTierUpBenefits& Benefits() const noexcept { return _benefits; }

    void ApplyStateData(std::shared_ptr<StrongholdState> state);
    // The first of these on a stronghold without a state only gives it that of one just unlocked.
    void ApplyLevelUp(int newLevel, int newXpForNextLevel);
    void ApplyStarRankUp(int newRank);
    void ApplyTechTierUp(int newTier);
    std::shared_ptr<StrongholdState> CreateNewState() const;

    // Training

    bool AtMaxLevel() const;
    /// From that level to the next; 0 from the highest on.
    int GetXpForLevel(int level) const;
    int GetXpForNextLevel() const { return GetXpForLevel(Level()); }
    /// From the start of the current level to the end of that one.
    int GetTotalXpForLevel(int level) const;
    int GetXpNeededForLevelFromCurrentXp(int level) const;
    std::int64_t GetCreditCostForNextTraining(const ResourceModel& resources) const;

    // Stars

    bool AtMaxStarRating() const;
    static bool HasReachedMaxStarRating(int starRating) noexcept;
    int GetShardsForStarRating(int oldStarRating, int newStarRating) const;
    /// Or for unlocking it.
    int GetShardsForNextStarRating() const;
    std::int64_t GetMissingShardsForNextStar() const {
        return GetShardsForNextStarRating() - NbStrongholdShards;
    }
    bool IsUnlockable() const;
    bool CanStarRankUp() const;
    int GetStarRankUpSoftcashCost(int oldStarRating, int newStarRating) const;

    // Tech. A slot that the current tier doesn't have is refused.

    bool AtMaxTechTier() const;
    /// The highest tier needn't have any.
    GearSlots GetTechSlots() const;
    const GearSlot& GetTechSlot(int slotIndex) const;
    std::shared_ptr<const TechItemResource> GetTechSlotItem(int slotIndex) const;
    bool IsItemRequiredLevelReached(int slotIndex) const;
    bool IsReadyForNextTechTier() const;
    bool CanEquipTech(int slotIndex, const ResourceModel& resources) const;
    /// Whether at least two slots can be filled, and the price of filling all that can.
    bool ReadyForEquipAll(const ResourceModel& resources, std::int64_t& cost) const;
    int GetEquipSoftCashCost(int slotIndex) const;
    int GetCreditCostForTechTierUp() const;
    Equipper AsEquipper() const;

    // Production

    std::int64_t ResourceGenerationEnd() const noexcept { return Current().ResourceGenerationEndTimestamp; }
    int CollectedAmount() const noexcept { return Current().ResourceCollectedAmount; }
    int StolenAmount() const noexcept { return Current().ResourceStolenAmount; }
    int ExtractedAmount() const noexcept { return CollectedAmount() + StolenAmount(); }
    float NextCollectRatio() const noexcept { return Current().NextCollectRatio; }
    int StartGenerationCost() const;
    /// As of now.
    StrongholdProduction Production() const;

    std::int64_t NbStrongholdShards = 0;

    // Where it stands on the map.
    bool ExistInLivingWorld = false;
    float LevelRequired = -1;
    Ref<LivingWorldLocationModel> Location;

private:
    const StrongholdState& Current() const noexcept { return _state ? *_state : _locked; }
    const IntCurve& CurveOf(CostCurveType type) const;
    const StrongholdResourceGenerationTierInfo& ProductionTier() const;
    /// False when there was none, and there now is a new one.
    bool EnsureState();
    void ComputeTierBenefits();

    Ref<const IDatabaseService> _database;
    std::shared_ptr<const StrongholdData> _data;
    std::shared_ptr<const PvpConfig> _config;
    std::shared_ptr<const CharacterFactionData> _faction;
    std::shared_ptr<const CurrencyRessource> _currency;
    std::shared_ptr<StrongholdState> _state;
    StrongholdState _locked;
    StrongholdTierUpBenefits _benefits;
};

}  // namespace Havrel
