/*
 * Builds the missions of a campaign node and derives its completion, number and status from them,
 * from its location and from its sector. Main missions form a chain whose last link stands for the
 * whole node. The status is stored, not computed on reading, so UpdateCampaignNodeStatus has to
 * run again after anything it depends on has changed.
 */
#include "models/campaign/CampaignNodeModel.h"

#include <fmt/format.h>

#include "data/LivingWorldNodeState.h"
#include "data/database/IDatabaseService.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/SectorModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

CampaignNodeModel::CampaignNodeModel(std::shared_ptr<const CampaignNodeData> data,
                                     Ref<Havrel::SectorModel> sector,
                                     const Ref<const IDatabaseService>& database,
                                     Ref<LivingWorldLocationModel> location, int index)
    : LivingWorldNodeModel(data, std::move(sector), std::move(location)),
      _data(std::move(data)),
      _progression(_data->CampaignProgression, database),
      _index(index) {
    const std::string& name = OrEmpty(_data->FriendlyName);
    // Each main mission gets the one before it as predecessor, and the first gets null. The
    // pointers stay good while the list grows, because each mission has its own allocation.
    for (int position = 0; const auto& mission : _data->Missions) {
        _missions.push_back(std::make_unique<LivingWorldMissionModel>(name, position++, _lastMainMission,
                                                                      mission, *database, false));
        _lastMainMission = _missions.back().get();
    }
    // Side missions count from 0 again and have no predecessor. They don't touch _lastMainMission,
    // so a node with side missions alone is not completed at any difficulty.
    for (int position = 0; const auto& mission : _data->SideMissions)
        _missions.push_back(
            std::make_unique<LivingWorldMissionModel>(name, position++, nullptr, mission, *database, true));
}

bool CampaignNodeModel::CanClaimProgressionReward() const {
    return _progression.GetGoalIndexToClaim(GetStarsForDifficulty(MissionDifficulty::Normal)) >= 0;
}

// With a location that starts at 10, the node at index 2 is number 12, and its mission at index 2
// gets the suffix "12-3".
int CampaignNodeModel::GetCampaignNumber() const { return Location()->FirstNodeNumber() + _index; }

void CampaignNodeModel::ApplyStateData(std::shared_ptr<LivingWorldNodeState> state) {
    LivingWorldNodeModel::ApplyStateData(state);
    _progression.ApplyStateData(state->NextGoalIndexToClaim);
}

bool CampaignNodeModel::IsCompleted(MissionDifficulty difficulty) const {
    return _lastMainMission && _lastMainMission->IsCompleted(difficulty);
}

bool CampaignNodeModel::IsJustCompleted() const {
    return _lastMainMission && _lastMainMission->IsJustCompleted();
}

void CampaignNodeModel::UpdateCampaignNodeStatus() { _status = ComputeStatus(); }

CampaignNodeStatus CampaignNodeModel::ComputeStatus() const {
    using enum CampaignNodeStatus;
    // The order matters: a sector beyond the current one gives Locked before the sector's own lock
    // can give Disabled.
    if (!_data->SectorIndex) return Disabled;
    if (Location()->CurrentSectorIndex() < *_data->SectorIndex) return Locked;
    if (SectorModel()->IsLocked()) return Disabled;
    // Unmet requirements don't close a node in which a mission has already been completed on
    // Normal.
    if (!AreRequirementsMet && !HasCompletedAnyMission(MissionDifficulty::Normal)) return Locked;
    return IsCompleted(MissionDifficulty::Normal) ? Completed : Active;
}

std::string CampaignNodeModel::GetMissionSubtitleSuffix(int missionIndex) const {
    return fmt::format("{}-{}", GetCampaignNumber(), missionIndex + 1);
}

}  // namespace Havrel
