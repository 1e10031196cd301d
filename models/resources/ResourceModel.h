#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/analytics/ClientContext.h"
#include "data/resources/ResourceAmounts.h"
#include "models/resources/EquipmentCatalog.h"
#include "models/resources/Equipper.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ArmoryModel;
class IDatabaseService;
class MainEquippableItemModel;
class RosterModel;
class StrongholdRosterModel;
struct CharacterShardResource;
struct CurrencyRessource;
struct ResourceState;
struct StrongholdXpResource;
struct XpResource;

/// Amounts by the uid of their resource, as replies bring them.
using AmountsByUid = OrderedDictionary<std::string, std::int64_t>;

/// All that the player holds and that is counted, and what can be crafted of it. The amounts are those of the
/// player's state, which is changed in place.
class ResourceModel : public Trackable {
public:
    explicit ResourceModel(Ref<const IDatabaseService> database);

    /// The strongholds have to know their states by now.
    void Initialize(std::shared_ptr<Havrel::ResourceState> state, const RosterModel& roster,
                    const StrongholdRosterModel& strongholds);

    /// Never null.
    const std::shared_ptr<Havrel::ResourceState>& ResourceState() const noexcept { return _state; }

    void ApplyStateData(std::shared_ptr<Havrel::ResourceState> state);
    /// Takes over the new amounts of a reply. Its changes are added to nothing: they only name what has to be
    /// simulated again. Armory and roster may be null.
    void ApplyResourceChanges(const std::optional<AmountsByUid>& newResources, ClientContext context,
                              ArmoryModel* armory, RosterModel* roster,
                              const std::optional<AmountsByUid>& resourceChanges,
                              bool simulateCrafting = true);
    /// Tells nobody. Amounts may go below zero.
    void ChangeResourceCount(std::string_view uid, std::int64_t delta);

    std::int64_t GetResourceAmount(std::string_view uid) const;
    template <class T>
    std::pair<std::shared_ptr<const T>, std::int64_t> GetResourceAmount(std::string_view uid) const {
        return {_database->Get<T>(uid), GetResourceAmount(uid)};
    }
    template <class T>
    ResourceAmounts<T> GetResourceAmounts(std::span<const std::string> uids) const {
        return Havrel::GetResourceAmounts<T>(*_state, *_database, uids);
    }
    /// Every resource of that class, held or not, in the order of the design data.
    template <class T>
    ResourceAmounts<T> GetAllResourceAmounts() const {
        return Havrel::GetAllResourceAmounts<T>(*_state, *_database, UnknownResources::Include);
    }
    /// None when the design has no shards for the character.
    std::optional<ResourceAmounts<CharacterShardResource>::value_type> TryGetCharacterShards(
        std::string_view characterUid) const;
    ResourceAmounts<CurrencyRessource> GetCurrencies() const;
    ResourceAmounts<CurrencyRessource> GetGachaShards() const;
    // From the fewest points to the most
    ResourceAmounts<XpResource> GetXpResources() const;
    ResourceAmounts<StrongholdXpResource> GetStrongholdXpResources() const;

    const EquipmentCatalog& MainEquippableItemModels(EquipmentKind kind) const noexcept {
        return kind == EquipmentKind::Gear ? _gear : _tech;
    }
    /// Null for an item that no slot of the player's has to do with.
    std::shared_ptr<MainEquippableItemModel> GetMainEquipableItemModel(EquipmentKind kind,
                                                                       std::string_view uid) const;

    // After a change of who is owned or of a tier: build, simulate, compute the needs.
    void BuildMainGearItemModels(const RosterModel& roster);
    void BuildMainTechItemModels(const StrongholdRosterModel& strongholds);
    void BuildMainEquipableItemModels(const RosterModel& roster, const StrongholdRosterModel& strongholds);
    void SimulateCraftingForActiveItems(std::span<const std::string_view> changedResourceUids = {});
    void SimulateCraftingForActiveEquipableItems(EquipmentKind kind,
                                                 std::span<const std::string_view> changedResourceUids = {});
    void ComputeCharacterNeeds(const RosterModel& roster);
    void ComputeStrongholdNeeds(const StrongholdRosterModel& strongholds);

    /// With the state that is coming, while `ResourceState` still gives the old one.
    Event<std::shared_ptr<Havrel::ResourceState>> StateAboutToUpdate;
    /// With the context that caused it; none after `ApplyStateData`.
    Event<ClientContext> ResourcesUpdated;

private:
    bool IsPvpActive() const;

    Ref<const IDatabaseService> _database;
    std::shared_ptr<Havrel::ResourceState> _state;
    EquipmentCatalog _gear;
    EquipmentCatalog _tech;
};

}  // namespace Havrel
