#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/LivingWorldLocationData.h"
#include "data/MissionDifficulty.h"
#include "engine/math/Vector3.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/SectorModel.h"
#include "support/collections/Empty.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldModel;
struct InGameNotification;
struct LivingWorldChoiceNodeConfigData;
struct LivingWorldLocationState;
struct LivingWorldMapAsset;
struct LivingWorldNodeData;

/// What the map's camera remembers of a location.
struct CameraModel {
    Vector3 LastPostion;  // all zero until there has been one
};

/// A city of the campaign with its sectors and nodes, which stay for as long as it does.
class LivingWorldLocationModel : public Trackable {
public:
    /// Nodes that can't be placed are reported and left out.
    LivingWorldLocationModel(std::shared_ptr<const LivingWorldLocationData> data,
                             const LivingWorldModel& world, int firstNodeNumber,
                             int previousCampaignLocationIndex, const Ref<const IDatabaseService>& database);

    const std::shared_ptr<const LivingWorldLocationData>& Data() const noexcept { return _data; }
    const std::string& Uid() const { return OrEmpty(_data->Uid); }
    /// The number by which the player knows its first node and sector.
    int FirstNodeNumber() const noexcept { return _firstNodeNumber; }
    /// Of the nearest playable location before it, or -1.
    int PreviousCampaignLocationIndex() const noexcept { return _previousCampaignLocationIndex; }
    std::shared_ptr<const LivingWorldChoiceNodeConfigData> ChoiceProgressionData() const;

    void ApplyStateData(std::shared_ptr<LivingWorldLocationState> state);
    const std::shared_ptr<LivingWorldLocationState>& RemoteState() const noexcept { return _state; }
    void UpdateSectorsState();
    void UpdateChoiceNodesStatus();

    const std::vector<std::unique_ptr<SectorModel>>& Sectors() const noexcept { return _sectors; }
    /// -1 before the first has been opened.
    int CurrentSectorIndex() const noexcept;
    /// Null when there is none.
    SectorModel* GetUnlockableSector() const;
    bool HasUnlockableSector() const { return GetUnlockableSector(); }
    /// The player's level that its first node asks for.
    int GetSectorLevelRequirement(int sectorIndex) const;

    /// By uid; those of the campaign first.
    const OrderedDictionary<std::string, std::unique_ptr<LivingWorldNodeModel>>& AllNodeByUid()
        const noexcept {
        return _nodes;
    }
    template <class T>
    std::vector<T*> GetAllNodesOfType() const {
        std::vector<T*> nodes;
        for (const auto& [uid, node] : _nodes) {
            if (auto* wanted = dynamic_cast<T*>(node.get())) nodes.push_back(wanted);
        }
        return nodes;
    }
    /// Those of released sectors that are active or completed.
    std::vector<CampaignNodeModel*> GetActiveCampaignNodes() const;
    std::vector<ChoiceNodeModel*> GetActiveChoiceNodes() const;

    bool IsFullyCompleted() const;
    int GetStarsForDifficulty(MissionDifficulty difficulty) const;
    int GetMaxStars() const;

    void UpdateUnlockableLocationCount(InGameNotification& notification) const;
    void UpdateUnlockableSectorCount(InGameNotification& notification) const;

    /// From when it opens until the map has shown that.
    bool IsNewlyUnlockable = false;

    // The map's own
    std::shared_ptr<const LivingWorldMapAsset> MapData;
    Ref<SectorModel> FocusedSector;
    bool IsInCampaignView = false;
    Havrel::CameraModel CameraModel;

private:
    void AddCampaignNodes(const Ref<const IDatabaseService>& database);
    void AddChoiceNodes(const IDatabaseService& database);
    /// Null, and reported, when it has none.
    SectorModel* SectorOf(const LivingWorldNodeData& node, std::string_view kind) const;
    SectorState ComputeState(std::size_t position) const;

    std::shared_ptr<const LivingWorldLocationData> _data;
    const LivingWorldModel& _world;
    int _firstNodeNumber;
    int _previousCampaignLocationIndex;
    std::shared_ptr<LivingWorldLocationState> _state;
    std::vector<std::unique_ptr<SectorModel>> _sectors;
    OrderedDictionary<std::string, std::unique_ptr<LivingWorldNodeModel>> _nodes;
};

}  // namespace Havrel
