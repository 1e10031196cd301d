#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "models/notifications/StoredIdList.h"
#include "models/strongholds/StrongholdModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldModel;
class LivingWorldNodeModel;
struct ResourceState;
struct StrongholdData;
struct StrongholdRosterState;
struct StrongholdState;

/// The player's strongholds. Each gets its model when it is first asked for, and keeps it.
class StrongholdRosterModel : public Trackable {
public:
    explicit StrongholdRosterModel(Ref<const IDatabaseService> database) : _database(std::move(database)) {}

    /// Reads the design. Comes before the first state.
    void InitStrongholdRosterModel();

    /// The design gives them no place, so those that are released take the released sectors, one each and in
    /// order.
    void PlaceOnMap(const LivingWorldModel& world);
    void ApplyStateData(const StrongholdRosterState& state);
    void ApplyStateData(std::string_view strongholdUid, std::shared_ptr<StrongholdState> state);
    /// Counts the shards, and notes which strongholds they are enough for.
    void ApplyStateData(const ResourceState& resources);

    /// The uids of all in the design.
    const std::vector<std::string>& StrongholdRosterModelRefs() const noexcept { return _uids; }
    const OrderedDictionary<std::string, std::unique_ptr<StrongholdModel>>& StrongholdModels()
        const noexcept {
        return _models;
    }
    // Null when there is no such stronghold. They differ only in what they log then.
    StrongholdModel* GetElement(std::string_view uid);
    StrongholdModel* GetStronghold(std::string_view uid);

    /// Those that had enough shards when they were last counted, in this run or the one before.
    std::vector<std::string> GetCachedUnlockableStrongholds() const { return _unlockable.Read(); }
    /// Those that got enough shards during this run, the latest last.
    const std::vector<StrongholdModel*>& NewlyUnlockableStrongholds() const noexcept {
        return _newlyUnlockable;
    }

    /// Lists the models in the order in which they were made.
    void SortStrongholds();
    const std::vector<std::string>& SortedStrongholds() const noexcept { return _sorted; }
    // Among the sorted ones, going round
    std::string GetNextStronghold(const std::string& uid, bool skipLocked) const;
    std::string GetPreviousStronghold(const std::string& uid, bool skipLocked) const;

    /// -1 for a node outside all sectors.
    static int GetLevelRequiredForStronghold(const LivingWorldNodeModel& node);

    Ref<StrongholdModel> CurrentlyManagedStronghold;

private:
    StrongholdModel* FindOrCreate(std::string_view uid, std::string_view hint);

    Ref<const IDatabaseService> _database;
    std::vector<std::string> _uids;
    OrderedDictionary<std::string, std::shared_ptr<const StrongholdData>> _records;
    OrderedDictionary<std::string, std::unique_ptr<StrongholdModel>> _models;
    std::vector<StrongholdModel*> _newlyUnlockable;
    std::vector<std::string> _sorted;
    StoredIdList _unlockable{"UnlockableStrongholds"};
};

}  // namespace Havrel
