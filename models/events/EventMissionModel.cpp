/*
 * Holds what missions of live events share: name, requirements, rewards and the rule that each
 * opens after the one before it. A mission reads its setup from one container of the event and its
 * content from the database. Derived models supply the progress through `IsCompleted`, which both
 * unlocking and rewards depend on.
 */
#include "models/events/EventMissionModel.h"

#include <algorithm>

#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/MissionRewardData.h"
#include "data/RequirementDataType.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/live-events/missions/MissionObject.h"
#include "data/localization/LocalizationUtil.h"
#include "models/requirements/LiveRequirements.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

EventMissionModel::EventMissionModel(const std::shared_ptr<const MissionEvent>& event,
                                     std::string_view eventId, int index, const EventMissionModel* previous,
                                     std::string_view defaultNameKey, const IDatabaseService& database)
    : _container(event, &ElementAt(OrEmpty(event->MissionContainers), index)),
      _data(Object().MissionDataReference.GetData(database)),
      _previous(previous),
      _index(index) {
    const std::string& ownKey = Object().MissionNameLoc;
    _name = LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize(ownKey.empty() ? defaultNameKey : ownKey), "NumMission",
        std::to_string(index + 1));
    // The index given to the requirements is that of the previous mission, and 0 for the first:
    // missions 0 and 1 both pass 0, mission 3 passes 2.
    Requirements = ToRequirementModels(Object().Requirements,
                                       {RequirementDataType::Event, "", eventId, std::max(index - 1, 0)});
}

const std::string& EventMissionModel::MissionUid() const {
    return UidOf(Object().MissionDataReference.Reference());
}

std::shared_ptr<const Mission> EventMissionModel::GetContentForDifficulty(
    MissionDifficulty difficulty) const {
    return _data ? GetValueOrDefault(_data->ContentByDifficulty, difficulty) : nullptr;
}

const std::string& EventMissionModel::NarrativeSequenceStart() const {
    return UidOf(Object().NarrativeSequenceStart.Reference());
}

const std::string& EventMissionModel::NarrativeSequenceEnd() const {
    return UidOf(Object().NarrativeSequenceEnd.Reference());
}

std::shared_ptr<const RewardBonusObject> EventMissionModel::RewardBonusObject() const {
    if (!_container->RewardBonus) return nullptr;
    // Shares ownership with the container, so the bonus stays valid even after this model is gone.
    return {_container, &*_container->RewardBonus};
}

PotentialRewards EventMissionModel::GetPotentialRewards(const IDatabaseService& database) const {
    if (!_container->Rewards.empty()) return _container->GetPotentialRewards(database);
    const auto content = GetContentForDifficulty(MissionDifficulty::Normal);
    const auto reward = content ? database.Get<MissionRewardData>(content->RewardId) : nullptr;
    // The last argument is true while the mission is not yet completed, so the result can change
    // after a win.
    return reward ? Havrel::GetPotentialRewards(*reward, database, !IsCompleted()) : PotentialRewards();
}

bool EventMissionModel::CanBePlayed(bool checkRequirements) const {
    if (!_data || (checkRequirements && !AreRequirementsMet())) return false;
    // The first mission has nothing before it. A later one without a previous mission stays
    // closed.
    return _index == 0 || (_previous && _previous->IsCompleted());
}

}  // namespace Havrel
