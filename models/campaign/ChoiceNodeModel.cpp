/*
 * Models a node that is open for a limited time after its activation and offers missions for two
 * factions. The timestamps come from the node's state, and the time left is worked out against the
 * current UTC time at each call. UpdateStatus turns both into a stored status, which the
 * visibility and transition checks then read. These checks don't notice that time has run out
 * until UpdateStatus runs again.
 */
#include "models/campaign/ChoiceNodeModel.h"

#include <fmt/format.h>

#include "data/LivingWorldChoiceNodeConfigData.h"
#include "data/LivingWorldNodeState.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/time/TimeUtil.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

ChoiceNodeModel::ChoiceNodeModel(std::shared_ptr<const ChoiceNodeData> data, Ref<Havrel::SectorModel> sector,
                                 const IDatabaseService& database, Ref<LivingWorldLocationModel> location,
                                 const LivingWorldChoiceNodeConfigData& config)
    : LivingWorldNodeModel(data, std::move(sector), std::move(location)),
      _data(std::move(data)),
      _durationMinutes(config.ChoiceNodeDurationMinutes) {
    // The order of these calls fixes the mission indexes, as both append to the same list.
    AddMissions(PseudoEnums::Faction::Hero, "Hero", database);
    AddMissions(PseudoEnums::Faction::Villain, "Villain", database);
}

void ChoiceNodeModel::AddMissions(PseudoEnums::Faction faction, std::string_view factionName,
                                  const IDatabaseService& database) {
    const std::string& name = OrEmpty(_data->FriendlyName);
    const auto* missions = _data->MissionsByFaction.FindObject(PseudoEnumConverter::GetUid(faction));
    if (!missions) {
        HvLogger::LogError(
            fmt::format("There is no {} Mission for the Choice Mission {}", factionName, name));
        return;
    }
    for (const auto& mission : *missions) {
        // Numbering runs on across the factions: after two hero missions, the first villain
        // mission has index 2.
        const int index = static_cast<int>(_missions.size());
        _missions.push_back(
            std::make_unique<LivingWorldMissionModel>(name, index, nullptr, mission, database, false));
    }
}

void ChoiceNodeModel::UpdateStatus() {
    using enum ChoiceNodeStatus;
    // JustExpired lasts until the next update: the node is then no longer Active, fails the expiry
    // test and becomes Disabled. Discovered is likewise replaced by Active or Disabled.
    if (_status != Active) {
        const bool isOpen =
            ActivationTimestamp() > 0 && ActivationTimestamp() > CompletionTimestamp() && !IsExpired();
        _status = isOpen ? Active : Disabled;
    } else if (CompletionTimestamp() != 0) {
        _status = JustCompleted;
    } else if (IsExpired()) {
        _status = JustExpired;
    }
}

bool ChoiceNodeModel::IsVisible() const noexcept {
    // JustCompleted and JustExpired still count as visible, so the node stays on the map during
    // its closing transition.
    return _status != ChoiceNodeStatus::Disabled && _status != ChoiceNodeStatus::Discovered;
}

bool ChoiceNodeModel::IsInTransitionStatus() const noexcept {
    return _status != ChoiceNodeStatus::Disabled && _status != ChoiceNodeStatus::Active;
}

std::int64_t ChoiceNodeModel::ActivationTimestamp() const noexcept { return State().ActivationTimestamp; }

std::int64_t ChoiceNodeModel::CompletionTimestamp() const noexcept {
    return State().CompletionTimestamp.value_or(0);
}

bool ChoiceNodeModel::HasBeenCompleted() const noexcept {
    // The completion has to be later than the current activation. Activated at 2000 and completed
    // at 1500, the node counts as not completed, since that completion belongs to an earlier
    // opening.
    return CompletionTimestamp() > 0 && ActivationTimestamp() < CompletionTimestamp();
}

double ChoiceNodeModel::TimeLeft() const {
    // In milliseconds, and negative once the time is over: 30 minutes of duration, activated 10
    // minutes ago, leave 20 minutes. A node that was never activated has a timestamp of 0 and so
    // comes out as long expired.
    return _durationMinutes * TimeUtil::MinutesToMs + static_cast<double>(ActivationTimestamp()) -
           static_cast<double>(TimeUtil::GetUtcUnixTimestampMs());
}

std::string ChoiceNodeModel::GetMissionSubtitleSuffix(int missionIndex) const {
    return LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize("IDS_CHO_MISSION_NUM_TITLE"),
                                                     "NumMission", std::to_string(missionIndex + 1));
}

}  // namespace Havrel
