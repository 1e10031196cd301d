/*
 * Presents one part of a raid boss through the same interface as an ordinary character, so that
 * callers can ask both the same questions. Answers come from two shared records: the part gives
 * what can differ between parts, such as the uid, the resistances and the puppet, and the boss
 * gives what its parts have in common. Features that a boss doesn't have answer with null, false
 * or an empty collection. The abilities, colour, role and faction sit in fields that the getters
 * just hand out. Both records are dereferenced without a check, so neither pointer may be null.
 */
#pragma once

#include "core/life/Ref.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/localization/LocalizationUtil.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {

class IDatabaseService;

/// One part of a raid boss, seen as a character. Its stats stand in the design as they are, whatever the
/// level, and the boss has one power rating for all its parts.
class RaidBossDataWrapper final : public ICharacterDataWrapper {
public:
    /// Of the first part. Fails when the boss has none.
    RaidBossDataWrapper(std::shared_ptr<const RaidBossData> boss, const IDatabaseService& database);
    RaidBossDataWrapper(std::shared_ptr<const RaidBossData> boss,
                        std::shared_ptr<const RaidBossPartData> part, const IDatabaseService& database);

    /// Whether the design has the boss and all its parts, which a battle needs.
    static bool IsComplete(const DataReference& boss, const IDatabaseService& database);

    // The uid tells the parts of one boss apart, while `FriendlyName` comes from the boss and is
    // the same for them all. An unset uid reads as an empty string.
    const std::string& Uid() const override { return OrEmpty(_part->Uid); }
    const std::string& FriendlyName() const override { return OrEmpty(_boss->FriendlyName); }
    const std::string& NameKey() const override { return _part->NameKey; }
    const std::string& LocalizedName() const override { return _localizedName.Get(); }
    // A part has a single name key, so this gives the same one as `NameKey`.
    const std::string& RealNameKey() const override { return _part->NameKey; }

    /// Of the first part, whichever this is.
    ColorType Color() const override { return _color; }
    int Rarity() const override { return 5; }
    bool IsPlayerOwnable() const override { return false; }
    bool IsMinion() const override { return false; }
    bool IsEquipment() const override { return false; }
    bool IsRaidBoss() const override { return true; }
    // `PowerMoveAbility` is null for a boss, so this looks at the list instead. A caller that gets
    // true has to go on to `PowerMoves`.
    bool HasAbility() const override { return !_powerMoves.empty(); }
    // A threshold of 0 means that the part has no stun mechanic.
    bool HasStunMechanic() const override { return NbOfStrongTilesToMatchForStun() > 0; }

    // The namespace is needed because this method hides the type of the same name inside the
    // class. The field `_colorInfo` needs it too.
    std::shared_ptr<const Havrel::ColorInfo> ColorInfo() const override { return _colorInfo; }
    std::shared_ptr<const CharacterFactionData> Faction() const override { return _faction; }
    std::vector<std::shared_ptr<const CharacterTagData>> Tags() const override;
    std::shared_ptr<const CharacterOriginData> Origin() const override { return nullptr; }
    std::shared_ptr<const CharacterSharedIdentityData> SharedIdentity() const override { return nullptr; }
    std::shared_ptr<const CharacterRoleData> Role() const override { return _role; }
    std::shared_ptr<const GroupBonusData> GroupBonus() const override { return nullptr; }

    std::shared_ptr<const GameObjectDataRef> RosterPortrait() const override {
        return _part->RosterPortraitPrefab;
    }
    std::shared_ptr<const GameObjectDataRef> RosterTrimmedPortrait() const override { return nullptr; }
    std::shared_ptr<const GameObjectDataRef> TightPortrait() const override { return nullptr; }
    // Taken from the boss, so it stays the same whichever part is wrapped, unlike the roster
    // portrait and the battle puppet.
    std::shared_ptr<const GameObjectDataRef> NarrativeSequencePortrait() const override {
        return _boss->NarrativeSequencePortrait;
    }
    std::shared_ptr<const GameObjectDataRef> BattlePuppet() const override {
        return _part->BattlePuppetPrefab;
    }
    std::shared_ptr<const SpriteDataRef> CharacterSprite() const override { return _boss->LivingWorldSprite; }
    std::shared_ptr<const SpriteDataRef> ShardSprite() const override { return nullptr; }
    std::shared_ptr<const ScriptableObjectDataRef> EquipmentBasicAttackVfxOverrideData() const override {
        return nullptr;
    }
    std::shared_ptr<const ScriptableObjectDataRef> PowerMoveVoiceOver() const override { return nullptr; }

