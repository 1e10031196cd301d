#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/CharacterStatType.h"
#include "data/ColorType.h"
#include "data/DataReference.h"
#include "models/characters/CharacterStrength.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct AbilityData;
struct BaseCharacterStat;
struct CharacterFactionData;
struct CharacterOriginData;
struct CharacterRoleData;
struct CharacterSharedIdentityData;
struct CharacterTagData;
struct ColorInfo;
struct DoubleCurve;
struct GameObjectDataRef;
struct GearSet;
struct GroupBonusData;
struct ScriptableObjectDataRef;
struct SpriteDataRef;

/// What the design says of one character, seen by screens, the roster and battles alike. Views of characters
/// never change, so they are shared. What belongs to a player, such as levels and gear, is passed in.
///
/// Records, references to assets and texts may be absent, and are null or empty then.
class ICharacterDataWrapper {
public:
    using Abilities = OrderedDictionary<std::string, std::shared_ptr<const AbilityData>>;

    virtual ~ICharacterDataWrapper() = default;

    virtual const std::string& Uid() const = 0;
    virtual const std::string& FriendlyName() const = 0;
    virtual const std::string& NameKey() const = 0;
    virtual const std::string& LocalizedName() const = 0;
    virtual const std::string& RealNameKey() const = 0;

    virtual ColorType Color() const = 0;
    /// Its stars.
    virtual int Rarity() const = 0;
    virtual bool IsPlayerOwnable() const = 0;
    virtual bool IsMinion() const = 0;
    virtual bool IsEquipment() const = 0;
    virtual bool IsRaidBoss() const = 0;
    virtual bool HasAbility() const = 0;
    virtual bool HasStunMechanic() const = 0;

    virtual std::shared_ptr<const Havrel::ColorInfo> ColorInfo() const = 0;
    virtual std::shared_ptr<const CharacterFactionData> Faction() const = 0;
    virtual std::vector<std::shared_ptr<const CharacterTagData>> Tags() const = 0;
    virtual std::shared_ptr<const CharacterOriginData> Origin() const = 0;
    virtual std::shared_ptr<const CharacterSharedIdentityData> SharedIdentity() const = 0;
    virtual std::shared_ptr<const CharacterRoleData> Role() const = 0;
    virtual std::shared_ptr<const GroupBonusData> GroupBonus() const = 0;

    virtual std::shared_ptr<const GameObjectDataRef> RosterPortrait() const = 0;
    virtual std::shared_ptr<const GameObjectDataRef> RosterTrimmedPortrait() const = 0;
    virtual std::shared_ptr<const GameObjectDataRef> TightPortrait() const = 0;
    virtual std::shared_ptr<const GameObjectDataRef> NarrativeSequencePortrait() const = 0;
    virtual std::shared_ptr<const GameObjectDataRef> BattlePuppet() const = 0;
    virtual std::shared_ptr<const SpriteDataRef> CharacterSprite() const = 0;
    virtual std::shared_ptr<const SpriteDataRef> ShardSprite() const = 0;
    virtual std::shared_ptr<const ScriptableObjectDataRef> EquipmentBasicAttackVfxOverrideData() const = 0;
    virtual std::shared_ptr<const ScriptableObjectDataRef> PowerMoveVoiceOver() const = 0;

    virtual std::shared_ptr<const AbilityData> PowerMoveAbility() const = 0;
    virtual std::shared_ptr<const AbilityData> PassiveAbility() const = 0;
    /// By the uid of the partner.
    virtual Abilities CharacterSynergyAbilities() const = 0;
    virtual const OrderedDictionary<std::string, DataReference>& CharacterSynergyAbilityReferences()
        const = 0;
    /// Those of a level above 0.
    virtual Abilities GetUnlockedCharacterSynergyAbilities(
        const OrderedDictionary<std::string, int>& synergyAbilityLevels) const = 0;
    /// By the uid of the character whose nemesis this one is.
    virtual Abilities NemesesAbilities() const = 0;
    virtual bool IsNemesisOf(const DataReference& character) const = 0;

    /// By stars.
    virtual std::shared_ptr<const DoubleCurve> StatsTiers() const = 0;
    virtual const OrderedDictionary<CharacterStatType, std::shared_ptr<const BaseCharacterStat>>& Stats()
        const = 0;
    virtual const OrderedDictionary<ColorType, double>& ColorResistances() const = 0;
    /// By gear tiers, of which the first is 1.
    virtual const std::vector<std::shared_ptr<const GearSet>>& GearSets() const = 0;

    /// The gear items are those of the current tier, slot by slot; all of the tiers before it are worn.
    virtual int GetComputedStat(CharacterStatType stat, int level, int gearTier,
                                const std::vector<bool>& gearItemsEquipped) const = 0;
    virtual int GetPowerRating(const CharacterStrength& strength,
                               const std::vector<bool>& gearItemsEquipped) const = 0;

    /// What the character is, as keys of texts: faction, group, colour and the like, as far as they have
    /// records.
    virtual std::vector<std::string> GetTagsStringLoc() const = 0;
    /// The same beside the keys of what each of them is.
    virtual std::vector<std::pair<std::string, std::string>> GetTagsAndCategoryStringLoc() const = 0;
    /// In plain words, for tools.
    virtual std::vector<std::string> GetTagsStringFriendlyNames() const = 0;
};

}  // namespace Havrel
