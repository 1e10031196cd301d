/*
 * Holds the player's amounts and keeps the gear and tech catalogs in step with them. New amounts
 * come in whole through Initialize and ApplyStateData, or piecemeal through ApplyResourceChanges
 * and ChangeResourceCount, and are stored before crafting is simulated, since the simulation reads
 * the state. The catalogs must be built before they are simulated, and simulated before needs are
 * computed.
 */
#include "models/resources/ResourceModel.h"

#include <algorithm>
#include <vector>

#include "core/errors/Errors.h"
#include "data/CharacterShardResource.h"
#include "data/CurrencyRessource.h"
#include "data/ResourceState.h"
#include "data/StrongholdXpResource.h"
#include "data/XpResource.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/features/Features.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/strongholds/StrongholdModel.h"
#include "models/strongholds/StrongholdRosterModel.h"

namespace Havrel {
namespace {

// Only recruited characters count, so the slots of others add neither gear nor needs. The entries
// are views into the roster, meant to be used right away.
std::vector<Equipper> RecruitedCharacters(const RosterModel& roster) {
    std::vector<Equipper> equippers;
    for (const auto& [uid, character] : roster.CharacterModels()) {
        if (character->IsRecruited()) equippers.push_back(character->AsEquipper());
    }
    return equippers;
}

std::vector<Equipper> UnlockedStrongholds(const StrongholdRosterModel& roster) {
    std::vector<Equipper> equippers;
    for (const auto& [uid, stronghold] : roster.StrongholdModels()) {
        if (stronghold->Unlocked()) equippers.push_back(stronghold->AsEquipper());
    }
    return equippers;
}

template <class T>
ResourceAmounts<T> ByPoints(ResourceAmounts<T> items) {
    // Lowest points first; entries with equal points keep the order they came in.
    std::ranges::stable_sort(items, {}, [](const auto& item) { return item.first->Points; });
    return items;
}

}  // namespace

// Starts with an empty state so that amounts can be asked for before Initialize. The catalogs just
// store the reference to this object, which isn't fully built yet.
ResourceModel::ResourceModel(Ref<const IDatabaseService> database)
    : _database(std::move(database)),
      _state(std::make_shared<Havrel::ResourceState>()),
      _gear(EquipmentKind::Gear, *this, _database),
      _tech(EquipmentKind::Tech, *this, _database) {}

void ResourceModel::Initialize(std::shared_ptr<Havrel::ResourceState> state, const RosterModel& roster,
                               const StrongholdRosterModel& strongholds) {
    ThrowIfNull(state, "resourceState");
    _state = std::move(state);
    BuildMainEquipableItemModels(roster, strongholds);
    // Models carried over by the build keep results from the earlier state, and SimulateCrafting
    // would skip them as up to date.
    _gear.InvalidateAll();
    _tech.InvalidateAll();
    SimulateCraftingForActiveItems();
}

void ResourceModel::ApplyStateData(std::shared_ptr<Havrel::ResourceState> state) {
    ThrowIfNull(state, "resourceState");
    // Called while _state still refers to the earlier object and before any crafting results
    // change.
    StateAboutToUpdate(state);
    if (state != _state) {
        // Nothing tells which of its amounts differ.
        _state = std::move(state);
        _gear.InvalidateAll();
        _tech.InvalidateAll();
        SimulateCraftingForActiveItems();
    }
    ResourcesUpdated(ClientContext::None);
}

// newResources holds final amounts, while resourceChanges only names what to simulate again: a new
// amount of 7 with a change of -3 stores 7. Without resourceChanges the crafting results stay as
// they were.
void ResourceModel::ApplyResourceChanges(const std::optional<AmountsByUid>& newResources,
                                         ClientContext context, ArmoryModel* armory, RosterModel* roster,
                                         const std::optional<AmountsByUid>& resourceChanges,
                                         bool simulateCrafting) {
    if (!newResources) {
        HvLogger::LogWarning("ResourceModel::ApplyResourceChanges -> newResources was null");
        return;
    }
    for (const auto& [uid, amount] : *newResources)
        _state->Resources.Set(uid, amount);

    if (resourceChanges && simulateCrafting) {
        std::vector<std::string_view> changed;
        for (const auto& [uid, delta] : *resourceChanges)
            changed.push_back(uid);
        _gear.SimulateCrafting(changed);
        // The emptiness test comes first and spares the database lookup when there is no tech.
        if (!_tech.All().empty() && IsPvpActive()) _tech.SimulateCrafting(changed);
    }

    // Both read _state, which has the new amounts by now. The notice comes last, after roster and
    // armory, where given, have taken them in.
    if (roster) roster->ApplyStateData(*_state);
    if (armory) armory->ApplyStateData(*_state);
    ResourcesUpdated(context);
}

// A feature without data counts as inactive.
bool ResourceModel::IsPvpActive() const {
    const auto feature = PseudoEnumConverter::GetData(PseudoEnums::Feature::Pvp, *_database);
    return feature && IsActive(*feature);
}

// Only items that are this resource or have it in their recipe are simulated again, besides those
// already out of date. ResourcesUpdated isn't called here.
void ResourceModel::ChangeResourceCount(std::string_view uid, std::int64_t delta) {
    Havrel::ChangeResourceCount(*_state, uid, delta);
    SimulateCraftingForActiveItems({&uid, 1});
}

std::int64_t ResourceModel::GetResourceAmount(std::string_view uid) const {
    return Havrel::GetResourceAmount(*_state, uid);
}

std::optional<ResourceAmounts<CharacterShardResource>::value_type> ResourceModel::TryGetCharacterShards(
    std::string_view characterUid) const {
    // The first match wins. An empty result means that the character has no shard resource, not
    // that none are held.
    for (const auto& shard : _database->GetAll<CharacterShardResource>()) {
        if (shard->Character.Uid == characterUid) return std::pair(shard, GetResourceAmount(UidOf(*shard)));
    }
    return std::nullopt;
}

ResourceAmounts<CurrencyRessource> ResourceModel::GetCurrencies() const {
    return Havrel::GetCurrencies(*_state, *_database);
}

ResourceAmounts<CurrencyRessource> ResourceModel::GetGachaShards() const {
    return Havrel::GetGachaShards(*_state, *_database);
}

ResourceAmounts<XpResource> ResourceModel::GetXpResources() const {
    return ByPoints(GetAllResourceAmounts<XpResource>());
}

ResourceAmounts<StrongholdXpResource> ResourceModel::GetStrongholdXpResources() const {
    return ByPoints(GetAllResourceAmounts<StrongholdXpResource>());
}

std::shared_ptr<MainEquippableItemModel> ResourceModel::GetMainEquipableItemModel(
    EquipmentKind kind, std::string_view uid) const {
    return MainEquippableItemModels(kind).Find(uid);
}

// Brings in new models without results, so a gear simulation has to follow.
void ResourceModel::BuildMainGearItemModels(const RosterModel& roster) {
    _gear.Rebuild(RecruitedCharacters(roster));
}

void ResourceModel::BuildMainTechItemModels(const StrongholdRosterModel& strongholds) {
    _tech.Rebuild(UnlockedStrongholds(strongholds));
}

void ResourceModel::BuildMainEquipableItemModels(const RosterModel& roster,
                                                 const StrongholdRosterModel& strongholds) {
    BuildMainGearItemModels(roster);
    BuildMainTechItemModels(strongholds);
}

// With no uids given, just the new and invalidated items are simulated. Tech is included whether
// or not Pvp is active.
void ResourceModel::SimulateCraftingForActiveItems(std::span<const std::string_view> changedResourceUids) {
    _gear.SimulateCrafting(changedResourceUids);
    _tech.SimulateCrafting(changedResourceUids);
}

void ResourceModel::SimulateCraftingForActiveEquipableItems(
    EquipmentKind kind, std::span<const std::string_view> changedResourceUids) {
    (kind == EquipmentKind::Gear ? _gear : _tech).SimulateCrafting(changedResourceUids);
}

// Goes by the last gear simulation and replaces the needs noted before.
void ResourceModel::ComputeCharacterNeeds(const RosterModel& roster) {
    _gear.ComputeNeeds(RecruitedCharacters(roster));
}

void ResourceModel::ComputeStrongholdNeeds(const StrongholdRosterModel& strongholds) {
    _tech.ComputeNeeds(UnlockedStrongholds(strongholds));
}

}  // namespace Havrel
