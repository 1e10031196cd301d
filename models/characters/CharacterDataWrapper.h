#pragma once

#include <array>

#include "core/life/Ref.h"
#include "data/CharacterData.h"
#include "data/formulas/FormulaVariables.h"
#include "data/localization/LocalizationUtil.h"
#include "data/stats/CharacterStats.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {

class IDatabaseService;
enum class AbilityType : std::uint32_t;
struct CharacterTypeData;
struct FormulaEffect;

/// A character of the design, with its stats and its power for any level and gear.
class CharacterDataWrapper final : public ICharacterDataWrapper {
public:
    /// Reads by what all stats are computed. Start-up does so once the design records are loaded, before the
    /// first stat is asked for.
    static void SetConfig(const IDatabaseService& database);

    CharacterDataWrapper(std::shared_ptr<const CharacterData> data, const IDatabaseService& database);

    /// Of every character that players can own.
    static std::vector<std::shared_ptr<const CharacterDataWrapper>> CreateCharacterDataWrappers(
        const IDatabaseService& database);
    /// Null when there is no such character.
    static std::shared_ptr<const CharacterDataWrapper> CreateCharacterDataWrapper(
        const IDatabaseService& database, const DataReference& reference);

    /// Of a character or a raid boss. Null when the uid belongs to neither.
    static std::shared_ptr<const ICharacterDataWrapper> CreateBattleCharacterDataWrapper(
        const IDatabaseService& database, std::string_view uid);
    /// The same for each uid.
    static std::vector<std::shared_ptr<const ICharacterDataWrapper>> CreateCharacterDataWrappers(
        const IDatabaseService& database, const std::vector<std::string>& uids);

    const std::string& Uid() const override { return OrEmpty(_data->Uid); }
    const std::string& FriendlyName() const override { return OrEmpty(_data->FriendlyName); }
    const std::string& NameKey() const override { return _data->NameKey; }
    const std::string& LocalizedName() const override { return _localizedName.Get(); }
    const std::string& RealNameKey() const override { return _data->RealNameKey; }

    ColorType Color() const override { return _data->Color; }
    int Rarity() const override { return _data->Rarity; }
    bool IsPlayerOwnable() const override { return _data->IsPlayerOwnable; }
    bool IsMinion() const override { return _data->IsMinion; }
    bool IsEquipment() const override { return _data->IsEquipment; }
    bool IsRaidBoss() const override { return false; }
    bool HasAbility() const override { return !_data->PowerMoveAbility.Uid.empty(); }
    bool HasStunMechanic() const override { return false; }

    std::shared_ptr<const Havrel::ColorInfo> ColorInfo() const override;
    std::shared_ptr<const CharacterFactionData> Faction() const override;
    std::vector<std::shared_ptr<const CharacterTagData>> Tags() const override;
    std::shared_ptr<const CharacterOriginData> Origin() const override;
    std::shared_ptr<const CharacterSharedIdentityData> SharedIdentity() const override;
    std::shared_ptr<const CharacterRoleData> Role() const override;
    std::shared_ptr<const GroupBonusData> GroupBonus() const override;
    std::shared_ptr<const CharacterTypeData> CharacterType() const;

    std::shared_ptr<const GameObjectDataRef> RosterPortrait() const override {
        return _data->RosterPortraitPrefab;
    }
    std::shared_ptr<const GameObjectDataRef> RosterTrimmedPortrait() const override {
        return _data->RosterPortraitTrimmedPrefab;
    }
    std::shared_ptr<const GameObjectDataRef> TightPortrait() const override {
        return _data->PortraitTightPrefab;
    }
    std::shared_ptr<const GameObjectDataRef> NarrativeSequencePortrait() const override {
        return _data->ShardPortraitPrefab;
    }
    std::shared_ptr<const GameObjectDataRef> BattlePuppet() const override {
        return _data->BattlePuppetPrefab;
    }
    std::shared_ptr<const SpriteDataRef> CharacterSprite() const override { return _data->CharacterSprite; }
    std::shared_ptr<const SpriteDataRef> ShardSprite() const override { return _data->CharacterShardSprite; }
    std::shared_ptr<const ScriptableObjectDataRef> EquipmentBasicAttackVfxOverrideData() const override {
        return _data->EquipmentBasicAttackVfxOverrideData;
    }
    std::shared_ptr<const ScriptableObjectDataRef> PowerMoveVoiceOver() const override {
        return _data->PowerMoveVoiceOver;
    }

    std::shared_ptr<const AbilityData> PowerMoveAbility() const override;
    std::shared_ptr<const AbilityData> PassiveAbility() const override;
    Abilities CharacterSynergyAbilities() const override;
    const OrderedDictionary<std::string, DataReference>& CharacterSynergyAbilityReferences() const override {
        return _data->CharacterSynergyAbilities;
    }
    Abilities GetUnlockedCharacterSynergyAbilities(
        const OrderedDictionary<std::string, int>& synergyAbilityLevels) const override;
    Abilities NemesesAbilities() const override;
    bool IsNemesisOf(const DataReference& character) const override;
    /// Null for the types that a character has none of. A synergy ability goes by the uid of the partner.
    std::shared_ptr<const AbilityData> GetAbilityData(AbilityType type,
                                                      std::string_view synergyAbilityUid = {}) const;

    std::shared_ptr<const DoubleCurve> StatsTiers() const override { return _data->StatsTiers; }
    const OrderedDictionary<CharacterStatType, std::shared_ptr<const BaseCharacterStat>>& Stats()
        const override {
        return _data->Stats;
    }
    const OrderedDictionary<ColorType, double>& ColorResistances() const override {
        return _data->ColorResistances;
    }
    const std::vector<std::shared_ptr<const GearSet>>& GearSets() const override { return _data->GearSets; }

    int GetComputedStat(CharacterStatType stat, int level, int gearTier,
                        const std::vector<bool>& gearItemsEquipped) const override;
    int GetPowerRating(const CharacterStrength& strength,
                       const std::vector<bool>& gearItemsEquipped) const override;

    /// What all the gear that it wears adds to a stat, before the multipliers.
    int GetGearStatBonus(CharacterStatType stat, int gearTier,
                         const std::vector<bool>& gearItemsEquipped) const;
    /// By what the tier of their gear multiplies the complex stats of characters.
    static double GetGearSetMultiplier(int gearTier);

    /// What a formula effect of an ability adds to a stat outside battles.
    double GetStat(const FormulaEffect& effect, const AbilityData& ability) const;
    /// Adds the stats without gear and levels, under the names by which abilities read them.
    void PopulateParametersForEquation(FormulaVariables& parameters) const;

    std::vector<std::string> GetTagsStringLoc() const override;
    std::vector<std::pair<std::string, std::string>> GetTagsAndCategoryStringLoc() const override;
    std::vector<std::string> GetTagsStringFriendlyNames() const override;

private:
    using GearBonuses = std::array<int, CharacterStatCount>;

    GearBonuses SumGearBonuses(int gearTier, const std::vector<bool>& gearItemsEquipped) const;
    const GearSet& GearSetAt(int index) const;
    int ComputeStat(CharacterStatType stat, int level, int gearTier, int gearBonus) const;
    Abilities Resolve(const OrderedDictionary<std::string, DataReference>& references) const;

    std::shared_ptr<const CharacterData> _data;
    Ref<const IDatabaseService> _database;
    LocalizedText _localizedName;
};

}  // namespace Havrel
