#pragma once

#include <fmt/format.h>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/EntryCostResourceType.h"
#include "data/MissionDifficulty.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/logging/HvLogger.h"
#include "data/rewards/PotentialRewards.h"
#include "models/requirements/RequirementModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

class IDatabaseService;
struct Mission;
struct MissionData;
struct MissionObject;

/// A mission in the chain of a live event, with its name, its requirements and its rewards.
class EventMissionModel : public Trackable {
public:
    int Index() const noexcept { return _index; }
    /// As it is shown.
    const std::string& NameLoc() const noexcept { return _name; }
    const std::string& MissionUid() const;
    /// Null when the design lacks it. Such a mission keeps its place, and can't be played.
    const std::shared_ptr<const Havrel::MissionData>& MissionData() const noexcept { return _data; }
    /// Null when it has none.
    std::shared_ptr<const Mission> GetContentForDifficulty(MissionDifficulty difficulty) const;

    const MissionContainerObject& Container() const noexcept { return *_container; }
    EntryCostResourceType EntryCostType() const noexcept { return _container->EntryCostType; }
    // Uids; empty for none
    const std::string& NarrativeSequenceStart() const;
    const std::string& NarrativeSequenceEnd() const;
    /// Null when it has none.
    std::shared_ptr<const Havrel::RewardBonusObject> RewardBonusObject() const;
    /// Those that the event names, or else those of one win.
    PotentialRewards GetPotentialRewards(const IDatabaseService& database) const;

    /// At the normal difficulty, which the chain follows.
    virtual bool IsCompleted() const = 0;
    virtual bool CanBePlayed(bool checkRequirements) const;
    bool AreRequirementsMet() const noexcept { return AreAllMet(Requirements); }

    /// The event hub evaluates them.
    std::vector<RequirementModel> Requirements;

protected:
    /// Its name is that of `defaultNameKey` unless the event gives it one.
    EventMissionModel(const std::shared_ptr<const MissionEvent>& event, std::string_view eventId, int index,
                      const EventMissionModel* previous, std::string_view defaultNameKey,
                      const IDatabaseService& database);

    std::string _name;

private:
    const MissionObject& Object() const { return OrEmpty(_container->Mission); }

    std::shared_ptr<const MissionContainerObject> _container;
    std::shared_ptr<const Havrel::MissionData> _data;
    Ref<const EventMissionModel> _previous;
    int _index;
};

/// Gives each mission the state at its place, if that is its own. `kind` is for the log.
void ApplyMissionStates(const auto& missions, const auto& states, std::string_view kind,
                        std::string_view eventId) {
    const auto report = [&](std::string_view fault) {
        HvLogger::LogError(
            fmt::format("Failed to apply state for {} event. {} [id: {}]", kind, fault, eventId));
    };
    for (std::size_t index = 0; index < states.size(); ++index) {
        if (index >= missions.size()) {
            report("There are more mission states than models");
        } else if (missions[index]->MissionUid() != states[index]->MissionUid) {
            report("Mission state does not match model");
        } else {
            missions[index]->ApplyStateData(states[index]);
        }
    }
}

}  // namespace Havrel
