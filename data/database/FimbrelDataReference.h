/*
 * Wraps an optional record reference in a template that carries the record's class, so that a
 * reference to one class can't be passed where another is expected. The uid given to the
 * constructor becomes a reference or none, and GetData later asks the database for it as a T. The
 * aliases at the end name the instantiations for the record classes declared here.
 */
#pragma once

#include <memory>
#include <optional>

#include "data/database/DataExtensionMethods.h"

namespace Havrel {

// Declarations are enough to hold and compare references, which keeps the record headers out of
// this one. Whoever calls GetData must include the header of the record class, since Get checks
// that T derives from BaseData and needs the full definition for that.
struct AbilityData;
struct BattleData;
struct BattleItemResource;
struct CharacterData;
struct CharacterFactionData;
struct CharacterGroupData;
struct CharacterOriginData;
struct CharacterRoleData;
struct CharacterTagData;
struct CharacterTypeData;
struct CurrencyRessource;
struct ElementResource;
struct EnergyResource;
struct EventData;
struct GearItemRarityData;
struct GroupBonusData;
struct LivingWorldLocationData;
struct LivingWorldNodeData;
struct LocationData;
struct MilestoneResource;
struct MissionData;
struct NarrativeSequenceData;
struct ObjectiveRewardData;
struct PoolItemData;
struct ResourceData;
struct ShopTabType;
struct TutorialData;
struct XpResource;

/// A reference in the content of live events, which knows the class of its record. An empty uid refers to
/// nothing.
template <class T>
class FimbrelDataReference {
public:
    // Holds no reference, and so equals one made from an empty uid.
    FimbrelDataReference() = default;
    explicit FimbrelDataReference(std::string_view uid) : _reference(ToReference(uid)) {}

    // Refers to the member itself, so the result must not be kept longer than this object.
    const std::optional<DataReference>& Reference() const noexcept { return _reference; }
    // Null without a question to the database when there is no reference. Otherwise a uid that is
    // unknown or of another class is reported by Get and gives null too.
    std::shared_ptr<const T> GetData(const IDatabaseService& database) const {
        // The qualification is needed: a plain GetData would find this member instead of the free
        // function.
        return ::Havrel::GetData<T>(_reference, database);
    }

    // Compares the references and not the records behind them. References to different classes
    // have no common comparison.
    friend bool operator==(const FimbrelDataReference&, const FimbrelDataReference&) = default;

private:
    // Filled through ToReference, which turns an empty uid into none.
    std::optional<DataReference> _reference;
};

using AbilityDataReference = FimbrelDataReference<AbilityData>;
using BattleDataReference = FimbrelDataReference<BattleData>;
using BattleItemResourceDataReference = FimbrelDataReference<BattleItemResource>;
using CharacterDataReference = FimbrelDataReference<CharacterData>;
using CharacterFactionDataReference = FimbrelDataReference<CharacterFactionData>;
using CharacterGroupDataReference = FimbrelDataReference<CharacterGroupData>;
using CharacterOriginDataReference = FimbrelDataReference<CharacterOriginData>;
using CharacterRoleDataReference = FimbrelDataReference<CharacterRoleData>;
using CharacterTagDataReference = FimbrelDataReference<CharacterTagData>;
using CharacterTypeDataReference = FimbrelDataReference<CharacterTypeData>;
using CurrencyDataReference = FimbrelDataReference<CurrencyRessource>;
using ElementDataReference = FimbrelDataReference<ElementResource>;
using EnergyResourceDataReference = FimbrelDataReference<EnergyResource>;
using EventDataReference = FimbrelDataReference<EventData>;
using GearItemRarityDataReference = FimbrelDataReference<GearItemRarityData>;
using GroupBonusDataReference = FimbrelDataReference<GroupBonusData>;
using LivingWorldLocationDataReference = FimbrelDataReference<LivingWorldLocationData>;
using LivingWorldNodeDataReference = FimbrelDataReference<LivingWorldNodeData>;
using LocationDataReference = FimbrelDataReference<LocationData>;
using MetatopeDataReference = FimbrelDataReference<XpResource>;
using MilestoneResourceDataReference = FimbrelDataReference<MilestoneResource>;
using MissionDataReference = FimbrelDataReference<MissionData>;
using NarrativeSequenceDataReference = FimbrelDataReference<NarrativeSequenceData>;
using ObjectiveRewardDataReference = FimbrelDataReference<ObjectiveRewardData>;
using PoolItemDataReference = FimbrelDataReference<PoolItemData>;
using ResourceDataReference = FimbrelDataReference<ResourceData>;
using ShopTabTypeReference = FimbrelDataReference<ShopTabType>;
using TutorialDataReference = FimbrelDataReference<TutorialData>;

}  // namespace Havrel
