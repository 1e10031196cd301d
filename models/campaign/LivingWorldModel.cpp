/*
 * Builds the campaign's locations from the config once and afterwards passes player states down to
 * them. Initialize must come before states are applied, because they are handed out by looking up
 * existing locations by uid. The model owns the locations, while its node cache only points into
 * them. Unlocking follows the chain of playable locations, each knowing the index of the one
 * before it.
 */
#include "models/campaign/LivingWorldModel.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/LivingWorldChoiceNodeConfigData.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldState.h"
#include "data/campaign/Locations.h"
#include "data/database/DataExtensionMethods.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/SectorModel.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"

namespace Havrel {

void LivingWorldModel::Initialize() {
    if (_isInitialized) return;
    _config = _database->GetConfig<LivingWorldConfig>();
    // The cache goes first, since its pointers lead into the locations destroyed next. Both may
    // hold leftovers if an earlier attempt threw before `_isInitialized` was set.
    _nodes.clear();
    _locations.clear();

    int firstNodeNumber = 1;
    int previousPlayable = -1;
    for (const auto& reference : _config->OrderedCampaignLocations) {
        const auto data = GetData<LivingWorldLocationData>(reference, *_database);
        if (!data) continue;  // the database has reported it

        const auto& location = *_locations.emplace_back(std::make_unique<LivingWorldLocationModel>(
            data, *this, firstNodeNumber, previousPlayable, _database));
        for (const auto& [uid, node] : location.AllNodeByUid())
            _nodes.Add(uid, node.get());
        // Only playable locations move the numbering on, and only by their released sectors. If
        // the first has 3 of them, the next starts at 4, and a location that isn't playable in
        // between gets 4 as well.
        if (data->IsPlayable) {
            firstNodeNumber +=
                static_cast<int>(std::ranges::count_if(location.Sectors(), &SectorModel::IsReleased));
            // An index into `_locations`, not into the config's list, as locations without data
            // are left out of the former.
            previousPlayable = static_cast<int>(_locations.size()) - 1;
        }
    }
    _isInitialized = true;
}

// States for unknown uids are kept in the whole state but reach no location.
void LivingWorldModel::ApplyStateData(std::shared_ptr<LivingWorldState> state) {
    ThrowIfNull(state, "state");
    _state = std::move(state);
    for (const auto& locationState : _state->LocationStates) {
        if (auto* location = GetLocation(locationState->LocationUid)) location->ApplyStateData(locationState);
    }
}

// Before the first whole state there is nothing to update, so the location still takes its state
// but null is returned.
const std::shared_ptr<LivingWorldState>& LivingWorldModel::ApplyStateOnLocation(
    const std::shared_ptr<LivingWorldLocationState>& state) {
    ThrowIfNull(state, "state");
    if (_state) UpdateLocationState(*_state, state);
    if (auto* location = GetLocation(state->LocationUid)) location->ApplyStateData(state);
    return _state;
}

std::vector<LivingWorldLocationModel*> LivingWorldModel::PlayableLocations() const {
    std::vector<LivingWorldLocationModel*> playable;
    for (const auto& location : _locations) {
        if (location->Data()->IsPlayable) playable.push_back(location.get());
    }
    return playable;
}

LivingWorldLocationModel* LivingWorldModel::GetLocation(std::string_view uid) const {
    const auto found = std::ranges::find(_locations, uid, &LivingWorldLocationModel::Uid);
    return found == _locations.end() ? nullptr : found->get();
}

LivingWorldNodeModel* LivingWorldModel::GetNode(std::string_view uid) const {
    return GetValueOrDefault(_nodes, uid);
}

// Goes by campaign order, not by position two: in the first city it finds the second, in any later
// one the first. With no current location it is the first playable one.
LivingWorldLocationModel* LivingWorldModel::GetTheSecondCity() const {
    for (auto* location : PlayableLocations()) {
        if (location != CurrentLocation.Get()) return location;
    }
    return nullptr;
}

std::shared_ptr<const LivingWorldChoiceNodeConfigData> LivingWorldModel::GetChoiceProgressionData() const {
    return _config ? _config->ChoiceNodeConfigData : nullptr;
}

// An unknown uid counts as locked. An index of -1 means no playable location comes before it, so
// it is open from the start.
bool LivingWorldModel::IsLocationUnlocked(std::string_view uid) const {
    const auto* location = GetLocation(uid);
    if (!location) return false;
    const int previous = location->PreviousCampaignLocationIndex();
    return previous < 0 || _locations[previous]->IsFullyCompleted();
}

LivingWorldLocationModel* LivingWorldModel::TryUnlockNextLocation() {
    for (auto* location : PlayableLocations()) {
        // The check for emptiness must come first, as `front` on an empty list is undefined.
        if (location->Sectors().empty() || !location->Sectors().front()->IsUnlockable()) continue;
        // Nothing here clears the mark, and a repeated call finds the same location again for as
        // long as its first sector stays unlockable.
        location->IsNewlyUnlockable = true;
        return location;
    }
    return nullptr;
}

std::vector<LivingWorldLocationModel*> LivingWorldModel::GetNewlyUnlockedLocations() const {
    std::vector<LivingWorldLocationModel*> unlocked;
    for (const auto& location : _locations) {
        if (location->IsNewlyUnlockable) unlocked.push_back(location.get());
    }
    return unlocked;
}

// Resets only the view flag. The locations and the player's current place outlive the map, ready
// for its next opening.
void LivingWorldModel::LivingWorldContextDisposed() {
    for (const auto& location : _locations)
        location->IsInCampaignView = false;
}

}  // namespace Havrel