    /// None: parts have several, `PowerMoves`.
    std::shared_ptr<const AbilityData> PowerMoveAbility() const override { return nullptr; }
    std::shared_ptr<const AbilityData> PassiveAbility() const override { return _passiveAbility; }
    Abilities CharacterSynergyAbilities() const override { return {}; }
    // The result is a reference, so it needs an object that outlives the call. A local dictionary
    // would dangle.
    const OrderedDictionary<std::string, DataReference>& CharacterSynergyAbilityReferences() const override {
        return Empty;
    }
    // The argument is ignored, as there are no synergy abilities to unlock.
    Abilities GetUnlockedCharacterSynergyAbilities(
        const OrderedDictionary<std::string, int>&) const override {
        return {};
    }
    Abilities NemesesAbilities() const override { return {}; }
    bool IsNemesisOf(const DataReference&) const override { return false; }

    std::shared_ptr<const DoubleCurve> StatsTiers() const override { return nullptr; }
    /// Empty; `GetComputedStat` knows the stats.
    const OrderedDictionary<CharacterStatType, std::shared_ptr<const BaseCharacterStat>>& Stats()
        const override {
        return Empty;
    }
    const OrderedDictionary<ColorType, double>& ColorResistances() const override {
        return _part->ColorResistances;
    }
    const std::vector<std::shared_ptr<const GearSet>>& GearSets() const override { return Empty; }

    int GetComputedStat(CharacterStatType stat, int level, int gearTier,
                        const std::vector<bool>& gearItemsEquipped) const override;
    // Strength and gear are ignored. Each part returns the whole boss's rating, so adding up the
    // parts would count it repeatedly: a boss rated 1000 with three parts would come to 3000.
    int GetPowerRating(const CharacterStrength&, const std::vector<bool>&) const override {
        return _boss->PowerRating;
    }

    std::vector<std::string> GetTagsStringLoc() const override;
    std::vector<std::pair<std::string, std::string>> GetTagsAndCategoryStringLoc() const override;
    std::vector<std::string> GetTagsStringFriendlyNames() const override;

    /// The rating as players see it, which the design may replace by a text.
    std::string GetPowerRatingText() const;
    std::shared_ptr<const AbilityData> BasicAttackAbility() const;
    /// One for each of the part's `PowerMoveAbilities`.
    const std::vector<std::shared_ptr<const AbilityData>>& PowerMoves() const { return _powerMoves; }
    int NbOfStrongTilesToMatchForStun() const { return _part->NbOfStrongTilesToMatchForStun; }
    int NbOfWeakPointsAtOnce() const { return _part->NbOfWeakPointsAtOnce; }

private:
    // Shared ownership keeps both records alive for as long as the wrapper. Getters such as
    // `NameKey` return references into them, so a caller that may outlast the wrapper has to copy
    // the value.
    std::shared_ptr<const RaidBossData> _boss;
    std::shared_ptr<const RaidBossPartData> _part;
    Ref<const IDatabaseService> _database;
    LocalizedText _localizedName;

    // Stored rather than built on request, because `PowerMoves` returns a reference to it and
    // `HasAbility` tests whether it is empty.
    std::vector<std::shared_ptr<const AbilityData>> _powerMoves;
    std::shared_ptr<const AbilityData> _passiveAbility;
    ColorType _color = ColorType::NoColor;
    std::shared_ptr<const Havrel::ColorInfo> _colorInfo;
    std::shared_ptr<const CharacterRoleData> _role;
    std::shared_ptr<const CharacterFactionData> _faction;
};

}  // namespace Havrel
