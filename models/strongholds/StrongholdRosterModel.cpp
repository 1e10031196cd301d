/*
 * Owns the stronghold models and feeds them design data, map places, player states and shard
 * counts. InitStrongholdRosterModel has to run first, because FindOrCreate makes models only from
 * the records it stores. Models are then made on demand, whether by a state, a place on the map or
 * a lookup, and are shared by the later calls. Shard counts and sorting cover just the models that
 * exist at that moment.
 */
#include "models/strongholds/StrongholdRosterModel.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/ResourceState.h"
#include "data/StrongholdData.h"
#include "data/StrongholdRosterState.h"
#include "data/StrongholdShardResource.h"
#include "data/StrongholdState.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "data/resources/ResourceAmounts.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/SectorModel.h"
#include "models/roster/StepAround.h"

namespace Havrel {

// Creates no models yet. The order of _uids is the database's, and PlaceOnMap hands out sectors by
// it.
void StrongholdRosterModel::InitStrongholdRosterModel() {
    for (const auto& record : _database->GetAll<StrongholdData>()) {
        _records.Add(UidOf(*record), record);
        _uids.push_back(UidOf(*record));
    }
}

void StrongholdRosterModel::PlaceOnMap(const LivingWorldModel& world) {
    auto next = _uids.begin();
    for (LivingWorldLocationModel* const location : world.PlayableLocations()) {
        for (const auto& sector : location->Sectors()) {
            // The iterator moves on across sectors and locations, so a stronghold is placed once
            // at most. With A and C released but not B, and the second of three sectors
            // unreleased, A gets the first and C the third.
            next = std::find_if(next, _uids.end(),
                                [this](const std::string& uid) { return _records[uid]->IsInRelease; });
            if (next == _uids.end()) return;
            // Leaves the iterator where it is, so the stronghold waits for the next released
            // sector.
            if (!sector->IsReleased()) continue;
            StrongholdModel& stronghold = *GetElement(*next++);
            stronghold.ExistInLivingWorld = true;
            stronghold.Location = location;
            stronghold.LevelRequired =
                static_cast<float>(location->GetSectorLevelRequirement(sector->Index()));
        }
    }
}

void StrongholdRosterModel::ApplyStateData(const StrongholdRosterState& state) {
    for (const auto& [uid, strongholdState] : state.StrongholdStates) {
        // The try stands inside the loop so that one failing stronghold doesn't keep the rest from
        // getting their states.
        try {
            ApplyStateData(uid, strongholdState);
        } catch (const IndexOutOfRangeException& failure) {
            // At a tier that the design doesn't have it keeps the benefits of those before.
            HvLogger::LogException(failure);
        }
    }
}

void StrongholdRosterModel::ApplyStateData(std::string_view strongholdUid,
                                           std::shared_ptr<StrongholdState> state) {
    if (auto* stronghold = GetElement(strongholdUid)) stronghold->ApplyStateData(std::move(state));
}

// Unlocked strongholds don't qualify, so the outcome depends on the states applied so far as well
// as on the shards.
void StrongholdRosterModel::ApplyStateData(const ResourceState& resources) {
    const auto shards =
        GetAllResourceAmounts<StrongholdShardResource>(resources, *_database, UnknownResources::Include);
    std::vector<std::string> unlockable;
    for (const auto& [uid, stronghold] : _models) {
        // Has to be read before the count changes, or a stronghold crossing the threshold couldn't
        // be told from one already past it.
        const bool wasUnlockable = stronghold->IsUnlockable();
        const auto own = std::ranges::find_if(
            shards, [&](const auto& shard) { return shard.first->Stronghold.Uid == uid; });
        stronghold->NbStrongholdShards = own == shards.end() ? 0 : own->second;
        if (!stronghold->IsUnlockable()) continue;

        unlockable.push_back(uid);
        // The model's earlier answer covers this run, and the stored list covers the one before,
        // when the models are fresh and hold no shards yet. The raw pointer stays valid because
        // the map holds the model through a unique_ptr.
        if (!wasUnlockable && !_unlockable.Contains(uid)) _newlyUnlockable.push_back(stronghold.get());
    }
    // Written after the loop, since the test above needs the former list.
    _unlockable.Write(unlockable);
}

StrongholdModel* StrongholdRosterModel::GetElement(std::string_view uid) { return FindOrCreate(uid, ""); }

StrongholdModel* StrongholdRosterModel::GetStronghold(std::string_view uid) {
    return FindOrCreate(uid, " Make sure it's not a transformable stronghold like Tumbrik Bear");
}

// An empty uid gives null without a warning; an unknown one is logged. An existing model is
// returned before the records are consulted, so its state and shards are kept.
StrongholdModel* StrongholdRosterModel::FindOrCreate(std::string_view uid, std::string_view hint) {
    if (uid.empty()) return nullptr;
    if (auto* known = _models.FindObject(uid)) return known;
    if (const auto* record = _records.Find(uid))
        return _models.Set(uid, std::make_unique<StrongholdModel>(*record, _database)).get();
    HvLogger::LogWarning(fmt::format("Failed to find stronghold data wrapper for ref {}.{}", uid, hint));
    return nullptr;
}

// Copies the uids, so a model made later is missing from the stepping methods until this runs
// again.
void StrongholdRosterModel::SortStrongholds() {
    _sorted.clear();
    for (const auto& [uid, stronghold] : _models)
        _sorted.push_back(uid);
}

std::string StrongholdRosterModel::GetNextStronghold(const std::string& uid, bool skipLocked) const {
    return StepAround(_sorted, uid, StepDirection::Forward,
                      [&](const std::string& each) { return !skipLocked || _models[each]->Unlocked(); });
}

std::string StrongholdRosterModel::GetPreviousStronghold(const std::string& uid, bool skipLocked) const {
    return StepAround(_sorted, uid, StepDirection::Backward,
                      [&](const std::string& each) { return !skipLocked || _models[each]->Unlocked(); });
}

// Only a missing index gives -1; an index of 0 is a sector like the others.
int StrongholdRosterModel::GetLevelRequiredForStronghold(const LivingWorldNodeModel& node) {
    const auto sector = node.Data()->SectorIndex;
    return sector ? node.Location()->GetSectorLevelRequirement(*sector) : -1;
}

}  // namespace Havrel
