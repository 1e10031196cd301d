#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "core/life/Ref.h"
#include "data/ChoiceNodeData.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/campaign/LivingWorldNodeModel.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldLocationModel;
class SectorModel;
struct LivingWorldChoiceNodeConfigData;

enum class ChoiceNodeStatus { Disabled, Discovered, Active, JustCompleted, JustExpired };

/// A node that the scanner opens for a while. It offers the missions of the heroes, then those of the
/// villains.
class ChoiceNodeModel final : public LivingWorldNodeModel {
public:
    ChoiceNodeModel(std::shared_ptr<const ChoiceNodeData> data, Ref<Havrel::SectorModel> sector,
                    const IDatabaseService& database, Ref<LivingWorldLocationModel> location,
                    const LivingWorldChoiceNodeConfigData& config);

    const std::shared_ptr<const ChoiceNodeData>& Data() const noexcept { return _data; }

    ChoiceNodeStatus Status() const noexcept { return _status; }
    void SetStatus(ChoiceNodeStatus status) noexcept { _status = status; }
    /// By the time and the state.
    void UpdateStatus();
    bool IsVisible() const noexcept;
    /// Whether the map has an animation to play.
    bool IsInTransitionStatus() const noexcept;

    // 0 for never
    std::int64_t ActivationTimestamp() const noexcept;
    std::int64_t CompletionTimestamp() const noexcept;
    bool HasBeenCompleted() const noexcept;
    bool IsExpired() const { return TimeLeft() < 0; }
    double GetRemainingTimeInMills() const { return std::max(TimeLeft(), 0.0); }

    std::string GetMissionSubtitleSuffix(int missionIndex) const override;

private:
    void AddMissions(PseudoEnums::Faction faction, std::string_view factionName,
                     const IDatabaseService& database);
    double TimeLeft() const;

    std::shared_ptr<const ChoiceNodeData> _data;
    int _durationMinutes;
    ChoiceNodeStatus _status = ChoiceNodeStatus::Disabled;
};

}  // namespace Havrel
