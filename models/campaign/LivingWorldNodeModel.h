#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/LivingWorldNodeData.h"
#include "data/LivingWorldNodeType.h"
#include "data/MissionDifficulty.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

class LivingWorldLocationModel;
class SectorModel;
struct LivingWorldNodeState;

/// A place on the map that holds missions.
class LivingWorldNodeModel : public Trackable {
public:
    const std::shared_ptr<const LivingWorldNodeData>& Data() const noexcept { return _data; }
    const std::string& Uid() const { return OrEmpty(_data->Uid); }
    LivingWorldNodeType GetNodeType() const noexcept { return _data->Type; }
    const Ref<LivingWorldLocationModel>& Location() const noexcept { return _location; }
    const Ref<Havrel::SectorModel>& SectorModel() const noexcept { return _sector; }

    virtual void ApplyStateData(std::shared_ptr<LivingWorldNodeState> state);

    const std::vector<std::unique_ptr<LivingWorldMissionModel>>& Missions() const noexcept {
        return _missions;
    }
    /// By the uid of its content, as the server knows it. Null when there is none.
    LivingWorldMissionModel* GetMission(std::string_view missionDataUid) const;
    /// By the uid of its entry on the map. -1 when there is none.
    int GetMissionIndex(std::string_view missionUid) const;
    int CurrentMissionIndex() const noexcept;

    /// Whether its requirements are met and the player has come to its sector.
    bool IsPlayable() const;
    virtual bool IsCompleted(MissionDifficulty difficulty) const {
        return HasCompletedAnyMission(difficulty);
    }
    bool HasCompletedAnyMission(MissionDifficulty difficulty) const;
    int GetStarsForDifficulty(MissionDifficulty difficulty) const;
    int GetMaxStars() const noexcept;

    /// The key of a text, after "loc:".
    virtual std::string GetMissionSubtitle() const;
    virtual std::string GetMissionSubtitleSuffix(int missionIndex) const = 0;

    friend bool operator==(const LivingWorldNodeModel& left, const LivingWorldNodeModel& right) {
        return left.Uid() == right.Uid();
    }

    /// The map evaluates them.
    bool AreRequirementsMet = false;

protected:
    LivingWorldNodeModel(std::shared_ptr<const LivingWorldNodeData> data, Ref<Havrel::SectorModel> sector,
                         Ref<LivingWorldLocationModel> location);

    const LivingWorldNodeState& State() const noexcept { return *_state; }

    std::vector<std::unique_ptr<LivingWorldMissionModel>> _missions;

private:
    std::shared_ptr<const LivingWorldNodeData> _data;
    Ref<Havrel::SectorModel> _sector;
    Ref<LivingWorldLocationModel> _location;
    std::shared_ptr<LivingWorldNodeState> _state;
};

}  // namespace Havrel
