#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldNodeModel;
struct LivingWorldChoiceNodeConfigData;
struct LivingWorldConfig;
struct LivingWorldLocationState;
struct LivingWorldState;

/// From where the map was entered.
enum class LivingWorldEntryPoint { Battle, Launch, LaunchFtue, PreBattle, CampaignView, SwitchLocation };

/// The map of the campaign: locations hold sectors, these nodes, these missions. All of them are made once
/// from the design and then only take new states, so screens may keep a `Ref` to any of them.
class LivingWorldModel : public Trackable {
public:
    /// Of the setting in which the map keeps the uid of the location that it showed last.
    static constexpr const char* LastFocusedMapKey = "lastFocusedMapUid";

    explicit LivingWorldModel(Ref<const IDatabaseService> database) : _database(std::move(database)) {}

    /// Does nothing the second time. No two nodes may have the same uid.
    void Initialize();
    bool Initialized() const noexcept { return _isInitialized; }

    /// A location that it doesn't list keeps its state.
    void ApplyStateData(std::shared_ptr<LivingWorldState> state);
    /// Also replaces it within the whole state, which is returned.
    const std::shared_ptr<LivingWorldState>& ApplyStateOnLocation(
        const std::shared_ptr<LivingWorldLocationState>& state);

    /// In the order of the campaign.
    const std::vector<std::unique_ptr<LivingWorldLocationModel>>& Locations() const noexcept {
        return _locations;
    }
    std::vector<LivingWorldLocationModel*> PlayableLocations() const;
    /// The nodes of all locations, by uid.
    const OrderedDictionary<std::string, LivingWorldNodeModel*>& NodeCache() const noexcept { return _nodes; }

    // Null when there is none
    LivingWorldLocationModel* GetLocation(std::string_view uid) const;
    LivingWorldNodeModel* GetNode(std::string_view uid) const;
    /// The first playable one that isn't the current one.
    LivingWorldLocationModel* GetTheSecondCity() const;
    std::shared_ptr<const LivingWorldChoiceNodeConfigData> GetChoiceProgressionData() const;

    /// Whether the playable location before it, if there is one, is completed.
    bool IsLocationUnlocked(std::string_view uid) const;
    /// Marks the first location whose first sector may be opened as newly unlockable. Null when there is
    /// none.
    LivingWorldLocationModel* TryUnlockNextLocation();
    std::vector<LivingWorldLocationModel*> GetNewlyUnlockedLocations() const;

    bool IsComingBackFromBattleOrPreBattle() const noexcept {
        return EntryPoint == LivingWorldEntryPoint::Battle || EntryPoint == LivingWorldEntryPoint::PreBattle;
    }
    /// When the map closes.
    void LivingWorldContextDisposed();

    // Where the player is
    Ref<LivingWorldLocationModel> CurrentLocation;
    Ref<LivingWorldNodeModel> CurrentNode;
    Ref<LivingWorldNodeModel> LastPlayedNode;
    LivingWorldEntryPoint EntryPoint{};

private:
    Ref<const IDatabaseService> _database;
    std::shared_ptr<const LivingWorldConfig> _config;
    std::shared_ptr<LivingWorldState> _state;
    std::vector<std::unique_ptr<LivingWorldLocationModel>> _locations;
    OrderedDictionary<std::string, LivingWorldNodeModel*> _nodes;
    bool _isInitialized = false;
};

}  // namespace Havrel
