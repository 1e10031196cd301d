#pragma once

#include <memory>
#include <string>

#include "core/life/Ref.h"
#include "data/CampaignNodeData.h"
#include "data/MissionDifficulty.h"
#include "models/campaign/CampaignNodeProgressionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldLocationModel;
class LivingWorldMissionModel;
class SectorModel;
struct LivingWorldNodeState;

enum class CampaignNodeStatus { Disabled, Locked, Active, Completed };

/// A numbered step of the campaign: a chain of main missions, then its side missions.
class CampaignNodeModel final : public LivingWorldNodeModel {
public:
    /// The index is its place among the campaign nodes of its location.
    CampaignNodeModel(std::shared_ptr<const CampaignNodeData> data, Ref<Havrel::SectorModel> sector,
                      const Ref<const IDatabaseService>& database, Ref<LivingWorldLocationModel> location,
                      int index);

    const std::shared_ptr<const CampaignNodeData>& Data() const noexcept { return _data; }
    const CampaignNodeProgressionModel& Progression() const noexcept { return _progression; }
    CampaignNodeProgressionModel& Progression() noexcept { return _progression; }
    bool CanClaimProgressionReward() const;
    int GetCampaignNumber() const;

    void ApplyStateData(std::shared_ptr<LivingWorldNodeState> state) override;

    // The last main mission decides.
    bool IsCompleted(MissionDifficulty difficulty) const override;
    bool IsJustCompleted() const;

    CampaignNodeStatus Status() const noexcept { return _status; }
    /// After the requirements and the sectors have been updated.
    void UpdateCampaignNodeStatus();

    std::string GetMissionSubtitle() const override { return "loc:IDS_GLOBAL_CAMPAIGN_TITLE"; }
    /// As in "12-3".
    std::string GetMissionSubtitleSuffix(int missionIndex) const override;

private:
    CampaignNodeStatus ComputeStatus() const;

    std::shared_ptr<const CampaignNodeData> _data;
    CampaignNodeProgressionModel _progression;
    int _index;
    const LivingWorldMissionModel* _lastMainMission = nullptr;
    CampaignNodeStatus _status = CampaignNodeStatus::Disabled;
};

}  // namespace Havrel
