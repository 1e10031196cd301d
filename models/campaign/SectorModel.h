#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/life/Trackable.h"
#include "data/MissionDifficulty.h"
#include "models/campaign/LandmarkModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class CampaignNodeModel;
class ChoiceNodeModel;
struct LivingWorldSectorData;

enum class SectorState {
    Locked,
    Unreleased,
    Unlockable,  // the next one, and it may be opened
    Inactive,    // the player has passed it
    Active
};

/// A part of a location, opened after the one before. It lists its nodes; the location owns them.
class SectorModel : public Trackable {
public:
    SectorModel(int index, int globalSectorNumber, std::shared_ptr<const LivingWorldSectorData> data)
        : _index(index), _globalSectorNumber(globalSectorNumber), _data(std::move(data)) {}

    int Index() const noexcept { return _index; }
    /// Counted over the whole campaign.
    int GlobalSectorNumber() const noexcept { return _globalSectorNumber; }
    /// May be null.
    const std::shared_ptr<const LivingWorldSectorData>& Data() const noexcept { return _data; }
    std::string SectorName() const;

    SectorState State() const noexcept { return _state; }
    /// Its landmarks follow.
    void SetState(SectorState state);
    bool IsLocked() const noexcept { return _state == SectorState::Locked; }
    bool IsUnlockable() const noexcept { return _state == SectorState::Unlockable; }
    bool IsReleased() const noexcept;

    // Only campaign nodes count.
    bool IsCompleted() const;
    int GetStarsForDifficulty(MissionDifficulty difficulty) const;
    int GetMaxStars() const;
    CampaignNodeModel* FirstCampaignNode() const noexcept {
        return CampaignNodes.empty() ? nullptr : CampaignNodes.front();
    }

    /// By the uid of their spawn point.
    const OrderedDictionary<std::string, std::unique_ptr<LandmarkModel>>& LandmarkModels() const noexcept {
        return _landmarks;
    }
    LandmarkModel& GetOrCreateLandmarkModel(const std::string& spawnPointUid);

    std::vector<CampaignNodeModel*> CampaignNodes;
    std::vector<ChoiceNodeModel*> ChoiceNodes;

private:
    LandmarkStatus StatusOfLandmarks() const noexcept;

    int _index;
    int _globalSectorNumber;
    std::shared_ptr<const LivingWorldSectorData> _data;
    SectorState _state = SectorState::Locked;
    OrderedDictionary<std::string, std::unique_ptr<LandmarkModel>> _landmarks;
};

}  // namespace Havrel
