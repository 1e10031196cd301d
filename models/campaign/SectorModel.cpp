/*
 * Sums up a sector from its campaign nodes and keeps the status of its landmarks in step with its
 * own state.
 */
#include "models/campaign/SectorModel.h"

#include <algorithm>

#include "data/LivingWorldSectorData.h"
#include "models/campaign/CampaignNodeModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

std::string SectorModel::SectorName() const { return _data ? OrEmpty(_data->SectorName) : ""; }

bool SectorModel::IsReleased() const noexcept { return _data && _data->IsReleased; }

void SectorModel::SetState(SectorState state) {
    _state = state;
    for (const auto& [uid, landmark] : _landmarks)
        landmark->Status = StatusOfLandmarks();
}

LandmarkStatus SectorModel::StatusOfLandmarks() const noexcept {
    // Release outranks the lock: a sector without data counts as unreleased whatever its state.
    // Every state but `Locked` gives unlocked landmarks.
    if (!IsReleased()) return LandmarkStatus::Unreleased;
    return IsLocked() ? LandmarkStatus::Locked : LandmarkStatus::Unlocked;
}

bool SectorModel::IsCompleted() const {
    // A sector without campaign nodes counts as completed, as `all_of` is true for an empty list.
    return std::ranges::all_of(CampaignNodes,
                               [](const auto* node) { return node->IsCompleted(MissionDifficulty::Normal); });
}

int SectorModel::GetStarsForDifficulty(MissionDifficulty difficulty) const {
    int stars = 0;
    for (const auto* node : CampaignNodes)
        stars += node->GetStarsForDifficulty(difficulty);
    return stars;
}

int SectorModel::GetMaxStars() const {
    int stars = 0;
    for (const auto* node : CampaignNodes)
        stars += node->GetMaxStars();
    return stars;
}

LandmarkModel& SectorModel::GetOrCreateLandmarkModel(const std::string& spawnPointUid) {
    auto& landmark = _landmarks.GetOrAdd(spawnPointUid);
    // A null entry is a new one. It takes its status at once, because `SetState` reaches only
    // landmarks that already exist.
    if (!landmark) {
        landmark = std::make_unique<LandmarkModel>(spawnPointUid);
        landmark->Status = StatusOfLandmarks();
    }
    return *landmark;
}

}  // namespace Havrel
